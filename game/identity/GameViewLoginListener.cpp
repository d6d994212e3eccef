#include "engine/object/Described.h"
#include "game/identity/LoginListener.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {

// Who logs in within a machine may be another player now: the lobby shows him what is his.
class GameViewLoginListener : public LoginListener {
public:
    void OnPlayerDataUpdated() override {
        LoginListener::OnPlayerDataUpdated();
        if (const auto view = GameViewUIController::Instance()) view->LeaveView(true);
    }
};
DESCRIBED(GameViewLoginListener, LoginListener);

}  // namespace Slots
