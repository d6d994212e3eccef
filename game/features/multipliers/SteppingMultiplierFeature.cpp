#include "game/features/multipliers/SteppingMultiplierFeature.h"

#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusController.h"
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
static const FeatureClaim steppingClaim([](SlotGame& slotGame, const SpinModel::SpinResult& result) {
    auto* feature = slotGame.FeatureFactory().GetFeature<SteppingMultiplierFeature>();
    if (feature && result.MultiplierResult) feature->SetMessage(*result.MultiplierResult);
});

void SteppingMultiplierFeature::Initialize(SlotGame& slotGame,
                                           std::shared_ptr<SpinModel::MathModel> mathModel,
                                           std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    if (const auto pick = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*mathModel))
        _evaluation = pick->SteppingMultiplier;
    slotGame.StateChanged.Add(this, [this](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Bonus) Activate();
        if (state == SlotGame::SlotStates::Reset) Deactivate();
    });

    // The display follows the machine's view by itself.
    const std::string& machine = slotGame.MachineName();
    if (auto* display = slotGame.AssetLoader()->LoadAndInstantiateAsset(
            machine, machine + "/Dialogs/Prefabs/FreeSpinsMultiplier", true, false))
        display->SetParent(slotGame.GameCanvas() ? &slotGame.GameCanvas()->Host() : &slotGame.Host(),
                           Engine::Reparent::KeepLocalPlace);
}

void SteppingMultiplierFeature::Activate() {
    Activated();
    _isActive = true;
}

// The next free spins begin at the first step again.
void SteppingMultiplierFeature::Deactivate() {
    Deactivated();
    _isActive = false;
    if (const auto bonus = std::exchange(_multiplied, nullptr)) bonus->SetCurrentSpinMutator(nullptr);
}

void SteppingMultiplierFeature::SetMessage(const SpinModel::MultiplierResult& message) {
    if (!_isActive || !(_multiplied = FindFreeSpins())) return;
    _multiplied->SetCurrentSpinMutator(
        std::make_shared<ResultMultiplier>(float(message.Multiplier.value_or(1))));
    if (const auto view = GameViewUIController::Instance()) view->RefreshFreeSpinCounter();
}

FreeSpinBonus* SteppingMultiplierFeature::FindFreeSpins() const {
    IBonus* active = _slotGame->BonusController().ActiveBonus();
    if (const auto* pick = dynamic_cast<FreeSpinPickBonus*>(active)) return pick->FreeSpinBonus();
    return dynamic_cast<FreeSpinBonus*>(active);
}

}  // namespace Slots
