/*
 * Turns a wheel to the prize that matches a multiplier and calls back when it has arrived.
 * `SpinBonusWheel` starts one routine that turns the wheel freely, lands it on the prize's angle,
 * plays the sound and animation of the landing and then reports the end. Times, curves and sounds
 * come from the config, so `Initialize` has to run before the reels or the wheel start. The
 * particle system and the animator parameter "Chosen" are optional, while `CheckContent` insists
 * on the other three parameters.
 */
#include "game/features/multipliers/FreeSpinsMultiplierWheel.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

DESCRIBED(FreeSpinsMultiplierWheelConfig, BaseMachineConfig);
DESCRIBED(FreeSpinsMultiplierWheelPrize, Engine::Component);
DESCRIBED(FreeSpinsMultiplierWheel, Engine::Component);

constexpr const char* WHEEL_ANIM_TIER_NAME = "Tier";
constexpr const char* WHEEL_ANIM_LAND_NAME = "Land";
constexpr const char* WHEEL_ANIM_PAYLINE_TRIGGER = "PaylinesCycling";
constexpr float kWheelLandingMargin = 2;  // how many seconds the curve may add to the landing

void FreeSpinsMultiplierWheel::Initialize(std::shared_ptr<FreeSpinsMultiplierWheelConfig> argWheelConfig,
                                          SlotGame& argSlotGame) {
    _wheelConfig = std::move(argWheelConfig);
    PaylineManager& paylines = *argSlotGame.PaylineManager();
    // The flag is raised only by the first cycle of the lines and stays up through later ones,
    // until `CycleComplete` lowers it.
    paylines.StateChanged.Add(this, [this](PaylineManager::PaylineState state) {
        if (state == PaylineManager::PaylineState::FirstCycle)
            _wheelAnimator->SetBool(WHEEL_ANIM_PAYLINE_TRIGGER, true);
    });
    paylines.CycleComplete.Add(this, [this] { _wheelAnimator->SetBool(WHEEL_ANIM_PAYLINE_TRIGGER, false); });
}

void FreeSpinsMultiplierWheel::CheckContent() {
    for (const char* parameter : {WHEEL_ANIM_TIER_NAME, WHEEL_ANIM_LAND_NAME, WHEEL_ANIM_PAYLINE_TRIGGER})
        if (!_wheelAnimator->HasParameter(parameter))
            throw std::runtime_error(std::string("its animator needs the parameter ") + parameter);
}

// ---- While the reels turn ----

void FreeSpinsMultiplierWheel::OnSpinningStart() {
    SetChosen(false);
    // The end of the lines resets this parameter, but lines that were skipped report no end.
    _wheelAnimator->SetBool(WHEEL_ANIM_PAYLINE_TRIGGER, false);
    TriggerSpinningVfx();
    if (const auto& sound = _wheelConfig->WheelSpinningAudioEvent()) AudioManager::Instance()->Trigger(sound);
}

void FreeSpinsMultiplierWheel::TriggerSpinningVfx() {
    if (_spinningParticleSystem) _spinningParticleSystem->Play();
}

void FreeSpinsMultiplierWheel::TriggerSpinningStop() {
    if (_spinningParticleSystem) _spinningParticleSystem->Stop();
}

void FreeSpinsMultiplierWheel::SetChosen(bool isChosen) {
    if (_wheelAnimator->HasParameter("Chosen")) _wheelAnimator->SetBool("Chosen", isChosen);
}

// ---- The wheel's own spin ----

int FreeSpinsMultiplierWheel::GetMinWinTier(int argWheelMultiplier) const {
    // Searches from the highest tier down for a least value that the multiplier reaches, so the
    // list has to ascend. With 0, 5 and 10, a multiplier of 7 misses 10, reaches 5 and gets tier
    // 1. Entry 0 is not compared: lower multipliers and an empty list give tier 0.
    const auto& least = _wheelConfig->WheelSpinWinMinTierValues();
    for (int tier = int(least.size()) - 1; tier > 0; --tier)
        if (least[std::size_t(tier)] <= float(argWheelMultiplier)) return tier;
    return 0;
}

void FreeSpinsMultiplierWheel::SpinBonusWheel(int argWheelMultiplier,
                                              std::function<void()> argWheelSpinFinished) {
    _wheelAnimator->SetInteger(WHEEL_ANIM_TIER_NAME, GetMinWinTier(argWheelMultiplier));
    SetChosen(true);
    StartRoutine(SpinBonusWheelSequence(argWheelMultiplier, std::move(argWheelSpinFinished)));
}

Engine::Routine FreeSpinsMultiplierWheel::SpinBonusWheelSequence(int argWheelMultiplier,
                                                                 std::function<void()> argWheelSpinFinished) {
    co_await StartBonusWheel();
    // The first segment with this multiplier is taken. If there is none, the wheel lands at 1
    // degree and still calls back, so the caller does not wait for ever.
    const auto prize = std::ranges::find(_wheelPrizes, argWheelMultiplier,
                                         [](const auto& each) { return each->WheelPrizeMultiplier(); });
    co_await LandAt(prize == _wheelPrizes.end() ? 1 : (*prize)->WheelPrizeAngleZ());

    const auto& sounds = _wheelConfig->WheelLandingAudioEvents();
    // A tier beyond the end of the list lands without a sound.
    if (const auto tier = std::size_t(GetMinWinTier(argWheelMultiplier)); tier < sounds.size())
        AudioManager::Instance()->Trigger(sounds[tier]);
    _wheelAnimator->SetTrigger(WHEEL_ANIM_LAND_NAME);
    if (argWheelSpinFinished) argWheelSpinFinished();
}

Engine::Routine FreeSpinsMultiplierWheel::StartBonusWheel() {
    const FreeSpinsMultiplierWheelConfig& config = *_wheelConfig;
    // A spin time of 0 skips the loop, so the divisions by it below are not reached.
    for (float elapsed = 0; elapsed < config.WheelSpinTime();) {
        elapsed += Engine::Time().delta;
        const float rate =
            config.SpinRate() * config.WheelSpinStartCurve().Evaluate(elapsed / config.WheelSpinTime());
        // At 120 degrees a second and a curve value of 0.5, a frame of 0.02 seconds adds 1.2
        // degrees. The remainder keeps the angle within one turn.
        _spinObject->place.turn = std::fmod(_spinObject->place.turn + rate * Engine::Time().delta, 360.f);
        co_await Engine::NextFrame();
    }
}

// Turns forwards to the angle, by less than one turn. A time limit makes sure that a curve that falls to 0
// cannot hold the free spins for ever.
Engine::Routine FreeSpinsMultiplierWheel::LandAt(float angle) {
    const float from = _spinObject->place.turn;
    // Adding two turns keeps the dividend positive for angles within one turn. From 350 to 10 this
    // is 380, which leaves 20 degrees to go forwards.
    const float distance = std::fmod(angle - from + 720, 360.f);
    // Those 20 degrees at 120 a second take a sixth of a second. A rate of 0 or less gives no
    // landing time, and the wheel jumps to its angle.
    const float landingTime = _wheelConfig->SpinRate() > 0 ? distance / _wheelConfig->SpinRate() : 0;
    const double latest = Engine::Time().game + double(landingTime + kWheelLandingMargin);
    for (float progress = 0; progress < landingTime && Engine::Time().game < latest;) {
        // Progress is time scaled by the curve, so values below 1 make the landing slower than
        // `landingTime`, by at most the margin.
        progress += Engine::Time().delta * _wheelConfig->WheelSpinEndCurve().Evaluate(progress / landingTime);
        _spinObject->place.turn = from + distance * std::min(progress / landingTime, 1.f);
        co_await Engine::NextFrame();
    }
    // Needed even after a full landing: the way from 350 to 10 ends at 370. It also completes a
    // landing that the time limit cut short.
    _spinObject->place.turn = angle;
}

}  // namespace Slots
