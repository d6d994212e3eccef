#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/core/Container.h"
#include "game/identity/IdentityConfiguration.h"

namespace Slots {

// The one place where the game's long-lived services are made and bound, in the order in which they need each
// other. It stands in the first scene, before all who use them, and its object carries their parts of each
// frame for the rest of the run.
class CompositionRootInstaller : public Engine::Component {
public:
    const Container& Services() const { return _container; }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static void ConfigureLogging();
    static void InitJournalDelegate();
    static void Forget();

    void InstallBindings();
    void SetUpEnvironment();
    void SetUpApplicationCredentialsRules();
    void SetUpAsyncRules();
    void SetUpDataStoresRules();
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
