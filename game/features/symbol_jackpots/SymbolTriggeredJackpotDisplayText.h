#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

class SlotGame;

// The amount of a jackpot, written from the right. It flies off when it is won, and the next one slides in.
class SymbolTriggeredJackpotDisplayText : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    void SetText(const std::string& text);

    // To a place on the screen. `xCurve` is added to its way, and `yCurve` multiplies its height.
    Engine::Routine MoveTo(Engine::Vector target, float seconds, Engine::Curve xCurve, Engine::Curve yCurve);
    Engine::Routine SlideIn(Engine::Vector start, Engine::Vector end, float seconds);  // at home

private:
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::SceneObject> _parent;  // its home
    AUTHORED(SymbolTriggeredJackpotDisplayText, _text, _parent)

    Engine::Ref<SlotGame> _slotGame;
};

}  // namespace Slots
