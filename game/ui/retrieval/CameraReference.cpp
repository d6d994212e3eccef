/*
 * Hands a camera to the holders of a shared asset; it is stored before `CameraReferenceUpdated` is
 * raised, so listeners can already fetch it.
 */
#include "game/ui/retrieval/CameraReference.h"

#include "engine/object/Described.h"
#include "engine/render/Camera.h"

namespace Slots {

DESCRIBED(CameraReference, Engine::Asset);
DESCRIBED(RetrieveCameraReference, Engine::Component);

void CameraReference::SetCamera(Engine::Camera* camera) {
    _camera = camera;
    CameraReferenceUpdated();
}

void RetrieveCameraReference::OnCreated() {
    if (_cameraReference) _cameraReference->SetCamera(Get<Engine::Camera>());
}

}  // namespace Slots
