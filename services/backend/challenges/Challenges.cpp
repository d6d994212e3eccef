#include <algorithm>
#include <cmath>

#include "services/backend/events/Features.h"
#include "services/backend/leagues/Leagues.h"
#include "services/backend/town/Townsfolk.h"

// The daily challenges: one from each group of content/backend/challenges.json. A challenge has several
// tiers, one after another. The spin that completes a tier also pays it, so there is nothing to collect.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

struct Challenge {
    std::string id;       // of its kind
    std::string machine;  // empty for any machine
    int tier = 0;
    std::int64_t progress = 0;
};
BOOST_DESCRIBE_STRUCT(Challenge, (), (id, machine, tier, progress))

struct ChallengeDay {
    Seconds ends = 0;
    Coins hourlyCoins = 0;  // when the challenge was drawn, so that a new level does not change its goal
    std::vector<Challenge> challenges;
    bool wasSeen = false;
};
BOOST_DESCRIBE_STRUCT(ChallengeDay, (), (ends, hourlyCoins, challenges, wasSeen))
constexpr Mark<ChallengeDay> kChallengeDay{"challenges"};

bool HasChallenges(const Act& act) {
    const auto& config = act.offers.GameConfig("DailyChallengesConfig");
    return IsSwitchedOn(config) && act.player.balances.level >= NumberIn<int>(config, "unlockLevel");
}

const array& WrittenChallenges(const Act& act, std::string_view member) {
    return act.offers.Document("challenges").at(member).as_array();
}

// Null if a new version of the game no longer has this kind.
const object* KindOf(const Act& act, const Challenge& challenge) {
    for (const auto& group : WrittenChallenges(act, "groups"))
        for (const auto& kind : group.as_array())
            if (kind.at("id").as_string() == challenge.id) return &kind.as_object();
    return nullptr;
}

// ---- The day's set ----

const ChallengeDay& TodaysChallenges(Act& act) {
    if (const ChallengeDay& day = act.player.Read(kChallengeDay); act.now < day.ends) return day;
    std::vector<std::string> open;
    for (const auto& machine : act.offers.Machines())
        if (machine.slots && act.player.HasUnlocked(machine.name)) open.push_back(machine.name);
    const auto draw = [&](const auto& list) -> const auto& {
        return list.at(std::size_t(act.rewardChance.Below(int(list.size()))));
    };

    ChallengeDay& day = act.player.Change(kChallengeDay);
    day = {(act.now / kDay + 1) * kDay, act.offers.Money().LobbyCoinsAt(act.player.balances.level), {}};
    for (const auto& group : WrittenChallenges(act, "groups")) {
        const object& kind = draw(group.as_array()).as_object();
        const bool needsMachine = TextIn(kind, "key").ends_with("MACHINE");
        if (!needsMachine || !open.empty())
            day.challenges.push_back({TextIn(kind, "id"), needsMachine ? draw(open) : ""});
    }
    return day;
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
    const auto index = std::min(std::size_t(tier), tiers.size() - 1);
    const object& pays = tiers[index].as_object();
    const Coins hourly = act.player.Read(kChallengeDay).hourlyCoins;
    return {
        kind.at("goals").at(index).to_number<std::int64_t>() * (kind.at("counts") == "coins" ? hourly : 1),
        std::llrint(NumberIn<double>(pays, "hourlyCoins") * double(hourly)),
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
            {"currentProgress", challenge.progress},
            {"goal", terms.goal},
            {"navigate", challenge.machine},
            {"tier", challenge.tier + 1}};
}

array AllDetails(Act& act) {
    if (!HasChallenges(act)) throw Refusal("challenges", "LOCKED");
    array all;
    for (const Challenge& challenge : TodaysChallenges(act).challenges)
        if (const object* kind = KindOf(act, challenge)) all.push_back(DetailsOf(act, *kind, challenge));
    return all;
}

object GetDailyChallenges(EventCall& call) {
    array all = AllDetails(call);
    ChallengeDay& day = call.player.Change(kChallengeDay);
    day.wasSeen = true;
    return {{"dailyChallengesData",
             object{{"expirationDate", MomentText(day.ends)}, {"dailyChallenges", std::move(all)}}}};
}

void TellOfUnseenChallenges(EventCall& call, object& reply) {
    const ChallengeDay& day = call.player.Read(kChallengeDay);
    reply["displayDailyChallengesPip"] = HasChallenges(call) && (call.now >= day.ends || !day.wasSeen);
}

// ---- Progress ----

void PushChallengeUpdate(Act& act, array completed, array updated) {
    act.messages.push_back({{"@class", ".ScriptMessage_DailyChallengesUpdate"},
                            {"extCode", "DailyChallengesUpdate"},
                            {"data", object{{"completedChallenges", std::move(completed)},
                                            {"updatedChallenges", std::move(updated)},
                                            {"leagueRank", LeagueRankOf(act.book, act.player)}}}});
}

std::int64_t StepOf(const object& kind, const PaidSpin& spin) {
    const auto& counts = kind.at("counts").as_string();
    if (counts == "coins") return spin.result.totalPayout;
    return counts == "wins" ? spin.result.totalPayout > 0 : 1;
}

bool IsPlayedOn(const Challenge& challenge, const OfferedMachine& machine) {
    return challenge.machine.empty() || challenge.machine == machine.name;
}

// Each tier counts from 0. The player gets a message when it is half and when it is fully done.
void CountForChallenges(Act& act, PaidSpin& spin) {
    if (!HasChallenges(act)) return;
    const auto& todays = TodaysChallenges(act).challenges;
    array completed, updated;
    for (std::size_t place = 0; place < todays.size(); ++place) {
        const object* kind = KindOf(act, todays[place]);
        if (!kind || !IsPlayedOn(todays[place], spin.machine)) continue;
        const ChallengeTerms terms = TermsOf(act, *kind, todays[place].tier);
        const std::int64_t before = todays[place].progress;
        if (before >= terms.goal) continue;
        Challenge& challenge = act.player.Change(kChallengeDay).challenges[place];
        challenge.progress = std::min(SaturatingSum(before, StepOf(*kind, spin)), terms.goal);
        if (challenge.progress < terms.goal) {
            if (before * 2 < terms.goal && challenge.progress * 2 >= terms.goal)
                updated.push_back(DetailsOf(act, *kind, challenge));
            continue;
        }

        spin.award += terms.coins;
        spin.experience += terms.experience;
        EarnLeaguePoints(act, terms.leaguePoints);
        object entry = {{"completedChallenge", DetailsOf(act, *kind, challenge)}};
        if (!terms.isLast) {
            ++challenge.tier;
            challenge.progress = 0;
            entry["newChallenge"] = DetailsOf(act, *kind, challenge);
        }
        completed.push_back(std::move(entry));
    }
    if (!completed.empty() || !updated.empty())
        PushChallengeUpdate(act, std::move(completed), std::move(updated));
}

// Counts the free spins that a player has chosen. Only a paid spin can bring rewards and experience, so one
// coin of the goal is left for the next win.
void CountChoiceForChallenges(Act& act, const OfferedMachine& machine, Coins win) {
    if (!HasChallenges(act)) return;
    TodaysChallenges(act);
    for (Challenge& challenge : act.player.Change(kChallengeDay).challenges) {
        const object* kind = KindOf(act, challenge);
        if (!kind || kind->at("counts") != "coins" || !IsPlayedOn(challenge, machine)) continue;
        const std::int64_t nearly = TermsOf(act, *kind, challenge.tier).goal - 1;
        if (challenge.progress < nearly)
            challenge.progress = std::min(SaturatingSum(challenge.progress, win), nearly);
    }
}

// The message is sent right after the answer, because this backend has no timer.
object DebugSendDailyChallengeMessage(EventCall& call) {
    PushChallengeUpdate(call, {}, AllDetails(call));
    return {};
}

[[maybe_unused]] const bool challenges = AddFeature("challenges", {.enterLobby = TellOfUnseenChallenges,
                                                                   .countSpin = CountForChallenges,
                                                                   .countChoice = CountChoiceForChallenges});
[[maybe_unused]] const bool challengeEvents =
    AddEvents({{"GetDailyChallenges", GetDailyChallenges},
               {"DebugSendDailyChallengeMessage", DebugSendDailyChallengeMessage}});

}  // namespace
}  // namespace Services
