/*
 * Builds the filmed scene from its prefab folder and plays it for one prize. The total travels
 * through `SceneValues` under the controller's `targetID`, so it must be set before `ShowScene`
 * starts the scene.
 */
#include "game/bonuses/pickem/gimme/BankerGimmeView.h"

#include "engine/object/Described.h"
#include "game/bonuses/pickem/filmed/GimmeMasterController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"

namespace Slots {

DESCRIBED(BankerGimmeView, FilmedSceneDialog);

void BankerGimmeView::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    MakeScene("/Bonuses/Gimme/Prefabs/", "_BonusGimme", _containerController);
}

void BankerGimmeView::Show(std::uint64_t _totalPayout, std::function<void()> _finished) {
    SceneValues::Set(GimmeMasterController::targetID, int(_totalPayout));
    ShowScene(std::move(_finished));
}

}  // namespace Slots
