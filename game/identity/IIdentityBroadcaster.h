#pragma once

#include <string>

#include "engine/object/Event.h"
#include "game/core/text/Guid.h"

namespace Slots {

// The player has another account. Passing this to `IAccountManager::ResolveAccountLinkConflict` gives up the
// current account for good.
struct NonReversibleDecisionToDeleteThisAccountAndMergeData {
    std::string OtherAccountsPersonToken;
};

// Everything that is needed to move the player's data after two accounts were merged.
struct UserDataTransferKit {
    std::string ApplicationToken;
    Guid ThisAccountsPersonId;
    std::string ThisAccountsReadOnlyPersonToken;
    Guid OtherAccountsPersonId;
    std::string OtherAccountsPersonToken;
};

// Reports events of the identity services that the player has to know about or to decide on. Any thread may
// broadcast; listeners are added and called on the main thread.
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
