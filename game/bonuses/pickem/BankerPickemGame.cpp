#include "game/bonuses/pickem/BankerPickemGame.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/bonuses/pickem/BankerOutroDialog.h"
#include "game/bonuses/pickem/filmed/PickemMasterController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(BankerPickemGame, BaseDialog);

void BankerPickemGame::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    const std::string& machine = slotGame->MachineName();
    pickemMasterControllerInstance =
        slotGame->AssetLoader()->LoadAndInstantiateComponent<PickemMasterController>(
            machine, machine + "/Bonuses/Pickem/Prefabs/_Bonus");
    if (!pickemMasterControllerInstance) throw std::runtime_error("it has no scene");
    Engine::SceneObject& scene = pickemMasterControllerInstance->Host();
    scene.SetName("_Bonus");
    scene.SetParent(_containerPickemController);
    scene.SetActive(false);
    winOutroDialog = &MakeOwnDialog<BankerOutroDialog>("/Bonuses/Pickem/Prefabs/PickemOutro");
}

void BankerPickemGame::Show(std::vector<std::uint64_t> _values, std::function<void()> _finished) {
    finished = std::move(_finished);
    _values.resize(SceneValues::kSlots);
    SceneValues::Set(SceneValues::kTotal, 0);
    for (int slot = 0; slot < SceneValues::kSlots; ++slot) {
        SceneValues::Set(SceneValues::Tally(slot), 0);
        SceneValues::Set(SceneValues::Target(slot), int(_values[slot]));
    }
    pickemMasterControllerInstance->Host().SetActive(true);
    pickemMasterControllerInstance->BeginSequence(Tied(this, [this] { BonusGameCompleted(); }));
    panel->SetPicture(pickemMasterControllerInstance->Film());
}

void BankerPickemGame::ShowPickemFinishedDialog() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemFinishedDialogShown));
    winOutroDialog->Host().SetActive(true);
    winOutroDialog->Show(std::uint64_t(SceneValues::Get(SceneValues::kTotal)), Tied(this, [this] {
                             winOutroDialog->Host().SetActive(false);
                             Finished();
                         }));
}

void BankerPickemGame::Finished() {
    pickemMasterControllerInstance->Hide();
    animator->Play("Hide");
    StartRoutine(EndAfterOutro());
}

Engine::Routine BankerPickemGame::EndAfterOutro() {
    co_await Engine::Seconds(0.7f);
    if (const auto bonus = _slotGame->BonusController().ActiveBonus()) bonus->BonusEnd();
    winOutroDialog->ReallyHide();
    Host().SetActive(false);
}

void BankerPickemGame::HidingFinished() {
    BaseDialog::HidingFinished();
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
