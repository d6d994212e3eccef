#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Slides a piece of the interface out of view and back to where it stands when the screen opens. It may reach
// a little too far on its way, and then swing back.
//
//     _panel->Show(true);
//     co_await _panel->AnimateHiding();
class TranslateReveal : public Engine::Component {
public:
    void Show(bool animation);
    void Hide(bool animation);

    // To be started, or waited for, by the caller.
    Engine::Routine AnimateShowing();
    Engine::Routine AnimateHiding();

    void UpdatePosition();  // where it stands now is its place from now on

    float Duration = 0;  // seconds for the whole way
    Engine::Curve StartCurve{{0, 0}, {1, 1}}, EndCurve{{0, 0}, {1, 1}};

    void OnStarted() override;

private:
    Engine::Routine AnimateTranslate(Engine::Vector start, Engine::Vector target, float share,
                                     Engine::Curve curve);
    bool Overreaches() const { return OverreachRatio.x > 0 || OverreachRatio.y > 0; }

    Engine::Vector Direction;       // in which it hides; 1 is its own size
    Engine::Vector OverreachRatio;  // of its own size
    bool MoveOffScreen = false;     // it hides beyond the edge of its parent instead
    Engine::Vector showingPosition, overreachPosition, hidingPosition;

    AUTHORED(TranslateReveal, Direction, OverreachRatio, MoveOffScreen, Duration, StartCurve, EndCurve, Show,
             Hide, UpdatePosition)
};

}  // namespace Slots
