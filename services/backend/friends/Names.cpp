#include "services/backend/friends/Names.h"

#include <algorithm>

#include "engine/ui/Utf8.h"
#include "services/backend/offers/Offers.h"

namespace Services {
namespace {

// Letters that are invisible, or change how the letters beside them look.
constexpr std::pair<char32_t, char32_t> kUnseen[] = {
    {0x0000, 0x001F}, {0x007F, 0x00A0}, {0x00AD, 0x00AD},   {0x034F, 0x034F},   {0x0600, 0x0605},
    {0x061C, 0x061C}, {0x115F, 0x1160}, {0x1680, 0x1680},   {0x17B4, 0x17B5},   {0x180B, 0x180F},
    {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F},   {0x2800, 0x2800},   {0x3000, 0x3000},
    {0x3164, 0x3164}, {0xD800, 0xF8FF}, {0xFDD0, 0xFDEF},   {0xFE00, 0xFE0F},   {0xFEFF, 0xFEFF},
    {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFF}, {0x1BCA0, 0x1BCA3}, {0x1D173, 0x1D17A}, {0xE0000, 0x1FFFFF}};

bool IsPlain(char32_t letter) {
    return std::u32string_view(U"<>{}").find(letter) == std::u32string_view::npos &&
           std::ranges::none_of(kUnseen,
                                [&](auto range) { return letter >= range.first && letter <= range.second; });
}

bool HidesARefusedWord(std::string_view text, const Offers& offers) {
    std::string letters;
    for (const char letter : text)
        if (std::isalnum(std::uint8_t(letter))) letters += char(std::tolower(letter));
    const auto* words = offers.Document("names").if_contains("refusedWords");
    return words && std::ranges::any_of(words->as_array(), [&](const auto& word) {
               return letters.find(std::string_view(word.as_string())) != std::string::npos;
           });
}

}  // namespace

std::optional<std::string> AcceptedName(std::string_view text, NameLength length, const Offers& offers) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    const auto letters = Engine::FromUtf8(text);
    const bool isSound = std::ranges::all_of(letters, IsPlain) && Engine::ToUtf8(letters) == text;
    const bool fits = std::ssize(letters) >= length.least && std::ssize(letters) <= length.most;
    if (!isSound || !fits || HidesARefusedWord(text, offers)) return std::nullopt;
    return std::string(text);
}

std::string FirstLetters(std::string_view text, int count) {
    return Engine::ToUtf8(Engine::FromUtf8(text).substr(0, std::size_t(count)));
}

}  // namespace Services
