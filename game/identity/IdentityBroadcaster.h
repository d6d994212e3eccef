/*
 * Declares the broadcaster that raises its events through the main thread's queue. The broadcasts
 * only differ in the event and the data they pass to Post.
 */
#pragma once

#include <functional>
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
    // Returns without waiting for `tell`. The actions capture `this`, so the broadcaster has to
    // outlive them.
    void Post(std::function<void()> tell) const;

    const std::weak_ptr<IVexelSafeAsyncManager> _mainThread;  // weak, because it keeps the open requests
};

}  // namespace Slots
