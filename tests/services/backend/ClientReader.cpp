/*
 * Replays a spin result from the machine models as a client would, and notes where the two
 * disagree. Book takes the base spin through CheckSpin, which lands the reels, recomputes the wins
 * from the paytable and follows any cascades; the free spins then go through the same check. The
 * window, reel tops and strips found by Land are what the later steps work on. Disagreements are
 * gathered as faults and the replay goes on where it can, whereas JSON of an unexpected shape
 * throws.
 */
#include "tests/services/backend/ClientReader.h"

#include <algorithm>
#include <set>

namespace Services {
namespace {

namespace json = boost::json;

// An absent member counts as 0; a present one must hold a whole number, or to_number throws.
std::int64_t Number(const json::object& object, const char* name) {
    const auto* value = object.if_contains(name);
    return value ? value->to_number<std::int64_t>() : 0;
}

std::string Text(const json::value& value) { return std::string(value.as_string()); }

// The list of that name; an absent one counts as empty.
const json::array& List(const json::object& object, const char* name) {
    // Static, because the caller gets a reference that must outlive the call.
    static const json::array empty;
    const auto* value = object.if_contains(name);
    return value ? value->as_array() : empty;
}

std::int64_t Sum(const json::array& list, const char* member) {
    std::int64_t sum = 0;
    for (const auto& entry : list) sum += Number(entry.as_object(), member);
    return sum;
}

}  // namespace

ClientReader::ClientReader(const std::vector<json::object>& models) {
    for (const auto& model : models) _models[Text(model.at("id"))].source = model;
}

// Finds the first evaluation of the type. Without one the caller gets an empty object, whose
// members then read as 0 or as empty lists.
const json::object& ClientReader::Model::Evaluation(const char* type) const {
    static const json::object none;
    for (const auto& evaluation : List(source, "evaluations"))
        if (evaluation.at("$type") == type) return evaluation.as_object();
    return none;
}

const json::object& ClientReader::Model::Detail(const std::string& symbol) const {
    return source.at("symbolDetails").at(symbol).as_object();
}

const json::array& ClientReader::Model::Lines() const {
    return List(Evaluation(Has("PaylineEvaluation") ? "PaylineEvaluation" : "CascadingPaylineEvaluation"),
                "paylines");
}

bool ClientReader::Model::IsWild(const std::string& symbol) const {
    return Detail(symbol).at("symbolType") == "wild";
}

// The paytable is keyed by the count as text, so three symbols are looked up under "3"; a count
// that is not listed pays 0.
std::int64_t ClientReader::Model::Pay(const std::string& symbol, int count) const {
    const auto* pays = Detail(symbol).if_contains("symbolCountValues");
    return pays ? Number(pays->as_object(), std::to_string(count).c_str()) : 0;
}

// Tries every default and wild symbol as the one that pays, and counts how far it runs from the
// first cell with wilds standing in. The highest multiplier within the run applies once. With the
// cells W A A B, a wild W of multiplier 2 and a pay of 10 for three A, the candidate A gives 10 *
// 2 = 20 over 3 cells. Pairs compare by pay and then by length, so of equal pays the longer run
// wins.
std::pair<std::int64_t, std::size_t> ClientReader::Model::BestRun(
    const std::vector<std::string>& cells) const {
    std::pair<std::int64_t, std::size_t> best;
    for (const auto& [key, detail] : source.at("symbolDetails").as_object()) {
        const std::string name = key;
        if (detail.at("symbolType") != "default" && !IsWild(name)) continue;
        std::int64_t factor = 1;
        std::size_t count = 0;
        for (; count < cells.size() && (cells[count] == name || IsWild(cells[count])); ++count)
            factor = std::max(factor, Number(Detail(cells[count]), "multiplier"));
        best = std::max(best, {Pay(name, int(count)) * factor, count});
    }
    return best;
}

// Integer division: a bet of 100 over 20 lines is 5 a line. An all-ways model has its divisor in
// betInterval instead.
std::int64_t ClientReader::LineBet(const Model& model, std::int64_t bet) {
    const auto& ways = model.Evaluation("AllWaysEvaluation");
    return bet / (ways.empty() ? std::int64_t(model.Lines().size()) : Number(ways, "betInterval"));
}

void ClientReader::Expect(bool holds, const std::string& what) {
    if (!holds) _faults.push_back(what);
}

std::int64_t ClientReader::Book(const json::object& result, std::int64_t bet) {
    const std::int64_t ownWin = CheckSpin(result, bet, 1);
    // The presence of the member decides, even if its list is empty, and the base spin settles it
    // for the free spins too.
    const bool cascades = result.contains("cascadingPaylineResults");
    const auto* bonus = result.if_contains("freeSpinBonusResult");
    const std::int64_t booked = ownWin + (bonus ? BookFreeSpins(bonus->as_object(), bet, cascades) : 0);
    Expect(Number(result, "totalPayout") == booked, "the total payout differs from what is booked");
    return booked;
}

// The bonus plays entry after entry and never asks whether there is one.
std::int64_t ClientReader::BookFreeSpins(const json::object& bonus, std::int64_t bet, bool cascades) {
    Expect(bonus.contains("multiplier"), "the begin dialog reads the multiplier");
    const auto& spins = List(bonus, "spinResults");
    std::int64_t total = Number(bonus, "spinsAwarded");
    std::int64_t booked = 0;
    // The total grows inside the loop when a spin retriggers: 10 spins awarded and 5 more on the
    // way call for 15 results.
    for (std::int64_t played = 0; played < total; ++played) {
        if (played >= std::int64_t(spins.size())) {
            Expect(false, "fewer results than free spins");
            return booked;
        }
        const auto& spin = spins[played].as_object();
        Expect(List(spin, "scatterResults").empty(), "a scatter win hides the line wins of its free spin");
        const std::int64_t win = CheckSpin(spin, bet, int(Number(bonus, "multiplier")));
        Expect(Number(spin, "totalPayout") == win, "a free spin's total differs from its wins");
        booked += cascades ? Sum(List(spin, "cascadingPaylineResults"), "totalPayout")
                           : Number(spin, "totalPayout");

        const auto* retrigger = spin.if_contains("freeSpinBonusResult");
        if (!retrigger) continue;
        Expect(retrigger->as_object().contains("retrigger"),
               "a nested result without retrigger holds the bonus");
        Expect(!cascades || !List(spin, "cascadingPaylineResults").empty(), "a retrigger needs a cascade");
        total += Number(retrigger->as_object(), "spinsAwarded");
    }
    // The loop has already returned if results ran short, so a difference here means a surplus.
    Expect(total == std::int64_t(spins.size()), "more results than free spins");
    return booked;
}

// Rebuilds the visible symbols from the reel stops. The window is indexed by reel and then by row,
// and tops keeps the strip position of each reel's top row, from which cascades refill. Null means
// that the result cannot be replayed; the output arguments may then be partly filled. The caller
// must pass strips as null, since the search for the reel set runs only while it is unset.
const ClientReader::Model* ClientReader::Land(const json::object& result, Window& window,
                                              std::vector<int>& tops, const json::array*& strips) {
    const auto found = _models.find(Text(result.at("mathModelId")));
    if (found == _models.end()) return nullptr;
    const Model& model = found->second;
    for (const auto& set : List(model.source, "reelSets"))
        if (!strips && set.at("name") == result.at("reelSetName")) strips = &set.at("reelStrips").as_array();
    const auto& stops = List(result, "initialReelStops");
    const auto& heights = List(model.source, "reelWindowHeights");
    if (!strips || stops.size() != strips->size()) return nullptr;

    for (std::size_t reel = 0; reel < strips->size(); ++reel) {
        const auto& strip = strips->at(reel).as_array();
        tops.push_back(int(stops[reel].to_number<int>()));
        if (tops.back() < 0 || tops.back() >= int(strip.size())) return nullptr;
        auto& rows = window.emplace_back();
        // The strip is a ring: on one of 30 symbols, stop 29 shows the positions 29, 0 and 1 in
        // three rows.
        for (int row = 0; row < heights[reel].to_number<int>(); ++row)
            rows.push_back(Text(strip[(tops.back() + row) % strip.size()]));
    }
    return &model;
}

// What the spin adds to the wallet or to the bonus, without its own free spins.
std::int64_t ClientReader::CheckSpin(const json::object& result, std::int64_t bet, int multiplier) {
    Window window;
    std::vector<int> tops;
    const json::array* strips = nullptr;
    const Model* model = Land(result, window, tops, strips);
    Expect(model, "unknown model or reel set, or bad stops");
    if (!model) return 0;
    Expect(result.contains("totalPayout"), "the total payout is missing");
    Expect(json::value_from(window) == result.at("reelWindow"), "the reels land on another window");

    const auto& scatters = List(result, "scatterResults");
    // Cascading results carry their wins in steps, so they return here and skip the payline check
    // below.
    if (result.contains("cascadingPaylineResults")) {
        Expect(scatters.empty(), "cascading reels never finish presenting a scatter");
        return CheckCascades(*model, result, window, tops, *strips, bet, multiplier);
    }

    const auto& wins = List(result, "paylineResults");
    CheckWins(*model, window, wins, "compoundPayout", bet, multiplier);
    if (scatters.empty()) return Sum(wins, "compoundPayout");

    const auto& scatter = scatters[0].as_object();
    const auto name = Text(scatter.at("symbolName"));
    std::int64_t shown = 0;
    for (const auto& rows : window) shown += std::ranges::count(rows, name);
    Expect(scatters.size() == 1 && shown > 0, "one scatter win, with a scatter to show");
    Expect(Number(scatter, "symbolCount") == shown, "wrong number of scatters");
    Expect(Number(scatter, "payout") == model->Pay(name, int(shown)) * LineBet(*model, bet),
           "wrong scatter pay");
    Expect(Number(scatter, "compoundPayout") == Number(scatter, "payout"),
           "the base game books the plain payout");
    return Sum(wins, "compoundPayout") + Number(scatter, "payout");
}

// Every win must be there to see, and together they must be worth what the paytable says.
void ClientReader::CheckWins(const Model& model, const Window& window, const json::array& wins,
                             const char* payout, std::int64_t bet, int multiplier) {
    const bool ways = model.Has("AllWaysEvaluation");
    const auto& lines = model.Lines();
    for (const auto& entry : wins) {
        const auto& win = entry.as_object();
        const auto& rows = List(win, "payline");
        const auto& symbols = List(win, "paylineSymbols");
        const std::size_t count = std::size_t(Number(win, "symbolCount"));
        // An all-ways win lists one row per symbol it counts; a line win repeats the whole payline
        // of its index.
        Expect(ways ? rows.size() == count : rows == lines.at(std::size_t(Number(win, "paylineIndex"))),
               "wrong rows");
        std::set<std::string> paying;
        for (std::size_t at = 0; at < count; ++at) {
            // A win from the right starts at the last reel, so with five reels its first symbol
            // lies on reel 4. Symbols are listed in winning order, rows by reel.
            const std::size_t reel = win.at("direction") == "RightToLeft" ? window.size() - 1 - at : at;
            const auto& name = window[reel].at(rows[reel].to_number<std::size_t>());
            Expect(Text(symbols.at(at)) == name, "a winning symbol is not on its cell");
            if (!model.IsWild(name)) paying.insert(name);
        }
        // None is fine too, for a win made of wilds alone.
        Expect(paying.size() <= 1, "a win of several symbols");
    }

    std::int64_t expected = 0;
    if (ways) {
        // The set keeps a symbol that shows twice on the first reel from being evaluated twice.
        // Fitting cells multiply, so 2, 1 and 3 on the first three reels make 6 combinations of
        // count 3, and the first reel without any ends the run.
        for (const auto& name : std::set<std::string>(window[0].begin(), window[0].end())) {
            std::int64_t combinations = 1;
            int count = 0;
            for (const auto& rows : window) {
                const auto fitting = std::ranges::count_if(
                    rows, [&](auto& cell) { return cell == name || model.IsWild(cell); });
                if (fitting == 0) break;
                combinations *= fitting;
                ++count;
            }
            if (model.Detail(name).at("symbolType") == "default")
                expected += combinations * model.Pay(name, count) * LineBet(model, bet) * multiplier;
        }
    } else {
        // A model with only cascading lines gets an empty list here and so pays from the left
        // alone.
        const auto& directions = List(model.Evaluation("PaylineEvaluation"), "directions");
        const bool paysBothWays = std::ranges::count(directions, json::value("RightToLeft")) > 0;
        for (const auto& line : lines) {
            std::vector<std::string> cells;
            for (std::size_t reel = 0; reel < window.size(); ++reel)
                cells.push_back(window[reel][line.at(reel).to_number<std::size_t>()]);
            auto [pay, count] = model.BestRun(cells);
            std::ranges::reverse(cells);
            // A run over the whole line would be found again from the other end, so it is paid
            // once.
            if (paysBothWays && count < cells.size()) pay += model.BestRun(cells).first;
            expected += pay * LineBet(model, bet) * multiplier;
        }
    }
    Expect(Sum(wins, payout) == expected, "the wins are not worth what the paytable says");
}

// Destroys, drops and refills as the cascading reels do, and compares with the next window.
std::int64_t ClientReader::CheckCascades(const Model& model, const json::object& result, Window window,
                                         std::vector<int> tops, const json::array& strips, std::int64_t bet,
                                         int multiplier) {
    std::int64_t booked = 0;
    for (const auto& entry : List(result, "cascadingPaylineResults")) {
        const auto& step = entry.as_object();
        const auto& wins = List(step, "paylineResults");
        CheckWins(model, window, wins, "payout", bet, multiplier);
        Expect(!wins.empty() && Sum(wins, "payout") == Number(step, "totalPayout"),
               "a step without its wins");
        booked += Sum(wins, "payout");

        // An empty name marks a destroyed cell, so a cell shared by two wins is still replaced
        // once.
        for (const auto& win : wins)
            for (int reel = 0; reel < Number(win.as_object(), "symbolCount"); ++reel)
                window[reel][win.at("payline").at(reel).to_number<std::size_t>()].clear();
        for (std::size_t reel = 0; reel < window.size(); ++reel) {
            auto& rows = window[reel];
            const auto& strip = strips[reel].as_array();
            // Counted before the erase below, which lets the remaining symbols drop and loses the
            // number of gaps.
            const auto empty = std::size_t(std::ranges::count(rows, std::string()));
            std::erase(rows, std::string());
            for (std::size_t added = 0; added < empty; ++added) {
                // Refills come from above the top row, backwards and round the end of the strip.
                // With 30 symbols, a top of 0 and two gaps, position 29 and then 28 are put on
                // top.
                tops[reel] = tops[reel] == 0 ? int(strip.size()) - 1 : tops[reel] - 1;
                rows.insert(rows.begin(), Text(strip[tops[reel]]));
            }
        }
        Expect(json::value_from(window) == step.at("subsequentReelWindow"), "the reels refill otherwise");
    }
    CheckWins(model, window, {}, "payout", bet, multiplier);  // nothing may be left to pay
    return booked;
}

}  // namespace Services
