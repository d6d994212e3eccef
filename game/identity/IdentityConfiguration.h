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

// How the game proves to the identity service that it is this game.
struct ApplicationCredentials {
    Guid ApplicationId;
    std::string SemanticVersion;
    Guid SharedKey;
    std::string ClientSecret;  // bytes
};

// What the game decides about its identity services.
struct IdentityConfiguration {
    static constexpr const char* DefaultUriPathString = "https://identity.lantern-quay.test/";

    IdentityConfiguration() = default;
    IdentityConfiguration(ApplicationCredentials credentials, bool iosShouldImportFromLegacyAccountSystem,
                          bool gameSparksEnabled, bool facebookEnabled,
                          Engine::SceneObject* persistentObject);

    void Validate() const;  // throws the first fault

    std::string IdentityUri = DefaultUriPathString;
    std::int32_t ApiTimeOutMilliseconds = 10000;
    std::optional<Slots::ApplicationCredentials> ApplicationCredentials;
    bool ConfigureIosLegacyAccountImporting = false;
    bool GameSparksEnabled = false;
    bool FacebookEnabled = false;
    Engine::Ref<Engine::SceneObject> PersistentObjectToAttachComponent;  // carries `SessionBehavior`
};

}  // namespace Slots
