#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Draws a multiplier for each wild, which the reply lists by their cells. Multipliers of earlier rules are
// kept, such as those on the held reels of a respin.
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
