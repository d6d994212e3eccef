#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Component;

// Removes the curtain in front of the favourites when content reports that they are ready.
class FavoritesCurtainController : public Component {
public:
    void DeactivateCurtains() { Curtians->SetActive(false); }
    void ResortTiles() {}  // does nothing, because the strip sorts itself; existing content still calls it

private:
    Engine::Ref<Engine::SceneObject> Curtians;
    AUTHORED(FavoritesCurtainController, Curtians, DeactivateCurtains, ResortTiles)
};
DESCRIBED(FavoritesCurtainController, Component);

}  // namespace Slots
