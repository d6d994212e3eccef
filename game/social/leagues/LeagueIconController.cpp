/*
 * Picks a tier's picture by its index.
 */
#include "game/social/leagues/LeagueIconController.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"

namespace Slots {

DESCRIBED(LeagueIconController, Engine::Component);

void LeagueIconController::SetLeagueIcon(int argLeagueIndex) {
    // A negative index becomes a huge unsigned number, so one comparison catches both ends.
    const auto tier = std::size_t(argLeagueIndex);
    _leagueIconImage->SetPicture(tier < _leagueIconSprites.size() ? _leagueIconSprites[tier] : nullptr);
}

}  // namespace Slots
