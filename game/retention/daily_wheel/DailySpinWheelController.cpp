/*
 * Takes one wheel from the press of the button to the result. `Load` stores the callbacks and
 * fills in the labels, `Spin` plays `RampUp`, and its end starts `TurnToWinner`, which asks the
 * manager for a winner and turns until there is one. After the ramp down, the state `StopSpinning`
 * reports the rank and the wedge. The state names of the animator drive this order, so `_target`
 * is set before it is read.
 */
#include "game/retention/daily_wheel/DailySpinWheelController.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/events/AnimatorStates.h"

namespace Slots {

DESCRIBED(DailySpinWheelController, Engine::Component);

void DailySpinWheelController::OnCreated() {
    SpinButton->OnClick().Add(this, &DailySpinWheelController::Spin);
    HearStateEntries(*WheelAnimator, this, &DailySpinWheelController::OnWheelState);
}

void DailySpinWheelController::Load(std::shared_ptr<DailySpinData> data, DailySpinManager& manager,
                                    std::function<void()> startedSpin,
                                    DailySpinManager::WedgePicked finishedSpin) {
    _data = std::move(data);
    _manager = &manager;
    _startedSpin = std::move(startedSpin);
    _finishedSpin = std::move(finishedSpin);
    for (std::size_t index = 0; const DailySpinWedge& wedge : _data->wedges) {
        if (index < Icons.size()) Icons[index]->SetPicture(manager.GetWedgeIcon(wedge));
        if (index < ValueText.size()) ValueText[index]->SetText(manager.FormatWedgeValueText(wedge));
        ++index;
    }
}

bool DailySpinWheelController::IsPremium() const { return dynamic_cast<PremiumDailySpinData*>(_data.get()); }

void DailySpinWheelController::Spin() {
    // The data is tested first, so a press before `Load` does not use up the single spin.
    if (!_data || std::exchange(_isSpinning, true)) return;
    _startedSpin();
    BackgroundAnimator->Play("Spin");
    _manager->EventOccurred(DailySpinEvent::StartSpin, {IsPremium()});
    WheelAnimator->Play("RampUp");
}

void DailySpinWheelController::OnWheelState(const Engine::StateInfo& state) {
    if (state.IsName("RampUpFinished")) StartRoutine(TurnToWinner());
    if (!state.IsName("StopSpinning")) return;
    BackgroundAnimator->Play("SpinFinished");
    _manager->EventOccurred(DailySpinEvent::FinishedSpin, {IsPremium(), Classify(_target->value)});
    _finishedSpin(*_target);
}

Engine::Routine DailySpinWheelController::TurnToWinner() {
    // The callback may run at once or many frames later, so the wedge is copied into `_target`.
    _manager->PickWinner(*_data,
                         Engine::Tied(this, [this](const DailySpinWedge& wedge) { _target = wedge; }));
    // With the default range of 1 to 3 the wheel makes one or two full turns, and more while the
    // winner is unknown. Whole turns end where they began, so each `TurnBy` can start from 0.
    for (int turns = Engine::RandomInteger(MiddleMinRotations, MiddleMaxRotations); turns > 0 || !_target;
         --turns)
        co_await TurnBy(360);
    const int wedges = int(_data->wedges.size());
    // With 8 wedges and `Index` 3 this is 5 * 360 / 8 = 225 degrees, which brings the wedge to the
    // top. `Index` 0 gives one more full turn.
    co_await TurnBy(float((wedges - _target->Index) * 360) / float(wedges));
    WheelAnimator->Play(Engine::RandomNumber(0, 1) > 0.5f ? "RampDown1" : "RampDown2");
}

Engine::Routine DailySpinWheelController::TurnBy(float degrees) {
    const float duration = degrees / 360 * RotationsPerSecond;
    for (float elapsed = 0, part = 0; part < 1; co_await Engine::NextFrame()) {
        elapsed += Engine::Time().delta;
        // The cap of 1 makes the turn end exactly on `degrees`, however long the last frame was. A
        // duration of 0 jumps there in one step.
        part = duration > 0 ? std::min(elapsed / duration, 1.f) : 1;
        SpinningContainer->SetTurn(-degrees * part);
    }
}

PayoutClassificationType DailySpinWheelController::Classify(std::int64_t value) const {
    std::vector<std::int64_t> values;
    for (const DailySpinWedge& wedge : _data->wedges) values.push_back(wedge.value);
    std::ranges::sort(values);
    using enum PayoutClassificationType;
    // With 10, 20, 30 and 40 the element in the middle is 30, so 20 is `LOWER_HALF`, 30 is
    // `UPPER_HALF` and 40 is `MAX`. `MAX` is tested first because the highest value passes the
    // second test too.
    return value == values.back() ? MAX : value >= values[values.size() / 2] ? UPPER_HALF : LOWER_HALF;
}

}  // namespace Slots
