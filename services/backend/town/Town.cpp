/*
 * Plays the townsfolk from one moment to the next. CatchUp lets newcomers move in, then asks
 * NextMoment for the nearest due moment, summoned visit, planned visit or midnight, and hands it
 * to Play until it has reached the present. The book holds the seed and how far time was played,
 * so the next start goes on from there. All random numbers come from the seed, a name and the
 * moment, which is why the steps share no source of chance.
 */
#include "services/backend/town/Town.h"

#include <algorithm>
#include <limits>

#include "engine/object/Log.h"
#include "services/backend/Accounts.h"
#include "services/backend/events/Features.h"
#include "services/backend/events/WeekendMachine.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/leagues/Leagues.h"
#include "services/backend/town/TownRecords.h"

namespace Services {
namespace {

constexpr Seconds kPlayedInFull = 7 * kDay;  // of an absence; before that, only the leagues go on
constexpr Seconds kPastOfANewTown = kHour;   // so that somebody is online at the first start
constexpr Seconds kRestAfterFailure = 10 * kMinute;
constexpr Seconds kFirstTown = 1'735'689'600;  // in the year 2025; no town is older

constexpr Mark<bool> kWasWelcomed{"was welcomed"};

// Goes through the machines in the order of the offers. The keys are read anew for each one, so
// what an unlocking has cost is no longer there for the next.
void SpendKeys(Visit& visit) {
    OpenMachinesOfLevel(visit.player, visit.offers, visit.now);
    for (const auto& machine : visit.offers.Machines())
        if (machine.slots && machine.keyCost > 0 && machine.keyCost <= visit.player.balances.keys &&
            !visit.player.HasUnlocked(machine.name))
            Attempt([&] { visit.Send("UnlockMachine", {{"MachineName", machine.name}}); });
}

// Each open machine is equally likely. If none is open, the answer is null and the current machine
// stays as it was.
const OfferedMachine* GoToAMachine(Visit& visit) {
    std::vector<const OfferedMachine*> open;
    const WeekendMachine weekend = WeekendMachineOf(visit);
    for (const auto& machine : visit.offers.Machines())
        if (IsOpenTo(visit, machine, weekend)) open.push_back(&machine);
    if (open.empty()) return nullptr;
    const auto* machine = open[std::size_t(visit.chance.Below(int(open.size())))];
    visit.player.ChangeDetails().currentMachine = machine->name;
    return machine;
}

// The highest bet with which the coins last long.
std::int64_t CarefulBetIndex(const Balances& has, const OfferedMachine& machine) {
    constexpr Coins kBetsInHand = 200;
    // The count serves as an index, so the bets must be sorted with the smallest and earliest
    // unlocked first. With 10,000 coins the limit is 50: of unlocked bets of 10, 50 and 100 two
    // fit, which gives index 1. If none fits, the first is played all the same.
    const auto fitting = std::ranges::count_if(machine.bets, [&](const BetTier& tier) {
        return tier.unlockLevel <= has.level && tier.betAmount <= has.coins / kBetsInHand;
    });
    return std::max<std::int64_t>(fitting - 1, 0);
}

int SpinsOf(Visit& visit, const boost::json::object& written) {
    // With one visit a day this gives 5 to 24 spins, with three 5 to 60. The ambition is a
    // percentage: at 50, 24 spins become 12.
    const int spins = 5 + visit.chance.Below(2 + 18 * visit.visitsADay);
    return spins * LeagueAmbition(visit, TextIn(written, "league")) / 100;
}

// All that is left of a visit in a long absence of the player.
void CountVisit(Visit& visit, const boost::json::object& written) {
    // Each spin counts as one point, so a visit of 24 spins brings 44.
    constexpr int kPointsOfChallenges = 20;
    EarnLeaguePoints(visit, SpinsOf(visit, written) + kPointsOfChallenges);
}

// Each step has an Attempt of its own, so a refusal does not keep the visitor from the next one.
// Any other exception goes up to CatchUp, which takes back everything.
void PlayVisit(Visit& visit, const boost::json::object& written) {
    NotePresence(visit);
    Attempt([&] { visit.Send("CollectLobbyCoins"); });
    for (const auto& [name, habit] : Habits())
        if (habit.visit) Attempt([&] { habit.visit(visit); });

    SpendKeys(visit);
    const auto* machine = GoToAMachine(visit);
    if (!machine) return;
    const auto betIndex = CarefulBetIndex(visit.player.balances, *machine);
    const int spins = SpinsOf(visit, written);
    // The Attempt encloses the whole loop: the first refused spin ends the spinning.
    Attempt([&] {
        for (int spin = 0; spin < spins; ++spin) PlaySpin(visit, *machine, betIndex);
    });
}

}  // namespace

Town::Town(PlayerBook& book, const Offers& offers, Accounts& accounts, std::uint64_t seed)
    : _book(book), _offers(offers), _accounts(accounts), _seed(seed) {
    const auto* people = offers.Document("townsfolk").if_contains("people");
    if (!people) return;
    for (const auto& entry : people->as_array()) {
        const auto& written = entry.as_object();
        // Keeps a pointer into the document, so the offers must outlive the town. At least one
        // visit is needed because PlanOf divides by the number, and 1 to 3 divide the day without
        // a remainder.
        _people.push_back({std::string(kTownPrefix) + TextIn(written, "id"),
                           std::clamp(NumberIn<int>(written, "visitsADay"), 1, 3), &written});
    }
}

template <class Work>
auto Town::As(Player& player, int visitsADay, Seconds moment, Work work) {
    Chance chance(LuckOf(_seed, player.Id(), moment));
    Visit visit{{player, _book, _offers, chance, chance, moment}, _accounts, visitsADay};
    return work(visit);
}

// The new state is kept in one piece at the end or not at all.
void Town::CatchUp(Seconds now) try {
    if (now < _restsUntil) return;
    if (!_haveAllMovedIn) MoveIn(now);
    Seconds played = _book.Find(kTown, kTheTown)->playedUntil;
    // With moments at 100, 160 and 200 and the present at 180, this plays 100 and 160. The time
    // before each moment goes along, because Play has to ask the habits the same question as
    // NextMoment.
    for (Seconds next = NextMoment(played); next <= now; next = NextMoment(played = next))
        Play(played, next, next < now - kPlayedInFull ? CountVisit : PlayVisit);
    if (_book.IsChanged()) _book.Keep({}, {});
    _haveAllMovedIn = true;
} catch (...) {
    Engine::LogCurrentException("the local backend, playing the townsfolk");
    // This also takes back playedUntil, so the same moments are due again after the rest.
    _book.Undo();
    _restsUntil = now + kRestAfterFailure;
}

void Town::Welcome(Player& player, Seconds now) {
    if (!_haveAllMovedIn || player.Read(kWasWelcomed)) return;
    // Set before the habits are called, so a refused welcome is not repeated.
    player.Change(kWasWelcomed) = true;
    As(player, 0, now, [](Act& act) {
        for (const auto& [name, habit] : Habits())
            if (habit.welcome) Attempt([&] { habit.welcome(act); });
    });
}

boost::json::object Town::AnswerAs(const std::string& id, std::string_view event,
                                   boost::json::object attributes, Seconds now) {
    const auto person = std::ranges::find(_people, id, &Person::id);
    Player* player = person == _people.end() ? nullptr : _book.FindPlayer(id);
    if (!player) throw Refusal("townsfolk", "UNKNOWN");
    return As(*player, person->visitsADay, now, [&](Visit& visit) {
        NotePresence(visit);
        return visit.Send(event, std::move(attributes));
    });
}

// ---- Who lives here ----

void Town::MoveIn(Seconds now) {
    const TownState* known = _book.Find(kTown, kTheTown);
    if (!known)
        _book.Change(kTown, kTheTown) = {.seed = _seed, .playedUntil = now - kPastOfANewTown, .summoned = {}};
    // From a moment that no town has seen, the league's week would end at once, or never.
    else if (known->playedUntil > now || (known->playedUntil < kFirstTown && now >= kFirstTown))
        _book.Change(kTown, kTheTown) = {.seed = known->seed, .playedUntil = now, .summoned = {}};
    // The seed in the book wins over the one given to the constructor, or a restart would change
    // all plans.
    _seed = _book.Find(kTown, kTheTown)->seed;
    // Newcomers begin where the town stands, not at the present, so that their visits in between
    // are still played.
    const Seconds moment = _book.Find(kTown, kTheTown)->playedUntil;

    std::vector<const Person*> newcomers;
    for (const Person& person : _people) {
        if (_book.Has(person.id)) continue;
        newcomers.push_back(&person);
        const auto& written = *person.written;
        const int level = NumberIn<int>(written, "level", 1);
        Player& player = _book.Open(person.id);
        _accounts.Register(player, moment, NumberIn<Coins>(written, "coins"), level);
        // The keys of all levels up to this one: level 4 gets those for 2, 3 and 4.
        for (int reached = 2; reached <= level; ++reached)
            player.balances.keys += _offers.Money().KeysFor(reached);
        player.ChangeDetails().displayName = TextIn(written, "name");
        player.ChangeDetails().facebookId = TextIn(written, "facebookId");
        As(player, person.visitsADay, moment, [](Visit& visit) {
            SpendKeys(visit);
            GoToAMachine(visit);
        });
    }
    // A second pass, because a habit may need the accounts of other newcomers. Each habit is done
    // with all of them before the next begins.
    for (const auto& [name, habit] : Habits())
        for (const Person* person : habit.moveIn ? newcomers : decltype(newcomers)())
            As(_book.Open(person->id), person->visitsADay, moment,
               [&](Visit& visit) { Attempt([&] { habit.moveIn(visit, *person->written); }); });
}

// ---- What comes when ----

Seconds Town::NextMoment(Seconds after) {
    // Only moments after the given one count, which also drops the 0 of a habit with nothing due.
    // Without this, CatchUp would stay on the same moment for ever.
    Seconds next = std::numeric_limits<Seconds>::max();
    const auto consider = [&](Seconds moment) {
        if (moment > after) next = std::min(next, moment);
    };
    for (const auto& [name, habit] : Habits())
        if (habit.nextDue) consider(habit.nextDue(_book, _offers, after));
    for (const auto& [id, moment] : _book.Find(kTown, kTheTown)->summoned) consider(moment);

    // Midnight counts as a moment, too, so the plan of one day is enough.
    const Seconds day = after / kDay;
    const auto& plan = PlanOf(day);
    const auto visit = std::ranges::upper_bound(plan, after, {}, &Appointment::first);
    consider(visit == plan.end() ? (day + 1) * kDay : visit->first);
    return next;
}

void Town::Play(Seconds after, Seconds moment, PlayedVisit playVisit) {
    _book.Change(kTown, kTheTown).playedUntil = moment;
    for (const auto& [name, habit] : Habits())
        if (habit.nextDue && habit.nextDue(_book, _offers, after) == moment) FallDue(name, habit, moment);

    std::vector<int> visitors;
    // A visit may fall on the very second of midnight. The division then already gives the new
    // day, so it is found here.
    for (const auto& [when, index] :
         std::ranges::equal_range(PlanOf(moment / kDay), moment, {}, &Appointment::first))
        visitors.push_back(index);
    // Removed before anybody plays, because Summon leaves an existing entry alone, and a visit may
    // summon the same person again. Entries of people who are no longer in the list are dropped.
    std::erase_if(_book.Change(kTown, kTheTown).summoned, [&](const auto& entry) {
        if (entry.second != moment) return false;
        const auto person = std::ranges::find(_people, entry.first, &Person::id);
        if (person != _people.end()) visitors.push_back(int(person - _people.begin()));
        return true;
    });
    for (const int index : visitors) {
        const Person& person = _people[std::size_t(index)];
        if (Player* visitor = _book.FindPlayer(person.id))  // null if the account is damaged
            As(*visitor, person.visitsADay, moment, [&](Visit& visit) { playVisit(visit, *person.written); });
    }
}

// The day is divided into equal parts, with one visit of each person in each part.
const std::vector<Town::Appointment>& Town::PlanOf(Seconds day) {
    // Keeps the plan of one day only, so asking for another day overwrites the list that was
    // returned before.
    if (std::exchange(_plannedDay, day) == day) return _plan;
    _plan.clear();
    for (int index = 0; index < int(_people.size()); ++index) {
        const Person& person = _people[std::size_t(index)];
        const Seconds share = kDay / person.visitsADay;
        for (Seconds start = day * kDay; start < (day + 1) * kDay; start += share)
            _plan.emplace_back(start + Seconds(LuckOf(~_seed, person.id, start) % std::uint64_t(share)),
                               index);
    }
    // NextMoment and Play search the plan by halving, which needs this order. Visits in the same
    // second are ordered by index.
    std::ranges::sort(_plan);
    return _plan;
}

void Town::FallDue(const std::string& name, const Habit& habit, Seconds moment) {
    // The habit's name stands in for a player's id, so each habit has its own source.
    Chance chance(LuckOf(_seed, name, moment));
    DueMoment due{_book, _offers, chance, moment};
    Attempt([&] { habit.fallDue(due); });
}

}  // namespace Services
