#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

class IClub;
struct ClubSearchRequest;
struct ClubSearchResult;

// Finds, creates, joins and leaves clubs. Every callback is called once. If the backend fails, it gets null
// or an empty list.
class IClubsAccess {
public:
    virtual ~IClubsAccess() = default;

    // Answers a request for a change. `refusal` is the backend's reason, such as "NAME_TAKEN", or empty after
    // a success. By then the costs are booked, and the player's club is being fetched anew.
    using Answer = std::function<void(const std::string& refusal)>;

    // Asks whether the player may create this club, without costs.
    virtual void CheckNewClub(const std::string& clubName, const std::string& clubMotto, Answer answer) = 0;
    virtual void CreateClub(const std::string& clubName, const std::string& clubMotto,
                            const std::string& theme, const std::string& accessibility,
                            std::int32_t minimumLevel, std::int32_t inactivityLimit,
                            const std::string& emblem, Answer answer) = 0;
    virtual void GetClub(const std::string& clubId,
                         std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) = 0;
    virtual void GetClubByMemberId(const std::string& playerId,
                                   std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) = 0;
    // The callback gets nothing if the search has failed.
    virtual void SearchClubs(
        const ClubSearchRequest& searchRequest,
        std::function<void(std::optional<std::vector<ClubSearchResult>>)> clubSearchResult) = 0;
    virtual void ApplyToJoinClub(const std::string& clubId, Answer answer) = 0;
    virtual void JoinClub(const std::string& clubId, Answer answer) = 0;
    virtual void LeaveClub(Answer answer) = 0;
    virtual void Donate(std::int64_t coins, Answer answer) = 0;
};

}  // namespace Slots
