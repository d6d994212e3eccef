#pragma once

#include <memory>
#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class ButtonDisableHandler;
class RetrievalIdentifier;
struct AnnuityPurchaseData;
struct CurrentAnnuityData;

// The store's cell for an annuity: a purchase that pays coins every day. The cell sells it, counts down to
// the next day's coins, and collects them. While a request runs, the cell ignores presses.
class AnnuityStoreOffer : public Engine::Component {
public:
    void SetupAnnuity();  // fetches the data from the backend
    void DetermineAnnuityState();

    void BuyButtonPressed();
    void CollectButtonClicked();
    void RefreshStoreAfterAnnuity(bool refresh) { onAnnuityRefresh(refresh); }
    void PlayCollectSound();

    static std::string FormatDays(int totalDays);  // "30 DAYS OF"

    void OnStarted() override;
    void OnFrame() override;

private:
    void SetupNoCurrentAnnuityData(const AnnuityPurchaseData& offer);
    void SetupCurrentAnnuityData(const CurrentAnnuityData& annuity);
    void UpdateCountdown(const CurrentAnnuityData& annuity);
    bool Block();  // returns false if the cell is blocked already

    Engine::Event<bool> onAnnuityRefresh;
    std::shared_ptr<RetrievalIdentifier> topBarControllerRetrieval;
    Engine::Ref<Engine::SceneObject> collect, purchase, collectCoinImage, _annuityBlocker;
    Engine::Ref<Engine::Image> annuityBundleImage;
    Engine::Ref<Engine::Button> collectButton;
    Engine::Ref<ButtonDisableHandler> buyDisableButton;
    Engine::Ref<Engine::Label> initialPurchaseCoinText, continuingPurchaseCoinText, purchaseTimeText,
        purchasePriceText, collectCoinText, collectStatusText, remainingDaysText, collectLabel;
    Engine::OptionalRef<Engine::Label> timerText;
    std::string continuingCoins = "<color=yellow>+{0} <color=white>Coins Daily</color>";
    AUTHORED(AnnuityStoreOffer, onAnnuityRefresh, topBarControllerRetrieval, collect, purchase,
             collectCoinImage, _annuityBlocker, annuityBundleImage, collectButton, buyDisableButton,
             initialPurchaseCoinText, continuingPurchaseCoinText, purchaseTimeText, purchasePriceText,
             collectCoinText, collectStatusText, remainingDaysText, collectLabel, timerText, continuingCoins,
             BuyButtonPressed, CollectButtonClicked, RefreshStoreAfterAnnuity, PlayCollectSound)

    bool timer = false;        // true while the countdown runs
    double _nextQuestion = 0;  // real time of the next request after the countdown has ended
};

}  // namespace Slots
