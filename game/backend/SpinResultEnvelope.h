#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Slots {

class SlotsGSPlayerState;
struct LevelInfo;
struct ProgressiveInfo;
struct SpinResultProgressiveJackpot;
struct WelcomeBonusData;

namespace SpinModel {
struct SpinResult;
}

// The experience that a spin has earned.
struct ExperienceInfo {
    std::int64_t xpFromSpin = 0;
    std::shared_ptr<LevelInfo> levelUpInfo;  // null if no new level is reached
};

// The backend's complete reply to a spin: the result, and all that it changes for the player.
struct SpinResultEnvelope {
    std::shared_ptr<SpinModel::SpinResult> SpinResult;
    std::shared_ptr<SlotsGSPlayerState> Player;  // already made the current player state
    std::shared_ptr<SpinResultProgressiveJackpot> JackpotBonus;
    std::shared_ptr<Slots::ProgressiveInfo> ProgressiveInfo;
    std::shared_ptr<Slots::ExperienceInfo> ExperienceInfo;
    std::shared_ptr<Slots::WelcomeBonusData> WelcomeBonusData;
    std::string SpinTrackId;  // the spin track from which the result was taken; may be empty
};

}  // namespace Slots
