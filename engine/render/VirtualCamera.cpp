/*
 * Keeps the virtual cameras that are on in one shared list, from which the highest is chosen.
 * `OnAnimate` lets the reached position follow the wished one, and `Aim` turns it into a point in
 * the world.
 */
#include "engine/render/VirtualCamera.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(VirtualCamera, Component);

static std::vector<Ref<VirtualCamera>> virtualCamerasThatAreOn;  // in the order of switching on

VirtualCamera* VirtualCamera::Highest(const std::function<bool(int layer)>& isSeen) {
    VirtualCamera* highest = nullptr;
    // The list has the order of switching on, so `>=` lets the later of two equal priorities win.
    for (VirtualCamera* camera : virtualCamerasThatAreOn)
        if (camera && (!highest || camera->_priority >= highest->_priority) && isSeen(camera->Host().Layer()))
            highest = camera;
    return highest;
}

void VirtualCamera::OnEnabled() {
    virtualCamerasThatAreOn.emplace_back(this);
    _reached = _pathPosition;
}

void VirtualCamera::OnDisabled() {
    std::erase_if(virtualCamerasThatAreOn,
                  [this](VirtualCamera* camera) { return !camera || camera == this; });
}

void VirtualCamera::OnAnimate(float seconds) {
    constexpr float kLeftAfterDamping = 0.01f, kAsGoodAsThere = 1e-4f;
    // Independent of the frame rate: with a damping of 0.6, two frames of 0.3 seconds leave 0.1 *
    // 0.1 = 0.01 of the distance, just like one of 0.6.
    const float left = _damping > 0 ? std::pow(kLeftAfterDamping, seconds / _damping) : 0;
    _reached = std::lerp(_pathPosition, _reached, left);
    if (std::abs(_reached - _pathPosition) < kAsGoodAsThere) _reached = _pathPosition;
}

Vector VirtualCamera::Aim() const {
    Vector own;
    if (!_path.empty()) {
        const float position = std::clamp(_reached, 0.f, float(_path.size() - 1));
        const auto stop = std::size_t(position);
        // The last point has no next one, so it is blended with itself.
        own = Lerp(_path[stop], _path[std::min(stop + 1, _path.size() - 1)], position - float(stop));
    }
    return Host().Area().toWorld(own) + _offset;
}

}  // namespace Engine
