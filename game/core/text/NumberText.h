#pragma once

#include <string>
#include <string_view>

namespace Slots {

// A number in decimal digits: "1234" with its point after the second one is 12.34. It rounds as people do, by
// the digits that they see: 2.675 becomes 2.68, although the double is a little less than that.
class Decimal {
public:
    explicit Decimal(std::string_view written);  // "-1234", "1.234e+21"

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

    std::string _digits;  // without zeros at either end; none: 0
    int _point = 0;       // how many digits stand before it; it may lie outside of them
    bool _isNegative = false;
};

}  // namespace Slots
