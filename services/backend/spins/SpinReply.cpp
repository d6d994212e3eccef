/*
 * Turns a finished SpinResult into the JSON that the client reads. SpinReply writes the reels, the
 * wins and the replaced symbols, and then lets the records of the rules add to the reply or change
 * it. Those records can use the public helpers for their own parts, such as the spins of a run.
 * Symbols are written by name, looked up in the model of the spin.
 */
#include "services/backend/spins/SpinReply.h"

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

// The wins of a step lie on the window before it, and `after` is what the next step starts from.
// So the first step is read on `spin.window`, the second on the first step's `after`, and so on.
array CascadesReply(const SpinResult& spin) {
    array steps;
    const Window* window = &spin.window;
    for (const auto& step : spin.cascades) {
        steps.push_back({{"paylineResults", WinsReply(*spin.model, *window, step.wins)},
                         {"subsequentReelWindow", WindowReply(*spin.model, step.after)},
                         {"totalPayout", PayoutOf(step.wins)}});
        window = &step.after;
    }
    return steps;
}

// A scatter win has a single payout, so both members get the same amount.
object ScatterReply(const SymbolDetail& symbol, const ScatterWin& win) {
    return {{"symbolName", symbol.name},
            {"symbolType", symbol.type},
            {"symbolCount", win.count},
            {"payout", win.payout},
            {"compoundPayout", win.payout}};
}

}  // namespace

object SpinReply(const SpinResult& spin) {
    const auto& model = *spin.model;
    object reply;
    reply.reserve(10);
    reply["mathModelId"] = model.id;
    reply["reelSetName"] = spin.reelSet->name;
    // The symbols as the reels stopped. The wins below are named from `spin.window`, which rules
    // may have changed since.
    reply["reelWindow"] = WindowReply(model, spin.landed);
    // Stops have room for the most reels a machine can have; only those of this model are sent.
    reply["initialReelStops"] = array(spin.stops.begin(), spin.stops.begin() + model.Reels());
    reply["totalPayout"] = spin.totalPayout;

    // Only one of the two lists may be present. Even an empty second list would make the client set the line
    // win to 0.
    if (model.cascades)
        reply["cascadingPaylineResults"] = CascadesReply(spin);
    else
        reply["paylineResults"] = WinsReply(model, spin.window, spin.wins);
    if (spin.scatter)
        reply["scatterResults"].emplace_array().push_back(
            ScatterReply(model.symbols[spin.scatter->symbol], *spin.scatter));
    if (!spin.replaced.IsEmpty())
        reply["reelWindowReplacementResults"] = ReplacementsReply(model, spin.window, spin.replaced);
    // Must come last, because records may change members that are written above.
    spin.records.Write(spin, reply);
    return reply;
}

// SpinReply does not write `spin.runs` by itself; a record that wants them in the reply can call
// this.
array SpinsReply(const SpinRun& run) {
    array spins;
    spins.reserve(run.spins.Size());
    for (const auto& spin : run.spins) spins.push_back(SpinReply(spin));
    return spins;
}

array WinsReply(const MathModel& model, const Window& window, const std::vector<PaylineWin>& wins) {
    array reply;
    reply.reserve(wins.size());
    for (const auto& win : wins) {
        // A way ends with its last winning symbol; a line goes on to the last reel. Only winning symbols are
        // named.
        const int length = model.betInterval ? win.count : model.Reels();
        array rows(win.rows.begin(), win.rows.begin() + length);
        array symbols;
        for (int at = 0; at < win.count; ++at) {
            // `rows` is indexed by reel, while `at` counts from the side where the win starts. On
            // 5 reels, a win of 3 from the right names the symbols of reels 4, 3 and 2, in this
            // order.
            const int reel = win.fromRight ? model.Reels() - 1 - at : at;
            symbols.emplace_back(model.symbols[window[reel][win.rows[reel]]].name);
        }
        reply.push_back({{"symbolCount", win.count},
                         {"payline", std::move(rows)},
                         {"paylineIndex", win.index},
                         // In cascades the client adds up this member, so it has to include the multipliers.
                         {"payout", model.cascades ? win.compoundPayout : win.payout},
                         {"compoundPayout", win.compoundPayout},
                         {"paylineSymbols", std::move(symbols)},
                         {"direction", win.fromRight ? "RightToLeft" : "LeftToRight"}});
    }
    return reply;
}

// Cells 0 and 2 of reel 1 give an object with the keys "0" and "2" in the second entry, and null
// in the others. The names are those in `window`, so it must already have the new symbols.
array ReplacementsReply(const MathModel& model, const Window& window, CellSet cells) {
    array reels(model.Reels());
    for (const auto [reel, row] : cells) {
        // Entries start as null, and the first cell of a reel makes its object.
        auto& rows = reels[reel].is_null() ? reels[reel].emplace_object() : reels[reel].get_object();
        rows[std::to_string(row)] = model.symbols[window[reel][row]].name;
    }
    array results;
    results.emplace_back(object()).get_object()["replacements"] = std::move(reels);
    return results;
}

object PositionReply(Cell cell) { return {{"x", cell.reel}, {"y", cell.row}}; }

}  // namespace Services
