#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Each wild draws a multiplier as it lands, and the reply maps them by their cells. A cell that an earlier
// rule has given one keeps it, as the held reels of a respin do.
class WildMultipliers : public Rule {
public:
    explicit WildMultipliers(const RuleSetup& setup);
    WildMultipliers(SymbolSet wilds, Weighted<int> multipliers);

    void OnWindow(SpinResult& spin, Play& play) const override;
    void AfterLines(SpinResult& spin, Play& play) const override;

protected:
    void Draw(SpinResult& spin, Play& play) const;

private:
    SymbolSet _wilds;
    Weighted<int> _multipliers;
};

}  // namespace Services
