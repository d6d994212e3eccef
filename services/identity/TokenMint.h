#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/object/Clock.h"

namespace Services {

// Issues signed tokens, and recognises them: "person.6f9c….1785420300.5d41…".
class TokenMint {
public:
    // A former person was merged into another; the old data may only be read.
    enum Kind { kApplication, kPerson, kFormerPerson };

    struct Token {
        Kind kind;
        std::string id;
        bool isExpired;
    };

    explicit TokenMint(std::string key) : _key(std::move(key)) {}

    std::string Issue(Kind kind, std::string_view id, Engine::Instant expires) const;
    std::optional<Token> Read(std::string_view text) const;  // no value if the token is not valid

private:
    std::string Sign(std::string_view text) const;

    std::string _key;
};

}  // namespace Services
