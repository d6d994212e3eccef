/*
 * Plays a bonus in which the cells of the window hold prizes that pay once a cell has melted.
 * Trigger counts the marks of a spin and either wins the bonus with that count or just places the
 * marks. PlayBonus places them as well, draws the prizes and plays rounds of flames until the
 * rounds are over or the whole window has melted. Both ways fill one FlamesRecord, from which
 * Write makes the reply. Marks prescribed by the play take the place of drawn ones, for the count
 * and for the positions.
 */
#include <cmath>
#include <span>

#include "services/backend/spins/Rule.h"
#include "services/backend/spins/SpinReply.h"

namespace Services {
namespace {

// Sizes the array of rounds in the record, so the constructor refuses a setup with more.
constexpr int kMostFlameRounds = 12;

boost::json::array FlameCellsReply(CellSet cells) {
    boost::json::array positions;
    for (const Cell cell : cells) positions.push_back(PositionReply(cell));
    return positions;
}

struct FlamesRecord : RuleRecord {
    struct Round {
        // The cells that changed in this round, not those changed so far.
        CellSet thawed, melted;
    };
    CellSet marks;
    int rounds = 0;  // 0 if there are too few marks for a game
    std::array<Round, kMostFlameRounds> lit{};
    ByCell<Coins> prizes{};
    Coins payout = 0;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        auto& result = reply["flameBonusResult"].emplace_object();
        result["flameMarkPositions"] = FlameCellsReply(marks);
        result["totalPayout"] = payout;
        // Marks without a game have neither iterations nor prizes to show.
        if (rounds == 0) return;
        auto& iterations = result["bonusIterations"].emplace_array();
        for (const Round& round : std::span(lit).first(rounds))
            iterations.push_back({{"flamePositions", FlameCellsReply(round.thawed)},
                                  {"meltPositions", FlameCellsReply(round.melted)}});
        auto& reels = result["reelWindowPayoutsFinal"].emplace_array();
        for (int reel = 0; reel < spin.model->Reels(); ++reel)
            reels.push_back(
                boost::json::array(prizes[reel].begin(), prizes[reel].begin() + spin.model->heights[reel]));
    }
};

// The binomial chance. The loop builds the number of ways factor by factor: for 2 of 5 it goes 1,
// 5, 10, and with a chance of 0.5 the result is 10 * 0.25 * 0.125 = 0.3125.
double ChanceOfExactly(int times, int tries, double each) {
    double ways = 1;
    for (int time = 0; time < times; ++time) ways = ways * (tries - time) / (time + 1);
    return ways * std::pow(each, times) * std::pow(1 - each, tries - times);
}

// Cells may carry marks, and enough of them start a game. There each cell holds a prize in line bets, frozen
// in ice. A mark or a first flame thaws it, a second flame melts it, and melted cells pay. The kind is the
// number of marks.
class FlamesRule : public Rule {
public:
    explicit FlamesRule(const RuleSetup& setup)
        : _model(setup.model),
          _mark(setup["flameMarkChance"]),
          _flame(setup["flameChance"]),
          _prizes(WeightedNumbers(setup["weightedFixedPay"])),
          _fewest(setup.Number("flameMarkTriggerCount")),
          _rounds(setup.Number("flameBonusSpins")) {
        for (int reel = 0; reel < _model.Reels(); ++reel)
            for (const Cell cell : _model.WholeReel(reel)) _cells.push_back(cell);
        Require(_fewest > 0 && _rounds > 0 && _rounds <= kMostFlameRounds,
                "it needs marks, and a few rounds");
        Require(std::ranges::min(_prizes.Values()) > 0, "a prize of nothing");
    }

    void Trigger(SpinResult& spin, Play& play) const override {
        const auto forced = ForcedMarks(spin, play);
        // Drawn marks are merely counted here, and PlaceMarks picks their cells later. As the
        // chance is the same for each cell, any cells are equally likely for a given count, so
        // nothing is lost by this.
        int count = forced ? forced->Count() : 0;
        for (std::size_t cell = 0; !forced && cell < _cells.size(); ++cell)
            count += _mark.Happens(play.chance);
        play.Note(spin, "Marks", count);
        // Too few marks start no game but still get a record, so that the reply shows them.
        if (count >= _fewest)
            spin.WinBonus(*this, count);
        else if (count > 0)
            PlaceMarks(spin, count, play);
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        FlamesRecord& game = PlaceMarks(spin, count, play);
        for (const Cell cell : _cells)
            game.prizes[cell.reel][cell.row] = _prizes.Draw(play.chance) * spin.LineBet();

        // Marked cells count as thawed from the start, so one flame is enough to melt them.
        CellSet thawed = game.marks, melted;
        while (game.rounds < _rounds && melted.Count() < std::ssize(_cells)) {
            auto& round = game.lit[game.rounds++];
            // A cell without a mark that is hit in rounds 1 and 3 thaws in round 1 and melts in
            // round 3. Melted cells draw no more.
            for (const Cell cell : _cells)
                if (!melted.Has(cell) && _flame.Happens(play.chance))
                    (thawed.Has(cell) ? round.melted : round.thawed).Add(cell);
            thawed.Add(round.thawed);
            melted.Add(round.melted);
        }
        for (const Cell cell : melted) game.payout += game.prizes[cell.reel][cell.row];
        spin.Pay(game.payout);
        play.Note(spin, "Melted", melted.Count());
    }

    std::string_view Name() const override { return "Flame"; }
    double HighestPrize() const override {
        return std::ranges::max(_prizes.Values()) / double(_model.LineBets());
    }
    // A marked cell pays if at least one flame hits it, another cell if at least two do. With 3
    // rounds and a chance of 0.5, once is 1 - 0.125 = 0.875 and twice is 0.875 - 0.375 = 0.5.
    std::optional<double> Worth(int count) const override {
        const double once = 1 - ChanceOfExactly(0, _rounds, _flame.Share());
        const double twice = once - ChanceOfExactly(1, _rounds, _flame.Share());
        return (count * once + (int(_cells.size()) - count) * twice) * _prizes.Mean() / _model.LineBets();
    }
    // The index is the number of marks. Counts below the fewest stay at 0 because they win no
    // game.
    std::optional<std::vector<double>> Chances(const ReelSet&) const override {
        std::vector<double> chances(_cells.size() + 1);
        for (int count = _fewest; count < std::ssize(chances); ++count)
            chances[count] = ChanceOfExactly(count, int(_cells.size()), _mark.Share());
        return chances;
    }

private:
    // Forced marks already make up the count, so nothing is drawn for them. Otherwise a cell drawn
    // again does not raise the count and the loop draws once more. It ends because the count is at
    // most the number of cells.
    FlamesRecord& PlaceMarks(SpinResult& spin, int count, Play& play) const {
        auto& record = spin.records.Keep<FlamesRecord>();
        record.marks = ForcedMarks(spin, play).value_or(CellSet());
        while (record.marks.Count() < count) record.marks.Add(_cells[play.chance.Below(int(_cells.size()))]);
        return record;
    }

    // Only a spin outside of a run takes forced marks. Trigger and PlaceMarks both ask here, so
    // they agree on the count.
    std::optional<CellSet> ForcedMarks(const SpinResult& spin, const Play& play) const {
        const auto* forced = spin.run ? nullptr : play.Forced("flameBonusConfiguration");
        if (!forced) return std::nullopt;
        CellSet marks;
        for (const auto& position : forced->at("flameMarkPositions").as_array()) {
            const Cell cell{position.at("X").to_number<int>(), position.at("Y").to_number<int>()};
            Require(cell.reel >= 0 && cell.reel < _model.Reels() && cell.row >= 0 &&
                        cell.row < _model.heights[cell.reel],
                    "a mark outside of the window");
            marks.Add(cell);
        }
        return marks;
    }

    const MathModel& _model;
    std::vector<Cell> _cells;
    Odds _mark, _flame;
    Weighted<int> _prizes;
    int _fewest, _rounds;
};
const RuleFor<FlamesRule> flamesRule("FlameBonusEvaluation");

}  // namespace
}  // namespace Services
