#pragma once

#include <cstdint>

#include "game/core/tasks/TaskExtensions.h"
#include "game/core/text/Guid.h"

namespace Slots {

struct NonReversibleDecisionToDeleteThisAccountAndMergeData;
struct UserDataTransferKit;

// Links the player with his Facebook account, and merges the two players that this may bring together. Each
// of the three flows runs once at a time: who asks for a running one gets its task.
class IAccountManager {
public:
    virtual ~IAccountManager() = default;

    virtual Guid PersonId() const = 0;
    virtual bool HasLinkedWithFacebook() const = 0;

    // The account may belong to another player. Then `AccountConflictEncountered` is broadcast, with the
    // decision that the player has to take.
    virtual Task<> LinkAccountWithFacebook() = 0;

    // A part of his account is damaged. From the next login on he plays with the rest of it.
    virtual void GoOnWithDamagedAccount() = 0;

    // The coins that the backend has paid for the last link, once.
    virtual std::int64_t TakeFacebookAward() = 0;
    // This device knows nothing of the link any more, and is logged out of Facebook.
    virtual void ForgetFacebook() = 0;

    // Merges this player into the other one. Then `UserDataConflictEncountered` is broadcast, with what it
    // takes to move the data.
    virtual Task<> ResolveAccountLinkConflict(
        const NonReversibleDecisionToDeleteThisAccountAndMergeData& decisionToDeleteAccount) = 0;

    // The data has been moved: from now on this device belongs to the other player.
    virtual Task<> CompleteResolutionOfUserDataConflict(const UserDataTransferKit& userDataTransferKit) = 0;
};

}  // namespace Slots
