#include "services/backend/spins/MathModel.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace Services {
namespace {

void Require(bool holds, const std::string& what) {
    if (!holds) throw std::runtime_error("math model: " + what);
}

template <class T>
T Get(const boost::json::object& json, const char* name, T fallback) {
    const auto* value = json.if_contains(name);
    return value && !value->is_null() ? boost::json::value_to<T>(*value) : fallback;
}

}  // namespace

MathModel::MathModel(const boost::json::object& json) {
    id = Get<std::string>(json, "id", "");
    heights = Get<std::vector<int>>(json, "reelWindowHeights", {});
    Require(!heights.empty() && Reels() <= kMaxReels, "unsupported number of reels");
    for (int height : heights) Require(height > 0 && height <= kMaxRows, "unsupported number of rows");

    ReadSymbols(json.at("symbolDetails").as_object());
    ReadReelSets(json.at("reelSets").as_array());
    for (const auto& evaluation : json.at("evaluations").as_array()) ReadEvaluation(evaluation.as_object());

    const auto& counted = scatterType.empty() ? triggerType : scatterType;
    for (auto& symbol : symbols) symbol.isScatter = !counted.empty() && symbol.type == counted;
    CheckForClient();
    if (!paylines.empty()) BuildLinePays();
}

void MathModel::ReadSymbols(const boost::json::object& json) {
    for (const auto& [name, value] : json) {
        const auto& detail = value.as_object();
        SymbolRule rule{name, Get<std::string>(detail, "symbolType", ""), Get(detail, "multiplier", 1)};
        for (const auto& [count, pay] : Get<std::map<std::string, int>>(detail, "symbolCountValues", {})) {
            const auto index = std::size_t(std::stoi(count));
            rule.pays.resize(std::max(rule.pays.size(), index + 1));
            rule.pays[index] = pay;
        }
        symbols.push_back(std::move(rule));
    }
}

void MathModel::ReadReelSets(const boost::json::array& json) {
    for (const auto& value : json) {
        const auto& set = value.as_object();
        ReelSet reelSet{Get<std::string>(set, "name", ""),
                        Get(set, "weight", 1),
                        {},
                        Get<std::vector<std::vector<int>>>(set, "reelStripWeights", {})};
        for (const auto& strip : set.at("reelStrips").as_array()) {
            auto& indices = reelSet.strips.emplace_back();
            for (const auto& name : strip.as_array())
                indices.push_back(IndexOf(std::string(name.as_string())));
            Require(!indices.empty(), "an empty strip");
        }
        Require(int(reelSet.strips.size()) == Reels(), "one strip for each reel");
        reelSets.push_back(std::move(reelSet));
    }
    Require(!reelSets.empty(), "no reel set");
}

Symbol MathModel::IndexOf(const std::string& name) const {
    const auto found = std::ranges::find(symbols, name, &SymbolRule::name);
    Require(found != symbols.end(), "symbol without details: " + name);
    return Symbol(found - symbols.begin());
}

void MathModel::ReadEvaluation(const boost::json::object& json) {
    const auto type = Get<std::string>(json, "$type", "");
    if (type == "PaylineEvaluation" || type == "CascadingPaylineEvaluation") {
        cascades = type == "CascadingPaylineEvaluation";
        paylines = Get<std::vector<std::vector<int>>>(json, "paylines", {});
        const auto directions = Get<std::vector<std::string>>(json, "directions", {"LeftToRight"});
        leftToRight = std::ranges::count(directions, "LeftToRight") > 0;
        rightToLeft = std::ranges::count(directions, "RightToLeft") > 0;
    } else if (type == "AllWaysEvaluation") {
        betInterval = Get(json, "betInterval", 1);
    } else if (type == "ScatterEvaluation") {
        const auto types = Get<std::vector<std::string>>(json, "symbolTypes", {});
        Require(types.size() == 1, "the client books one scatter win a spin: name one symbol type");
        scatterType = types.front();
        scatterMultiplier = Get(json, "multiplier", 1);
    } else if (type == "FreeSpinsEvaluation") {
        ReadAwards(json, "freeSpinBonuses", "symbolCount");
    } else if (type == "FreeSpinsCascadeEvaluation") {
        ReadAwards(json, "bonuses", "cascades");
    } else {
        otherEvaluations.push_back(type);
    }
}

void MathModel::ReadAwards(const boost::json::object& json, const char* list, const char* count) {
    freeSpinModelId = Get<std::string>(json, "mathModelIdToSpin", "");
    triggerType = Get<std::string>(json, "triggerSymbolType", "");
    for (const auto& value : json.at(list).as_array()) {
        const auto& award = value.as_object();
        freeSpinAwards.push_back(
            {Get(award, count, 0), Get(award, "spinsAwarded", 0), Get(award, "multiplier", 1)});
    }
    std::ranges::sort(freeSpinAwards, {}, &FreeSpinAward::count);
}

// What the client takes for granted, and hangs or miscounts without.
void MathModel::CheckForClient() const {
    Require(paylines.empty() == betInterval.has_value(), "either lines or all ways");
    for (const auto& line : paylines) {
        Require(int(line.size()) == Reels(), "a line needs a row for each reel");
        for (int reel = 0; reel < Reels(); ++reel)
            Require(line[reel] >= 0 && line[reel] < heights[reel], "a line outside the window");
    }
    Require(!cascades || (leftToRight && !rightToLeft), "cascades are read from the left only");
    Require(!cascades || (scatterType.empty() && triggerType.empty()),
            "cascading reels never present a scatter");
    if (!betInterval) return;
    for (const auto& set : reelSets)
        Require(std::ranges::none_of(set.strips[0], [&](Symbol s) { return symbols[s].isWild; }),
                "on an all-ways machine the first reel names the symbol that a way pays");
}

void MathModel::BuildLinePays() {
    std::size_t lines = 1;
    for (int reel = 0; reel < Reels(); ++reel) lines *= symbols.size();
    _linePays.resize(lines);
    _payingStarts.resize(symbols.size() * symbols.size() * symbols.size());

    Symbol line[kMaxReels] = {};
    for (std::size_t key = 0; key < lines; ++key) {
        std::size_t rest = key;
        for (int reel = 0; reel < Reels(); ++reel, rest /= symbols.size())
            line[reel] = Symbol(rest % symbols.size());
        _linePays[key] = BestPay(line);
        if (_linePays[key].pay > 0) _payingStarts[LineKey(line, kStart)] = true;
    }
}

// The run from the first reel counts as the first symbol that is not wild. The wilds at its start may be
// worth more on their own.
LinePay MathModel::BestPay(const Symbol* line) const {
    int wilds = 0;
    while (wilds < Reels() && symbols[line[wilds]].isWild) ++wilds;

    LinePay best;
    if (wilds > 0) {
        const auto& wild = symbols[line[0]];
        best = {wild.Pay(wilds), wild.multiplier, wilds};
    }
    if (wilds < Reels() && symbols[line[wilds]].isOrdinary) {
        const auto& paying = symbols[line[wilds]];
        int multiplier = paying.multiplier;
        int count = 0;
        while (count < Reels() && (line[count] == line[wilds] || symbols[line[count]].isWild))
            multiplier = std::max(multiplier, symbols[line[count++]].multiplier);
        if (paying.Pay(count) > 0 && paying.Pay(count) * multiplier >= best.pay * best.multiplier)
            best = {paying.Pay(count), multiplier, count};
    }
    return best.pay > 0 ? best : LinePay{};
}

const FreeSpinAward* MathModel::AwardFor(int count) const {
    const FreeSpinAward* award = nullptr;
    for (const auto& candidate : freeSpinAwards)
        if (candidate.count <= count) award = &candidate;
    return award;
}

const ReelSet* MathModel::FindReelSet(std::string_view name) const {
    const auto found = std::ranges::find(reelSets, name, &ReelSet::name);
    return found == reelSets.end() ? nullptr : &*found;
}

}  // namespace Services
