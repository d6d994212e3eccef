#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Graphic;
class Label;
}  // namespace Engine

namespace Slots {

// Part of a line's template: what the line has won, beside the cell where it begins. Its object's place is
// the way from there, for a line that pays from the left. Among several lines none tells its amount.
class PaylineWinAmount : public Engine::Component {
public:
    void OnCreated() override;
    void OnStarted() override;

private:
    Engine::Ref<Engine::SceneObject> _tag;  // switched off until it is shown
    Engine::Ref<Engine::Label> _label;
    Engine::OptionalRef<Engine::Graphic> _tinted;  // gets the line's colour
    bool _hasAmount = false;

    AUTHORED(PaylineWinAmount, _tag, _label, _tinted)
};

}  // namespace Slots
