#pragma once

#include <functional>
#include <optional>

#include "engine/object/Event.h"
#include "game/state/GameLocation.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Animator;
class Button;
class Label;
struct StateInfo;
}  // namespace Engine

namespace Slots {

class AudioEventSet;
struct PurchaseReceipt;
struct SpecialPurchase;

// Sells what the vault holds. Its coins are in the wallet with the receipt; the three knocks that break it
// open are for the joy of it, and the coins fly when the dialog closes.
class VavurPrompt : public Overlay {
public:
    enum class State { ReadyForPurchase, WaitingForIAP, Tap1, Tap2, Tap3, Purchase };

    // `onPurchased` comes with the last knock.
    void Show(std::function<void()> onFinished, std::function<void()> onPurchased, UIAction uiAction);

    std::optional<std::int64_t> BoughtVavurCoins;  // with the league's bonus

    bool IsShowing() const override { return !_isClosing; }
    bool blockSoftBackButton() const override { return true; }  // it leaves in its own way
    void OverlayAwake() override;
    void OverlayUpdate() override;
    void OnDestroyed() override;

private:
    void ShowPrice();
    void Buy();
    void TakeReceipt(const SpecialPurchase& purchase, const PurchaseReceipt& receipt);
    void Tap();
    void Collect();
    void CloseDialog();
    void OnState(const Engine::StateInfo& entered);
    Engine::Routine PauseMusicSoon();

    void PlayVaultAudioOneShot(std::string name);
    void PlayVaultAudioLooped(std::string name);
    void StopVaultLoopingAudio(std::string name);

    Engine::Ref<Engine::Animator> Animator;
    std::shared_ptr<AudioEventSet> aes;
    Engine::Ref<Engine::Button> CloseButton, BuyButton, PurchaseCloseButton, EggButton;
    Engine::Ref<Engine::Label> ValueText, BodyText, PurchaseInfoText, PurchaseValueText;
    Engine::OptionalRef<Engine::SceneObject> _leaguesBannerObject;
    Engine::Event<std::int64_t> _rewardSubtotalEvent, _rewardTotalEvent;
    Engine::Event<> _purchaseTotalEvent;
    AUTHORED(VavurPrompt, Animator, aes, CloseButton, BuyButton, PurchaseCloseButton, EggButton, ValueText,
             BodyText, PurchaseInfoText, PurchaseValueText, _leaguesBannerObject, _rewardSubtotalEvent,
             _rewardTotalEvent, _purchaseTotalEvent, Show, PlayVaultAudioOneShot, PlayVaultAudioLooped,
             StopVaultLoopingAudio)

    std::function<void()> finished, purchased;
    State state = State::ReadyForPurchase;
    GameLocation _startingLocation{};
    std::string _loop;  // the sound that goes on
    bool _isClosing = false, _hasPausedMusic = false;
};

}  // namespace Slots
