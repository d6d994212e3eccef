/*
 * Keeps a label in step with the free spins of the machine's view. It listens to
 * `FreeSpinsUpdated` only while it is enabled, so the text changes with the next event and not on
 * enabling.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {
namespace {

// Shows the number of free spins as "3/10".
class SpinsLeftController : public Engine::Component {
public:
    void OnEnabled() override {
        if (const auto view = GameViewUIController::Instance())
            view->BonusSpins()->FreeSpinsUpdated.Add(this, &SpinsLeftController::FreeSpinsUpdated);
    }
    void OnDisabled() override {
        // The view may already be gone, and then there is nothing to unsubscribe from.
        if (const auto view = GameViewUIController::Instance())
            view->BonusSpins()->FreeSpinsUpdated.RemoveListenersOf(this);
    }

private:
    void FreeSpinsUpdated(int spinsLeft, int totalFreeSpins, float) {
        // 0 of 0 means no free spins at all and clears the label, while 0 of 10 still shows
        // "0/10".
        SpinsLeftText->SetText(spinsLeft == 0 && totalFreeSpins == 0
                                   ? ""
                                   : std::to_string(spinsLeft) + "/" + std::to_string(totalFreeSpins));
    }

    Engine::Ref<Engine::Label> SpinsLeftText;
    AUTHORED(SpinsLeftController, SpinsLeftText, FreeSpinsUpdated)
};
DESCRIBED(SpinsLeftController, Engine::Component);

}  // namespace
}  // namespace Slots
