/*
 * Plays one result from the start of the reels to the end of its presentation. `EnterSpinning`
 * picks the result, credits it to `m_totalReward` and starts the reels, and a frame later they are
 * allowed to stop on it. When they have stopped, `Evaluate` counts the spin, and the states lead
 * through scatters, a big win and lines to `EvaluatingFinished`. The shown win grows separately,
 * as scatters and lines are presented. `_spinsPlayed` is the index of the next result, so it must
 * advance once per free spin, including its respin.
 */
#include <boost/algorithm/string/case_conv.hpp>

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/ReelConfig.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/ScatterWinPresentation.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SpinController.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/spin_service/model/Wins.h"

// One free spin: the reels stop on the next result, and its wins are shown and counted.
namespace Slots {

using enum FreeSpinStates;
using MathModelExtensions::GetEvaluation;
using SpinModel::PaylineResult;
using SpinModel::ScatterResult;

// ---- The reels spin ----

// The result of a respin is part of the free spin that has triggered it.
std::shared_ptr<SpinModel::SpinResult> FreeSpinBonus::NextResult() const {
    // With 10 results, the indexes 0 to 9 are valid and 10 gives null. During a respin the index
    // still points to the triggering spin, because `Evaluate` has not counted that one.
    const auto& spins = _message->SpinResults;
    if (!spins || _spinsPlayed >= spins->size()) return nullptr;
    const auto& spin = (*spins)[_spinsPlayed];
    return _isRespinning && spin ? spin->RespinResult : spin;
}

void FreeSpinBonus::EnterSpinning() {
    const auto spin = NextResult();
    // Checked before any counter changes, so a result that cannot be played ends the bonus without
    // using up a spin or adding a reward.
    if (const std::string fault = _slotGame->FaultOf(spin.get()); !fault.empty()) {
        Engine::LogError(Format("Free spin {0} of {1} cannot be played: {2}", _spinsPlayed + 1,
                                _totalSpinsObserved, fault));
        return ChangeState(PreOutro);
    }
    if (!_isRespinning) {
        // Subtracts 1 only above 0, since the counter is unsigned and would wrap around. A respin
        // skips this, as it belongs to a spin already paid for.
        _remainingSpins -= _remainingSpins > 0;
        StartedSpin(GameUtils::Convert(_remainingSpins));
    }
    // Must be set before the calls below, which read it, among them `IsRespinDue`.
    _currentSpin = spin;
    FixCurrentSpinIssues();
    _skipWaitForNextSpin = false;
    // `Evaluate` adds to these, so they start at 0 for each result. As for the total reward: if
    // the lines pay 20 and `TotalPayout` is 50, a spin with a respin due adds 20 now, any other
    // adds 50.
    _currentSpinScatterPayout = _currentSpinPaylinesPayout = 0;
    // If a respin follows, only the lines are counted now. The respin adds its own payout later.
    if (spin->TotalPayout)
        m_totalReward += std::uint64_t(
            IsRespinDue() ? Total(spin->PaylineResults, &PaylineResult::CompoundPayout) : *spin->TotalPayout);

    _slotGame->PaylineManager()->StopPaylineCycle();
    // Comes before the anticipations, because it may switch `_mathhModel`, which they are chosen
    // by.
    ApplyReelSet();
    if (!_isRespinning && _slotGame->AnticipationManager()) ApplyAnticipation();
    _reelResultType = GetReelsResultPayoutType();
    // Timing made for the free spins takes precedence over that of the base game.
    const auto& timing = _config->ReelConfig() ? _config->ReelConfig() : _baseGameReelConfig;
    _slotGame->ReelManager()->SpinReels(timing->StartDelay(), timing->StaggerDelay());
    StartRoutine(SeqWaitForResult());
}

// The reels know symbols by names in capitals.
void FreeSpinBonus::FixCurrentSpinIssues() {
    const auto& substitution = _currentSpin->WeightedSubstitutionResult;
    if (!substitution || !substitution->SymbolReplacementMap) return;
    RecordMap<SpinModel::Text> inCapitals;
    // The classic locale keeps the result independent of the player's language. Only the names are
    // changed, not their replacements: "wild" becomes "WILD".
    for (const auto& [name, replacement] : *substitution->SymbolReplacementMap)
        inCapitals[boost::to_upper_copy(name, std::locale::classic())] = replacement;
    substitution->SymbolReplacementMap = std::move(inCapitals);
}

void FreeSpinBonus::ApplyReelSet() {
    if (!_mathhModel) _mathhModel = _baseGameMathModel;
    // A result without an id keeps the current model, so a switch happens only when a different
    // one is named.
    const std::string id = _currentSpin->MathModelId.value_or("");
    if (!id.empty() && id != _mathhModel->Id)
        SetMathModel(MathModelRepository::GetMathModel(_slotGame->MachineName(), id));
    // Looked up after the possible switch, since the name of the set refers to the model now in
    // use.
    _slotGame->ReelManager()->ApplyReelSet(
        MathModelExtensions::GetReelSet(*_mathhModel, _currentSpin->ReelSetName.value_or("")), false);
}

// Suspense is created by the symbols that award more free spins. If the model of the free spins names none,
// they are those of the base game.
void FreeSpinBonus::ApplyAnticipation() {
    // Each later match overwrites the earlier ones, so a pick counts most, then the first scatter,
    // then plain free spins. A model with free spins on A and scatters B and C gives B.
    _triggerSymbolName = _freeSpinsEvaluation->TriggerSymbolType.value_or("");
    if (const auto freeSpins = GetEvaluation<SpinModel::FreeSpinsEvaluation>(*_mathhModel))
        _triggerSymbolName = freeSpins->TriggerSymbolType.value_or("");
    const auto scatters = GetEvaluation<SpinModel::ScatterEvaluation>(*_mathhModel);
    if (scatters && SpinModel::HasAny(scatters->SymbolTypes))
        _triggerSymbolName = scatters->SymbolTypes->front();
    if (const auto pick = GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*_mathhModel))
        _triggerSymbolName = pick->SymbolType.value_or("");

    Slots::AnticipationManager& anticipations = *_slotGame->AnticipationManager();
    const auto apply = [&](const std::string& symbolType) {
        anticipations.ApplyReelSetToAnticipations(symbolType, _mathhModel->Id.value_or(""),
                                                  _slotGame->MachineName(), *_slotGame);
    };
    // Cleared once before the calls of `apply`, as two symbols can be registered below.
    anticipations.ClearReelSetAnticipations();
    // Such a base game creates suspense with two symbols, and "wild" replaces whatever name was
    // found above.
    if (GetEvaluation<SpinModel::FireAndIceEvaluation>(*_baseGameMathModel)) {
        apply("scatter");
        _triggerSymbolName = "wild";
    }
    apply(_triggerSymbolName);
}

// The result is known already. It is announced in the next frame, like that of a paid spin, so that the same
// features can react to it.
Engine::Routine FreeSpinBonus::SeqWaitForResult() {
    // The features receive the result before the change of state, which is what allows the reels
    // to stop.
    co_await Engine::NextFrame();
    _slotGame->SpinController().InterpretSpinResult(_currentSpin);
    ChangeState(SpinningAfterResult);
}

void FreeSpinBonus::EnterSpinningAfterResult() {
    const auto& anticipations = _slotGame->AnticipationManager();
    // A respin gets no new anticipation, just as `EnterSpinning` applies none for it.
    if (anticipations && !_isRespinning && HasAnticipation)
        anticipations->PrepareAnticipation(_currentSpin->InitialReelStops, false);
    _slotGame->ReelManager()->AllowedToFinish(
        SlotClientUtils::ConvertReelStopsToCurrentStops(*_currentSpin->InitialReelStops).value(),
        AdditionalTime);
}

void FreeSpinBonus::HandleReelsStopped() {
    // Stops in other states are ignored. As the state changes right after `Evaluate`, a result is
    // not counted twice.
    if (CurrentState() != SpinningAfterResult) return;
    Evaluate();
    ChangeState(SpinningFinished);
}

// ---- The win ----

void FreeSpinBonus::Evaluate() {
    _currentSpinPaylinesPayout += Total(_currentSpin->PaylineResults, &PaylineResult::CompoundPayout);
    _currentSpinScatterPayout += Total(_currentSpin->ScatterResults, &ScatterResult::CompoundPayout);
    // A spin with a respin due is not counted yet. If it is the fourth, the index stays 3, the
    // respin is read from the same entry, and its own evaluation then raises the index to 4.
    if (!IsRespinDue()) ++_spinsPlayed;
}

// The presentation is optional. Without it the evaluation begins at once.
void FreeSpinBonus::EnterSpinningFinished() {
    if (!AfterSpinPresentation) return ChangeState(Evaluating);
    StartRoutine(InternalAfterSpinPresentation());
}
Engine::Routine FreeSpinBonus::InternalAfterSpinPresentation() {
    co_await AfterSpinPresentation();
    // Names the state it expects, so a bonus that has moved on during the presentation is not
    // pulled back.
    GoOn(SpinningFinished, Evaluating);
}

// Scatters come first, and `HandleScatterPresentation` continues when they are done. Without any,
// the next step is entered directly.
void FreeSpinBonus::EnterEvaluating() {
    if (SpinModel::HasAny(_currentSpin->ScatterResults)) return ChangeState(RewardScatter);
    EnterRetriggering();
}

// The scatters were shown, if there are any.
void FreeSpinBonus::EnterRetriggering() { ChangeState(IsBigWin(_reelResultType) ? BigWin : LinesOrNext()); }

// Shared by the paths with and without a big win, so both go on in the same way.
FreeSpinStates FreeSpinBonus::LinesOrNext() const {
    return SpinModel::HasAny(_currentSpin->PaylineResults) ? RewardPaylines
                                                           : FreeSpinStates::EvaluatingFinished;
}

ReelsResultType FreeSpinBonus::GetReelsResultPayoutType() const {
    // The size of a win is judged against the current bet, and a missing payout counts as 0.
    return ReelResultInfo::GetReelsResultPayoutType(_currentSpin->TotalPayout.value_or(0),
                                                    GameUtils::Convert(_slotGame->CurrentBetAmount()));
}

std::uint64_t FreeSpinBonus::CalculateReward(const PaylineResults& paylines, const ScatterResults& scatters) {
    return std::uint64_t(Total(scatters, &ScatterResult::CompoundPayout) +
                         Total(paylines, &PaylineResult::CompoundPayout));
}

// ---- A big win, which is celebrated before its lines are shown ----

void FreeSpinBonus::EnterBigWin() {
    const Engine::SceneObject* celebration =
        _reelResultType == ReelsResultType::EpicWin   ? _config->EpicWinPrefab()
        : _reelResultType == ReelsResultType::MegaWin ? _config->MegaWinPrefab()
                                                      : _config->BigWinPrefab();
    // Without a prefab, or while an earlier celebration still exists, the bonus goes straight on,
    // as no event would arrive to continue it.
    if (!celebration || _bigWinObject) return OnBigWinComplete();
    _bigWinObject =
        Engine::Content::Copy(*celebration, &_slotGame->DialogCanvas()->Host()).Get<BigWinController>();
    _bigWinObject->BigWinFinished.Add(this, &FreeSpinBonus::OnBigWinComplete);
}

void FreeSpinBonus::OnBigWinComplete() { GoOn(BigWin, LinesOrNext()); }

// ---- Scatters and lines ----

void FreeSpinBonus::EnterRewardScatter() {
    // The exchange leaves 0 behind, so entering the state again cannot add the same payout twice.
    AddToShownWin(std::exchange(_currentSpinScatterPayout, 0));
    StartRoutine(m_scatterCounter->Play(0));
}

// The same counter plays before the intro and after a spin. Each call acts only in its own state,
// so at most one of them applies.
void FreeSpinBonus::HandleScatterPresentation() {
    GoOn(PreIntro, Intro);
    GoOn(RewardScatter, Retriggering);
}

void FreeSpinBonus::EnterRewardPaylines() {
    // Added before the check below, so the win is shown even if the machine has no lines to play.
    AddToShownWin(std::exchange(_currentSpinPaylinesPayout, 0));
    Slots::PaylineManager& paylines = *_slotGame->PaylineManager();
    if (paylines.Children().empty() || !SpinModel::HasAny(_currentSpin->PaylineResults))
        return ChangeState(FreeSpinStates::EvaluatingFinished);
    paylines.PlayPaylineCycle(_currentSpin->PaylineResults);
}

void FreeSpinBonus::HandlePaylineCycleComplete() {
    // While the bonus is paused, the end of a cycle does not move it on.
    if (!IsPaused()) GoOn(RewardPaylines, FreeSpinStates::EvaluatingFinished);
}

// ---- For the bars ----

FreeSpinBonusState FreeSpinBonus::GetFreeSpinBonusState() const {
    FreeSpinBonusState state{_remainingSpins, _totalSpinsObserved, m_totalReward};
    // Before the first spin only the counters and the total are known, and the other members keep
    // their defaults.
    if (!_currentSpin) return state;
    state.LastReward = std::uint64_t(_currentSpin->TotalPayout.value_or(0));
    state.AllReelsMatch = AllReelsMatch(_currentSpin->PaylineResults);
    if (_currentSpin->PaylineResults)
        state.PaylineResultCount = std::uint32_t(_currentSpin->PaylineResults->size());
    return state;
}

// True if one line spans the machine: with 5 reels, a line of 5 symbols counts and one of 4 does
// not. A missing count is taken as 0.
bool FreeSpinBonus::AllReelsMatch(const PaylineResults& results) const {
    const std::int32_t reels = _slotGame->ReelManager()->ReelCount();
    return results && std::ranges::any_of(*results, [reels](const auto& result) {
               return result->SymbolCount.value_or(0) >= reels;
           });
}

}  // namespace Slots
