#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <boost/json.hpp>

namespace Services {

using Coins = std::int64_t;
using Symbol = std::uint8_t;  // index into MathModel::symbols

constexpr int kMaxReels = 6;
constexpr int kMaxRows = 6;

// What a symbol pays. A wild one stands in for every ordinary symbol; any other special type ends a line.
struct SymbolRule {
    std::string name;
    std::string type;
    int multiplier = 1;
    std::vector<int> pays{};  // by count; 0 where the count pays nothing
    bool isWild = type == "wild";
    bool isOrdinary = type == "default";
    bool isScatter = false;  // counts wherever it lies: for a pay, for free spins, or for both

    int Pay(int count) const { return count < int(pays.size()) ? pays[count] : 0; }
};

struct ReelSet {
    std::string name;
    int weight = 1;
    std::vector<std::vector<Symbol>> strips;
    std::vector<std::vector<int>> stopWeights;  // empty: every stop is equally likely
};

// Free spins for a number of trigger symbols, or of cascades.
struct FreeSpinAward {
    int count = 0;
    int spins = 0;
    int multiplier = 1;
};

// The best win of one line, read from one side.
struct LinePay {
    int pay = 0;  // in line bets
    int multiplier = 1;
    int count = 0;
};

// A math model ready for play: names turned into numbers, and the best win of every possible line looked up.
class MathModel {
public:
    // Throws for a model that the client could not present.
    explicit MathModel(const boost::json::object& json);

    int Reels() const { return int(heights.size()); }
    // The paytable speaks of line bets, also for scatters: the total bet is so many of them.
    int LineBets() const { return betInterval ? *betInterval : int(paylines.size()); }
    const LinePay& PayOf(const Symbol* line) const {
        return _payingStarts[LineKey(line, kStart)] ? _linePays[LineKey(line, Reels())] : _nothing;
    }
    const FreeSpinAward* AwardFor(int count) const;
    const ReelSet* FindReelSet(std::string_view name) const;

    std::string id;
    std::vector<int> heights;
    std::vector<SymbolRule> symbols;
    std::vector<ReelSet> reelSets;

    std::vector<std::vector<int>> paylines;  // of a machine with lines, or with cascades
    bool leftToRight = true;
    bool rightToLeft = false;
    bool cascades = false;
    std::optional<int> betInterval;  // present on an all-ways machine

    std::string scatterType;  // empty: nothing pays as a scatter
    int scatterMultiplier = 1;

    std::string triggerType;  // empty on a cascading machine, where the cascades count
    std::string freeSpinModelId;
    std::vector<FreeSpinAward> freeSpinAwards;  // by rising count

    // Bonuses that only the client knows how to play: their outcomes have to be written down.
    std::vector<std::string> otherEvaluations;

private:
    Symbol IndexOf(const std::string& name) const;
    void ReadSymbols(const boost::json::object& json);
    void ReadReelSets(const boost::json::array& json);
    void ReadEvaluation(const boost::json::object& json);
    void ReadAwards(const boost::json::object& json, const char* list, const char* count);
    void CheckForClient() const;
    void BuildLinePays();
    LinePay BestPay(const Symbol* line) const;
    std::size_t LineKey(const Symbol* line, int reels) const {
        std::size_t key = 0;
        for (int reel = reels; reel-- > 0;) key = key * symbols.size() + line[reel];
        return key;
    }

    // Most lines end within their first reels, and a small table tells which.
    static constexpr int kStart = 3;
    std::vector<char> _payingStarts;
    std::vector<LinePay> _linePays;
    LinePay _nothing;
};

}  // namespace Services
