#include "services/backend/events/Choices.h"
#include "services/backend/events/Features.h"
#include "services/backend/events/Jackpots.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/store/LeagueBonus.h"
#include "services/backend/videos/Videos.h"

// Events of the lobby: the list of machines, entering one, and the free coins.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// The name of the template for the banner.
std::string LockedBannerOf(const OfferedMachine& machine) {
    if (!machine.slots) return "coming_soon";
    return machine.opensAtLevel ? "level_" + std::to_string(*machine.opensAtLevel) : "key_needed";
}

object StatusOf(const OfferedMachine& machine, const MachineState* state, int priority,
                std::int64_t population) {
    const auto moment = [&](Seconds MachineState::* member) {
        return MomentText(state ? state->*member : 0);
    };
    const bool isUnlocked = machine.slots && state && state->unlocked;
    // A machine that is still being built cannot be entered; its tile only announces it.
    return {{"machineId", machine.name},
            {"isUnlocked", isUnlocked},
            {"earlyAccess", false},
            {"goldEarlyAccess", !machine.slots},
            {"tempUnlock", false},
            {"priority", priority},
            {"machinePopulation", population},
            {"keyUnlocked", moment(&MachineState::unlockedAt)},
            {"lastEntered", moment(&MachineState::lastEntered)},
            {"favoriteDate", moment(&MachineState::favoriteSince)},
            {"bannerType", isUnlocked ? "" : LockedBannerOf(machine)},
            {"stickerType", ""},
            {"tickerType", isUnlocked && !machine.jackpots.empty() ? "grand_jackpot" : ""}};
}

// The jackpot that is counted on the machine's tile.
object TickerOf(const OfferedMachine& machine) {
    const auto& tier = machine.jackpots.front();
    const Coins bet = machine.bets[std::size_t(tier.minBetIndex)].betAmount;
    return {{"jackpotTiers", machine.jackpotsAsWritten},
            {"jackpotBannerData",
             {{"min", tier.Lowest(bet)},
              {"max", tier.Highest(bet)},
              {"rateInc", Coins(tier.PerSecond(bet))},
              {"accRate", tier.growsWithTime ? "perSecond" : "perSpin"}}}};
}

// Machines that the player can enter come first, beginning with the latest. The others keep their order.
std::vector<const OfferedMachine*> InOrderOfTiles(const EventCall& call) {
    std::vector<const OfferedMachine*> machines;
    for (const auto& machine : call.offers.Machines()) machines.push_back(&machine);
    std::ranges::stable_sort(machines, std::greater(), [&](const OfferedMachine* machine) {
        const bool isOpen = call.player.HasUnlocked(machine->name);
        return std::pair(isOpen, isOpen ? call.player.FindMachine(machine->name)->unlockedAt : 0);
    });
    return machines;
}

object EnterLobby(EventCall& call) {
    array statuses;
    object tickers;
    const auto everybody = call.book.Everybody();
    for (const auto* machine : InOrderOfTiles(call)) {
        const auto population = std::ranges::count_if(everybody, [&](const Player* player) {
            return player->Details().currentMachine == machine->name;
        });
        statuses.push_back(
            StatusOf(*machine, call.player.FindMachine(machine->name), int(statuses.size()), population));
        if (!machine->jackpots.empty()) tickers[machine->name] = TickerOf(*machine);
    }
    object reply = {
        {"machineStatuses", std::move(statuses)},
        {"machineInfo", std::move(tickers)},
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

object GetMachineConfig(EventCall& call) { return {{"machineConfig", Machine(call, "MachineId").profile}}; }

// A machine that the player enters for the first time takes over the bet of the last one. The game limits it
// to the machine's bets.
int FirstBetIndex(const Player& player, const MachineState& state) {
    if (state.spins > 0) return state.betIndex;
    const MachineState* last = &state;
    for (const auto& [name, other] : player.Machines())
        if (other.spins > 0 && other.lastEntered >= last->lastEntered) last = &other;
    return last->betIndex;
}

object EnterMachine(EventCall& call) {
    const auto& machine = Machine(call, "MachineName");
    if (!machine.slots || !call.player.HasUnlocked(machine.name)) throw Refusal("MachineName", "LOCKED");
    SettleOpenChoice(call);
    auto& state = call.player.ChangeMachine(machine.name);
    const int betIndex = FirstBetIndex(call.player, state);
    state.lastEntered = call.now;
    call.player.ChangeDetails().currentMachine = machine.name;
    return {{"machineInfo",
             {{"mathModelName", machine.slots->Base().id}, {"availableBets", machine.betsAsWritten}}},
            {"initialBetIndex", betIndex},
            {"machineConfig", machine.profile},
            {"mathModelDetails", machine.mathModels}};
}

object ExitMachine(EventCall& call) {
    SettleOpenChoice(call);
    call.player.ChangeDetails().currentMachine.clear();
    return {};
}

// The attribute is a text that holds a list of names.
object GetMathModels(EventCall& call) {
    boost::system::error_code error;
    const auto names = boost::json::parse(call.Text("MathModels"), error);
    if (error || !names.is_array()) throw Refusal("MathModels", "UNREADABLE");
    array models;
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
    if (!call.player.HasUnlocked(machine.name)) {
        auto& keys = call.player.balances.keys;
        if (machine.keyCost == 0) throw Refusal("MachineName", "LOCKED");
        if (keys < machine.keyCost) throw Refusal("keys", "INSUFFICIENT_KEYS");
        keys -= machine.keyCost;
        call.player.Unlock(machine.name, call.now);
        BeginJackpots(machine, call.player.ChangeMachine(machine.name), call.now);
    }
    return {{"currentKeys", call.player.balances.keys},
            {"unlockItems", GiveItemsFor(call, "machine", machine.name.c_str())}};
}

object GetGlobalMachineStates(EventCall& call) {
    array states;
    for (const auto& [name, state] : call.player.Machines()) {
        object since;
        for (const auto& [tier, fill] : state.jackpots)
            if (fill.since) since[tier] = MomentText(fill.since);
        states.push_back({{"name", name}, {"progressives", std::move(since)}});
    }
    return {{"machineStates", std::move(states)}};
}

object ToggleFavoriteMachine(EventCall& call) {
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

object CollectLobbyCoins(EventCall& call) {
    const auto& money = call.offers.Money();
    if (call.now < call.player.Details().lastLobbyCollect + money.secondsToLobbyCoins)
        throw Refusal("lobbyCoins", "NOT_READY");
    const Coins hourly = money.LobbyCoinsAt(call.player.balances.level);
    const Coins coins =
        Pay(call.player, hourly + std::llrint(LeagueBenefit(call, "hourlyBonusCoins") * float(hourly)));
    call.player.ChangeDetails().lastLobbyCollect = call.now;
    return {{"coinsAwarded", coins},
            {"player", PlayerBlock(call)},
            {"v4vcAvailable", OfferVideoForHourlyCoins(call, coins)},
            {"v4vcMultiplier", 1.0}};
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
