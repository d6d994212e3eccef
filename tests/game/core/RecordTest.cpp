/*
 * Reads JSON into structs described by RECORD and writes them back, checking defaults, exact round
 * trips and the place named in an error. Offer gathers the member kinds under test: a base record,
 * nested records, a list, a map, an optional, an enum, a time and a type with its own JsonForm.
 * The same Offer serves all three tests, so a new member also changes the expected JSON text.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"

namespace Slots {
namespace {

// A type that is neither a number nor a text, and defines its own JSON form.
struct Guest {
    std::uint64_t id = 0;
};

}  // namespace

// The unnamed namespace is closed around this specialization because a specialization can't be
// declared inside it. It has to come before RECORD(Offer) uses Guest.
template <>
struct JsonForm<Guest> {
    // The id travels as hexadecimal text, so "2a" becomes 42. The error gives only the cause; the
    // place is added on the way out, as in "no guest, at guest".
    static void Read(Guest& guest, const boost::json::value& json) {
        if (!json.is_string()) throw JsonError("no guest");
        guest.id = std::stoull(std::string(json.get_string()), nullptr, 16);
    }
    // Lower case without padding, so 42 is written as "2a" again.
    static boost::json::value Write(const Guest& guest) {
        return boost::json::string(fmt::format("{:x}", guest.id));
    }
};

namespace {

// Written as its number, Holiday being 2, but also read from its name in any letter case.
BOOST_DEFINE_ENUM_CLASS(Cell, Normal, Video, Holiday)

struct Price {
    std::uint32_t amount = 0;
    std::string currency = "EUR";
};
RECORD(Price, (), (amount, currency));

struct Product {
    std::string title = "COIN STORE";
    std::int64_t strikethrough = -1;
};
// Named replaces the JSON key only; the C++ member keeps its name.
RECORD(Product, (), (title, strikethrough)).Named("strikethrough", "CoinValueStrikethrough");

struct Offer : Product {
    bool isShown = true;
    double percent = 0;
    float ratio = 0.95f;
    Price price;
    std::vector<Price> others;
    // Keeps the order of the input: the round trip below expects SE before DK, which a sorted map
    // would swap.
    RecordMap<Price> byCountry;
    std::optional<std::string> note;
    Cell cell = Cell::Normal;
    Engine::Instant ends;
    Guest guest;
};
RECORD(Offer, (Product), (isShown, percent, ratio, price, others, byCountry, note, cell, ends, guest));

TEST(Record, MissingMembersAndNullsKeepTheDefaults) {
    // Names match without regard to case, a null leaves the default in place, and unknown members
    // are skipped.
    const auto offer = FromJson<Offer>(
        R"({"Title": null, "isshown": null, "note": null, "price": {"AMOUNT": 5}, "unheardOf": {"a": [1]}})");
    EXPECT_EQ(offer.title, "COIN STORE");
    EXPECT_EQ(offer.strikethrough, -1);
    EXPECT_TRUE(offer.isShown);
    EXPECT_FALSE(offer.note);
    EXPECT_EQ(offer.price.amount, 5u);
    EXPECT_EQ(offer.price.currency, "EUR");

    // With exactNames, "AMOUNT" no longer matches amount, which stays 0.
    EXPECT_EQ(FromJson<Price>(R"({"AMOUNT": 5, "currency": "USD"})", {.exactNames = true}).amount, 0u);
}

TEST(Record, AllKindsOfValuesComeBackAsTheyWere) {
    // The text must match to the letter: base members come first, the float prints as 0.1, and
    // 9000000000 and 4000000000 don't fit a signed 32-bit integer.
    const std::string json =
        R"({"title":"Lanterns","CoinValueStrikethrough":9000000000,"isShown":false,"percent":12.5,"ratio":0.1,)"
        R"("price":{"amount":4000000000,"currency":"USD"},"others":[{"amount":1,"currency":"EUR"}],)"
        R"("byCountry":{"SE":{"amount":2,"currency":"SEK"},"DK":{"amount":3,"currency":"DKK"}},"note":null,)"
        R"("cell":2,"ends":"2026-07-30T14:05:00.2500000Z","guest":"2a"})";
    EXPECT_EQ(ToJson(FromJson<Offer>(json), {.indented = false}), json);
    EXPECT_EQ(FromJson<Offer>(R"({"cell": "holiday"})").cell, Cell::Holiday);

    const boost::json::value parsed = boost::json::parse(json);
    EXPECT_EQ(ToJsonValue(FromJson<Offer>(parsed)), parsed);
    EXPECT_EQ(ToJsonValue(FromJson<Offer>(parsed.get_object())), parsed);

    const auto prices = FromJson<std::vector<Price>>(R"([{"amount": 1}, {"amount": 2}])");
    ASSERT_EQ(prices.size(), 2u);
    EXPECT_EQ(prices[1].amount, 2u);
}

TEST(Record, AFaultNamesItsPlace) {
    struct Case {
        const char* json;
        const char* place;
    };
    // 4294967296 is one more than a 32-bit unsigned integer holds, and 1e39 is beyond the range of
    // float. A null is a fault as a list element, although as a member it keeps the default.
    for (const auto& [json, place] : std::initializer_list<Case>{
             {R"({"price": {"amount": -1}})", "at price.amount"},
             {R"({"others": [{}, {"amount": 4294967296}]})", "at others[1].amount"},
             {R"({"byCountry": {"SE": 5}})", "at byCountry.SE"},
             {R"({"others": [null]})", "at others[0]"},
             {R"({"ratio": 1e39})", "at ratio"},
             {R"({"cell": "Balcony"})", "Balcony"},
             {R"({"ends": "soon"})", "at ends"},
             {R"({"guest": 1})", "no guest, at guest"},
         }) {
        try {
            FromJson<Offer>(json);
            // Without this, an input that is wrongly accepted would pass unnoticed.
            ADD_FAILURE() << json;
        } catch (const JsonError& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(place));
        }
    }
}

}  // namespace
}  // namespace Slots
