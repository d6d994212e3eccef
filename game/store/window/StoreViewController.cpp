/*
 * Opens the store over the present screen, fills it, sells from it and closes it again. Show
 * listens to the two data sources and starts Load, which waits for both and then builds the window
 * or gives up. The overlay appears with the first successful build, and later refreshes rebuild
 * its pieces in place. A purchase goes out at once or, when the stored league end has passed,
 * after a fresh look at the account. Refreshes and failures that come after closing stop at
 * hasLeft.
 */
#include "game/store/window/StoreViewController.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/analytics/IAPAction.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/store/CustomizeStore.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/store/window/StoreBuilding.h"
#include "game/store/window/StoreCellBuilding.h"
#include "game/store/window/StoreLeagueBonus.h"
#include "game/store/window/StoreProductDisplay.h"
#include "game/store/window/StoreSaleTimer.h"
#include "game/store/window/StoreSounds.h"
#include "game/store/window/StoreWindowSetup.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/backend/client/GSData.h"

namespace Slots {

DESCRIBED(StoreViewController, Overlay);

static IStoreInformation& TheLayout() { return ExternalDataRepository::Instance().StoreInformation(); }

// ---- Opening ----

void StoreViewController::Show(UIAction uiAction, Engine::Ref<TopBarController> topBar) {
    topBarController = topBar;
    if (topBarController) topBarController->CoinsBarController->SetOverlayMode(true);
    backButton->OnClick().Add(this, &StoreViewController::BackButtonPressed);
    AddOverlayAnimation(nullptr, darkBackdrop);

    // Has to be read before the location changes, or closing would lead back to the store instead
    // of the place the player came from.
    _lastLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(GameLocation::Store, uiAction);

    // Both listeners are added before anything is requested, so that an answer that comes at once
    // is heard too.
    StoreData::Instance().StoreUpdated.Add(this, &StoreViewController::StoreUpdated);
    TheLayout().OnStoreComplete.Add(this, [this] { _hasLayout = true; });
    UpdateStoreIfRequired();
    RefreshStoreCells();
}

// Fetches the products again only if there are none, the sale has started or ended, or the league
// has changed. A change from "A" to "B" counts, but one from an empty StoreLastLeague to "B" does
// not, as there is nothing to compare with.
void StoreViewController::UpdateStoreIfRequired() {
    GameState& state = TheGameState();
    StoreData& store = StoreData::Instance();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto league = player ? player->LeagueData : nullptr;
    const bool isLeagueNew =
        league && !state.StoreLastLeague.empty() && league->LBShortCode != state.StoreLastLeague;
    if (league) state.StoreLastLeague = league->LBShortCode;

    const bool isSaleNew = store.StoreConfig().IsSaleRunning() != state.StoreWasRunningSale;
    if (!store.SlotsProducts().empty() && !isSaleNew && !isLeagueNew) return;
    state.StoreWasRunningSale = TheLayout().IsSaleRunning();
    store.UpdateStore();
}

void StoreViewController::RefreshStoreCells() {
    if (hasLeft) return;
    // Ends a load that is still waiting, so that two loads can't both build the cells.
    _loading.Stop();
    _loading = StartRoutine(Load());
}

// Shows the loading indicator only while the store opens. Later a purchase may have shown it already, and
// hides it itself.
Engine::Routine StoreViewController::Load() {
    const bool isOpening = !_isShown;
    if (isOpening) Overlays::ShowLoadingIndicatorOverlay();
    // Cleared before the request, so that an earlier layout doesn't count for this one. If it is
    // still false after the wait, OnStoreComplete has not fired and the load gives up.
    _hasLayout = false;
    TheLayout().RefreshStoreInformation();
    co_await Engine::While([] { return TheLayout().IsUpdating() || StoreData::Instance().UpdatingStore(); });
    if (isOpening) Overlays::HideLoadingIndicatorOverlay();

    if (!_hasLayout || TheLayout().Products().empty() || StoreData::Instance().SlotsProducts().empty())
        GiveUp();
    else if (!_hasFailed)
        ConstructStoreDisplay();
}

// Success needs no step here, since Load polls UpdatingStore and goes on by itself. A failure ends
// that wait early.
void StoreViewController::StoreUpdated(bool success) {
    if (!success) GiveUp();
}

void StoreViewController::GiveUp() {
    // Load and StoreUpdated can both report a failure, but only the first report shows the prompt.
    if (hasLeft || std::exchange(_hasFailed, true)) return;
    _loading.Stop();  // the layout may still be awaited
    if (!_isShown) Overlays::HideLoadingIndicatorOverlay();
    Overlays::ShowNoProductsErrorPrompt({}, nullptr);
    // Closes the store after the prompt. The prompt's own callback would not do, because the back key does
    // not call it.
    StartRoutine([](Engine::Ref<StoreViewController> store, Engine::Ref<Overlay> prompt) -> Engine::Routine {
        // If the top overlay is the store itself, there is no prompt to wait for. Without the
        // second test the routine would then wait for the store's own end.
        co_await Engine::While([store, prompt] { return prompt && prompt.Get() != store.Get(); });
        store->HidePrompt(true);
    }(this, OverlayManager::Instance()->TopOverlay()));
}

void StoreViewController::ConstructStoreDisplay() {
    const IStoreInformation& layout = TheLayout();
    windowSetup->CleanupCells();
    const auto window = layout.CustomizeWindow();
    StandardStoreBuilding(*windowSetup).OrderStoreWindow(window ? *window : CustomizeStoreWindow());
    windowSetup->SetStoreTitle(layout.StoreTitle());

    for (const auto& product : layout.Products())
        if (product) StandardStoreCellBuilding().OrderStoreCell(*product, windowSetup->CellsParent());
    if (const auto bonus = layout.StoreBonusCollect())
        StandardStoreCellBuilding().OrderStoreCell(*bonus, windowSetup->BottomParent());

    if (annuityStoreOffer) annuityStoreOffer->SetActive(true);
    if (auto* timer = GetInChildren<StoreSaleTimer>()) timer->OnStoreComplete();
    if (auto* badge = GetInChildren<StoreLeagueBonus>(true)) badge->Refresh();
    // Opens the overlay only the first time; after a refresh it is already open.
    if (!std::exchange(_isShown, true)) ShowPrompt();
}

// ---- Buying ----

void StoreViewController::ProcessPurchase(const std::string& shortCode, const Engine::SceneObject* cellGO,
                                          Finished callback) {
    if (const auto* display = cellGO ? cellGO->Get<StoreProductDisplay>() : nullptr)
        StoreData::Instance().CurrentSprite = display->BundleImage();
    if (ServerDateTime::Instance().Now() <= TheGameState().LeagueEndTime)
        return HandlePurchaseCell(shortCode, callback);

    // The league's week may have ended, and with it the bonus that the cells show.
    Overlays::ShowLoadingIndicatorOverlay();
    // The benefit is captured before the answer can change it. The reference to the store is
    // tested in the answer, because the window may be gone by then.
    GSPlayerStateUtils::GetPlayerState([store = Engine::Ref(this), shown = StoreLeagueBonus::Benefit(),
                                        shortCode, callback](const Services::GSData& account) {
        if (account) GSPlayerStateUtils::UpdatePlayerState(account);
        if (account && store && StoreLeagueBonus::Benefit() == shown)
            return HandlePurchaseCell(shortCode, callback);

        // Reached if the account didn't come, the benefit has changed or the store is gone. The
        // error prompt needs a store that is still there, and new cells need the account as well.
        // The callback hears of the refusal in each case.
        Overlays::HideLoadingIndicatorOverlay();
        StoreData::Instance().CurrentSprite = nullptr;
        if (store) Overlays::ShowAppStoreErrorPrompt({}, nullptr);
        if (store && account) {
            // The update starts before the refresh, because the new load waits only for an update
            // that it finds under way.
            StoreData::Instance().UpdateStore();
            store->RefreshStoreCells();
        }
        if (callback) callback(false);
    });
}

void StoreViewController::HandlePurchaseCell(const std::string& shortCode, Finished callback) {
    PlayStoreSound("button_press_event");
    DeepLinkActionManager::MakePurchase(shortCode, IAPEntryPoint::Store, std::move(callback));
}

void StoreViewController::LeagueBadgeSoundTrigger() { windowSetup->LeagueBadgeSoundTrigger(); }

// ---- Closing ----

void StoreViewController::OverlayUpdate() {
    if (IsShowing() && TakeBackKey()) BackButtonPressed();
}

void StoreViewController::BackButtonPressed() {
    if (hasLeft) return;
    PlayStoreSound("button_press_event");
    HidePrompt(false);
}

void StoreViewController::HidePrompt(bool forceClose) {
    SendTo(onCloseStoreEvent);
    if (std::exchange(hasLeft, true)) return;
    // A load that is still waiting would otherwise build the store after the player has left it.
    _loading.Stop();

    GameState& state = TheGameState();
    // UpdateStoreIfRequired compares this at the next opening. The sale's end is overwritten only
    // while a sale runs, so the last one stays known.
    state.StoreWasRunningSale = TheLayout().IsSaleRunning();
    if (state.StoreWasRunningSale) state.StoreLastSaleEnd = TheLayout().GetSaleTimerEnd();
    state.ChangeLocation(_lastLocation, UIAction::Unknown);
    PlayStoreSound("minmax_07_down_fast_event");
    Overlay::HidePrompt(Close, forceClose, true, false);
}

// Needed here as well, because the store can be removed without being closed.
void StoreViewController::OnDestroyed() {
    if (topBarController) topBarController->CoinsBarController->SetOverlayMode(false);
}

// ---- After the store has closed above a machine ----

static const AfterDialog<GameViewUIController, StoreViewController> backInTheMachine([](auto&, auto&, auto) {
    constexpr double kThreshold = 86400;
    GameState& state = TheGameState();
    state.ChangeLocation(GameLocation::GameView, UIAction::Unknown);
    const bool cameWithoutCoins =
        state.StoreEntryPoint == boost::describe::enum_to_string(StoreEntryPoint::InsufficientCoins, "");
    // The exchange stands first so that the flag is cleared on every return to the machine. With
    // the tests swapped, a purchase after another entry point would leave it set and suppress the
    // check on a later return.
    if (!std::exchange(state.JustMadePurchase, false) && cameWithoutCoins)
        state.CheckActionReady("Insufficient_Coins_Facebook_Prompt_Key", kThreshold);
});

}  // namespace Slots
