#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Services {

class Offers;

struct NameLength {  // in letters, not bytes
    int least, most;
};
constexpr NameLength kClubNameLength{3, 20}, kMottoLength{0, 60};
NameLength PlayerNameLength(const Offers& offers);  // the game's editor reads the same "PlayerProfileConfig"

// Checks a text that other players will see, and answers it without the blanks at its ends. No value if it is
// too short or too long, is no valid text, has one of <>{} or a letter that the game's fonts cannot draw, or
// contains a word of content/backend/names.json.
std::optional<std::string> AcceptedName(std::string_view text, NameLength length, const Offers& offers);

std::string FirstLetters(std::string_view text, int count);  // never cuts within a letter

}  // namespace Services
