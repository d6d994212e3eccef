/*
 * Draws a player's set of challenges when the last one has run out, counts what the player does
 * towards it and pays for completed tiers. Spins, chosen free spins and named deeds each become a
 * `Deed`, which `CountForAll` offers to the challenges of the day; `CountFor` advances one of them
 * and gathers its rewards. The set lives in the player's `kChallengeDay` record, and the goals and
 * payments depend on values stored there. `TodaysChallenges` must therefore run before anything
 * works out terms. Coins go back to the caller, while league points are credited at once.
 */
#include <algorithm>
#include <cmath>

#include "services/backend/events/Features.h"
#include "services/backend/gifting/Gifts.h"
#include "services/backend/leagues/Leagues.h"

// The daily challenges: one from each group of content/backend/challenges.json, and none that was there the
// day before. A challenge has several tiers, one after another. What completes a tier also pays it, so there
// is nothing to collect.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

struct Challenge {
    std::string id;       // of its first kind
    std::string machine;  // empty for any machine
    // Counted from 0, and shown to the player from 1. It stays at the last tier when the challenge
    // is done.
    int tier = 0;
    // Within the current tier only. It can pass the goal when the last tier is completed, so
    // `DetailsOf` caps what is shown.
    std::int64_t progress = 0;
    bool isDone = false;  // the last tier, too, is paid

    bool operator==(const Challenge&) const = default;
};
BOOST_DESCRIBE_STRUCT(Challenge, (), (id, machine, tier, progress, isDone))

struct ChallengeDay {
    Seconds ends = 0;
    // As they were when the challenges were drawn, so that a new level does not change them.
    Coins hourlyCoins = 0;  // the tiers pay a share of them
    Coins bet = 0;          // goals in coins are in such bets; 0 for a day that an older game has drawn
    Coins highestBet = 0;   // of those that were open
    std::vector<Challenge> challenges;
    bool wasSeen = false;
    Coins lastBet = 0;
    // Paid spins of this day. A new day starts at 0, and its draw compares the old number with a
    // kind's `spinsADay`.
    std::int64_t spins = 0;
};
BOOST_DESCRIBE_STRUCT(ChallengeDay, (),
                      (ends, hourlyCoins, bet, highestBet, challenges, wasSeen, lastBet, spins))
constexpr Mark<ChallengeDay> kChallengeDay{"challenges"};

bool HasChallenges(const Act& act) {
    const auto& config = act.offers.GameConfig("DailyChallengesConfig");
    return IsSwitchedOn(config) && act.player.balances.level >= NumberIn<int>(config, "unlockLevel");
}

const array& WrittenChallenges(const Act& act, std::string_view member) {
    return act.offers.Document("challenges").at(member).as_array();
}

// Null if this version of the game has no such kind.
const object* FindKind(const Act& act, std::string_view id) {
    const auto find = [&](const array& kinds) -> const object* {
        for (const auto& kind : kinds)
            if (kind.at("id").as_string() == id) return &kind.as_object();
        return nullptr;
    };
    for (const auto& group : WrittenChallenges(act, "groups"))
        if (const object* kind = find(group.as_array())) return kind;
    // `DrawChallenges` picks from the groups alone; a challenge gets to these kinds by the `then`
    // of another.
    return find(WrittenChallenges(act, "laterKinds"));
}

// Some kinds lead on to another one with the next tier.
const object* KindOf(const Act& act, const Challenge& challenge) {
    const object* kind = FindKind(act, challenge.id);
    // One step for each completed tier; a kind without `then` stays as it is. If A leads to B and
    // B to nothing, tier 0 is A, and tiers 1 and 2 are both B. An unknown name ends the walk with
    // null.
    for (int tier = 0; kind && tier < challenge.tier; ++tier)
        if (kind->contains("then")) kind = FindKind(act, TextIn(*kind, "then"));
    return kind;
}

// ---- The day's set ----

// The highest bet that the player may make with so many of them in hand, or else the lowest.
Coins BetWithInHand(const Act& act, Coins bets) {
    const Balances& has = act.player.balances;
    Coins highest = 0;
    for (const auto& machine : act.offers.Machines())
        for (const BetTier& tier : machine.bets)
            if (highest == 0 || (tier.unlockLevel <= has.level && tier.betAmount <= has.coins / bets))
                highest = std::max(highest, tier.betAmount);
    return highest;
}

// Some kinds ask for what not every player has on every day.
bool IsWithinReach(const Act& act, const ChallengeDay& day, const ChallengeDay& dayBefore,
                   const object& kind) {
    constexpr Coins kBetsInHand = 200, kTimesOwnBet = 5, kSpinsToALevel = 60;
    const auto& counts = kind.at("counts").as_string();
    const Balances& has = act.player.balances;
    // `dayBefore` is the last set that was drawn, however long ago that was.
    if (dayBefore.spins < NumberIn<std::int64_t>(kind, "spinsADay")) return false;
    if (counts == "hourly coins") {  // those of this very moment, or others that are ready
        const Seconds last = act.player.Details().lastLobbyCollect;
        return last == act.now || last + act.offers.Money().secondsToLobbyCoins <= act.now;
    }
    // The highest bet must fit 200 times into the player's coins and be at most 5 times the day's
    // bet. With 1,000,000 coins and a day's bet of 1,000, both limits are 5,000.
    if (counts == "highest bets")
        return day.highestBet <= std::min(has.coins / kBetsInHand, day.bet * kTimesOwnBet);
    // Sets the missing experience against the coins of 60 spins, one for one: with a day's bet of
    // 1,000, at most 60,000 may be missing.
    if (counts == "levels")
        return act.offers.Money().ExperienceFor(has.level) - has.experience <= day.bet * kSpinsToALevel;
    // Only the first tier's goal has to be possible with the gifts of today.
    if (counts == "gifts")
        return std::ssize(GiftsOfToday(act)) >= kind.at("goals").at(0).to_number<std::int64_t>();
    return true;
}

std::vector<Challenge> DrawChallenges(Act& act, const ChallengeDay& day, const ChallengeDay& dayBefore) {
    // The list must not be empty, since one of its entries is taken in any case.
    const auto draw = [&](const auto& list) {
        return list[std::size_t(act.rewardChance.Below(int(list.size())))];
    };
    std::vector<std::string> open;
    for (const auto& machine : act.offers.Machines())
        if (machine.slots && act.player.HasUnlocked(machine.name)) open.push_back(machine.name);
    // Machines of the last set are avoided as long as another one is left. If A, B and C are open
    // and all three were used in that order, C remains.
    for (const Challenge& challenge : dayBefore.challenges)
        if (open.size() > 1) std::erase(open, challenge.machine);

    std::vector<Challenge> drawn;
    for (const auto& group : WrittenChallenges(act, "groups")) {
        std::vector<Challenge> fresh, asYesterday;
        for (const auto& written : group.as_array()) {
            const object& kind = written.as_object();
            const std::string id = TextIn(kind, "id");
            const bool needsMachine = TextIn(kind, "key").ends_with("MACHINE");
            if ((needsMachine && open.empty()) || !IsWithinReach(act, day, dayBefore, kind)) continue;
            // Compared by the first kind, so a challenge that has moved on through `then` still
            // counts as the one that was drawn. A machine is drawn for each candidate here, also
            // for those that are not chosen below.
            const bool isFresh = std::ranges::count(dayBefore.challenges, id, &Challenge::id) == 0;
            (isFresh ? fresh : asYesterday).push_back({id, needsMachine ? draw(open) : ""});
        }
        // Kinds of the last set are only a fallback. A group with nothing within reach adds no
        // challenge, so there may be fewer challenges than groups.
        if (!fresh.empty() || !asYesterday.empty())
            drawn.push_back(draw(fresh.empty() ? asYesterday : fresh));
    }
    return drawn;
}

// Reading may change the player: a new set is stored as soon as someone asks for it after the old
// one has ended. The reference leads into the stored record.
const ChallengeDay& TodaysChallenges(Act& act) {
    constexpr Coins kBetsThatLast = 200;
    const ChallengeDay& last = act.player.Read(kChallengeDay);
    const PlayerDay today = act.Today();
    if (!today.HasPassed(last.ends) && last.bet > 0) return last;
    // The day's bet is one that the player can afford 200 times, but no more than the last bet
    // made. If 5,000 is affordable and the last bet was 1,000, goals are in bets of 1,000.
    const Coins bet = BetWithInHand(act, kBetsThatLast);
    ChallengeDay day{.ends = today.ends,
                     .hourlyCoins = act.offers.Money().LobbyCoinsAt(act.player.balances.level),
                     .bet = last.lastBet > 0 ? std::min(bet, last.lastBet) : bet,
                     .highestBet = BetWithInHand(act, 1),
                     .challenges = {},
                     .lastBet = last.lastBet};
    day.challenges = DrawChallenges(act, day, last);
    // Written last, because `last` may refer to the very record that is replaced here, and the
    // draw still needs its challenges and spins.
    return act.player.Change(kChallengeDay) = std::move(day);
}

// The tier of a challenge that is being played.
struct ChallengeTerms {
    std::int64_t goal;
    Coins coins;
    std::int64_t experience, leaguePoints;
    bool isLast;
};

ChallengeTerms TermsOf(const Act& act, const object& kind, int tier) {
    const array& tiers = WrittenChallenges(act, "tiers");
    // Tiers past the end use the last one. Each kind needs a goal for every tier it can reach, or
    // `at` throws.
    const auto index = std::min(std::size_t(tier), tiers.size() - 1);
    const object& pays = tiers[index].as_object();
    const ChallengeDay& day = act.player.Read(kChallengeDay);
    // This covers coins bet, coins won and coins won in one spin. A written goal of 50 with a
    // day's bet of 1,000 becomes 50,000 coins; other goals are plain counts.
    const bool isInBets = TextIn(kind, "counts").starts_with("coins");
    return {kind.at("goals").at(index).to_number<std::int64_t>() * (isInBets ? day.bet : 1),
            std::llrint(NumberIn<double>(pays, "hourlyCoins") * double(day.hourlyCoins)),
            NumberIn<std::int64_t>(pays, "experience"), NumberIn<std::int64_t>(pays, "leaguePoints"),
            index + 1 == tiers.size()};
}

object DetailsOf(const Act& act, const object& kind, const Challenge& challenge) {
    const ChallengeTerms terms = TermsOf(act, kind, challenge.tier);
    std::string description = TextIn(kind, "description");
    FillGap(description, "{goal}", NumberText(terms.goal));
    if (const auto* machine = act.offers.FindMachine(challenge.machine))
        FillGap(description, "{machine}", TextIn(machine->profile, "displayName"));
    return {{"challengeKey", kind.at("key")},
            {"title", kind.at("title")},
            {"description", description},
            {"coinReward", terms.coins},
            {"xpReward", terms.experience},
            {"leagueReward", terms.leaguePoints},
            {"currentProgress", std::min(challenge.progress, terms.goal)},
            {"goal", terms.goal},
            {"navigate", challenge.machine},
            {"tier", challenge.tier + 1}};
}

array AllDetails(Act& act) {
    if (!HasChallenges(act)) throw Refusal("challenges", "LOCKED");
    array all;
    // Challenges whose kind is unknown are left out of the answer but stay in the record.
    for (const Challenge& challenge : TodaysChallenges(act).challenges)
        if (const object* kind = KindOf(act, challenge)) all.push_back(DetailsOf(act, *kind, challenge));
    return all;
}

object GetDailyChallenges(EventCall& call) {
    // This comes before the record is marked as seen, because it may draw a new set, which starts
    // unseen and would replace the mark.
    array all = AllDetails(call);
    ChallengeDay& day = call.player.Change(kChallengeDay);
    day.wasSeen = true;
    return {{"dailyChallengesData",
             object{{"expirationDate", MomentText(call.Today().ends)}, {"dailyChallenges", std::move(all)}}}};
}

void TellOfUnseenChallenges(EventCall& call, object& reply) {
    const ChallengeDay& day = call.player.Read(kChallengeDay);
    // An ended day counts as unseen, so entering the lobby can show the mark without drawing the
    // new set.
    reply["displayDailyChallengesPip"] =
        HasChallenges(call) && (call.Today().HasPassed(day.ends) || !day.wasSeen);
}

// ---- Progress ----

void PushChallengeUpdate(Act& act, array completed, array updated) {
    act.messages.push_back({{"@class", ".ScriptMessage_DailyChallengesUpdate"},
                            {"extCode", "DailyChallengesUpdate"},
                            {"data", object{{"completedChallenges", std::move(completed)},
                                            {"updatedChallenges", std::move(updated)},
                                            {"leagueRank", LeagueRankOf(act.book, act.player)}}}});
}

// These two do not add up like the others, so `ProgressAfter` treats them itself.
constexpr std::string_view kRow = "wins in a row", kBestSpin = "coins won in one spin";

// What a challenge can count: a spin, the free spins that were chosen in one, or anything else by its name.
struct Deed {
    std::string machine{};
    Coins bet = 0, win = 0;
    const SpinResult* spin = nullptr;
    bool isChosen = false;  // the spin was counted, and these are only its free spins
    std::string_view name{};
    std::int64_t times = 0;
};

// How many of these symbols the free spins and the like show that a spin brings.
std::int64_t SymbolsAfter(const SpinResult& spin, SymbolSet MathModel::* wanted) {
    std::int64_t count = 0;
    for (const SpinRun& run : spin.runs)
        for (const SpinResult& further : run.spins)
            count += further.CellsWith(further.model->*wanted).Count() + SymbolsAfter(further, wanted);
    return count;
}

bool BringsFreeSpins(const SpinResult& spin) {
    // A choice counts at once, since `StepOf` gives nothing for free spins when the chosen ones
    // are counted later.
    if (spin.opensChoice) return true;
    for (const SpinRun& run : spin.runs) {
        if (run.name == "FreeSpins") return true;
        for (const SpinResult& further : run.spins)
            if (BringsFreeSpins(further)) return true;
    }
    return false;
}

// How often the deed did what is counted.
std::int64_t StepOf(const Act& act, const Deed& deed, std::string_view counts) {
    constexpr std::pair<std::string_view, const char*> kSizes[] = {
        {"big wins", "bigWinMinRatio"}, {"mega wins", "megaWinMinRatio"}, {"epic wins", "epicWinMinRatio"}};
    // Yields 1 or 0. With a ratio of 10 and a bet of 500, a win counts from 5,000. The bet is
    // taken as at least 1, or a deed without bet and win would reach any ratio.
    for (const auto& [size, ratio] : kSizes)
        if (counts == size)
            return double(deed.win) >= double(std::max<Coins>(deed.bet, 1)) *
                                           NumberIn<double>(act.offers.GameConfig("WinTypeRatios"), ratio);
    if (counts == "coins won") return deed.win;
    // Below this line there is a spin. Deeds without one count only under their own name.
    if (!deed.spin) return deed.name == counts ? deed.times : 0;
    constexpr std::pair<std::string_view, SymbolSet MathModel::*> kSymbols[] = {
        {"wilds", &MathModel::wilds}, {"bonus symbols", &MathModel::specials}};
    for (const auto& [symbols, wanted] : kSymbols)
        if (counts == symbols)
            return SymbolsAfter(*deed.spin, wanted) +
                   (deed.isChosen ? 0 : deed.spin->CellsWith(deed.spin->model->*wanted).Count());
    // What follows belongs to the paid spin and would otherwise count twice.
    if (deed.isChosen) return 0;
    // A spin that opens a choice counts as won before its free spins have been played.
    if (counts == "wins") return deed.win > 0 || deed.spin->opensChoice;

    using Count = std::int64_t (*)(const SpinResult&);
    static const std::map<std::string_view, Count> kCounts = {
        {"spins", [](const SpinResult&) -> std::int64_t { return 1; }},
        {"coins bet", [](const SpinResult& spin) { return spin.bet; }},
        {"bonus games", [](const SpinResult& spin) { return std::ssize(spin.bonuses) + spin.opensChoice; }},
        {"free spins", [](const SpinResult& spin) -> std::int64_t { return BringsFreeSpins(spin); }}};
    if (counts == "highest bets") {
        const auto* machine = act.offers.FindMachine(deed.machine);  // may end with a lower bet than others
        // The machine's last bet stands for its highest. If the day's highest bet is 5,000 but
        // this machine ends at 2,000, a bet of 2,000 is enough.
        return deed.bet >=
               std::min(act.player.Read(kChallengeDay).highestBet, machine->bets.back().betAmount);
    }
    const auto count = kCounts.find(counts);
    return count == kCounts.end() ? 0 : count->second(*deed.spin);
}

std::int64_t ProgressAfter(const Act& act, const Deed& deed, std::string_view counts, std::int64_t progress) {
    // Keeps the best win instead of a sum: after 800, a win of 500 leaves 800.
    if (counts == kBestSpin) return std::max(progress, deed.win);
    if (counts != kRow) return SaturatingSum(progress, StepOf(act, deed, counts));
    // Only paid spins continue or break a row; other deeds and chosen free spins leave it alone.
    if (!deed.spin || deed.isChosen) return progress;
    return StepOf(act, deed, "wins") ? progress + 1 : 0;
}

struct Rewards {
    Coins coins = 0;
    std::int64_t experience = 0;
    array completed{};  // what the player is told
};

// Each tier counts from 0. Still, a deed may complete several: an epic win is also a mega win.
void CountFor(Act& act, const Deed& deed, Challenge& challenge, Rewards& rewards) {
    const object* kind = KindOf(act, challenge);
    if (!kind || challenge.isDone) return;
    const ChallengeTerms terms = TermsOf(act, *kind, challenge.tier);
    const std::string counts = TextIn(*kind, "counts");
    challenge.progress = ProgressAfter(act, deed, counts, challenge.progress);
    if (challenge.progress < terms.goal) return;

    rewards.coins += terms.coins;
    rewards.experience += terms.experience;
    EarnLeaguePoints(act, terms.leaguePoints);
    // The place is kept because the recursion below may append further entries behind this one.
    const std::size_t told = rewards.completed.size();
    // Described before the tier moves on, so that the message shows the completed tier and its
    // payment.
    rewards.completed.push_back(object{{"completedChallenge", DetailsOf(act, *kind, challenge)}});
    if ((challenge.isDone = terms.isLast)) return;
    const int next = ++challenge.tier;
    // What went beyond the goal is lost: 9 of 10 and a step of 3 complete the tier, and the next
    // begins at 0, not at 2.
    challenge.progress = 0;
    kind = KindOf(act, challenge);
    // The same deed counts again only if the next tier counts something else or the best spin.
    // With goals of 1,000 and 5,000 for one spin, a win of 6,000 completes both. The recursion
    // ends because each round raises the tier or stops.
    if (kind && (counts == kBestSpin || TextIn(*kind, "counts") != counts))
        CountFor(act, deed, challenge, rewards);
    // If the recursion has moved the challenge further, the later entry names the new challenge
    // instead.
    if (kind && challenge.tier == next && !challenge.isDone)
        rewards.completed[told].as_object()["newChallenge"] = DetailsOf(act, *kind, challenge);
}

// The player gets a message when a tier is half and when it is fully done.
Rewards CountForAll(Act& act, const Deed& deed) {
    Rewards rewards;
    if (!HasChallenges(act)) return rewards;
    array updated;
    for (std::size_t place = 0; place < TodaysChallenges(act).challenges.size(); ++place) {
        // A copy, so that the state before the deed can be compared below and an unchanged
        // challenge causes no writing.
        const Challenge before = TodaysChallenges(act).challenges[place];
        // A deed without a machine, such as a named one, reaches only the challenges for any
        // machine.
        if (!before.machine.empty() && before.machine != deed.machine) continue;
        Challenge after = before;
        CountFor(act, deed, after, rewards);
        if (after == before) continue;
        act.player.Change(kChallengeDay).challenges[place] = after;

        const object* kind = KindOf(act, after);
        // A completed tier has its own message. A row can fall back to 0 and would report its half
        // again and again.
        if (!kind || after.tier != before.tier || TextIn(*kind, "counts") == kRow) continue;
        const std::int64_t goal = TermsOf(act, *kind, after.tier).goal;
        // True only for the step that crosses the half: with a goal of 10, from 4 to 5 but not
        // from 5 to 6. The last condition leaves out a finished last tier, whose number does not
        // change.
        if (before.progress * 2 < goal && after.progress * 2 >= goal && after.progress < goal)
            updated.push_back(DetailsOf(act, *kind, after));
    }
    // The completed entries are copied into the message, because the caller still gets the
    // rewards.
    if (!rewards.completed.empty() || !updated.empty())
        PushChallengeUpdate(act, rewards.completed, std::move(updated));
    return rewards;
}

void CountSpinForChallenges(Act& act, PaidSpin& spin) {
    const Rewards rewards = CountForAll(act, {.machine = spin.machine.name,
                                              .bet = spin.bet,
                                              .win = spin.win,
                                              .spin = &spin.result});
    spin.award += rewards.coins;
    spin.experience += rewards.experience;
    // Fetched after the counting, which may have put a new day in place. Before the challenges are
    // unlocked this makes a day without a set, whose `bet` of 0 leads to a draw later.
    ChallengeDay& day = act.player.Change(kChallengeDay);
    day.lastBet = spin.bet;  // also before the first challenges, whose goals are in such bets
    if (HasChallenges(act)) ++day.spins;
}

// The next spin counts the levels that the experience brings.
Coins CountAndEarn(Act& act, const Deed& deed) {
    // Experience goes straight to the balances here, as there is no paid spin to carry it; the
    // coins are left to the caller.
    const Rewards rewards = CountForAll(act, deed);
    act.player.balances.experience += rewards.experience;
    return rewards.coins;
}

void CountChoiceForChallenges(Act& act, const OfferedMachine& machine, const SpinResult& chosen) {
    // The choice was opened by a spin that is already settled, so its coins are paid directly
    // instead of being added to an award.
    Pay(act.player, CountAndEarn(act, {.machine = machine.name,
                                       .bet = chosen.bet,
                                       .win = chosen.totalPayout,
                                       .spin = &chosen,
                                       .isChosen = true}));
}

void CountDeedForChallenges(Act& act, std::string_view deed, std::int64_t times, Coins& award) {
    award += CountAndEarn(act, {.name = deed, .times = times});
}

// The message is sent right after the answer, because this backend has no timer.
object DebugSendDailyChallengeMessage(EventCall& call) {
    // Sends all challenges as updated and none as completed. Where challenges are locked,
    // `AllDetails` throws and nothing is sent.
    PushChallengeUpdate(call, {}, AllDetails(call));
    return {};
}

// Initializing these constants registers the handlers; their values are not used.
[[maybe_unused]] const bool challenges = AddFeature("challenges", {.enterLobby = TellOfUnseenChallenges,
                                                                   .countSpin = CountSpinForChallenges,
                                                                   .countChoice = CountChoiceForChallenges,
                                                                   .countDeed = CountDeedForChallenges});
[[maybe_unused]] const bool challengeEvents =
    AddEvents({{"GetDailyChallenges", GetDailyChallenges},
               {"DebugSendDailyChallengeMessage", DebugSendDailyChallengeMessage}});

}  // namespace
}  // namespace Services
