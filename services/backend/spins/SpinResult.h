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
    CellSet cells;             // the winning cells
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

// A bonus that a spin has won. Its mean win depends only on its kind, which is mostly the number of its
// symbols.
struct WonBonus {
    const Rule* rule = nullptr;
    int kind = 0;

    auto operator<=>(const WonBonus&) const = default;
};

struct SpinRun;

// A spin, which rules change stage by stage. An object that is used for many spins allocates no memory.
struct SpinResult {
    // ---- Before the stops ----
    void Hold(int reel, int stop) { heldStops[reel] = stop; }

    // ---- On the window ----
    // Puts a reel at another stop.
    void Land(int reel, int stop);
    // Both change symbols. The client makes the changes of `Cover` by itself, and is told those of `Replace`.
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
    // Adds a prize of a bonus. The wins of lines, scatters and further spins are added automatically.
    void Pay(Coins coins) { totalPayout += coins; }
    Coins LineBet() const { return bet / model->LineBets(); }

    // Clears everything for a new spin.
    void Begin(const MathModel& spun, Coins totalBet, SpinRun* within);

    const MathModel* model = nullptr;
    Coins bet = 0;
    SpinRun* run = nullptr;  // null for a paid spin
    int number = 0;          // its number in the run, from 0

    const ReelSet* reelSet = nullptr;
    std::array<std::optional<int>, kMaxReels> heldStops{};
    Stops stops{};
    Window landed{};
    Window window{};  // the symbols that are paid
    CellSet replaced;
    CellSet multiplied;
    ByCell<int> multipliers{};

    std::vector<PaylineWin> wins;  // on machines without cascades
    Reused<CascadeStep> cascades;  // on machines with cascades
    std::optional<ScatterWin> scatter;

    std::vector<WonBonus> bonuses;
    Reused<SpinRun> runs;      // the further spins of its bonuses
    bool opensChoice = false;  // the rest is played when the player has chosen
    RuleRecords records;
    Coins totalPayout = 0;  // all wins of the spin, with its bonuses
};

// The further spins of a bonus: free spins, a ride, or a single respin. Data that last from one of them to
// the next are kept here, because rules have no state.
struct SpinRun {
    // Limits the size of the reply. Hardly ever reached.
    static constexpr int kMostSpins = 200;

    // Lets a rule take part in each spin, before the rules of the model. The rule must outlive the run.
    template <class SomeRule>
    void Join(const SomeRule& rule) {
        ownRules.Add(rule, SomeRule::template StagesOf<SomeRule>());
    }
    // Answers how many are added, because `kMostSpins` may allow fewer.
    int AddSpins(int count);
    int SpinsLeft() const { return total - spins.Size(); }  // without the one that is being played

    std::string_view name;          // for notes
    SpinResult* starter = nullptr;  // the spin that has started the run; valid while the run is played
    const MathModel* model = nullptr;
    const ReelSet* reelSet = nullptr;  // null if it is drawn for each spin
    Stages ownRules;
    bool playsBonuses = true;  // false if the bonuses of the model cannot be won within the run
    bool takesGivenStops = false;
    int total = 0;
    int limit = kMostSpins;
    int multiplier = 1;  // for all wins of lines and scatters

    RuleRecords state;
    Reused<SpinResult> spins;
    Coins totalPayout = 0;
};

Coins PayoutOf(const std::vector<PaylineWin>& wins);

}  // namespace Services
