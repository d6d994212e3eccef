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

// Shows a symbol as a picture. The picture is drawn once, and again on request.
class SymbolRenderTexture : public Engine::Component {
public:
    void Initialize(Engine::Camera* renderCamera, Slots::Symbol* symbol);

    std::shared_ptr<Engine::Picture> RenderTexture() const;
    Engine::Camera* Camera() const { return _camera; }
    Slots::Symbol* Symbol() const;  // may be null

    void RefreshRenderTexture(std::function<void()> callback);  // calls back when the picture is drawn
    void EnableRenderTextureUpdates();                          // from now on in every frame
    void DisableRenderTextureUpdates();

private:
    Engine::Routine Refresh(std::function<void()> callback);

    Engine::Ref<Engine::Camera> _camera;
    Engine::Ref<Slots::Symbol> _symbol;
};

}  // namespace Slots
