#include <set>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/DominantSymbol.h"
#include "game/slot/paylines/PaylineControllerCascade.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/paylines/PaylineSkittle.h"
#include "game/slot/paylines/PaylinesConfig.h"

// When each win is shown, and for how long.
namespace Slots {

using Engine::Routine;
using enum PaylineManager::PaylineAnimationType;

namespace {

template <class Do>
void ForEachSymbol(const IReelManager& reels, Do action) {
    for (const auto& reel : reels.Children())
        for (const auto& symbol : reel->Symbols())
            if (symbol) action(*symbol);
}

}  // namespace

// ---- The states ----

void PaylineManager::ChangeState(PaylineState state) {
    if (state != _currentState) EnterState(state);
}

void PaylineManager::EnterState(PaylineState state) {
    _currentState = state;
    StateChanged(state);
    switch (state) {
        case PaylineState::Idle:
        case PaylineState::Looping: return;
        case PaylineState::FirstCycle: StartRoutine(InternalCyclePaylines()); return;
        case PaylineState::Cascade: StartRoutine(InternalCascade()); return;
        case PaylineState::Reset:
            _paylineResults.emplace().clear();
            _cascadingPaylineResults.emplace().clear();
            return ChangeState(PaylineState::Idle);
    }
}

void PaylineManager::PlayPaylineCycle(const PaylineResultList& paylineResults) {
    if (_slotGame->ReelManager()->Spinning())
        return Engine::LogWarning("PlayPaylineCycle: Trying to show paylines while spinning!");
    SetPaylineResults(paylineResults);
    if (Children().empty() || !SpinModel::HasAny(paylineResults)) return;
    ChangeState(PaylineState::FirstCycle);
    if (!WaitForAnimation) CountCycle();
}

void PaylineManager::PlayCascadingPaylineCycle(const CascadingPaylineResultList& cascadingPaylineResults) {
    if (_slotGame->ReelManager()->Spinning())
        return Engine::LogWarning("PlayCascadingPaylineCycle: Trying to show paylines while spinning!");
    _cascadingPaylineResults = cascadingPaylineResults;
    if (Children().empty() || !SpinModel::HasAny(cascadingPaylineResults)) return;
    ChangeState(PaylineState::Cascade);
    if (!WaitForAnimation) CountCycle();
}

void PaylineManager::CountCycle() {
    ++_cycleCount;
    CycleComplete();
}

void PaylineManager::Skip() {
    if (_paylineController)
        _paylineController->Skip();
    else
        _skip = true;
}

void PaylineManager::StopPaylineCycle() {
    ++_stopCount;
    StopRoutines();
    ResetPresentation();
    if (_paylineController) _paylineController->Reset();
    ChangeState(PaylineState::Reset);
}

void PaylineManager::ResetPresentation() {
    for (const auto& indicator : Children())
        if (indicator) indicator->Hide();
    ForEachSymbol(*_slotGame->ReelManager(), [](Symbol& symbol) { symbol.InvokeResetting(); });
    ClearPaylineStrokes();
    LightSkittle(nullptr);
    _inactiveSymbols.clear();
    _cycleCount = 0;
    _currentPaylineResult = nullptr;
}

// ---- The wins to show ----

// Drops results that name lines or rows that this machine does not have.
void PaylineManager::SetPaylineResults(const PaylineResultList& paylineResults) {
    _paylineResults = paylineResults;
    if (!_paylineResults) return;
    const auto dropped =
        std::erase_if(*_paylineResults, [this](const auto& result) { return !IsOnReels(*result); });
    if (dropped > 0)
        Engine::LogError("PaylineManager: " + std::to_string(dropped) +
                         " wins lie outside of the machine's lines or reels, and are not shown");
}

bool PaylineManager::IsOnReels(const SpinModel::PaylineResult& result) const {
    if (_paylineEvaluation && _paylineEvaluation->Paylines) {
        const int index = result.PaylineIndex.value_or(-1);
        if (index < 0 || index >= int(_paylineEvaluation->Paylines->size())) return false;
    }
    if (!result.Payline) return true;
    const auto& reels = _slotGame->ReelManager()->Children();
    if (result.Payline->size() > reels.size()) return false;
    for (std::size_t reel = 0; reel < result.Payline->size(); ++reel) {
        const int row = (*result.Payline)[reel].value_or(0);
        if (row < 0 || row >= int(reels[reel]->SymbolHeight())) return false;
    }
    return true;
}

bool PaylineManager::CanShow(const PaylineResultList& paylineResults) const {
    return !_slotGame->ReelManager()->Spinning() && !Children().empty() && SpinModel::HasAny(paylineResults);
}
bool PaylineManager::ShouldShowAllPayline(const PaylineResultList& paylineResults) const {
    return !SpinModel::HasAny(_cascadingPaylineResults) && CanShow(paylineResults) &&
           (_paylineAnimType == Normal || _paylineAnimType == AutoSpin);
}
bool PaylineManager::ShouldCyclePaylines(const PaylineResultList& paylineResults) const {
    return CanShow(paylineResults) && (!_paylineController || _paylineAnimType == Normal);
}
bool PaylineManager::ShouldShowCascadePayline(
    const CascadingPaylineResultList& cascadingPaylineResults) const {
    return SpinModel::HasAny(cascadingPaylineResults);
}

void PaylineManager::PrepareActiveSymbols() {
    ForEachSymbol(*_slotGame->ReelManager(), [](Symbol& symbol) { symbol.InvokeInactiveAwarding(); });
}

// ---- A whole cycle, started by a change of state ----

Routine PaylineManager::InternalCyclePaylines() {
    PrepareActiveSymbols();
    if (_paylineController) {
        co_await CycleByController();
    } else {
        PlayPaylineAudio();
        if (_paylineAnimType == Normal) co_await ShowAllPaylines();
        if (_paylineAnimType == Normal || _paylineAnimType == FirstCycleOnly)
            co_await ShowIndividualPaylineWins(false, {});
        else
            co_await ShowAllAtOnce();
        if (_paylineAnimType == Normal && LoopPaylines) StartRoutine(ShowIndividualPaylineWins(true, {}));
    }
    ChangeState(PaylineState::Looping);
    if (WaitForAnimation) CountCycle();
}

Routine PaylineManager::CycleByController() {
    _paylineController->SetupPaylines(_paylineResults);
    if (_paylineAnimType == Normal) {
        co_await _paylineController->ShowPaylineWins(false);
        if (LoopPaylines) StartRoutine(_paylineController->ShowPaylineWins(true));
    } else if (_paylineAnimType != FirstCycleOnly) {
        co_await _paylineController->ShowAllPaylineWins(false);
    }
}

Routine PaylineManager::InternalCascade() {
    PrepareActiveSymbols();
    co_await ShowCascades();
    if (WaitForAnimation) CountCycle();
    ChangeState(PaylineState::Reset);
}

Routine PaylineManager::ShowCascades() {
    auto* cascades = dynamic_cast<PaylineControllerCascade*>(_paylineController.Get());
    if (!cascades) {
        Engine::LogError("PaylineManager: a cascade came for a machine that cannot show any");
        co_return;
    }
    cascades->SetupCascadingPaylines(_cascadingPaylineResults);
    co_await cascades->ShowPaylineWins(false);
}

// ---- Parts of a cycle, for the steps after a spin ----
// The displays run as routines of the manager, so that the next spin stops them. The step itself then
// continues.

void PaylineManager::PlayAllPaylinesNormal(const PaylineResultList& paylineResults, Callback argCallback) {
    StartRoutine(PlayAllPaylinesNormalCo(paylineResults, std::move(argCallback)));
}

Routine PaylineManager::PlayAllPaylinesNormalCo(PaylineResultList paylineResults, Callback callback) {
    const int stopCount = _stopCount;
    SetPaylineResults(paylineResults);
    PlayPaylineAudio();
    if (_paylineController) {
        _paylineController->SetupPaylines(_paylineResults);
        co_await StartRoutine(_paylineController->ShowAllPaylineWins(false));
    } else if (_paylineAnimType == Normal) {
        co_await StartRoutine(ShowAllPaylines());
    } else if (_paylineAnimType != FirstCycleOnly) {
        co_await StartRoutine(ShowAllAtOnce());
    }
    if (WaitForAnimation && stopCount == _stopCount) CountCycle();
    if (callback) callback();
}

Routine PaylineManager::CycleAllPaylinesNormal(PaylineResultList paylineResults, Callback callback) {
    const int stopCount = _stopCount;
    SetPaylineResults(paylineResults);
    ChangeState(PaylineState::Looping);
    if (_paylineController && _paylineAnimType == Normal)
        co_await StartRoutine(_paylineController->ShowPaylineWins(false));
    if (!_paylineController && _paylineAnimType == AutoSpin)
        co_await StartRoutine(ShowIndividualPaylineWins(false, {}));
    if (!_paylineController && _paylineAnimType == FreeSpins)
        Engine::LogError("Invalid PaylineAnimType: FreeSpins");
    if (callback) callback();

    if (stopCount != _stopCount) co_return;
    if (_paylineController) {
        if (_paylineAnimType == Normal && LoopPaylines)
            StartRoutine(_paylineController->ShowPaylineWins(true));
    } else if (_paylineAnimType == Normal) {
        StartRoutine(ShowIndividualPaylineWins(true, {}));
        // Not shown by an earlier step, and the machine waits for the end.
    } else if (_paylineAnimType == FirstCycleOnly) {
        PrepareActiveSymbols();
        StartRoutine(ShowIndividualPaylineWins(false, [this] { CountCycle(); }));
    }
}

Routine PaylineManager::PlayCascadePaylines(CascadingPaylineResultList cascadingPaylineResults,
                                            Callback callback) {
    _cascadingPaylineResults = cascadingPaylineResults;
    co_await ShowCascades();
    if (!WaitForAnimation) CountCycle();
    if (callback) callback();
    ChangeState(PaylineState::Reset);
}

// ---- The displays ----

Routine PaylineManager::ShowAllAtOnce() {
    if (_paylineAnimType == AutoSpin) AllPaylinesShow(_paylineResults);
    co_await ShowAllPaylineWins(false);
}

Routine PaylineManager::ShowAllPaylines() {
    if (!MathModelExtensions::GetEvaluation<SpinModel::PaylineEvaluation>(*_slotGame->MathModel())) co_return;
    if (_paylineResults)
        for (const auto& result : *_paylineResults) ShowIndicatorsAndPaylines(*result, false);
    co_await Engine::Seconds(_showAllPaylinesTime);
    ClearPaylineStrokes();
}

Routine PaylineManager::ShowAllPaylineWins(bool loop) {
    const float cycleTime = _cycleTime;
    do {
        const PaylineResultList results = _paylineResults;
        if (results)
            for (const auto& result : *results) {
                _currentPaylineResult = result;
                ShowIndicatorsAndPaylines(*result, true);
            }
        co_await Engine::Seconds(cycleTime);
    } while (loop && SpinModel::HasAny(_paylineResults));
}

Routine PaylineManager::ShowIndividualPaylineWins(bool loop, Callback callback) {
    _skip = false;
    std::set<std::string> playedSymbols;
    do {
        const std::uint64_t frame = Engine::Time().number;
        const PaylineResultList results = _paylineResults;  // copied, because the next spin replaces them
        if (!results) break;
        for (const auto& result : *results) {
            _currentPaylineResult = result;
            const std::string symbol = DominantSymbol(result->PaylineSymbols);
            const auto& config = _slotGame->Config()->PaylinesConfig();
            if (playedSymbols.insert(symbol).second && config) config->PlaySymbolAudio(symbol);

            ShowIndicatorsAndPaylines(*result, true);
            LightSkittle(GetSkittleByIndex(result->PaylineIndex.value_or(-1)));
            SinglePaylineCycled(result);

            const double end = Engine::Time().game + _cycleTime;
            while (!_skip && Engine::Time().game < end) co_await Engine::NextFrame();
            LightSkittle(nullptr);
            HideIndicatorsAndPaylines(*result);
        }
        if (loop && !_skip && frame == Engine::Time().number) co_await Engine::NextFrame();
    } while (loop && !_skip && SpinModel::HasAny(_paylineResults));
    if (_paylineAnimType == FirstCycleOnly) LightAllWinners();
    if (callback) callback();
}

// The lines are not shown again, so their symbols shine until the next spin.
void PaylineManager::LightAllWinners() {
    _inactiveSymbols.clear();
    if (_paylineResults)
        for (const auto& result : *_paylineResults) ShowIndicatorsAndPaylines(*result, true);
    ClearPaylineStrokes();
}

void PaylineManager::LightSkittle(PaylineSkittle* skittle) {
    if (_litSkittle) _litSkittle->Disable();
    _litSkittle = skittle;
    if (skittle) skittle->Enable();
}

void PaylineManager::PlayPaylineAudio() const {
    const auto& config = _slotGame->Config()->PaylinesConfig();
    if (_paylineAnimType == FreeSpins && config && config->PaylineAudioController())
        config->PaylineAudioController()->PlayShowAllPaylinesAudio();
}

// ---- Called by PaylineControllerLines ----

void PaylineManager::PaylineControllerLines_SetupPaylines(const PaylineResultList& argPaylineResults) {
    SetPaylineResults(argPaylineResults);
}
Engine::RoutineHandle PaylineManager::PaylineControllerLines_ShowAllPaylines(
    const PaylineResultList& argPaylineResults) {
    SetPaylineResults(argPaylineResults);
    return StartRoutine(ShowAllPaylines());
}
Engine::RoutineHandle PaylineManager::PaylineControllerLines_ShowPaylineWins(bool argLoop) {
    return StartRoutine(ShowIndividualPaylineWins(argLoop, {}));
}
Engine::RoutineHandle PaylineManager::PaylineControllerLines_ShowAllPaylineWins(bool argLoop) {
    return StartRoutine(ShowAllPaylineWins(argLoop));
}
void PaylineManager::PaylineControllerLines_HideAllPaylineWins() {
    if (_paylineResults)
        for (const auto& result : *_paylineResults) HideIndicatorsAndPaylines(*result);
}
void PaylineManager::PaylineControllerLines_Skip() { _skip = true; }

// Unlike `StopPaylineCycle`, this does not stop the running routines.
void PaylineManager::PaylineControllerLines_Reset() {
    ResetPresentation();
    ChangeState(PaylineState::Reset);
}

}  // namespace Slots
