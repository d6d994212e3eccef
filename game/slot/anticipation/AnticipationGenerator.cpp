/*
 * Gives each anticipation configuration of the machine a controller of its own, on a new child
 * object of the manager, and asks the manager to register it for the machine's current math model.
 */
#include "game/slot/anticipation/AnticipationGenerator.h"

#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

void AnticipationGenerator::Generate() {
    AnticipationManager* manager = _slotGame.AnticipationManager();
    const auto config = _slotGame.Config()->AnticipationConfig();
    if (!manager || !config || !_reelSet) return;

    const SpinModel::MathModel& mathModel = *_slotGame.MathModel();
    for (const auto& data : config->AnticipationConfigDatas()) {
        const std::string& symbol = data->SymbolReelStripName();
        auto& controller =
            manager->Host().AddChild("AnticipationController_" + symbol).Add<AnticipationController>();
        controller.Initialize(_slotGame, data, _reelSet);
        // The selection below goes through the manager's children and skips those without a reel
        // set, so the controller has to be initialized and added first.
        manager->AddChild(&controller);

        const auto* detail = mathModel.SymbolDetails ? mathModel.SymbolDetails->Find(symbol) : nullptr;
        manager->ApplyReelSetToAnticipations(detail && *detail ? (*detail)->SymbolType.value_or("") : "",
                                             mathModel.Id.value_or(""), _slotGame.MachineName(), _slotGame);
    }
}

}  // namespace Slots
