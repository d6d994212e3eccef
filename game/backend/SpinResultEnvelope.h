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
    std::shared_ptr<LevelInfo> levelUpInfo;  // none without a new level
};

// The backend's whole reply to a spin: its result, and what it has changed for the player.
struct SpinResultEnvelope {
    std::shared_ptr<SpinModel::SpinResult> SpinResult;
    std::shared_ptr<SlotsGSPlayerState> Player;  // the current one from now on
    std::shared_ptr<SpinResultProgressiveJackpot> JackpotBonus;
    std::shared_ptr<Slots::ProgressiveInfo> ProgressiveInfo;
    std::shared_ptr<Slots::ExperienceInfo> ExperienceInfo;
    std::shared_ptr<Slots::WelcomeBonusData> WelcomeBonusData;
    std::string SpinTrackId;  // of the outcomes that were laid out for this player; empty: none
};

}  // namespace Slots
