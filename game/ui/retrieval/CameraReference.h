#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
}

namespace Slots {

// Leads to a camera that a scene brings with it, for those who are there before it.
class CameraReference : public Engine::Asset {
public:
    Engine::Ref<Engine::Camera> Camera() const { return _camera; }  // none before a scene has one
    void SetCamera(Engine::Camera* camera);

    Engine::Event<> CameraReferenceUpdated;

private:
    Engine::Ref<Engine::Camera> _camera;
};

// On the camera: from its creation on, the reference leads to it.
class RetrieveCameraReference : public Engine::Component {
public:
    void OnCreated() override;

private:
    std::shared_ptr<CameraReference> _cameraReference;
    AUTHORED(RetrieveCameraReference, _cameraReference)
};

}  // namespace Slots
