#include "services/backend/events/Features.h"
#include "services/backend/friends/Friends.h"
#include "services/backend/store/Goods.h"
#include "services/backend/store/LeagueBonus.h"

// The daily wheel, which is free once a day, and the premium wheel, which is bought.
namespace Services {
namespace {

using boost::json::object;

struct WheelRun {
    Seconds lastSpin = 0;
    int day = 0;  // how many days in a row the player had already spun
    Coins won = 0;
    std::int64_t lastDay = 0;   // the number of the day of the last spin; an older game has not kept it
    std::int64_t shownDay = 0;  // that of the last wheel that the game has been told to show

    std::int64_t DaysUntil(std::int64_t number) const {
        return number - (lastDay ? lastDay : DateOf(lastSpin));
    }
    int DayInRun(std::int64_t number) const {
        const auto days = DaysUntil(number);
        return days > 1 ? 0 : day + int(days);
    }
};
BOOST_DESCRIBE_STRUCT(WheelRun, (), (lastSpin, day, won, lastDay, shownDay))
constexpr Mark<WheelRun> kWheelRun{"wheel run"};

const object& DailyWheelOf(const Act& act) { return act.offers.GameConfig("DailySpinConfiguration"); }

// New players get their first free spin on the next day, because the first evening has enough that is new.
bool IsSpinDue(const Act& act) {
    const auto* enabled = DailyWheelOf(act).if_contains("enabled");
    const PlayerDay today = act.Today();
    return enabled && *enabled == true && act.player.Details().created < today.begins &&
           act.player.Read(kWheelRun).DaysUntil(today.number) > 0;
}

struct DrawnWedge {
    std::size_t index;
    Coins value;

    object Reply() const { return {{"index", index}, {"result", {{"value", value}}}}; }
};

DrawnWedge DrawWedge(Act& act, const object& wheel) {
    const auto& wedges = wheel.at("wedges").as_array();
    std::vector<int> weights;
    for (const auto& wedge : wedges) weights.push_back(NumberIn<int>(wedge.as_object(), "weight"));
    const auto index = std::size_t(act.rewardChance.DrawWeighted(weights));
    return {index, NumberIn<Coins>(wedges[index].as_object(), "value")};
}

object GetDailySpin(EventCall& call) {
    if (!IsSpinDue(call)) throw Refusal("dailySpin", "NOT_AVAILABLE");
    // A wheel that was open when the day ended is still that day's, and pays what it shows.
    const WheelRun& run = call.player.Read(kWheelRun);
    const std::int64_t number = run.DaysUntil(run.shownDay) > 0 ? run.shownDay : call.Today().number;
    const int day = run.DayInRun(number);
    call.player.ChangeDetails().onboardingComplete = true;

    const DrawnWedge wedge = DrawWedge(call, DailyWheelOf(call));
    const auto dayValues = NumbersIn(DailyWheelOf(call), "consecutiveDayValues");
    const Coins forDay = dayValues.empty() ? 0 : dayValues[std::min<std::size_t>(day, dayValues.size() - 1)];
    const object& friendsRule = call.offers.GameConfig("DailySpinFriendsConfig");
    const auto friends = Coins(FriendsOf(call.player).size());
    const Coins forFriends = NumberIn<Coins>(friendsRule, "coinsPerFriend") *
                             std::min(friends, NumberIn<Coins>(friendsRule, "friendsForBonusCap"));
    const Coins coins = wedge.value + forDay + forFriends;
    const Coins forLeague = LeagueBonus(call, "dailyWheelCoinBonus", coins);
    const Coins won = Pay(call.player, coins + forLeague);
    call.player.Change(kWheelRun) = {call.now, day, won, number, number};

    object reply = wedge.Reply();
    reply.insert({{"friendAmount", friends},
                  {"bonusAmount", forFriends},
                  {"leagueBonus", forLeague},
                  {"coinsAwarded", won}});
    return reply;
}

Delivery SpinPremiumWheel(Act& act, const PaidGood&) {
    const object& wheel = act.offers.GameConfig("PremiumDailySpinConfiguration");
    const DrawnWedge wedge = DrawWedge(act, wheel);
    const auto coins = Coins(float(wedge.value) * NumberIn<float>(wheel, "multiplier", 1));
    const Coins forLeague = LeagueBonus(act, "storeCoinBonus", coins);
    object spin = wedge.Reply();
    spin["leagueBonus"] = forLeague;
    return {coins + forLeague, {{"premium_spin", std::move(spin)}}};
}

void DescribeWheel(const Act& act, object& block) {
    object& data = block["scriptData"].as_object();
    const WheelRun& run = act.player.Read(kWheelRun);
    const std::int64_t today = act.Today().number;
    const bool isDue = IsSpinDue(act);
    if (isDue && run.shownDay != today) act.player.Change(kWheelRun).shownDay = today;
    data["showDailySpin"] = isDue;
    data["lastDailySpin"] = run.lastSpin;
    data["lastDailySpinCoins"] = run.won;
    data["previousConsecutiveDay"] = run.day;
    data["currentConsecutiveDay"] = run.DayInRun(today);
}

[[maybe_unused]] const bool dailyWheel = AddEvents({{"GetDailySpin", GetDailySpin}}) &&
                                         AddGoods("wheel", SpinPremiumWheel) &&
                                         AddFeature("daily wheel", {.describePlayer = DescribeWheel});

}  // namespace
}  // namespace Services
