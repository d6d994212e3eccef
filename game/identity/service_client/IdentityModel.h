#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"
#include "game/core/text/Guid.h"

// The data that the identity service sends and receives. Every member may be absent.
namespace Slots::IdentityModel {

template <class T>
using Optional = std::optional<T>;
using Text = std::optional<std::string>;
using Id = std::optional<Guid>;

struct TokenResponse {
    Text Token;
    Optional<Engine::Instant> ExpiresAt;
};

// Sent if the player was merged into another one.
struct AccountMoved {
    IdentityModel::Id OtherPersonId;
    Text ReadOnlyPersonToken;  // belongs to the player who was given up
    Optional<Engine::Instant> ExpiresAt;
};

// Sent if the player's guest id or Facebook account belongs to another player.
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

// The id by which a provider, such as Facebook, knows the player.
struct Credential {
    IdentityModel::Id Id;
    Optional<std::int32_t> ProviderId;
    IdentityModel::Id PersonId;
    Text ExternalId;
};

// All persons that were merged with a player.
struct Lineage {
    Optional<std::vector<Person>> Relatives;
    Optional<Person> TerminalDescendant;  // the person that remains
};

struct Provider {
    Optional<std::int32_t> Id;
    Text DisplayName;
};

using ModelOperations::operator==;
using ModelOperations::GetHashCode;
using ModelOperations::ToString;

}  // namespace Slots::IdentityModel
