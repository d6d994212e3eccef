/*
 * Carries a chooser's dialog from the symbols that won it to the bonus that follows. A derived
 * dialog awaits AwardSymbols, passes the list from AwardedSymbols to the flight animation, and
 * calls HandOver when the choice has been shown. HandOver takes a hold on the next bonus and
 * HidingFinished releases it, so the two belong together.
 */
#include "game/bonuses/ChooserDialog.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(ChooserDialog, BaseDialog);

Engine::Routine ChooserDialog::AwardSymbols(SymbolEvaluationType type) {
    constexpr double kLongestAward = 4;  // seconds; symbols without that animation never report its end
    std::vector<Engine::Ref<PaylineSymbolPresentation>> awarding;
    _countAnimatingSymbols = 0;
    for (Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(type)) {
        const auto& presentation = awarding.emplace_back(symbol->SymbolPresentation());
        ++_countAnimatingSymbols;
        // The listener goes on before the animation starts, because an end reported at once would
        // otherwise be missed and cost the full wait.
        presentation->AwardingSpecialComplete.Add(this, [this] { --_countAnimatingSymbols; });
        presentation->HandleSpecialAwarding();
    }
    const double end = Engine::Time().game + kLongestAward;
    while (_countAnimatingSymbols > 0 && Engine::Time().game < end) co_await Engine::NextFrame();
    // Symbols that ran into the time limit are still being listened to, and a late report would
    // lower the count of the next award.
    for (const auto& presentation : awarding) presentation->AwardingSpecialComplete.RemoveListenersOf(this);
}

std::vector<AnimatingSymbol> ChooserDialog::AwardedSymbols(SymbolEvaluationType type) const {
    std::vector<AnimatingSymbol> symbols;
    for (Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(type))
        symbols.emplace_back(symbol->Host(), symbol->Get<RendererSorter>());
    return symbols;
}

void ChooserDialog::HandOver() {
    if (!GameViewUIController::Instance()) return;  // the player is leaving
    // The callback runs before the active bonus is read, since it is what lets the won bonus
    // start. Emptying the member first means that one choice is reported once.
    std::exchange(_finished, nullptr)();
    if (const auto next = _slotGame->BonusController().ActiveBonus()) _untilHidden.Take(*next);
    Hide();
}

void ChooserDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    Host().SetActive(false);
    _untilHidden.Release();
}

}  // namespace Slots
