#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Camera;
class Picture;
}  // namespace Engine

namespace Slots {

class Symbol;

// A symbol as a picture. It is drawn once, and again when somebody asks for it.
class SymbolRenderTexture : public Engine::Component {
public:
    void Initialize(Engine::Camera* renderCamera, Slots::Symbol* symbol);

    std::shared_ptr<Engine::Picture> RenderTexture() const;
    Engine::Camera* Camera() const { return _camera; }
    Slots::Symbol* Symbol() const;  // or none

    void RefreshRenderTexture(std::function<void()> callback);  // once it is drawn
    void EnableRenderTextureUpdates();                          // in every frame from now on
    void DisableRenderTextureUpdates();

private:
    Engine::Routine Refresh(std::function<void()> callback);

    Engine::Ref<Engine::Camera> _camera;
    Engine::Ref<Slots::Symbol> _symbol;
};

}  // namespace Slots
