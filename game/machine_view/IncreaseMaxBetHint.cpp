#include "engine/input/PointerEvents.h"
#include "engine/object/Described.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/dialogs/ShowToast.h"

namespace Slots {

// Lies on the button for a higher bet. If the player presses it at the highest bet that is open, a toast
// tells how to open more.
class IncreaseMaxBetHint : public Engine::Component, public Engine::IPointerHandler {
public:
    // The press itself may lead to the highest bet, so this is known before the button acts.
    void OnPointerDown(const Engine::PointerEvent&) override {
        const GameState& state = TheGameState();
        _isDue = SlotsEngineCurrentGameIsBettingMax() && !SlotsEngineIsSpinning() &&
                 state.BetAmounts.size() < state.AllBetAmounts.size();
    }
    void OnPointerClick(const Engine::PointerEvent&) override {
        if (_isDue && !OverlayManager::Instance()->OverlayExists<Slots::ShowToast>())
            Overlays::ShowToast(ToastType::IncreaseMaxBet);
    }

private:
    bool _isDue = false;
};
DESCRIBED(IncreaseMaxBetHint, Engine::Component);

}  // namespace Slots
