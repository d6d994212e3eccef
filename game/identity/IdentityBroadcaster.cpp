#include "game/identity/IdentityBroadcaster.h"

#include "game/core/tasks/VexelSafeAsyncManager.h"

namespace Slots {

void IdentityBroadcaster::BroadcastNewKorvaneAccountCreated() {
    _mainThread->ExecuteActionOnMainThread([this] { NewKorvaneAccountCreated(); });
}

void IdentityBroadcaster::BroadcastUserHasLinkedWithFacebookButIsNotLoggedInToFacebook() {
    _mainThread->ExecuteActionOnMainThread(
        [this] { DiscoveredUserHasLinkedWithFacebookButIsNotLoggedInToFacebook(); });
}

void IdentityBroadcaster::BroadcastAccountLinkConflict(
    NonReversibleDecisionToDeleteThisAccountAndMergeData decision) {
    _mainThread->ExecuteActionOnMainThread(
        [this, decision = std::move(decision)] { AccountConflictEncountered(decision); });
}

void IdentityBroadcaster::BroadcastUserDataConflict(UserDataTransferKit dataTransferKit) {
    _mainThread->ExecuteActionOnMainThread(
        [this, kit = std::move(dataTransferKit)] { UserDataConflictEncountered(kit); });
}

void IdentityBroadcaster::BroadcastApplicationOrVersionDisabled() {
    _mainThread->ExecuteActionOnMainThread([this] { ApplicationOrVersionDisabled(); });
}

}  // namespace Slots
