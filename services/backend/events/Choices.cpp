/*
 * Pays the second part of a spin that opens a choice. `RememberChoice` keeps the machine, bet and
 * seed in the player's record, and `PlayChoice` turns them and an index into free spins, either
 * for the event `GetContinuedSpin` or for `SettleOpenChoice`. The kept index also tells whether
 * the choice has been paid: it is `kNotChosen` until then.
 */
#include "services/backend/events/Choices.h"

#include <limits>

#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

constexpr int kNotChosen = -1;

struct SpinWithChoice {
    std::string machine;  // empty if the last paid spin has opened no choice
    Coins bet = 0;
    std::int64_t seed = 0;
    int index = kNotChosen;
};
BOOST_DESCRIBE_STRUCT(SpinWithChoice, (), (machine, bet, seed, index))
constexpr Mark<SpinWithChoice> kSpinWithChoice{"spin with choice"};

std::int64_t DrawChoiceSeed(Chance& chance) {
    constexpr int kHalf = std::numeric_limits<int>::max();
    const std::int64_t upper = chance.Below(kHalf);
    // With both draws from 0 to 2^31 - 2, the seed stays below 2^62, so the product cannot
    // overflow.
    return upper * kHalf + chance.Below(kHalf);
}

// Null if the machine is no longer offered.
const OfferedMachine* MachineOfChoice(const Act& act) {
    const auto* machine = act.offers.FindMachine(act.player.Read(kSpinWithChoice).machine);
    return machine && machine->slots && machine->slots->Choices() > 0 ? machine : nullptr;
}

void PlayChoice(Act& act, const OfferedMachine& machine, int index, SpinResult& result) {
    const SpinWithChoice spin = act.player.Read(kSpinWithChoice);
    // A generator of its own, because draws from `act.chance` would differ at each replay.
    Chance chance(std::uint64_t(spin.seed));
    machine.slots->Continue(spin.bet, index, chance, result);
    // A replay ends here with its result filled in, but is not paid or counted again.
    if (spin.index != kNotChosen) return;
    act.player.Change(kSpinWithChoice).index = index;
    Pay(act.player, result.totalPayout);
    if (!IsOfTheTown(act.player.Id()))  // the spins of the townsfolk are not listed
        act.book.Add(act.player.Id(), {.machine = machine.name, .win = result.totalPayout, .at = act.now});
    TellFeatures(&Feature::countChoice, act, machine, result);
}

boost::json::object GetContinuedSpin(EventCall& call) {
    const auto* machine = MachineOfChoice(call);
    if (!machine || machine->name != call.Text("MachineName")) throw Refusal("Choice", "NONE_OPEN");
    const auto index = call.request.GetGSData("Choice").GetLong("choiceIndex");
    if (!index || *index < 0 || *index >= machine->slots->Choices()) throw Refusal("Choice", "OUT_OF_RANGE");
    // The same index may come again, for instance if the answer got lost: after a 2, another 2
    // replays the spins and a 1 is refused.
    const int chosen = call.player.Read(kSpinWithChoice).index;
    if (chosen != kNotChosen && chosen != *index) throw Refusal("Choice", "ALREADY_MADE");

    SpinResult result;
    PlayChoice(call, *machine, int(*index), result);
    return {{"spinResult", SpinReply(result)}, {"player", PlayerBlock(call)}};
}

[[maybe_unused]] const bool choiceEvents = AddEvents({{"GetContinuedSpin", GetContinuedSpin}});

}  // namespace

void RememberChoice(Act& act, const PaidSpin& spin) {
    if (spin.result.opensChoice)
        act.player.Change(kSpinWithChoice) = {spin.machine.name, spin.bet, DrawChoiceSeed(act.chance)};
    else if (!act.player.Read(kSpinWithChoice).machine.empty())
        act.player.Change(kSpinWithChoice) = {};
}

void SettleOpenChoice(Act& act) {
    const auto* machine = MachineOfChoice(act);
    if (!machine || act.player.Read(kSpinWithChoice).index != kNotChosen) return;
    SpinResult result;
    PlayChoice(act, *machine, 0, result);
}

}  // namespace Services
