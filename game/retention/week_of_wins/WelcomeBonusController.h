#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Toggle;
}  // namespace Engine

namespace Slots {

class AudioEventSet;
class CountdownTimer;
class RetrievalIdentifier;
class WelcomeBonusPrizeItem;
class WelcomeBonusRewardOverlay;
struct WelcomeBonusData;
struct WelcomeBonusRewardData;

// The dialog of the week of wins. If a gift is waiting, the player has to collect it before closing the
// dialog, unless the backend fails to give it.
class WelcomeBonusController : public Overlay {
public:
    void Initialize(std::shared_ptr<WelcomeBonusData> week, std::function<void()> onRewardCollected,
                    std::function<void()> onClosedCallback);
    void Show() {}
    // Tells the player that today's goal is reached, and to come back tomorrow.
    void ShowWelomeBonusCompleted();

    void OnSendWelcomeBonusNotificationPressed();
    void OnCollectWelcomeBonusPressed();
    void Close();

    bool IsShowing() const override { return true; }
    bool blockSoftBackButton() const override;
    void OnBackKey() override { Close(); }

private:
    void SetupData(std::shared_ptr<WelcomeBonusData> week);
    void TomorrowHasCome();  // while the dialog was open: the gift can be collected
    void MoveDayArrow();
    void ShowWelcomeBonusRewardOverlay(const WelcomeBonusRewardData& rewards, int dayIndex);
    void ArgCollectCallback();
    void LetCoinsFlyAbove(bool isAbove) const;

    std::shared_ptr<AudioEventSet> _welcomeBonusAudioEventSet;
    std::shared_ptr<RetrievalIdentifier> _topBarRetrievalIdentifier;
    Engine::Ref<WelcomeBonusPrizeItem> _prizeItemTemplate;
    Engine::Ref<WelcomeBonusRewardOverlay> _rewardOverlayTemplate;
    std::vector<Engine::Ref<Engine::SceneObject>> _giftTemplates;
    Engine::Ref<Engine::SceneObject> _parentContent, _giftsGridLayout, _lastDayGiftLocator,
        _rewardFilledOverlay, _parentCollectedWelcomeBonusFooter, _parentComeBackTomorrow, _parentHint,
        _farewell;
    Engine::Ref<CountdownTimer> _collectRewardCountdown;
    Engine::Ref<Engine::Button> _closeButton, _collectButton;
    Engine::Ref<Engine::Toggle> _remindMeToCollectToggle;
    AUTHORED(WelcomeBonusController, _welcomeBonusAudioEventSet, _topBarRetrievalIdentifier,
             _prizeItemTemplate, _rewardOverlayTemplate, _giftTemplates, _parentContent, _giftsGridLayout,
             _lastDayGiftLocator, _rewardFilledOverlay, _parentCollectedWelcomeBonusFooter,
             _parentComeBackTomorrow, _parentHint, _farewell, _collectRewardCountdown, _closeButton,
             _collectButton, _remindMeToCollectToggle, Initialize, Show, ShowWelomeBonusCompleted,
             OnSendWelcomeBonusNotificationPressed, OnCollectWelcomeBonusPressed, Close)

    std::shared_ptr<WelcomeBonusData> _welcomeBonusData;
    std::vector<Engine::Ref<WelcomeBonusPrizeItem>> _instBonusPrizeItems;
    Engine::Ref<WelcomeBonusRewardOverlay> _welcomeBonusRewardOverlay;
    std::function<void()> _OnRewardCollected, _onClosedCallback;
};

}  // namespace Slots
