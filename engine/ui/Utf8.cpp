/*
 * Converts text between UTF-8 and UTF-32. Invalid input doesn't stop the conversion: it becomes
 * U+FFFD and the loop goes on. Both directions refuse surrogates and codes above 0x10ffff, so
 * neither puts them in its result.
 */
#include "engine/ui/Utf8.h"

#include <algorithm>
#include <bit>

namespace Engine {

constexpr char32_t kReplacement = 0xfffd, kLast = 0x10ffff;

static bool IsSurrogate(char32_t letter) { return letter >= 0xd800 && letter < 0xe000; }

std::u32string FromUtf8(std::string_view text) {
    std::u32string letters;
    letters.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i++]);
        const int length = std::countl_one(first);  // 0 for a letter of one byte
        if (length == 0) {
            letters += char32_t(first);
            continue;
        }
        // For the bytes c3 a9 the length is 2, the first byte gives 3, and the second makes 3 << 6
        // | 0x29 = 0xe9. kLast + 1 marks a failure and ends the loop.
        char32_t letter = length >= 2 && length <= 4 ? first & (0x7fu >> length) : kLast + 1;
        std::size_t next = i;
        for (int rest = length - 1; rest > 0 && letter <= kLast; --rest, ++next) {
            const auto byte = next < text.size() ? static_cast<unsigned char>(text[next]) : 0u;
            letter = (byte & 0xc0) == 0x80 ? letter << 6 | (byte & 0x3f) : kLast + 1;
        }
        // The least code of each length; a smaller one must be written shorter.
        constexpr char32_t kLeast[] = {0, 0, 0x80, 0x800, 0x10000};
        // The test against kLast must come first: it fails for lengths above 4, for which kLeast
        // has no entry.
        const bool isValid = letter <= kLast && letter >= kLeast[length] && !IsSurrogate(letter);
        letters += isValid ? letter : kReplacement;
        // After a failure only the first byte is used up, and the bytes behind it are read afresh.
        if (isValid) i = next;
    }
    return letters;
}

std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    text.reserve(letters.size());
    for (char32_t letter : letters) {
        if (letter > kLast || IsSurrogate(letter)) letter = kReplacement;
        const int rest = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
        constexpr unsigned kHead[] = {0, 0xc0, 0xe0, 0xf0};
        text += char(kHead[rest] | letter >> (6 * rest));
        for (int i = rest - 1; i >= 0; --i) text += char(0x80 | (letter >> (6 * i) & 0x3f));
    }
    return text;
}

}  // namespace Engine
