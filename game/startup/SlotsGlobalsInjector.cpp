/*
 * Copies services from the dependency container into static fields, so that code without access to
 * the container can reach them. `Inject` only keeps the pointers; `OnStarted` publishes them and
 * then sets up the helpers that send requests, so `Inject` has to run first.
 */
#include "game/startup/SlotsGlobalsInjector.h"

#include "engine/object/Described.h"
#include "game/backend/GSUtils.h"
#include "game/core/Container.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/identity/ISessionManager.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/store/IIAPStoreManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SlotsGlobalsInjector, Component);

void SlotsGlobalsInjector::Inject(const Container& container) {
    // The service type is deduced from the field, so a further dependency needs only a member and
    // one more call below.
    const auto take = [&]<class Service>(std::shared_ptr<Service>& field) {
        field = container.Resolve<Service>();
    };
    take(_iapStoreManager);
    take(_accountManager);
    take(_authorizationManager);
    take(_vexelSafeAsyncManager);
    take(_identityBroadcaster);
    take(_sessionManager);
}

void SlotsGlobalsInjector::OnStarted() {
    SlotsGlobals::AccountManagerInstance = _accountManager;
    SlotsGlobals::AuthorizationManagerInstance = _authorizationManager;
    SlotsGlobals::VexelSafeAsyncManager = _vexelSafeAsyncManager;
    SlotsGlobals::IdentityBroadcaster = _identityBroadcaster;
    SlotsGlobals::Manager = _iapStoreManager;
    // This is the one service that the method dereferences itself, so it must not be null here.
    SlotsGlobals::GamesparksSessionID = _sessionManager->GetSession().Text();
    SlotsGlobals::InitializeSpinServiceClient(_authorizationManager);
    SlotsGlobals::InitializeGDPRUtil(_authorizationManager);
    GSUtils::Initialize(_vexelSafeAsyncManager, _authorizationManager);
}

}  // namespace Slots
