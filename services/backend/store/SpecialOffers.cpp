/*
 * Keeps one offer for each player as a mark with a begin and an end. CheckForSpecialOffers makes
 * it when the rules of the game config are met, and tells the game through a script message, which
 * is sent again at each entry to the lobby while the offer runs. SetCurrentSpecialOffer accepts
 * only the name of a running offer and marks it as seen.
 */
#include "services/backend/events/Features.h"

// A deal for a player who has run dry, until the day ends.
namespace Services {
namespace {

using boost::json::object;

struct MadeOffer {
    Seconds begin = 0, end = 0;
    bool isSeen = false;
};
BOOST_DESCRIBE_STRUCT(MadeOffer, (), (begin, end, isSeen))
constexpr Mark<MadeOffer> kMadeOffer{"special offer"};

const object& OfferRules(const Act& act) { return act.offers.GameConfig("SpecialOfferConfig"); }

// The second of the end no longer belongs to the offer. The default end of 0 means that none was
// made.
bool IsOfferRunning(const Act& act) { return act.now < act.player.Read(kMadeOffer).end; }

void PushOffer(Act& act) {
    if (!IsOfferRunning(act)) return;
    const MadeOffer& offer = act.player.Read(kMadeOffer);
    act.messages.push_back({{"@class", ".ScriptMessage_SpecialOffer"},
                            {"extCode", "SpecialOffer"},
                            {"playerId", act.player.Id()},
                            {"data", object{{"startTime", MomentText(offer.begin)},
                                            {"endTime", MomentText(offer.end)},
                                            {"eventName", TextIn(OfferRules(act), "eventName")}}}});
}

object CheckForSpecialOffers(EventCall& call) {
    const object& rules = OfferRules(call);
    const bool isDue = GSData(rules).GetBoolean("enabled").value_or(false) &&
                       call.player.balances.level >= NumberIn<int>(rules, "unlockLevel") &&
                       call.player.balances.coins < NumberIn<Coins>(rules, "belowCoins");
    if (isDue && !IsOfferRunning(call)) {
        // Replaces the whole mark, so isSeen is false again. An offer made ten minutes before the
        // day ends lasts just those ten minutes.
        call.player.Change(kMadeOffer) = {call.now, call.Today().ends};
        PushOffer(call);
    }
    return {};
}

object SetCurrentSpecialOffer(EventCall& call) {
    const auto named = GSData::Parse(call.Text("SpecialOfferData")).GetString("eventName");
    if (!IsOfferRunning(call) || named != TextIn(OfferRules(call), "eventName"))
        throw Refusal("SpecialOfferData", "UNKNOWN");
    call.player.Change(kMadeOffer).isSeen = true;
    return {};
}

[[maybe_unused]] const bool specialOffers =
    AddFeature("special offer", {.enterLobby = [](EventCall& call, object&) { PushOffer(call); }}) &&
    AddEvents({{"CheckForSpecialOffers", CheckForSpecialOffers},
               {"SetCurrentSpecialOffer", SetCurrentSpecialOffer}});

}  // namespace
}  // namespace Services
