/*
 * Fills the settings and checks them, so the long constructor either yields a valid configuration
 * or throws. A default-constructed one is not checked and has no credentials yet: fill it first,
 * then call Validate.
 */
#include "game/identity/IdentityConfiguration.h"

#include "engine/scene/SceneObject.h"
#include "game/core/Errors.h"

namespace Slots {

IdentityConfiguration::IdentityConfiguration(Slots::ApplicationCredentials credentials,
                                             bool iosShouldImportFromLegacyAccountSystem,
                                             bool gameSparksEnabled, bool facebookEnabled,
                                             Engine::SceneObject* persistentObject)
    : ApplicationCredentials(std::move(credentials)),
      ConfigureIosLegacyAccountImporting(iosShouldImportFromLegacyAccountSystem),
      GameSparksEnabled(gameSparksEnabled),
      FacebookEnabled(facebookEnabled),
      PersistentObjectToAttachComponent(persistentObject) {
    Validate();
}

void IdentityConfiguration::Validate() const {
    // Has to come first, as the next line dereferences the optional.
    if (!ApplicationCredentials) throw ArgumentNullError("ApplicationCredentials");
    // Binds by position, so the names must follow the order of the struct's fields. The id and the
    // shared key are both Guids; swapping them would still compile.
    const auto& [applicationId, semanticVersion, sharedKey, clientSecret] = *ApplicationCredentials;
    if (applicationId.IsEmpty()) throw ArgumentError("applicationCredentials.ApplicationId cannot be empty");
    if (clientSecret.empty()) throw ArgumentError("applicationCredentials.ClientSecret cannot be null");
    if (semanticVersion.empty())
        throw ArgumentError("applicationCredentials.SemanticVersion cannot be null or empty");
    if (sharedKey.IsEmpty()) throw ArgumentError("applicationCredentials.SharedKey cannot be null");
    // Zero is accepted. The constructor leaves the default of 10000, so this matters for later
    // changes.
    if (ApiTimeOutMilliseconds < 0) throw ArgumentError("ApiTimeOutMilliseconds cannot be less than 0");
    if (!PersistentObjectToAttachComponent) throw ArgumentNullError("PersistentObjectToAttachComponent");
}

}  // namespace Slots
