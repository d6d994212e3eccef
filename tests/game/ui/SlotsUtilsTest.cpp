/*
 * Checks helpers that turn figures, times, locales and purchase errors into text or decisions, and
 * one that downloads a picture. The plain functions are compared at their edge values. The
 * download talks to a site served inside the process, and its answer arrives only after worker
 * threads and frames have had their turn.
 */
#include "engine/http/Http.h"
#include "engine/render/Picture.h"
#include "engine/storage/Files.h"
#include "engine/tasks/WorkerPool.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/ui/SlotsUtils.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

using namespace SlotsUtils;

TEST(SlotsUtilsTest, ShowsFiguresAsPlayersReadThem) {
    // A whole number shows no decimal point and a zero before the point is dropped, so that 0
    // leaves nothing but the "x".
    EXPECT_EQ(
        MultiplierText(2) + " " + MultiplierText(2.5f) + " " + MultiplierText(0.5f) + " " + MultiplierText(0),
        "2x 2.5x .5x x");
    EXPECT_EQ(FormatCountingText(1'234'567), "1,234,567");
    using std::chrono::hours, std::chrono::days, std::chrono::minutes;
    EXPECT_EQ(TimeRemainingText(hours(23) + minutes(59)), "23:59:00");
    // From one day on only whole days count: 29 hours are "1 DAY". The number of days stops at
    // 999.
    EXPECT_EQ(TimeRemainingText(days(1) + hours(5)), "1 DAY REMAINING");
    EXPECT_EQ(TimeRemainingText(days(2)), "2 DAYS REMAINING");
    EXPECT_EQ(TimeRemainingText(days(5000)), "999 DAYS REMAINING");
    EXPECT_FLOAT_EQ(CalculateReturnToPlayer(90, 100), 0.9f);
    EXPECT_FLOAT_EQ(CalculateTheoreticalHold(90, 100), 0.1f);
    // A stake of zero or less gives 0 for both figures instead of a division.
    EXPECT_EQ(CalculateReturnToPlayer(500, 0) + CalculateTheoreticalHold(500, -3), 0);
    // The share that is not returned: 1000 * (1 - 0.75) = 250.
    EXPECT_EQ(CalculateTheoreticalWin(1000, 0.75f), 250);
    // The size replaces the existing query; "type=normal" is gone from the result.
    EXPECT_EQ(FBUrlAppendSize("https://p.example/a?type=normal", 128),
              "https://p.example/a?width=128&height=128");
}

TEST(SlotsUtilsTest, TellsTheCountryOfALocale) {
    // Only a locale of exactly two parts has a country, which comes back in capitals; one part or
    // three give an empty text.
    const std::map<std::string, std::string> countries{
        {"en_US", "US"}, {"de_de", "DE"}, {"en", ""}, {"en_US_POSIX", ""}, {"", ""}};
    for (const auto& [locale, country] : countries) EXPECT_EQ(GetCountryCode(locale), country) << locale;
}

TEST(SlotsUtilsTest, KnowsAPurchaseThatThePlayerHasCancelled) {
    // The auto parameter keeps the concrete type of the cause; a parameter of a base class would
    // slice it.
    const auto error = [](auto cause) { return std::make_exception_ptr(cause); };
    const Engine::AggregateError other({error(StorePurchaseOtherException("häuser"))});
    const Engine::AggregateError cancelled(
        {error(std::runtime_error("first")),
         error(Engine::AggregateError({error(StorePurchasePaymentCancelledException("second"))}))});
    // The cancellation lies one aggregate deeper, so the search has to descend into nested errors.
    EXPECT_TRUE(HasCanceledIAP(&cancelled));
    EXPECT_FALSE(HasCanceledIAP(&other));
    EXPECT_FALSE(HasCanceledIAP(nullptr));
    EXPECT_EQ(GetIAPExceptionString(&cancelled), "first, second");
    // The limit counts characters, not bytes: "ä" takes two bytes in UTF-8 and still counts as
    // one.
    EXPECT_EQ(GetIAPExceptionString(&other, 2), "hä");
    EXPECT_EQ(GetIAPExceptionString(&other, 0) + GetIAPExceptionString(nullptr), "");
}

class SlotsUtilsSceneTest : public DialogTest {};

TEST_F(SlotsUtilsSceneTest, APictureComesOrNone) {
    struct Site : Engine::HttpExchange {
        Engine::HttpReply Send(const Engine::HttpRequest& request) override {
            if (request.url.ends_with("gone")) return {.outcome = Engine::HttpReply::kTimedOut};
            const auto picture = Engine::ReadFile("build/picture-test.png");
            return {.status = 200,
                    .body = request.url.ends_with("text") ? "not found" : picture.value_or("")};
        }
    };
    Save("build/picture-test.png");
    // Served under https while the test asks for http, so the picture arrives only if the scheme
    // is changed on the way.
    Engine::Http::Serve("https://pictures.test/", std::make_shared<Site>());
    std::string answers;
    for (const char* name : {"a", "text", "gone"}) {
        Manager().StartRoutine(
            DownloadSprite(std::string("http://pictures.test/") + name,
                           [&](const auto& picture) { answers += picture ? "picture " : "none "; }));
        Engine::WorkerPool::WaitUntilIdle();
        Frames(2);
    }
    EXPECT_EQ(answers, "picture none none ");
    Engine::Http::Serve("https://pictures.test/", nullptr);
    std::filesystem::remove("build/picture-test.png");
}

}  // namespace
}  // namespace Slots
