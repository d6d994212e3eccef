#pragma once

#include <optional>

#include "engine/object/Routine.h"
#include "engine/ui/Label.h"

namespace Slots {

// Moves a text to and fro that is too long for its box: players' names.
class HorizontalTextfieldMarquee : public Engine::Component {
public:
    void OnEnabled() override { _marquee = StartRoutine(Marquee()); }
    void OnDisabled() override;

private:
    Engine::Routine Marquee();
    Engine::Routine MoveTo(float x);
    void PutBack();

    Engine::Ref<Engine::SceneObject> _playerNameRect;  // the box
    Engine::Ref<Engine::Label> _playerNameTextfield;
    float _textScrollSpeed = 50;   // units a second
    float _timeBetweenCycles = 3;  // seconds
    AUTHORED(HorizontalTextfieldMarquee, _playerNameRect, _playerNameTextfield, _textScrollSpeed,
             _timeBetweenCycles)

    Engine::RoutineHandle _marquee;
    std::optional<float> _startPosition;  // of the text, while it is on its way
};

}  // namespace Slots
