/*
 * Shows the closed choices and fills them only when one is pressed. Show stores the awards and the
 * callback, deals out the icons and starts the intro. BeginPicking puts the won award on the
 * pressed choice and decoys on the others; FinishedPicking then reveals the decoys, waits for
 * HoldTime and hides the dialog. The callback runs last, from HidingFinished.
 */
#include "game/bonuses/free_spin_picks/FreeSpinPickDialog.h"

#include <numeric>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonusConfig.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/core/collections/Lists.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(FreeSpinPickDialog, FreeSpinChoicesDialog);

void FreeSpinPickDialog::Initialize(SlotGame* slotGame, std::shared_ptr<FreeSpinPickBonusConfig> config) {
    // The base part comes first, since it creates the choices that Show and BeginPicking rely on.
    Initialize(slotGame);
    _config = std::move(config);
    const std::string& machine = slotGame->MachineName();
    if (const auto* original = slotGame->AssetLoader()->LoadComponent<FreeSpinBonusContainer>(
            machine, machine + "/Dialogs/Prefabs/FreeSpinBonusContainer", true, false)) {
        freeSpinBonusContainer = &Engine::Content::Copy(*original, &slotGame->DialogCanvas()->Host());
        freeSpinBonusContainer->Initialize(slotGame);
    }
}

// The container was copied under the dialog canvas, not under this dialog, so it would outlive the
// dialog if it were not destroyed here.
void FreeSpinPickDialog::OnDestroyed() {
    if (freeSpinBonusContainer) Engine::Destroy(&freeSpinBonusContainer->Host());
}

void FreeSpinPickDialog::Show(std::vector<Award> nonWinningData, Award winningData,
                              std::function<void()> completedCallback) {
    Show();
    finished = std::move(completedCallback);
    _nonWinningData = std::move(nonWinningData);
    _winningData = std::move(winningData);

    // Gives each choice a different icon in random order: for three choices, 0, 1, 2 may become 2,
    // 0, 1.
    std::vector<std::int32_t> icons(symbolContainers.size());
    std::iota(icons.begin(), icons.end(), 0);
    Shuffle(icons);
    for (std::size_t index = 0; index < icons.size(); ++index)
        symbolContainers[index].FreeSpinPickSelection->Init(icons[index]);
    BeginIntro();
}

// If there are fewer decoys than choices, some choices stay closed.
void FreeSpinPickDialog::BeginPicking(FreeSpinPickSelection* selection) {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinPickChosen));
    selection->SetData(_winningData, _config->DisplayMultiplierText());
    _decoys.clear();
    for (const SymbolContainer& container : symbolContainers) {
        FreeSpinPickSelection* other = container.FreeSpinPickSelection;
        // The size of _decoys is also the index of the next decoy. If the middle of three choices
        // is pressed, the first gets decoy 0 and the third decoy 1.
        if (other == selection || _decoys.size() == _nonWinningData.size()) continue;
        other->SetData(_nonWinningData[_decoys.size()], _config->DisplayMultiplierText());
        _decoys.emplace_back(other);
    }
    SetBackdropState(1);
    SetInteraction(false);
}

void FreeSpinPickDialog::FinishedPicking() { StartRoutine(AnimateAllPicks()); }

Engine::Routine FreeSpinPickDialog::AnimateAllPicks() {
    for (FreeSpinPickSelection* decoy : _decoys) decoy->Reveal();
    co_await Engine::Seconds(HoldTime);
    Hide();
}

void FreeSpinPickDialog::HidingFinished() {
    FreeSpinChoicesDialog::HidingFinished();
    // Empties the member before the call, so that the callback runs once per showing and may
    // itself call Show with a new one.
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
