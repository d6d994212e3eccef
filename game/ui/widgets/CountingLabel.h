#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Slots {

// The common part of the counting labels: a number that goes from one value to another at a constant speed.
class CountingLabel : public Engine::Component {
public:
    bool IsAnimating() const { return _isAnimating; }
    float PercentComplete() const;  // from 0 to 1
    bool IsFinished() const { return PercentComplete() >= 1; }
    void StopAnimating();  // jumps to the end; does nothing if no count is running

    void OnFrame() override;

protected:
    void Count(std::int64_t from, std::int64_t to, float seconds);
    std::int64_t ToValue() const { return toValue; }

    virtual void Draw(std::int64_t value) = 0;
    virtual void Finish() = 0;

private:
    void DrawCurrent();
    void End();

    std::int64_t fromValue = 0, toValue = 0;
    float elapsedTime = 0, duration = 0;  // seconds
    bool _isAnimating = false;
};

}  // namespace Slots
