/*
 * Checks the form of an e-mail address by scanning it, without regular expressions. The text is
 * decoded to whole code points first, then split at the last "@". The left part must be dotted
 * words or a quoted text, the right part a domain, and each has its own check.
 */
#include "game/retention/rewards/dialogs/EmailPattern.h"

#include <algorithm>

#include "engine/ui/Utf8.h"

namespace Slots {
namespace {

using Letters = std::u32string_view;

bool IsAmong(char32_t c, Letters letters) { return letters.find(c) != Letters::npos; }
// The gaps leave out surrogates, the private use area and some noncharacters. Everything above
// U+FFFF fails too, so an emoji is not accepted.
bool IsForeign(char32_t c) {
    return (c >= 0xA0 && c <= 0xD7FF) || (c >= 0xF900 && c <= 0xFDCF) || (c >= 0xFDF0 && c <= 0xFFEF);
}
bool IsLetter(char32_t c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || IsForeign(c); }
bool IsLetterOrDigit(char32_t c) { return IsLetter(c) || (c >= '0' && c <= '9'); }

// "a.b" passes; ".a", "a." and "a..b" fail, and so does an empty text.
bool AreAtoms(Letters text) {
    const auto fits = [](char32_t c) { return IsLetterOrDigit(c) || IsAmong(c, U".!#$%&'*+-/=?^_`{|}~"); };
    return !text.empty() && std::ranges::all_of(text, fits) && !text.starts_with('.') &&
           !text.ends_with('.') && text.find(U"..") == Letters::npos;
}

bool IsQuoted(Letters text) {
    // The size check keeps a lone quotation mark from counting as both the opening and the closing
    // one. Two marks with nothing between them pass.
    if (text.size() < 2 || !text.starts_with('"') || !text.ends_with('"')) return false;
    text = text.substr(1, text.size() - 2);
    const auto mayBeEscaped = [](char32_t c) { return (c > 0 && c <= 0x7F && c != '\n') || IsForeign(c); };
    for (bool isFolded = false; !text.empty();) {  // a run of white space may contain one line break at most
        const bool folds = !isFolded && (text.starts_with(U"\r\n ") || text.starts_with(U"\r\n\t"));
        // A backslash at the very end has nothing to escape and fails below, so the closing
        // quotation mark cannot be an escaped one.
        const bool escapes = text.size() > 1 && text[0] == '\\' && mayBeEscaped(text[1]);
        if (!folds && !escapes && (!mayBeEscaped(text[0]) || IsAmong(text[0], U"\r\"\\"))) return false;
        // A fold removes only the line break. The blank after it is read in the next round and
        // keeps isFolded set, so a second break in the same run is refused.
        isFolded = folds || (isFolded && IsAmong(text[0], U" \t"));
        text.remove_prefix(folds || escapes ? 2 : 1);
    }
    return true;
}

// A label between dots may itself contain dots, so it is enough to find one dot between two valid characters.
bool IsDomain(Letters text) {
    if (text.ends_with('.')) text.remove_suffix(1);
    const auto fits = [](char32_t c) { return IsLetterOrDigit(c) || IsAmong(c, U"-._~"); };
    if (text.empty() || !std::ranges::all_of(text, fits)) return false;
    if (!IsLetterOrDigit(text.front()) || !IsLetter(text.back())) return false;
    // In "a.1b.com" the first dot fails because a digit follows it, but the second lies between
    // "b" and "c" and decides.
    for (std::size_t at = 1; at + 1 < text.size(); ++at)
        if (text[at] == '.' && IsLetterOrDigit(text[at - 1]) && IsLetter(text[at + 1])) return true;
    return false;
}

}  // namespace

bool IsEmailAddress(std::string_view text) {
    const std::u32string decoded = Engine::FromUtf8(text);
    const Letters all = decoded;
    // The last "@" separates the parts, since a quoted text may contain others, as in "a@b"@c.de
    // with its quotation marks.
    const auto at = all.rfind('@');
    if (at == Letters::npos) return false;
    return (AreAtoms(all.substr(0, at)) || IsQuoted(all.substr(0, at))) && IsDomain(all.substr(at + 1));
}

}  // namespace Slots
