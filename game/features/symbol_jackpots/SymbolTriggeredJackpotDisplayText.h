#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

class SlotGame;

// The amount of a jackpot, which is aligned to the right. It flies away when it is won, and the next amount
// slides in.
class SymbolTriggeredJackpotDisplayText : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    void SetText(const std::string& text);

    // Moves the text to a world position. `xCurve` is added to the x coordinate of the straight path, and its
    // y coordinate is multiplied by `yCurve`.
    Engine::Routine MoveTo(Engine::Vector target, float seconds, Engine::Curve xCurve, Engine::Curve yCurve);
    // Puts the text back under its parent, as it was before `MoveTo`, and moves it there.
    Engine::Routine SlideIn(Engine::Vector start, Engine::Vector end, float seconds);

private:
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::SceneObject> _parent;  // where the text belongs
    AUTHORED(SymbolTriggeredJackpotDisplayText, _text, _parent)

    Engine::Ref<SlotGame> _slotGame;
    Engine::Placement _place;  // under its parent, before it flies
};

}  // namespace Slots
