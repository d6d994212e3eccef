#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/object/Object.h"
#include "game/core/text/Guid.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// The credentials with which the game identifies itself at the identity service.
struct ApplicationCredentials {
    Guid ApplicationId;
    std::string SemanticVersion;
    Guid SharedKey;
    std::string ClientSecret;  // binary data, not text
};

// The game's settings for the identity services.
struct IdentityConfiguration {
    static constexpr const char* DefaultUriPathString = "https://identity.lantern-quay.test/";

    IdentityConfiguration() = default;
    IdentityConfiguration(ApplicationCredentials credentials, bool iosShouldImportFromLegacyAccountSystem,
                          bool gameSparksEnabled, bool facebookEnabled,
                          Engine::SceneObject* persistentObject);

    void Validate() const;  // throws an error about the first invalid setting

    std::string IdentityUri = DefaultUriPathString;
    std::int32_t ApiTimeOutMilliseconds = 10000;
    std::optional<Slots::ApplicationCredentials> ApplicationCredentials;
    bool ConfigureIosLegacyAccountImporting = false;
    bool GameSparksEnabled = false;
    bool FacebookEnabled = false;
    Engine::Ref<Engine::SceneObject> PersistentObjectToAttachComponent;  // carries `SessionBehavior`
};

}  // namespace Slots
