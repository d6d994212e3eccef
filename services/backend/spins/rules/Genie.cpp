/*
 * Plays a bonus of drawn lamps, turns inner reels wild by chance, and multiplies the lines of
 * spins with replaced cells. A lamp pays at once, starts free spins or leads to a ladder. The wild
 * reels are decided on the window, by a trial payment on a copy. The multiplier acts after the
 * lines and goes by spin.replaced, so the replacement must come earlier in the same spin. Records
 * carry what the reply has to tell.
 */
#include <algorithm>
#include <set>

#include "services/backend/spins/Wins.h"
#include "services/backend/spins/rules/BetPrize.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

// The bonuses of the genie: his lamps, and the reels that he turns wild.
namespace Services {
namespace {

struct LadderRecord : RuleRecord {
    int step = 0, bets = 0;

    // The total is worked out from the same two factors that PlayBonus pays, so a change to one
    // has to be made to both.
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["geniePickemResult"] = {
            {"prizeIndex", step}, {"multiplier", bets}, {"totalPayout", bets * spin.bet}};
    }
};

// Lamps that hold a multiple of the bet, free spins, or a ladder of multiples, on which chance decides each
// step.
class GenieLampsRule : public SymbolBonus {
public:
    explicit GenieLampsRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")),
          _lamps(setup["bonusPool"],
                 [](const boost::json::object& entry) {
                     return Lamp{entry.at("payout").to_number<int>(), entry.at("freeSpins").to_number<int>(),
                                 entry.at("pickemBonus").as_bool()};
                 }),
          _ladder(boost::json::value_to<std::vector<int>>(setup["pickemPrizes"])),
          _spun(setup.ModelIn("mathModelIdToSpin")) {
        for (const auto& level : setup["pickemLevels"].as_array())
            _climbs.emplace_back(level.at("winChance"));
        // The ladder has one more prize than there are chances, so a climb that succeeds
        // throughout still ends on a valid index: with three prizes and two chances, step ends at
        // 0, 1 or 2.
        Require(_climbs.size() + 1 == _ladder.size(),
                "each step of the ladder but the last needs its chance");
        const auto& lamps = _lamps.Values();
        Require(std::set(lamps.begin(), lamps.end()).size() == lamps.size(), "two lamps hold the same");
        // Each condition adds 0 or 1, so a lamp with 5 bets and 10 spins gives 2 and is refused.
        // PlayBonus relies on this when it takes a lamp without bets or spins for the ladder.
        for (const Lamp& lamp : lamps)
            Require((lamp.bets > 0) + (lamp.spins > 0) + lamp.isLadder == 1, "a lamp holds one award");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const Lamp& lamp = _lamps[play.DrawIndex(_lamps, "genieGatewayBonusIndex")];
        if (lamp.bets > 0) return PayBetPrize(spin, lamp.bets, play);
        if (lamp.spins > 0)
            return play.Finish(BeginFreeSpins(spin, _spun, {count, lamp.spins, 1, TriggerType()}, play));

        // The climb stops at the first chance that fails and loses nothing. With prizes 2, 5 and
        // 10, a success and then a failure leave step at 1, which pays 5 bets. Failing at once
        // still pays the first prize.
        auto& record = spin.records.Keep<LadderRecord>();
        while (record.step < std::ssize(_climbs) && _climbs[record.step].Happens(play.chance)) ++record.step;
        record.bets = _ladder[record.step];
        spin.Pay(record.bets * spin.bet);
        play.Note(spin, "Pickem");
        play.Note(spin, "Steps", record.step);
    }

    std::string_view Name() const override { return "Lamps"; }

private:
    struct Lamp {
        int bets, spins;
        bool isLadder;
        // The std::set in the constructor needs this order to find lamps that agree in all three
        // fields.
        auto operator<=>(const Lamp&) const = default;
    };

    Weighted<Lamp> _lamps;
    std::vector<int> _ladder;
    std::vector<Odds> _climbs;
    const MathModel& _spun;
};
const RuleFor<GenieLampsRule> genieLampsRule("GenieGatewayEvaluation");

// Now and then some of the three inner reels turn wild, if a line then pays. Does not act on reel sets with
// symbols that start a bonus.
class GenieWildsRule : public Rule {
public:
    explicit GenieWildsRule(const RuleSetup& setup)
        : _chance(setup["triggerChance"]),
          _wild(setup.model.SymbolNamed("WILD")),
          _patterns(setup["replacementPool"],
                    [&](const boost::json::object& entry) { return ReadPattern(setup.model, entry); }) {
        // Reel sets are remembered by address, so the loop must take them by reference, and the
        // model must keep them in place while this rule lives.
        for (const ReelSet& set : setup.model.reelSets) {
            int specials = 0;
            for (int reel = 0; reel < setup.model.Reels(); ++reel)
                specials += setup.model.MostOnShow(set, reel, setup.model.specials);
            if (specials == 0) _blownSets.push_back(&set);
        }
        Require(!_blownSets.empty(), "it needs a reel set without scatters");
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        if (!ChangesPay(*spin.reelSet)) return;
        // A forced pattern skips both the chance and the draw, but still needs a suitable reel set
        // and a win in the trial.
        const auto forced = play.ForcedIndex("weightedReelWindowReplacementIndex", _patterns.Size());
        if (!forced && !_chance.Happens(play.chance)) return;
        const CellSet cells = forced ? _patterns[*forced] : _patterns.Draw(play.chance);

        Window blown = spin.window;
        for (const Cell cell : cells) blown[cell.reel][cell.row] = _wild;
        // The trial pays a copy, so a pattern that wins nothing leaves the spin's window as it
        // landed. Its wins are cleared again, because they serve just to decide whether the cells
        // are replaced.
        PayWindow(spin, blown, spin.wins);
        if (spin.wins.empty()) return;
        spin.wins.clear();
        spin.Replace(cells, _wild);
        play.Note(spin, "Wilds", cells.Count() / spin.model->heights[1]);
    }
    bool ChangesPay(const ReelSet& set) const override { return std::ranges::count(_blownSets, &set) > 0; }

private:
    // The place in the list is the reel number, counted from 0, and null leaves that reel alone.
    static CellSet ReadPattern(const MathModel& model, const boost::json::object& entry) {
        const auto& reels = entry.at("replacements").as_array();
        CellSet cells;
        for (int reel = 0; reel < std::ssize(reels); ++reel) {
            if (reels[reel].is_null()) continue;
            const auto& rows = reels[reel].as_object();
            Require(reel >= 1 && reel <= 3 && std::ssize(rows) == model.heights[reel] &&
                        std::ranges::all_of(rows, [](const auto& row) { return row.value() == "WILD"; }),
                    "the genie turns whole inner reels wild");
            cells.Add(model.WholeReel(reel));
        }
        Require(!cells.IsEmpty(), "a pattern without a reel");
        return cells;
    }

    Odds _chance;
    Symbol _wild;
    Weighted<CellSet> _patterns;
    std::vector<const ReelSet*> _blownSets;
};
const RuleFor<GenieWildsRule> genieWildsRule("WeightedReelWindowReplacementEvaluation");

struct GenieMultiplierRecord : RuleRecord {
    int multiplier = 1;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["paylineMultiplierResult"] = multiplier;
    }
};

// In free spins the wild reels come with a multiplier for all lines.
class GenieMultiplierRule : public Rule {
public:
    explicit GenieMultiplierRule(const RuleSetup& setup)
        : _multipliers(WeightedNumbers(setup["multipliers"])) {
        Require(std::ranges::min(_multipliers.Values()) >= 2, "wilds with less than 2 would not be shown");
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        // Without replaced cells nothing is drawn and no record is kept, so a multiplier of 1 is
        // not reported.
        if (spin.replaced.IsEmpty()) return;
        const int multiplier = _multipliers.Draw(play.chance);
        spin.records.Keep<GenieMultiplierRecord>().multiplier = multiplier;
        spin.MultiplyLines(multiplier);
    }

private:
    Weighted<int> _multipliers;
};
const RuleFor<GenieMultiplierRule> genieMultiplierRule("PaylineMultiplierEvaluation");

}  // namespace
}  // namespace Services
