#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Graphic;
class Label;
}  // namespace Engine

namespace Slots {

// Part of a line's template: shows the amount that the line has won, beside its first cell. The position of
// the object in the template is its offset from that cell, for lines that pay from the left. If several lines
// are shown together, no amount is shown.
class PaylineWinAmount : public Engine::Component {
public:
    void OnCreated() override;
    void OnStarted() override;

private:
    Engine::Ref<Engine::SceneObject> _tag;  // inactive until the amount is shown
    Engine::Ref<Engine::Label> _label;
    Engine::OptionalRef<Engine::Graphic> _tinted;  // gets the colour of the line
    bool _hasAmount = false;

    AUTHORED(PaylineWinAmount, _tag, _label, _tinted)
};

}  // namespace Slots
