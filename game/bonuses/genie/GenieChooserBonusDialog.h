#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/bonuses/ChooserDialog.h"

namespace Engine {
class Button;
}

namespace Slots {

class GenieChooserBonusPick;
namespace SpinModel {
struct FreeSpinBonusResult;
struct GenieGatewayBonus;
struct GenieGatewayEvaluation;
struct GeniePickemResult;
struct MultipliedBetResult;
}  // namespace SpinModel

// What a spin has won from the genie. Exactly one of the three is set.
struct GenieAward {
    bool Is(const SpinModel::GenieGatewayBonus& entry) const;

    std::shared_ptr<SpinModel::MultipliedBetResult> MultipliedBetResult;
    std::shared_ptr<SpinModel::GeniePickemResult> GeniePickemResult;
    std::shared_ptr<SpinModel::FreeSpinBonusResult> FreeSpinBonusResult;
};

// The scatters fly together and turn into a lamp. The player rubs it, and the genie comes out and offers
// several others. Whichever one the player picks holds the award.
class GenieChooserBonusDialog : public ChooserDialog {
public:
    using BaseDialog::Initialize;
    void Initialize(SlotGame* slotGame, const GenieChooserBonusPick& pickPrefab,
                    std::shared_ptr<SpinModel::GenieGatewayEvaluation> evaluation);
    using BaseDialog::Show;
    void Show(GenieAward award, std::function<void()> completedCallback);

    void CheckContent() override;

private:
    Engine::Routine AnimateIntroAnimation();
    void ShowingFinished() override;
    Engine::Routine SeqShowingFinished();
    void SetInteraction(bool isInteractable);
    void PickSelected(int idxPickSelected);
    Engine::Routine CompleteSelection();

    Engine::Ref<Slots::AnimateSymbolsToPositions> AnimateSymbolsToPositions;
    Engine::Ref<Engine::Button> LampButton;
    std::vector<Engine::Ref<Engine::SceneObject>> PickPlaceholders;
    float HoldTime = 2;  // seconds that the open lamps are shown
    AUTHORED(GenieChooserBonusDialog, AnimateSymbolsToPositions, LampButton, PickPlaceholders, HoldTime)

    std::shared_ptr<SpinModel::GenieGatewayEvaluation> _evaluation;
    std::vector<Engine::Ref<GenieChooserBonusPick>> _pickInstList;
    GenieAward _award;
    bool lampButtonPressed = false, showPicks = false, _isPicking = false;
};

}  // namespace Slots
