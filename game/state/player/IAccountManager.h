#pragma once

#include <cstdint>

#include "game/core/tasks/TaskExtensions.h"
#include "game/core/text/Guid.h"

namespace Slots {

struct NonReversibleDecisionToDeleteThisAccountAndMergeData;
struct UserDataTransferKit;

// Links the player with a Facebook account, and merges two players if the link brings them together. Each
// of the three tasks runs only once at a time: a second call returns the running task.
class IAccountManager {
public:
    virtual ~IAccountManager() = default;

    virtual Guid PersonId() const = 0;
    virtual bool HasLinkedWithFacebook() const = 0;

    // If the account belongs to another player, `AccountConflictEncountered` is broadcast with the decision
    // that the player has to take.
    virtual Task<> LinkAccountWithFacebook() = 0;

    // Called if a part of the saved account is damaged. From the next login on the player uses the rest of
    // it.
    virtual void GoOnWithDamagedAccount() = 0;

    // Returns the coins that the backend has paid for the last link, and 0 from then on.
    virtual std::int64_t TakeFacebookAward() = 0;
    // Removes the link from this device, and logs out of Facebook.
    virtual void ForgetFacebook() = 0;

    // Merges this player into the other one. Then `UserDataConflictEncountered` is broadcast with the data
    // needed for the transfer.
    virtual Task<> ResolveAccountLinkConflict(
        const NonReversibleDecisionToDeleteThisAccountAndMergeData& decisionToDeleteAccount) = 0;

    // Called when the data are transferred. From then on this device belongs to the other player.
    virtual Task<> CompleteResolutionOfUserDataConflict(const UserDataTransferKit& userDataTransferKit) = 0;
};

}  // namespace Slots
