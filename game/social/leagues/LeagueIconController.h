#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Image.h"

namespace Slots {

// Shows the shield of a league tier.
class LeagueIconController : public Engine::Component {
public:
    void SetLeagueIcon(int argLeagueIndex);  // shows no icon for an unknown tier

private:
    std::vector<std::shared_ptr<Engine::Picture>> _leagueIconSprites;
    Engine::Ref<Engine::Image> _leagueIconImage;
    AUTHORED(LeagueIconController, _leagueIconSprites, _leagueIconImage)
};

}  // namespace Slots
