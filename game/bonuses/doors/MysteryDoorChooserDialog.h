#pragma once

#include <string>

#include "game/bonuses/ChooserDialog.h"
#include "game/bonuses/ChooserPick.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

namespace SpinModel {
struct WeightedIdentifier;
}

class MysteryDoorChooserPick : public ChooserPick {
public:
    void SetValue(const std::string& outcome);
};

// A row of doors, to which the wilds of the spin fly. The door that the player picks shows what was won,
// the others show other outcomes or the same.
class MysteryDoorChooserDialog : public ChooserDialog {
public:
    using BaseDialog::Initialize;
    void Initialize(SlotGame* slotGame, const MysteryDoorChooserPick& pickPrefab);
    using BaseDialog::Show;
    void Show(const SpinModel::List<SpinModel::WeightedIdentifier>& selectionPickTypes,
              const std::string& won, std::function<void()> completedCallback);
    const std::vector<std::string>& SelectionPicks() const { return _selectionPicks; }  // one for each door

protected:
    virtual Engine::Routine AnimateIntroAnimation();

private:
    void ShowingFinished() override;
    void SetInteraction(bool interactable);
    void PickSelected(int door);
    Engine::Routine PickSelectionComplete();

    std::vector<Engine::Ref<Engine::SceneObject>> MysteryDoorSelectionPickPlaceholders;
    float HoldTime = 2;  // seconds that the open doors are shown
    Engine::Ref<Slots::AnimateSymbolsToPositions> AnimateSymbolsToPositions;
    AUTHORED(MysteryDoorChooserDialog, MysteryDoorSelectionPickPlaceholders, HoldTime,
             AnimateSymbolsToPositions)

    std::vector<Engine::Ref<MysteryDoorChooserPick>> pickInstList;
    std::vector<std::string> _selectionPicks;
    int _idxSelectedPick = 0;  // the door that holds what was won
};

}  // namespace Slots
