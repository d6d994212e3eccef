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
    Seconds start = 0;
    std::string type;
    std::vector<DayOfWins> days;
    Seconds lastDayHere = 0;
    bool hasLapsed = false;  // a new week begins when there is nothing left to collect
    bool isAhead = false;    // counts spins before the week has been shown to the player

    std::int64_t DayAt(Seconds now) const { return (now - start) / kDay; }
    bool Runs(Seconds now) const { return now >= start && DayAt(now) < std::ssize(days); }
    bool HasAGift() const { return std::ranges::any_of(days, &DayOfWins::Waits); }
};
BOOST_DESCRIBE_STRUCT(WeekOfWins, (), (start, type, days, lastDayHere, hasLapsed, isAhead))
constexpr Mark<WeekOfWins> kWeekOfWins{"week of wins"};

const object& WeekConfig(const Act& act) { return act.offers.GameConfig("WeekOfWinsConfig"); }
Seconds BeginningOfDay(Seconds moment) { return moment / kDay * kDay; }

object WeekRecord(const WeekOfWins& week, bool isDayCompleted = false) {
    array days;
    for (const DayOfWins& day : week.days) {
        const object reward = {{"RewardType", "C"}, {"RewardPercent", day.share}};
        days.push_back(object{{"DaySpins", day.spins},
                              {"DaySpinsRequired", day.spinsRequired},
                              {"CoinIn", day.bets},
                              {"Rewards", array(1, reward)},
                              {"IsCollected", day.isCollected}});
    }
    return {{"StartDate", MomentText(week.start)},
            {"BonusType", week.type},
            {"WeekData", std::move(days)},
            {"DayCompleted", isDayCompleted}};
}

// ---- Its beginning ----

void BeginWeek(Act& act, std::string type) {
    WeekOfWins& week = act.player.Change(kWeekOfWins);
    week = {BeginningOfDay(act.now), std::move(type), {}, BeginningOfDay(act.now)};
    for (const auto& share : WeekConfig(act).at("shares").as_array())
        week.days.push_back({NumberIn<int>(WeekConfig(act), "spinsADay"), share.to_number<double>()});
}

// The week does not begin on the player's first evening, which should open without a dialog, even if the
// account began at a higher level.
bool IsReadyForFirstWeek(const Act& act) {
    const int level = NumberIn<int>(WeekConfig(act), "unlockLevel");
    const PlayerDetails& details = act.player.Details();
    return act.player.balances.level >= level &&
           (details.tutorialsSkippedTo < level || details.created < BeginningOfDay(act.now));
}

void TellWeek(EventCall& call, object& reply) {
    if (!IsSwitchedOn(WeekConfig(call))) return;
    const WeekOfWins& known = call.player.Read(kWeekOfWins);
    if (known.days.empty() || known.isAhead) {
        if (!IsReadyForFirstWeek(call)) return;
        if (known.start != BeginningOfDay(call.now)) BeginWeek(call, "newPlayer");
    }
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    week.isAhead = false;
    const Seconds today = BeginningOfDay(call.now), away = today - std::exchange(week.lastDayHere, today);
    if (away >= NumberIn<Seconds>(WeekConfig(call), "daysUntilLapsed") * kDay) week.hasLapsed = true;
    if (week.hasLapsed && !week.HasAGift()) BeginWeek(call, "lapsedPlayer");
    if (week.Runs(call.now) || week.HasAGift()) reply["welcomeBonus"] = WeekRecord(week);
}

// ---- Spinning and collecting ----

// The first week begins when the player sees it in the lobby. The spins that were made earlier on that day
// count, too.
void CountAhead(Act& act) {
    const WeekOfWins& known = act.player.Read(kWeekOfWins);
    const bool isSeen = !known.days.empty() && !known.isAhead;
    if (IsOfTheTown(act.player.Id()) || isSeen || known.start == BeginningOfDay(act.now)) return;
    BeginWeek(act, "newPlayer");
    act.player.Change(kWeekOfWins).isAhead = true;
}

void CountForWeek(Act& act, PaidSpin& spin) {
    if (!IsSwitchedOn(WeekConfig(act))) return;
    CountAhead(act);
    const WeekOfWins& week = act.player.Read(kWeekOfWins);
    if (!week.Runs(act.now)) return;
    const auto today = std::size_t(week.DayAt(act.now));
    bool isCompleted = false;
    if (week.days[today].spins < week.days[today].spinsRequired) {
        DayOfWins& day = act.player.Change(kWeekOfWins).days[today];
        day.bets = SaturatingSum(day.bets, spin.bet);
        isCompleted = ++day.spins == day.spinsRequired;
    }
    if (!week.isAhead) spin.reply["welcomeBonus"] = WeekRecord(week, isCompleted);
}

object CollectWeekOfWinsBonus(EventCall& call) {
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    const auto day = std::ranges::find_if(week.days, &DayOfWins::Waits);
    if (day == week.days.end() || day - week.days.begin() >= week.DayAt(call.now))
        throw Refusal("welcomeBonus", "NOT_READY");
    day->isCollected = true;
    // Uses single precision, like the game when it shows the amount.
    const Coins coins = Pay(call.player, std::llrint(float(day->share) * float(day->bets)));
    const object reward = {{"RewardType", "percentCoinIn"}, {"RewardValue", coins}};
    return {{"coinsAwarded", coins},
            {"welcomeBonus", object{{"Rewards", array(1, reward)}, {"WelcomeBonus", WeekRecord(week)}}}};
}

// ---- For developers ----

object DebugCreateWeekOfWins(EventCall& call) {
    const WeekOfWins& week = call.player.Change(kWeekOfWins);
    BeginWeek(call, call.Text("BonusType"));
    return {{"welcomeBonus", WeekRecord(week)}};
}

object DebugAdvanceWeekOfWins(EventCall& call) {
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    if (week.days.empty()) throw Refusal("welcomeBonus", "NONE");
    week.start -= kDay;
    return {};
}

object DebugCheatWeekOfWins(EventCall& call) {
    WeekOfWins& week = call.player.Change(kWeekOfWins);
    const std::int64_t spins = call.Number("RequiredSpins");
    if (!week.Runs(call.now)) throw Refusal("welcomeBonus", "NONE");
    if (spins < 1 || !std::in_range<int>(spins)) throw Refusal("RequiredSpins", "OUT_OF_RANGE");
    week.days[std::size_t(week.DayAt(call.now))].spinsRequired = int(spins);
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
