#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// Shows how many stars a player has within the tier.
class LeagueStarsController : public Engine::Component {
public:
    void SetStars(int activeStarsCount);

    void OnStarted() override;

private:
    std::vector<Engine::Ref<Engine::SceneObject>> _starObjects;
    bool _useForCurrentPlayer = false;
    AUTHORED(LeagueStarsController, _starObjects, _useForCurrentPlayer)
};

}  // namespace Slots
