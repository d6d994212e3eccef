#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct GlobalRankingInfo;
struct LeagueBucketInfo;
struct LeagueEndInfoContainer;
struct PlayerProfileLeagueData;

// The weekly leagues. Callbacks may be empty, and are called exactly once. If the backend fails, they get
// null, nothing or false.
namespace GSLeagueUtils {

void GetGlobalPlacementData(std::int32_t numberOfPlayers,
                            std::function<void(std::shared_ptr<GlobalRankingInfo>)> callback);
void GetLeaguePlacementData(const std::string& LeagueBucketId,
                            std::function<void(std::shared_ptr<LeagueBucketInfo>)> callback);
void GetLeagueRankRange(
    std::int32_t bottomRank, std::int32_t topRank,
    std::function<void(std::optional<std::vector<std::shared_ptr<PlayerProfileLeagueData>>>)> callback);

void GetLeagueEndRewards(std::function<void(std::shared_ptr<LeagueEndInfoContainer>)> successAction);
bool TakeLeagueTimes(const LeagueEndInfoContainer& league);      // false if it has none
void ProcessLeagueEnd(std::function<void(bool)> successAction);  // collects the reward for the last week

// ---- For developers: the callback gets success, and the backend's errors ----

using Finished = std::function<void(bool, const std::string&)>;
void DebugSetPlayerLeague(const std::string& newLeague, Finished finished);
void DebugSetLeagueRank(std::int32_t newRank, Finished finished);
void SetDebugLeaguePoints(const std::string& points, Finished finished);
void SetDebugLeagueExpiration(const std::string& expirationDate, Finished finished);
void StartDebugLeagueProcessing(Finished finished);

}  // namespace GSLeagueUtils
}  // namespace Slots
