#include <algorithm>
#include <cmath>

#include "services/backend/events/Features.h"
#include "services/backend/town/Townsfolk.h"

// The week of wins: seven days for new and returning players. A day with enough spins gives back a share of
// their bets, to be collected from the next day on.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

struct DayOfWins {
    int spinsRequired = 0;
    double share = 0;
    int spins = 0;
    Coins bets = 0;
    bool isCollected = false;

    bool Waits() const { return spins >= spinsRequired && !isCollected; }
};
BOOST_DESCRIBE_STRUCT(DayOfWins, (), (spinsRequired, share, spins, bets, isCollected))

struct WeekOfWins {
    std::int64_t firstDay = 0;  // the number of its first day
    std::string type;
    std::vector<DayOfWins> days{};
    Seconds lastDayHere = 0;
    bool hasLapsed = false;  // a new week begins when there is nothing left to collect

    // The spins of a day on which the player waits for a week, and that day's number.
    DayOfWins ahead{};
    std::int64_t aheadDay = 0;

    // What an older game has kept: the beginning, and that all this is only ahead of a week.
    Seconds start = 0;
    bool isAhead = false;

    std::int64_t DayAt(const PlayerDay& today) const { return today.number - firstDay; }
    bool Runs(const PlayerDay& today) const {
        return firstDay <= today.number && DayAt(today) < std::ssize(days);
    }
    bool HasAGift() const { return std::ranges::any_of(days, &DayOfWins::Waits); }
};
BOOST_DESCRIBE_STRUCT(WeekOfWins, (),
                      (firstDay, type, days, lastDayHere, hasLapsed, ahead, aheadDay, start, isAhead))
constexpr Mark<WeekOfWins> kWeekOfWins{"week of wins"};

const object& WeekConfig(const Act& act) { return act.offers.GameConfig("WeekOfWinsConfig"); }

// A week that an older game has begun goes on with the same day.
const WeekOfWins& WeekOf(const Act& act) {
    if (act.player.Read(kWeekOfWins).start == 0) return act.player.Read(kWeekOfWins);
    WeekOfWins& week = act.player.Change(kWeekOfWins);
    week.firstDay = act.Today().number - (act.now - std::exchange(week.start, 0)) / kDay;
    if (std::exchange(week.isAhead, false)) {
        week.ahead = week.days.at(0);
        week.aheadDay = week.firstDay;
        week.days.clear();
    }
    return week;
}

// The game counts days of 24 hours from the start. So that is told as if all had been so long, and today ends
// when it really does.
object WeekRecord(const Act& act, bool isDayCompleted = false) {
    const WeekOfWins& week = WeekOf(act);
    const PlayerDay today = act.Today();
    const Seconds latest = today.ends - kDay, begins = act.now < latest ? today.begins : latest;
    array days;
    for (const DayOfWins& day : week.days) {
        const object reward = {{"RewardType", "C"}, {"RewardPercent", day.share}};
        days.push_back(object{{"DaySpins", day.spins},
                              {"DaySpinsRequired", day.spinsRequired},
                              {"CoinIn", day.bets},
                              {"Rewards", array(1, reward)},
                              {"IsCollected", day.isCollected}});
    }
    return {{"StartDate", MomentText(begins - week.DayAt(today) * kDay)},
            {"BonusType", week.type},
            {"WeekData", std::move(days)},
            {"DayCompleted", isDayCompleted}};
}

// ---- Its beginning ----

void BeginWeek(Act& act, std::string type) {
    const PlayerDay today = act.Today();
    const WeekOfWins before = WeekOf(act);
    WeekOfWins& week = act.player.Change(kWeekOfWins);
    week = {.firstDay = today.number, .type = std::move(type), .lastDayHere = today.begins};
    for (const auto& share : WeekConfig(act).at("shares").as_array())
        week.days.push_back({NumberIn<int>(WeekConfig(act), "spinsADay"), share.to_number<double>()});
    if (before.aheadDay != today.number) return;
    week.days.at(0).spins = before.ahead.spins;
    week.days.at(0).bets = before.ahead.bets;
}

void BeginNextWeek(Act& act) {
    if (WeekOf(act).hasLapsed && !WeekOf(act).HasAGift()) BeginWeek(act, "lapsedPlayer");
}

// The week does not begin on the player's first evening, which should open without a dialog, even if the
// account began at a higher level.
bool IsReadyForFirstWeek(const Act& act) {
    const int level = NumberIn<int>(WeekConfig(act), "unlockLevel");
    const PlayerDetails& details = act.player.Details();
    return act.player.balances.level >= level &&
           (details.tutorialsSkippedTo < level || details.created < act.Today().begins);
}

void TellWeek(EventCall& call, object& reply) {
    if (!IsSwitchedOn(WeekConfig(call))) return;
    if (WeekOf(call).days.empty()) {
        if (!IsReadyForFirstWeek(call)) return;
        BeginWeek(call, "newPlayer");
    }
    const PlayerDay today = call.Today();
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    const Seconds away = today.begins - std::exchange(week.lastDayHere, today.begins);
    if ((away + kDay / 2) / kDay >= NumberIn<Seconds>(WeekConfig(call), "daysUntilLapsed"))
        week.hasLapsed = true;
    BeginNextWeek(call);
    if (week.Runs(today) || week.HasAGift()) reply["welcomeBonus"] = WeekRecord(call);
}

// ---- Spinning and collecting ----

// A week begins when the player sees it in the lobby, and a new one not before the gifts of the last are
// collected. The spins that were made earlier on that day count, too.
void CountForWeek(Act& act, PaidSpin& spin) {
    if (!IsSwitchedOn(WeekConfig(act)) || IsOfTheTown(act.player.Id())) return;
    const PlayerDay today = act.Today();
    const bool runs = WeekOf(act).Runs(today);
    if (!runs && !WeekOf(act).days.empty() && !WeekOf(act).hasLapsed) return;

    WeekOfWins& week = act.player.Change(kWeekOfWins);
    if (!runs && std::exchange(week.aheadDay, today.number) != today.number)
        week.ahead = {.spinsRequired = NumberIn<int>(WeekConfig(act), "spinsADay")};
    DayOfWins& day = runs ? week.days[std::size_t(week.DayAt(today))] : week.ahead;
    bool isCompleted = false;
    if (day.spins < day.spinsRequired) {
        day.bets = SaturatingSum(day.bets, spin.bet);
        isCompleted = ++day.spins == day.spinsRequired;
    }
    if (runs) spin.reply["welcomeBonus"] = WeekRecord(act, isCompleted);
}

object CollectWeekOfWinsBonus(EventCall& call) {
    const std::int64_t today = WeekOf(call).DayAt(call.Today());
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    const auto day = std::ranges::find_if(week.days, &DayOfWins::Waits);
    if (day == week.days.end() || day - week.days.begin() >= today)
        throw Refusal("welcomeBonus", "NOT_READY");
    day->isCollected = true;
    // Uses single precision, like the game when it shows the amount.
    const Coins coins = Pay(call.player, std::llrint(float(day->share) * float(day->bets)));
    BeginNextWeek(call);
    const object reward = {{"RewardType", "percentCoinIn"}, {"RewardValue", coins}};
    return {{"coinsAwarded", coins},
            {"welcomeBonus", object{{"Rewards", array(1, reward)}, {"WelcomeBonus", WeekRecord(call)}}}};
}

// ---- For developers ----

object DebugCreateWeekOfWins(EventCall& call) {
    BeginWeek(call, call.Text("BonusType"));
    return {{"welcomeBonus", WeekRecord(call)}};
}

object DebugAdvanceWeekOfWins(EventCall& call) {
    if (WeekOf(call).days.empty()) throw Refusal("welcomeBonus", "NONE");
    --call.player.Change(kWeekOfWins).firstDay;
    return {};
}

object DebugCheatWeekOfWins(EventCall& call) {
    const PlayerDay today = call.Today();
    const std::int64_t spins = call.Number("RequiredSpins");
    if (!WeekOf(call).Runs(today)) throw Refusal("welcomeBonus", "NONE");
    if (spins < 1 || !std::in_range<int>(spins)) throw Refusal("RequiredSpins", "OUT_OF_RANGE");
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    week.days[std::size_t(week.DayAt(today))].spinsRequired = int(spins);
    return {};
}

[[maybe_unused]] const bool weekOfWins =
    AddFeature("week of wins", {.enterLobby = TellWeek, .countSpin = CountForWeek});
[[maybe_unused]] const bool weekEvents = AddEvents({{"CollectWeekOfWinsBonus", CollectWeekOfWinsBonus},
                                                    {"DebugCreateWeekOfWins", DebugCreateWeekOfWins},
                                                    {"DebugAdvanceWeekOfWins", DebugAdvanceWeekOfWins},
                                                    {"DebugCheatWeekOfWins", DebugCheatWeekOfWins}});

}  // namespace
}  // namespace Services
