/*
 * Compares a finish time with the server's clock in each frame, updates the text, and calls back
 * after the time has passed. Setting a countdown only stores its data, so the text changes in the
 * next `OnFrame`. After the end, frames do nothing until a new countdown clears the flag.
 */
#include "game/ui/widgets/CountdownTimer.h"

#include <utility>

#include "engine/object/Described.h"
#include "game/core/text/ShortTexts.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

using Engine::Component;

DESCRIBED(CountdownTimer, Component);

void CountdownTimer::SetCountdownTime(Engine::Instant finishDateTime, std::function<void()> completed) {
    CountdownCompletedAction = std::move(completed);
    Start(finishDateTime);
}
void CountdownTimer::SetCountdownTime(Engine::Instant finishDateTime, int index,
                                      std::function<void(int)> completed) {
    CountdownCompletedActionInt = std::move(completed);
    _index = index;
    Start(finishDateTime);
}
void CountdownTimer::Start(Engine::Instant finishDateTime) {
    _finishDateTime = finishDateTime;
    _countdownCompleted = false;
}

void CountdownTimer::OnFrame() {
    if (_countdownCompleted) return;
    const Engine::TimeSpan left = _finishDateTime - ServerDateTime::Instance().Now();
    _countdownTimerText->SetText(GameUtils::TimeRemainingTextWithDays(left).value_or(""));
    if (_caption) _caption->SetActive(!_countdownTimerText->Text().empty());
    // A remainder of exactly zero still counts as running.
    if (left >= Engine::TimeSpan::zero()) return;

    // Set before the callbacks, because one of them may start a new countdown, which clears the
    // flag again.
    _countdownCompleted = true;
    // Everything is taken out of the members first, so a countdown started by a callback keeps its
    // own callback and index.
    const auto completed = std::exchange(CountdownCompletedAction, nullptr);
    const auto completedWithIndex = std::exchange(CountdownCompletedActionInt, nullptr);
    const int index = _index;
    if (completed) completed();
    if (completedWithIndex) completedWithIndex(index);
}

}  // namespace Slots
