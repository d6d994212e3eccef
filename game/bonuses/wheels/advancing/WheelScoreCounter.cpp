/*
 * Keeps the running totals of score and multiplier and shows them on two labels. The score counts
 * up in an animation, while the multiplier changes at once and stays hidden until the first one is
 * added.
 */
#include "game/bonuses/wheels/advancing/WheelScoreCounter.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/AnimateLabelCounting.h"

namespace Slots {

DESCRIBED(WheelScoreCounter, Engine::Component);

void WheelScoreCounter::OnCreated() { _multiplierCounter->Host().SetActive(false); }

void WheelScoreCounter::Reset() {
    _currentScore = _currentMultiplier = 0;
    _scoreCounter->Reset();
    _multiplierCounter->Host().SetActive(false);
}

void WheelScoreCounter::SetCounter(std::int64_t argValue, std::function<void()> onFinishCallback) {
    constexpr float kSeconds = 0.5f;
    _currentScore += argValue;
    // The stored total is already the new one while the label still counts: adding 50 to 100
    // animates from 100 to 150.
    _scoreCounter->StartAnimatingWithCallback(_currentScore - argValue, _currentScore, kSeconds,
                                              std::move(onFinishCallback));
}

void WheelScoreCounter::SetMultiplier(std::int64_t argMultiplier,
                                      const std::function<void()>& onFinishCallback) {
    _currentMultiplier += argMultiplier;
    _multiplierCounter->Host().SetActive(true);
    _multiplierCounter->SetText(std::to_string(_currentMultiplier) + "X");
    // Called before this method returns, so the callback must not be empty.
    onFinishCallback();
}

}  // namespace Slots
