/*
 * Answers what the game asks in the lobby: what the tiles show, opening, entering and leaving a
 * machine, favorites and the hourly coins. AddEvents binds the functions to their event names at
 * the end, and a request that is turned down throws a Refusal. EnterLobby sorts the machines, then
 * builds a status and, where there are jackpots, a ticker for each. EnterMachine writes
 * currentMachine and lastEntered, from which the next lobby takes the population and the banners.
 */
#include <tuple>

#include "services/backend/events/Choices.h"
#include "services/backend/events/Features.h"
#include "services/backend/events/Jackpots.h"
#include "services/backend/events/WeekendMachine.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/leagues/Leagues.h"
#include "services/backend/offers/Occasion.h"
#include "services/backend/store/LeagueBonus.h"
#include "services/backend/videos/Videos.h"

// Events of the lobby: the list of machines, entering one, and the free coins.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// Whoever has a key can still open the machine for good, so it looks like any other locked one then.
bool IsPromised(const Act& act, const OfferedMachine& machine, const WeekendMachine& weekend) {
    // With a key cost of 5, a player with 3 keys gets the promise and one with 5 does not. It
    // never holds together with weekend.isOpen.
    return weekend.machine == &machine && !weekend.isOpen && HasLeagues(act.player, act.offers) &&
           act.player.balances.keys < machine.keyCost;
}

// The name of the template for the banner, with the value that it shows.
std::string BannerOf(const Act& act, const OfferedMachine& machine, const WeekendMachine& weekend) {
    if (!machine.slots) return "coming_soon";
    if (IsPromised(act, machine, weekend)) return "opens_soon:" + MomentText(weekend.opens);
    if (weekend.isOpen && weekend.machine == &machine)
        return (weekend.isEarly ? "early_access:" : "open_for_now:") + MomentText(weekend.closes);
    // A null state counts as never entered, so an open machine stays "new" until EnterMachine sets
    // lastEntered.
    const MachineState* state = act.player.FindMachine(machine.name);
    if (IsOpenTo(act, machine, weekend)) return state && state->lastEntered ? "" : "new";
    return machine.opensAtLevel ? "level:" + std::to_string(*machine.opensAtLevel) : "key_needed";
}

// A tile wears as a sticker what the old quay shows as a ribbon.
std::string StickerOf(const OfferedMachine& machine) {
    const auto type = TextIn(machine.profile, "topBannerType");
    if (type == "Text") return "sticker_text:" + TextIn(machine.profile, "topBannerText");
    return type == "Hot" ? "sticker_hot" : type == "Featured" ? "sticker_featured" : "";
}

object StatusOf(const EventCall& call, const OfferedMachine& machine, const WeekendMachine& weekend,
                int priority, std::int64_t population) {
    const MachineState* state = call.player.FindMachine(machine.name);
    const auto moment = [&](Seconds MachineState::* member) {
        return MomentText(state ? state->*member : 0);
    };
    // At most one of goldEarlyAccess and tempUnlock is true: a promise requires that the weekend
    // is not open, and the two open cases differ in isEarly.
    const bool isOfWeekend = weekend.machine == &machine;
    const std::string banner = BannerOf(call, machine, weekend);
    return {{"machineId", machine.name},
            {"isUnlocked", IsOpenTo(call, machine, weekend)},
            {"earlyAccess", false},
            {"goldEarlyAccess",
             IsPromised(call, machine, weekend) || (isOfWeekend && weekend.isOpen && weekend.isEarly)},
            {"tempUnlock", isOfWeekend && weekend.isOpen && !weekend.isEarly},
            {"priority", priority},
            {"machinePopulation", population},
            {"keyUnlocked", moment(&MachineState::unlockedAt)},
            {"lastEntered", moment(&MachineState::lastEntered)},
            {"favoriteDate", moment(&MachineState::favoriteSince)},
            {"bannerType", banner},
            {"stickerType", banner == "new" ? "" : StickerOf(machine)},
            {"tickerType", machine.jackpots.empty() ? "" : "grand_jackpot"}};
}

// The jackpot that is counted on the machine's tile.
object TickerOf(const OfferedMachine& machine) {
    // Needs at least one jackpot, which EnterLobby checks before the call. The first tier alone
    // supplies the values of the banner.
    const auto& tier = machine.jackpots.front();
    const Coins bet = machine.bets[std::size_t(tier.minBetIndex)].betAmount;
    return {{"jackpotTiers", machine.jackpotsAsWritten},
            {"jackpotBannerData",
             {{"min", tier.Lowest(bet)},
              {"max", tier.Highest(bet)},
              {"rateInc", Coins(tier.PerSecond(bet))},
              {"accRate", tier.growsWithTime ? "perSecond" : "perSpin"}}}};
}

// Machines that the player can enter come first, beginning with the latest. The others keep their order. In
// both rows the machine of the weekend leads.
std::vector<const OfferedMachine*> InOrderOfTiles(const EventCall& call, const WeekendMachine& weekend) {
    std::vector<const OfferedMachine*> machines;
    for (const auto& machine : call.offers.Machines()) machines.push_back(&machine);
    // Greater puts true before false and later times before earlier ones. If A was unlocked at 100
    // and B at 200, C is the open machine of the weekend and D is locked, the row is C, B, A, D.
    // The sort has to be stable, so that machines with equal keys keep the order of the offers.
    std::ranges::stable_sort(machines, std::greater(), [&](const OfferedMachine* machine) {
        const auto* state = call.player.FindMachine(machine->name);
        return std::tuple(IsOpenTo(call, *machine, weekend), weekend.machine == machine,
                          state && state->unlocked ? state->unlockedAt : 0);
    });
    return machines;
}

object EnterLobby(EventCall& call) {
    array statuses;
    object tickers;
    const auto everybody = call.book.Everybody();
    const WeekendMachine weekend = WeekendMachineOf(call);
    for (const auto* machine : InOrderOfTiles(call, weekend)) {
        const auto population = std::ranges::count_if(everybody, [&](const Player* player) {
            return player->Details().currentMachine == machine->name;
        });
        // The priority is the number of statuses already there, so the tiles count 0, 1, 2 in the
        // sorted order.
        statuses.push_back(StatusOf(call, *machine, weekend, int(statuses.size()), population));
        if (!machine->jackpots.empty()) tickers[machine->name] = TickerOf(*machine);
    }
    object reply = {
        {"machineStatuses", std::move(statuses)},
        {"machineInfo", std::move(tickers)},
        {"nextMachineChange", MomentText(weekend.isEarly ? weekend.opens : weekend.closes)},
        {"displayDailyChallengesPip", false},
    };
    TellFeatures(&Feature::enterLobby, call, reply);
    return reply;
}

// ---- Into a machine and out of it ----

const OfferedMachine& Machine(const EventCall& call, std::string_view attribute) {
    const auto* machine = call.offers.FindMachine(call.Text(attribute));
    if (!machine) throw Refusal(attribute, "UNKNOWN");
    return *machine;
}

// The same for all players, but for the machine of the weekend.
object ProfileOf(const EventCall& call, const OfferedMachine& machine) {
    // A copy, because the profile in the offers serves all players. The two cases below exclude
    // each other: a promised machine is not open, so it leaves at the early return with only its
    // banner changed.
    object profile = machine.profile;
    const WeekendMachine weekend = WeekendMachineOf(call);
    if (IsPromised(call, machine, weekend)) profile["topBannerType"] = "EarlyAccess";
    if (weekend.machine != &machine || !weekend.isOpen) return profile;
    profile["topBannerType"] = "Unlocked";
    profile["expirationDate"] = MomentText(weekend.closes);
    return profile;
}

object GetMachineConfig(EventCall& call) {
    return {{"machineConfig", ProfileOf(call, Machine(call, "MachineId"))}};
}

// A machine on which the player has not spun yet takes over the bet of the last one. The game limits it to
// the machine's bets.
int FirstBetIndex(const Player& player, const MachineState& state) {
    if (state.spins > 0) return state.betIndex;
    // Finds the machine entered last among those with spins. If A was entered at 100 and has
    // spins, and B at 200 without any, the bet of A is taken. With equal times the later one in
    // the list wins.
    const MachineState* last = nullptr;
    for (const auto& [name, other] : player.Machines())
        if (other.spins > 0 && (!last || other.lastEntered >= last->lastEntered)) last = &other;
    return last ? last->betIndex : 0;
}

object EnterMachine(EventCall& call) {
    const auto& machine = Machine(call, "MachineName");
    if (!IsOpenTo(call, machine)) throw Refusal("MachineName", "LOCKED");
    SettleOpenChoice(call);
    auto& state = call.player.ChangeMachine(machine.name);
    // Runs at each entry, not just when keys open the machine: it may also be open by level or for
    // the weekend, and the player needs its tiers then too.
    BeginJackpots(machine, state, call.now);
    const int betIndex = FirstBetIndex(call.player, state);
    state.lastEntered = call.now;
    call.player.ChangeDetails().currentMachine = machine.name;
    return {{"machineInfo",
             {{"mathModelName", machine.slots->Base().id}, {"availableBets", machine.betsAsWritten}}},
            {"initialBetIndex", betIndex},
            {"machineConfig", ProfileOf(call, machine)},
            {"mathModelDetails", machine.mathModels}};
}

object ExitMachine(EventCall& call) {
    SettleOpenChoice(call);
    call.player.ChangeDetails().currentMachine.clear();
    return {};
}

// The attribute is a text that holds a list of names.
object GetMathModels(EventCall& call) {
    // With an error code, parse reports bad text instead of throwing, so that the game gets a
    // Refusal.
    boost::system::error_code error;
    const auto names = boost::json::parse(call.Text("MathModels"), error);
    if (error || !names.is_array()) throw Refusal("MathModels", "UNREADABLE");
    array models;
    // Unknown names are passed over as long as one is found; an empty list is refused like unknown
    // names. A name that is listed twice, or a model that two machines use, appears twice in the
    // answer. Each model needs an "id", since at() throws without it.
    for (const auto& name : names.get_array())
        for (const auto& machine : call.offers.Machines())
            for (const auto& model : machine.mathModels)
                if (model.at("id") == name) models.push_back(model);
    if (models.empty()) throw Refusal("MathModels", "UNKNOWN");
    return {{"mathModelDetails", std::move(models)}};
}

object UnlockMachine(EventCall& call) {
    const auto& machine = Machine(call, "MachineName");
    if (!machine.slots) throw Refusal("MachineName", "NOT_READY");
    // Asking again for an unlocked machine costs nothing: of 7 keys, a machine for 5 leaves 2, and
    // a second request leaves those 2.
    if (!call.player.HasUnlocked(machine.name)) {
        auto& keys = call.player.balances.keys;
        // A cost of 0 means that keys do not open this machine, not that it is free. The test must
        // come before the comparison, which a cost of 0 would pass.
        if (machine.keyCost == 0) throw Refusal("MachineName", "LOCKED");
        if (keys < machine.keyCost) throw Refusal("keys", "INSUFFICIENT_KEYS");
        keys -= machine.keyCost;
        call.player.Unlock(machine.name, call.now);
        BeginJackpots(machine, call.player.ChangeMachine(machine.name), call.now);
    }
    return {{"currentKeys", call.player.balances.keys},
            {"unlockItems", GiveItemsFor(call, "machine", machine.name.c_str())}};
}

// The jackpots that all players share, also on machines that the player has not opened yet.
object GetGlobalMachineStates(EventCall& call) {
    array states;
    for (const auto& machine : call.offers.Machines())
        if (auto jackpots = SharedJackpots(call, machine); !jackpots.empty())
            states.push_back({{"name", machine.name}, {"progressives", std::move(jackpots)}});
    return {{"machineStates", std::move(states)}};
}

object ToggleFavoriteMachine(EventCall& call) {
    // The time is also the flag: 0 means no favorite. A toggle at moment 500 turns 0 into 500, and
    // the next one turns it back into 0, so the earlier time is lost.
    auto& since = call.player.ChangeMachine(Machine(call, "MachineName").name).favoriteSince;
    since = since ? 0 : call.now;
    return {{"favoriteStatus", since != 0}};
}

object ToggleFavoritesMode(EventCall& call) {
    auto& shown = call.player.ChangeDetails().showsFavorites;
    shown = !shown;
    return {{"isFavoriteView", shown}};
}

// ---- Free coins ----

// What a video pays in addition, as a factor of the hourly coins. Some days have one of their own.
float VideoFactor(const Act& act) {
    // The first special whose occasion is running decides, so the order in the configuration
    // matters when two overlap.
    const object& config = act.offers.GameConfig("EconomyLobbyCoins");
    if (const auto* specials = config.if_contains("SpecialVideoFactors"))
        for (const auto& special : specials->as_array())
            if (Occasion(special.at("when").as_object(), act.now).isRunning)
                return NumberIn<float>(special.as_object(), "factor");
    return NumberIn<float>(config, "VideoFactor");
}

object CollectLobbyCoins(EventCall& call) {
    const auto& money = call.offers.Money();
    // With 3600 seconds between two collections and the last one at 10000, a request at 13599 is
    // refused and one at 13600 is paid.
    if (call.now < call.player.Details().lastLobbyCollect + money.secondsToLobbyCoins)
        throw Refusal("lobbyCoins", "NOT_READY");
    const Coins hourly = money.LobbyCoinsAt(call.player.balances.level);
    // A league benefit of 0.25 on 1000 hourly coins adds 250, so 1250 go to Pay. The answer
    // reports what Pay returns.
    const Coins coins =
        Pay(call.player, hourly + std::llrint(LeagueBenefit(call, "hourlyBonusCoins") * float(hourly)));
    call.player.ChangeDetails().lastLobbyCollect = call.now;
    // What the features grant for this deed is gathered in award and paid apart; coinsAwarded does
    // not contain it.
    Coins award = 0;
    TellFeatures(&Feature::countDeed, call, "hourly coins", 1, award);
    Pay(call.player, award);
    // The video starts from the coins with the league benefit: 1250 at a factor of 2 offer 2500.
    // PlayerBlock has to come after both payments, so that the balance in the answer is the new
    // one.
    const float factor = VideoFactor(call);
    return {{"coinsAwarded", coins},
            {"player", PlayerBlock(call)},
            {"v4vcAvailable", OfferVideoForHourlyCoins(call, Coins(float(coins) * factor))},
            {"v4vcMultiplier", factor}};
}

// ---- First steps ----

object SetOnboardingComplete(EventCall& call) {
    call.player.ChangeDetails().onboardingComplete = true;
    return {};
}

object SetClientFTUEComplete(EventCall& call) {
    call.player.ChangeDetails().tutorialComplete = true;
    return {{"addedItems", GiveItemsFor(call, "tutorial", true)}};
}

// Runs while the program initializes its static objects; the constant exists only so that the call
// is made. A new event needs an entry here to be bound.
[[maybe_unused]] const bool lobbyEvents = AddEvents({{"EnterLobby", EnterLobby},
                                                     {"GetMachineConfig", GetMachineConfig},
                                                     {"EnterMachine", EnterMachine},
                                                     {"ExitMachine", ExitMachine},
                                                     {"GetMathModels", GetMathModels},
                                                     {"UnlockMachine", UnlockMachine},
                                                     {"GetGlobalMachineStates", GetGlobalMachineStates},
                                                     {"ToggleFavoriteMachine", ToggleFavoriteMachine},
                                                     {"ToggleFavoritesMode", ToggleFavoritesMode},
                                                     {"CollectLobbyCoins", CollectLobbyCoins},
                                                     {"SetOnboardingComplete", SetOnboardingComplete},
                                                     {"SetClientFTUEComplete", SetClientFTUEComplete}});

}  // namespace
}  // namespace Services
