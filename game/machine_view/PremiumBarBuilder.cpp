#include "engine/object/Described.h"
#include "game/machine_view/BarUIBuilderBase.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

// For players who have reached the premium lobby in their league.
class PremiumBarBuilder : public BarUIBuilderBase {
public:
    bool ShouldBuild() const override {
        const LeagueConfig* leagues = LeagueConfig::Instance();
        return leagues && leagues->IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_PREMIUM_LOBBY);
    }
};
DESCRIBED(PremiumBarBuilder, BarUIBuilderBase);

}  // namespace Slots
