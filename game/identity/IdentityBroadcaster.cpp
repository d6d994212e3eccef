/*
 * Carries events of the identity services from any thread to the main thread. Each broadcast wraps
 * its event in an action and gives it to Post, so listeners run later, not within the broadcast.
 */
#include "game/identity/IdentityBroadcaster.h"

#include "game/core/tasks/VexelSafeAsyncManager.h"

namespace Slots {

void IdentityBroadcaster::Post(std::function<void()> tell) const {
    // Without a main thread manager the event is dropped silently.
    if (const auto mainThread = _mainThread.lock()) mainThread->ExecuteActionOnMainThread(std::move(tell));
}

void IdentityBroadcaster::BroadcastNewKorvaneAccountCreated() {
    Post([this] { NewKorvaneAccountCreated(); });
}

void IdentityBroadcaster::BroadcastUserHasLinkedWithFacebookButIsNotLoggedInToFacebook() {
    Post([this] { DiscoveredUserHasLinkedWithFacebookButIsNotLoggedInToFacebook(); });
}

void IdentityBroadcaster::BroadcastAccountLinkConflict(
    NonReversibleDecisionToDeleteThisAccountAndMergeData decision) {
    // The action owns the decision, since the caller may be gone when it runs.
    Post([this, decision = std::move(decision)] { AccountConflictEncountered(decision); });
}

void IdentityBroadcaster::BroadcastUserDataConflict(UserDataTransferKit dataTransferKit) {
    Post([this, kit = std::move(dataTransferKit)] { UserDataConflictEncountered(kit); });
}

void IdentityBroadcaster::BroadcastApplicationOrVersionDisabled() {
    Post([this] { ApplicationOrVersionDisabled(); });
}

}  // namespace Slots
