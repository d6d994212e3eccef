#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"
#include "game/core/text/Guid.h"

// What the identity service tells and is told. Every member may be absent.
namespace Slots::IdentityModel {

template <class T>
using Optional = std::optional<T>;
using Text = std::optional<std::string>;
using Id = std::optional<Guid>;

struct TokenResponse {
    Text Token;
    Optional<Engine::Instant> ExpiresAt;
};

// The player was merged into another one.
struct AccountMoved {
    IdentityModel::Id OtherPersonId;
    Text ReadOnlyPersonToken;  // of the player who was given up
    Optional<Engine::Instant> ExpiresAt;
};

// What the player presents belongs to another one.
struct PersonConflict {
    Text OtherPersonToken;
    Optional<Engine::Instant> ExpiresAt;
};

struct Person {
    IdentityModel::Id Id;
    Optional<bool> Enabled;
    IdentityModel::Id MergedIntoPersonId;
};

struct PersonPatch {
    Optional<bool> Enabled;
};

// By which a provider, such as Facebook, knows the player.
struct Credential {
    IdentityModel::Id Id;
    Optional<std::int32_t> ProviderId;
    IdentityModel::Id PersonId;
    Text ExternalId;
};

// All who were merged with a player.
struct Lineage {
    Optional<std::vector<Person>> Relatives;
    Optional<Person> TerminalDescendant;  // who is left of them
};

struct Provider {
    Optional<std::int32_t> Id;
    Text DisplayName;
};

using ModelOperations::operator==;
using ModelOperations::GetHashCode;
using ModelOperations::ToString;

}  // namespace Slots::IdentityModel
