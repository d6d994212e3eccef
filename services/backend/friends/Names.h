#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Services {

class Offers;

struct NameLength {  // in letters, not bytes
    int least, most;
};
constexpr NameLength kPlayerNameLength{3, 16}, kClubNameLength{3, 20}, kMottoLength{0, 60};

// A text that other players will see, without the blanks at its ends. None if it is too short or too long, is
// broken, has control, invisible or direction marks or one of <>{}, or hides a word of
// content/backend/names.json.
std::optional<std::string> AcceptedName(std::string_view text, NameLength length, const Offers& offers);

std::string FirstLetters(std::string_view text, int count);  // never half a letter

}  // namespace Services
