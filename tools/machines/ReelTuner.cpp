#include "tools/machines/ReelTuner.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <set>
#include <stdexcept>

#include <fmt/ranges.h>

#include "services/backend/spins/Chance.h"
#include "services/backend/spins/MathModel.h"

using namespace Services;

namespace {

using Strip = std::vector<Symbol>;
using Strips = std::vector<Strip>;

// Both kinds of machine are measured by their outer reels and by sums, which takes microseconds; only the
// finished machine is enumerated.
class Measure {
public:
    explicit Measure(const MathModel& model) : _model(model) {
        if (model.rightToLeft && model.Reels() != 5)
            throw std::runtime_error("lines that pay from the right are tuned on five reels only");
        for (const auto& line : model.paylines) {
            if (model.leftToRight) _left.starts.insert({line[0], line[1], line[2]});
            if (model.rightToLeft) _right.starts.insert({line[4], line[3], line[2]});
        }
    }

    double PaidBack(const Strips& strips) const { return _model.betInterval ? Ways(strips) : Lines(strips); }

    // Three equal symbols are the shortest win, so three reels tell whether a side pays. The sides share
    // only the middle reel: wherever that stops, they are independent.
    double Wins(const Strips& strips) const {
        const std::int64_t allLeft = std::ssize(strips[0]) * std::ssize(strips[1]);
        const std::int64_t allRight = _model.rightToLeft ? std::ssize(strips[4]) * std::ssize(strips[3]) : 1;
        std::int64_t wins = 0;
        for (std::size_t middle = 0; middle < strips[2].size(); ++middle) {
            const std::int64_t left = WinningStops(strips, _left, middle);
            const std::int64_t right = _model.rightToLeft ? WinningStops(strips, _right, middle) : 0;
            wins += left * allRight + right * allLeft - left * right;
        }
        return double(wins) / double(allLeft * allRight * std::ssize(strips[2]));
    }

private:
    // Where runs begin: three reels in reading order, and the rows that the lines have on them.
    struct Side {
        std::array<int, 3> reels;
        std::set<std::array<int, 3>> starts{};
    };

    // With how many stops of its two outer reels a side pays.
    std::int64_t WinningStops(const Strips& strips, const Side& side, std::size_t middle) const {
        std::int64_t wins = 0;
        for (std::size_t a = 0; a < strips[side.reels[0]].size(); ++a)
            for (std::size_t b = 0; b < strips[side.reels[1]].size(); ++b)
                wins += _model.betInterval ? AnyWay(strips, {a, b, middle})
                                           : AnyLine(strips, side, {a, b, middle});
        return wins;
    }

    // Each row of a line shows the mix of its strip.
    double Lines(const Strips& strips) const {
        std::vector<std::vector<double>> mix(strips.size(), std::vector<double>(_model.symbols.size()));
        for (std::size_t reel = 0; reel < strips.size(); ++reel)
            for (Symbol symbol : strips[reel]) mix[reel][symbol] += 1.0 / double(strips[reel].size());
        double sum = 0;
        Symbol line[kMaxReels] = {};
        const auto walk = [&](auto&& self, std::size_t reel, double chance) -> void {
            if (reel == strips.size()) {
                const LinePay left = _model.leftToRight ? _model.PayOf(line) : LinePay{};
                sum += chance * left.pay * left.multiplier;
                // A run over all reels is one win, not one from each side.
                if (!_model.rightToLeft || left.count == _model.Reels()) return;
                Symbol turned[kMaxReels] = {};
                std::reverse_copy(line, line + reel, turned);
                const auto& right = _model.PayOf(turned);
                sum += chance * right.pay * right.multiplier;
                return;
            }
            for (std::size_t symbol = 0; symbol < _model.symbols.size(); ++symbol) {
                line[reel] = Symbol(symbol);
                if (mix[reel][symbol] > 0) self(self, reel + 1, chance * mix[reel][symbol]);
            }
        };
        walk(walk, 0, 1);
        return sum;
    }

    // The reels are independent: the ways of a symbol are the product of its cells on each.
    double Ways(const Strips& strips) const {
        double sum = 0;
        for (std::size_t symbol = 0; symbol < _model.symbols.size(); ++symbol) {
            const auto& rule = _model.symbols[symbol];
            if (!rule.isOrdinary) continue;
            double ways = 1;
            for (int reel = 0; reel < _model.Reels(); ++reel) {
                double cells = 0, none = 0;
                for (std::size_t stop = 0; stop < strips[reel].size(); ++stop) {
                    const int fitting = Fitting(strips[reel], stop, _model.heights[reel], Symbol(symbol));
                    cells += fitting;
                    none += fitting == 0;
                }
                sum += ways * none / double(strips[reel].size()) * rule.Pay(reel);
                ways *= cells / double(strips[reel].size());
            }
            sum += ways * rule.Pay(_model.Reels());
        }
        return sum / _model.LineBets();
    }

    int Fitting(const Strip& strip, std::size_t stop, int rows, Symbol symbol) const {
        int fitting = 0;
        for (int row = 0; row < rows; ++row) fitting += Fits(strip[(stop + row) % strip.size()], symbol);
        return fitting;
    }
    bool Fits(Symbol cell, Symbol paying) const { return cell == paying || _model.symbols[cell].isWild; }

    bool AnyWay(const Strips& strips, const std::array<std::size_t, 3>& stops) const {
        for (int row = 0; row < _model.heights[0]; ++row) {
            const Symbol paying = strips[0][(stops[0] + row) % strips[0].size()];
            if (_model.symbols[paying].isOrdinary &&
                Fitting(strips[1], stops[1], _model.heights[1], paying) > 0 &&
                Fitting(strips[2], stops[2], _model.heights[2], paying) > 0)
                return true;
        }
        return false;
    }

    bool AnyLine(const Strips& strips, const Side& side, const std::array<std::size_t, 3>& stops) const {
        return std::ranges::any_of(side.starts, [&](const std::array<int, 3>& rows) {
            std::array<Symbol, 3> cells{};
            for (int place = 0; place < 3; ++place) {
                const Strip& strip = strips[side.reels[place]];
                cells[place] = strip[(stops[place] + rows[place]) % strip.size()];
            }
            const auto ordinary =
                std::ranges::find_if(cells, [&](Symbol cell) { return !_model.symbols[cell].isWild; });
            const Symbol paying = ordinary == cells.end() ? cells[0] : *ordinary;
            const auto& rule = _model.symbols[paying];
            return (rule.isOrdinary || rule.isWild) &&
                   std::ranges::all_of(cells, [&](Symbol cell) { return Fits(cell, paying); });
        });
    }

    const MathModel& _model;
    Side _left{{0, 1, 2}}, _right{{4, 3, 2}};
};

// How often a symbol is found again a few places further on.
int Repeats(const Strip& strip) {
    int count = 0;
    for (std::size_t at = 0; at < strip.size(); ++at)
        for (std::size_t distance : {1, 2, 3, 4}) count += strip[at] == strip[(at + distance) % strip.size()];
    return count;
}

// Strips that look made by hand: every symbol has its chance on every reel, none is all over it, and they
// are as well mixed as at first.
double Ugliness(const MathModel& model, const Strips& strips, const Strips& original) {
    constexpr int kFewest = 2, kMost = 9, kDrift = 1;
    int ugly = 0;
    for (std::size_t reel = 0; reel < strips.size(); ++reel) {
        ugly += std::max(0, Repeats(strips[reel]) - Repeats(original[reel]));
        for (std::size_t symbol = 0; symbol < model.symbols.size(); ++symbol) {
            if (!model.symbols[symbol].isOrdinary) continue;
            const int now = int(std::ranges::count(strips[reel], Symbol(symbol)));
            const int then = int(std::ranges::count(original[reel], Symbol(symbol)));
            ugly += std::max({0, kFewest - now, now - kMost, std::abs(now - then) - kDrift});
        }
    }
    return ugly;
}

}  // namespace

ReelTarget TuneReels(boost::json::object& json, const ReelTarget& target, int steps, std::uint64_t seed) {
    const MathModel model(json);
    const auto* set = model.FindReelSet(target.reelSet);
    if (!set) throw std::runtime_error("no reel set " + target.reelSet);

    const Measure measure(model);
    const Strips original = set->strips;
    Strips strips = original;
    const auto distance = [&](const Strips& tried) {
        return std::abs(measure.PaidBack(tried) - target.paidBack) / 0.001 +
               std::abs(measure.Wins(tried) - target.wins) / 0.002 + 2 * Ugliness(model, tried, original);
    };

    Chance chance(seed);
    double best = distance(strips);
    for (int step = 0; step < steps && best > 0.2; ++step) {
        Strips tried = strips;
        auto& strip = tried[std::size_t(chance.Below(int(tried.size())))];
        Symbol& one = strip[std::size_t(chance.Below(int(strip.size())))];
        Symbol& other = strip[std::size_t(chance.Below(int(strip.size())))];
        if (!model.symbols[one].isOrdinary || !model.symbols[other].isOrdinary || one == other) continue;
        if (chance.Below(3) == 0)
            one = other;  // one more of the other
        else
            std::swap(one, other);
        const double now = distance(tried);
        if (now > best) continue;
        best = now;
        strips = std::move(tried);
    }

    auto& written = json.at("reelSets").at(std::size_t(set - model.reelSets.data())).as_object();
    auto& list = written["reelStrips"].emplace_array();
    for (const auto& strip : strips) {
        auto& names = list.emplace_back(boost::json::array()).as_array();
        for (Symbol symbol : strip) names.emplace_back(model.symbols[symbol].name);
    }
    return {target.reelSet, measure.PaidBack(strips), measure.Wins(strips)};
}

std::string ReadableText(const boost::json::value& value, int indent) {
    if (value.is_double()) return fmt::format("{:.6g}", value.get_double());  // instead of 9.5E-1
    if (!value.is_structured()) return boost::json::serialize(value);

    std::vector<std::string> entries;
    std::size_t length = 0;
    bool isFlat = true;
    const auto add = [&](const std::string& name, const boost::json::value& inner) {
        entries.push_back(name + ReadableText(inner, indent + 2));
        length += entries.back().size() + 2;
        isFlat = isFlat && !inner.is_structured();
    };
    if (value.is_array())
        for (const auto& entry : value.get_array()) add("", entry);
    else
        for (const auto& [name, entry] : value.get_object()) add("\"" + std::string(name) + "\": ", entry);

    const bool isOneLine = isFlat && (value.is_array() || length < 100);
    const std::string inner = "\n" + std::string(std::size_t(indent) + 2, ' ');
    const std::string end = isOneLine ? "" : "\n" + std::string(std::size_t(indent), ' ');
    const std::string text = fmt::format("{}", fmt::join(entries, isOneLine ? ", " : "," + inner));
    return (value.is_array() ? "[" : "{") + (isOneLine ? "" : inner) + text + end +
           (value.is_array() ? "]" : "}");
}
