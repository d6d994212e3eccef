/*
 * Runs the rewards store from opening to closing. Open resets the view and starts the search for a
 * location; OnLocationRetrieved then starts the request for offers, and BuildTiles waits for it
 * and fills the view. The current category decides between category tiles and offer tiles, so it
 * is set before ShowTiles is called. A copy of it in the game state lets the store return to the
 * same category. OnDisabled stops the search, and gives the top bar its lobby look back.
 */
#include "game/retention/rewards/store/RealWorldRewardsStoreContainer.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/facebook/Facebook.h"
#include "game/machine_view/TopBarController.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/store/RealWorldRewardsStoreTileFactory.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/badges/NotificationButton.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/ui/widgets/PlayerProfileIcon.h"
#include "services/device/DeviceSheet.h"

namespace Slots {

using RewardTools::PlaySound;
DESCRIBED(RealWorldRewardsStoreContainer, Engine::Component);

// ---- Opening and closing ----

void RealWorldRewardsStoreContainer::Open() {
    // A routine left from an earlier opening would otherwise go on and add its tiles to the new
    // content.
    _showing.Stop();
    _loadingIndicator->SetActive(false);
    ClearContent();
    // With the gate closed again, ShowTiles ignores requests until a new position has arrived.
    shownGeolocationReasonsPrompt = _hasPassedGate = false;
    PlaySound("rwr_store_opening01_begin_event");
    // An empty name opens the store with its categories, another one directly with the offers of
    // that category.
    SetCategory(TheGameState().RewardsStoreCategory);
    StartGate();
}

// The top bar may be created after the store has opened. Other screens that use it reset it to the lobby's
// look. So it is checked in every frame.
void RealWorldRewardsStoreContainer::OnFrame() {
    if (!_topBarController) {
        _topBarController = _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>();
        if (!_topBarController) return;
        // This runs once for each top bar found, because the reference is kept from here on.
        // Adding the listener in every frame would handle one tap many times.
        _topBarController->backButton->OnClick().Add(this, &RealWorldRewardsStoreContainer::OnBackClicked);
        _topBarController->UpdateCoinsText();
    }
    DressTopBar(true);
    if (OverlayManager::Instance()->TakeBackKey()) OnBackClicked();
}

void RealWorldRewardsStoreContainer::DressTopBar(bool isOpen) {
    _topBarController->backButton->Host().SetActive(isOpen);
    // The two profile elements are optional, while the back button has to exist when this method
    // is called.
    if (const auto& profile = _topBarController->profileButton) profile->Host().SetActive(!isOpen);
    if (const auto portrait = _topBarController->PlayerProfileButton())
        portrait->Host().Parent()->SetActive(!isOpen);  // hides its parent too, so that the bar leaves no gap
}

void RealWorldRewardsStoreContainer::OnDisabled() {
    CloseGate();
    // If the view closes before OnFrame has found the top bar, there is nothing to restore.
    if (_topBarController && _topBarController->backButton) {
        DressTopBar(false);
        // Without this, the next opening would add a second listener to the same button, and a
        // single tap would go back twice.
        _topBarController->backButton->OnClick().RemoveListenersOf(this);
    }
    // Makes OnFrame look for the bar and register again after the next opening.
    _topBarController = nullptr;
    if (_contentTransform)
        for (auto* tile : _contentTransform->GetAllInChildren<RewardTile>(true)) tile->Remove();
    // While a request to open the store is pending, the category is kept so that Open can show it.
    // In other cases the next visit starts with the categories.
    if (!TheGameState().GotoRewardsStore) TheGameState().RewardsStoreCategory.clear();
}

// ---- The tiles ----

void RealWorldRewardsStoreContainer::OnLocationRetrieved(float latitude, float longitude) {
    _hasPassedGate = true;
    // Starting the factory resets its result flags. It therefore comes before ShowTiles, which
    // would otherwise take the offers of an earlier request for the new ones.
    _factory->StartFactory(latitude, longitude);
    ShowTiles(false);
}

void RealWorldRewardsStoreContainer::ShowTiles(bool transitionIn) {
    if (!_hasPassedGate) return;
    _showing.Stop();
    // The quick transition needs offers that are already there. If the request is still running,
    // even a call with true takes the path that waits and checks for errors.
    _showing = StartRoutine(BuildTiles(transitionIn && _factory->TilesRetrieved()));
}

Engine::Routine RealWorldRewardsStoreContainer::BuildTiles(bool transitionIn) {
    ClearContent();
    if (transitionIn) {
        // Gives the old tiles time for their closing transition before new ones appear.
        co_await Engine::Seconds(0.3);
    } else {
        _loadingIndicator->SetActive(true);
        // The wait also ends when the request has failed, so the result is examined below.
        co_await _factory->WaitForTilesRetrieved();
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateRealWorldRewardStoreClickedEvent(
            RealWorldRewardUtils::IsLocationValid));
        _loadingIndicator->SetActive(false);
        if (ExplainEmptyStore()) co_return;
        if (!Facebook::Instance().UserLoggedIn()) Overlays::ShowFacebookLoginPromptRealWorldRewards();
    }
    if (_currentCategory.empty()) co_return _factory->BuildCategoryTiles(transitionIn);

    if (!transitionIn) {
        co_await Engine::Seconds(0.4);
        PlaySound("rwr_store_opening02_tiles_in_event");
    }
    _factory->BuildOfferTiles(_currentCategory, transitionIn);
    // Taking the id out of the game state makes the dialog open once, not again with each later
    // category. With no category open, the routine has returned above and the id stays for later.
    const std::string wanted = std::exchange(TheGameState().RewardsStoreItemId, "");
    if (!wanted.empty()) _factory->ShowOfferDialog(wanted);
}

// Returns false if the store is not empty.
bool RealWorldRewardsStoreContainer::ExplainEmptyStore() {
    // The network error is checked first, because the validity of the location says nothing about
    // a request that did not get through.
    if (_factory->TilesNetworkError()) {
        Overlays::ShowGenericePrompt("Error", "Unable to fetch store rewards");
        Leave();
        return true;
    }
    if (RealWorldRewardUtils::IsLocationValid) return false;
    Engine::LogWarning("Invalid Location");
    PlaySound("rwr_geo_window_bad_news_event");
    // Unlike the network error, this does not leave the store at once. The player leaves through
    // the button of the prompt or the back button.
    Overlays::ShowGenericePrompt("ERROR", "Spending Quay Bucks is not allowed in your geographic location.",
                                 "LEARN MORE", false, Tied(this, [this] {
                                     PlaySound("rwr_learn_more_button_event");
                                     StartRoutine(SlotsUtils::LoadHelpshift());
                                     Leave();
                                 }));
    return true;
}

void RealWorldRewardsStoreContainer::ClearContent() {
    // The tiles only begin to close here. OnDisabled removes them at once instead, without a
    // transition.
    for (auto* tile : _contentTransform->GetAllInChildren<RewardTile>()) tile->TransitionOut();
}

// ---- Into a category and out of it ----

void RealWorldRewardsStoreContainer::CategoryTileOnClick(const RealWorldRewardsCategoryTile& tile) {
    PlaySound("rwr_store_category_01tap_event");
    PlaySound("rwr_store_category_02opening_event");
    PlaySound("rwr_store_category_03tiles_appearing_event");
    SetCategory(tile.Info().Name);
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateRealWorldRewardCategoryClickedEvent(tile.Info()));
    ShowTiles(true);
}

void RealWorldRewardsStoreContainer::OnBackClicked() {
    // The button belongs to the screen above the lobby.
    if (OverlayManager::Instance()->ShowingOverlay() || Services::DeviceSheet::IsOpen()) return;
    PlaySound("rwr_store_back_button_event");
    // Back goes up one level: from offers to categories, and from categories out of the store.
    _currentCategory.empty() ? Leave() : ShowCategories();
}

void RealWorldRewardsStoreContainer::OnBreadcrumbClicked() {
    PlaySound("rwr_store_back_button_event");
    ShowCategories();
}

void RealWorldRewardsStoreContainer::ShowCategories() {
    // The categories are already shown, so a rebuild would only repeat their transition.
    if (_currentCategory.empty()) return;
    SetCategory({});
    ShowTiles(true);
}

void RealWorldRewardsStoreContainer::SetCategory(std::string name) {
    // The view's own copy is assigned first and the game state then copies it, so both hold the
    // same name. Change the category only through this method, or the heading and the next opening
    // will disagree with the tiles.
    TheGameState().RewardsStoreCategory = _currentCategory = std::move(name);
    _storeCategoryText->SetText(_currentCategory);
    _storeCategoryText->Host().SetActive(!_currentCategory.empty());
}

}  // namespace Slots
