#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "game/state/rewards/RewardTiles.h"

namespace Slots {

// How far the meter is that pays ruror, the currency for real-world rewards.
struct RewardsProgressEnvelope {
    std::int32_t spins = 0;
    std::int64_t coinIn = 0;
    std::int32_t meterLevel = 0;  // 0: before the first
    std::int32_t spinsRequired = 0;
    bool ftueCompleted = false;  // the player has accepted the terms
};

// ---- What the backend's replies tell of it ----

struct SpinRewardRequestEnvelope {
    std::shared_ptr<RewardsProgressEnvelope> progress;
    std::int64_t dispersal = 0;  // ruror that this spin has paid
    std::int32_t bonusDispersal = 0;
    std::int64_t qBucks = 0;  // the balance
};
struct RealWorldRewardsFTUECompleteEnvelope {
    std::shared_ptr<RewardsProgressEnvelope> progress;
    std::int32_t bonus = 0;
    std::int32_t qbucks = 0;
};
struct RealWorldRewardsLobbyDetailsEnvelope {
    bool isEnabled = false;
    std::shared_ptr<RewardsProgressEnvelope> progress;
    std::int64_t qBucks = 0;
    std::int32_t ftueBonus = 0;
};

// A payout of the meter, for developers.
struct DebugQBuckDispersalContainer {
    std::string meterLevel = "null";
    std::int64_t coinIn = -1, spinsLeft = -1;
};

// Where the player stands with the real-world rewards.
namespace RealWorldRewardUtils {

inline std::shared_ptr<RewardsProgressEnvelope> CurrentProgress;
inline std::int64_t Dispersal = 0;  // paid, and not yet shown flying to the balance
inline std::int32_t RUrorForAcceptingTerms = 0;
inline bool NeedToAcceptTerms = false;
inline bool ShowGameSparksData = false;      // the meter prints its numbers
inline bool IsLocationValid = false;         // the store's last reply lets him spend where he is
inline ResolvedGeoLocation currentLocation;  // of the player, as the store has found it
inline std::string StoreEntryPoint;          // from where the player has opened the store

// JSON that cannot be read changes nothing.
void UpdateProgressFromSpinResponseJSON(std::string_view json);
inline Engine::Event<> SpinCounted;  // by it: time to show what the spin has brought
void UpdateProgressFromFTUECompleteResponseJSON(std::string_view json);
std::shared_ptr<RewardsProgressEnvelope> UpdateProgressFromResponseJSON(std::string_view json);
void UpdateFTUENeedToAccept();

}  // namespace RealWorldRewardUtils
}  // namespace Slots
