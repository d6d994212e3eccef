#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"
#include "game/core/text/Guid.h"

// What the data-protection service tells and is told. What is optional may be absent.
namespace Slots::GdprModel {

using Text = std::optional<std::string>;

// One name by which the player is known somewhere, and where that is.
struct IdentifierModel {
    std::string Value, Type;
};
struct IdentifiersViewModel {
    std::vector<IdentifierModel> Identifiers;
};

struct ConsentStatusResultModel {
    std::optional<bool> Granted;
};
struct OkResult {
    std::optional<std::int32_t> StatusCode;
};
struct ActivityResultModel {
    Text ClaimCode;  // with which the player can follow his request
};
struct Error {
    Text ErrorType, ErrorKey, Message;
};

// The parts of a token, which travels as a text.
struct ApplicationToken {
    std::optional<std::int32_t> TokenFormatVersion;
    std::optional<Guid> ApplicationId;
    Text SemanticVersion;
    std::optional<Engine::Instant> ExpiresAt;
    std::optional<std::vector<std::string>> Roles;
    Text Signature;
    std::optional<Guid> GameId;
};

using ModelOperations::operator==;
using ModelOperations::GetHashCode;
using ModelOperations::ToString;

}  // namespace Slots::GdprModel
