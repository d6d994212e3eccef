#include "engine/object/Class.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"

// Small components for authors of other lobbies.
namespace Slots {

// The button for the debug tools stays hidden until content shows it.
class BaseLobbyController : public Engine::Component {
public:
    void OnCreated() override { DebugButton->SetActive(false); }

private:
    Engine::Ref<Engine::SceneObject> DebugButton;
    AUTHORED(BaseLobbyController, DebugButton)
};
DESCRIBED(BaseLobbyController, Engine::Component);

// The pictures of a machine's tiles.
class LobbyMachineContainer : public Engine::Asset {
public:
    const std::shared_ptr<Engine::Picture>& GetTile(bool isTall) const {
        return isTall ? TallTile : ShortTile;
    }

    std::shared_ptr<Engine::Picture> Title, TallTile, ShortTile;
    AUTHORED(LobbyMachineContainer, Title, TallTile, ShortTile)
};
DESCRIBED(LobbyMachineContainer, Engine::Asset);

}  // namespace Slots
