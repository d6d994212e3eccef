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

// Sells the coins in the vault. They are in the wallet as soon as the receipt has arrived. Then the player
// breaks the vault open with three taps, which is only a show, and the coins fly when the dialog closes.
class VavurPrompt : public Overlay {
public:
    enum class State { ReadyForPurchase, WaitingForIAP, Tap1, Tap2, Tap3, Purchase };

    // `onPurchased` is called at the last tap.
    void Show(std::function<void()> onFinished, std::function<void()> onPurchased, UIAction uiAction);

    std::optional<std::int64_t> BoughtVavurCoins;  // includes the league's bonus

    bool IsShowing() const override { return !_isClosing; }
    bool blockSoftBackButton() const override { return true; }  // handles the back key itself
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
    Engine::Ref<Engine::Label> ValueText, BodyText, PurchaseInfoText, PurchaseValueText, _story;
    std::string _fullText;  // the story of a vault that takes no more
    Engine::OptionalRef<Engine::SceneObject> _leaguesBannerObject;
    Engine::Event<std::int64_t> _rewardSubtotalEvent, _rewardTotalEvent;
    Engine::Event<> _purchaseTotalEvent;
    AUTHORED(VavurPrompt, Animator, aes, CloseButton, BuyButton, PurchaseCloseButton, EggButton, ValueText,
             BodyText, PurchaseInfoText, PurchaseValueText, _story, _fullText, _leaguesBannerObject,
             _rewardSubtotalEvent, _rewardTotalEvent, _purchaseTotalEvent, Show, PlayVaultAudioOneShot,
             PlayVaultAudioLooped, StopVaultLoopingAudio)

    std::function<void()> finished, purchased;
    State state = State::ReadyForPurchase;
    GameLocation _startingLocation{};
    std::string _loop;  // the looping sound that is playing
    bool _isClosing = false, _hasPausedMusic = false;
};

}  // namespace Slots
