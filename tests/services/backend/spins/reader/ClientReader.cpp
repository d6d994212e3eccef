/*
 * Replays the reply to a spin from its stops and checks it against the reply's own numbers. `Book`
 * lands the strips, lets the matching parts change the visible symbols, works out lines or
 * cascades and scatters, adds what the parts book, and compares the sum with "totalPayout". The
 * state of a spin travels in one `ReadSpin`, which the parts read and change. A failed check is
 * noted in `_faults` and reading goes on, but an unknown model or stops that cannot land end it
 * with 0 coins.
 */
#include "tests/services/backend/spins/reader/ClientReader.h"

#include <algorithm>
#include <deque>

namespace Reading {
namespace {

// Static objects register the parts from several source files, whose order of initialisation is
// not fixed, so the list is created on first use. A deque keeps its elements in place when it
// grows, and pointers to them stay valid.
std::deque<Part>& AllParts() {
    static std::deque<Part> parts;
    return parts;
}

// The parts that read each member. Members without parts are read by the reader itself.
const std::vector<const Part*>* PartsOfMember(std::string_view member) {
    static const auto known = [] {
        // Built at the first lookup and not again, so a part that is registered later is not found
        // by its member.
        std::unordered_map<std::string_view, std::vector<const Part*>> members;
        // An empty list marks a member as known, while null means that nothing reads it, which
        // `PartsOf` reports as a fault.
        for (const char* own : {"mathModelId", "reelSetName", "reelWindow", "initialReelStops", "totalPayout",
                                "paylineResults", "cascadingPaylineResults", "scatterResults"})
            members[own];
        for (const Part& part : AllParts()) members[part.member].push_back(&part);
        return members;
    }();
    const auto found = known.find(member);
    return found == known.end() ? nullptr : &found->second;
}

bool Shows(const ReadModel& model, const Picture& picture, const json::value& names) {
    for (int reel = 0; reel < model.reels; ++reel) {
        const json::value* name = names.at(reel).as_array().data();
        if (std::ssize(names.at(reel).as_array()) != model.heights[reel]) return false;
        for (int row = 0; row < model.heights[reel]; ++row)
            if (std::strcmp(name[row].as_string().c_str(), picture.at[reel][row]->name.c_str()) != 0)
                return false;
    }
    return true;
}

// The strips of a spin, and for each of them the entry in the top row.
struct Reels {
    const ReadModel::Strips* strips = nullptr;
    int tops[kMostReels] = {};
};

bool Land(ReadSpin& spin, Reels& reels) {
    const auto set = spin.model.reelSets.find(std::string_view(spin["reelSetName"].as_string()));
    const auto& stops = List(spin.reply, "initialReelStops");
    if (set == spin.model.reelSets.end() || std::ssize(stops) != spin.model.reels) return false;
    reels.strips = &set->second;
    for (int reel = 0; reel < spin.model.reels; ++reel) {
        const Face* const* strip = set->second[reel].data();
        const int length = int(set->second[reel].size());
        // The stop is the strip entry in the top row, and the rows below wrap round: on a strip of
        // 5 with stop 4, three rows show entries 4, 0 and 1.
        const int top = reels.tops[reel] = int(stops[reel].as_int64());
        if (top < 0 || top >= length) return false;
        for (int row = 0; row < spin.model.heights[reel]; ++row)
            spin.landed.at[reel][row] = strip[(top + row) % length];
    }
    spin.shown = spin.landed;
    return true;
}

// Removes symbols, lets others fall and refills the reels as the client does, and compares the result with
// the next window.
Coins BookCascades(ReadSpin& spin, Reels& reels, const std::vector<const Part*>& parts) {
    Coins booked = 0;
    for (const auto& step : List(spin.reply, "cascadingPaylineResults")) {
        const auto& wins = List(step, "paylineResults");
        // The wins are checked while the window is still full, because `CheckWins` looks into the
        // cells that are emptied below.
        const Coins won = spin.CheckWins(spin.shown, wins);
        spin.Expect(won > 0 && won == Sum(wins, "payout") && won == Number(step, "totalPayout"),
                    "a step without its wins");
        booked += won;

        for (const auto& win : wins)
            for (int reel = 0; reel < Number(win, "symbolCount"); ++reel)
                spin.shown.at[reel][win.at("payline").at(reel).as_int64()] = nullptr;
        for (const Part* part : parts)
            if (part->clear) part->clear(spin);
        for (int reel = 0; reel < spin.model.reels; ++reel) {
            const auto& strip = (*reels.strips)[reel];
            const Face** rows = spin.shown.at[reel];
            for (int row = 0; row < spin.model.heights[reel]; ++row) {
                if (rows[row]) continue;
                // Moves the symbols above the gap down by one and puts the strip entry before the
                // old top into row 0. With A, gap, C and top 0 on a strip of 10, the rows become
                // entry 9, A, C. Going from top to bottom keeps the rows above each gap filled.
                std::copy_backward(rows, rows + row, rows + row + 1);
                reels.tops[reel] = (reels.tops[reel] + int(strip.size()) - 1) % int(strip.size());
                rows[0] = strip[reels.tops[reel]];
            }
        }
        spin.Expect(Shows(spin.model, spin.shown, step.at("subsequentReelWindow")),
                    "the reels refill otherwise");
    }
    spin.CheckWins(spin.shown, {});  // no win may be left unpaid
    return booked;
}

Coins BookScatter(const ReadSpin& spin) {
    const auto& entries = List(spin.reply, "scatterResults");
    if (entries.empty()) return 0;
    spin.Expect(!spin.model.cascades, "cascading reels never finish presenting a scatter");
    const auto& entry = entries[0];
    const Face* scatter = spin.model.Symbol(entry.at("symbolName"));
    int shown = 0;
    // Unused cells are counted over as well, but they are null, and `Symbol` never returns null.
    for (const auto& rows : spin.shown.at) shown += int(std::ranges::count(rows, scatter));
    const auto* record = spin.model.Evaluation("ScatterEvaluation");
    // Without a scatter evaluation the factor is 0, so the payout must be 0 too. With a pay of 5,
    // a record multiplier of 2, a run multiplier of 3 and a line bet of 1, the payout must be 30.
    const Coins multiplier =
        record ? std::max<Coins>(1, Number(*record, "multiplier")) * (spin.run ? spin.multiplier : 1) : 0;
    spin.Expect(entries.size() == 1 && shown > 0, "one scatter win, with a scatter to show");
    spin.Expect(Number(entry, "symbolCount") == shown, "wrong number of scatters");
    spin.Expect(Number(entry, "payout") == scatter->pays[shown] * multiplier * spin.LineBet(),
                "wrong scatter pay");
    spin.Expect(Number(entry, "compoundPayout") == Number(entry, "payout"),
                "the base game books the plain payout");
    return Number(entry, "payout");
}

}  // namespace

AddPart::AddPart(Part part) { AllParts().push_back(std::move(part)); }

void ReadSpin::Expect(bool holds, std::string_view fault) const {
    if (!holds) reader.Expect(holds, fault);
}

void ReadSpin::FillReel(int reel, const Face* face) {
    std::fill_n(shown.at[reel], model.heights[reel], face);
}

ClientReader::ClientReader(const std::vector<json::object>& models) {
    for (const auto& model : models) {
        // The model is moved into the map after its strips were linked to its faces. The pointers
        // survive, because moving a `std::map` keeps its nodes; a copy would still point into the
        // old model.
        Known& known = _models.emplace(model.at("id").as_string(), Known{ReadModel(model)}).first->second;
        for (const Part& part : AllParts())
            if (!part.evaluation.empty() && known.model.Evaluation(part.evaluation))
                known.parts.push_back(&part);
    }
}

Coins ClientReader::Book(const json::value& reply, Coins bet, const ReadRun* run) {
    const Known* known = ModelOf(reply);
    Expect(known, "unknown model");
    if (!known) return 0;
    ReadSpin spin{*this, reply, known->model, bet, run};
    Reels reels;
    if (!Land(spin, reels)) {
        Expect(false, "unknown reel set, or bad stops");
        return 0;
    }
    Expect(Shows(spin.model, spin.landed, spin["reelWindow"]), "the reels land on another window");

    const Parts parts = PartsOf(reply, *known, run);
    // Set before the `show` functions run, so that a part can still change it for this spin.
    if (run) spin.multiplier = run->multiplier;
    for (const Part* part : parts)
        if (part->show) part->show(spin);

    Expect(spin.Has("cascadingPaylineResults") == spin.model.cascades,
           "even no cascades set the line win to 0");
    spin.linesWin = spin.model.cascades ? BookCascades(spin, reels, parts)
                                        : spin.CheckWins(spin.shown, List(reply, "paylineResults"));
    Coins booked = spin.linesWin + BookScatter(spin);
    for (const Part* part : parts)
        if (part->book) booked += part->book(spin);
    // Parts may raise `besideTotal` up to this point: if 50 coins are booked and 20 of them are
    // beside the total, "totalPayout" must be 30.
    Expect(spin["totalPayout"].as_int64() == booked - spin.besideTotal,
           "the total payout differs from what is booked");
    return booked;
}

// The window of this reply is never shown, so only its members are read.
Coins ClientReader::BookChoice(const json::value& reply, Coins bet, int index) {
    const Known* known = ModelOf(reply);
    Expect(known, "unknown model");
    if (!known) return 0;
    _chosenIndex = index;
    ReadSpin spin{*this, reply, known->model, bet, nullptr};
    Coins booked = 0;
    // Parts run in the order of the members here, not by their `order`, and a part without a
    // member in the reply is not called.
    for (const auto& member : reply.as_object())
        if (const auto* parts = PartsOfMember(member.key()))
            for (const Part* part : *parts) booked += part->book ? part->book(spin) : 0;
    Expect(Number(reply, "totalPayout") == booked, "the total payout differs from what is booked");
    _chosenIndex = -1;
    return booked;
}

ReadRun ClientReader::FreeSpinsOf(ReadSpin& spin, Coins multiplier) {
    ReadRun run{multiplier};
    // The model has to be known, as it is for a spin made by `Book` or `BookChoice`. Adding parts
    // to the new run does not disturb the pointers into the parts of the current one.
    for (const Part* part : PartsOf(spin.reply, *ModelOf(spin.reply), spin.run))
        if (part->joinFreeSpins) part->joinFreeSpins(spin, run);
    return run;
}

void ClientReader::Expect(bool holds, std::string_view fault) {
    if (!holds) _faults.emplace(fault);
}

ClientReader::Parts ClientReader::PartsOf(const json::value& reply, const Known& known, const ReadRun* run) {
    Parts parts;
    const auto add = [&](const Part* part) {
        // A part that is found by both its member and its evaluation is added once. `upper_bound`
        // puts it behind those of equal order, so the run's parts, added first, lead: a new 0
        // among 0, 0, 5 becomes the third.
        if (std::ranges::count(parts, part) == 0)
            parts.insert(std::ranges::upper_bound(parts, part->order, {}, &Part::order), part);
    };
    if (run)
        for (const Part& part : run->parts) add(&part);
    for (const auto& member : reply.as_object()) {
        const auto* own = PartsOfMember(member.key());
        if (!own) Expect(false, "no part reads " + std::string(member.key()));
        if (own && !own->empty()) std::ranges::for_each(*own, add);
    }
    for (const Part* part : known.parts) add(part);
    return parts;
}

const ClientReader::Known* ClientReader::ModelOf(const json::value& reply) const {
    const auto found = _models.find(std::string_view(reply.at("mathModelId").as_string()));
    return found == _models.end() ? nullptr : &found->second;
}

}  // namespace Reading
