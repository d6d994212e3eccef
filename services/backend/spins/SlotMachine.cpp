#include "services/backend/spins/SlotMachine.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include <fmt/ranges.h>

namespace Services {
namespace {

using Rows = std::array<int, kMaxReels>;

constexpr int kMaxCascades = 50;  // strips could be written on which every window pays, for ever

void Demand(bool holds, const std::string& what) {
    if (!holds) throw std::runtime_error("machine: " + what);
}

const ReelSet& DrawReelSet(const MathModel& model, Chance& chance) {
    if (model.reelSets.size() == 1) return model.reelSets[0];
    const auto weights = model.reelSets | std::views::transform(&ReelSet::weight);
    return model.reelSets[std::size_t(chance.DrawWeighted(weights))];
}

Stops DrawStops(const MathModel& model, const ReelSet& set, Chance& chance) {
    Stops stops{};
    for (int reel = 0; reel < model.Reels(); ++reel)
        stops[reel] = set.stopWeights.empty() ? chance.Below(int(set.strips[reel].size()))
                                              : chance.DrawWeighted(set.stopWeights[reel]);
    return stops;
}

Stops CheckedStops(const MathModel& model, const ReelSet& set, const std::vector<int>& given) {
    Demand(int(given.size()) == model.Reels(), "one stop for each reel of " + model.id);
    Stops stops{};
    for (int reel = 0; reel < model.Reels(); ++reel) {
        Demand(given[reel] >= 0 && given[reel] < int(set.strips[reel].size()),
               "a stop beyond the strip of " + set.name);
        stops[reel] = given[reel];
    }
    return stops;
}

void Draw(const MathModel& model, const std::string& reelSet, const std::vector<int>& stops, Coins bet,
          int multiplier, Chance& chance, SpinResult& result) {
    const ReelSet* set = reelSet.empty() ? nullptr : model.FindReelSet(reelSet);
    Demand(set || reelSet.empty(), model.id + " has no reel set " + reelSet);
    if (!set) set = stops.empty() ? &DrawReelSet(model, chance) : &model.reelSets[0];
    const Stops drawn = stops.empty() ? DrawStops(model, *set, chance) : CheckedStops(model, *set, stops);
    SlotMachine::Evaluate(model, *set, drawn, bet, multiplier, result);
}

}  // namespace

SlotMachine::SlotMachine(const std::vector<boost::json::object>& models,
                         const boost::json::object& outcomes) {
    Demand(!models.empty(), "no math model");
    for (const auto& json : models) {
        auto model = std::make_unique<const MathModel>(json);
        if (_baseModelId.empty()) _baseModelId = model->id;
        _models.emplace(model->id, std::move(model));
    }
    CheckFreeSpinModels();
    ReadOutcomes(outcomes);
    for (const auto& [id, model] : _models)
        Demand(model->otherEvaluations.empty() || _drawsOutcomes,
               id + " has a bonus without outcomes: " +
                   fmt::format("{}", fmt::join(model->otherEvaluations, ", ")));
}

void SlotMachine::CheckFreeSpinModels() const {
    for (const auto& [id, model] : _models) {
        if (model->freeSpinModelId.empty()) continue;
        const auto freeSpins = _models.find(model->freeSpinModelId);
        Demand(freeSpins != _models.end(), id + " needs " + model->freeSpinModelId);
        Demand(freeSpins->second->scatterType.empty(),
               "a scatter win would hide the line wins of its free spin");
    }
}

void SlotMachine::ReadOutcomes(const boost::json::object& json) {
    if (const auto* weight = json.if_contains("ordinaryWeight")) _weights[0] = weight->to_number<int>();
    const auto* list = json.if_contains("outcomes");
    if (!list) return;
    for (const auto& written : list->as_array()) {
        auto outcome = ReadOutcome(written.as_object());
        const ReelSet* set =
            outcome.spin.reelSet.empty() ? &Base().reelSets[0] : Base().FindReelSet(outcome.spin.reelSet);
        Demand(set, outcome.name + " names an unknown reel set");
        Demand(outcome.weight == 0 || !outcome.result.empty(), outcome.name + " has a weight but no bonus");
        if (!outcome.spin.stops.empty() || !outcome.result.empty()) {
            const Stops stops = CheckedStops(Base(), *set, outcome.spin.stops);
            SpinResult shown;
            Evaluate(Base(), *set, stops, Base().LineBets(), 1, shown);
            // Most bonuses book nothing but their own award.
            Demand(outcome.result.empty() || (shown.totalPayout == 0 && !shown.freeSpins),
                   outcome.name + " pays beside its bonus");
        }
        _drawsOutcomes = _drawsOutcomes || outcome.weight > 0;
        _weights.push_back(outcome.weight);
        _outcomes.push_back(std::move(outcome));
    }
}

const Outcome* SlotMachine::FindOutcome(std::string_view name) const {
    const auto found = std::ranges::find(_outcomes, name, &Outcome::name);
    return found == _outcomes.end() ? nullptr : &*found;
}

void SlotMachine::Spin(Coins bet, Chance& chance, SpinResult& result) const {
    const int drawn = _drawsOutcomes ? chance.DrawWeighted(_weights) : 0;
    if (drawn == 0)
        Spin(bet, GivenSpin{}, chance, result);
    else
        Spin(bet, _outcomes[drawn - 1], chance, result);
}

void SlotMachine::Spin(Coins bet, const Outcome& outcome, Chance& chance, SpinResult& result) const {
    Spin(bet, outcome.spin, chance, result);
    if (outcome.result.empty()) return;
    result.outcome = &outcome;
    result.totalPayout += outcome.lineBets * bet / result.model->LineBets();
}

void SlotMachine::Spin(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& result) const {
    const auto model = _models.find(given.modelId.empty() ? _baseModelId : given.modelId);
    Demand(model != _models.end(), "no math model " + given.modelId);
    Draw(*model->second, given.reelSet, given.stops, bet, 1, chance, result);
    if (result.freeSpins) PlayFreeSpins(bet, given, chance, result);
}

void SlotMachine::PlayFreeSpins(Coins bet, const GivenSpin& given, Chance& chance,
                                SpinResult& trigger) const {
    static const std::vector<int> drawn;
    auto& bonus = *trigger.freeSpins;
    const auto& model = Model(trigger.model->freeSpinModelId);
    const std::string reelSet = model.FindReelSet(given.freeSpinReelSet) ? given.freeSpinReelSet : "";
    for (int total = bonus.spinsAwarded; int(bonus.spins.size()) < total;) {
        const auto number = bonus.spins.size();
        const auto& stops = number < given.freeSpinStops.size() ? given.freeSpinStops[number] : drawn;
        auto& spin = bonus.spins.emplace_back();
        Draw(model, stops.empty() ? "" : reelSet, stops, bet, bonus.multiplier, chance, spin);
        bonus.totalPayout += spin.totalPayout;
        if (!spin.freeSpins) continue;
        spin.freeSpins->multiplier = bonus.multiplier;
        spin.freeSpins->spinsAwarded = std::min(spin.freeSpins->spinsAwarded, kMaxFreeSpins - total);
        total += spin.freeSpins->spinsAwarded;
        if (spin.freeSpins->spinsAwarded == 0) spin.freeSpins.reset();
    }
    trigger.totalPayout += bonus.totalPayout;
}

// ---- What a window pays ----

namespace {

void Land(const MathModel& model, const ReelSet& set, const Stops& stops, Window& window) {
    for (int reel = 0; reel < model.Reels(); ++reel) {
        const auto& strip = set.strips[reel];
        int at = stops[reel];
        for (int row = 0; row < model.heights[reel]; ++row) {
            window[reel][row] = strip[at];
            if (++at == int(strip.size())) at = 0;
        }
    }
}

Coins PayLine(const MathModel& model, const LinePay& pay, int index, const Rows& rows, bool fromRight,
              Coins bet, int multiplier, std::vector<PaylineWin>& wins) {
    const Coins payout = pay.pay * bet / model.LineBets();
    wins.push_back({index, pay.count, rows, payout, payout * pay.multiplier * multiplier, fromRight});
    return wins.back().compoundPayout;
}

Coins PayLines(const MathModel& model, const Window& window, Coins bet, int multiplier,
               std::vector<PaylineWin>& wins) {
    Coins total = 0;
    const int reels = model.Reels();
    for (std::size_t index = 0; index < model.paylines.size(); ++index) {
        const auto& line = model.paylines[index];
        Symbol symbols[kMaxReels] = {};
        for (int reel = 0; reel < reels; ++reel) symbols[reel] = window[reel][line[reel]];

        Rows rows{};
        const auto& fromLeft = model.PayOf(symbols);
        if (model.leftToRight && fromLeft.pay > 0) {
            std::ranges::copy(line, rows.begin());
            total += PayLine(model, fromLeft, int(index), rows, false, bet, multiplier, wins);
        }
        // A run over all reels is one win, not one from each side.
        if (!model.rightToLeft || (model.leftToRight && fromLeft.count == reels)) continue;
        std::reverse(symbols, symbols + reels);
        if (const auto& fromRight = model.PayOf(symbols); fromRight.pay > 0) {
            std::ranges::copy(line, rows.begin());
            total += PayLine(model, fromRight, int(index), rows, true, bet, multiplier, wins);
        }
    }
    return total;
}

// Walks every way that begins with one cell of the first reel, and pays each where it can go no further.
struct WaysWalk {
    const MathModel& model;
    const Window& window;
    Symbol paying;
    Coins bet;
    int multiplier;
    std::vector<PaylineWin>& wins;
    Coins total = 0;
    Rows way{};

    void From(int reel, int symbolMultiplier) {
        bool goesOn = false;
        for (int row = 0; reel < model.Reels() && row < model.heights[reel]; ++row) {
            const Symbol symbol = window[reel][row];
            if (symbol != paying && !model.symbols[symbol].isWild) continue;
            goesOn = true;
            way[reel] = row;
            From(reel + 1, std::max(symbolMultiplier, model.symbols[symbol].multiplier));
        }
        const int pay = model.symbols[paying].Pay(reel);
        if (goesOn || pay == 0) return;
        const Coins payout = pay * bet / model.LineBets();
        wins.push_back({int(wins.size()), reel, way, payout, payout * symbolMultiplier * multiplier, false});
        total += wins.back().compoundPayout;
    }
};

Coins PayWays(const MathModel& model, const Window& window, Coins bet, int multiplier,
              std::vector<PaylineWin>& wins) {
    Coins total = 0;
    for (int row = 0; row < model.heights[0]; ++row) {
        const Symbol paying = window[0][row];
        if (!model.symbols[paying].isOrdinary) continue;
        WaysWalk walk{model, window, paying, bet, multiplier, wins};
        walk.way[0] = row;
        walk.From(1, model.symbols[paying].multiplier);
        total += walk.total;
    }
    return total;
}

// On a cascading machine the client books the payout before multipliers, so it must hold them.
void PlayCascades(const MathModel& model, const ReelSet& set, Coins bet, int multiplier, SpinResult& result) {
    Window window = result.window;
    Stops tops = result.stops;
    CascadeStep step;
    while (int(result.cascades.size()) < kMaxCascades &&
           (step.totalPayout = PayLines(model, window, bet, multiplier, step.wins)) > 0) {
        for (auto& win : step.wins) win.payout = win.compoundPayout;
        Refill(model, set, step.wins, tops, window);
        step.after = window;
        result.totalPayout += step.totalPayout;
        result.cascades.push_back(std::move(step));
        step = {};
    }
}

ScatterWin CountScatters(const MathModel& model, const Window& window) {
    ScatterWin found;
    for (int reel = 0; reel < model.Reels(); ++reel)
        for (int row = 0; row < model.heights[reel]; ++row)
            if (model.symbols[window[reel][row]].isScatter) {
                found.symbol = window[reel][row];
                ++found.count;
            }
    return found;
}

}  // namespace

void SlotMachine::Evaluate(const MathModel& model, const ReelSet& set, const Stops& stops, Coins bet,
                           int multiplier, SpinResult& result) {
    result.model = &model;
    result.reelSet = &set;
    result.stops = stops;
    result.wins.clear();
    result.cascades.clear();
    result.scatter.reset();
    result.freeSpins.reset();
    result.outcome = nullptr;
    result.bet = bet;
    result.totalPayout = 0;
    Land(model, set, stops, result.window);

    if (model.cascades)
        PlayCascades(model, set, bet, multiplier, result);
    else if (model.betInterval)
        result.totalPayout = PayWays(model, result.window, bet, multiplier, result.wins);
    else
        result.totalPayout = PayLines(model, result.window, bet, multiplier, result.wins);

    ScatterWin scatter = CountScatters(model, result.window);
    if (!model.scatterType.empty() && scatter.count > 0) {
        scatter.payout = model.symbols[scatter.symbol].Pay(scatter.count) * model.scatterMultiplier * bet /
                         model.LineBets();
        scatter.compoundPayout = scatter.payout * multiplier;
        result.totalPayout += scatter.compoundPayout;
    }

    const int triggers = model.cascades ? int(result.cascades.size()) : scatter.count;
    if (const auto* award = model.AwardFor(triggers)) {
        result.freeSpins = std::make_shared<FreeSpins>();
        result.freeSpins->triggerCount = triggers;
        result.freeSpins->spinsAwarded = award->spins;
        result.freeSpins->multiplier = award->multiplier;
    }
    // An entry that neither pays nor triggers would only hold the presentation up.
    if (!model.scatterType.empty() && (scatter.payout > 0 || result.freeSpins)) result.scatter = scatter;
}

void Refill(const MathModel& model, const ReelSet& set, const std::vector<PaylineWin>& wins, Stops& tops,
            Window& window) {
    for (int reel = 0; reel < model.Reels(); ++reel) {
        std::array<bool, kMaxRows> gone{};
        for (const auto& win : wins)
            if (reel < win.count) gone[win.rows[reel]] = true;

        const auto& strip = set.strips[reel];
        int to = model.heights[reel] - 1;
        for (int from = to; from >= 0; --from)
            if (!gone[from]) window[reel][to--] = window[reel][from];
        for (; to >= 0; --to) {
            tops[reel] = (tops[reel] + int(strip.size()) - 1) % int(strip.size());
            window[reel][to] = strip[tops[reel]];
        }
    }
}

}  // namespace Services
