/*
 * Measures the return of a machine in parts: the spins of each reel set and each kind of bonus are
 * played separately. Where an exact figure is known, it replaces the measured one, and play checks
 * it. Figures() plans pieces, Work() runs them on threads and then takes over their results, and
 * further rounds put more spins where the noise is greatest until the error of the whole is small
 * enough. The figures are then joined by chance and share. From such figures, SolveWeights mixes
 * two reel sets to reach a wanted return.
 */
#include "services/backend/spins/measure/Parts.h"

#include <functional>
#include <map>

#include "services/backend/spins/Rule.h"
#include "services/backend/spins/Worth.h"

namespace Services {
namespace {

// Each piece has its own source of chance, so this size affects the figures, like the seed, while
// the number of threads does not.
constexpr double kSpinsAPiece = 100'000;
// How many standard errors a measured figure may differ from the exact one. Dozens of figures are checked, so
// a smaller limit would often report a fault where there is none.
constexpr double kErrorsAllowed = 5;
// A share of the first choice's worth: at 50 bets, another choice may be 0.1 bets off, besides the
// noise.
constexpr double kChoicesMayDiffer = 0.002;
// The first spins of a part tell its noise only roughly, so the number of spins grows in rounds, at most by
// this factor.
constexpr double kMostGrowth = 8;

// A paid spin that wins a bonus. It is repeated up to that point, to play the bonus again and again.
struct Example {
    const ReelSet* set;
    // Stands just before the winning spin. Use a copy, or the next repeat would play a different
    // spin.
    Chance chance;
};

struct SetPlay {
    struct Won {
        double count = 0;
        double ownWins = 0;  // the wins of these spins without bonuses
    };
    Sample own;
    std::map<WonBonus, Won> won;
    std::map<WonBonus, Example> examples;
};

struct SetPart {
    const ReelSet* set;
    double share;
    std::optional<double> exact;
    std::map<const Rule*, std::vector<double>> exactChances{};
    SetPlay played{};

    Figure Own() const { return exact ? Figure{*exact} : played.own.AsFigure(); }
    // A kind past the end of the known chances has chance 0. Where no chances are known, the share
    // of played spins is taken, so the set must have been played.
    double ChanceOf(WonBonus bonus) const {
        if (const auto told = exactChances.find(bonus.rule); told != exactChances.end())
            return bonus.kind < std::ssize(told->second) ? told->second[bonus.kind] : 0;
        return TimesWon(bonus) / played.own.count;
    }
    double TimesWon(WonBonus bonus) const {
        return played.won.contains(bonus) ? played.won.at(bonus).count : 0;
    }
};

struct BonusPart {
    WonBonus bonus;
    std::optional<double> exact;
    Sample played{};
    double spins = 0;

    Figure Worth() const { return exact ? Figure{*exact} : played.AsFigure(); }
    // In spins: one to win the bonus again, and the mean number of further spins. Before the first
    // play 10 of these are assumed, so the cost is 11.
    double Cost() const { return 1 + (played.count > 0 ? spins / played.count : 10); }
};

class Measuring {
public:
    Measuring(const SlotMachine& machine, const Effort& effort)
        : _machine(machine),
          _base(machine.Base()),
          _bet(effort.bet > 0 ? effort.bet : _base.LineBets()),
          _effort(effort) {
        for (const ReelSet& set : _base.reelSets) {
            if (set.weight == 0) continue;
            SetPart& part = _sets.emplace_back(SetPart{&set, ShareOf(_base, set), SpinWorth(_base, set)});
            for (const Rule* rule : _base.rules[Stage::PlayBonus])
                if (auto chances = rule->Chances(set)) part.exactChances[rule] = std::move(*chances);
        }
    }

    MachineFigures Figures() {
        for (SetPart& part : _sets) Plan(part, _effort.firstSpins);
        Work();
        while (true) {
            // Comes before Error(), because a bonus first met in this round needs plays of its own
            // before its variance can be divided by their number.
            FindBonuses();
            if (Error() <= _effort.error) break;
            PlanWhereTheNoiseIs();
            Work();
        }

        MachineFigures figures;
        figures.paidBack.error = Error();
        for (const SetPart& part : _sets) {
            // Means add up even if the wins depend on each other: 0.6 from the spin itself and a
            // bonus of 40 bets with chance 0.01 make 1.0.
            double whole = part.Own().mean;
            for (const BonusPart& bonus : _bonuses) whole += part.ChanceOf(bonus.bonus) * bonus.Worth().mean;
            figures.reelSets.push_back({part.set->name, part.set->weight, part.Own(), whole});
            figures.paidBack.mean += part.share * whole;
            figures.spinsPlayed += part.played.own.count;
            Check(part, figures.faults);
        }
        for (const Rule* rule : _base.rules[Stage::PlayBonus]) AddBonus(*rule, figures);
        for (int index = 0; index < _machine.Choices(); ++index) AddChoice(index, figures);
        return figures;
    }

private:
    // ---- Playing ----

    // A piece of the work, which runs on any thread. It answers a function that adds its result; these run in
    // the order of the pieces.
    using Piece = std::function<std::function<void()>(Chance&)>;

    // While pieces run, they read the parts and do not write to them. Results are taken over
    // afterwards on this thread and in order, so sums and kept examples do not depend on which
    // piece ends first. Piece numbers go on over the rounds, so that no round repeats the chance
    // of an earlier one.
    void Work() {
        std::vector<std::function<void()>> results(_pieces.size());
        InPieces(int(_pieces.size()), _effort.threads, [&](int piece) {
            Chance chance = ChanceOfPiece(_effort.seed, _piecesDone + piece);
            results[piece] = _pieces[piece](chance);
        });
        for (const auto& takeOver : results) takeOver();
        _piecesDone += std::exchange(_pieces, {}).size();
    }

    void Plan(SetPart& part, double spins) {
        // 250'000 spins make pieces of 100'000, 100'000 and 50'000. Zero or less plans nothing,
        // which PlanWhereTheNoiseIs relies on.
        for (; spins > 0; spins -= kSpinsAPiece)
            _pieces.push_back([this, &part, count = std::min(spins, kSpinsAPiece)](Chance& chance) {
                // PlaySet runs here, in the capture, while the piece is on its thread. The
                // function that is answered adds up the result later.
                return [&all = part.played, piece = PlaySet(part, count, chance)] {
                    all.own.Add(piece.own);
                    all.examples.insert(piece.examples.begin(), piece.examples.end());
                    for (const auto& [bonus, won] : piece.won) {
                        all.won[bonus].count += won.count;
                        all.won[bonus].ownWins += won.ownWins;
                    }
                };
            });
    }

    SetPlay PlaySet(const SetPart& part, double spins, Chance& chance) const {
        constexpr int kSpinsAMark = 256;  // copying the source of chance before each spin would take too long
        SetPlay played;
        SpinResult spin, again;
        Play play(chance);
        Chance marked = chance;
        for (int number = 0; number < spins; ++number) {
            if (number % kSpinsAMark == 0) marked = chance;
            play.SpinReels(spin, _base, _bet, part.set);
            const double win = double(spin.totalPayout) / double(_bet);
            played.own.Add(win);
            for (const WonBonus bonus : spin.bonuses) {
                auto& won = played.won[bonus];
                won.ownWins += win;
                // An example costs a replay, so it is made once in a piece, and not at all if an
                // earlier round left one.
                if (++won.count > 1 || part.played.examples.contains(bonus)) continue;
                Example example{part.set, marked};
                // Replays the spins from the mark up to the one before the win: for spin 700 the
                // mark is from 512, so 188 are repeated. Set and bet must be the same as above, or
                // the chance could run differently.
                for (int before = 0; before < number % kSpinsAMark; ++before)
                    Play(example.chance).SpinReels(again, _base, _bet, part.set);
                played.examples.emplace(bonus, example);
            }
        }
        return played;
    }

    // Adds a part for each bonus that was met or whose chance is known, and plays its first spins.
    void FindBonuses() {
        for (const Rule* rule : _base.rules[Stage::PlayBonus]) {
            std::set<int> kinds;
            for (const SetPart& part : _sets) {
                for (const auto& [bonus, won] : part.played.won)
                    if (bonus.rule == rule) kinds.insert(bonus.kind);
                // Known chances also bring in kinds that play has not met, so that rare bonuses
                // are not missing from the return.
                if (!part.exactChances.contains(rule)) continue;
                for (int kind = 0; kind < std::ssize(part.exactChances.at(rule)); ++kind)
                    if (part.ChanceOf({rule, kind}) > 0) kinds.insert(kind);
            }
            for (const int kind : kinds) {
                const WonBonus bonus{rule, kind};
                if (std::ranges::count(_bonuses, bonus, &BonusPart::bonus) > 0) continue;
                BonusPart& part = _bonuses.emplace_back(BonusPart{bonus, rule->Worth(kind)});
                // A bonus with an exact worth is played too, to check it. At the first cost of 11,
                // 1'100'000 spins make 100'000 plays.
                Plan(part, _effort.firstSpins / part.Cost());
            }
        }
        Work();
    }

    // For a kind that was too rare to be met, any spin that wins the bonus is taken.
    const Example& ExampleOf(WonBonus bonus) const {
        // Another kind of the same rule will do, because PlayBonus replaces what the spin won by
        // the wanted bonus.
        const Example* other = nullptr;
        for (const SetPart& part : _sets)
            for (const auto& [won, example] : part.played.examples) {
                if (won == bonus) return example;
                if (won.rule == bonus.rule && !other) other = &example;
            }
        Require(other, fmt::format("{} is too rare to be measured", bonus.rule->Name()));
        return *other;
    }

    void Plan(BonusPart& part, double times) {
        const Example& example = ExampleOf(part.bonus);
        const double each = std::ceil(kSpinsAPiece / part.Cost());
        for (; times > 0; times -= each)
            _pieces.push_back([this, &part, &example, count = std::min(times, each)](Chance& chance) {
                return [&part, piece = PlayBonus(part.bonus, example, count, chance)] {
                    part.played.Add(piece.played);
                    part.spins += piece.spins;
                };
            });
    }

    BonusPart PlayBonus(WonBonus bonus, const Example& example, double times, Chance& chance) const {
        BonusPart piece{bonus, {}};
        SpinResult spin, chosen;
        for (int time = 0; time < times; ++time) {
            // A copy, since pieces on several threads share the example and each repeat must begin
            // with the same spin.
            Chance same = example.chance;
            Play(same).SpinReels(spin, _base, _bet, example.set);
            // The spin's own win already counts with its reel set, and its other bonuses have
            // parts of their own, so both are removed before the bonus is played.
            spin.totalPayout = 0;
            spin.bonuses = {bonus};
            // Takes the running source and not the copy, or each repeat would play the same bonus.
            Play(chance).PlayBonuses(spin);
            piece.played.Add(SettledWin(_machine, spin, chance, chosen));
            // `chosen` is reused, so if no choice was opened it may still hold an earlier one.
            piece.spins += FurtherSpins(spin) + (spin.opensChoice ? FurtherSpins(chosen) : 0);
        }
        return piece;
    }

    // ---- The noise: what one more spin or bonus of a part adds to the deviation of the whole ----

    double Noise(const SetPart& part) const {
        const Sample& own = part.played.own;
        // The variance of what one spin adds. An exact win or a known chance adds none, since play
        // does not enter that figure.
        double variance = part.exact ? 0 : own.Variance();
        for (const BonusPart& bonus : _bonuses) {
            if (part.exactChances.contains(bonus.bonus.rule) || part.TimesWon(bonus.bonus) == 0) continue;
            const double chance = part.ChanceOf(bonus.bonus), worth = bonus.Worth().mean;
            // Whether the bonus is won is a yes or no: 50 bets with chance 0.01 add 2500 x 0.01 x
            // 0.99 = 24.75.
            variance += worth * worth * chance * (1 - chance);
            // Twice the covariance of own win and bonus. If spins with this bonus win 2 bets on
            // average, against 0.6 over all spins, it is 0.02 - 0.006 = 0.014, and 2 x 50 x 0.014
            // adds 1.4.
            if (!part.exact)
                variance +=
                    2 * worth * (part.played.won.at(bonus.bonus).ownWins / own.count - chance * own.Mean());
        }
        // The covariance can be negative, so the sum is kept from falling below 0 before the root
        // is taken.
        return part.share * std::sqrt(std::max(variance, 0.0));
    }

    double Noise(const BonusPart& part) const {
        return part.exact ? 0 : ChanceOf(part) * std::sqrt(part.played.Variance());
    }

    double ChanceOf(const BonusPart& bonus) const {
        double chance = 0;
        for (const SetPart& part : _sets) chance += part.share * part.ChanceOf(bonus.bonus);
        return chance;
    }

    double Error() const {
        double variance = 0;
        // Parts are played independently, so their variances add up, each divided by its number of
        // plays. That number must not be 0.
        for (const SetPart& part : _sets) variance += std::pow(Noise(part), 2) / part.played.own.count;
        for (const BonusPart& part : _bonuses) variance += std::pow(Noise(part), 2) / part.played.count;
        return std::sqrt(variance);
    }

    // The least work is needed if the number of spins of each part is proportional to its noise, divided by
    // the square root of its cost.
    void PlanWhereTheNoiseIs() {
        constexpr double kMargin = 1.03;
        double sum = 0;
        for (const SetPart& part : _sets) sum += Noise(part);
        for (const BonusPart& part : _bonuses) sum += Noise(part) * std::sqrt(part.Cost());
        const auto more = [&](double noise, double cost, double played) {
            // A single part with noise 6 and cost 1 needs 1.03 x 36 / 0.0001 = 370'800 spins for
            // an error of 0.01. With 20'000 played the limit is 160'000, so 140'000 are added. A
            // part that has enough gets a negative number.
            const double needed = kMargin * noise / std::sqrt(cost) * sum / (_effort.error * _effort.error);
            return std::ceil(std::min(needed, kMostGrowth * played) - played);
        };
        for (SetPart& part : _sets) Plan(part, more(Noise(part), 1, part.played.own.count));
        for (BonusPart& part : _bonuses) Plan(part, more(Noise(part), part.Cost(), part.played.count));
    }

    // ---- Reporting ----

    static void Compare(std::optional<double> exact, Figure played, std::string_view what,
                        std::vector<std::string>& faults) {
        if (exact && !played.AgreesWith({*exact}, kErrorsAllowed))
            faults.push_back(fmt::format("{} should be {:.6g}, but play gives {:.6g} with an error of {:.2g}",
                                         what, *exact, played.mean, played.error));
    }

    void Check(const SetPart& part, std::vector<std::string>& faults) const {
        Compare(part.exact, part.played.own.AsFigure(), "the win of " + part.set->name, faults);
        for (const BonusPart& bonus : _bonuses) {
            const double expected = part.ChanceOf(bonus.bonus) * part.played.own.count;
            // A count has an error of about its root. The added 1 keeps a single hit from being a
            // fault where 0.01 were expected. If the chance is 0, no such allowance is made.
            Compare(expected, {part.TimesWon(bonus.bonus), std::sqrt(expected + (expected > 0))},
                    fmt::format("how often {} wins {} of kind {}", part.set->name, bonus.bonus.rule->Name(),
                                bonus.bonus.kind),
                    faults);
        }
    }

    void AddBonus(const Rule& rule, MachineFigures& figures) const {
        BonusFigures all{std::string(rule.Name()), 0, {}};
        for (const BonusPart& part : _bonuses) {
            if (part.bonus.rule != &rule) continue;
            const double chance = ChanceOf(part);
            all.chance += chance;
            // Kinds are weighted by chance: 0.01 at 20 bets and 0.002 at 80 sum to 0.36, which is
            // divided by 0.012 below and gives 30.
            all.worth = {all.worth.mean + chance * part.Worth().mean,
                         std::hypot(all.worth.error, chance * part.Worth().error)};
            all.spinsEach += chance * part.spins / part.played.count;
            figures.spinsPlayed += part.played.count + part.spins;
            Compare(part.exact, part.played.AsFigure(),
                    fmt::format("the worth of {} of kind {}", all.name, part.bonus.kind), figures.faults);
        }
        if (all.chance == 0) return figures.faults.push_back(all.name + " is never won");
        all.worth = {all.worth.mean / all.chance, all.worth.error / all.chance};
        all.spinsEach /= all.chance;
        figures.bonuses.push_back(std::move(all));
    }

    void AddChoice(int index, MachineFigures& figures) {
        Sample played;
        SpinResult chosen;
        // Takes the next piece number, so that its chance is none that the parts have used.
        Chance chance = ChanceOfPiece(_effort.seed, _piecesDone++);
        for (int spins = 0; spins < _effort.firstSpins; spins += 1 + FurtherSpins(chosen)) {
            _machine.Continue(_bet, index, chance, chosen);
            played.Add(double(chosen.totalPayout) / double(_bet));
        }
        const auto exact = _base.choice->Worth(index);
        Compare(exact, played.AsFigure(), fmt::format("the worth of choice {}", index), figures.faults);
        figures.choices.push_back(exact ? Figure{*exact} : played.AsFigure());

        // The last entry is this choice, so calls must go on from index 0 in order. The first
        // choice is compared with itself.
        const Figure first = figures.choices.front(), own = figures.choices.back();
        if (std::abs(own.mean - first.mean) >
            kChoicesMayDiffer * first.mean + kErrorsAllowed * std::hypot(first.error, own.error))
            figures.faults.push_back(
                fmt::format("choice {} is worth {:.3f} bets, the first {:.3f}", index, own.mean, first.mean));
    }

    const SlotMachine& _machine;
    const MathModel& _base;
    Coins _bet;
    Effort _effort;
    // Deques, because planned pieces hold references to parts while more parts are added.
    std::deque<SetPart> _sets;
    std::deque<BonusPart> _bonuses;
    std::vector<Piece> _pieces;
    std::uint64_t _piecesDone = 0;
};

}  // namespace

MachineFigures MeasureInParts(const SlotMachine& machine, const Effort& effort) {
    // The plan divides by the error, and each round needs some plays to judge the noise by.
    Require(effort.error > 0 && effort.firstSpins > 0,
            "measuring needs an error to reach, and spins to play");
    return Measuring(machine, effort).Figures();
}

std::vector<Coins> BetStepsOf(const SlotMachine& machine) {
    std::set<Coins> steps;
    for (const Rule* rule : machine.Base().rules[Stage::PlayBonus])
        for (const Coins bet : rule->BetSteps()) steps.insert(bet);
    return {steps.begin(), steps.end()};
}

// The return is linear in the weights.
std::map<std::string, int> SolveWeights(const MachineFigures& figures, const std::string& lean,
                                        const std::string& rich, double paidBack) {
    const auto worthOf = [&](const std::string& name) {
        const auto found = std::ranges::find(figures.reelSets, name, &ReelSetFigures::name);
        Require(found != figures.reelSets.end(), "no reel set " + name + " with a weight");
        return found->withBonuses;
    };
    double before = 0;
    for (const auto& set : figures.reelSets) before += set.weight;

    std::map<std::string, int> weights;
    // These two hold what the other sets leave of the weight and of the return, for lean and rich
    // to make up.
    int both = kWholeWeight;
    double missing = paidBack * kWholeWeight;
    for (const auto& set : figures.reelSets) {
        if (set.name == lean || set.name == rich) continue;
        // At least 1, since a weight of 0 would take the set out of the mixture.
        const int weight = weights[set.name] =
            std::max(1, int(std::lround(set.weight / before * kWholeWeight)));
        both -= weight;
        missing -= weight * set.withBonuses;
    }
    // Solves r x rich + (both - r) x lean = missing for r. With both = 1000, missing = 960 and
    // worths of 0.9 and 1.1, r is 60 / 0.2 = 300, which leaves 700 for lean.
    const double ofRich = std::round((missing - both * worthOf(lean)) / (worthOf(rich) - worthOf(lean)));
    // Each of the two must keep a weight of at least 1. If they pay the same, the quotient is
    // infinite or not a number and fails here, before it is turned into an int.
    Require(ofRich >= 1 && ofRich < both,
            fmt::format(
                "{} pays {:.4f} and {} {:.4f}, bonuses included: no mixture of them pays the {:.4f} needed",
                lean, worthOf(lean), rich, worthOf(rich), missing / both));
    weights[rich] = int(ofRich);
    weights[lean] = both - int(ofRich);
    return weights;
}

}  // namespace Services
