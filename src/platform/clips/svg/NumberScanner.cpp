#include "platform/clips/svg/NumberScanner.h"

#include "platform/clips/svg/Unreadable.h"

#include <charconv>

namespace {

// No drawing is that large; beyond it, painting takes forever.
constexpr double LARGEST = 1e6;

bool isDigit(char c) {
    return c >= '0' && c <= '9';
}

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
    if ((c < 'a' || c > 'z') && (c < 'A' || c > 'Z'))
        return 0;
    ++_at;
    return c;
}

double NumberScanner::number() {
    if (atEnd())
        fail();
    const char *begin = _text.data() + _at, *const end = _text.data() + _text.size();
    if (*begin == '+')
        ++begin;
    const char *const digits = begin + (begin < end && *begin == '-');
    double value = 0;
    const auto [next, error] = std::from_chars(begin, end, value);
    const bool isNumber = digits < end && (isDigit(*digits) || *digits == '.');
    if (!isNumber || error != std::errc() || std::abs(value) > LARGEST)
        fail();
    _at = next - _text.data();
    return value;
}

bool NumberScanner::flag() {
    if (atEnd() || (_text[_at] != '0' && _text[_at] != '1'))
        fail();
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
    const auto numbers = readNumbers(length.endsWith(u"px") ? length.chopped(2) : length);
    if (numbers.size() != 1)
        throw Unreadable{"no length: \"" + text.toString() + '"'};
    return numbers.front();
}
