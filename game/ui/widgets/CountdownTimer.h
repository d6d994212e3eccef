#pragma once

#include <functional>

#include "engine/object/Clock.h"
#include "engine/ui/Label.h"

namespace Slots {

// Shows the time until a moment on the server's clock, and calls back once when that has passed. The caption
// is only visible while the countdown runs.
class CountdownTimer : public Engine::Component {
public:
    // The two forms have separate callbacks, and each replaces only its own. A callback may start the next
    // countdown.
    void SetCountdownTime(Engine::Instant finishDateTime, std::function<void()> completed);
    void SetCountdownTime(Engine::Instant finishDateTime, int index, std::function<void(int)> completed);
    void Clear() { SetCountdownTime({}, std::function<void()>()); }  // shows nothing, and calls nobody back

    void OnFrame() override;

private:
    void Start(Engine::Instant finishDateTime);

    Engine::Ref<Engine::Label> _countdownTimerText;
    Engine::OptionalRef<Engine::SceneObject> _caption;
    AUTHORED(CountdownTimer, _countdownTimerText, _caption)

    Engine::Instant _finishDateTime;
    bool _countdownCompleted = false;
    int _index = 0;
    std::function<void()> CountdownCompletedAction;
    std::function<void(int)> CountdownCompletedActionInt;
};

}  // namespace Slots
