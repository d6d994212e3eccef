#include "engine/object/Described.h"
#include "game/identity/LoginListener.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {

// After a login within a machine, the player may be a different one. So this leaves the machine, and the
// lobby shows the right data.
class GameViewLoginListener : public LoginListener {
public:
    void OnPlayerDataUpdated() override {
        LoginListener::OnPlayerDataUpdated();
        if (const auto view = GameViewUIController::Instance()) view->LeaveView(true);
    }
};
DESCRIBED(GameViewLoginListener, LoginListener);

}  // namespace Slots
