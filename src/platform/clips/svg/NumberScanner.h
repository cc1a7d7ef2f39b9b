#pragma once
#include <QByteArray>
#include <QStringView>
#include <vector>

// Reads an attribute that holds numbers, such as "M1,2 3-4e1.5", piece by piece.
class NumberScanner {
public:
    explicit NumberScanner(QStringView text);

    // Blanks and commas mean nothing anywhere.
    bool atEnd();
    // The letter that comes next, or 0 when a number does.
    char letter();
    double number();
    // A single digit, which may stand right before the next number.
    bool flag();

private:
    qsizetype endOfNumber() const;
    [[noreturn]] void fail() const;

    const QByteArray _text;
    qsizetype _at = 0;
};

std::vector<double> readNumbers(QStringView text);
// One number, with or without "px".
double readLength(QStringView text);
