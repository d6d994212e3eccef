/*
 * Implements the club interface with requests to the backend. It has no fields, so a result
 * reaches the caller only through the function passed in.
 */
#pragma once

#include "game/backend/data_retrieval/IClubsAccess.h"

namespace Slots {

class GameSparksClubAccess : public IClubsAccess {
public:
    // Books no coins, unlike CreateClub, but its answer follows the same rule: empty for success,
    // otherwise a reason.
    void CheckNewClub(const std::string& clubName, const std::string& clubMotto, Answer answer) override;
    void CreateClub(const std::string& clubName, const std::string& clubMotto, const std::string& theme,
                    const std::string& accessibility, std::int32_t minimumLevel, std::int32_t inactivityLimit,
                    const std::string& emblem, Answer answer) override;
    void GetClub(const std::string& clubId,
                 std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) override;
    void GetClubByMemberId(const std::string& playerId,
                           std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) override;
    void SearchClubs(
        const ClubSearchRequest& searchRequest,
        std::function<void(std::optional<std::vector<ClubSearchResult>>)> clubSearchResult) override;
    void ApplyToJoinClub(const std::string& clubId, Answer answer) override;
    void JoinClub(const std::string& clubId, Answer answer) override;
    void LeaveClub(Answer answer) override;
    // The player's coins change when the reply arrives, not at the call.
    void Donate(std::int64_t coins, Answer answer) override;
};

}  // namespace Slots
