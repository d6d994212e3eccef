#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// A bonus that starts when the window shows enough symbols of a type. Its kind is their number.
class SymbolBonus : public Rule {
public:
    void Trigger(SpinResult& spin, Play& play) const override;
    std::optional<std::vector<double>> Chances(const ReelSet& set) const override;

protected:
    SymbolBonus(const RuleSetup& setup, std::string type, int fewest);

    const MathModel& Model() const { return _model; }
    const std::string& TriggerType() const { return _type; }

private:
    const MathModel& _model;
    std::string _type;
    SymbolSet _symbols;
    int _fewest;
};

}  // namespace Services
