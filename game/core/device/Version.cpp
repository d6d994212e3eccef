/*
 * Converts versions between text and numbers. Parse fills the fields from left to right and
 * returns nothing if a part is bad; ToString leaves out fields that are -1, so "1.10" stays
 * "1.10".
 */
#include "game/core/device/Version.h"

#include "game/core/text/Parse.h"

namespace Slots {

std::optional<Version> Version::Parse(std::string_view text) {
    const auto parts = Split(text, ".");
    // The upper limit also keeps the index within `numbers`.
    if (parts.size() < 2 || parts.size() > 4) return std::nullopt;
    Version version;
    int* const numbers[] = {&version.Major, &version.Minor, &version.Build, &version.Revision};
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const auto number = ParseNumber<int>(parts[i]);
        // A negative part is refused, since -1 marks a missing number.
        if (!number || *number < 0) return std::nullopt;
        *numbers[i] = *number;
    }
    return version;
}

std::string Version::ToString() const {
    std::string text = std::to_string(Major) + "." + std::to_string(Minor);
    for (const int part : {Build, Revision})
        if (part >= 0) text += "." + std::to_string(part);
    return text;
}

}  // namespace Slots
