#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"

namespace Slots {

// Content puts it on an object that is to outlive every change of scene.
class DoNotDestroy : public Engine::Component {
public:
    void OnStarted() override { Engine::TheScenes().KeepAcrossScenes(Host()); }
};
DESCRIBED(DoNotDestroy, Engine::Component);

}  // namespace Slots
