#include "services/backend/spins/Outcome.h"
#include "services/backend/spins/SpinResult.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

array WindowReply(const MathModel& model, const Window& window) {
    array reels;
    reels.reserve(model.Reels());
    for (int reel = 0; reel < model.Reels(); ++reel) {
        auto& rows = reels.emplace_back(array()).as_array();
        for (int row = 0; row < model.heights[reel]; ++row)
            rows.emplace_back(model.symbols[window[reel][row]].name);
    }
    return reels;
}

array WinsReply(const MathModel& model, const Window& window, const std::vector<PaylineWin>& wins) {
    array reply;
    reply.reserve(wins.size());
    for (const auto& win : wins) {
        // A way ends with its last symbol; a line goes on to the edge. Only winning symbols are named.
        const int length = model.betInterval ? win.count : model.Reels();
        array rows(win.rows.begin(), win.rows.begin() + length);
        array symbols;
        for (int at = 0; at < win.count; ++at) {
            const int reel = win.fromRight ? model.Reels() - 1 - at : at;
            symbols.emplace_back(model.symbols[window[reel][win.rows[reel]]].name);
        }
        reply.push_back({{"symbolCount", win.count},
                         {"payline", std::move(rows)},
                         {"paylineIndex", win.index},
                         {"payout", win.payout},
                         {"compoundPayout", win.compoundPayout},
                         {"paylineSymbols", std::move(symbols)},
                         {"direction", win.fromRight ? "RightToLeft" : "LeftToRight"}});
    }
    return reply;
}

array CascadesReply(const SpinResult& result) {
    array steps;
    const Window* window = &result.window;
    for (const auto& step : result.cascades) {
        steps.push_back({{"paylineResults", WinsReply(*result.model, *window, step.wins)},
                         {"subsequentReelWindow", WindowReply(*result.model, step.after)},
                         {"totalPayout", step.totalPayout}});
        window = &step.after;
    }
    return steps;
}

object ScatterReply(const SymbolRule& symbol, const ScatterWin& win) {
    return {{"symbolName", symbol.name},
            {"symbolType", symbol.type},
            {"symbolCount", win.count},
            {"payout", win.payout},
            {"compoundPayout", win.compoundPayout}};
}

object FreeSpinsReply(const FreeSpins& bonus, const MathModel& model) {
    object reply;
    if (!model.cascades) reply["symbolType"] = model.triggerType;
    reply[model.cascades ? "cascadeCount" : "symbolCount"] = bonus.triggerCount;
    reply["multiplier"] = bonus.multiplier;
    if (bonus.spins.empty()) {
        reply["retrigger"] = true;
    } else {
        reply["totalPayout"] = bonus.totalPayout;
        auto& spins = reply["spinResults"].emplace_array();
        spins.reserve(bonus.spins.size());
        for (const auto& spin : bonus.spins) spins.push_back(SpinReply(spin));
    }
    reply["spinsAwarded"] = bonus.spinsAwarded;
    return reply;
}

}  // namespace

object SpinReply(const SpinResult& result) {
    const auto& model = *result.model;
    object reply;
    reply.reserve(10);
    reply["mathModelId"] = model.id;
    reply["reelSetName"] = result.reelSet->name;
    reply["reelWindow"] = WindowReply(model, result.window);
    reply["initialReelStops"] = array(result.stops.begin(), result.stops.begin() + model.Reels());
    reply["totalPayout"] = result.totalPayout;

    // The list of the other kind must be absent: even an empty one would set the line win to 0.
    if (model.cascades)
        reply["cascadingPaylineResults"] = CascadesReply(result);
    else
        reply["paylineResults"] = WinsReply(model, result.window, result.wins);
    if (result.scatter)
        reply["scatterResults"].emplace_array().push_back(
            ScatterReply(model.symbols[result.scatter->symbol], *result.scatter));
    if (result.freeSpins) reply["freeSpinBonusResult"] = FreeSpinsReply(*result.freeSpins, model);
    if (result.outcome)
        for (auto& [name, value] : result.outcome->ResultFor(result.bet / model.LineBets()))
            reply[name] = std::move(value);
    return reply;
}

}  // namespace Services
