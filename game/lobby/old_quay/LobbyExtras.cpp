#include "engine/object/Class.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"

// Small things for those who author a lobby of their own.
namespace Slots {

// Its way to the debug tools is hidden until somebody shows it.
class BaseLobbyController : public Engine::Component {
public:
    void OnCreated() override { DebugButton->SetActive(false); }

private:
    Engine::Ref<Engine::SceneObject> DebugButton;
    AUTHORED(BaseLobbyController, DebugButton)
};
DESCRIBED(BaseLobbyController, Engine::Component);

// A machine's pictures for its tile.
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
