/*
 * Estimates a machine's return and feel by playing complete spins, bonuses and choices included.
 * PlayWhole cuts the work into fixed pieces, each with its own random source and its own totals,
 * which are merged after all threads have ended. SpinsUntilBroke plays evenings one after the
 * other from a single random source.
 */
#include "services/backend/spins/measure/WholePlay.h"

#include "services/backend/spins/Play.h"

namespace Services {

PlayedFigures PlayWhole(const SlotMachine& machine, std::int64_t spins, std::uint64_t seed, int threads) {
    constexpr int kPieces = 50;
    std::array<PlayedFigures, kPieces> pieces;
    InPieces(kPieces, threads, [&](int piece) {
        PlayedFigures played;
        Chance chance = ChanceOfPiece(seed, piece);
        Play play(chance);
        SpinResult spin, chosen;
        for (std::int64_t number = 0; number < spins / kPieces; ++number) {
            play.SpinReels(spin, machine.Base(), machine.Base().LineBets());
            // Counted between the reels and the bonuses, because totalPayout grows once
            // PlayBonuses has paid.
            played.spinsThatWin += spin.totalPayout > 0;
            play.PlayBonuses(spin);
            const double win = SettledWin(machine, spin, chance, chosen);
            played.wins.Add(win);
            played.highest = std::max(played.highest, win);
            for (std::size_t step = 0; step < kWinSteps.size() && win >= kWinSteps[step]; ++step)
                ++played.spinsThatReach[step];
        }
        pieces[piece] = played;
    });

    PlayedFigures all;
    for (const PlayedFigures& piece : pieces) {
        all.wins.Add(piece.wins);
        all.spinsThatWin += piece.spinsThatWin;
        all.highest = std::max(all.highest, piece.highest);
        for (std::size_t step = 0; step < kWinSteps.size(); ++step)
            all.spinsThatReach[step] += piece.spinsThatReach[step];
    }
    return all;
}

int SpinsUntilBroke(const SlotMachine& machine, int purse, std::uint64_t seed) {
    constexpr int kPlayers = 1001, kLongestEvening = 5000;
    std::vector<int> lives;
    Chance chance(seed);
    SpinResult spin, chosen;
    for (int player = 0; player < kPlayers; ++player) {
        int spins = 0;
        // The purse is counted in bets: each spin costs 1 and returns its win. A purse of 20 and a
        // win of 3 leave 22. Players who last 5000 spins are cut off there.
        for (double bets = purse; bets >= 1 && spins < kLongestEvening; ++spins) {
            machine.Spin(machine.Base().LineBets(), chance, spin);
            bets += SettledWin(machine, spin, chance, chosen) - 1;
        }
        lives.push_back(spins);
    }
    // Of 1001 sorted lives the one at index 500 is the median, so only that element has to be in
    // its place.
    std::ranges::nth_element(lives, lives.begin() + kPlayers / 2);
    return lives[kPlayers / 2];
}

}  // namespace Services
