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

// A badge that says what the player's league adds to the store's coins. Where it adds nothing there is none.
class StoreLeagueBonus : public Engine::Component {
public:
    static float Benefit();  // 0.1: a tenth more

    void Refresh();  // after the league has changed

    void OnStarted() override { Refresh(); }

private:
    std::vector<std::shared_ptr<Engine::Picture>> emblems;  // by tier
    std::string leagueBonusDisplay = "(+{0}%)";
    Engine::OptionalRef<Engine::Image> emblem;
    Engine::OptionalRef<Engine::Label> leagueBonus;
    AUTHORED(StoreLeagueBonus, emblems, leagueBonusDisplay, emblem, leagueBonus)
};

}  // namespace Slots
