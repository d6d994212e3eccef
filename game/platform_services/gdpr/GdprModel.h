#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"
#include "game/core/text/Guid.h"

// The data that the data-protection service sends and receives. Optional members may be absent.
namespace Slots::GdprModel {

using Text = std::optional<std::string>;

// An id of the player, and the kind of service that it belongs to.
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
    Text ClaimCode;  // lets the player follow the request
};
struct Error {
    Text ErrorType, ErrorKey, Message;
};

// The parts of an application token. It is sent as text.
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
