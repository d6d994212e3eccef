/*
 * Passes the jackpots of a spin result to the view once the reels of that free spin have stopped.
 * The claim stores the result, `Activate` holds the free spins and starts the award, and the
 * view's finishing event calls `Deactivate`, which drops the result and releases the free spins.
 * `_isActive` pairs each hold with one release. The jackpot evaluation also supplies the rules of
 * the machine's free spins.
 */
#include "game/features/symbol_jackpots/SymbolTriggeredJackpot.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/LastWinController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpins.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolTriggeredJackpotConfig, BaseMachineConfig);
DESCRIBED(SymbolTriggeredJackpot, Component);

static const FeatureMappingAttribute<SymbolTriggeredJackpotConfig, SymbolTriggeredJackpot>
    symbolJackpotMapping;
static const FeatureClaim symbolJackpotClaim([](SlotGame& slotGame, const SpinModel::SpinResult& result) {
    auto* jackpot = slotGame.FeatureFactory().GetFeature<SymbolTriggeredJackpot>();
    // The view is visible only during free spins that use the jackpots' math model, so results of
    // other spins are not stored.
    if (jackpot && jackpot->View().Host().IsActive()) jackpot->Result = result.ZaviruProgressiveResult;
});

static void SymbolTriggeredJackpotAwarded(std::uint64_t awardedValue) {
    if (const auto bar = BottomBarController::Instance())
        bar->LastWinController->IncrementTotalWin(std::int64_t(awardedValue));
}

static SpinModel::Map<SpinModel::Int64> WithNamesInCapitals(const SpinModel::Map<SpinModel::Int64>& amounts) {
    RecordMap<SpinModel::Int64> inCapitals;
    // A missing map gives an empty one, so the view can go through both maps without a check. Of
    // two names that differ only in case, the later amount stays.
    if (amounts)
        for (const auto& [name, amount] : *amounts)
            inCapitals[boost::to_upper_copy(name, std::locale::classic())] = amount;
    return inCapitals;
}

void SymbolTriggeredJackpot::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                        std::shared_ptr<BaseMachineConfig>) {
    _evaluation = MathModelExtensions::GetEvaluation<SpinModel::ZaviruProgressiveEvaluation>(*mathModel);
    const std::string& machine = slotGame.MachineName();
    if (_evaluation)
        _view = slotGame.AssetLoader()->LoadAndInstantiateComponent<SymbolTriggeredJackpotView>(
            machine, machine + "/Features/SymbolTriggeredJackpot/Prefabs/JackpotAwardsParent");
    // The view is loaded only if there is an evaluation, so this check covers both, and the code
    // below can use either without a test.
    if (!_view) throw std::runtime_error("it does not say which jackpots its symbols win");
    _view->Host().SetParent(&slotGame.GameCanvas()->Host(), Engine::Reparent::KeepLocalPlace);
    _view->Host().SetAsFirstSibling();
    _view->Initialize(&slotGame, _evaluation);
    _view->FinishedAllJackpotAnimations.Add(this, &SymbolTriggeredJackpot::Deactivate);
    _view->JackpotAwarded.Add(this, [](std::uint64_t won) { SymbolTriggeredJackpotAwarded(won); });
    // Has to start hidden, because the claim takes visibility as the sign that jackpots are in
    // play.
    _view->Hide();

    if (auto* freeSpins = slotGame.BonusFactory().GetAnyBonus<FreeSpinBonus>())
        ConfigureFreeSpins(*freeSpins);
    _freeSpins.Follow(slotGame);
    _freeSpins.StateEntered.Add(this, [this](FreeSpinStates state) {
        // The machine may have free spins without jackpots, too.
        if (state == FreeSpinStates::Intro &&
            _freeSpins->FreeSpinsEvaluation()->MathModelIdToSpin == _evaluation->MathModelIdToSpin)
            _view->Show();
        // Runs after each free spin. Without a stored result `Activate` returns at once, and the
        // free spins are not held.
        if (state == FreeSpinStates::SpinningFinished) Activate();
    });
    _freeSpins.Ended.Add(this, [this] {
        _view->Hide();
        _view->CleanUp();
        _isActive = false;
        Result = nullptr;
    });
}

void SymbolTriggeredJackpot::ConfigureFreeSpins(FreeSpinBonus& bonus) const {
    const auto& multipliers = _evaluation->JackpotMultipliers;
    auto freeSpins = std::make_shared<SpinModel::FreeSpinsEvaluation>();
    freeSpins->MathModelIdToSpin = _evaluation->MathModelIdToSpin;
    freeSpins->TriggerSymbolType = _evaluation->TriggerSymbolType;
    // The last argument is the first jackpot multiplier, or 1 if there is none: {5, 10} gives 5,
    // and an empty list gives 1.
    freeSpins->FreeSpinBonuses.emplace().push_back(std::make_shared<SpinModel::FreeSpinBonus>(
        _evaluation->TriggerSymbolCount, _evaluation->SpinsAwarded,
        SpinModel::HasAny(multipliers) ? multipliers->front() : 1));
    bonus.SetFreeSpinsEvaluation(std::move(freeSpins));
}

// ---- An award ----

void SymbolTriggeredJackpot::Activate() {
    // The result is tested first, so that a call without one leaves `_isActive` false. The
    // exchange stops a second call during an award, which would hold the free spins twice.
    if (!Result || std::exchange(_isActive, true)) return;
    _freeSpins.Hold();
    // The view compares these names exactly with the capitals of `SymbolMap()`: "Pic2" would match
    // no display, "PIC2" does.
    Result->WinningJackpots = WithNamesInCapitals(Result->WinningJackpots);
    Result->NextWinningJackpots = WithNamesInCapitals(Result->NextWinningJackpots);
    // The routine takes its own copy of the result, so resetting `Result` does not affect a
    // running award.
    StartRoutine(_view->AwardJackpots(*Result));
}

void SymbolTriggeredJackpot::Deactivate() {
    if (!std::exchange(_isActive, false)) return;
    Result = nullptr;
    _freeSpins.Release();
}

}  // namespace Slots
