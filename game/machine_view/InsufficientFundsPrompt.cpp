/*
 * Tells a player that the coins don't cover the bet, in one of two forms, and acts on the answer.
 * Show compares the wallet with the smallest bet to choose the form. The buttons only hide the
 * dialog with a result, which buyOrBetLess turns into an action of the machine's view.
 */
#include "game/machine_view/InsufficientFundsPrompt.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/InsufficientFundsPostSpinEvent.h"
#include "game/machine_view/TopBarController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/dialogs/AfterDialog.h"

namespace Slots {

DESCRIBED(InsufficientFundsPrompt, Overlay);

void InsufficientFundsPrompt::OverlayAwake() {
    CloseButton->OnClick().Add(this, &InsufficientFundsPrompt::CloseButtonPressed);
    BuyButton->OnClick().Add(this, &InsufficientFundsPrompt::BuyButtonPressed);
    // Hidden if the content has no store view, because this button leads to the store.
    BuyButton->Host().SetActive(Engine::Content::HasTemplate("StoreViewController"));
}

void InsufficientFundsPrompt::Show() {
    const std::int64_t smallestBet =
        SlotsEngineGetCurrentGame() ? SlotsEngineCurrentGameGetMinBetAmount() : 0;
    // Without a machine the smallest bet is 0, which counts as payable and keeps the ordinary
    // texts. With a smallest bet of 50, a wallet of 30 brings up the lobby button instead.
    const bool canBetLess = smallestBet == 0 || TheGameState().w->CheckCoins(smallestBet);
    _betLessButton->SetActive(canBetLess);
    _lobbyButton->SetActive(!canBetLess);
    if (!canBetLess) {
        _titleText->SetText(_belowSmallestBetTitle);
        _descriptionText->SetText(Format(_belowSmallestBetText, smallestBet));
    }
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

static const AfterDialog<GameViewUIController, InsufficientFundsPrompt> buyOrBetLess(
    [](GameViewUIController& view, auto&, Overlay::OverlayResultButtonType button) {
        if (button == Overlay::Left) return view.LeaveView(true);
        if (button == Overlay::RightOrCenter) {
            GSStoreUtils::CheckForSpecialOffers(GSStoreUtils::RELATIVE_OFFER_TRIGGER_OUT_OF_COINS, {});
            view.TopBarController()->ShowStore(StoreEntryPoint::InsufficientCoins, StoreEntryType::Machine,
                                               UIAction::InsufficientCoins);
        }
        // Reached after closing and after the request to buy. Only a player who closes the prompt
        // and can't pay even the smallest bet is reported.
        if (TheGameState().w->CheckCoins(SlotsEngineCurrentGameGetMinBetAmount()))
            view.BottomBarController()->AutoAdjustBet();
        else if (button == Overlay::Close)
            InsufficientFundsPostSpinEvent::Report();
    });

}  // namespace Slots
