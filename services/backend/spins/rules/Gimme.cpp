/*
 * Pays a drawn multiple of the bet as soon as the bonus is played, from a table chosen by the
 * number of trigger symbols. The tables are read before the base class is built, since their
 * lowest key is the count that triggers the bonus.
 */
#include <algorithm>
#include <map>

#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

struct GimmeRecord : RuleRecord {
    int count = 0;
    Coins payout = 0;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["gimmeResult"] = {{"triggerSymbolCount", count}, {"payout", payout}};
    }
};

// A prize in bets that is paid without a game. There is a table of prizes for each number of trigger symbols.
class GimmeRule : public SymbolBonus {
public:
    explicit GimmeRule(const RuleSetup& setup) : GimmeRule(setup, ReadTables(setup)) {}

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        auto& record = spin.records.Keep<GimmeRecord>();
        record.count = count;
        record.payout = TableFor(count).Draw(play.chance) * spin.bet;
        spin.Pay(record.payout);
    }

    std::string_view Name() const override { return "Gimme"; }
    std::optional<double> Worth(int count) const override { return TableFor(count).Mean(); }
    double HighestPrize() const override {
        int highest = 0;
        for (const auto& [count, table] : _tables)
            highest = std::max(highest, std::ranges::max(table.Values()));
        return highest;
    }

private:
    using Tables = std::map<int, Weighted<int>>;

    GimmeRule(const RuleSetup& setup, const Tables& tables)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), tables.begin()->first), _tables(tables) {
        Require(setup.IsBaseGame(), "only paid spins can show it");
    }

    static Tables ReadTables(const RuleSetup& setup) {
        Tables tables;
        for (const auto& [count, list] : setup["weightTables"].as_object()) {
            // Keys become numbers so that the map sorts them by value, with 10 after 9, as
            // TableFor needs.
            const auto& table = tables[std::stoi(count)] = WeightedNumbers(list, "payout");
            Require(std::ranges::min(table.Values()) > 0, "a prize of nothing");
        }
        // The private constructor reads the first key without a check of its own.
        Require(!tables.empty(), "no table");
        return tables;
    }

    // Takes the table with the highest key that is not above the count: with tables for 3, 4 and
    // 5, a count of 6 uses that for 5. The count must not be below the lowest key, or there is no
    // table to step back to.
    const Weighted<int>& TableFor(int count) const { return std::prev(_tables.upper_bound(count))->second; }

    Tables _tables;
};
const RuleFor<GimmeRule> gimmeRule("GimmeEvaluation");

}  // namespace
}  // namespace Services
