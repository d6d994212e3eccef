#include "engine/object/Described.h"
#include "engine/scene/Component.h"

namespace Slots {

using Engine::Component;

// Raises events for a movement that exceeds its limits, for example that of a scroll view which the player
// drags too far. Used by content only.
class EventingVector2Bounds : public Component {
public:
    void CheckDelta(Engine::Vector delta) {
        if (delta.x > _maxDeltaX)
            _onMaxX();
        else if (delta.x < _minDeltaX)
            _onMinX();
        if (delta.y > _maxDeltaY)
            _onMaxY();
        else if (delta.y < _minDeltaY)
            _onMinY();
    }

private:
    float _minDeltaX = -1, _maxDeltaX = 1, _minDeltaY = -1, _maxDeltaY = 1;
    Engine::Event<> _onMinX, _onMaxX, _onMinY, _onMaxY;
    AUTHORED(EventingVector2Bounds, _minDeltaX, _maxDeltaX, _minDeltaY, _maxDeltaY, _onMinX, _onMaxX, _onMinY,
             _onMaxY, CheckDelta)
};
DESCRIBED(EventingVector2Bounds, Component);

}  // namespace Slots
