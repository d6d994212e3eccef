#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/core/Container.h"
#include "game/identity/IdentityConfiguration.h"

namespace Slots {

// Creates and binds the game's long-lived services, in the order in which they need each other. This happens
// here only. The component is part of the first scene and runs before all users of the services. Its object
// carries those parts of the services that run in each frame, until the game ends.
class CompositionRootInstaller : public Engine::Component {
public:
    void OnCreated() override;

private:
    static void ConfigureLogging();
    static void InitJournalDelegate();

    void InstallBindings();
    void SetUpEnvironment();
    void SetUpApplicationCredentialsRules();
    void SetUpAsyncRules();
    void SetUpDataStoresRules();
    static void RememberLoss();
    void SetUpGameSparksRules();
    void SetUpFacebookRules();
    void SetUpIdentityRules();
    void SetUpIAPRules();

    Container _container;
    ApplicationCredentials _applicationCredentials;
    std::string gameSparksSDKId, gameSparksSecret;
    bool useIapSandbox = false;
};

}  // namespace Slots
