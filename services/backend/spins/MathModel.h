#pragma once

#include <optional>
#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/Stages.h"
#include "services/backend/spins/Window.h"

namespace Services {

// What a symbol pays. A wild counts as any ordinary symbol; all other special types end a line.
struct SymbolDetail {
    std::string name;
    std::string type;
    int multiplier = 1;
    std::vector<int> pays{};  // by count; 0 where the count pays nothing
    bool isWild = type == "wild";
    bool isOrdinary = type == "default";

    int Pay(int count) const { return count < int(pays.size()) ? pays[count] : 0; }
};

using Strip = std::vector<Symbol>;

struct ReelSet {
    std::string name;
    int weight = 1;  // 0 if only rules choose it
    std::vector<Strip> strips;
    std::vector<std::vector<int>> stopWeights;  // for each reel; empty if all stops are equally likely

    Symbol At(int reel, int stop, int row) const { return strips[reel][(stop + row) % strips[reel].size()]; }
    std::vector<double> StopShares(int reel) const;
    ReelSet With(Symbol written, Symbol instead) const;
};

// The highest win of a line from one side.
struct LinePay {
    int pay = 0;         // in line bets
    int multiplier = 1;  // of its symbols
    int count = 0;
    Coins worth = 0;  // with all multipliers
};

// A math model that is ready to be played: symbols are numbers, and rules are sorted by stage.
class MathModel {
public:
    // Reads the reels and what their lines, ways and scatters pay; the machine adds the rules. Throws for a
    // model that the client could not present.
    explicit MathModel(const boost::json::object& json);
    static bool ReadsItself(std::string_view evaluationType);

    int Reels() const { return int(heights.size()); }
    // How many line bets make up the total bet. The paytable is in line bets, also for scatters.
    int LineBets() const { return betInterval ? *betInterval : int(paylines.size()); }

    // The next functions throw if the model has no such name.
    Symbol SymbolNamed(std::string_view name) const;
    const ReelSet& ReelSetNamed(std::string_view name) const;
    const ReelSet* FindReelSet(std::string_view name) const;
    SymbolSet SymbolsOfType(std::string_view type) const;

    CellSet WholeReel(int reel) const { return CellSet::WholeReel(reel, heights[reel]); }
    CellSet CellsWith(const Window& window, SymbolSet wanted) const;
    // The most of these symbols that a reel can show at once, and whether it can show one beside the others.
    int MostOnShow(const ReelSet& set, int reel, SymbolSet wanted) const;
    bool CanShowTogether(const ReelSet& set, int reel, SymbolSet some, SymbolSet others) const;

    // False if a line that begins so wins nothing. Most lines are sorted out by this quick test.
    bool MayPay(Symbol first, Symbol second, Symbol third) const {
        return _payingThirds[first][second].Has(third);
    }
    // Cells may have multipliers, so that a longer run of a cheap symbol can be worth more than a short one
    // of a dear one.
    LinePay PayOf(const Symbol* line, int length, const int* cellMultipliers = nullptr) const;
    // True if a further symbol could still make the win longer.
    bool GoesOn(const Symbol* line, int length) const;

    std::string id;
    std::vector<int> heights;
    std::vector<SymbolDetail> symbols;
    SymbolSet wilds, ordinary;
    SymbolSet specials;  // all others: scatters and whatever else starts a bonus or stands for something
    std::vector<ReelSet> reelSets;

    std::vector<Rows> paylines;  // for machines with lines, or with cascades
    bool leftToRight = true;
    bool rightToLeft = false;
    bool cascades = false;
    std::optional<int> betInterval;  // only on machines that pay all ways
    SymbolSet bars;                  // different bars also pay together, as in `mixedBars`
    SymbolDetail mixedBars;
    SymbolDetail highest;  // has for each count the highest pay of all ordinary symbols

    SymbolSet scatters;  // pay wherever they lie
    int scatterMultiplier = 1;

    Stages rules;
    Stages rulesWithoutBonuses;
    const Rule* choice = nullptr;  // the rule of the choice that the player has, if there is one

private:
    void ReadSymbols(const boost::json::object& json);
    void ReadReelSets(const boost::json::array& json);
    void ReadEvaluation(const boost::json::object& json);
    void ReadLines(const boost::json::object& json);
    void CheckForClient() const;
    void FindHighestPays();
    void FindPayingStarts();

    std::array<std::array<SymbolSet, kMaxSymbols>, kMaxSymbols> _payingThirds{};
};

}  // namespace Services
