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

// The bar at the top of the lobby and of every machine. It shows coins, keys and level, and has buttons for
// the store, the player's profile and the settings. Buttons for screens that the game does not have are
// hidden.
class TopBarController : public Engine::Component {
public:
    // ---- Display; call these after a change of the player's balances ----

    void UpdateBars();  // updates everything
    void UpdateCoinsText();
    void UpdateRUrorText();
    // Shows the player's number of keys if there is no text.
    void UpdateKeysText(const std::optional<std::string>& text = {});
    void UpdatePlayerProfile();
    void OnFacebookLoginPlayerDataUpdated() { UpdatePlayerProfile(); }
    // Marks free coins in the store; an annuity that is due has the same mark.
    void SetAnnuityPip(bool status);
    void CheckDailyChallenges();  // the challenges are unlocked at a certain level

    // ---- Flying coins and keys ----

    // Without a number, as many coins fly as possible; without a location, they start at the bar's usual
    // place.
    void AnimateCoins(std::optional<int> coins = {}, bool extendedAnimation = false,
                      std::string identifier = {}, const Engine::SceneObject* startLocation = nullptr);
    void UpdateCoinParticleStartTransform(const Engine::SceneObject& transform);  // sets the usual place
    void AnimateKeys(int numberOfKeys);
    // Explains the player's first keys. Returns false if there is nothing to explain; the function is then
    // never called.
    bool ShowKeyFTUEAnimation(Engine::Image* keyImage, std::function<void()> ResetSpinButton);

    // ---- Buttons ----

    void EnableAllButtons(bool enabled);
    void ShowStore(StoreEntryPoint storeEntryPoint, StoreEntryType storeEntryType, UIAction uiAction);
    void BuyButtonPressed();
    void ShowDailyChallenges(bool sound, std::function<void()> onClosedCallback);
    void SettingsOverlayDisplay();
    void OnPlayerProfileButtonPressed();

    // ---- Moves the bar in front of the dialogs, and back to its old place ----

    void ShowOverlay(std::function<void()> backAction = {});
    void HideOverlay();
    void UpdateLayer(const std::string& newLayer);

    // ---- The parts of the bar ----

    Engine::Ref<Slots::PlayerProfileIcon> PlayerProfileButton() const { return _playerProfileButton; }
    Engine::Ref<ButtonDisableHandler> CoinTotalButton() const { return _coinTotalButton; }

    Engine::Ref<Slots::CoinsBarController> CoinsBarController;
    Engine::OptionalRef<Slots::XPBarController> XPBarController;
    Engine::OptionalRef<KeysController> KeysBarController;
    Engine::OptionalRef<RUrorBarController> RurorBarController;
    Engine::OptionalRef<Slots::VavurController> VavurController;
    Engine::OptionalRef<Slots::VavurNotification> VavurNotification;
    Engine::OptionalRef<NotificationButton> profileButton;  // only in the lobby
    Engine::OptionalRef<Engine::Button> backButton;         // only in machines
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
    Engine::OptionalRef<Engine::SceneObject> SaleBannerContainer, AnnuityPip, ChallengesPip,
        DealButtonTextObject, KeysCounter;
    Engine::OptionalRef<Engine::Image> SaleBannerImage;
    Engine::OptionalRef<Engine::Label> KeysText, DealTimerText;
    std::string StartingLayer = "UIFront", NewLayer = "Overlay";
    AUTHORED(TopBarController, CoinsBarController, XPBarController, KeysBarController, RurorBarController,
             VavurController, VavurNotification, profileButton, backButton, dailyChallengesButton,
             progressiveJackpotController, _playerProfileButton, buyButtonDisableHandler,
             dealButtonDisableHandler, _coinTotalButton, SaleBannerContainer, SaleBannerImage, AnnuityPip,
             ChallengesPip, DealButtonTextObject, DealTimerText, KeysText, KeysCounter, StartingLayer,
             NewLayer, UpdateBars, BuyButtonPressed, SettingsOverlayDisplay, OnPlayerProfileButtonPressed,
             OnFacebookLoginPlayerDataUpdated)

    struct Home {
        Engine::Ref<Engine::SceneObject> parent;
        std::size_t siblingIndex;
        int layer;
    };
    std::optional<Home> _home;  // the usual place, saved while the bar is in front of the dialogs
    std::function<void()> _backAction;
    bool _hasStoreBonus = false;
    bool _animatingKey = false;  // a key is flying, and will be counted when it arrives
};

}  // namespace Slots
