#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Slides a part of the interface out of view, and back to the place that it has when the screen opens. It can
// move a little too far, and then swing back.
//
//     _panel->Show(true);
//     co_await _panel->AnimateHiding();
class TranslateReveal : public Engine::Component {
public:
    void Show(bool animation);
    void Hide(bool animation);

    // The caller has to start these routines, or wait for them.
    Engine::Routine AnimateShowing();
    Engine::Routine AnimateHiding();

    void UpdatePosition();  // makes the present position the object's place

    float Duration = 0;  // seconds for a complete movement
    Engine::Curve StartCurve{{0, 0}, {1, 1}}, EndCurve{{0, 0}, {1, 1}};

    void OnStarted() override;

private:
    Engine::Routine AnimateTranslate(Engine::Vector start, Engine::Vector target, float share,
                                     Engine::Curve curve);
    bool Overreaches() const { return OverreachRatio.x > 0 || OverreachRatio.y > 0; }

    Engine::Vector Direction;       // the direction in which it hides; 1 is its own size
    Engine::Vector OverreachRatio;  // how far it moves too far, as a part of its size
    bool MoveOffScreen = false;     // hides it beyond the edge of its parent instead
    Engine::Vector showingPosition, overreachPosition, hidingPosition;

    AUTHORED(TranslateReveal, Direction, OverreachRatio, MoveOffScreen, Duration, StartCurve, EndCurve, Show,
             Hide, UpdatePosition)
};

}  // namespace Slots
