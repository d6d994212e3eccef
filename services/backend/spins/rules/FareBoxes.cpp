/*
 * Pays jackpots during free spins when a certain cell shows a box's symbol, or the one symbol that
 * wins all boxes. Trigger counts the wins of each box in the state of the run, so its value climbs
 * from spin to spin, and puts what was won into the record of the single spin. WorthOf calculates
 * the mean of the same process from the reel strips, without playing.
 */
#include "services/backend/spins/rules/FareBoxes.h"

#include "services/backend/spins/Worth.h"

namespace Services {
namespace {

struct FareBoxWins : RuleRecord {  // kept with the run
    std::array<int, FareBoxes::kMostBoxes> ofBox{};
};

struct FareBoxesRecord : RuleRecord {
    struct Box {
        Symbol symbol = 0;
        Coins won = 0, next = 0;
    };
    std::array<Box, FareBoxes::kMostBoxes> boxes{};
    int count = 0;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        boost::json::object won, next;
        Coins total = 0;
        for (int index = 0; index < count; ++index) {
            const std::string& name = spin.model->symbols[boxes[index].symbol].name;
            won[name] = boxes[index].won;
            next[name] = boxes[index].next;
            total += boxes[index].won;
        }
        reply["zaviruProgressiveResult"] = {
            {"totalPayout", total}, {"winningJackpots", won}, {"nextWinningJackpots", next}};
    }
};

const RuleFor<FareBoxes> fareBoxesRule("ZaviruProgressiveEvaluation");

}  // namespace

FareBoxes::FareBoxes(const RuleSetup& setup)
    : _spun(setup.ModelIn("mathModelIdToSpin")),
      _multipliers(boost::json::value_to<std::vector<int>>(setup["jackpotMultipliers"])),
      _winsAll(_spun.SymbolNamed(setup.Text("jackpotSuperSymbolName"))) {
    for (const auto& name : setup["jackpotSymbolNames"].as_array())
        _boxes.push_back(_spun.SymbolNamed(name.as_string()));
    const auto& position = setup["jackpotEvaluationPosition"].as_object();
    _cell = {MemberOr(position, "x", 0), MemberOr(position, "y", 0)};

    // Demands that no bonus rule has been added yet, so this rule has to be set up before them.
    Require(setup.IsBaseGame() && setup.model.rules[Stage::PlayBonus].empty(),
            "jackpots by symbols come before the bonuses of the base game");
    Require(!_multipliers.empty() && std::ranges::min(_multipliers) > 0, "a jackpot is never empty");
    // ChanceOf is added up for a box and the symbol that wins all, which would count the same
    // stops twice if they were one symbol.
    Require(!_boxes.empty() && _boxes.size() <= kMostBoxes && std::ranges::count(_boxes, _winsAll) == 0,
            "each jackpot has a symbol of its own");
    Require(_cell.reel >= 0 && _cell.reel < _spun.Reels() && _cell.row >= 0 &&
                _cell.row < _spun.heights[_cell.reel],
            "no such cell");
}

const FareBoxes* FareBoxes::Of(const MathModel& model) {
    for (const Rule* rule : model.rules[Stage::Trigger])
        if (const auto* boxes = dynamic_cast<const FareBoxes*>(rule)) return boxes;
    return nullptr;
}

// Past the end of the list the last multiplier stays. With 10, 20, 50 a box pays 10, then 20, then
// 50 for each further win.
int FareBoxes::MultiplierAfter(int wins) const {
    return _multipliers[std::min<std::size_t>(wins, _multipliers.size() - 1)];
}

void FareBoxes::Trigger(SpinResult& spin, Play& play) const {
    // Only a spin that belongs to a run has a place to keep the wins.
    if (!spin.run) return;
    const Symbol shown = spin.window[_cell.reel][_cell.row];
    for (std::size_t box = 0; box < _boxes.size(); ++box) {
        if (shown != _boxes[box] && shown != _winsAll) continue;
        const int wins = ++spin.run->state.Keep<FareBoxWins>().ofBox[box];
        // wins already includes this one, so the value paid is that after wins - 1, and the value
        // after wins is shown as the next.
        const Coins won = MultiplierAfter(wins - 1) * spin.bet;
        auto& record = spin.records.Keep<FareBoxesRecord>();
        record.boxes[record.count++] = {_boxes[box], won, MultiplierAfter(wins) * spin.bet};
        spin.Pay(won);
        play.Note(spin, "FareBoxes", record.count);
        play.Note(spin, "Refills", wins);
    }
}

double FareBoxes::ChanceOf(Symbol symbol) const {
    double chance = 0;
    for (const ReelSet& set : _spun.reelSets) {
        // The stop counter moves along with the shares, so each share is matched with the symbol
        // that this stop puts into the cell.
        int stop = 0;
        for (const double share : set.StopShares(_cell.reel))
            if (set.At(_cell.reel, stop++, _cell.row) == symbol) chance += ShareOf(_spun, set) * share;
    }
    return chance;
}

// Follows each box by itself, as means can be added even though one symbol may win several boxes
// at once. wonSoOften[n] is the chance of n wins so far. With a chance of 0.1 and multipliers 10
// and 20, two spins are worth 1 + 0.9 + 0.2 = 2.1 bets.
double FareBoxes::WorthOf(int spins) const {
    double sum = 0;
    for (const Symbol box : _boxes) {
        const double chance = ChanceOf(box) + ChanceOf(_winsAll);
        std::vector<double> wonSoOften(spins + 1);
        wonSoOften[0] = 1;
        // Going down from the most wins keeps a win of this spin from being moved on a second time
        // within the same spin.
        for (int played = 0; played < spins; ++played)
            for (int wins = played; wins >= 0; --wins) {
                const double winsNow = wonSoOften[wins] * chance;
                sum += winsNow * MultiplierAfter(wins);
                wonSoOften[wins] -= winsNow;
                wonSoOften[wins + 1] += winsNow;
            }
    }
    return sum;
}

// The symbol that wins all boxes can pay each of them in one spin, at most at the highest
// multiplier.
double FareBoxes::HighestPrize() const {
    return double(std::ranges::max(_multipliers)) * double(_boxes.size());
}

}  // namespace Services
