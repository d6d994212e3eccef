#pragma once

#include <string>
#include <string_view>

namespace Slots {

// A number as decimal digits: the digits "1234" with the point after the second one are 12.34. It rounds by
// these digits, as people expect: 2.675 becomes 2.68, although the `double` is slightly less than 2.675.
class Decimal {
public:
    explicit Decimal(std::string_view written);  // in the form "-1234" or "1.234e+21"

    std::string ToText(std::string_view format) const;

private:
    struct Layout;

    Decimal Rounded(int places) const;
    Decimal TimesTenTo(int power) const;
    std::string Digits(int from, int to) const;
    std::string LaidOut(const Layout& layout) const;
    std::string General(int precision) const;
    std::string Standard(std::string_view format) const;
    std::string Pictured(std::string_view format) const;
    void Trim();

    std::string _digits;  // without zeros at either end; empty for 0
    // The number of digits before the decimal point. It may be negative, or more than there are digits.
    int _point = 0;
    bool _isNegative = false;
};

}  // namespace Slots
