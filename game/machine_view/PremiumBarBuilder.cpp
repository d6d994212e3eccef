#include "engine/object/Described.h"
#include "game/machine_view/BarUIBuilderBase.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

// Builds the bar for players whose league has unlocked the premium lobby.
class PremiumBarBuilder : public BarUIBuilderBase {
public:
    bool ShouldBuild() const override {
        const LeagueConfig* leagues = LeagueConfig::Instance();
        return leagues && leagues->IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_PREMIUM_LOBBY);
    }
};
DESCRIBED(PremiumBarBuilder, BarUIBuilderBase);

}  // namespace Slots
