/*
 * Judges texts that players write for others to see, and cuts texts by letters instead of bytes.
 * AcceptedName trims the text, decodes it once and joins three checks: drawable letters, length
 * and refused words. The lists and limits come from the offers on each call, so nothing is kept
 * here between calls.
 */
#include "services/backend/friends/Names.h"

#include <algorithm>

#include "engine/ui/Utf8.h"
#include "services/backend/offers/Offers.h"

namespace Services {
namespace {

// "letters" is the content build's list of what the game's fonts can draw.
bool IsShownAsItIs(std::u32string_view letters, const Offers& offers) {
    const auto drawn = Engine::FromUtf8(TextIn(offers.Document("letters"), "drawn"));
    return letters.find_first_of(U"<>{}") == letters.npos && letters.find_first_not_of(drawn) == letters.npos;
}

bool HidesARefusedWord(std::string_view text, const Offers& offers) {
    std::string letters;
    // Only letters and digits are searched, in lower case: "B.a D" becomes "bad". A refused word
    // can therefore match only if it is itself written without capitals, blanks or signs.
    for (const char letter : text)
        if (std::isalnum(std::uint8_t(letter))) letters += char(std::tolower(letter));
    const auto* words = offers.Document("names").if_contains("refusedWords");
    return words && std::ranges::any_of(words->as_array(), [&](const auto& word) {
               return letters.find(std::string_view(word.as_string())) != std::string::npos;
           });
}

}  // namespace

NameLength PlayerNameLength(const Offers& offers) {
    const auto& rules = offers.GameConfig("PlayerProfileConfig");
    return {NumberIn<int>(rules, "displayNameMinLength", 3),
            NumberIn<int>(rules, "displayNameMaxLength", 16)};
}

std::optional<std::string> AcceptedName(std::string_view text, NameLength length, const Offers& offers) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    const auto letters = Engine::FromUtf8(text);
    // Encoding the letters again must give the same bytes, which shows that decoding lost or
    // replaced nothing.
    const bool isSound = IsShownAsItIs(letters, offers) && Engine::ToUtf8(letters) == text;
    const bool fits = std::ssize(letters) >= length.least && std::ssize(letters) <= length.most;
    if (!isSound || !fits || HidesARefusedWord(text, offers)) return std::nullopt;
    return std::string(text);
}

std::string FirstLetters(std::string_view text, int count) {
    return Engine::ToUtf8(Engine::FromUtf8(text).substr(0, std::size_t(count)));
}

}  // namespace Services
