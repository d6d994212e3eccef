#include "engine/render/Camera.h"

#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

namespace Engine {

DESCRIBED(Camera, Component);

std::vector<Camera*> Camera::InRunningScenes() {
    std::vector<Camera*> running;
    for (Listed* listed : All()) {  // those of templates too
        Camera* camera = &listed->Self();
        if (!camera->Host().IsBelow(TheWorld().Root())) continue;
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
    const Pixels empty(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    _targetTexture = Picture::FromPixels(*empty);
}

float Camera::Aspect() const {
    const Renderer* renderer = Renderer::Current();
    const Vector size =
        renderer ? Vector{float(renderer->Size().x), float(renderer->Size().y)} : TheWorld().Size();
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

}  // namespace Engine
