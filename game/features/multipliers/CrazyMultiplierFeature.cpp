/*
 * Passes the random multiplier of each free spin to the bonus, so that the displayed win can
 * follow it. The claim stores the multiplier of a spin result in Message, and the state handler
 * turns it into the bonus's current spin mutator once the result may be shown. The mutator is
 * cleared when the next spin starts and at the outro.
 */
#include "game/features/multipliers/CrazyMultiplierFeature.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/ResultMultiplier.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

DESCRIBED(CrazyMultiplierFeatureConfig, BaseMachineConfig);
DESCRIBED(CrazyMultiplierFeature, Engine::Component);
static const FeatureMappingAttribute<CrazyMultiplierFeatureConfig, CrazyMultiplierFeature> crazyMapping;
// The message is overwritten even when the result has no multiplier, so the number of an earlier
// spin is not used again.
static const FeatureClaim crazyClaim([](SlotGame& slotGame, const SpinModel::SpinResult& result) {
    if (auto* feature = slotGame.FeatureFactory().GetFeature<CrazyMultiplierFeature>())
        feature->Message = result.MultiplierResult;
});

void CrazyMultiplierFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                        std::shared_ptr<BaseMachineConfig>) {
    const auto freeSpins = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsEvaluation>(*mathModel);
    // Multipliers of 2, 5 and 10 give 10. A missing value counts as 0, and without a list the
    // initial 1 remains.
    if (freeSpins && freeSpins->CrazyMultipliers)
        for (const auto& entry : *freeSpins->CrazyMultipliers)
            _highestMultiplier = std::max(_highestMultiplier, std::uint32_t(entry->Multiplier.value_or(0)));
    _freeSpins.Follow(slotGame);
    _freeSpins.Started.Add(this, &CrazyMultiplierFeature::Activate);
    _freeSpins.StateEntered.Add(this, &CrazyMultiplierFeature::FreeSpinStateEntered);
    _freeSpins.Ended.Add(this, &CrazyMultiplierFeature::Deactivate);

    // The display that is copied here updates itself from the machine's view.
    const std::string& machine = slotGame.MachineName();
    if (const auto* display = BundleManager::Instance()->LoadTemplate(
            machine, machine + "/Dialogs/Prefabs/FreeSpinsMultiplier", true, false))
        Engine::Content::Copy(*display, &slotGame.GameCanvas()->Host());
}

// Listeners are called before the flag changes, so IsActive still returns the former state to
// them. Deactivate keeps the same order.
void CrazyMultiplierFeature::Activate() {
    Activated();
    _isActive = true;
}

void CrazyMultiplierFeature::Deactivate() {
    Deactivated();
    _isActive = false;
}

std::string CrazyMultiplierFeature::DescribeMultiplier() const {
    return Format("The winnings for each spin will be randomly multiplied up to {0}x! Good Luck!",
                  _highestMultiplier);
}

// ---- Each free spin ----

// A wheel (`FreeSpinsMultiplierWheelFeature`) may hold `SpinningAfterResult` until it has landed.
void CrazyMultiplierFeature::FreeSpinStateEntered(FreeSpinStates state) {
    // Removes the multiplier of the previous spin. If the new result brings none, BuildMessage
    // leaves early and the mutator stays null.
    if (state == FreeSpinStates::Spinning) _freeSpins->SetCurrentSpinMutator(nullptr);
    if (state == FreeSpinStates::SpinningAfterResult) BuildMessage();
    if (state == FreeSpinStates::Outro) _freeSpins->SetCurrentSpinMutator(nullptr);
}

void CrazyMultiplierFeature::BuildMessage() {
    if (!Message || !Message->Multiplier) return;
    _freeSpins->SetCurrentSpinMutator(std::make_shared<ResultMultiplier>(float(*Message->Multiplier)));
    // The counter is refreshed after the mutator is set, so that it can already take the new
    // multiplier into account. Without a view, only the mutator is set.
    if (const auto view = GameViewUIController::Instance()) view->BonusSpins()->RefreshFreeSpinCounter();
}

}  // namespace Slots
