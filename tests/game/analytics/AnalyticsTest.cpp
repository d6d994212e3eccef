/*
 * Checks which analytics events the game writes, and with which parameters. The tests in play
 * start the game, let it send events, and read them back from the file of events. The others build
 * events directly and look at their parameters, without a running game. Together they fix names,
 * order and defaults, on which whoever evaluates the reports depends.
 */
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/analytics/IAPAction.h"
#include "game/core/Errors.h"
#include "game/lobby/LobbyViewController.h"
#include "game/platform_services/DeltaDNAController.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/store/Product.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "services/analytics/AnalyticsSdk.h"
#include "services/storage/ServiceRecord.h"
#include "tests/support/GameFolders.h"
#include "tests/support/GameTest.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

constexpr Services::ServiceRecord kEvents("analytics/events.jsonl");

// Reads the file anew at each call and keeps its order, so the last element is the latest event of
// that name.
std::vector<boost::json::object> Sent(std::string_view name) {
    std::vector<boost::json::object> sent;
    for (const auto& event : kEvents.Read())
        if (event.at("eventName").as_string() == name) sent.push_back(event.at("eventParams").as_object());
    return sent;
}

// ---- In the game ----

class AnalyticsInPlayTest : public GameTest {
protected:
    AnalyticsInPlayTest() {
        // The events of the start must have been written before a test counts them.
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
};

TEST_F(AnalyticsInPlayTest, EachReportCanBeReadOnItsOwn) {
    const auto started = Sent("userInfo");
    ASSERT_EQ(started.size(), 1u);
    EXPECT_EQ(started[0].at("fireType"), "Initial Loading");
    EXPECT_EQ(started[0].at("gamesparksId").as_string(), SlotsGSPlayerState::CurPlayerState->userId);
    EXPECT_FALSE(started[0].contains("email"));  // nobody is logged in to Facebook
    EXPECT_EQ(Sent("startupTiming").size(), 1u);
    // This event comes without the player's state, which the gift below does carry.
    EXPECT_FALSE(Sent("startupTiming")[0].contains("userLevel"));

    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateGiftSendEvent("friend", 500));
    const auto gifts = Sent("giftSend");
    ASSERT_EQ(gifts.size(), 1u);
    std::string keys;
    // A JSON object of Boost keeps the order in which its keys were added. The common parameters
    // therefore come first, and those of the gift follow.
    for (const auto& parameter : gifts[0]) keys += std::string(parameter.key()) + " ";
    EXPECT_EQ(keys,
              "userLevel userXP coins leagueRank leaguePoints leagueType keyBalance currentLocation giftTo "
              "coinAmount ");
    EXPECT_EQ(gifts[0].at("coins"), kOpening);
    EXPECT_EQ(gifts[0].at("leagueRank"), -1);
}

TEST_F(AnalyticsInPlayTest, WhoWasForgottenIsNewToTheServiceNextTime) {
    const std::string before = DeltaDNAController::GetUserId();
    EXPECT_FALSE(before.empty());
    // A plain restart keeps the user's id. Only being forgotten leads to a new one.
    StartAgain();
    WaitForScene("Lobby HUD");
    EXPECT_EQ(DeltaDNAController::GetUserId(), before);

    Services::AnalyticsSdk::Instance().ForgetMe();
    // Counted after ForgetMe, so that anything written by that call itself does not matter. From
    // then on events are dropped until the next start.
    const std::size_t sent = kEvents.Read().size();
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("afterwards"));
    EXPECT_EQ(kEvents.Read().size(), sent);
    StartAgain();
    WaitForScene("Lobby HUD");
    EXPECT_NE(DeltaDNAController::GetUserId(), before);
    EXPECT_GT(kEvents.Read().size(), sent);
}

// A `double` cannot hold 19.99 exactly, but 1999 has to be reported.
TEST_F(AnalyticsInPlayTest, PricesAreReportedInTheSmallestUnit) {
    // Builds the least that a purchase needs, sends it, and returns the amount from the newest
    // event, since each call adds another one.
    const auto reported = [](double price, const char* currency) {
        PurchaseReceipt receipt;
        receipt.StoreTransaction = std::make_shared<StoreTransaction>();
        auto& product = receipt.StoreTransaction->Product = std::make_shared<Product>();
        product->Metadata = std::make_shared<ProductMetadata>();
        product->Metadata->LocalizedPrice = price;
        product->Metadata->IsoCurrencyCode = currency;
        // An item with an empty value still has to appear among the products received.
        receipt.PurchasedItems = {{"COINS", 3}, {"KEYS", {}}};
        AnalyticsDispatcher::DispatchTransactionEvent(receipt);
        const auto transaction = Sent("transaction").back();
        EXPECT_EQ(transaction.at("productsReceived").as_array().size(), 2u);
        return transaction.at("productsSpent").at("amount").as_int64();
    };
    // 19.99 * 100 is slightly below 1999 as a `double`, so merely cutting off the decimals would
    // give 1998. Rounding to the nearest would be wrong as well, because 4.999 has to give 499.
    // The number of decimals depends on the currency: none for JPY, three for KWD.
    EXPECT_EQ(reported(19.99, "EUR"), 1999);
    EXPECT_EQ(reported(4.999, "USD"), 499);
    EXPECT_EQ(reported(0.5, "USD"), 50);
    EXPECT_EQ(reported(120, "JPY"), 120);
    EXPECT_EQ(reported(1.25, "KWD"), 1250);
}

// ---- The reports ----

class AnalyticsEventTest : public Engine::WorldTest {
protected:
    const Engine::GameFolders _folders;
};

TEST_F(AnalyticsEventTest, AParameterComesOnce) {
    AnalyticsEvent event("gift");
    // An enum value is stored as its name. Adding a key a second time throws instead of replacing
    // the first value.
    event.AddParameter("action", IAPAction::Click).AddParameters({{"coins", 5}});
    EXPECT_EQ(event.Parameters, (boost::json::object{{"action", "Click"}, {"coins", 5}}));
    EXPECT_THROW(event.AddParameter("coins", 6), ArgumentError);
    // Empty texts are left out of the event altogether, instead of being sent as empty parameters.
    const AnalyticsEvent tutorial = AnalyticsDispatcher::CreateFTUEEvent("Tap", "", "", "1");
    EXPECT_FALSE(tutorial.Parameters.contains("ftueType"));
    EXPECT_FALSE(tutorial.Parameters.contains("currentMachine"));
}

TEST_F(AnalyticsEventTest, ASpinTellsWhatItHasWonAndHow) {
    SpinModel::SpinResult result;
    // Refers to `result`, so each call reports what has been filled in by then.
    const auto reported = [&](bool isFree = false) {
        return AnalyticsDispatcher::CreateSpinEvent(result, 7, false, isFree, "").Parameters;
    };
    // An empty result shows two kinds of defaults: some parameters are sent as 0 or "None", while
    // others are missing. With isFree set, the spin counts as automatic even though the argument
    // before it is false.
    const auto empty = reported(true);
    EXPECT_EQ(empty.at("bonusName"), "None");
    EXPECT_EQ(empty.at("paylinePayout"), 0);
    EXPECT_EQ(empty.at("reelResultType"), "None");
    EXPECT_EQ(empty.at("isAutoSpin"), true);
    EXPECT_EQ(empty.at("vaultCoinsEarned"), 0);
    EXPECT_EQ(empty.at("rtpOnRailsId"), "None");
    for (const char* absent : {"reelStops", "scatterPayout", "cascadingPaylinePayout", "freeSpinPayout"})
        EXPECT_FALSE(empty.contains(absent)) << absent;

    // A reel without a stop is written as -1, so the places of the other stops stay readable.
    result.InitialReelStops = std::vector<SpinModel::Int32>{3, std::nullopt, 7};
    // Makes two empty entries, which the loop then fills. Only the first gets a payout, so the sum
    // stays 40.
    result.PaylineResults.emplace(2, nullptr);
    for (auto& line : *result.PaylineResults) line = std::make_shared<SpinModel::PaylineResult>();
    result.PaylineResults->front()->CompoundPayout = 40;
    // Both results are present, but the bonus is named after the multiplied bet, and its payout is
    // the one reported.
    result.GimmeResult = std::make_shared<SpinModel::GimmeResult>();
    result.MultipliedBetResult = std::make_shared<SpinModel::MultipliedBetResult>();
    result.MultipliedBetResult->TotalPayout = 900;
    const auto won = reported();
    EXPECT_EQ(won.at("reelStops"), "3,-1,7");
    EXPECT_EQ(won.at("paylinePayout"), 40);
    EXPECT_EQ(won.at("bonusName"), "MultipliedBetResult");
    EXPECT_EQ(won.at("bonusPayout"), 900);
}

}  // namespace
}  // namespace Slots
