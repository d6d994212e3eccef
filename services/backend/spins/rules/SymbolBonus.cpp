#include "services/backend/spins/rules/SymbolBonus.h"

#include "services/backend/spins/Wins.h"
#include "services/backend/spins/Worth.h"

namespace Services {

SymbolBonus::SymbolBonus(const RuleSetup& setup, std::string type, int fewest)
    : _model(setup.model), _type(std::move(type)), _symbols(_model.SymbolsOfType(_type)), _fewest(fewest) {
    Require(fewest > 0, "a bonus needs a symbol to start it");
    Require(!_model.cascades, "cascading reels never present a scatter");
}

void SymbolBonus::Trigger(SpinResult& spin, Play& play) const {
    const int count = spin.CellsWith(_symbols).Count();
    if (count < _fewest) return;
    spin.WinBonus(*this, count);
    play.Note(spin, "Triggers", count);
    // Scatters that start a bonus are shown as a win, even if they pay nothing.
    if (_symbols.bits == _model.scatters.bits) spin.scatter = CountScatters(spin);
}

std::optional<std::vector<double>> SymbolBonus::Chances(const ReelSet& set) const {
    // The number of special symbols is changed only by rules that say so; that of others, by any that changes
    // the pay.
    const bool isSpecial = _symbols.bits & _model.specials.bits;
    for (const Stage stage : {Stage::BeforeStops, Stage::OnWindow})
        for (const Rule* rule : _model.rules[stage])
            if (rule->ChangesCount(_symbols) || (!isSpecial && rule->ChangesPay(set))) return std::nullopt;
    auto chances = CountChances(_model, set, _symbols);
    std::fill_n(chances.begin(), std::min<std::size_t>(_fewest, chances.size()), 0.0);
    return chances;
}

}  // namespace Services
