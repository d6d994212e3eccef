#pragma once

#include <string>

#include "engine/object/Event.h"
#include "game/core/text/Guid.h"

namespace Slots {

// The player has another account. Handing this to `IAccountManager::ResolveAccountLinkConflict` gives up the
// one that he plays on now, for good.
struct NonReversibleDecisionToDeleteThisAccountAndMergeData {
    std::string OtherAccountsPersonToken;
};

// What it takes to move the player's data after his two persons were merged.
struct UserDataTransferKit {
    std::string ApplicationToken;
    Guid ThisAccountsPersonId;
    std::string ThisAccountsReadOnlyPersonToken;
    Guid OtherAccountsPersonId;
    std::string OtherAccountsPersonToken;
};

// Tells the game what the player has to know or to decide about his identity. Anybody may broadcast, from any
// thread; listeners are added and called on the main thread.
class IIdentityBroadcaster {
public:
    virtual ~IIdentityBroadcaster() = default;

    Engine::Event<> NewKorvaneAccountCreated;
    Engine::Event<> DiscoveredUserHasLinkedWithFacebookButIsNotLoggedInToFacebook;
    Engine::Event<const NonReversibleDecisionToDeleteThisAccountAndMergeData&> AccountConflictEncountered;
    Engine::Event<const UserDataTransferKit&> UserDataConflictEncountered;
    Engine::Event<> ApplicationOrVersionDisabled;

    virtual void BroadcastNewKorvaneAccountCreated() = 0;
    virtual void BroadcastUserHasLinkedWithFacebookButIsNotLoggedInToFacebook() = 0;
    virtual void BroadcastAccountLinkConflict(
        NonReversibleDecisionToDeleteThisAccountAndMergeData decision) = 0;
    virtual void BroadcastUserDataConflict(UserDataTransferKit dataTransferKit) = 0;
    virtual void BroadcastApplicationOrVersionDisabled() = 0;
};

}  // namespace Slots
