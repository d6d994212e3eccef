/*
 * Puts a multiplier on the free spin that is being played whenever a spin result carries one. A
 * static claim passes the result's MultiplierResult to SetMessage, which finds the free spin bonus
 * through the view and gives it a ResultMultiplier as the mutator of the current spin. The state
 * of the slot game switches the feature: Bonus activates it and Reset deactivates it, and a
 * message that comes while it is inactive is dropped. The evaluation from the math model is used
 * only for the text that announces the multiplier.
 */
#include "game/features/multipliers/SteppingMultiplierFeature.h"

#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/ResultMultiplier.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

class SteppingMultiplierFeatureConfig : public BaseMachineConfig {};

using Engine::Component;
DESCRIBED(SteppingMultiplierFeatureConfig, BaseMachineConfig);
DESCRIBED(SteppingMultiplierFeature, Component);

static const FeatureMappingAttribute<SteppingMultiplierFeatureConfig, SteppingMultiplierFeature>
    steppingMapping;
// Results without a MultiplierResult, and machines without this feature, pass through untouched.
static const FeatureClaim steppingClaim([](SlotGame& slotGame, const SpinModel::SpinResult& result) {
    auto* feature = slotGame.FeatureFactory().GetFeature<SteppingMultiplierFeature>();
    if (feature && result.MultiplierResult) feature->SetMessage(*result.MultiplierResult);
});

void SteppingMultiplierFeature::Initialize(SlotGame& slotGame,
                                           std::shared_ptr<SpinModel::MathModel> mathModel,
                                           std::shared_ptr<BaseMachineConfig>) {
    // Without a free spin pick in the math model _evaluation stays null, and DescribeMultiplier
    // then returns an empty text.
    if (const auto pick = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*mathModel))
        _evaluation = pick->SteppingMultiplier;
    slotGame.StateChanged.Add(this, [this](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Bonus) Activate();
        if (state == SlotGame::SlotStates::Reset) Deactivate();
    });

    // The display that is loaded here updates itself from the machine's view.
    const std::string& machine = slotGame.MachineName();
    // The display hangs on the game canvas if there is one, otherwise on the slot game's own host.
    if (auto* display = slotGame.AssetLoader()->LoadAndInstantiateAsset(
            machine, machine + "/Dialogs/Prefabs/FreeSpinsMultiplier", true, false))
        display->SetParent(slotGame.GameCanvas() ? &slotGame.GameCanvas()->Host() : &slotGame.Host(),
                           Engine::Reparent::KeepLocalPlace);
}

void SteppingMultiplierFeature::Activate() {
    Activated();
    _isActive = true;
}

// Removes the multiplier, so that the next free spins begin at the first step.
void SteppingMultiplierFeature::Deactivate() {
    Deactivated();
    _isActive = false;
    // The exchange empties _multiplied first, so a second call finds null and does nothing.
    if (const auto bonus = std::exchange(_multiplied, nullptr)) bonus->SetCurrentSpinMutator(nullptr);
}

std::string SteppingMultiplierFeature::DescribeMultiplier() const {
    if (!_evaluation) return "";
    // A StartAt of 2 gives "multiplied by 2 and increase with each spin". If StartAt is missing,
    // {0} becomes an empty text.
    return Format(
        "The winnings for each spin will be multiplied by {0} and increase with each spin! Good Luck!",
        _evaluation->StartAt ? ToText(*_evaluation->StartAt) : "");
}

// The free spins may be the second part of another bonus, so the view is asked for them.
void SteppingMultiplierFeature::SetMessage(const SpinModel::MultiplierResult& message) {
    const auto view = GameViewUIController::Instance();
    // The assignment is the last of the three tests, so _multiplied keeps its value when the
    // feature is inactive or there is no view.
    if (!_isActive || !view || !(_multiplied = view->BonusSpins()->FreeSpinBonus())) return;
    // A missing multiplier counts as 1, which leaves the winnings as they are. The mutator
    // replaces that of the spin before.
    _multiplied->SetCurrentSpinMutator(
        std::make_shared<ResultMultiplier>(float(message.Multiplier.value_or(1))));
    view->BonusSpins()->RefreshFreeSpinCounter();
}

}  // namespace Slots
