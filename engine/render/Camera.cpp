/*
 * Finds the cameras of the running scenes and lets each follow the highest virtual camera among
 * its layers. `OnEnabled` notes the home position, and `OnLateFrame` then blends `_shot`, a shift
 * and a width relative to that home, towards the chosen target. The object itself is not moved.
 */
#include "engine/render/Camera.h"

#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/render/VirtualCamera.h"
#include "engine/scene/World.h"

namespace Engine {

DESCRIBED(Camera, Component);

std::vector<Camera*> Camera::InRunningScenes() {
    std::vector<Camera*> running;
    for (Listed* listed : All()) {  // the list also has the cameras of templates
        Camera* camera = &listed->Self();
        if (!camera->Host().IsBelow(TheWorld().Root())) continue;
        // Keeps the list sorted by rising depth; equal depths stay in the order of the list, and
        // `Main` can take the first that fits.
        const auto place = std::ranges::upper_bound(running, camera->_depth, {}, &Camera::_depth);
        running.insert(place, camera);
    }
    return running;
}

Camera* Camera::Main() {
    for (Camera* camera : InRunningScenes())
        if (camera->IsActiveAndEnabled() && !camera->TargetTexture()) return camera;
    return nullptr;
}

void Camera::DrawPicture(int width, int height) {
    _targetTexture = std::make_shared<RenderTexture>(Vector{float(width), float(height)});
}

float Camera::Aspect() const {
    const Renderer* renderer = Renderer::Current();
    const Vector size =
        renderer ? Vector{float(renderer->Size().x), float(renderer->Size().y)} : TheWorld().Size();
    // A camera on the left half of a 1280 by 720 window has 640 / 720, about 0.89.
    const Vector part = _viewportMax - _viewportMin;
    return size.x * part.x / (size.y * part.y);
}

Vector Camera::WorldToScreen(Vector world) const {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->WayOf(*this)(world) : world;
}

Vector Camera::ScreenToWorld(Vector pixel) const {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->WayOf(*this).Inverse()(pixel) : pixel;
}

// ---- Following virtual cameras ----

void Camera::OnEnabled() {
    _home = Host().place.position;
    _isNew = true;
}

// A camera that was just switched on begins at its target, without a glide.
void Camera::OnLateFrame() {
    if (_targetTexture) return;
    VirtualCamera* chosen = VirtualCamera::Highest([this](int layer) { return Sees(layer); });
    // The second condition holds when the followed camera has vanished and its reference reads
    // null, which equals `chosen`. The glide home must still begin.
    if (chosen != _followed || (_isFollowing && !chosen)) {
        // Starts from the present view, even in the middle of a glide, so nothing jumps.
        _shotBefore = _shot;
        _glide = chosen ? chosen->BlendTime() : _glideHome;
        _glided = 0;
        _followed = chosen;
        _isFollowing = chosen;
        // Kept for the way home, when there is no virtual camera left to ask.
        if (chosen) _glideHome = chosen->BlendTime();
    }
    _glided = std::exchange(_isNew, false) ? _glide : std::min(_glide, _glided + Time().delta);

    const Shot goal = chosen ? ShotOf(*chosen) : Shot();
    // Eases in and out: a quarter of the time gives about 0.16 of the way, half gives 0.5. Without
    // a glide the part is 1, which also avoids dividing by 0.
    const float part = IsGliding() ? _glided / _glide : 1, eased = part * part * (3 - 2 * part);
    _shot = {goal.shift + (_shotBefore.shift - goal.shift) * (1 - eased),
             std::lerp(_shotBefore.width, goal.width, eased)};
}

bool Camera::Sees(int layer) const {
    const auto names = [&](const Camera* camera) {
        return std::ranges::any_of(camera->_layers, [&](const auto& name) { return LayerOf(name) == layer; });
    };
    return _layers.empty() ? std::ranges::none_of(InRunningScenes(), names) : names(this);
}

Camera::Shot Camera::ShotOf(const VirtualCamera& followed) const {
    Placement home = Host().place;
    home.position = _home;
    // Measures from the home position, so that a shake of the object is not cancelled by the
    // shift.
    const Vector from = Host().Holder()->Area().Inner(home).toWorld({});
    // At 16:9 this gives 360. At 4:3 it gives 480, so that 1280 units still fit across.
    const float own = _orthographicSize > 0 ? _orthographicSize : std::max(360.f, 640 / Aspect());
    const float wanted = followed.OrthographicSize();
    return {followed.Aim() - from, wanted > 0 ? wanted / own : 1};
}

}  // namespace Engine
