/*
 * Cuts a text into numbers, letters and flags from front to back. letter, number and flag first
 * call atEnd, which skips blanks and commas, then move _at past what they took. Numbers may touch,
 * so endOfNumber finds where one stops. A number or flag that isn't there ends in fail, which
 * throws Unreadable.
 */
#include "platform/clips/svg/NumberScanner.h"

#include "platform/clips/svg/Unreadable.h"

namespace {

// No drawing is that large; beyond it, painting takes forever.
constexpr double LARGEST = 1e6;

} // namespace

NumberScanner::NumberScanner(QStringView text)
    : _text(text.toLatin1()) {}

bool NumberScanner::atEnd() {
    while (_at < _text.size() && (_text[_at] == ',' || QChar::isSpace(uchar(_text[_at]))))
        ++_at;
    return _at == _text.size();
}

char NumberScanner::letter() {
    const char c = atEnd() ? '\0' : _text[_at];
    // Stays put when no letter comes, so that number can read on from there.
    if ((c < 'a' || c > 'z') && (c < 'A' || c > 'Z'))
        return 0;
    ++_at;
    return c;
}

double NumberScanner::number() {
    if (atEnd())
        fail();
    const qsizetype end = endOfNumber();
    bool isNumber = false;
    const double value = QByteArrayView(_text).sliced(_at, end - _at).toDouble(&isNumber);
    if (!isNumber || std::abs(value) > LARGEST)
        fail();
    // Moves on only after success, so that fail can quote the text from the bad number on.
    _at = end;
    return value;
}

// The phones' library can't find it out itself, and Qt wants to know it.
qsizetype NumberScanner::endOfNumber() const {
    // "3-4e1.5" gives 3, -40 and 0.5: a sign or a second point begins the next number, and an
    // exponent has no point.
    qsizetype end = _at;
    const auto skip = [&](QByteArrayView characters) {
        const bool isThere = end < _text.size() && characters.contains(_text[end]);
        end += isThere;
        return isThere;
    };
    const auto skipDigits = [&] {
        const qsizetype begin = end;
        while (skip("0123456789")) {
        }
        return end > begin;
    };
    skip("+-");
    skipDigits();
    skip(".");
    skipDigits();
    const qsizetype withoutExponent = end;
    // An e without digits isn't part of the number: "2em" ends after the 2.
    return skip("eE") && (skip("+-"), skipDigits()) ? end : withoutExponent;
}

bool NumberScanner::flag() {
    if (atEnd() || (_text[_at] != '0' && _text[_at] != '1'))
        fail();
    // Takes one digit only: "0150" can be read as the flags 0 and 1 and the number 50.
    return _text[_at++] == '1';
}

void NumberScanner::fail() const {
    throw Unreadable{_at == _text.size() ? "a number is missing after \"" + QString::fromLatin1(_text.right(40)) + '"'
                                         : "no number: \"" + QString::fromLatin1(_text.mid(_at, 40)) + '"'};
}

std::vector<double> readNumbers(QStringView text) {
    std::vector<double> numbers;
    for (NumberScanner scanner(text); !scanner.atEnd();)
        numbers.push_back(scanner.number());
    return numbers;
}

double readLength(QStringView text) {
    const QStringView length = text.trimmed();
    // Other units, as in "50%", leave a rest that number refuses.
    const auto numbers = readNumbers(length.endsWith(u"px") ? length.chopped(2) : length);
    if (numbers.size() != 1)
        throw Unreadable{"no length: \"" + text.toString() + '"'};
    return numbers.front();
}
