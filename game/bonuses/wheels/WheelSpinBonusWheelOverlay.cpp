/*
 * Shows a wheel, lets the player start it and turns it to a prize that was settled beforehand.
 * ShowBonusWheel stores the prize and starts WaitForIntro, which brings up the spin button. A
 * press starts SpinBonusWheel, which reports the stop and, after a pause, asks to be closed.
 * Initialize has to come first, because both callbacks are called without a check.
 */
#include "game/bonuses/wheels/WheelSpinBonusWheelOverlay.h"

#include <cmath>

#include "engine/animation/AnimatorWait.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(WheelSpinBonusPrizeMinorMajor, Component);
DESCRIBED(WheelSpinBonusPrizeGrand, Component);
DESCRIBED(WheelSpinBonusWheelOverlay, BaseOverlay);

void WheelSpinBonusWheelOverlay::Initialize(SlotGame& slotGame, std::function<void()> argOnWheelStopped,
                                            std::function<void()> argCloseCallback) {
    _machineName = slotGame.MachineName();
    _onWheelStopped = std::move(argOnWheelStopped);
    _closeCallback = std::move(argCloseCallback);
    _spinButton->OnClick().Add(this, &WheelSpinBonusWheelOverlay::OnSpinPressed);
}

void WheelSpinBonusWheelOverlay::CheckContent() {
    // WaitForIntro would wait forever for a state that doesn't exist, and the spin button would
    // never appear.
    for (const auto& animator : _animatorsToWaitFor)
        if (!animator->HasState("Walk")) throw std::runtime_error("the wheel waits for the state \"Walk\"");
}

void WheelSpinBonusWheelOverlay::ShowBonusWheel(int argJackpotTier, int argPrizeIndex) {
    _prizeIndex = argPrizeIndex;
    for (int tier = 0; tier < std::ssize(_faces); ++tier) _faces[tier]->SetActive(tier == argJackpotTier);
    if (Animator) Animator->SetTrigger("Intro");
    MinorMajorWheelObject->SetTurn(0);
    MinorMajorWheelObject->SetActive(true);
    _parentSpinButton->SetActive(false);
    StartRoutine(WaitForIntro());
}

Engine::Routine WheelSpinBonusWheelOverlay::WaitForIntro() {
    // Waits for the animators to enter the state before waiting for them to leave it. The second
    // loop alone would be over at once if the intro hadn't reached the state yet.
    for (const auto& animator : _animatorsToWaitFor)
        while (!animator->CurrentState().IsName("Walk")) co_await Engine::EndOfFrame();
    for (const auto& animator : _animatorsToWaitFor)
        while (animator->CurrentState().IsName("Walk")) co_await Engine::EndOfFrame();
    _parentSpinButton->SetActive(true);
}

void WheelSpinBonusWheelOverlay::OnSpinPressed() {
    // The hidden button marks a spin that is under way, so another press can't start a second
    // routine.
    if (!_parentSpinButton->IsActive()) return;
    _parentSpinButton->SetActive(false);
    if (Animator) Animator->SetTrigger("Spin");
    StartRoutine(SpinBonusWheel());
}

Engine::Routine WheelSpinBonusWheelOverlay::SpinBonusWheel() {
    // The lowest part of the full rate: with a curve that falls to 0 the wheel would never arrive.
    constexpr float kSlowest = 0.02f;
    Engine::SceneObject& wheel = *MinorMajorWheelObject;
    co_await Engine::Seconds(_spinStartDelay);
    AudioManager& audio = *AudioManager::Instance();
    // The music of the spin replaces that of the bonus.
    if (audio.TriggerThemedMusic("bonus_scatter", _machineName, "03_a_wheel_spin"))
        audio.FadeMusicOut(0, {}, AudioManager::GetThemedEventName("Music", _machineName, "Bonus"));
    for (float time = 0; time < _maxAllowedSpinTime; co_await Engine::EndOfFrame()) {
        time += Engine::Time().delta;
        // The angle follows from the whole time, not from the last frame. After 2 seconds at a
        // rate of 360, with a curve value of 0.5 and direction -1, it is -360.
        wheel.SetTurn(_rotationDirectionScaler.z * time * _spinRate * _spoolUpCurve.Evaluate(time));
    }

    // Whole turns are taken off without a visible jump: -500 becomes 220. With a target of -450
    // and a rate of 335, the remaining 670 degrees take 2 seconds at full rate.
    const float start = wheel.place.turn - 360 * std::floor(wheel.place.turn / 360), target = StopAngle();
    const float duration = std::abs(target - start) / _spinRate;
    for (float time = 0; time < duration; co_await Engine::EndOfFrame()) {
        // The curve is read by the time that remains, so the wheel slows down in the same way
        // before its stop however far it has to go.
        time += Engine::Time().delta * std::max(_spoolDownCurve.Evaluate(duration - time), kSlowest);
        wheel.SetTurn(std::lerp(start, target, std::min(time / duration, 1.f)));
    }

    AudioManager::Instance()->Trigger(
        AudioManager::GetThemedEventName("bonus_scatter", _machineName, "03_c_wheel_hit"));
    _onStopped();
    _onWheelStopped();
    co_await Engine::Seconds(_dismissTime);
    _closeCallback();
}

// Picks a random wedge with the prize, which is reached after one more turn.
float WheelSpinBonusWheelOverlay::StopAngle() const {
    std::vector<int> wedges;
    int count = 0;
    for (const auto& wedge : minorMajorPrizeList) {
        // Inactive wedges don't count, because the angle depends on the place among the visible
        // ones.
        if (!wedge->Host().IsActiveInHierarchy()) continue;
        if (int(wedge->prizeType) == _prizeIndex) wedges.push_back(count);
        ++count;
    }
    const float turn = _rotationDirectionScaler.z * 360;
    // Without a matching wedge the wheel still makes its turn and stops, so the callbacks come and
    // the bonus goes on.
    if (wedges.empty()) return turn;
    const int wedge = wedges[Engine::RandomInteger(0, int(wedges.size()))];
    // With direction -1, place 2 of 8 gives -360 - 90 = -450, before the offset is added.
    return turn + turn * float(wedge) / float(count) + _rotationOffset.z;
}

void WheelSpinBonusWheelOverlay::JackpotOverlay(bool enable) {
    // A wheel without a jackpot object keeps its usual dismiss time.
    if (!JackpotObject) return;
    if (enable) _dismissTime = _jackpotCelebrationWaitTime;
    JackpotObject->SetActive(enable);
}

}  // namespace Slots
