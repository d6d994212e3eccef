/*
 * Makes tokens that carry their kind, id and expiry, joined by dots and followed by an HMAC over
 * them. Read checks this signature before it takes the parts off one by one, so they are what was
 * signed with the same key, and no list of issued tokens is needed.
 */
#include "services/identity/TokenMint.h"

#include <charconv>

#include <openssl/crypto.h>

#include "engine/storage/Cryptography.h"

namespace Services {
namespace {

// In the order of Kind, as Issue uses the kind as an index and Read turns the position back into a
// kind.
constexpr std::string_view kKinds[] = {"application", "person", "former"};

// Takes the part before the next dot off the text, and answers it.
std::string_view NextPart(std::string_view& text) {
    const auto dot = text.find('.');
    const auto part = text.substr(0, dot);
    text.remove_prefix(dot == text.npos ? text.size() : dot + 1);
    return part;
}

}  // namespace

std::string TokenMint::Issue(Kind kind, std::string_view id, Engine::Instant expires) const {
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(expires.time_since_epoch()).count();
    const auto content = fmt::format("{}.{}.{}", kKinds[kind], id, seconds);
    return content + "." + Sign(content);
}

std::optional<TokenMint::Token> TokenMint::Read(std::string_view text) const {
    const auto lastDot = text.rfind('.');
    if (lastDot == text.npos) return std::nullopt;
    const auto signature = text.substr(lastDot + 1);
    const auto expected = Sign(text.substr(0, lastDot));
    // The sizes are compared first, because CRYPTO_memcmp reads the same number of bytes from both
    // texts.
    if (signature.size() != expected.size() ||
        CRYPTO_memcmp(signature.data(), expected.data(), expected.size()) != 0)
        return std::nullopt;

    const auto kind = std::ranges::find(kKinds, NextPart(text));
    const auto id = NextPart(text);
    const auto expiry = NextPart(text);
    std::int64_t seconds = 0;
    std::from_chars(expiry.data(), expiry.data() + expiry.size(), seconds);
    const Engine::Instant expires{std::chrono::seconds(seconds)};
    return Token{Kind(kind - std::begin(kKinds)), std::string(id), expires <= Engine::Now()};
}

std::string TokenMint::Sign(std::string_view text) const {
    return Engine::Hexadecimal(Engine::HmacSha256(text, _key));
}

}  // namespace Services
