/*
 * Keeps the top bar in step with balances, offers and sales, and turns taps into sounds and
 * overlays. `OnCreated` hides what is not known yet; `OnStarted` decides which buttons are
 * visible, connects them and fills in the values. From then on `OnFrame` polls the pips and the
 * deal, and `WatchSale` follows the sale once a second. `_animatingKey` freezes the number of keys
 * while a key flies. `_home` has a value exactly while the bar is in front of the dialogs, from
 * `ShowOverlay` to `HideOverlay`.
 */
#include "game/machine_view/TopBarController.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/backend/data_retrieval/SpecialOfferManager.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSAnnuityUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/core/objects/ObjectTools.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/KeysController.h"
#include "game/machine_view/VavurController.h"
#include "game/machine_view/XPBarController.h"
#include "game/machine_view/rewards/RUrorBarController.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/UIAction.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/AnnuityData.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/state/rewards/KeyConfig.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/state/social/TabType.h"
#include "game/state/store/CustomizeStore.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/badges/NotificationButton.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalComponent.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"
#include "game/ui/widgets/PlayerProfileIcon.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;

DESCRIBED(TopBarController, Component);

// Accepts null, so that callers can pass optional parts of the bar without a check.
static void Show(const Component* part, bool isShown) {
    if (part) part->Host().SetActive(isShown);
}
static void Play(const char* sound) { AudioManager::Instance()->TriggerOneShot(sound); }

// Gives 0 as long as there is no player state. A result other than 0 therefore proves that the
// player exists, which `ShowKeyFTUEAnimation` relies on.
static std::int64_t PlayersKeys() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->Keys : 0;
}
// True if the config names a level that brings keys. Without a config the answer is false.
static bool LevelsBringKeys() {
    const auto keys = GlobalData::Instance()->GetData<KeyConfig>(GlobalData::s_KeyConfig);
    return keys && keys->GetNextLevelForKeys(0) > 0;
}

// ---- Set-up ----

void TopBarController::OnCreated() {
    if (auto* others = Get<RetrievalComponent>()) others->AddComponentToBeRetrievedByObject(*this);
    AudioManager::Instance()->LoadAudioEventSet(BundleManager::Instance()->LoadAsset<AudioEventSet>(
        SlotsUtils::AUDIOALL_BUNDLE, "Audio/AES_0_Store"));
    SetAnnuityPip(false);
    if (AnnuityPip) GSAnnuityUtils::GetAnnuityData({});
    // The deal stays hidden until `UpdateDeal` finds an active offer.
    ShowDeal(false);
}

void TopBarController::OnStarted() {
    const bool isInLobby = TheGameState().InLobbyScene();
    // A button is shown only if the content has the screen that it opens.
    const auto has = [](const char* screen) { return Engine::Content::HasTemplate(screen); };
    Show(backButton, !isInLobby);
    Show(profileButton, isInLobby && has("PlayerProfileController"));
    Show(buyButtonDisableHandler, has("StoreViewController"));
    Show(CoinsBarController->StoreButton(), has("StoreViewController"));

    // Skips buttons that this bar does not have, so each optional button can be passed on as it
    // is.
    const auto listen = [this](Engine::Button* button, void (TopBarController::*operation)()) {
        if (button) button->OnClick().Add(this, operation);
    };
    listen(buyButtonDisableHandler ? buyButtonDisableHandler->Button() : nullptr,
           &TopBarController::BuyButtonPressed);
    listen(CoinsBarController->StoreButton(), &TopBarController::BuyButtonPressed);
    listen(_playerProfileButton ? _playerProfileButton->SelectButton() : nullptr,
           &TopBarController::OnPlayerProfileButtonPressed);
    listen(dailyChallengesButton, &TopBarController::OnDailyChallengesPressed);
    listen(dealButtonDisableHandler ? dealButtonDisableHandler->Button() : nullptr,
           &TopBarController::OnDealPressed);
    listen(backButton, &TopBarController::OnBackPressed);

    // A player without keys still sees the counter if some level will bring keys. Otherwise it
    // would only show a useless 0.
    if (KeysCounter) KeysCounter->SetActive(PlayersKeys() > 0 || LevelsBringKeys());
    CheckDailyChallenges();
    UpdatePlayerProfile();
    UpdateBars();
    UpdateKeysText();
    if (SaleBannerContainer) StartRoutine(WatchSale());
}

// ---- Display ----

void TopBarController::UpdateBars() {
    UpdateCoinsText();
    if (XPBarController) {
        XPBarController->UpdateXPBar(TheGameState().PercentToNextLevel());
        XPBarController->UpdateLevelText(TheGameState().Level());
    }
    UpdateSaleBanner();
}

void TopBarController::UpdateCoinsText() {
    CoinsBarController->SetCoinsText();
    UpdateRUrorText();
}

void TopBarController::UpdateRUrorText() {
    if (RurorBarController) RurorBarController->SetRUrorText();
}

// Does nothing while a key is flying, so the new number cannot appear before the key arrives. The
// end of the animation clears the flag and calls this again.
void TopBarController::UpdateKeysText(const std::optional<std::string>& text) {
    if (KeysText && !_animatingKey) KeysText->SetText(text ? *text : std::to_string(PlayersKeys()));
}

void TopBarController::UpdatePlayerProfile() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Without a button there is no place for the avatar, and without a player there is no id to
    // ask for.
    if (!_playerProfileButton || !player) return;
    ExternalDataRepository::Instance().SocialAccess().GetPlayerProfile(
        player->userId, Tied(this, [this](std::shared_ptr<PlayerProfileData> profile) {
            // Without a profile card only the icon is reset; the ring and the bars stay as they
            // are.
            if (!profile || !profile->PlayerProfileCard)
                return _playerProfileButton->SetPlayerAvatarIcon("");  // the default one
            _playerProfileButton->SetPlayerAvatarIcon(profile->PlayerProfileCard->AvatarURL);
            _playerProfileButton->SetPlayerAvatarRing(*profile->PlayerProfileCard);
            UpdateBars();
        }));
}

void TopBarController::SetAnnuityPip(bool status) {
    _hasStoreBonus = status;
    if (AnnuityPip) AnnuityPip->SetActive(status);
}

void TopBarController::CheckDailyChallenges() {
    const auto* challenges = TheGameState().GetDailyChallengesConfig();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Only ever shows the button, and never hides it. With an unlock level of 5, a player at level
    // 5 already gets it.
    if (challenges && challenges->enabled && player && player->Level >= challenges->unlockLevel)
        Show(dailyChallengesButton, true);
}

// Checks every second whether the store has begun or ended a sale.
Engine::Routine TopBarController::WatchSale() {
    // The first check comes before the first wait, so a sale that is already running shows up at
    // once. If none is running, `ShowSaleBanner` is not touched, because `wasRunning` begins as
    // false.
    for (bool wasRunning = false;; co_await Engine::Seconds(1)) {
        const StoreConfig& store = StoreData::Instance().StoreConfig();
        const bool isRunning = store.IsSaleRunning();
        // `std::exchange` stores the new state and returns the old one. When a sale begins, false
        // meets true and the banner is updated; a second later true meets true and the loop just
        // waits again.
        if (std::exchange(wasRunning, isRunning) == isRunning) continue;
        // A running sale does not need to have a banner; the store's config decides. The end of
        // the sale always clears the flag.
        TheGameState().ShowSaleBanner = isRunning && store.ShowSaleBanner;
        UpdateSaleBanner();
    }
}

void TopBarController::UpdateSaleBanner() {
    if (SaleBannerContainer) SaleBannerContainer->SetActive(TheGameState().ShowSaleBanner);
    Show(SaleBannerImage, TheGameState().ShowSaleBanner);
}

// ---- Each frame ----

void TopBarController::OnFrame() {
    // The scene of the bar was unloaded while the bar was in front of the dialogs.
    if (_home && !_home->parent) Engine::Destroy(&Host());
    if (AnnuityPip) {
        _hasStoreBonus = ExternalDataRepository::Instance().StoreInformation().HasStoreBonus();
        const auto& annuity = TheGameState().AnnuityDataContainer;
        const auto* current = annuity ? annuity->currentAnnuityData.get() : nullptr;
        // One mark serves two reasons: a bonus in the store, or an annuity that can be collected
        // from this moment on. Without annuity data only the bonus counts.
        AnnuityPip->SetActive(_hasStoreBonus ||
                              (current && ServerDateTime::Instance().Now() >= current->nextCollectTime));
    }
    if (ChallengesPip)
        ChallengesPip->SetActive(
            ExternalDataRepository::Instance().LobbyInformation().DailyChallengeHasPip());
    if (dealButtonDisableHandler) UpdateDeal();
    // Outside a machine the number simply follows the player's state. In a machine it keeps its
    // old value until somebody updates it, and `ShowKeyFTUEAnimation` needs that difference to
    // notice a new key.
    if (!GameViewUIController::Instance()) UpdateKeysText();
}

void TopBarController::ShowDeal(bool isShown) {
    Show(dealButtonDisableHandler, isShown);
    if (DealButtonTextObject) DealButtonTextObject->SetActive(isShown);
}

// Runs in each frame. Without an active offer it asks the manager for one and leaves the display
// alone; with one it shows the button and counts down to the end of the offer.
void TopBarController::UpdateDeal() {
    SpecialOfferManager& offers = *SpecialOfferManager::Instance();
    if (!offers.activeOffer) return offers.GetSpecialOffer();
    ShowDeal(true);
    // A default `Instant` stands for an offer without an end. Its timer is hidden, and it never
    // expires here.
    const bool hasEnd = offers.activeOffer->endTime != Engine::Instant();
    Show(DealTimerText, hasEnd);
    if (!hasEnd) return;

    // Uses the server's time, so the player's clock has no influence. An offer that ends at
    // 12:00:00 shows "00:01:30" at 11:58:30. At zero or below the text is fixed, so no negative
    // time appears.
    const auto left = offers.activeOffer->endTime - ServerDateTime::Instance().Now();
    const bool isOver = left <= Engine::TimeSpan(0);
    if (DealTimerText) DealTimerText->SetText(isOver ? "00:00:00" : ToText(left, "hh:mm:ss"));
    if (!isOver) return;
    // Dropping the offer makes the next frame ask for a new one.
    offers.activeOffer = nullptr;
    ShowDeal(false);
}

// ---- Flying coins and keys ----

void TopBarController::AnimateCoins(std::optional<int> coins, bool extendedAnimation, std::string identifier,
                                    const SceneObject* startLocation) {
    // With a start location, only the number is used from the other arguments; `extendedAnimation`
    // and `identifier` apply only to the bar's usual start.
    const int number = coins.value_or(CoinsBarController->MaxParticles());
    if (startLocation)
        CoinsBarController->AnimateEarningCoinsFromExternal(startLocation, nullptr, 0, 1, {}, number);
    else
        CoinsBarController->AnimateCoins(number, extendedAnimation, std::move(identifier));
}

void TopBarController::UpdateCoinParticleStartTransform(const SceneObject& transform) {
    CoinsBarController->ParticleAnimateCoins().SetStartRect(transform);
}

void TopBarController::AnimateKeys(int numberOfKeys) { KeysBarController->AnimateKeysIn(numberOfKeys); }

// The text on the bar tells whether there is news: if it already shows the player's number of
// keys, nothing happens. The animation is only for the first or second key while a single machine
// is unlocked. In other cases the number is just updated, and the caller has to go on by itself
// because the result is false.
bool TopBarController::ShowKeyFTUEAnimation(Engine::Image* keyImage, std::function<void()> ResetSpinButton) {
    const std::int64_t keys = PlayersKeys();
    if (!KeysText || KeysText->Text() == std::to_string(keys)) return false;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // `player` is not null at the second condition, because it is reached only with 1 or 2 keys.
    if ((keys != 1 && keys != 2) || player->CountUnlockedMachines() != 1) {
        KeysText->SetText(std::to_string(keys));
        return false;
    }
    if (const auto machine = GameViewUIController::Instance()) {
        // Stops spinning for the time of the animation, by hand and automatically.
        // `ResetSpinButton` is the caller's way to undo this.
        machine->BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
        machine->BottomBarController()->SetSpinButtonEnabled(false);
        machine->SetAutoSpin(false);
    }
    // Set before the animation begins, so that `UpdateKeysText` keeps the old number until the key
    // arrives.
    _animatingKey = true;
    keyImage->SetEnabled(false);
    const auto finished = [this, ResetSpinButton] {
        _animatingKey = false;
        UpdateKeysText();
        // With two keys a prompt follows and takes over `ResetSpinButton`, so it must not be
        // called here as well. With one key the function is called directly, if there is one.
        if (PlayersKeys() == 2)
            Overlays::ShowKeyFTUEPrompt(ResetSpinButton, backButton ? &backButton->Host() : nullptr);
        else if (ResetSpinButton)
            ResetSpinButton();
    };
    Overlays::ShowLevelUpKeyAnim(&keyImage->Host(), &KeysText->Host(), Tied(this, finished), keys == 1);
    return true;
}

// ---- Buttons ----

void TopBarController::EnableAllButtons(bool enabled) {
    // Takes null for parts that the bar lacks or that have no `ButtonDisableHandler`.
    const auto enable = [enabled](ButtonDisableHandler* button) {
        if (button) button->SetButtonEnabled(enabled);
    };
    enable(buyButtonDisableHandler);
    enable(_coinTotalButton);
    enable(dealButtonDisableHandler);
    enable(RurorBarController ? RurorBarController->Get<ButtonDisableHandler>() : nullptr);
    enable(_playerProfileButton ? _playerProfileButton->Get<ButtonDisableHandler>() : nullptr);
    if (const auto store = CoinsBarController->StoreButton()) enable(store->Get<ButtonDisableHandler>());
    enable(backButton ? backButton->Get<ButtonDisableHandler>() : nullptr);
    enable(dailyChallengesButton ? dailyChallengesButton->Get<ButtonDisableHandler>() : nullptr);
    if (VavurController) VavurController->Button->SetEnabled(enabled);
}

void TopBarController::ShowStore(StoreEntryPoint storeEntryPoint, StoreEntryType storeEntryType,
                                 UIAction uiAction) {
    Overlays::ShowStoreView(this, storeEntryPoint, storeEntryType, uiAction);
}
void TopBarController::BuyButtonPressed() {
    Play("store_buy_general_event");
    ShowStore(StoreEntryPoint::BuyButton,
              TheGameState().InLobbyScene() ? StoreEntryType::Lobby : StoreEntryType::Machine,
              UIAction::TopBar);
}

void TopBarController::ShowDailyChallenges(bool sound, std::function<void()> onClosedCallback) {
    Overlays::ShowDailyChallengesView(sound, std::move(onClosedCallback), TabType::DailyChallenge);
}
void TopBarController::OnDailyChallengesPressed() {
    const auto leagues = LeaguesSettings::Instance();
    // Without an unlocked league the tap has no effect.
    if (leagues && leagues->LeagueEnabledAndUnlocked()) Overlays::ShowDailyChallengesView();
}

void TopBarController::OnDealPressed() {
    Play("store_special_offer_buy_event");
    // `UpdateDeal` may have dropped the offer by now. Then there is no event to send, and only the
    // sound is played.
    if (const auto& offer = SpecialOfferManager::Instance()->activeOffer)
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent(offer->eventName)
                                          .AddParameter("endTime", ToText(offer->endTime, "o")));
}

void TopBarController::SettingsOverlayDisplay() {
    // An overlay that is in the way blocks the settings, and the tap then makes no sound either.
    if (const auto top = OverlayManager::Instance()->TopOverlay(); top && !top->IsInNobodysWay()) return;
    Play("button_press_event");
    Overlays::ShowSettingsView(GameLocation::SettingsOptions, UIAction::Button);
}

void TopBarController::OnPlayerProfileButtonPressed() {
    Overlays::ShowPlayerProfileOverlay(SlotsGSPlayerState::CurPlayerState);
}

void TopBarController::OnBackPressed() {
    // Calls a copy, because the action may call `HideOverlay`, which clears `_backAction`. Without
    // the copy, the function would be destroyed while it is still running.
    if (const auto action = _backAction) action();
}

// ---- In front of dialogs ----

void TopBarController::ShowOverlay(std::function<void()> backAction) {
    // Saves the place only on the first call. A second call finds the bar already among the
    // overlays, and saving that place would lose the real one. The back action is replaced each
    // time.
    if (!_home) _home = {Host().Holder(), Host().SiblingIndex(), Host().Layer()};
    _backAction = std::move(backAction);
    Host().SetParent(OverlayManager::Instance()->Views());
    Host().SetAsLastSibling();
    Host().place.z = 0;
    // The lobby normally hides the back button, but in front of a dialog it is needed.
    // `HideOverlay` hides it again; in machines it is visible anyway.
    if (TheGameState().InLobbyScene()) Show(backButton, true);
    UpdateLayer(NewLayer);
}

void TopBarController::HideOverlay() {
    if (!_home) return;
    // Takes the saved place and empties `_home` in one step, so another call returns early and
    // `OnFrame` stops watching the old parent.
    const Home home = *std::exchange(_home, std::nullopt);
    _backAction = nullptr;
    Host().SetParent(home.parent);
    // The index refers to the children of the old parent, so the bar has to be back under it
    // first.
    Host().SetSiblingIndex(home.siblingIndex);
    if (TheGameState().InLobbyScene()) Show(backButton, false);
    UpdateLayer(StartingLayer);
    // Has to come after `UpdateLayer`, which puts the bar itself on `StartingLayer` too. The bar
    // gets its saved layer back, while its children stay on `StartingLayer`.
    Host().SetLayer(home.layer);
}

// Uses one name for two settings: the layer of the objects, and the sorting layer of the renderers
// and canvases below the bar. The name must therefore exist as both.
void TopBarController::UpdateLayer(const std::string& newLayer) {
    GameUtils::SetLayerRecursively(&Host(), newLayer);
    for (auto* renderer : Host().GetAllInChildren<Engine::RendererComponent>(true))
        renderer->SetSortingLayerName(newLayer);
    for (auto* canvas : Host().GetAllInChildren<Engine::Canvas>(true)) canvas->SetSortingLayerName(newLayer);
}

}  // namespace Slots
