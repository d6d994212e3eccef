/*
 * Awards free spins in which a drawn group of ordinary symbols counts as wild. HauntedRule draws
 * the number of spins and the group, then joins the group's Haunting to the run as a rule. On each
 * window Haunting covers its symbols with the wild and keeps a record, which later puts the landed
 * names back into the reply's wins. The expected worth comes from strips changed in the same way.
 */
#include "services/backend/spins/Worth.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

struct HauntedRecord : RuleRecord {
    int symbolsIndex = 0;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["hauntedBonusResult"] = {{"symbolReplacementIndex", symbolsIndex}};
    }
};

// Haunted symbols keep their names in the reply, also in wins, although they count as wild.
struct HauntedNamesRecord : RuleRecord {
    // The line results must already be in the reply, in the order of spin.wins, because they are
    // matched by index.
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        for (std::size_t index = 0; index < spin.wins.size(); ++index) {
            const PaylineWin& win = spin.wins[index];
            auto& names = reply.at("paylineResults").at(index).at("paylineSymbols").as_array();
            for (int at = 0; at < win.count; ++at) {
                // Wins from the right count reels backwards: on five reels, the first symbol is on
                // reel 4 and the third on reel 2.
                const int reel = win.fromRight ? spin.model->Reels() - 1 - at : at;
                names[at] = spin.model->symbols[spin.landed[reel][win.rows[reel]]].name;
            }
        }
    }
};

// Takes part in the free spins, and lets the haunted symbols count as wild.
class Haunting : public Rule {
public:
    Haunting(const MathModel& model, const boost::json::value& names, Symbol wild) : _wild(wild) {
        for (const auto& name : names.as_array()) {
            const Symbol symbol = model.SymbolNamed(name.as_string());
            // Refusing repeats keeps Count equal to the number of names listed.
            Require(model.ordinary.Has(symbol) && !_symbols.Has(symbol),
                    "it haunts ordinary symbols, each once");
            _symbols.Add(symbol);
        }
    }

    void OnWindow(SpinResult& spin, Play&) const override {
        spin.Cover(spin.CellsWith(_symbols), _wild);
        spin.records.Keep<HauntedNamesRecord>();
    }

    int Count() const { return std::popcount(_symbols.bits); }
    // Averages the line worth of the reel sets by their shares, with the haunted symbols exchanged
    // for wilds on the strips. Shares of 0.75 and 0.25 with worths of 0.8 and 1.2 give 0.6 + 0.3 =
    // 0.9.
    double WorthOfASpin(const MathModel& model) const {
        double sum = 0;
        for (const ReelSet& set : model.reelSets) {
            ReelSet haunted = set;
            for (Symbol symbol = 0; symbol < model.symbols.size(); ++symbol)
                if (_symbols.Has(symbol)) haunted = haunted.With(symbol, _wild);
            sum += ShareOf(model, set) * LinesWorth(model, haunted);
        }
        return sum;
    }

private:
    SymbolSet _symbols;
    Symbol _wild;
};

// Free spins whose number and wild symbols are drawn separately. The player picks, but finds the drawn ones
// behind any pick.
class HauntedRule : public SymbolBonus {
public:
    explicit HauntedRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _spins(WeightedNumbers(setup["freeSpinsPickPool"])),
          _hauntings(setup["transformingSymbolsPickPool"], [&](const boost::json::object& entry) {
              return Haunting(_spun, entry.at("value"), _spun.SymbolNamed(setup.Text("transformSymbolName")));
          }) {
        Require(setup.IsBaseGame(), "haunted free spins do not retrigger");
        Require(_spins.Size() >= 3 && _hauntings.Size() >= 3,
                "each of three choices shows an award of its own");
        Require(std::ranges::max(_spins.Values()) <= SpinRun::kMostSpins, "an award of too many spins");
        // The smallest award sets the limit: if it is 5 spins, no group may have more than 5
        // symbols, as any group can be drawn with any number of spins.
        for (const Haunting& haunting : _hauntings.Values())
            Require(haunting.Count() > 0 && haunting.Count() <= std::ranges::min(_spins.Values()),
                    "each wild symbol comes with a spin of its own");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const int spinsIndex = _spins.DrawIndex(play.chance),
                  symbolsIndex = _hauntings.DrawIndex(play.chance);
        spin.records.Keep<HauntedRecord>().symbolsIndex = symbolsIndex;
        play.Note(spin, "Haunted", _hauntings[symbolsIndex].Count());
        SpinRun& run =
            BeginFreeSpins(spin, _spun, {count, _spins[spinsIndex], 1, TriggerType(), spinsIndex}, play);
        // The run gets its settings and its extra rule before it is handed to Finish.
        run.playsBonuses = false;
        run.Join(_hauntings[symbolsIndex]);
        play.Finish(run);
    }

    std::string_view Name() const override { return "Haunted"; }
    // The estimate covers line wins on changed strips alone, so it gives no value if the model of
    // the free spins has rules in these stages. The two draws are independent, so their means may
    // be multiplied: 8 spins at 0.9 are worth 7.2.
    std::optional<double> Worth(int) const override {
        for (const Stage stage : {Stage::BeforeStops, Stage::OnWindow, Stage::AfterLines})
            if (!_spun.rules[stage].empty()) return std::nullopt;
        return _spins.Mean() * _hauntings.Mean([&](const Haunting& one) { return one.WorthOfASpin(_spun); });
    }

private:
    // Must stay declared before _hauntings, whose initializer looks up symbols in this model.
    const MathModel& _spun;
    Weighted<int> _spins;
    Weighted<Haunting> _hauntings;
};
const RuleFor<HauntedRule> hauntedRule("HauntedBonusEvaluation");

}  // namespace
}  // namespace Services
