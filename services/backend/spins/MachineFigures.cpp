/*
 * Measures what a slot machine pays, by exact count over the reel stops and by simulated play. The
 * exact way enumerates the base model and, if that awards free spins, their model too, then joins
 * both with the expected length of a bonus and the weights of the authored outcomes. Both ways cut
 * their work into pieces, each with a result of its own that is added up afterwards, so no lock is
 * needed.
 */
#include "services/backend/spins/MachineFigures.h"

#include <algorithm>
#include <cmath>
#include <mutex>
#include <thread>

namespace Services {
namespace {

// The work is cut into the same pieces on every device, so that the same seed plays the same spins.
constexpr int kPieces = 64;

// Runs the job once for each piece and returns when all are done, as the threads join on
// destruction. They draw piece numbers from a shared counter, so a thread with quick pieces takes
// more of them.
template <class Job>
void InPieces(Job job) {
    std::atomic<int> next = 0;
    const int cores = std::clamp(int(std::thread::hardware_concurrency()), 1, kPieces);
    std::vector<std::jthread> threads;
    for (int core = 0; core < cores; ++core)
        threads.emplace_back([&] {
            for (int piece; (piece = next++) < kPieces;) job(piece);
        });
}

// Adds the share to each step that the win reaches; stopping early relies on rising steps. A win
// of 12 bets counts for 1, 5 and 10.
void CountWin(double win, double share, WinShares& atLeast) {
    for (std::size_t step = 0; step < kWinSteps.size() && win >= kWinSteps[step]; ++step)
        atLeast[step] += share;
}

double StopShare(const ReelSet& set, int reel, int stop) {
    if (set.stopWeights.empty()) return 1.0 / double(set.strips[reel].size());
    double all = 0;
    for (int weight : set.stopWeights[reel]) all += weight;
    return set.stopWeights[reel][stop] / all;
}

}  // namespace

// Visits each combination of stops once and adds up its probability, so the work grows with the
// product of the strip lengths: five strips of 30 stops make 24.3 million windows for one reel
// set.
ModelFigures Enumerate(const MathModel& model) {
    const Coins bet = model.LineBets();  // one coin a line: nothing is rounded
    double weights = 0;
    for (const auto& set : model.reelSets) weights += set.weight;

    std::array<ModelFigures, kPieces> parts;
    for (auto& part : parts) part.awarded.resize(model.freeSpinAwards.size());
    for (const auto& set : model.reelSets)
        InPieces([&](int piece) {
            auto& part = parts[piece];
            SpinResult result;
            Stops stops{};
            const auto walk = [&](auto&& self, int reel, double chance) -> void {
                if (reel < model.Reels()) {
                    // Only the first reel is divided among the pieces. Of 100 stops, piece 5 takes
                    // 5 and 69; on a strip shorter than 64 the last pieces find nothing to do.
                    const int step = reel == 0 ? kPieces : 1;
                    for (int stop = reel == 0 ? piece : 0; stop < int(set.strips[reel].size());
                         stop += step) {
                        stops[reel] = stop;
                        self(self, reel + 1, chance * StopShare(set, reel, stop));
                    }
                    return;
                }
                SlotMachine::Evaluate(model, set, stops, bet, 1, result);
                const double win = double(result.totalPayout) / double(bet);
                part.paidBack += chance * win;
                CountWin(win, chance, part.atLeast);
                if (result.scatter) part.scattersPay += chance * double(result.scatter->payout) / double(bet);
                if (result.totalPayout > 0) part.wins += chance;
                if (!result.freeSpins) return;
                part.triggers += chance;
                part.awarded[model.AwardFor(result.freeSpins->triggerCount) - model.freeSpinAwards.data()] +=
                    chance;
            };
            walk(walk, 0, set.weight / weights);
        });

    ModelFigures all = parts[0];
    for (int piece = 1; piece < kPieces; ++piece) {
        const auto& part = parts[piece];
        all.paidBack += part.paidBack;
        all.scattersPay += part.scattersPay;
        all.wins += part.wins;
        all.triggers += part.triggers;
        for (std::size_t step = 0; step < kWinSteps.size(); ++step) all.atLeast[step] += part.atLeast[step];
        for (std::size_t award = 0; award < part.awarded.size(); ++award)
            all.awarded[award] += part.awarded[award];
    }
    return all;
}

// Works backwards from the limit, where no spin is left, to the start of the bonus. `awarded` is
// used as an index and must lie within 0 and the limit; `freeSpin` must be the figures of this
// same model, as awards are matched by position. Far from the limit, 10 spins with a 1 percent
// chance of 10 more come to 10 / 0.9, about 11.1.
double ExpectedFreeSpins(const ModelFigures& freeSpin, const MathModel& model, int awarded) {
    // expected[total]: spins still to come when `played` are played and `total` are awarded by now
    const int limit = SlotMachine::kMaxFreeSpins;
    std::vector<double> expected(limit + 1, 0.0);
    for (int played = limit - 1; played >= 0; --played) {
        std::vector<double> now(limit + 1, 0.0);
        for (int total = played + 1; total <= limit; ++total) {
            double none = 1;
            for (std::size_t award = 0; award < model.freeSpinAwards.size(); ++award) {
                none -= freeSpin.awarded[award];
                now[total] += freeSpin.awarded[award] *
                              expected[std::min(limit, total + model.freeSpinAwards[award].spins)];
            }
            now[total] += 1 + none * expected[total];
        }
        expected = std::move(now);
    }
    return expected[awarded];
}

MachineFigures Enumerate(const SlotMachine& machine) {
    MachineFigures figures;
    const auto& base = machine.Base();
    figures.base = Enumerate(base);

    if (!base.freeSpinAwards.empty()) {
        const auto& model = machine.Model(base.freeSpinModelId);
        figures.freeSpin = Enumerate(model);
        for (std::size_t index = 0; index < base.freeSpinAwards.size(); ++index) {
            const auto& award = base.freeSpinAwards[index];
            // Free spins that one base spin brings through this award. Retriggered ones also count
            // with the multiplier of the award that began the bonus.
            const double spins =
                figures.base.awarded[index] * ExpectedFreeSpins(figures.freeSpin, model, award.spins);
            // Dividing by the triggers gives the average bonus: 8 spins at 0.01 and 12 at 0.002,
            // without retriggers, make 0.104 / 0.012, about 8.7.
            figures.spinsEach += spins / figures.base.triggers;
            figures.freeSpinsPay += spins * figures.freeSpin.paidBack * award.multiplier;
        }
    }

    // Outcomes compete with ordinary spins by weight. With 90 for ordinary spins and outcomes of 6
    // and 4, `ordinary` is 0.9, and the last outcome, paying 50 line bets on a base of 25, adds
    // 0.04 * 50 / 25 = 0.08.
    double weights = machine.OrdinaryWeight();
    for (const auto& outcome : machine.Outcomes()) weights += outcome.weight;
    figures.ordinary = machine.OrdinaryWeight() / weights;
    for (const auto& outcome : machine.Outcomes())
        figures.outcomesPay += outcome.weight / weights * double(outcome.lineBets) / base.LineBets();
    return figures;
}

// The spins are rounded down to a multiple of the pieces: 1000 become 960, which is also the
// number reported.
PlayedFigures Play(const SlotMachine& machine, std::int64_t spins, std::uint64_t seed) {
    struct Part {
        double sum = 0, squares = 0, bonuses = 0, highest = 0;
        std::int64_t wins = 0, triggers = 0, freeSpins = 0;
        WinShares atLeast{};
    };
    std::array<Part, kPieces> parts;
    const std::int64_t each = spins / kPieces;
    const Coins bet = machine.Base().LineBets();
    InPieces([&](int piece) {
        Part part;
        // Each piece needs a seed of its own, or all of them would play the same spins.
        Chance chance(seed + std::uint64_t(piece) * 0x9E3779B97F4A7C15u);
        SpinResult result;
        for (std::int64_t spin = 0; spin < each; ++spin) {
            machine.Spin(bet, chance, result);
            const double win = double(result.totalPayout) / double(bet);
            part.sum += win;
            part.squares += win * win;
            part.highest = std::max(part.highest, win);
            CountWin(win, 1, part.atLeast);
            const Coins bonus = result.freeSpins ? result.freeSpins->totalPayout : 0;
            // A spin that pays only through its free spins is no win here, while `atLeast` counts
            // the whole payout.
            part.wins += result.totalPayout > bonus;
            if (!result.freeSpins) continue;
            ++part.triggers;
            part.freeSpins += std::int64_t(result.freeSpins->spins.size());
            part.bonuses += double(bonus) / double(bet);
        }
        parts[piece] = part;
    });

    Part all;
    for (const auto& part : parts) {
        all.sum += part.sum;
        all.squares += part.squares;
        all.bonuses += part.bonuses;
        all.highest = std::max(all.highest, part.highest);
        all.wins += part.wins;
        all.triggers += part.triggers;
        all.freeSpins += part.freeSpins;
        for (std::size_t step = 0; step < kWinSteps.size(); ++step) all.atLeast[step] += part.atLeast[step];
    }
    PlayedFigures figures;
    figures.spins = each * kPieces;
    const double count = double(figures.spins);
    // Without any bonus the sums are 0, and the 1 keeps the averages at 0 instead of dividing by
    // 0.
    const double triggers = double(std::max<std::int64_t>(all.triggers, 1));
    figures.paidBack = all.sum / count;
    figures.deviation = std::sqrt(all.squares / count - figures.paidBack * figures.paidBack);
    figures.error = figures.deviation / std::sqrt(count);
    figures.wins = double(all.wins) / count;
    figures.triggers = double(all.triggers) / count;
    figures.averageBonus = all.bonuses / triggers;
    figures.spinsEach = double(all.freeSpins) / triggers;
    figures.highest = all.highest;
    for (std::size_t step = 0; step < kWinSteps.size(); ++step)
        figures.atLeast[step] = all.atLeast[step] / count;
    return figures;
}

// Lets 4001 players play in turn and takes the median, which a few very long lives hardly move.
// The limit ends those who keep winning; an answer equal to it means that more than half got
// there.
int SpinsUntilBroke(const SlotMachine& machine, int purse, int limit, std::uint64_t seed) {
    const Coins bet = machine.Base().LineBets();
    std::vector<int> lives;
    Chance chance(seed);
    SpinResult result;
    for (int player = 0; player < 4001; ++player) {
        int spins = 0;
        for (Coins coins = purse * bet; coins >= bet && spins < limit; ++spins) {
            machine.Spin(bet, chance, result);
            coins += result.totalPayout - bet;
        }
        lives.push_back(spins);
    }
    const auto middle = lives.begin() + std::ptrdiff_t(lives.size() / 2);
    std::ranges::nth_element(lives, middle);
    return *middle;
}

}  // namespace Services
