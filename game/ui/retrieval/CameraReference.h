#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
}

namespace Slots {

// Refers to a camera in a scene, for components that exist before the scene does.
class CameraReference : public Engine::Asset {
public:
    // Null until a scene with such a camera is loaded.
    Engine::Ref<Engine::Camera> Camera() const { return _camera; }
    void SetCamera(Engine::Camera* camera);

    Engine::Event<> CameraReferenceUpdated;

private:
    Engine::Ref<Engine::Camera> _camera;
};

// Belongs on the camera. As soon as the camera is created, the reference leads to it.
class RetrieveCameraReference : public Engine::Component {
public:
    void OnCreated() override;

private:
    std::shared_ptr<CameraReference> _cameraReference;
    AUTHORED(RetrieveCameraReference, _cameraReference)
};

}  // namespace Slots
