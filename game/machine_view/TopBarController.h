#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/object/Routine.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class ButtonDisableHandler;
class CoinsBarController;
class KeysController;
class NotificationButton;
class PlayerProfileIcon;
class ProgressiveJackpotController;
class RUrorBarController;
class VavurController;
class VavurNotification;
class XPBarController;
enum class StoreEntryPoint;
enum class StoreEntryType;
enum class UIAction;

// The bar at the top of the lobby and of every machine: coins, keys, level, and the ways to the store, the
// player's profile and the settings. A button whose screen the game does not have is not shown.
class TopBarController : public Engine::Component {
public:
    // ---- What it shows: whoever changes the player's balances calls these ----

    void UpdateBars();  // all of it
    void UpdateCoinsText();
    void UpdateRUrorText();
    void UpdateKeysText(const std::optional<std::string>& text = {});  // none: as many as the player has
    void UpdatePlayerProfile();
    void OnFacebookLoginPlayerDataUpdated() { UpdatePlayerProfile(); }
    void SetAnnuityPip(bool status);  // for the store's free coins; an annuity that is due lights it, too
    void CheckDailyChallenges();      // they open with a level

    // ---- What flies into it ----

    // Without a number as many as there may be, without a place from the bar's usual one.
    void AnimateCoins(std::optional<int> coins = {}, bool extendedAnimation = false,
                      std::string identifier = {}, const Engine::SceneObject* startLocation = nullptr);
    void UpdateCoinParticleStartTransform(const Engine::SceneObject& transform);  // the usual place
    void AnimateKeys(int numberOfKeys);
    // The player's first keys come with an explanation. False: there is none, and nobody will be called.
    bool ShowKeyFTUEAnimation(Engine::Image* keyImage, std::function<void()> ResetSpinButton);

    // ---- What its buttons do ----

    void EnableAllButtons(bool enabled);
    void ShowStore(StoreEntryPoint storeEntryPoint, StoreEntryType storeEntryType, UIAction uiAction);
    void BuyButtonPressed();
    void ShowDailyChallenges(bool sound, std::function<void()> onClosedCallback);
    void SettingsOverlayDisplay();
    void OnPlayerProfileButtonPressed();

    // ---- Above the dialogs, with a way back to where it was ----

    void ShowOverlay(std::function<void()> backAction = {});
    void HideOverlay();
    void UpdateLayer(const std::string& newLayer);

    // ---- Its parts ----

    Engine::Ref<Slots::PlayerProfileIcon> PlayerProfileButton() const { return _playerProfileButton; }
    Engine::Ref<ButtonDisableHandler> CoinTotalButton() const { return _coinTotalButton; }

    Engine::Ref<Slots::CoinsBarController> CoinsBarController;
    Engine::OptionalRef<Slots::XPBarController> XPBarController;
    Engine::OptionalRef<KeysController> KeysBarController;
    Engine::OptionalRef<RUrorBarController> RurorBarController;
    Engine::OptionalRef<Slots::VavurController> VavurController;
    Engine::OptionalRef<Slots::VavurNotification> VavurNotification;
    Engine::OptionalRef<NotificationButton> profileButton;  // in the lobby
    Engine::OptionalRef<Engine::Button> backButton;         // in machines
    Engine::OptionalRef<Engine::Button> dailyChallengesButton;
    Engine::OptionalRef<ProgressiveJackpotController> progressiveJackpotController;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDailyChallengesPressed();
    void OnDealPressed();
    void OnBackPressed();
    Engine::Routine WatchSale();
    void UpdateSaleBanner();
    void UpdateDeal();
    void ShowDeal(bool isShown);

    Engine::OptionalRef<PlayerProfileIcon> _playerProfileButton;
    Engine::OptionalRef<ButtonDisableHandler> buyButtonDisableHandler, dealButtonDisableHandler,
        _coinTotalButton;
    Engine::OptionalRef<Engine::SceneObject> SaleBannerContainer, AnnuityPip, DealButtonTextObject,
        KeysCounter;
    Engine::OptionalRef<Engine::Image> SaleBannerImage;
    Engine::OptionalRef<Engine::Label> KeysText, DealTimerText;
    std::string StartingLayer = "UIFront", NewLayer = "Overlay";
    AUTHORED(TopBarController, CoinsBarController, XPBarController, KeysBarController, RurorBarController,
             VavurController, VavurNotification, profileButton, backButton, dailyChallengesButton,
             progressiveJackpotController, _playerProfileButton, buyButtonDisableHandler,
             dealButtonDisableHandler, _coinTotalButton, SaleBannerContainer, SaleBannerImage, AnnuityPip,
             DealButtonTextObject, DealTimerText, KeysText, KeysCounter, StartingLayer, NewLayer, UpdateBars,
             BuyButtonPressed, SettingsOverlayDisplay, OnPlayerProfileButtonPressed,
             OnFacebookLoginPlayerDataUpdated)

    struct Home {
        Engine::Ref<Engine::SceneObject> parent;
        std::size_t siblingIndex;
        int layer;
    };
    std::optional<Home> _home;  // while it lies above the dialogs
    std::function<void()> _backAction;
    bool _hasStoreBonus = false;
    bool _animatingKey = false;  // one is on its way, and will be counted when it arrives
};

}  // namespace Slots
