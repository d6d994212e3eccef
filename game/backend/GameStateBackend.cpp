/*
 * Moves data between the game state and the backend. The constructor routes the results of
 * requests into the state, the sync and update methods copy values that came from the backend, and
 * MakePurchase sends a price and books a purchase locally.
 */
#include "engine/object/Log.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/SlotsGSVavurData.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/store/StoreProduct.h"
#include "services/crash_reports/Answers.h"

// The parts of the game state that exchange data with the backend.
namespace Slots {

GameState::GameState() {
    // The handlers look up the game state when they are called, so they hold no pointer to this
    // object.
    GSUtils::OnLogEventRequestSuccess = [](const Services::LogEventResponse& response) {
        TheGameState().AddServerResponseSuccess(response);
    };
    GSUtils::OnLogEventRequestFailure = [](const std::string& failure) {
        TheGameState().AddServerResponseFailure(failure);
    };
}

// Values are applied one by one until the first negative one, which ends the sync with false. With
// Xp = -1, the coins are already set, while XP, level and everything after them keep their old
// values.
bool GameState::SyncWithUserInfoFromServerGS(const SlotsGSPlayerState& serverGameState) {
    if (!w || !VavurEngine || serverGameState.Coins < 0) return false;
    w->SetCoins(serverGameState.Coins);
    if (serverGameState.Xp < 0) return false;
    XP = serverGameState.Xp;
    if (serverGameState.Level < 0) return false;
    SetLevel(serverGameState.Level);
    if (serverGameState.VavurCoins < 0) return false;
    VavurEngine->CurrentBaseVavurValue = serverGameState.VavurCoins;
    TimeSinceLastBonusTimer = serverGameState.GetNextHourlyBonusCollectionTime();
    Onboarding = !serverGameState.onboardingComplete;
    return true;
}

void GameState::UpdateVavurData() {
    const auto& rules = SlotsGSVavurData::CurrentVavur;
    if (!rules || !VavurEngine) return;
    VavurEngine->MinValue = rules->startValue;
    VavurEngine->MaxValue = rules->maxValue;
    VavurEngine->Contribution = rules->earnRate;
    // Comes last, so that it works with the new limits and rate.
    VavurEngine->UpdateVavurState();
}

void GameState::UpdateWelcomeBonusData(std::shared_ptr<Slots::WelcomeBonusData> argNewWelcomeBonusData) {
    WelcomeBonusData = std::move(argNewWelcomeBonusData);
}

// ---- Purchases ----

namespace {

// Sends the price in the same form for every currency, however the app store writes it.
void TellPrice(const IAPStoreItem& item) {
    // A price of 4.5 is sent as "4.50", and one of zero or less as "0.0".
    const std::string price = item.PriceNumber > 0 ? ToText(item.PriceNumber, "0.00#") : "0.0";
    GSUtils::SendGSRequest(
        LogEventRequest_SetPriceData().Set_ProductShortCode(item.ProductID).Set_Price(price),
        [](const Services::LogEventResponse* response) {
            // A failure is only logged, because the purchase doesn't wait for this request.
            if (!response || response->HasErrors()) Engine::LogError("Unable to update price data");
        });
}

}  // namespace

void GameState::MakePurchase(const IAPStoreItem& storeItem) {
    TellPrice(storeItem);
    // A known amount is credited directly, even if it is zero. Only without one is Settle()
    // needed.
    if (storeItem.coinsAwarded)
        Credit({.coins = *storeItem.coinsAwarded});
    else
        Settle();
    JustMadePurchase = true;
    Purchased(storeItem);

    // The totals for session and round change after Purchased(), so code that runs within that
    // call still sees the earlier ones.
    SessionIAPPurchaseMade = RoundIAPPurchaseMade = true;
    SessionIAPPurchaseAmount += storeItem.PriceNumber;
    RoundIAPPurchaseAmount += storeItem.PriceNumber;
    SessionIAPCoinsRewarded = GameUtils::AddValue(SessionIAPCoinsRewarded, storeItem.totalCoinAmount);
    RoundIAPCoinsRewarded = GameUtils::AddValue(RoundIAPCoinsRewarded, storeItem.totalCoinAmount);
    ++SessionIAPPurchaseCount;
    ++RoundIAPPurchaseCount;

    Services::Answers::LogPurchase({.price = storeItem.PriceNumber,
                                    .currency = storeItem.PriceCurrencyCode,
                                    .success = true,
                                    .itemName = storeItem.Title,
                                    .itemType = "coins",
                                    .itemId = storeItem.ProductID});
}

}  // namespace Slots
