#include "tools/machines/ReelTuner.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <set>
#include <stdexcept>

#include "services/backend/spins/Chance.h"
#include "services/backend/spins/Worth.h"

using namespace Services;

namespace {

using Strips = std::vector<Strip>;

// Calculates the share of spins on which lines or ways pay. The shortest win has three symbols, so three
// reels decide whether a side pays. The two sides share only the middle reel; for any given stop of it they
// are independent.
class WinShare {
public:
    explicit WinShare(const MathModel& model) : _model(model) {
        if (model.rightToLeft && model.Reels() != 5)
            throw std::runtime_error("lines that pay from the right are tuned on five reels only");
        for (const auto& line : model.paylines) {
            if (model.leftToRight) _left.starts.insert({line[0], line[1], line[2]});
            if (model.rightToLeft) _right.starts.insert({line[4], line[3], line[2]});
        }
        for (int first = 0; model.betInterval && first < model.heights[0]; ++first)
            for (int second = 0; second < model.heights[1]; ++second)
                for (int third = 0; third < model.heights[2]; ++third)
                    _left.starts.insert({first, second, third});

        for (Symbol first = 0; first < model.symbols.size(); ++first)
            for (Symbol second = 0; second < model.symbols.size(); ++second)
                for (Symbol third = 0; third < model.symbols.size(); ++third)
                    if (model.MayPay(first, second, third)) _thirds[first][second].Add(third);
    }

    double Of(const ReelSet& set) const {
        const auto left = Paying(set, _left), right = Paying(set, _right);
        double sum = 0;
        for (std::size_t middle = 0; middle < left.size(); ++middle)
            sum += left[middle] + right[middle] - left[middle] * right[middle];
        return sum / double(left.size());
    }

private:
    // The places where runs begin: two outer reels in reading order, and the rows that the lines have on
    // these and on the middle reel.
    struct Side {
        std::array<int, 2> reels;
        std::set<std::array<int, 3>> starts{};
    };

    // For each stop of the middle reel, the share of stops of the outer reels with which this side pays.
    std::vector<double> Paying(const ReelSet& set, const Side& side) const {
        std::vector<double> shares(set.strips[2].size());
        if (side.starts.empty()) return shares;
        const auto firsts = Shown(set, side.reels[0]), seconds = Shown(set, side.reels[1]),
                   middles = Shown(set, 2);
        const std::vector starts(side.starts.begin(), side.starts.end());

        // Many pairs of stops need the same symbols in the same rows to win, so they are counted together.
        std::map<std::array<std::uint32_t, kMaxRows>, int> waiting;
        for (const auto& first : firsts)
            for (const auto& second : seconds) {
                std::array<std::uint32_t, kMaxRows> wanted{};
                for (const auto& rows : starts)
                    wanted[rows[2]] |= _thirds[first[rows[0]]][second[rows[1]]].bits;
                ++waiting[wanted];
            }
        for (const auto& [wanted, pairs] : waiting)
            for (std::size_t stop = 0; stop < middles.size(); ++stop) {
                std::uint32_t pays = 0;
                for (int row = 0; row < _model.heights[2]; ++row)
                    pays |= wanted[row] >> middles[stop][row] & 1;
                shares[stop] += pays * pairs;
            }
        for (double& share : shares) share /= double(firsts.size() * seconds.size());
        return shares;
    }

    std::vector<std::array<Symbol, kMaxRows>> Shown(const ReelSet& set, int reel) const {
        std::vector<std::array<Symbol, kMaxRows>> shown(set.strips[reel].size());
        for (int stop = 0; stop < std::ssize(shown); ++stop)
            for (int row = 0; row < _model.heights[reel]; ++row) shown[stop][row] = set.At(reel, stop, row);
        return shown;
    }

    const MathModel& _model;
    Side _left{{0, 1}}, _right{{4, 3}};
    std::array<std::array<SymbolSet, kMaxSymbols>, kMaxSymbols> _thirds{};
};

// How often a symbol appears again within the next few places.
int Repeats(const Strip& strip) {
    int count = 0;
    for (std::size_t at = 0; at < strip.size(); ++at)
        for (std::size_t distance : {1, 2, 3, 4}) count += strip[at] == strip[(at + distance) % strip.size()];
    return count;
}

// Counts the flaws that keep strips from looking as if they were made by hand. Every symbol should appear on
// every reel, none should dominate a reel, and they should stay as well mixed as in the original.
double Ugliness(const MathModel& model, const Strips& strips, const Strips& original) {
    constexpr int kFewest = 2, kMost = 9, kDrift = 1;
    int ugly = 0;
    for (std::size_t reel = 0; reel < strips.size(); ++reel) {
        ugly += std::max(0, Repeats(strips[reel]) - Repeats(original[reel]));
        for (std::size_t symbol = 0; symbol < model.symbols.size(); ++symbol) {
            if (!model.symbols[symbol].isOrdinary) continue;
            const int now = int(std::ranges::count(strips[reel], Symbol(symbol)));
            const int then = int(std::ranges::count(original[reel], Symbol(symbol)));
            ugly += std::max({0, std::min(kFewest, then) - now, now - std::max(kMost, then),
                              std::abs(now - then) - kDrift});
        }
    }
    return ugly;
}

}  // namespace

ReelTarget TuneReels(boost::json::object& json, const ReelTarget& target, int steps, std::uint64_t seed) {
    const MathModel model(json);
    const ReelSet& original = model.ReelSetNamed(target.reelSet);
    if (target.paidBack == 0 && target.wins == 0) return {target.reelSet, LinesWorth(model, original)};
    if (!original.stopWeights.empty()) throw std::runtime_error("strips with weighted stops are not tuned");
    SymbolSet movable = model.ordinary;
    for (const auto& name : target.kept) movable.bits &= ~SymbolSet::Of(model.SymbolNamed(name)).bits;

    const WinShare wins(model);
    // The most expensive measure comes last, and is skipped if the others already exceed `toBeat`.
    const auto distance = [&](const ReelSet& tried, double toBeat) {
        double sum = 2 * Ugliness(model, tried.strips, original.strips);
        if (target.paidBack > 0) sum += std::abs(LinesWorth(model, tried) - target.paidBack) / 0.001;
        if (target.wins > 0 && sum <= toBeat) sum += std::abs(wins.Of(tried) - target.wins) / 0.002;
        return sum;
    };

    Chance chance(seed);
    ReelSet set = original;
    double best = distance(set, std::numeric_limits<double>::infinity());
    for (int step = 0; step < steps && best > 0.2; ++step) {
        ReelSet tried = set;
        auto& strip = tried.strips[std::size_t(chance.Below(model.Reels()))];
        Symbol& one = strip[std::size_t(chance.Below(int(strip.size())))];
        Symbol& other = strip[std::size_t(chance.Below(int(strip.size())))];
        if (!movable.Has(one) || !movable.Has(other) || one == other) continue;
        if (chance.Below(3) == 0)
            one = other;  // replaces one symbol by another
        else
            std::swap(one, other);
        const double now = distance(tried, best);
        if (now > best) continue;
        best = now;
        set = std::move(tried);
    }

    auto& written = json.at("reelSets").at(std::size_t(&original - model.reelSets.data())).as_object();
    auto& list = written["reelStrips"].emplace_array();
    for (const auto& strip : set.strips) {
        auto& names = list.emplace_back(boost::json::array()).as_array();
        for (Symbol symbol : strip) names.emplace_back(model.symbols[symbol].name);
    }
    return {target.reelSet, LinesWorth(model, set), wins.Of(set)};
}
