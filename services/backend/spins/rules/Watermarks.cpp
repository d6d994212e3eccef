/*
 * Plays free spins whose marks add up from spin to spin, and computes what such a run is worth on
 * average. PlayBonus starts the run, draws one table of mark counts into the run's state and joins
 * the gathering rule, all before the spins are played. On each window that rule adds to the total
 * in the state, turns symbols and adds spins. Worth follows the same steps with chances instead of
 * draws, so a change to how marks count has to be made in both.
 */
#include <algorithm>

#include "services/backend/spins/Worth.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

// The required number is a total for the whole run, not for one spin, while the spins are only
// those that this tier adds by itself.
struct WatermarkTier {
    int required = 0;
    int spins = 0;
    Symbol turned = 0;
};
using WatermarkCounts = std::vector<int>;  // possible numbers of marks on a spin, all equally likely

// Lives in the run's state, so the total lasts from spin to spin. The counts point into the rule's
// pool and must be set before the first window, which reads them without a test for null.
struct GatheredWatermarks : RuleRecord {
    const WatermarkCounts* counts = nullptr;
    int total = 0;
};

struct WatermarksRecord : RuleRecord {
    int count = 0, total = 0;
    SymbolSet turned;
    Symbol into = 0;

    // The client replaces its map by this one, so it has to name all symbols that were turned so far.
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["vuzezezoDaVavResult"] = {{"watermarkCount", count}, {"totalWatermarkCount", total}};
        boost::json::object map;
        for (Symbol symbol = 0; symbol < spin.model->symbols.size(); ++symbol)
            if (turned.Has(symbol)) map[spin.model->symbols[symbol].name] = spin.model->symbols[into].name;
        if (!map.empty()) reply["weightedSubstitutionResult"] = {{"symbolReplacementMap", std::move(map)}};
    }
};

// For free spins: marks are collected, and each tier that they reach adds spins and turns a symbol into the
// best one, from this spin on. There are no marks after the last tier.
class GatherWatermarksRule : public Rule {
public:
    GatherWatermarksRule(const RuleSetup& setup, const MathModel& spun)
        : _spun(spun), _into(spun.SymbolNamed(setup.Text("transformSymbol"))) {
        for (const auto& tier : setup["watermarkBonuses"].as_array()) {
            // Each tier must need more marks than the one before, and the first at least one. Goal
            // relies on this when it takes the last tier as the highest.
            const int before = _tiers.empty() ? 0 : _tiers.back().required;
            _tiers.push_back({tier.at("requiredObservedWatermarks").to_number<int>(),
                              MemberOr(tier.as_object(), "additionalFreeSpins", 0),
                              spun.SymbolNamed(tier.at("symbolToTransform").as_string())});
            Require(_tiers.back().required > before && _tiers.back().spins >= 0, "its tiers must rise");
            Require(spun.ordinary.Has(_tiers.back().turned), "only ordinary symbols are turned");
        }
        Require(!_tiers.empty(), "no tier");
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        auto& gathered = spin.run->state.Keep<GatheredWatermarks>();
        const WatermarkCounts& counts = *gathered.counts;
        const int before = gathered.total;
        // A number that is repeated in the table is likelier: {0, 0, 1} gives a mark on one spin
        // in three. The total may pass the goal, as from 9 to 12 with a goal of 10, and then stays
        // there.
        if (before < Goal()) gathered.total += counts[play.chance.Below(int(counts.size()))];

        auto& record = spin.records.Keep<WatermarksRecord>();
        record.count = gathered.total - before;
        record.total = gathered.total;
        record.into = _into;
        // The set is built anew from the total, because symbols turned on earlier spins have to be
        // covered in this window too.
        for (const WatermarkTier& tier : _tiers)
            if (tier.required <= record.total) record.turned.Add(tier.turned);
        spin.Cover(spin.CellsWith(record.turned), _into);
        // The difference counts all tiers crossed at once. If tiers at 4 and 5 marks add 2 and 3
        // spins, going from 3 to 6 marks adds 5 - 0 = 5.
        Retrigger(spin, {.count = record.total, .spins = SpinsAddedAt(record.total) - SpinsAddedAt(before)},
                  play);
        play.Note(spin, "Tiers", std::popcount(record.turned.bits));
    }

    int Goal() const { return _tiers.back().required; }
    int SpinsAddedAt(int marks) const {
        int spins = 0;
        for (const WatermarkTier& tier : _tiers) spins += tier.required <= marks ? tier.spins : 0;
        return spins;
    }

    // Follows the chance of each number of collected marks from spin to spin.
    double WorthOfRun(int spins, const WatermarkCounts& counts) const {
        // An entry of chances is the chance that the latest spin was played and left that many
        // marks. Totals beyond the goal are kept at the goal, since they change nothing more.
        std::vector<double> lines, chances(Goal() + 1);
        for (int marks = 0; marks <= Goal(); ++marks) lines.push_back(LinesWorthAt(marks));
        chances[0] = 1;
        double worth = 0;
        // The loop runs for the longest possible run. A total whose spins are used up passes
        // nothing on, so ended runs drop out. With 1 spin, counts {0, 1} and one tier at 1 mark
        // that adds 1 spin, the first round gives chances of 0.5 and 0.5, and the second 0 and
        // 0.5.
        for (int played = 0; played < spins + SpinsAddedAt(Goal()); ++played) {
            std::vector<double> next(chances.size());
            for (int marks = 0; marks <= Goal(); ++marks)
                if (played < spins + SpinsAddedAt(marks))
                    for (const int count : counts)
                        next[std::min(marks + count, Goal())] += chances[marks] / double(counts.size());
            chances = std::move(next);
            // Added after the marks of this spin, because a tier turns its symbol in the same spin
            // that reaches it.
            for (int marks = 0; marks <= Goal(); ++marks) worth += chances[marks] * lines[marks];
        }
        return worth;
    }

private:
    double LinesWorthAt(int marks) const {
        double worth = 0;
        // The set is a copy, as turning symbols replaces it. This does to the reels what OnWindow
        // does to the window.
        for (ReelSet set : _spun.reelSets) {
            for (const WatermarkTier& tier : _tiers)
                if (tier.required <= marks) set = set.With(tier.turned, _into);
            worth += ShareOf(_spun, set) * LinesWorth(_spun, set);
        }
        return worth;
    }

    const MathModel& _spun;
    Symbol _into;
    std::vector<WatermarkTier> _tiers;
};

// Free spins in which marks are collected. A table for the number of marks is drawn once for all spins.
class WatermarkFreeSpinsRule : public SymbolBonus {
public:
    explicit WatermarkFreeSpinsRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")),
          _spins(setup.Number("freeSpinsAwarded")),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _gather(setup, _spun),
          _pool(setup["watermarkPool"], [](const boost::json::object& entry) {
              return boost::json::value_to<WatermarkCounts>(entry.at("values"));
          }) {
        constexpr int kMostAtOnce = 3;
        Require(setup.IsBaseGame(), "only a paid spin can start them");
        // Tested as if all tiers were reached, so added spins cannot take a run past the limit.
        Require(_spins > 0 && _spins + _gather.SpinsAddedAt(_gather.Goal()) <= SpinRun::kMostSpins,
                "too few or too many spins");
        for (const WatermarkCounts& counts : _pool.Values())
            Require(
                !counts.empty() && std::ranges::min(counts) >= 0 && std::ranges::max(counts) <= kMostAtOnce,
                "a spin has up to three marks");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        SpinRun& run = BeginFreeSpins(spin, _spun, {count, _spins, 1, TriggerType()}, play);
        run.playsBonuses = false;
        run.state.Keep<GatheredWatermarks>().counts =
            &_pool[play.DrawIndex(_pool, "vuzezezoDaVavWatermarkPoolIndex")];
        run.Join(_gather);
        play.Finish(run);
    }

    std::string_view Name() const override { return "FreeSpins"; }
    std::optional<double> Worth(int) const override {
        // The calculation knows only lines and marks, so any other rule at these stages leaves the
        // worth unknown.
        for (const Stage stage : {Stage::BeforeStops, Stage::OnWindow, Stage::AfterLines})
            if (!_spun.rulesWithoutBonuses[stage].empty()) return std::nullopt;
        // A table holds for a whole run, so the runs are averaged over the tables; mixing the
        // tables' counts first would give another result.
        return _pool.Mean([&](const WatermarkCounts& counts) { return _gather.WorthOfRun(_spins, counts); });
    }

private:
    int _spins;
    // Has to stay declared before the gathering rule, which is built from it.
    const MathModel& _spun;
    GatherWatermarksRule _gather;
    Weighted<WatermarkCounts> _pool;
};
const RuleFor<WatermarkFreeSpinsRule> watermarkFreeSpinsRule("VuzezezoDaVavEvaluation");

}  // namespace
}  // namespace Services
