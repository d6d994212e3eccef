/*
 * Keeps a number as a string of digits and a position for the point, and writes it in standard or
 * pictured formats. The constructor reads the output of to_chars, ToText chooses between Standard,
 * Pictured and General, and these describe the result in a Layout. LaidOut then rounds, pads and
 * groups. Changes are made on copies, and Trim restores the form without outer zeros that the
 * other methods count on.
 */
#include "game/core/text/NumberText.h"

#include <algorithm>
#include <stdexcept>

#include "game/core/text/Parse.h"

namespace Slots {
namespace {

// Numbers with more digits before the decimal point, or more zeros right after it, are written with an
// exponent.
constexpr int kPlainDigits = 15, kPlainZeros = 4;
// LaidOut rounds to the larger of behind and atMost, so General passes this number to keep all
// digits.
constexpr int kEveryPlace = 400;  // more than any number has

// One part of "+0;-0;none", which has the formats for positive numbers, negative numbers and 0.
std::string_view Section(std::string_view format, std::size_t index) {
    // Each step drops one part: index 1 of "+0;-0;none" leaves "-0;none" and returns "-0". If the
    // parts run out, index stays above 0 and the result is empty, by which Pictured knows that a
    // part is missing.
    for (; index > 0 && format.find(';') != format.npos; --index) format.remove_prefix(format.find(';') + 1);
    return index > 0 ? std::string_view() : format.substr(0, format.find(';'));
}

}  // namespace

struct Decimal::Layout {
    int before = 1;               // the fewest digits before the decimal point
    int behind = 0, atMost = -1;  // the fewest and the most digits behind it; -1 for no limit
    bool isGrouped = false;
};

Decimal::Decimal(std::string_view written) {
    _isNegative = written.starts_with('-');
    if (_isNegative) written.remove_prefix(1);
    const std::size_t e = written.find('e');
    const std::string_view mantissa = written.substr(0, e);
    // Without a point in the mantissa, the point stands behind its last digit. "1.234e+21" gives
    // the digits "1234" and point 1, which the exponent moves to 22.
    _point = int(std::min(mantissa.find('.'), mantissa.size()));
    std::ranges::copy_if(mantissa, std::back_inserter(_digits), [](char c) { return c != '.'; });
    if (e != written.npos) _point += ParseNumber<int>(written.substr(e + 1)).value_or(0);
    Trim();
}

std::string Decimal::ToText(std::string_view format) const {
    if (format.empty()) return General(0);
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    // A letter with up to two digits is a standard format, so a single unknown letter throws.
    // Longer words such as "none" count as pictures.
    const bool isStandard = std::isalpha(static_cast<unsigned char>(format[0])) && format.size() <= 3 &&
                            std::ranges::all_of(format.substr(1), isDigit);
    return isStandard ? Standard(format) : Pictured(format);
}

// A standard format such as "n2": a letter, and the number of digits.
std::string Decimal::Standard(std::string_view format) const {
    // -1 means that no number was given. Then n, f and p show two places, d shows at least one
    // digit, and g keeps all digits.
    const int given = ParseNumber<int>(format.substr(1)).value_or(-1);
    const int places = given < 0 ? 2 : given;
    switch (format[0] | 0x20) {  // ignores case
        case 'n': return LaidOut({.behind = places, .isGrouped = true});
        case 'f': return LaidOut({.behind = places});
        case 'd': return LaidOut({.before = std::max(given, 1)});
        case 'p': return TimesTenTo(2).LaidOut({.behind = places, .isGrouped = true}) + "%";
        case 'g': return General(std::max(given, 0));
        default: throw std::invalid_argument("'" + std::string(format) + "' is no format for numbers");
    }
}

std::string Decimal::General(int precision) const {
    // Places count from the point, so subtracting _point keeps that many digits in total: 1234.56
    // with "g4" is rounded to 0 places and gives 1235.
    const Decimal shown = precision > 0 ? Rounded(precision - _point) : *this;
    const int longest = precision > 0 ? precision : kPlainDigits;
    // Tests the rounded number, because rounding can add a digit: 999.9 with "g3" becomes 1000,
    // whose point 4 is beyond 3, and is written "1E+03". Without a precision, 0.0001 has point -3
    // and stays plain, while 0.00001 has -4 and becomes "1E-05".
    if (shown._digits.empty() || (shown._point <= longest && shown._point > -kPlainZeros))
        return shown.LaidOut({.atMost = kEveryPlace});
    const int exponent = shown._point - 1;
    return shown.TimesTenTo(-exponent).LaidOut({.atMost = kEveryPlace}) + (exponent < 0 ? "E-" : "E+") +
           Decimal(std::to_string(std::abs(exponent))).LaidOut({.before = 2});
}

// A format such as "#,##0.0#x": 0 stands for a digit that is always shown, # for one that is shown if it is
// needed, and other text is copied.
std::string Decimal::Pictured(std::string_view format) const {
    // A part for negative numbers writes its own sign, so the minus is taken off below: -5 with
    // "0;(0)" gives "(5)".
    const bool hasOwnSign = _isNegative && !Section(format, 1).empty();
    if (hasOwnSign)
        format = Section(format, 1);
    else
        format = Section(format, _digits.empty() && !Section(format, 2).empty() ? 2 : 0);

    const std::size_t begin = std::min(format.find_first_of("0#."), format.size());
    const std::size_t end = std::min(format.find_first_not_of("0#.,", begin), format.size());
    // A part without any place for digits is plain text, such as "none".
    if (begin == end) return std::string(format);

    const std::string_view picture = format.substr(begin, end - begin);
    const std::string_view before = picture.substr(0, picture.find('.'));
    const std::string_view behind = picture.substr(before.size());
    // A percent sign right behind the picture multiplies by 100. The sign itself is copied with
    // the rest of the format, so 0.5 with "0%" gives "50%".
    Decimal number = format.substr(end).starts_with('%') ? TimesTenTo(2) : *this;
    if (hasOwnSign) number._isNegative = false;
    // "#,##0.0#" has one 0 before the point, one 0 and two places behind it, and a comma, so
    // 1234.5 becomes "1,234.5".
    return std::string(format.substr(0, begin)) +
           number.LaidOut({.before = int(std::ranges::count(before, '0')),
                           .behind = int(std::ranges::count(behind, '0')),
                           .atMost = int(std::ranges::count_if(behind, [](char c) { return c != '.'; })),
                           .isGrouped = before.find(',') != before.npos}) +
           std::string(format.substr(end));
}

std::string Decimal::LaidOut(const Layout& layout) const {
    const Decimal number = Rounded(std::max(layout.behind, layout.atMost));
    // Starts at a negative position if there are too few digits: 7 with three digits before the
    // point has point 1, and positions -2 to 0 give "007".
    std::string text = number.Digits(std::min(number._point - layout.before, 0), number._point);
    if (layout.isGrouped)
        for (int i = int(text.size()) - 3; i > 0; i -= 3) text.insert(std::size_t(i), ",");
    const int behind = std::max(int(number._digits.size()) - number._point, layout.behind);
    if (behind > 0) text += "." + number.Digits(number._point, number._point + behind);
    // A number that was rounded to nothing loses its minus: -0.004 with two places is "0.00".
    return number._isNegative && !number._digits.empty() ? "-" + text : text;
}

std::string Decimal::Digits(int from, int to) const {
    std::string text;
    // Positions outside the stored digits count as 0, which supplies the padding on both sides.
    for (int i = from; i < to; ++i) text += i >= 0 && i < int(_digits.size()) ? _digits[std::size_t(i)] : '0';
    return text;
}

Decimal Decimal::Rounded(int places) const {
    const int kept = _point + places;
    // Nothing is cut off here. Returning also keeps the index below within the digits.
    if (kept >= int(_digits.size())) return *this;
    Decimal rounded = *this;
    std::string& digits = rounded._digits;
    digits.resize(std::size_t(std::max(kept, 0)));
    // If kept is negative, even the first digit lies too far behind to round up, and the result is
    // 0.
    if (kept >= 0 && _digits[std::size_t(kept)] >= '5') {  // halves are rounded away from zero
        // Nines at the end would become zeros, which are not stored, so they are dropped and the
        // digit before them goes up. If only nines were there, 9.99 with one place becomes the
        // digit "1" with point 2, which is 10.
        digits.erase(digits.find_last_not_of('9') + 1);
        if (digits.empty()) {
            digits = "1";
            ++rounded._point;
        } else {
            ++digits.back();
        }
    }
    rounded.Trim();
    return rounded;
}

Decimal Decimal::TimesTenTo(int power) const {
    Decimal result = *this;
    // Zero must keep point 0, so it is not shifted.
    if (!_digits.empty()) result._point += power;
    return result;
}

void Decimal::Trim() {
    const std::size_t zeros = std::min(_digits.find_first_not_of('0'), _digits.size());
    _digits.erase(0, zeros);
    // Each zero removed in front moves the point: "005" with point 1 becomes "5" with point -1,
    // still 0.05. Zeros removed at the end leave it alone, so 1200 is "12" with point 4.
    _point -= int(zeros);
    _digits.erase(_digits.find_last_not_of('0') + 1);
    if (_digits.empty()) _point = 0;
}

}  // namespace Slots
