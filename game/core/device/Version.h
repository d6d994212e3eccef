#pragma once

#include <compare>
#include <optional>
#include <string>
#include <string_view>

namespace Slots {

// Two to four numbers, as in "1.10.2".
struct Version {
    int Major = 0, Minor = 0;
    int Build = -1, Revision = -1;  // -1 if the version has no such number

    static std::optional<Version> Parse(std::string_view text);
    std::string ToString() const;

    auto operator<=>(const Version&) const = default;
};

}  // namespace Slots
