#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
class Picture;
}  // namespace Engine

namespace Slots {

// A badge that shows how many more coins the store gives because of the player's league. It hides if there is
// no bonus.
class StoreLeagueBonus : public Engine::Component {
public:
    static float Benefit();  // a fraction: 0.1 for ten percent more

    void Refresh();  // call this after the league has changed

    void OnStarted() override { Refresh(); }

private:
    std::vector<std::shared_ptr<Engine::Picture>> emblems;  // indexed by tier
    std::string leagueBonusDisplay = "(+{0}%)";
    Engine::OptionalRef<Engine::Image> emblem;
    Engine::OptionalRef<Engine::Label> leagueBonus;
    AUTHORED(StoreLeagueBonus, emblems, leagueBonusDisplay, emblem, leagueBonus)
};

}  // namespace Slots
