#include <algorithm>

#include "tests/services/backend/spins/reader/ClientReader.h"

// Calculates the wins of a picture. The backend follows each line from its first symbol; this code tries each
// symbol on the line instead.
namespace Reading {
namespace {

struct Run {
    Coins pay = 0;
    int multiplier = 1;
    int count = 0;

    Coins Worth() const { return pay * multiplier; }
    Coins WorthOn(const int* cellMultipliers) const {  // a multiplier of 0 means none
        Coins worth = Worth();
        for (int at = 0; at < count; ++at) worth *= std::max(cellMultipliers[at], 1);
        return worth;
    }
};

// The longest run from the first cell that counts as `paying`. For a wild only wilds count, and for mixed
// bars any bar.
Run RunOf(const ReadModel& model, const Face* paying, const Face* const* cells, int length) {
    Run run;
    for (; run.count < length; ++run.count) {
        const Face* cell = cells[run.count];
        if (cell != paying && !cell->isWild && !(paying == &model.mixedBars && cell->isBar)) break;
        if (cell->multiplier > run.multiplier) run.multiplier = cell->multiplier;
    }
    run.pay = paying->pays[run.count];
    for (int at = 0; paying->isWild && at < run.count; ++at)
        run.pay = std::min(run.pay, cells[at]->pays[run.count]);
    return run;
}

// A line that begins with a wild is tried with every symbol, because wilds stand for all of them.
Run BestRun(const ReadModel& model, const Face* const* cells, const int* cellMultipliers) {
    Run best;
    const auto attempt = [&](const Face& paying) {
        const Run run = RunOf(model, &paying, cells, model.reels);
        const Coins worth = run.WorthOn(cellMultipliers), highest = best.WorthOn(cellMultipliers);
        if (run.pay > 0 && (worth > highest || (worth == highest && run.count >= best.count))) best = run;
    };
    attempt(*cells[0]);
    if (cells[0]->isWild)
        for (const Face* symbol : model.ordinary) attempt(*symbol);
    if (cells[0]->isWild || cells[0]->isBar) attempt(model.mixedBars);
    return best;
}

// The runs from both sides of a line. A run over all reels is a single win.
struct LineRuns {
    Run left, right;
};
LineRuns RunsOf(const ReadSpin& spin, const Picture& picture, const Line& line) {
    const ReadModel& model = spin.model;
    const auto from = [&](bool right) {
        const Face* cells[kMostReels];
        int cellMultipliers[kMostReels];
        for (int reel = 0; reel < model.reels; ++reel) {
            const int at = right ? model.reels - 1 - reel : reel;
            cells[at] = picture.at[reel][line.rows[reel]];
            cellMultipliers[at] = spin.cellMultipliers[reel][line.rows[reel]];
        }
        return cells[0]->isWild || cells[0]->isOrdinary ? BestRun(model, cells, cellMultipliers) : Run();
    };
    LineRuns runs{model.fromLeft ? from(false) : Run(), model.fromRight ? from(true) : Run()};
    if (runs.left.count == model.reels || runs.right.count == model.reels)
        (runs.left.Worth() < runs.right.Worth() ? runs.left : runs.right) = {};
    return runs;
}

int WinningLines(const ReadSpin& spin, const Picture& picture) {
    int wins = 0;
    const auto& lines = spin.model.lines;
    for (const Line *line = lines.data(), *end = line + lines.size(); line != end; ++line) {
        const LineRuns runs = RunsOf(spin, picture, *line);
        wins += (runs.left.pay > 0) + (runs.right.pay > 0);
    }
    return wins;
}

// The number of ways that a symbol of the first reel has, and the number of reels that they cross.
std::pair<int, int> WaysOf(const ReadModel& model, const Picture& picture, const Face* paying) {
    int ways = 1, reel = 1;
    for (; reel < model.reels; ++reel) {
        int fitting = 0;
        for (int row = 0; row < model.heights[reel]; ++row)
            fitting += picture.at[reel][row] == paying || picture.at[reel][row]->isWild;
        if (fitting == 0) break;
        ways *= fitting;
    }
    return {paying->isOrdinary && paying->pays[reel] > 0 ? ways : 0, reel};
}

int WinningWays(const ReadModel& model, const Picture& picture) {
    int wins = 0;
    for (int row = 0; row < model.heights[0]; ++row) wins += WaysOf(model, picture, picture.at[0][row]).first;
    return wins;
}

}  // namespace

// Each win has to be visible, and pay what the paytable says. No win may be missing or listed twice.
Coins ReadSpin::CheckWins(const Picture& picture, const json::array& wins) const {
    const bool ways = model.lines.empty();
    std::vector<int> met;
    Coins sum = 0;
    for (const auto& win : wins) {
        const auto& rows = List(win, "payline");
        const auto& names = List(win, "paylineSymbols");
        const int count = int(Number(win, "symbolCount"));
        const bool fromRight = win.at("direction").as_string() == "RightToLeft";
        Expect(std::ssize(rows) == (ways ? count : model.reels) && std::ssize(names) == count, "wrong rows");
        Expect(fromRight ? model.fromRight : model.fromLeft, "a win from the wrong side");

        Line line;
        int key = ways ? 0 : int(Number(win, "paylineIndex"));
        for (int reel = 0; reel < std::ssize(rows); ++reel) {
            line.rows[reel] = int(rows[reel].as_int64());
            if (ways) key = key * kMostRows + line.rows[reel] + 1;
            if (!ways && line.rows[reel] != model.lines.at(key).rows[reel]) Expect(false, "wrong rows");
        }
        met.push_back(key * 2 + fromRight);

        const Face* cells[kMostReels] = {};
        Coins factor = multiplier;
        bool hasWild = false;
        for (int at = 0; at < count; ++at) {
            const int reel = fromRight ? model.reels - 1 - at : at, row = line.rows[reel];
            cells[at] = picture.at[reel][row];
            const char* name = names[at].as_string().c_str();
            if (cells[at]->name != name && !(keepsLandedNames && landed.at[reel][row]->name == name))
                Expect(false, "a winning symbol is not on its cell");
            if (cellMultipliers[reel][row] > 0) factor *= cellMultipliers[reel][row];
            hasWild = hasWild || cells[at]->isWild;
        }
        if (hasWild) factor *= wildMultiplier;
        if (std::find(cells, cells + count, favoured) != cells + count) factor *= favouredMultiplier;

        const LineRuns runs = ways ? LineRuns() : RunsOf(*this, picture, line);
        const Run run = ways ? RunOf(model, cells[0], cells, count) : fromRight ? runs.right : runs.left;
        Expect(
            run.pay > 0 && run.count == count && (!ways || WaysOf(model, picture, cells[0]).second == count),
            "a win is not the best run of its cells");
        const Coins paid = Number(win, "compoundPayout");
        Expect(paid == run.Worth() * factor * LineBet() &&
                   (model.cascades || Number(win, "payout") == run.pay * LineBet()),
               "a win is not worth what the paytable says");
        sum += paid;
    }
    if (met.size() > 1) {
        std::sort(met.data(), met.data() + met.size());
        Expect(std::ranges::adjacent_find(met) == met.end(), "a win is paid twice");
    }
    Expect(std::ssize(wins) == (ways ? WinningWays(model, picture) : WinningLines(*this, picture)),
           "the window has other wins than are paid");
    return sum;
}

}  // namespace Reading
