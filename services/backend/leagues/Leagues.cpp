/*
 * Seats players in buckets, counts their points, ranks them, and moves and rewards them when the
 * week is over. The seats are one shared record of player ids, while points, standing and waiting
 * result belong to the player, so a ranking is worked out from both whenever it is asked for. A
 * counted spin goes through EarnLeaguePoints, which first seats the player if necessary. When the
 * week falls due, EndLeagueWeek closes it for the ranked players and then forms new buckets from
 * their new standings. The registrations at the end connect all this to accounts, spins and the
 * town.
 */
#include "services/backend/leagues/Leagues.h"

#include <algorithm>
#include <limits>

#include "services/backend/events/Features.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

constexpr std::size_t kBucketSize = 20;
constexpr Seconds kLeagueWeek = 7 * kDay, kBetweenLeagueWeeks = 10 * kMinute;
// 1 January 1970 was a Thursday, so the first Monday began four days later.
constexpr Seconds kFirstMonday = 4 * kDay;  // of 1970

using Bucket = std::vector<std::string>;
struct LeagueWeek {
    std::vector<Bucket> buckets;  // the highest first
    // 0 stands for the usual end. FormBuckets writes a whole new week and so clears an early end.
    Seconds earlyEnd = 0;
};
BOOST_DESCRIBE_STRUCT(LeagueWeek, (), (buckets, earlyEnd))
constexpr Shared<LeagueWeek> kLeagueWeeks{"league week"};
constexpr std::string_view kRunningWeek = "running";

// Reading does not create the record. Until there is one, callers get an empty week, which is
// static so that the reference stays valid.
const LeagueWeek& RunningWeek(PlayerBook& book) {
    static const LeagueWeek none;
    const auto* week = book.Find(kLeagueWeeks, kRunningWeek);
    return week ? *week : none;
}

// The pointer leads into the running week, so it must not be kept across FormBuckets, which
// replaces the buckets.
const Bucket* FindBucket(PlayerBook& book, const Player& player) {
    for (const Bucket& bucket : RunningWeek(book).buckets)
        if (std::ranges::find(bucket, player.Id()) != bucket.end()) return &bucket;
    return nullptr;
}

// Luck mixes neighbouring leagues. If each bucket had only players of one standing, whoever is between two of
// them would be the first of the one and the last of the other in turn. Players who are left over join the
// lowest bucket, so that nobody wins for lack of rivals.
void FormBuckets(PlayerBook& book, const Offers& offers, Chance& chance) {
    // A star is worth 100, and luck adds up to about eight stars. A player at height 10 with luck
    // 700 has 1700 and is placed before one at height 15 with luck 100, who has 1600.
    constexpr int kMixedStars = 8, kPartsOfAStar = 100;
    const LeagueTable table(offers);
    std::vector<std::pair<int, std::string>> players;
    for (const Player* player : book.Everybody())
        if (HasLeagues(*player, offers))
            players.emplace_back(kPartsOfAStar * table.Height(player->Read(kLeaguePlace).standing) +
                                     chance.Below(kPartsOfAStar * kMixedStars),
                                 player->Id());
    std::ranges::sort(players, std::greater());
    // 47 players make two buckets, one of 20 and one of 27. Fewer than 20 still make one, and even
    // without players there is an empty bucket, on which JoinLeagues relies.
    std::vector<Bucket> buckets(std::max<std::size_t>(1, players.size() / kBucketSize));
    for (std::size_t place = 0; place < players.size(); ++place)
        buckets[std::min(place / kBucketSize, buckets.size() - 1)].push_back(players[place].second);
    book.Change(kLeagueWeeks, kRunningWeek) = {.buckets = std::move(buckets)};
}

// A sort key: more points come first, and of equal points those that were reached earlier.
std::pair<std::int64_t, Seconds> OrderOf(const Player& player) {
    return {-player.balances.leaguePoints, player.Read(kLeaguePlace).lastScored};
}

// Ids without a player are skipped, so a ranking can be shorter than its bucket. Players equal in
// points and time keep the order of the bucket, and LeagueRankOf has to break such ties in the
// same way.
Ranking Rank(PlayerBook& book, const Bucket& ids) {
    std::vector<const Player*> players;
    for (const std::string& id : ids)
        if (const Player* player = book.FindPlayer(id)) players.push_back(player);
    std::ranges::stable_sort(players, {}, [](const Player* player) { return OrderOf(*player); });
    Ranking ranking;
    for (const Player* player : players) {
        const LeaguePlace& place = player->Read(kLeaguePlace);
        ranking.push_back({player->Id(), place.standing, player->balances.leaguePoints, place.lastScored});
    }
    return ranking;
}

}  // namespace

// ---- A player's place ----

bool HasLeagues(const Player& player, const Offers& offers) {
    return IsSwitchedOn(offers.GameConfig("LeaguesSettings")) &&
           player.balances.level >= NumberIn<int>(offers.GameConfig("DailyChallengesConfig"), "unlockLevel");
}

void JoinLeagues(Act& act) {
    if (!HasLeagues(act.player, act.offers)) return;
    // New buckets take in those who have leagues already, so the search below comes afterwards and
    // prevents a second seat.
    if (RunningWeek(act.book).buckets.empty()) FormBuckets(act.book, act.offers, act.rewardChance);
    if (!FindBucket(act.book, act.player))
        act.book.Change(kLeagueWeeks, kRunningWeek).buckets.back().push_back(act.player.Id());
}

void EarnLeaguePoints(Act& act, std::int64_t points) {
    // Points earned in the pause are dropped, not saved for the next week.
    if (!HasLeagues(act.player, act.offers) || IsBetweenLeagueWeeks(act.now)) return;
    JoinLeagues(act);
    act.player.balances.leaguePoints = SaturatingSum(act.player.balances.leaguePoints, points);
    // Further points at the same moment leave the place as it is, so there is nothing to change.
    if (act.player.Read(kLeaguePlace).lastScored != act.now)
        act.player.Change(kLeaguePlace).lastScored = act.now;
}

int LeagueAmbition(const Act& act, std::string_view home) {
    constexpr int kUsual = 100, kMost = 200, kForAStar = 30;
    const LeagueTable table(act.offers);
    const Standing standing = act.player.Read(kLeaguePlace).standing;
    // Positive if the player is below home. Two stars above it give 100 - 60 = 40 percent, and
    // four stars below it give 220, cut to 200. An unknown home counts as the present standing and
    // gives 100.
    const int starsBelow = table.Height(table.Find(home).value_or(standing)) - table.Height(standing);
    return std::clamp(kUsual + kForAStar * starsBelow, 0, kMost);
}

// ---- Who is ahead ----

Ranking BucketOf(PlayerBook& book, const Player& player) {
    const Bucket* bucket = FindBucket(book, player);
    return bucket ? Rank(book, *bucket) : Ranking();
}

Ranking RankEverybody(PlayerBook& book) {
    Bucket all;
    for (const Bucket& bucket : RunningWeek(book).buckets)
        all.insert(all.end(), bucket.begin(), bucket.end());
    return Rank(book, all);
}

// Counts the players ahead in place of sorting all, because the reply to each spin has the rank.
int LeagueRankOf(PlayerBook& book, const Player& player) {
    const Bucket* bucket = FindBucket(book, player);
    if (!bucket) return 0;
    const auto own = OrderOf(player);
    int rank = 1;
    // Rivals with an equal order are ahead only if they stand before the player in the bucket,
    // which matches the stable sort in Rank. It turns false at the player's own id, before the
    // comparison, so that nobody counts as their own rival.
    bool isListedEarlier = true;
    for (const std::string& id : *bucket) {
        if (id == player.Id()) isListedEarlier = false;
        if (const Player* rival = book.FindPlayer(id)) {
            const auto order = OrderOf(*rival);
            rank += order < own || (order == own && isListedEarlier);
        }
    }
    return rank;
}

// ---- The week ----

Seconds NextLeagueWeek(Seconds now) { return now - (now - kFirstMonday) % kLeagueWeek + kLeagueWeek; }
// The pause includes Sunday 23:50 itself. At Monday 00:00 NextLeagueWeek already gives the Monday
// after, so the pause is over.
bool IsBetweenLeagueWeeks(Seconds now) { return NextLeagueWeek(now) - now <= kBetweenLeagueWeeks; }

Seconds LeagueWeekEnd(PlayerBook& book, Seconds now) {
    // An early end holds only while it is still ahead, and it can't put off the usual end.
    const Seconds usual = NextLeagueWeek(now) - kBetweenLeagueWeeks, early = RunningWeek(book).earlyEnd;
    return early > now ? std::min(early, usual) : usual;
}

void EndLeagueWeekEarly(PlayerBook& book, Seconds moment) {
    book.Change(kLeagueWeeks, kRunningWeek).earlyEnd = moment;
}

// Who knows nothing of the last result yet can't fall from the league that it brought. So a long absence
// costs no more than one week.
static void CloseWeekOf(Player& player, int rank, const Ranking& bucket, const LeagueTable& table) {
    constexpr Coins kMostThatTheGameReads = std::numeric_limits<std::int32_t>::max();
    // Takes the points and sets them to 0 for the next week in one step.
    const bool hasPoints = std::exchange(player.balances.leaguePoints, 0) > 0;
    const Standing before = player.Read(kLeaguePlace).standing, after = table.After(before, rank, hasPoints);
    // Has to be read before a result is created below, or everybody would seem to be away.
    const bool isAway = player.Read(kLeagueResult) && !IsOfTheTown(player.Id());
    // Without points, a player falls one star and gets a result. While that result waits, further
    // weeks without points change nothing, except for the townsfolk. On the lowest star there is
    // nothing to lose, so no result is made.
    if (!hasPoints && (after == before || isAway)) return;
    // Writes a new place, which also sets lastScored back to 0.
    player.Change(kLeaguePlace) = {.standing = after};

    auto& result = player.Change(kLeagueResult);
    if (!result) result.emplace();
    // The payout is that of the standing in which the week was played, not of the one it led to.
    const Coins reward = hasPoints ? table.Reward(before, rank) : 0;
    if (reward > 0 || result->reward == 0) result->bucket = bucket;  // the bucket in which the reward was won
    result->reward = std::min(result->reward + reward, kMostThatTheGameReads);
    // Perks add up with height, so a different count means that some were won or lost. If it is
    // the same, news from an earlier week that still waits is kept.
    const auto newPerks = std::ssize(table.Perks(after)) - std::ssize(table.Perks(before));
    if (newPerks != 0) result->hasNewPerk = newPerks > 0;
}

void EndLeagueWeek(PlayerBook& book, const Offers& offers, Chance& chance) {
    const LeagueTable table(offers);
    for (const Bucket& bucket : RunningWeek(book).buckets) {
        // The ranking is a copy made before any points are cleared, so closing one player's week
        // can't shift the ranks of the others.
        const Ranking ranking = Rank(book, bucket);
        int rank = 0;
        for (const RankedPlayer& one : ranking) CloseWeekOf(book.Open(one.id), ++rank, ranking, table);
    }
    // Must come last, because it sorts by the new standings and replaces the buckets that the loop
    // walks through.
    FormBuckets(book, offers, chance);
}

// ---- Its share in accounts, spins and the town ----

namespace {

void LeaveBucket(PlayerBook& book, const Player& player) {
    // Without a seat there is nothing to remove, and the shared record is not touched.
    if (!FindBucket(book, player)) return;
    for (Bucket& bucket : book.Change(kLeagueWeeks, kRunningWeek).buckets) std::erase(bucket, player.Id());
}

// The merged account takes the place in the bucket that belongs to its points.
void MergeSeats(Merger& merger) {
    const bool isLeavingKept = &merger.kept == &merger.leaving;
    // The seat of the account that is not kept goes first. If this came after the renaming below,
    // the staying id would be removed from the kept seat as well.
    LeaveBucket(merger.book, isLeavingKept ? merger.staying : merger.leaving);
    if (!isLeavingKept) return;
    if (FindBucket(merger.book, merger.leaving))
        for (Bucket& bucket : merger.book.Change(kLeagueWeeks, kRunningWeek).buckets)
            std::ranges::replace(bucket, merger.leaving.Id(), merger.staying.Id());
    // The waiting result lists its bucket by id, too, so the player's own row has to follow the
    // new id.
    if (merger.kept.Read(kLeagueResult))
        for (RankedPlayer& one : merger.kept.Change(kLeagueResult)->bucket)
            if (one.id == merger.leaving.Id()) one.id = merger.staying.Id();
}

// In the pause, LeagueWeekEnd gives the end that has just passed. Going on from the next Monday
// gives the Sunday after it, so the same end does not come up twice.
Seconds NextLeagueWeekEnd(PlayerBook& book, const Offers& offers, Seconds after) {
    if (!IsSwitchedOn(offers.GameConfig("LeaguesSettings"))) return 0;
    return LeagueWeekEnd(book, IsBetweenLeagueWeeks(after) ? NextLeagueWeek(after) : after);
}

// A counted spin is worth one point, whatever its bet.
[[maybe_unused]] const bool leagueSeats =
    AddFeature("league seats", {.enterLobby = [](EventCall& call, auto&) { JoinLeagues(call); },
                                .countSpin = [](Act& act, PaidSpin&) { EarnLeaguePoints(act, 1); },
                                .merge = MergeSeats,
                                .forget = [](Act& act) { LeaveBucket(act.book, act.player); }});

[[maybe_unused]] const bool leagueLife = AddHabit(
    "leagues",
    {.moveIn =
         [](Visit& visit, const boost::json::object& written) {
             // A code that is not in the table leaves the standing as it was.
             if (const auto standing = LeagueTable(visit.offers).Find(TextIn(written, "league")))
                 visit.player.Change(kLeaguePlace).standing = *standing;
         },
     .visit =
         [](Visit& visit) {
             if (visit.player.Read(kLeagueResult)) visit.Send("CollectLeagueReward");
         },
     .nextDue = NextLeagueWeekEnd,
     .fallDue = [](DueMoment& moment) { EndLeagueWeek(moment.book, moment.offers, moment.chance); }});

}  // namespace
}  // namespace Services
