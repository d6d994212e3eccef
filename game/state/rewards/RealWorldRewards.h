#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "game/state/rewards/RewardTiles.h"

namespace Slots {

// The progress of the meter that pays ruror, the currency for real-world rewards.
struct RewardsProgressEnvelope {
    std::int32_t spins = 0;
    std::int64_t coinIn = 0;
    std::int32_t meterLevel = 0;  // 0 before the first payout
    std::int32_t spinsRequired = 0;
    bool ftueCompleted = false;  // the player has accepted the terms
};

// ---- Replies of the backend ----

struct SpinRewardRequestEnvelope {
    std::shared_ptr<RewardsProgressEnvelope> progress;
    std::int64_t dispersal = 0;  // the ruror that this spin has paid
    std::int32_t bonusDispersal = 0;
    std::int64_t qBucks = 0;  // the balance in ruror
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

// A payout of the meter, as developers see it.
struct DebugQBuckDispersalContainer {
    std::string meterLevel = "null";
    std::int64_t coinIn = -1, spinsLeft = -1;
};

// The player's state in the real-world rewards.
namespace RealWorldRewardUtils {

inline auto& CurrentProgress = Engine::OfThisRun<std::shared_ptr<RewardsProgressEnvelope>>();
// Ruror that was paid, but has not flown to the balance yet.
inline auto& Dispersal = Engine::OfThisRun<std::int64_t>();
inline auto& RUrorForAcceptingTerms = Engine::OfThisRun<std::int32_t>();
inline auto& NeedToAcceptTerms = Engine::OfThisRun<bool>();
// Makes the meter show its numbers, for developers.
inline auto& ShowGameSparksData = Engine::OfThisRun<bool>();
// Whether the player may buy rewards at this location, by the store's last reply.
inline auto& IsLocationValid = Engine::OfThisRun<bool>();
// The player's location, as the store has found it.
inline auto& currentLocation = Engine::OfThisRun<ResolvedGeoLocation>();
// The place in the game where the player has opened the store.
inline auto& StoreEntryPoint = Engine::OfThisRun<std::string>();

// Unreadable JSON changes nothing.
void UpdateProgressFromSpinResponseJSON(std::string_view json);
// Raised by `UpdateProgressFromSpinResponseJSON`, when the screens can show the spin's progress.
inline Engine::Event<> SpinCounted;
void UpdateProgressFromFTUECompleteResponseJSON(std::string_view json);
std::shared_ptr<RewardsProgressEnvelope> UpdateProgressFromResponseJSON(std::string_view json);
void UpdateFTUENeedToAccept();

}  // namespace RealWorldRewardUtils
}  // namespace Slots
