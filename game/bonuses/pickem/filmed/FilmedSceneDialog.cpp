/*
 * Joins a filmed scene and an outro into one dialog. MakeScene has to run first; ShowScene then
 * starts the scene and puts its film on the panel. When the scene calls back, the outro shows the
 * total, and the outro's callback starts the hiding of scene and dialog. The function given to
 * ShowScene is called last, from HidingFinished.
 */
#include "game/bonuses/pickem/filmed/FilmedSceneDialog.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/bonuses/pickem/BankerOutroDialog.h"
#include "game/bonuses/pickem/filmed/FilmedSceneController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(FilmedSceneDialog, BaseDialog);

void FilmedSceneDialog::MakeScene(const std::string& folder, const std::string& name,
                                  Engine::SceneObject* parent) {
    const std::string& machine = _slotGame->MachineName();
    masterControllerInstance = _slotGame->AssetLoader()->LoadAndInstantiateComponent<FilmedSceneController>(
        machine, machine + folder + name);
    if (!masterControllerInstance) throw std::runtime_error("it has no scene");
    Engine::SceneObject& scene = masterControllerInstance->Host();
    scene.SetName(name);
    scene.SetParent(parent);
    scene.SetActive(false);
    winOutroDialog = &MakeOwnDialog<BankerOutroDialog>("/Bonuses/Pickem/Prefabs/PickemOutro");
}

void FilmedSceneDialog::ShowScene(std::function<void()> _finished) {
    finished = std::move(_finished);
    masterControllerInstance->Host().SetActive(true);
    masterControllerInstance->BeginSequence(Tied(this, [this] { BonusGameCompleted(); }));
    // The film is fetched anew for each showing, after BeginSequence: that call makes the texture,
    // and may have replaced the previous one if the screen's size has changed.
    panel->SetPicture(masterControllerInstance->Film());
}

void FilmedSceneDialog::ShowPickemFinishedDialog() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemFinishedDialogShown));
    winOutroDialog->Host().SetActive(true);
    winOutroDialog->Show(std::uint64_t(SceneValues::Get(SceneValues::kTotal)), Tied(this, [this] {
                             winOutroDialog->Host().SetActive(false);
                             Finished();
                         }));
}

void FilmedSceneDialog::Finished() {
    masterControllerInstance->Hide();
    animator->Play("Hide");
    StartRoutine(OutroHide());
}

Engine::Routine FilmedSceneDialog::OutroHide() {
    // The dialog stays active meanwhile, so that the "Hide" animations can be seen. The bonus ends
    // only after them.
    co_await Engine::Seconds(0.7f);
    if (const auto bonus = _slotGame->BonusController().ActiveBonus()) bonus->BonusEnd();
    winOutroDialog->ReallyHide();
    Host().SetActive(false);
}

void FilmedSceneDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    // The member is emptied before the call, so a second HidingFinished calls nothing, and a
    // callback that shows the scene again can store a new function without losing it.
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
