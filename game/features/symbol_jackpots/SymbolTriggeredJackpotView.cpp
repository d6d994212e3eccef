/*
 * Shows the jackpot amounts, puts the frame over the deciding cell and plays the awards.
 * `Initialize` has to come before `Show`, which needs the evaluation and the frame.
 * `AwardJackpots` plays either all displays overlapping or one after the other. In both cases
 * `Award` looks up the amounts and reports the win through `JackpotAwarded`, and the finishing
 * event tells the owner that the free spins may go on.
 */
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotView.h"

#include "engine/object/Described.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolTriggeredJackpotView, Component);

void SymbolTriggeredJackpotView::Initialize(
    SlotGame* slotGame, std::shared_ptr<SpinModel::ZaviruProgressiveEvaluation> evaluation) {
    _slotGame = slotGame;
    _evaluation = std::move(evaluation);
    const std::string& machine = slotGame->MachineName();
    _reelOverlay = slotGame->AssetLoader()->LoadAndInstantiateComponent<SymbolTriggeredJackpotReelOverlay>(
        machine, machine + "/Features/SymbolTriggeredJackpot/Prefabs/ReelOverlay");
    if (!_reelOverlay) throw std::runtime_error("nothing marks the cell of its jackpots");
    // As a child of this host, the frame appears and disappears with the view.
    _reelOverlay->Host().SetParent(&Host());
    for (const auto& display : _displays) display->Initialize(slotGame);
}

std::uint64_t SymbolTriggeredJackpotView::StartValue(SlotGame& slotGame) {
    const auto jackpots =
        MathModelExtensions::GetEvaluation<SpinModel::ZaviruProgressiveEvaluation>(*slotGame.MathModel());
    const bool isTold = jackpots && SpinModel::HasAny(jackpots->JackpotMultipliers);
    // A first multiplier of 10 and a bet of 500 give 5000. Without an evaluation, a list or a
    // first value, the multiplier is 2, which gives 1000.
    return std::uint64_t(isTold ? jackpots->JackpotMultipliers->front().value_or(2) : 2) *
           slotGame.CurrentBetAmount();
}

void SymbolTriggeredJackpotView::Show() {
    Host().SetActive(true);
    // Every show starts from the initial amounts again, whatever the displays held after earlier
    // free spins.
    for (const auto& display : _displays) display->SetValue(StartValue(*_slotGame));

    const auto cell = _evaluation->JackpotEvaluationPosition;
    const IReelManager& reels = *_slotGame->ReelManager();
    // The cast turns a negative index into a huge one, so a single comparison rejects both -1 and
    // 5 on a machine with five reels. A missing coordinate counts as 0. Without a usable cell the
    // frame stays where it was.
    if (!cell || std::size_t(cell->X.value_or(0)) >= std::size_t(reels.ReelCount())) return;
    const auto symbols = reels.GetReel(cell->X.value_or(0))->VisibleSymbols();
    if (const auto row = std::size_t(cell->Y.value_or(0)); row < symbols.size())
        _reelOverlay->Host().SetWorldPosition(symbols[row]->Host().WorldPosition());
}

void SymbolTriggeredJackpotView::Hide() { Host().SetActive(false); }

void SymbolTriggeredJackpotView::CleanUp() {
    for (const auto& display : _displays) display->CleanUp();
}

Engine::Routine SymbolTriggeredJackpotView::AwardJackpots(SpinModel::ZaviruProgressiveResult result) {
    // With three displays, three wins take this branch, and two wins are played one by one below.
    if (result.WinningJackpots->size() >= _displays.size()) {
        _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::SymbolTriggeredJackpotWinAll));
        co_await _reelOverlay->PlayAwardAllAnimation();
        for (const auto& display : _displays) {
            // Started without waiting for it, so that the displays overlap, each beginning
            // `_delayBetweenAwardCollection` after the one before. They play without their own
            // audio.
            display->StartRoutine(Award(display, result, false));
            co_await Engine::Seconds(_delayBetweenAwardCollection);
        }
        // The awards are not awaited in this branch, so this delay alone decides how long they
        // have before the finishing event.
        co_await Engine::Seconds(_delayAfterWinningAllJackpots);
    } else {
        // Here each flash ends before its amount flies, and each award ends before the next win
        // begins. A symbol without a display is passed over.
        for (const auto& [symbol, won] : *result.WinningJackpots)
            for (const auto& display : _displays) {
                if (display->SymbolMap() != symbol) continue;
                co_await _reelOverlay->PlayAwardAnimation(symbol);
                co_await Award(display, result, true);
            }
    }
    // Both branches have to get here, because the owner releases the free spins on this event.
    FinishedAllJackpotAnimations();
}

// Does nothing for a display without a win. If the result has no next amount, the display keeps the current
// one.
Engine::Routine SymbolTriggeredJackpotView::Award(Engine::Ref<JackpotDisplay> display,
                                                  SpinModel::ZaviruProgressiveResult result, bool withAudio) {
    const auto amountIn = [&](const auto& amounts) -> SpinModel::Int64 {
        for (const auto& [symbol, amount] : *amounts)
            if (symbol == display->SymbolMap()) return amount;
        // No entry for the symbol is treated like an entry without an amount.
        return std::nullopt;
    };
    const SpinModel::Int64 won = amountIn(result.WinningJackpots),
                           next = amountIn(result.NextWinningJackpots);
    if (!won) co_return;
    // The callback runs later, when the text has flown away, so it keeps its own copy of the
    // amount.
    co_await display->PlayAwardingAnimation(next ? std::uint64_t(*next) : display->CurrentValue(), withAudio,
                                            Tied(this, [this, won] { JackpotAwarded(std::uint64_t(*won)); }));
}

}  // namespace Slots
