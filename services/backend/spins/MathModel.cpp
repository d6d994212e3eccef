/*
 * Turns the JSON of a math model into symbols, reel sets and evaluations, and refuses one that
 * cannot be drawn from or that the client cannot handle. Symbols become numbers by their position,
 * and sets of them tell wild, ordinary and special ones apart. From these the constructor derives
 * two tables, the highest pay for each count and the starts of a line that can still pay. PayOf
 * and GoesOn then judge single lines, and the remaining methods answer what a reel or window can
 * show.
 */
#include "services/backend/spins/MathModel.h"

#include <algorithm>
#include <map>
#include <numeric>

#include "services/backend/spins/Members.h"
#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

constexpr int kFewestReels = 3;

// Makes a table indexed by count: a pay of 50 for "3" gives 0, 0, 0, 50. The map sorts its keys as
// text, so "10" comes before "3"; taking the larger size keeps the later, smaller count from
// cutting the table off.
std::vector<int> ReadPays(const boost::json::object& json) {
    std::vector<int> pays;
    for (const auto& [count, pay] : MemberOr<std::map<std::string, int>>(json, "symbolCountValues", {})) {
        const int index = std::stoi(count);
        Require(index > 0 && index <= kMaxReels * kMaxRows, "a pay for a count that no window has");
        pays.resize(std::max(pays.size(), std::size_t(index) + 1));
        pays[index] = pay;
    }
    return pays;
}

// Nothing may be negative and something must be positive, or there would be no sum to draw from.
// The list must not be empty, so callers check that first.
bool CanBeDrawn(const std::vector<int>& weights) {
    return std::ranges::min(weights) >= 0 && std::ranges::max(weights) > 0;
}

// A stop of weight 0 never comes up, so it shows nothing.
int CountOnShow(const ReelSet& set, int reel, int stop, int rows, SymbolSet wanted) {
    if (!set.stopWeights.empty() && set.stopWeights[reel][stop] == 0) return 0;
    int count = 0;
    for (int row = 0; row < rows; ++row) count += wanted.Has(set.At(reel, stop, row));
    return count;
}

}  // namespace

ReelSet ReelSet::With(Symbol written, Symbol instead) const {
    ReelSet rewritten = *this;
    for (Strip& strip : rewritten.strips) std::ranges::replace(strip, written, instead);
    return rewritten;
}

// Without weights all stops are equally likely; weights 1 and 3 give 0.25 and 0.75.
std::vector<double> ReelSet::StopShares(int reel) const {
    std::vector<double> shares(strips[reel].size(), 1);
    if (!stopWeights.empty()) shares.assign(stopWeights[reel].begin(), stopWeights[reel].end());
    const double all = std::accumulate(shares.begin(), shares.end(), 0.0);
    for (double& share : shares) share /= all;
    return shares;
}

// The order matters. Heights come first, as strips and lines are checked against them; symbols
// precede whatever names them; and the highest pays must be known before the paying starts, which
// are found with PayOf.
MathModel::MathModel(const boost::json::object& json) {
    id = MemberOr<std::string>(json, "id", "");
    heights = MemberOr<std::vector<int>>(json, "reelWindowHeights", {});
    Require(Reels() >= kFewestReels && Reels() <= kMaxReels, "unsupported number of reels");
    for (int height : heights) Require(height > 0 && height <= kMaxRows, "unsupported number of rows");

    ReadSymbols(json.at("symbolDetails").as_object());
    ReadReelSets(json.at("reelSets").as_array());
    for (const auto& evaluation : json.at("evaluations").as_array()) ReadEvaluation(evaluation.as_object());
    CheckForClient();
    FindHighestPays();
    FindPayingStarts();
}

// Names the types that ReadEvaluation handles; it passes over others without an error, so the two
// lists must agree.
bool MathModel::ReadsItself(std::string_view type) {
    return type == "PaylineEvaluation" || type == "CascadingPaylineEvaluation" ||
           type == "AllWaysEvaluation" || type == "ScatterEvaluation";
}

void MathModel::ReadSymbols(const boost::json::object& json) {
    Require(json.size() <= kMaxSymbols, "too many symbols");
    for (const auto& [name, value] : json) {
        const auto& written = value.as_object();
        const SymbolDetail detail{name, MemberOr<std::string>(written, "symbolType", ""),
                                  MemberOr(written, "multiplier", 1), ReadPays(written)};
        (detail.isWild ? wilds : detail.isOrdinary ? ordinary : specials).Add(Symbol(symbols.size()));
        // Appended only now, because the set above took the size of the list as this symbol's
        // number.
        symbols.push_back(detail);
    }
}

void MathModel::ReadReelSets(const boost::json::array& json) {
    std::vector<int> weights;
    for (const auto& value : json) {
        const auto& written = value.as_object();
        ReelSet set{MemberOr<std::string>(written, "name", ""),
                    MemberOr(written, "weight", 1),
                    {},
                    MemberOr<std::vector<std::vector<int>>>(written, "reelStripWeights", {})};
        for (const auto& names : written.at("reelStrips").as_array()) {
            auto& strip = set.strips.emplace_back();
            for (const auto& name : names.as_array()) strip.push_back(SymbolNamed(name.as_string()));
            Require(!strip.empty(), "an empty strip");
        }
        Require(int(set.strips.size()) == Reels(), "one strip for each reel");
        // The lengths are compared reel by reel before the weights are looked at: strips of 30, 30
        // and 32 stops need lists of just these lengths, which also rules out an empty list.
        Require(set.stopWeights.empty() || (std::ranges::equal(set.stopWeights, set.strips, {},
                                                               std::ranges::size, std::ranges::size) &&
                                            std::ranges::all_of(set.stopWeights, CanBeDrawn)),
                "one weight for each stop");
        weights.push_back(set.weight);
        reelSets.push_back(std::move(set));
    }
    Require(!weights.empty() && CanBeDrawn(weights), "no reel set to draw");
}

void MathModel::ReadEvaluation(const boost::json::object& json) {
    const auto type = MemberOr<std::string>(json, "$type", "");
    if (type == "PaylineEvaluation" || type == "CascadingPaylineEvaluation") {
        cascades = type == "CascadingPaylineEvaluation";
        ReadLines(json);
    } else if (type == "AllWaysEvaluation") {
        betInterval = MemberOr(json, "betInterval", 1);
    } else if (type == "ScatterEvaluation") {
        const auto types = MemberOr<std::vector<std::string>>(json, "symbolTypes", {});
        Require(types.size() == 1, "the client books one scatter win a spin: name one symbol type");
        scatters = SymbolsOfType(types.front());
        scatterMultiplier = MemberOr(json, "multiplier", 1);
    }
}

void MathModel::ReadLines(const boost::json::object& json) {
    for (const auto& line : MemberOr<std::vector<std::vector<int>>>(json, "paylines", {})) {
        Require(int(line.size()) == Reels(), "a line needs a row for each reel");
        for (int reel = 0; reel < Reels(); ++reel)
            Require(line[reel] >= 0 && line[reel] < heights[reel], "a line outside the window");
        std::ranges::copy(line, paylines.emplace_back().begin());
    }
    const auto directions = MemberOr<std::vector<std::string>>(json, "directions", {"LeftToRight"});
    leftToRight = std::ranges::count(directions, "LeftToRight") > 0;
    rightToLeft = std::ranges::count(directions, "RightToLeft") > 0;

    const auto* mixed = GivenMember(json, "barSymbolDetail");
    if (!mixed) return;
    for (const auto& name : mixed->at("symbolNames").as_array()) bars.Add(SymbolNamed(name.as_string()));
    mixedBars.pays = ReadPays(mixed->as_object());
}

// Throws if the model lacks something that the client relies on, and without which it hangs or miscounts.
void MathModel::CheckForClient() const {
    // Equality here means exactly one of the two: a model with both lines and a bet interval
    // fails, and so does one with neither.
    Require(paylines.empty() == betInterval.has_value() && LineBets() > 0, "either lines or all ways");
    Require(!cascades || (leftToRight && !rightToLeft), "cascades are read from the left only");
    Require(!cascades || scatters.IsEmpty(), "cascading reels never present a scatter");
    if (!betInterval) return;
    // Wilds may stand on the first strip as long as each stop that shows them has weight 0.
    for (const auto& set : reelSets)
        Require(MostOnShow(set, 0, wilds) == 0,
                "on an all-ways machine the first reel names the symbol that a way pays");
}

// Finds the best pay for each count among ordinary symbols and mixed bars. If three of a kind pay
// 10 or 40 and three mixed bars 5, the entry for 3 is 40. PayOf uses it for wilds that stand for
// another symbol.
void MathModel::FindHighestPays() {
    highest = mixedBars;
    for (const SymbolDetail& symbol : symbols) {
        if (!symbol.isOrdinary) continue;
        highest.pays.resize(std::max(highest.pays.size(), symbol.pays.size()));
        for (int count = 0; count < int(symbol.pays.size()); ++count)
            highest.pays[count] = std::max(highest.pays[count], symbol.pays[count]);
    }
}

// Tries each triple of symbols and marks those that already pay or may still grow. A line whose
// first three symbols are not marked pays nothing, whatever follows, because its run has ended
// within them without a win.
void MathModel::FindPayingStarts() {
    for (Symbol first = 0; first < symbols.size(); ++first)
        for (Symbol second = 0; second < symbols.size(); ++second)
            for (Symbol third = 0; third < symbols.size(); ++third) {
                const Symbol line[] = {first, second, third};
                if (GoesOn(line, 3) || PayOf(line, 3).pay > 0) _payingThirds[first][second].Add(third);
            }
}

Symbol MathModel::SymbolNamed(std::string_view name) const {
    const auto found = std::ranges::find(symbols, name, &SymbolDetail::name);
    if (found == symbols.end()) throw std::runtime_error(fmt::format("{} has no symbol {}", id, name));
    return Symbol(found - symbols.begin());
}

const ReelSet& MathModel::ReelSetNamed(std::string_view name) const {
    const auto* set = FindReelSet(name);
    if (!set) throw std::runtime_error(fmt::format("{} has no reel set {}", id, name));
    return *set;
}

const ReelSet* MathModel::FindReelSet(std::string_view name) const {
    const auto found = std::ranges::find(reelSets, name, &ReelSet::name);
    return found == reelSets.end() ? nullptr : &*found;
}

// Throws rather than answer with an empty set, so a mistyped type fails on loading and empty
// `scatters` means that no scatter evaluation was read.
SymbolSet MathModel::SymbolsOfType(std::string_view type) const {
    SymbolSet found;
    for (Symbol symbol = 0; symbol < symbols.size(); ++symbol)
        if (symbols[symbol].type == type) found.Add(symbol);
    if (found.IsEmpty()) throw std::runtime_error(fmt::format("{} has no symbol of the type {}", id, type));
    return found;
}

CellSet MathModel::CellsWith(const Window& window, SymbolSet wanted) const {
    CellSet found;
    for (int reel = 0; reel < Reels(); ++reel)
        for (int row = 0; row < heights[reel]; ++row) found.AddIf(wanted.Has(window[reel][row]), {reel, row});
    return found;
}

int MathModel::MostOnShow(const ReelSet& set, int reel, SymbolSet wanted) const {
    int most = 0;
    for (int stop = 0; stop < std::ssize(set.strips[reel]); ++stop)
        most = std::max(most, CountOnShow(set, reel, stop, heights[reel], wanted));
    return most;
}

// Both must be visible at one and the same stop. A symbol that is in both sets satisfies both.
bool MathModel::CanShowTogether(const ReelSet& set, int reel, SymbolSet some, SymbolSet others) const {
    for (int stop = 0; stop < std::ssize(set.strips[reel]); ++stop)
        if (CountOnShow(set, reel, stop, heights[reel], some) > 0 &&
            CountOnShow(set, reel, stop, heights[reel], others) > 0)
            return true;
    return false;
}

// A line pays the highest win that it can be read as. Its symbols count as the first one that is not wild.
// But the wilds at the beginning may be worth more as another symbol, or by themselves; then different wilds
// pay as the lowest of them. Bars of different kinds may also pay more than one kind.
LinePay MathModel::PayOf(const Symbol* line, int length, const int* cellMultipliers) const {
    LinePay best;
    // Weighs one reading of the line. Of the symbols' multipliers only the highest counts, while
    // those of the cells multiply each other: a pay of 20 with symbols of 1, 2 and 3 on cells of
    // 1, 2 and 2 is worth 20 * 3 * 4 = 240.
    const auto offer = [&](int pay, int count) {
        if (pay == 0) return;
        int multiplier = 1;
        for (int at = 0; at < count; ++at) multiplier = std::max(multiplier, symbols[line[at]].multiplier);
        Coins worth = Coins(pay) * multiplier;
        for (int at = 0; cellMultipliers && at < count; ++at) worth *= cellMultipliers[at];
        // On equal worth the later reading wins, so a named symbol replaces the wilds before it.
        if (worth >= best.worth) best = {pay, multiplier, count, worth};
    };
    const auto runOf = [&](SymbolSet fitting) {
        int count = 0;
        while (count < length && (wilds.Has(line[count]) || fitting.Has(line[count]))) ++count;
        return count;
    };

    // With nothing else fitting, the run is just the wilds at the beginning.
    const int leading = runOf({});
    if (leading > 0) {
        int least = symbols[line[0]].Pay(leading);
        for (int at = 1; at < leading; ++at) least = std::min(least, symbols[line[at]].Pay(leading));
        // Three wilds that pay 100, 60 and 60 are worth 60 by themselves; if the best ordinary
        // symbol pays 80 for three, they count as that instead.
        offer(std::max(least, highest.Pay(leading)), leading);
    }
    // After nothing but wilds, or before a special symbol, there is no ordinary symbol to read the
    // line as.
    if (leading == length || !ordinary.Has(line[leading])) return best;
    // With a wild and two different bars the mixed run is 3 long, but that of the first bar only
    // 2, so both are offered.
    if (bars.Has(line[leading])) offer(mixedBars.Pay(runOf(bars)), runOf(bars));
    const int count = runOf(SymbolSet::Of(line[leading]));
    offer(symbols[line[leading]].Pay(count), count);
    return best;
}

// Tells whether further symbols could still lengthen the run. Wilds are masked out; what remains
// must hold no special symbol and be a single symbol, only bars, or nothing at all. A wild with
// two kinds of bars goes on, while two different symbols that are not both bars end it.
bool MathModel::GoesOn(const Symbol* line, int length) const {
    std::uint32_t met = 0;
    for (int at = 0; at < length; ++at) met |= SymbolSet::Of(line[at]).bits & ~wilds.bits;
    return (met & specials.bits) == 0 && (std::has_single_bit(met) || (met & ~bars.bits) == 0);
}

}  // namespace Services
