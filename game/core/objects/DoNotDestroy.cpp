#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"

namespace Slots {

// Content adds this to objects that stay when the scene changes.
class DoNotDestroy : public Engine::Component {
public:
    void OnStarted() override { Engine::TheScenes().KeepAcrossScenes(Host()); }
};
DESCRIBED(DoNotDestroy, Engine::Component);

}  // namespace Slots
