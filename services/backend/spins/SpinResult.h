#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "services/backend/spins/MathModel.h"
#include "services/backend/spins/RuleRecords.h"

namespace Services {

// A winning line or way.
struct PaylineWin {
    int index = 0;
    int count = 0;
    Rows rows{};
    CellSet cells;             // those that win
    Coins payout = 0;          // before multipliers
    Coins compoundPayout = 0;  // after them
    bool fromRight = false;
};

struct ScatterWin {
    Symbol symbol = 0;
    int count = 0;
    Coins payout = 0;
};

struct CascadeStep {
    std::vector<PaylineWin> wins;
    Window after{};
};

// A bonus that a spin has won. Its kind is all that its worth depends on: mostly the number of its symbols.
struct WonBonus {
    const Rule* rule = nullptr;
    int kind = 0;

    auto operator<=>(const WonBonus&) const = default;
};

struct SpinRun;

// One spin, as the rules make it stage by stage. Reuse it from spin to spin: then nothing is allocated.
struct SpinResult {
    // ---- Before the stops ----
    void Hold(int reel, int stop) { heldStops[reel] = stop; }

    // ---- On the window ----
    // Lands a reel anew, as if it had stopped there.
    void Land(int reel, int stop);
    // A change that the client makes by itself, and one that it is told among the replacements.
    void Cover(CellSet cells, Symbol symbol);
    void Replace(CellSet cells, Symbol symbol);
    // The multipliers of the cells of a win multiply each other.
    void Multiply(Cell cell, int multiplier);
    int MultiplierAt(Cell cell) const { return multiplied.Has(cell) ? multipliers[cell.reel][cell.row] : 1; }
    CellSet CellsWith(SymbolSet wanted) const { return model->CellsWith(window, wanted); }

    // ---- After the lines ----
    void WinBonus(const Rule& rule, int kind) { bonuses.push_back({&rule, kind}); }
    void MultiplyLines(int multiplier);
    Coins LinesPayout() const;
    // A prize beside lines and scatters. The spins of a run are added by themselves.
    void Pay(Coins coins) { totalPayout += coins; }
    Coins LineBet() const { return bet / model->LineBets(); }

    // Makes it a spin of which nothing is known yet.
    void Begin(const MathModel& spun, Coins totalBet, SpinRun* within);

    const MathModel* model = nullptr;
    Coins bet = 0;
    SpinRun* run = nullptr;  // none on a paid spin
    int number = 0;          // in its run, from 0

    const ReelSet* reelSet = nullptr;
    std::array<std::optional<int>, kMaxReels> heldStops{};
    Stops stops{};
    Window landed{};
    Window window{};  // as it is paid
    CellSet replaced;
    CellSet multiplied;
    ByCell<int> multipliers{};

    std::vector<PaylineWin> wins;  // without cascades
    Reused<CascadeStep> cascades;  // on a cascading machine
    std::optional<ScatterWin> scatter;

    std::vector<WonBonus> bonuses;
    Reused<SpinRun> runs;      // that its bonuses have played
    bool opensChoice = false;  // the rest follows when the player has chosen
    RuleRecords records;
    Coins totalPayout = 0;  // of everything the spin won, its bonuses included
};

// Spins that a bonus plays in a row: free spins, a ride, a single respin. What lasts from one of them to the
// next lives here, for rules hold no state.
struct SpinRun {
    // Keeps the reply of a lucky run small; reached about once in a lifetime.
    static constexpr int kMostSpins = 200;

    // The rule takes part in each spin, ahead of those of the model. It outlives the run.
    template <class SomeRule>
    void Join(const SomeRule& rule) {
        ownRules.Add(rule, SomeRule::template StagesOf<SomeRule>());
    }
    // Answers how many of them the limit allows.
    int AddSpins(int count);
    int SpinsLeft() const { return total - spins.Size(); }  // after the one that is being played

    std::string_view name;          // in notes
    SpinResult* starter = nullptr;  // the spin that won it, while it is played
    const MathModel* model = nullptr;
    const ReelSet* reelSet = nullptr;  // none: drawn for each spin
    Stages ownRules;
    bool playsBonuses = true;  // whether those rules of the model take part that have a bonus
    bool takesGivenStops = false;
    int total = 0;
    int limit = kMostSpins;
    int multiplier = 1;  // of all its lines

    RuleRecords state;
    Reused<SpinResult> spins;
    Coins totalPayout = 0;
};

Coins PayoutOf(const std::vector<PaylineWin>& wins);

}  // namespace Services
