#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

// A place to look at. Each camera glides to the active one with the highest priority, in a layer that the
// camera sees. Among equal ones it is the latest. Without any the camera glides back to its own place.
//
//     "VirtualCamera": {"priority": 10, "orthographicSize": 300, "path": [[0, 0], [0, 720]]}
class VirtualCamera : public Component {
public:
    // Half the height that is shown; 0 for that of the camera.
    float OrthographicSize() const { return _orthographicSize; }
    Vector Offset() const { return _offset; }  // in world units, added to the place
    void SetOffset(Vector offset) { _offset = offset; }
    float BlendTime() const { return _blendTime; }  // in seconds, for the way there and back

    // The path is a list of points in the object's own coordinates. 0 is the first point, 1.5 is halfway
    // between the second and the third.
    void SetPathPosition(float position) { _pathPosition = position; }

    Vector Aim() const;                                                           // in world coordinates
    static VirtualCamera* Highest(const std::function<bool(int layer)>& isSeen);  // or null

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
    float _damping = 0.6f;  // seconds until it has nearly reached a new position on the path
    float _reached = 0;

    AUTHORED(VirtualCamera, _priority, _orthographicSize, _offset, _blendTime, _path, _pathPosition, _damping,
             SetOffset, SetPathPosition)
};

}  // namespace Engine
