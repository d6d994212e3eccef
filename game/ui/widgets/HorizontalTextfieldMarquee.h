#pragma once

#include <optional>

#include "engine/object/Routine.h"
#include "engine/ui/Label.h"

namespace Slots {

// Moves a text back and forth if it is too long for its box. Used for players' names.
class HorizontalTextfieldMarquee : public Engine::Component {
public:
    void OnEnabled() override { _marquee = StartRoutine(Marquee()); }
    void OnDisabled() override;

private:
    Engine::Routine Marquee();
    Engine::Routine MoveTo(float x);
    void PutBack();

    Engine::Ref<Engine::SceneObject> _playerNameRect;  // the box of the text
    Engine::Ref<Engine::Label> _playerNameTextfield;
    float _textScrollSpeed = 50;   // units per second
    float _timeBetweenCycles = 3;  // seconds
    AUTHORED(HorizontalTextfieldMarquee, _playerNameRect, _playerNameTextfield, _textScrollSpeed,
             _timeBetweenCycles)

    Engine::RoutineHandle _marquee;
    std::optional<float> _startPosition;  // the text's original position, while it moves
};

}  // namespace Slots
