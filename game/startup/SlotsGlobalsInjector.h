#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class Container;
class IAccountManager;
class IAuthorizationManager;
class IIAPStoreManager;
class IIdentityBroadcaster;
class ISessionManager;
class IVexelSafeAsyncManager;

// Makes the new services available to code that accesses them through `SlotsGlobals`. When this component has
// started, requests can be sent to the backend.
class SlotsGlobalsInjector : public Engine::Component {
public:
    void Inject(const Container& container);
    void OnStarted() override;

private:
    std::shared_ptr<IIAPStoreManager> _iapStoreManager;
    std::shared_ptr<IAccountManager> _accountManager;
    std::shared_ptr<IAuthorizationManager> _authorizationManager;
    std::shared_ptr<IVexelSafeAsyncManager> _vexelSafeAsyncManager;
    std::shared_ptr<IIdentityBroadcaster> _identityBroadcaster;
    std::shared_ptr<ISessionManager> _sessionManager;
};

}  // namespace Slots
