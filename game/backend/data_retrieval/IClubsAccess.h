#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

class IClub;
struct ClubSearchRequest;
struct ClubSearchResult;

// Finds, founds and joins clubs. Every callback comes once, with none or nothing if the backend fails.
class IClubsAccess {
public:
    virtual ~IClubsAccess() = default;

    // Of a request that changes something: the backend's reason, "NAME_TAKEN", or nothing if it was granted.
    // What it has cost is booked by then, and the player's club is asked for anew.
    using Answer = std::function<void(const std::string& refusal)>;

    // Whether he may found such a club. That costs nothing yet.
    virtual void CheckNewClub(const std::string& clubName, const std::string& clubMotto, Answer answer) = 0;
    virtual void CreateClub(const std::string& clubName, const std::string& clubMotto,
                            const std::string& theme, const std::string& accessibility,
                            std::int32_t minimumLevel, std::int32_t inactivityLimit,
                            const std::string& emblem, Answer answer) = 0;
    virtual void GetClub(const std::string& clubId,
                         std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) = 0;
    virtual void GetClubByMemberId(const std::string& playerId,
                                   std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) = 0;
    virtual void SearchClubs(const ClubSearchRequest& searchRequest,
                             std::function<void(const std::vector<ClubSearchResult>&)> clubSearchResult) = 0;
    virtual void ApplyToJoinClub(const std::string& clubId, Answer answer) = 0;
    virtual void JoinClub(const std::string& clubId, Answer answer) = 0;
    virtual void Donate(std::int64_t coins, Answer answer) = 0;
};

}  // namespace Slots
