#pragma once

#include <optional>
#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/Stages.h"
#include "services/backend/spins/Window.h"

namespace Services {

// What a symbol pays. A wild one stands in for every ordinary symbol; any other special type ends a line.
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
    int weight = 1;  // 0: only for a rule that asks for it
    std::vector<Strip> strips;
    std::vector<std::vector<int>> stopWeights;  // empty: every stop is equally likely

    Symbol At(int reel, int stop, int row) const { return strips[reel][(stop + row) % strips[reel].size()]; }
    std::vector<double> StopShares(int reel) const;
    ReelSet With(Symbol written, Symbol instead) const;
};

// The best win of one line, read from one side.
struct LinePay {
    int pay = 0;         // in line bets
    int multiplier = 1;  // of its symbols
    int count = 0;
    Coins worth = 0;  // with all multipliers
};

// A math model ready for play: its names turned into numbers, and its rules sorted by their stages.
class MathModel {
public:
    // Reads the reels and what their lines, ways and scatters pay; the machine adds the rules. Throws for a
    // model that the client could not present.
    explicit MathModel(const boost::json::object& json);
    static bool ReadsItself(std::string_view evaluationType);

    int Reels() const { return int(heights.size()); }
    // The paytable speaks of line bets, also for scatters: the total bet is so many of them.
    int LineBets() const { return betInterval ? *betInterval : int(paylines.size()); }

    // These throw for a name that the model does not have.
    Symbol SymbolNamed(std::string_view name) const;
    const ReelSet& ReelSetNamed(std::string_view name) const;
    const ReelSet* FindReelSet(std::string_view name) const;
    SymbolSet SymbolsOfType(std::string_view type) const;

    CellSet WholeReel(int reel) const { return CellSet::WholeReel(reel, heights[reel]); }
    CellSet CellsWith(const Window& window, SymbolSet wanted) const;
    // The most of these symbols that a reel can show at once, and whether it can show one beside the others.
    int MostOnShow(const ReelSet& set, int reel, SymbolSet wanted) const;
    bool CanShowTogether(const ReelSet& set, int reel, SymbolSet some, SymbolSet others) const;

    // Most lines end within their first three reels, and a small table tells which.
    bool MayPay(Symbol first, Symbol second, Symbol third) const {
        return _payingThirds[first][second].Has(third);
    }
    // The cells may have multipliers of their own, so that a longer run is worth more than a dearer one.
    LinePay PayOf(const Symbol* line, int length, const int* cellMultipliers = nullptr) const;
    // Whether a further symbol could still add to these.
    bool GoesOn(const Symbol* line, int length) const;

    std::string id;
    std::vector<int> heights;
    std::vector<SymbolDetail> symbols;
    SymbolSet wilds, ordinary;
    SymbolSet specials;  // all others: scatters and whatever else starts a bonus or stands for something
    std::vector<ReelSet> reelSets;

    std::vector<Rows> paylines;  // of a machine with lines, or with cascades
    bool leftToRight = true;
    bool rightToLeft = false;
    bool cascades = false;
    std::optional<int> betInterval;  // present on an all-ways machine
    SymbolSet bars;                  // these also pay mixed, as `mixedBars` tells
    SymbolDetail mixedBars;
    SymbolDetail highest;  // pays for each count what the best of the ordinary symbols does

    SymbolSet scatters;  // those that pay wherever they lie
    int scatterMultiplier = 1;

    Stages rules;
    Stages rulesWithoutBonuses;
    const Rule* choice = nullptr;  // what the player may choose from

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
