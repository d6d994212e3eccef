/*
 * Answers the game's requests about leagues, and adds the league to the descriptions of players
 * and profiles. The handlers begin with RequireLeagues, which refuses players without leagues and
 * lets the others join before their place is read. A finished week's result stays with the player
 * until it is collected: meanwhile UntoldRanking makes the bucket and the profile show that week.
 * CollectLeagueReward pays, gives the rings and clears the result, and from then on both show the
 * present week.
 */
#include <algorithm>
#include <charconv>
#include <ctime>
#include <iomanip>
#include <sstream>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/leagues/Leagues.h"

// The events of the leagues.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

int FeatureStatus(const Act& act) {
    constexpr int kRunning = 0, kOver = 2;
    return IsBetweenLeagueWeeks(act.now) ? kOver : kRunning;
}

void RequireLeagues(EventCall& call) {
    if (!HasLeagues(call.player, call.offers)) throw Refusal("leagues", "LOCKED");
    JoinLeagues(call);
}

std::string OwnLeagueCode(const Act& act) {
    return LeagueTable(act.offers).CodeOf(act.player.Read(kLeaguePlace).standing);
}

object LeagueBlock(const Offers& offers, Standing standing, int rank, std::int64_t points) {
    return {{"LeagueTier", standing.tier},
            {"LeagueStars", standing.stars},
            {"LeagueRank", rank},
            {"LeaguePoints", points},
            {"LBShortCode", LeagueTable(offers).CodeOf(standing)}};
}

object OwnLeagueBlock(const Act& act) {
    return LeagueBlock(act.offers, act.player.Read(kLeaguePlace).standing, LeagueRankOf(act.book, act.player),
                       act.player.balances.leaguePoints);
}

void DescribeLeague(const Act& act, object& block) {
    if (!HasLeagues(act.player, act.offers)) return;
    // The block must already have an object "scriptData"; if it were missing, [] would add a null
    // and as_object would throw.
    auto& scriptData = block["scriptData"].as_object();
    scriptData["League"] = OwnLeagueBlock(act);
    scriptData["activePerks"] =
        boost::json::value_from(LeagueTable(act.offers).Perks(act.player.Read(kLeaguePlace).standing));
}

// A player who has not been told the week's results knows nothing of the next league yet, and still has the
// one in which they were won. Returns that week's ranking, or null if the player knows the present one.
const Ranking* UntoldRanking(const Act& act) {
    const auto& untold = act.player.Read(kLeagueResult);
    // A result whose bucket lacks the player counts as told. The pointer that is returned leads
    // into the stored result, so it must not be used after that is changed or reset.
    const bool isRanked =
        untold && std::ranges::count(untold->bucket, act.player.Id(), &RankedPlayer::id) > 0;
    return isRanked ? &untold->bucket : nullptr;
}

object KnownLeagueBlock(const Act& act) {
    const Ranking* untold = UntoldRanking(act);
    if (!untold) return OwnLeagueBlock(act);
    // Always finds the player, because UntoldRanking answers a ranking only if the player is in
    // it. The rank is the position counted from 1: the third entry has rank 3.
    const auto own = std::ranges::find(*untold, act.player.Id(), &RankedPlayer::id);
    return LeagueBlock(act.offers, own->standing, int(own - untold->begin()) + 1, own->points);
}

void DescribeLeagueInProfile(const Act& act, object& profile) {
    if (!HasLeagues(act.player, act.offers)) return;
    object league = KnownLeagueBlock(act);
    // Tells the game that the block above belongs to a finished week and not to the present one.
    league["IsOver"] = UntoldRanking(act) != nullptr;
    profile["league"] = std::move(league);
}

// ---- Lists ----

array LeagueRows(const Act& act, const Ranking& ranking, std::int64_t firstRank = 1,
                 std::int64_t lastRank = kLongestList) {
    array rows;
    // Ranks count from 1, and both ends are cut to the ranking: asking for 0 to 50 of 30 players
    // gives 1 to 30. If the last rank lies before the first, there are no rows.
    for (auto rank = std::max<std::int64_t>(firstRank, 1); rank <= std::min(lastRank, std::ssize(ranking));
         ++rank) {
        const RankedPlayer& one = ranking[std::size_t(rank - 1)];
        const Player* player = act.book.FindPlayer(one.id);
        // Players who are no longer in the book are left out, but the others keep their ranks, so
        // the rows may go 1, 2, 4.
        if (!player) continue;
        object row = {{"DisplayName", NameOf(*player)},
                      {"PlayerId", one.id},
                      {"Card", CardOf(*player, act.now)},
                      {"League", LeagueBlock(act.offers, one.standing, int(rank), one.points)}};
        // Only the caller's own row has "UserName".
        if (player == &act.player) row["UserName"] = one.id;
        rows.push_back(std::move(row));
    }
    return rows;
}

object GetLeagueBucket(EventCall& call) {
    RequireLeagues(call);
    const std::string asked = call.Text("LbId");
    // Two codes are accepted, because until the result is collected the game may ask for the
    // league it still knows or for the new one. The code only gives permission; which bucket is
    // shown depends on whether a result is untold.
    if (asked != OwnLeagueCode(call) && asked != KnownLeagueBlock(call).at("LBShortCode").as_string())
        throw Refusal("LbId", "NOT_YOURS");
    const Ranking* untold = UntoldRanking(call);
    return {{"result",
             object{{"FeatureStatus", FeatureStatus(call)},
                    {"IsOver", untold != nullptr},
                    {"Bucket", LeagueRows(call, untold ? *untold : BucketOf(call.book, call.player))}}}};
}

object GetLeagueStandings(EventCall& call) {
    RequireLeagues(call);
    // Shows the present bucket even while a result is untold, unlike GetLeagueBucket.
    return {{"result", LeagueRows(call, BucketOf(call.book, call.player), call.Number("RankStart"),
                                  call.Number("RankEnd"))}};
}

object GetGlobalLeagueLeaders(EventCall& call) {
    RequireLeagues(call);
    // Needs no lower bound, since LeagueRows gives no rows for 0 or less.
    const auto count = std::min<std::int64_t>(call.Number("NumLeaders"), kLongestList);
    return {{"globalLeagueLeaders",
             object{{"FeatureStatus", FeatureStatus(call)},
                    {"LeadersDetail", LeagueRows(call, RankEverybody(call.book), 1, count)}}}};
}

// ---- The week's result ----

const LeagueResult* ResultToTell(const Act& act) {
    const auto& result = act.player.Read(kLeagueResult);
    // During the pause between two weeks the result is held back, so it is neither shown nor paid
    // until the next week runs. UntoldRanking does not wait for this.
    return result && !IsBetweenLeagueWeeks(act.now) ? &*result : nullptr;
}

object GetLeagueEndInfo(EventCall& call) {
    RequireLeagues(call);
    const LeagueResult* result = ResultToTell(call);
    // "LeagueType" is the league that the player has now, while the rows of the bucket carry the
    // standings of the week that is told.
    const object status = {{"LeagueType", result ? OwnLeagueCode(call) : ""},
                           {"LeagueStartTime", MomentText(NextLeagueWeek(call.now))},
                           {"LeagueEndTime", MomentText(LeagueWeekEnd(call.book, call.now))},
                           {"ShowNewPerkText", false}};
    // All members are there even without a result, with 0, false or an empty list in place of its
    // values.
    return {{"LeagueEndInfo", object{{"FeatureStatus", FeatureStatus(call)},
                                     {"Reward", object{{"CoinRewardAmount", result ? result->reward : 0}}},
                                     {"LeagueStatus", status},
                                     {"LeagueBucket", result ? LeagueRows(call, result->bucket) : array()},
                                     {"NewBetTierUnlocked", result && result->hasNewPerk}}}};
}

array GiveLeagueRings(Act& act) {
    array added;
    // Starts at the lowest tier each time, so a player who rose by several tiers gets the rings in
    // between as well. GiveItem leaves out owned ones: at tier 2 with the ring of tier 0, two are
    // added.
    for (int tier = 0; tier <= act.player.Read(kLeaguePlace).standing.tier; ++tier)
        for (const auto& ring : GiveItem(act, "Ring_" + LeagueTable(act.offers).TierName(tier)))
            added.push_back(ring);
    return added;
}

// Succeeds even if there is nothing left to pay. If the first answer was lost, the window asks again, and
// must be able to close.
object CollectLeagueReward(EventCall& call) {
    RequireLeagues(call);
    Coins coins = 0;
    array rings;
    if (const LeagueResult* result = ResultToTell(call)) {
        coins = Pay(call.player, result->reward);
        rings = GiveLeagueRings(call);
        // Comes last, because result points into this record. Afterwards ResultToTell answers
        // null, so a repeated request is paid nothing.
        call.player.Change(kLeagueResult).reset();
    }
    // The player's block is made after the payment and the reset, so it describes the state that
    // they leave.
    return {{"result", object{{"addedItems", std::move(rings)}}},
            {"coinsAwarded", coins},
            {"player", PlayerBlock(call)}};
}

// ---- For developers ----

object DebugSetPlayerLeague(EventCall& call) {
    RequireLeagues(call);
    const auto standing = LeagueTable(call.offers).Find(call.Text("NewLeague"));
    if (!standing) throw Refusal("NewLeague", "UNKNOWN");
    // Must precede GiveLeagueRings, which reads the tier from here. Rings of higher tiers that the
    // player already has are not taken away.
    call.player.Change(kLeaguePlace).standing = *standing;
    return {{"items", GiveLeagueRings(call)}};
}

object DebugSetPlayerLeaguesPoints(EventCall& call) {
    RequireLeagues(call);
    const std::string text = call.Text("LeaguePoints");
    std::int64_t points = -1;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), points);
    // If there is no number or it is too large, from_chars leaves the -1 in place, which is
    // refused like any negative number. The second condition refuses texts with something after
    // the number, such as "12x".
    if (points < 0 || read.ptr != text.data() + text.size()) throw Refusal("LeaguePoints", "UNREADABLE");
    call.player.balances.leaguePoints = points;
    return {};
}

// Gives the player just enough points to be ahead of the one who has that rank.
object DebugSetLeagueRank(EventCall& call) {
    RequireLeagues(call);
    Ranking others = BucketOf(call.book, call.player);
    // The player's own entry has to go, or the ranks below would be counted with it.
    std::erase_if(others, [&](const RankedPlayer& one) { return one.id == call.player.Id(); });
    const std::int64_t rank = call.Number("NewRank");
    if (rank < 1 || rank > std::ssize(others) + 1) throw Refusal("NewRank", "OUT_OF_RANGE");
    // If the others have 90, 70 and 50 points, rank 2 gives 70 + 1 = 71, between the first two.
    // Rank 4 comes after all of them and gives 0.
    call.player.balances.leaguePoints =
        rank <= std::ssize(others) ? others[std::size_t(rank - 1)].points + 1 : 0;
    call.player.Change(kLeaguePlace).lastScored = call.now;
    return {};
}

object DebugSetLeagueExpiration(EventCall& call) {
    RequireLeagues(call);
    std::tm written{};
    std::istringstream text(call.Text("ExpirationDate"));
    if (!(text >> std::get_time(&written, "%Y-%m-%dT%H:%M:%S")))
        throw Refusal("ExpirationDate", "UNREADABLE");
    // The date is read as UTC. One that has passed is replaced by the next second, so the end of
    // the week always lies ahead.
    EndLeagueWeekEarly(call.book, std::max<Seconds>(timegm(&written), call.now + 1));
    return {};
}

object DebugStartLeagueProcessing(EventCall& call) {
    RequireLeagues(call);
    // Ends the week for the whole book, not just for the caller.
    EndLeagueWeek(call.book, call.offers, call.rewardChance);
    return {};
}

// Initializing these two constants registers the descriptions and the handlers, without a call
// from elsewhere.
[[maybe_unused]] const bool leagueBlocks =
    AddFeature("leagues", {.describePlayer = DescribeLeague, .describeProfile = DescribeLeagueInProfile});
[[maybe_unused]] const bool leagueEvents =
    AddEvents({{"GetLeagueBucket", GetLeagueBucket},
               {"GetLeagueStandings", GetLeagueStandings},
               {"GetGlobalLeagueLeaders", GetGlobalLeagueLeaders},
               {"GetLeagueEndInfo", GetLeagueEndInfo},
               {"CollectLeagueReward", CollectLeagueReward},
               {"DebugSetPlayerLeague", DebugSetPlayerLeague},
               {"DebugSetPlayerLeaguesPoints", DebugSetPlayerLeaguesPoints},
               {"DebugSetLeagueRank", DebugSetLeagueRank},
               {"DebugSetLeagueExpiration", DebugSetLeagueExpiration},
               {"DebugStartLeagueProcessing", DebugStartLeagueProcessing}});

}  // namespace
}  // namespace Services
