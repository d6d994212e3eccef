/*
 * Runs the annuity cell as a cycle around one blocker object. `SetupAnnuity` raises the blocker
 * and asks the backend; the answer leads to `DetermineAnnuityState`, which lowers it and shows the
 * running annuity, the offer or neither, from the data in the game state. Buying and collecting
 * raise the blocker themselves and end in `SetupAnnuity`, which rebuilds the display. In between,
 * `OnFrame` keeps the countdown going and starts the cycle again when the time is up.
 */
#include "game/retention/annuity/AnnuityStoreOffer.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSAnnuityUtils.h"
#include "game/core/text/Format.h"
#include "game/core/text/ShortTexts.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/rewards/AnnuityData.h"
#include "game/state/store/Product.h"
#include "game/store/window/StoreSounds.h"
#include "game/store/window/StoreViewController.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(AnnuityStoreOffer, Engine::Component);

static std::string DaysText(int days) { return Format("{0} {1}", days, days == 1 ? "DAY" : "DAYS"); }
// For example, 30 gives "30 DAYS OF" and 1 gives "1 DAY OF".
std::string AnnuityStoreOffer::FormatDays(int totalDays) { return DaysText(totalDays) + " OF"; }

// ---- Display ----

void AnnuityStoreOffer::OnStarted() {
    // Data that is known already is shown at once, while newer data is fetched. This must come
    // before `SetupAnnuity`, because `DetermineAnnuityState` would lower the blocker that the
    // request has just raised.
    if (TheGameState().AnnuityDataContainer) DetermineAnnuityState();
    SetupAnnuity();
}

// The blocker's active state is the lock itself, so there is no separate flag to keep in step with
// it.
bool AnnuityStoreOffer::Block() {
    if (_annuityBlocker->IsActive()) return false;
    _annuityBlocker->SetActive(true);
    return true;
}

void AnnuityStoreOffer::SetupAnnuity() {
    // The result is ignored on purpose: after a purchase or a collection the blocker is up
    // already, and the request must run all the same.
    Block();
    GSAnnuityUtils::GetAnnuityData(Engine::Tied(this, [this] { DetermineAnnuityState(); }));
}

void AnnuityStoreOffer::DetermineAnnuityState() {
    // Lowered before the data is examined, so that a missing container does not leave the cell
    // blocked.
    _annuityBlocker->SetActive(false);
    const auto known = TheGameState().AnnuityDataContainer;
    if (!known) Engine::LogError("Annuity Data is not found.");
    const auto annuity = known ? known->currentAnnuityData : nullptr;
    const auto offer = known ? known->annuityPurchaseData : nullptr;
    // Stops the countdown in `OnFrame`, unless `SetupCurrentAnnuityData` finds that there is still
    // time left.
    timer = false;
    collect->SetActive(annuity != nullptr);
    // A running annuity takes precedence: even if an offer is known as well, it stays hidden.
    purchase->SetActive(!annuity && offer);
    if (annuity)
        SetupCurrentAnnuityData(*annuity);
    else if (offer)
        SetupNoCurrentAnnuityData(*offer);
}

void AnnuityStoreOffer::SetupNoCurrentAnnuityData(const AnnuityPurchaseData& offer) {
    continuingPurchaseCoinText->SetText(Format(continuingCoins, ToText(offer.dailyCoinReward, "n0")));
    purchaseTimeText->SetText(FormatDays(offer.totalDays));
    const auto sold = StoreData::Instance().SlotsProductForShortCode(offer.productShortCode, false);
    // The price needs the whole chain down to the metadata. If a link is missing, the button is
    // disabled, and the labels for the price and the initial coins keep their old text.
    const bool isSold = sold && sold->Product && sold->Product->Metadata;
    buyDisableButton->SetButtonEnabled(isSold);
    if (!isSold) return;
    purchasePriceText->SetText(GlobalData::Instance()->GetProductPriceString(
        sold->Product.get(), sold->Product->Metadata->LocalizedPrice));
    initialPurchaseCoinText->SetText(ToText(offer.initialCoinReward, "n0"));
}

void AnnuityStoreOffer::SetupCurrentAnnuityData(const CurrentAnnuityData& annuity) {
    // At the exact moment of `nextCollectTime` the coins count as ready, since the comparison is
    // strict.
    timer = ServerDateTime::Instance().Now() < annuity.nextCollectTime;
    collectButton->SetInteractable(!timer);
    collectCoinImage->SetActive(!timer);
    collectCoinText->SetText(ToText(annuity.GetDailyCoinRewardWithLeagueBonus(), "n0"));
    remainingDaysText->SetText(DaysText(annuity.remainingDays) + " LEFT");
    collectLabel->SetText("COLLECT");
    collectStatusText->SetText("DAILY BONUS\nCOINS READY");
    // Replaces the "ready" text set just above, so that the countdown shows at once and not only
    // from the next frame on.
    if (timer) UpdateCountdown(annuity);
}

void AnnuityStoreOffer::OnFrame() {
    // The container is read anew in each frame instead of being kept, as a request may have
    // changed it since.
    const auto known = TheGameState().AnnuityDataContainer;
    if (timer && known && known->currentAnnuityData) UpdateCountdown(*known->currentAnnuityData);
}

// Shows the time left and, once none is left, asks the backend for new data. The countdown does
// not end itself: `timer` stays true until `DetermineAnnuityState` runs again.
void AnnuityStoreOffer::UpdateCountdown(const CurrentAnnuityData& annuity) {
    constexpr double kBetweenQuestions = 5;  // seconds
    const Engine::TimeSpan left = annuity.nextCollectTime - ServerDateTime::Instance().Now();
    const std::string timeText = GameUtils::TimeRemainingText(left).value_or("00:00:00");
    if (timerText) timerText->SetText(timeText);
    collectStatusText->SetText("READY IN: " + timeText);
    // Called every frame, this must not ask every frame. It holds back while a request has the
    // blocker up, and for five seconds after its last question: one asked at 100 allows the next
    // at 105.
    if (left > Engine::TimeSpan(0) || _annuityBlocker->IsActive() || Engine::Time().real < _nextQuestion)
        return;
    _nextQuestion = Engine::Time().real + kBetweenQuestions;
    SetupAnnuity();
}

// ---- The buttons ----

void AnnuityStoreOffer::BuyButtonPressed() {
    const auto known = TheGameState().AnnuityDataContainer;
    auto* store = Host().GetInParents<StoreViewController>();
    // `Block` has to be the last test. If it came earlier, a press that fails another test would
    // leave the cell blocked with no request to free it.
    if (!store || !known || !known->annuityPurchaseData || !Block()) return;
    StoreData::Instance().CurrentSprite = annuityBundleImage->Picture();
    // The outcome is ignored, because fetching the data again shows the right state after a
    // success or a failure, and also frees the cell.
    store->ProcessPurchase(known->annuityPurchaseData->productShortCode, nullptr,
                           Engine::Tied(this, [this](bool) { SetupAnnuity(); }));
}

void AnnuityStoreOffer::CollectButtonClicked() {
    static constexpr int kFlyingCoins = 100;
    if (!Block()) return;
    // Stays disabled until `SetupCurrentAnnuityData` decides anew from the fetched data.
    collectButton->SetInteractable(false);
    // The store may be closed before the answer comes. The coins must fly all the same, and the top bar's
    // badge must disappear.
    GSAnnuityUtils::CollectAnnuityReward(
        [cell = Engine::Ref(this), bars = topBarControllerRetrieval](bool isPaid) {
            // `cell` and `bars` are captured instead of `this`, and each is tested before use,
            // since either may be null by now.
            auto* bar = bars ? bars->RetrieveObject<TopBarController>() : nullptr;
            if (!isPaid)
                Overlays::ShowServerDownPrompt();
            else if (bar)
                bar->AnimateCoins(kFlyingCoins, false, {}, cell ? &cell->collectButton->Host() : nullptr);
            // A living cell fetches the data and redraws itself. Without the cell, the data is
            // still fetched, but nothing is drawn from here.
            cell ? cell->SetupAnnuity() : GSAnnuityUtils::GetAnnuityData({});
        });
}

void AnnuityStoreOffer::PlayCollectSound() { PlayStoreSound("store_collect_annuity_event"); }

}  // namespace Slots
