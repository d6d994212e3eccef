#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// The pointer of a wheel. Each peg between two wedges pushes it aside, and it snaps back. Used by content
// only.
class WheelClapper : public Engine::Component {
public:
    void OnLateFrame() override {
        float clockwise = 0;
        for (const auto& part : _turningParts) clockwise -= part->place.turn;
        const float wedges = clockwise / 360 * float(_pegs) + 0.5f;
        const float toNextPeg = std::ceil(wedges) - wedges;
        const float pushed = std::max(0.f, 1 - toNextPeg / _reach) * _swing;
        Host().SetTurn(std::max(pushed, Host().place.turn - _springSpeed * Engine::Time().delta));
    }

private:
    std::vector<Engine::Ref<Engine::SceneObject>> _turningParts;
    int _pegs = 12;
    float _reach = 0.3f;                    // the part of a wedge in which a peg touches the pointer
    float _swing = 30, _springSpeed = 420;  // in degrees, and in degrees per second
    AUTHORED(WheelClapper, _turningParts, _pegs, _reach, _swing, _springSpeed)
};

DESCRIBED(WheelClapper, Engine::Component);

}  // namespace Slots
