/*
 * Tests the global data against the test backend, and buying against a small shop of the tests'
 * own. Answers come through callbacks, so the helpers collect them, let some frames pass and hand
 * back what has arrived. GlobalDataTest deals with the two property sets and their members.
 * StoreTest builds on it and places its shop in SlotsGlobals, which outlives a test and is
 * therefore emptied again at the end.
 */
#include "game/state/GlobalData.h"

#include "game/analytics/AnalyticsDispatcher.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameConfigs.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/state/store/Product.h"
#include "game/state/store/StoreProduct.h"
#include "game/store/IIAPStoreManager.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/store/purchase/StoreWiring.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using Services::Fault;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

class GlobalDataTest : public BackendTest {
protected:
    static GlobalData& Data() { return *GlobalData::Instance(); }

    // Whether each property set is there.
    std::vector<bool> Fetch() {
        // The callback refers to this local vector, so the frames below have to be enough for all
        // answers; one that came after the return would write to a vector that is gone.
        std::vector<bool> arrived;
        Data().GetAllPropertySetData([&](bool success) { arrived.push_back(success); });
        Frames(60);
        return arrived;
    }
    // The answer for one member; empty if there was no answer, or more than one.
    std::optional<bool> Update(const std::string& key) {
        std::vector<bool> answers;
        Data().UpdateData(key, [&](bool success) { answers.push_back(success); });
        Frames(60);
        return answers.size() == 1 ? std::optional<bool>(answers[0]) : std::nullopt;
    }
};

TEST_F(GlobalDataTest, TheBackendPublishesAllThatTheGameStateReads) {
    // The callback runs once for each of the two sets, not once for the whole fetch.
    EXPECT_THAT(Fetch(), ElementsAre(true, true));
    // Drops whatever was logged up to the end of the fetch, so that the empty log expected below
    // speaks just for reading the configurations.
    Engine::LoggedProblems().clear();
    GameState& state = TheGameState();
    state.LoadFromConfig(true);
    EXPECT_TRUE(state.GetGSPromptConfig() && state.GetGSMachineEnteredConfig() &&
                state.GetGSPlayerProfileConfig() && state.GetDailyChallengesConfig() &&
                state.GetFavoritesConfig() && state.AutoSpinConfig());
    EXPECT_TRUE(LeaguesSettings::Instance());
    EXPECT_TRUE(Data().GetData<JackpotConfig>(GlobalData::s_JackpotConfig));
    EXPECT_THAT(Engine::LoggedProblems(), ElementsAre());
    EXPECT_GT(state.XPForLevel(1), 0);
    EXPECT_GT(TheGameInfo().CollectionTimerCoins(1), 0);
    EXPECT_FALSE(state.VavurEngine->ShortCode.empty());

    // The player is loaded apart from the property sets. The sync needs the wallet, which exists
    // since LoadFromConfig, and has to bring it to the amount that the backend keeps in its book.
    LoadPlayer();
    EXPECT_TRUE(state.SyncWithUserInfoFromServerGS(*SlotsGSPlayerState::CurPlayerState));
    EXPECT_EQ(state.w->GetCoins(), backend.CoinsInBook());
}

TEST_F(GlobalDataTest, AMissingSetIsFetchedAgainAndUntilThenCountsAsMissing) {
    // One fault for each set, so both requests break. The faults are used up by that, and the next
    // fetch succeeds.
    for (int i = 0; i < 2; ++i) backend.SetFault(".PropertySetRequest", {Fault::kBroken});
    EXPECT_THAT(Fetch(), ElementsAre(false, false));
    // Data that did not arrive read as null, which callers have to expect until a later fetch has
    // worked.
    EXPECT_EQ(Data().GetData<JackpotConfig>(GlobalData::s_JackpotConfig), nullptr);
    EXPECT_THAT(Fetch(), ElementsAre(true, true));

    // This refusal waits for the next request. If one were sent, an answer below would be false.
    backend.SetFault(".PropertySetRequest", {Fault::kRefuse});
    EXPECT_THAT(Fetch(), ElementsAre(true, true));  // both are there, so nothing is fetched
}

TEST_F(GlobalDataTest, OneMemberCanBeRefreshedAlone) {
    Fetch();
    // A copy and not a reference, because the dictionary itself is spoilt in the next step.
    const auto before = *Data().MasterDictionary;
    // Two members are blanked and one is refreshed. EconomyLobbyCoins gets its text back, while
    // KeyConfig keeps the "{}" and so proves that nothing else was fetched along with it.
    for (const char* key : {"EconomyLobbyCoins", "KeyConfig"}) (*Data().MasterDictionary)[key] = "{}";
    EXPECT_EQ(Update("EconomyLobbyCoins"), true);
    EXPECT_EQ(Data().MasterDictionary->at("EconomyLobbyCoins"), before.at("EconomyLobbyCoins"));
    EXPECT_EQ(Data().MasterDictionary->at("KeyConfig"), "{}");
    // A key that the backend does not know is answered with false; the caller is not left waiting.
    EXPECT_EQ(Update("Nonsense"), false);
}

// ---- The app store ----

// Sells the products that it has, and refuses all others.
struct Shop : IIAPStoreManager {
    Task<std::vector<std::shared_ptr<Product>>> FetchProducts() override {
        return Task<std::vector<std::shared_ptr<Product>>>::Completed(products);
    }
    Task<std::shared_ptr<PurchaseReceipt>> InitiatePurchase(std::shared_ptr<Product> product) override {
        const Engine::CompletionSource<std::shared_ptr<PurchaseReceipt>> purchase;
        // Shared pointers compare by address, so a product counts as known only if it is the very
        // object on the list. A second one with the same content is refused.
        if (std::ranges::count(products, product))
            purchase.Succeed(std::make_shared<PurchaseReceipt>());
        else
            purchase.Fail(std::runtime_error("there is no such product"));
        return purchase.Task();
    }

    std::vector<std::shared_ptr<Product>> products;
};

class StoreTest : public GlobalDataTest {
protected:
    StoreTest() {
        SlotsGlobals::Manager = shop;
        SlotsGlobals::VexelSafeAsyncManager = game->Resolve<IVexelSafeAsyncManager>();
    }
    // The base class knows nothing of these two globals, so they are released here; otherwise the
    // next test would find this shop still in place.
    ~StoreTest() override {
        SlotsGlobals::Manager.reset();
        SlotsGlobals::VexelSafeAsyncManager.reset();
    }

    std::string Buy(std::shared_ptr<Product> product) {
        std::string outcome;
        // Tells three outcomes apart: a receipt, an error, or neither of them. The text is
        // appended, so a callback that ran twice would show as "boughtbought".
        Data().Purchase(std::move(product), [&](const auto& receipt, const AggregateError* error) {
            outcome += receipt ? "bought" : error ? error->what() : "nothing";
        });
        Frames(5);
        return outcome;
    }

    // Members are initialised before the body of the constructor runs, so the shop already exists
    // when it is handed to SlotsGlobals, although it is declared last.
    const std::shared_ptr<Shop> shop = std::make_shared<Shop>();
};

TEST_F(StoreTest, SellsTheProductsThatItHasFetched) {
    const auto coins = std::make_shared<Product>();
    std::string fetched;
    const auto fetch = [&] {
        Data().FetchProducts(
            [&](bool success, const AggregateError*) { fetched += success ? "some " : "none "; });
        Frames(5);
    };
    // The shop is still empty, and a fetch that brings no products is reported as a failure.
    fetch();
    EXPECT_FALSE(Data().HasProducts());
    shop->products = {coins};
    fetch();
    EXPECT_TRUE(Data().HasProducts());
    EXPECT_EQ(fetched, "none some ");

    int receipts = 0;
    Engine::Object analytics;
    AnalyticsDispatcher::TransactionDispatchAction.Add(&analytics,
                                                       [&](const PurchaseReceipt&) { ++receipts; });
    EXPECT_EQ(Buy(coins), "bought");
    // Without a product there is neither a receipt nor an error, but the callback still runs. The
    // analytics hear of neither this nor the refused purchase, which leaves one receipt.
    EXPECT_EQ(Buy(nullptr), "nothing");
    EXPECT_THAT(Buy(std::make_shared<Product>()), HasSubstr("no such product"));
    EXPECT_EQ(receipts, 1);

    // With no store at all the fetch still answers, again with a failure.
    SlotsGlobals::Manager.reset();
    fetch();
    EXPECT_EQ(fetched, "none some none ");
}

TEST_F(StoreTest, ShowsThePriceOfTheAppStoreOrOneOfItsOwn) {
    Product coins{.Metadata = std::make_shared<ProductMetadata>(), .Definition = nullptr};
    coins.Metadata->LocalizedPriceString = "12,99 €";
    EXPECT_EQ(Data().GetProductPriceString(&coins, 5), "12,99 €");
    // With neither a product nor a price there is a fixed text to fall back on. A given price is
    // shown one cent lower: 5 becomes $4.99, and 19.99, which already ends in 99, becomes $19.98.
    EXPECT_EQ(Data().GetProductPriceString(nullptr), "$99.99");
    EXPECT_EQ(Data().GetProductPriceString(nullptr, 5), "$4.99");
    EXPECT_EQ(Data().GetProductPriceString(nullptr, 19.99), "$19.98");

    // With this store the given price goes before the text of the app store. If no price is given,
    // the text of the app store is used here too.
    StoreWiring::Chosen.store = StoreWiring::kEditor;  // purchases cost no money
    EXPECT_EQ(Data().GetProductPriceString(&coins, 5), "$4.99");
    EXPECT_EQ(Data().GetProductPriceString(&coins), "12,99 €");
    // The choice is static and has to be undone for the tests that follow.
    StoreWiring::Chosen = {};
}

TEST_F(StoreTest, APurchaseIsCreditedAtOnceAndItsPriceToldAsANumber) {
    GameState& state = TheGameState();
    state.LoadState();
    LoadPlayer();
    // One below the largest number, so the first 1000 coins would already overflow. The sum has to
    // stop at the maximum, while the wallet, which started at 0, counts all five purchases and
    // reaches 5000.
    SlotsGSPlayerState::CurPlayerState->Coins = std::numeric_limits<std::int64_t>::max() - 1;
    // The backend repeats the price in its answer, which is then kept for the support.
    Services::AddEvents({{"SetPriceData", [](Services::EventCall& call) {
                              return boost::json::object{{"Price", call.Text("Price")}};
                          }}});
    // What is shown becomes a plain number: the currency signs go, a decimal comma turns into a
    // point, the comma between thousands disappears, and a price without decimals gets two. A text
    // without digits is told as 0.0.
    const struct {
        const char* shown;
        double price;
        const char* told;
    } cases[] = {{"$4.99", 4.99, "4.99"},
                 {"12,99 €", 12.99, "12.99"},
                 {"US$1,299.99", 1299.99, "1299.99"},
                 {"¥600", 600, "600.00"},
                 {"$", 0, "0.0"}};
    for (const auto& [shown, price, told] : cases) {
        IAPStoreItem item;
        item.ProductID = "coins";
        item.Price = shown;
        item.PriceNumber = price;
        item.coinsAwarded = 1000;
        state.MakePurchase(item);
        Frames(30);
        EXPECT_THAT(state.PreviousServerSuccessfulResponses->back(),
                    HasSubstr("\"Price\":\"" + std::string(told) + '"'));
    }
    EXPECT_EQ(state.w->GetCoins(), 5000);
    EXPECT_EQ(SlotsGSPlayerState::CurPlayerState->Coins, std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(state.SessionIAPPurchaseCount, 5);
    // Five purchases are counted but the last adds 0. The sum is built up in steps, so it is
    // compared with the small tolerance that floating-point rounding needs.
    EXPECT_DOUBLE_EQ(state.RoundIAPPurchaseAmount, 4.99 + 12.99 + 1299.99 + 600);
    EXPECT_TRUE(state.JustMadePurchase);
}

}  // namespace
}  // namespace Slots
