#pragma once

#include <memory>

#include "game/identity/IIdentityBroadcaster.h"

namespace Slots {

class IVexelSafeAsyncManager;

class IdentityBroadcaster : public IIdentityBroadcaster {
public:
    explicit IdentityBroadcaster(std::shared_ptr<IVexelSafeAsyncManager> mainThread)
        : _mainThread(std::move(mainThread)) {}

    void BroadcastNewKorvaneAccountCreated() override;
    void BroadcastUserHasLinkedWithFacebookButIsNotLoggedInToFacebook() override;
    void BroadcastAccountLinkConflict(NonReversibleDecisionToDeleteThisAccountAndMergeData decision) override;
    void BroadcastUserDataConflict(UserDataTransferKit dataTransferKit) override;
    void BroadcastApplicationOrVersionDisabled() override;

private:
    std::shared_ptr<IVexelSafeAsyncManager> _mainThread;
};

}  // namespace Slots
