/*
 * Plays a spin from the request to the answer. GetSpin checks the machine, takes the spin that a
 * developer may have settled, lets PlaySpin do the work, and adds the record and the player's
 * data. PlaySpin draws the jackpots first and then the reels, lets features and level-ups add to
 * the award, and books bet, win and award in one step. The debug events that settle a spin only
 * fill nextSpin, which the next GetSpin uses up.
 */
#include <cmath>
#include <stdexcept>

#include "services/backend/events/Choices.h"
#include "services/backend/events/Features.h"
#include "services/backend/events/Jackpots.h"
#include "services/backend/events/WeekendMachine.h"
#include "services/backend/friends/Profiles.h"

// Events of the machines: spins, with what they cost, pay and earn.
namespace Services {
namespace {

using boost::json::object;

// A spin that was sent in the last second of the weekend is still played.
constexpr Seconds kLongestWay = 60;

const OfferedMachine& MachineToPlay(const EventCall& call) {
    const auto* machine = call.offers.FindMachine(call.Text("MachineName"));
    if (!machine || !machine->slots) throw Refusal("MachineName", "UNKNOWN");
    // Only the copy is set back; the call keeps the real time. If the weekend ends at 1000, a spin
    // at 1040 is tested as if at 980 and passes, while one at 1070 is tested as if at 1010 and is
    // refused. The real time is tested as well, for machines that have only just opened.
    Act asSent = call;
    asSent.now -= kLongestWay;
    if (!IsOpenTo(call, *machine) && !IsOpenTo(asSent, *machine)) throw Refusal("MachineName", "LOCKED");
    return *machine;
}

// A bet index counts only the bet tiers that the player has unlocked.
int TierOf(const OfferedMachine& machine, int level, std::int64_t betIndex) {
    // With unlock levels 1, 10 and 5 and a player at level 5, index 1 gives tier 2, as the middle
    // one is skipped, and index 2 is refused. A negative index matches nothing, since the count is
    // 0 at the first unlocked tier.
    std::int64_t unlocked = -1;
    for (int tier = 0; tier < int(machine.bets.size()); ++tier)
        if (machine.bets[tier].unlockLevel <= level && ++unlocked == betIndex) return tier;
    throw Refusal("BetIndex", "OUT_OF_RANGE");
}

// Answers the data of a level-up, if there was one.
std::optional<object> EarnExperience(Act& call, const OfferedMachine& machine, std::int64_t earned,
                                     Coins& award) {
    auto& has = call.player.balances;
    const auto& money = call.offers.Money();
    const int before = has.level;
    Coins coins = 0;
    std::int64_t keys = 0;
    has.experience += earned;
    // One spin can pass several levels. If levels 3 and 4 need 100 and 150, then 270 points at
    // level 3 end as 20 at level 5. The postfix increment subtracts the need of the old level,
    // while the coins and keys are those of the new one. ExperienceFor must stay above 0, or the
    // loop would not end.
    while (has.experience >= money.ExperienceFor(has.level)) {
        has.experience -= money.ExperienceFor(has.level++);
        coins += money.CoinsFor(has.level);
        keys += money.KeysFor(has.level);
    }
    if (has.level == before) return std::nullopt;

    // The coins only go into the award, which PlaySpin books at the end; the keys are booked right
    // here.
    award += coins;
    has.keys += keys;
    boost::json::array items;
    for (int level = before + 1; level <= has.level; ++level)
        for (auto& item : GiveItemsFor(call, "level", level)) items.push_back(std::move(item));
    const bool opensMachine = OpenMachinesOfLevel(call.player, call.offers, call.now);
    for (auto& item : GiveItemsOfOpenMachines(call)) items.push_back(std::move(item));
    const bool higherBet = std::ranges::any_of(machine.bets, [&](const BetTier& tier) {
        return tier.unlockLevel > before && tier.unlockLevel <= has.level;
    });
    return object{{"coinsEarned", coins},          {"keysEarned", keys},
                  {"maxBetIncreased", higherBet},  {"machineUnlocked", opensMachine},
                  {"v4vcAvailable", false},        {"v4vcMultiplier", 1.0},
                  {"addedItems", std::move(items)}};
}

void FeedVault(const Economy& money, Coins bet, Coins& vault) {
    if (vault >= money.vaultLimit) return;
    const auto share = Coins(std::nearbyint(double(money.vaultShare * float(bet))));
    // Even a tiny bet feeds one coin. The clamp lifts an empty vault to its start at once: with a
    // start of 500 and a limit of 10000, a share of 20 turns 0 into 500, then 500 into 520, and
    // 9990 into 10000.
    vault = std::clamp(vault + std::max<Coins>(share, 1), money.vaultStart, money.vaultLimit);
}

GivenSpin Settled(const DebugSpin& spin, const SlotMachine& slots) {
    const auto* outcome = slots.FindOutcome(spin.outcome);
    if (!outcome && !spin.outcome.empty()) throw Refusal("DebugSpin", "no outcome " + spin.outcome);
    // If only the stops of the free spins are given, the spin itself has to win some.
    const bool hasFreeSpinStops = !spin.given.freeSpinStops.empty();
    if (!outcome && hasFreeSpinStops && spin.given.stops.empty()) outcome = slots.FindOutcome("FreeSpins");
    // A named outcome goes before single stops, but free-spin stops that were sent with it replace
    // its own. If the machine has no outcome "FreeSpins", the spin is used as sent.
    GivenSpin given = outcome ? outcome->spin : spin.given;
    if (hasFreeSpinStops) {
        given.freeSpinStops = spin.given.freeSpinStops;
        given.freeSpinReelSet = spin.given.freeSpinReelSet;
    }
    if (!spin.jackpot.empty()) given.jackpot = spin.jackpot;
    return given;
}

}  // namespace

PaidSpin PlaySpin(Act& call, const OfferedMachine& machine, std::int64_t betIndex,
                  const std::optional<DebugSpin>& debugSpin) {
    SettleOpenChoice(call);
    auto& has = call.player.balances;
    const auto& bet = machine.bets[std::size_t(TierOf(machine, has.level, betIndex))];
    // The bet must be covered before the spin; its win cannot pay for it. This also keeps the
    // subtraction of the bet further down from going below 0.
    if (has.coins < bet.betAmount) throw Refusal("coins", "INSUFFICIENT_FUNDS");

    GivenSpin given = debugSpin ? Settled(*debugSpin, *machine.slots) : GivenSpin();
    auto& state = call.player.ChangeMachine(machine.name);
    ++state.spins;
    state.betIndex = int(betIndex);

    // Comes before the reels are drawn: some machines show a jackpot within a bonus, which the reels then
    // have to start.
    const auto jackpot = PlayJackpots(call, machine, state, int(betIndex), bet.betAmount, given.jackpot);
    // Overwritten in either case, so that the reels are told of the jackpot that was really won,
    // or of none.
    given.jackpot = jackpot.tier ? jackpot.tier->name : "";
    SpinResult result;
    try {
        machine.slots->Spin(bet.betAmount, given, call.chance, result);
    } catch (const std::runtime_error& error) {
        // A settled spin can be impossible on this machine, which the developer learns from a
        // refusal. An error in a spin that was drawn is passed on unchanged.
        if (!debugSpin) throw;
        throw Refusal("DebugSpin", error.what());
    }
    const Coins win = SaturatingSum(result.totalPayout, jackpot.reward);
    PaidSpin spin{.machine = machine,
                  .bet = bet.betAmount,
                  .result = std::move(result),
                  .win = win,
                  .experience = std::int64_t(double(bet.betAmount) * bet.boostAmount)};
    RememberChoice(call, spin);
    // Stands before the experience is earned, so that a feature can still change spin.experience
    // and spin.award.
    TellFeatures(&Feature::countSpin, call, spin);
    const int levelBefore = has.level;
    auto levelUp = EarnExperience(call, machine, spin.experience, spin.award);
    if (levelUp) TellFeatures(&Feature::countDeed, call, "levels", has.level - levelBefore, spin.award);
    // From 1000 coins, a bet of 100, a win of 250 and an award of 50 make 1200. The sums saturate,
    // so that a huge win stops at the limit instead of overflowing. Comes after the features and
    // the level-up, because both add to the award.
    has.coins = SaturatingSum(has.coins - spin.bet, SaturatingSum(spin.win, spin.award));
    FeedVault(call.offers.Money(), spin.bet, has.vault);

    object experience = {{"xpFromSpin", spin.experience}};
    if (levelUp) experience["levelUpInfo"] = std::move(*levelUp);
    spin.reply["experienceInfo"] = std::move(experience);
    if (jackpot.tier)
        spin.reply["progressiveResult"] = {{"tiername", jackpot.tier->name}, {"reward", jackpot.reward}};
    return spin;
}

namespace {

object GetSpin(EventCall& call) {
    const auto& machine = MachineToPlay(call);
    const std::int64_t betIndex = call.Number("BetIndex");
    // Emptied before the play, so that a settled spin serves one request and the following spins
    // are drawn again.
    const auto settled = std::exchange(call.nextSpin, std::nullopt);
    PaidSpin spin = PlaySpin(call, machine, betIndex, settled);
    call.book.Add(call.player.Id(),
                  {machine.name, spin.bet, spin.win, spin.award, spin.experience, call.now});
    if (auto shared = SharedJackpots(call, machine); !shared.empty())
        spin.reply["progressiveInfo"] = std::move(shared);
    spin.reply["spinResult"] = SpinReply(spin.result);
    spin.reply["player"] = PlayerBlock(call);
    spin.reply["spinTrackId"] = settled ? settled->outcome : "";
    return std::move(spin.reply);
}

// For a player who has left the machine before the end of a win.
object GetLastWin(EventCall& call) { return {{"coins", call.book.LastWin(call.player.Id())}}; }

// The symbols that a machine shows before its first spin. They win nothing.
object GetDummySpin(EventCall& call) {
    // Without a current machine that can be played, the first one with slots steps in; once it is
    // set, the condition in the loop keeps later ones from replacing it.
    const auto* machine = call.offers.FindMachine(call.player.Details().currentMachine);
    for (const auto& other : call.offers.Machines())
        if ((!machine || !machine->slots) && other.slots) machine = &other;
    if (!machine || !machine->slots) throw Refusal("machine", "NONE");

    SpinResult result;
    machine->slots->Rest(call.chance, result);
    return {{"spinResult", SpinReply(result)}};
}

// ---- Spins that developers settle ----

DebugSpin ReadDebugSpin(const GSData& written) {
    const auto numbers = [](const boost::json::value& list) {
        return boost::json::value_to<std::vector<int>>(list);
    };
    DebugSpin spin;
    spin.given.forced = written.Members();
    spin.outcome = written.GetString("outcome").value_or("");
    spin.given.modelId = written.GetString("MathModelOverride").value_or("");
    spin.given.reelSet = written.GetString("ReelSetName").value_or("");
    if (const auto* stops = written.Members().if_contains("stops")) spin.given.stops = numbers(*stops);
    const auto freeSpins = written.GetGSData("freeSpinsConfiguration");
    spin.given.freeSpinReelSet = freeSpins.GetString("reelSetName").value_or("");
    if (const auto* lists = freeSpins.Members().if_contains("firstStops"))
        for (const auto& stops : lists->as_array()) spin.given.freeSpinStops.push_back(numbers(stops));
    return spin;
}

object DebugEnqueueSpin(EventCall& call) {
    // Lists of the wrong shape make the conversions throw, and the game gets one refusal for all
    // of that. The throw comes before the assignment, so a spin settled earlier remains.
    try {
        call.nextSpin = ReadDebugSpin(call.request.GetGSData("DebugSpin"));
    } catch (const std::exception&) {
        throw Refusal("DebugSpin", "UNREADABLE");
    }
    return {};
}

object DebugSetPersProgTierWin(EventCall& call) {
    // Replaces the whole settled spin, its outcome included, whereas DebugSetSpinTrack keeps the
    // jackpot. To have both, the jackpot must be set first and the outcome second.
    call.nextSpin = DebugSpin{.jackpot = call.Text("TierName")};
    return {};
}

// The named outcomes of the player's machine, and the one that is set for the next spin.
object DebugGetSpinTracks(EventCall& call) {
    boost::json::array tracks, waiting;
    const auto* machine = call.offers.FindMachine(call.player.Details().currentMachine);
    if (!machine || !machine->slots) throw Refusal("machine", "NONE");
    for (const Outcome& outcome : machine->slots->Outcomes())
        tracks.push_back(object{{"SpinTrackId", outcome.name},
                                {"Name", outcome.name},
                                {"MachineId", machine->name},
                                {"MathModelId", machine->slots->Base().id}});
    if (call.nextSpin) waiting.push_back(object{{"spinTrackId", call.nextSpin->outcome}});
    return {{"SpinTracks", std::move(tracks)}, {"playerSpinTrackInfo", std::move(waiting)}};
}

// Sets the outcome of the next spin; without a name it is drawn again. A jackpot that was set is won with it.
object DebugSetSpinTrack(EventCall& call) {
    call.nextSpin = DebugSpin{.outcome = call.Text("SpinTrackId"),
                              .jackpot = call.nextSpin ? call.nextSpin->jackpot : ""};
    return {};
}

[[maybe_unused]] const bool spinEvents = AddEvents({{"GetSpin", GetSpin},
                                                    {"GetLastWin", GetLastWin},
                                                    {"GetDummySpin", GetDummySpin},
                                                    {"DebugEnqueueSpin", DebugEnqueueSpin},
                                                    {"DebugSetPersProgTierWin", DebugSetPersProgTierWin},
                                                    {"DebugGetSpinTracks", DebugGetSpinTracks},
                                                    {"DebugSetSpinTrack", DebugSetSpinTrack},
                                                    {"DebugGetSpin", GetSpin}});

}  // namespace
}  // namespace Services
