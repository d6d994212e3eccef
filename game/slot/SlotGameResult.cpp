/*
 * Takes a spin result from its arrival to the figures of its win. ReceivedMessage stores it and
 * changes the state, EnterSpinningAfterResult then gives the reels their set and stops, and
 * Evaluate and EvaluateCascade read the wins. A result has to pass FaultOf first, since the later
 * steps use its stops and its wins without testing for null. AbandonSpin ends a spin without a
 * result to show.
 */
#include "engine/object/Log.h"
#include "game/core/text/Format.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/StopsThatPayNothing.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SpinController.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Wins.h"

// Evaluates the result of a spin: whether it can be shown, where the reels stop, and what it has paid.
namespace Slots {
namespace {

using SpinModel::SpinResult;

// The backend's lists may contain null instead of a win.
template <class Win>
bool IsWhole(const SpinModel::List<Win>& wins) {
    // A list that is absent counts as whole, as a spin need not have wins of that kind.
    return !wins || std::ranges::all_of(*wins, [](const auto& win) { return win != nullptr; });
}

// Returns an empty string if there is no fault. Four stops for five reels give "the result has 4
// stops for 5 reels".
std::string FaultOfSpin(const SpinResult& result, int reels) {
    if (!result.InitialReelStops) return "the result has no stops";
    if (int(result.InitialReelStops->size()) != reels)
        return Format("the result has {0} stops for {1} reels", result.InitialReelStops->size(), reels);
    for (const auto& stop : *result.InitialReelStops)
        if (!stop || *stop < 0) return "a stop of the result is missing";
    if (!IsWhole(result.PaylineResults) || !IsWhole(result.ScatterResults) ||
        !IsWhole(result.CascadingPaylineResults))
        return "a win of the result is missing";
    // The steps can be dereferenced because the test above has already ruled out null among them.
    if (result.CascadingPaylineResults)
        for (const auto& step : *result.CascadingPaylineResults)
            if (!IsWhole(step->PaylineResults)) return "a win of a cascade is missing";
    return {};
}

// Counts the first scatter win alone; a missing payout is 0.
std::uint64_t FirstScatterPayout(const SpinModel::List<SpinModel::ScatterResult>& scatters) {
    return SpinModel::HasAny(scatters) ? std::uint64_t(scatters->front()->Payout.value_or(0)) : 0;
}

}  // namespace

std::string SlotGame::FaultOf(const SpinResult* result) const {
    if (!result) return "there is no result";
    const int reels = _reelManager->ReelCount();
    if (std::string fault = FaultOfSpin(*result, reels); !fault.empty()) return fault;
    if (const auto& bonus = result->FreeSpinBonusResult; bonus && bonus->SpinResults)
        for (const auto& spin : *bonus->SpinResults) {
            // Free spins obey the same rules as the main spin, and one bad free spin rejects the
            // whole result.
            const std::string fault = spin ? FaultOfSpin(*spin, reels) : "it is missing";
            if (!fault.empty()) return "a free spin cannot be shown: " + fault;
        }
    return {};
}

void SlotGame::ReceivedMessage(std::shared_ptr<SpinResult> spinResult, float additionalTime,
                               bool changeState) {
    if (!spinResult) return Engine::LogError("Failed to receive spinResult from spin service!");
    // Without changeState the result is stored in any state, and the flag keeps it waiting until
    // SpinningAfterResult is next entered.
    if (changeState && CurrentState() != SlotStates::Spinning)
        return Engine::LogError("A result came for a machine that does not spin");
    _additionalTime = additionalTime;
    _currentSpinResult = std::move(spinResult);
    _hasNewResult = true;
    if (changeState) ChangeState(SlotStates::SpinningAfterResult);
}

// The work is done once for each result, even if the machine is paused and resumed in between.
void SlotGame::EnterSpinningAfterResult() {
    // Reads and clears the flag in one step, so entering the state again after a pause returns
    // here.
    if (!std::exchange(_hasNewResult, false)) return;
    const SpinResult& result = *_currentSpinResult;
    // Must come first, because the reel set is looked up by name in the model that belongs to this
    // result.
    UpdateMathModel();
    const auto reelSet = MathModelExtensions::GetReelSet(*_mathModel, result.ReelSetName.value_or(""));
    _reelManager->ApplyReelSet(reelSet, false);
    _spinController->InterpretSpinResult(_currentSpinResult);
    // Given after the reel set, as the stops refer to its strips.
    _reelManager->AllowedToFinish(
        SlotClientUtils::ConvertReelStopsToCurrentStops(*result.InitialReelStops).value(), _additionalTime);
    if (!_anticipationManager || !reelSet) return;
    _anticipationManager->ApplyReelSet(reelSet, reelSet->Name.value_or(""), _machineName, *this);
    _anticipationManager->PrepareAnticipation(result.InitialReelStops, true);
}

void SlotGame::UpdateMathModel() {
    const std::string id = _currentSpinResult->MathModelId.value_or("");
    // No id, or the id already in use, means that the present model stays.
    if (id.empty() || id == _mathModel->Id) return;
    const auto mathModel = MathModelRepository::GetMathModel(_machineName, id);
    // Called while _mathModel still holds the old model, which is also kept if the lookup returns
    // null.
    MathModelChanged(mathModel);
    if (mathModel) _mathModel = mathModel;
}

// Lets the reels stop as on a normal result, so that the machine never stands still in the middle of a spin.
void SlotGame::AbandonSpin() {
    if (!IsSpinning()) return;
    _isAbandoned = true;
    // Reels that stand still would not report another stop, so the state is changed directly.
    if (!_reelManager->Spinning()) return ChangeState(SlotStates::Reset);
    std::vector<ReelInWindow> reels;
    for (const auto& reel : _reelManager->Children())
        reels.push_back({reel->ReelStrip(), reel->SymbolHeight()});
    // The strips and symbol heights of the present reels let the stops be chosen to pay nothing;
    // no time is added.
    _reelManager->AllowedToFinish(StopsThatPayNothing(*_mathModel, reels), 0);
}

// ---- The wins ----

void SlotGame::Evaluate() {
    // The lists are kept for EvaluateCascade and others. One that is absent leaves its figures
    // below as they stood.
    _paylineResults = _currentSpinResult->PaylineResults;
    _scatterResults = _currentSpinResult->ScatterResults;
    _cascadingPaylineResults = _currentSpinResult->CascadingPaylineResults;

    if (_paylineResults) {
        _previousPaylineResult =
            std::uint64_t(SpinModel::Total(_paylineResults, &SpinModel::PaylineResult::CompoundPayout));
        _previousPaylineResultCount = std::int32_t(_paylineResults->size());
    }
    if (SpinModel::HasAny(_scatterResults)) _previousScatterResult = FirstScatterPayout(_scatterResults);
    if (_cascadingPaylineResults) {
        // Cascade steps replace the payline figures rather than add to them. Steps that pay 50
        // with two wins and 30 with one give 80 and 3.
        _previousPaylineResult = 0;
        _previousPaylineResultCount = 0;
        for (const auto& step : *_cascadingPaylineResults) {
            _previousPaylineResult +=
                std::uint64_t(SpinModel::Total(step->PaylineResults, &SpinModel::PaylineResult::Payout));
            if (step->PaylineResults)
                _previousPaylineResultCount += std::int32_t(step->PaylineResults->size());
        }
    }
    _hasBonus = !_bonusController->TriggeredBonuses().empty();
}

void SlotGame::EvaluateCascade(std::int32_t idxCascade) {
    // While a bonus is active the figure of the last cascade is left alone.
    if (_bonusController->ActiveBonus()) return;
    if (idxCascade == 0) _previousCascadePaylineResult = 0;
    // A negative index becomes a huge one in the cast and so ends here too.
    if (!_cascadingPaylineResults || std::size_t(idxCascade) >= _cascadingPaylineResults->size()) return;
    _previousCascadePaylineResult =
        std::uint64_t(SpinModel::Total((*_cascadingPaylineResults)[std::size_t(idxCascade)]->PaylineResults,
                                       &SpinModel::PaylineResult::Payout));
}

// Computed afresh from the result, so it does not depend on Evaluate; cascade wins are not
// included.
std::uint64_t SlotGame::GetPayoutWithScatter() const {
    if (!_currentSpinResult) return 0;
    return std::uint64_t(SpinModel::Total(_currentSpinResult->PaylineResults,
                                          &SpinModel::PaylineResult::CompoundPayout)) +
           FirstScatterPayout(_currentSpinResult->ScatterResults);
}

std::uint64_t SlotGame::PreviousWin() const {
    return _previousScatterResult + _previousPaylineResult + _previousBonusResult + _previousFeatureResult;
}

// ---- Anticipation ----

bool SlotGame::CanTriggerSymbolSound(const IReel& stoppedReel, std::string_view symbolNameTrigger,
                                     std::uint32_t triggerValue, std::uint32_t countTrigger) const {
    if (stoppedReel.IsFastStopped()) return false;
    // Adds one for each reel still to come whose strip has the symbol, however often it occurs
    // there. If 3 are needed, 1 has landed and reel 2 of 0 to 4 stops, both remaining reels must
    // have it: 1 + 2 reaches 3, 1 + 1 does not.
    std::uint64_t possible = countTrigger;
    for (int i = int(stoppedReel.Index()) + 1; i < _reelManager->ReelCount(); ++i)
        possible += std::ranges::count(_reelManager->GetReel(i)->ReelStrip(), symbolNameTrigger) > 0;
    return possible >= triggerValue;
}

}  // namespace Slots
