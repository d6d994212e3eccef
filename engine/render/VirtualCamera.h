#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

// A place to look at. Each camera glides to the highest one that is on and lies in a layer that it sees, of
// equal ones to the latest, and home again when there is none.
//
//     "VirtualCamera": {"priority": 10, "orthographicSize": 300, "path": [[0, 0], [0, 720]]}
class VirtualCamera : public Component {
public:
    int Priority() const { return _priority; }
    void SetPriority(int priority) { _priority = priority; }
    float OrthographicSize() const { return _orthographicSize; }  // half the height; 0: the camera's own
    void SetOrthographicSize(float size) { _orthographicSize = size; }
    Vector Offset() const { return _offset; }  // in the world, after all else
    void SetOffset(Vector offset) { _offset = offset; }
    float BlendTime() const { return _blendTime; }  // of the way to it, and from it home

    // Its path has stops, in its object's own coordinates: 0 is the first, 1.5 half way to the third.
    float PathPosition() const { return _pathPosition; }
    void SetPathPosition(float position) { _pathPosition = position; }

    Vector Aim() const;                                                           // in the world
    static VirtualCamera* Highest(const std::function<bool(int layer)>& isSeen);  // or none

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimate(float seconds) override;

private:
    int _priority = 10;
    float _orthographicSize = 0;
    Vector _offset;
    float _blendTime = 0.6f;
    std::vector<Vector> _path;
    float _pathPosition = 0;
    float _damping = 0.6f;  // seconds until it has all but reached a new position on its path
    float _reached = 0;

    AUTHORED(VirtualCamera, _priority, _orthographicSize, _offset, _blendTime, _path, _pathPosition, _damping,
             SetPriority, SetOrthographicSize, SetOffset, SetPathPosition)
};

}  // namespace Engine
