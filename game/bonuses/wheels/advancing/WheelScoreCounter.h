#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class AnimateLabelCounting;

// Shows the sum of the wheels' payouts so far, and that of their multipliers.
class WheelScoreCounter : public Engine::Component {
public:
    void Reset();
    void SetCounter(std::int64_t argValue, std::function<void()> onFinishCallback);  // adds the value
    void SetMultiplier(std::int64_t argMultiplier,
                       const std::function<void()>& onFinishCallback);  // adds the multiplier

    std::int64_t CurrentScore() const { return _currentScore; }
    std::int64_t CurrentMultiplier() const { return _currentMultiplier; }

    void OnCreated() override;

private:
    Engine::Ref<AnimateLabelCounting> _scoreCounter;
    Engine::Ref<Engine::Label> _multiplierCounter;
    AUTHORED(WheelScoreCounter, _scoreCounter, _multiplierCounter)

    std::int64_t _currentScore = 0, _currentMultiplier = 0;
};

}  // namespace Slots
