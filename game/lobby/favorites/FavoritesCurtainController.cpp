#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Component;

// Takes away what hides the favourites, once content says that they can be seen.
class FavoritesCurtainController : public Component {
public:
    void DeactivateCurtains() { Curtians->SetActive(false); }
    void ResortTiles() {}  // content may still call it; the strip sorts itself

private:
    Engine::Ref<Engine::SceneObject> Curtians;
    AUTHORED(FavoritesCurtainController, Curtians, DeactivateCurtains, ResortTiles)
};
DESCRIBED(FavoritesCurtainController, Component);

}  // namespace Slots
