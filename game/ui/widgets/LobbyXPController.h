#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

// Shows a level, and the progress to the next one.
class LobbyXPController : public Engine::Component {
public:
    void UpdateXP();                       // shows the player's own progress
    void SetXP(int level, float percent);  // `percent` is from 0 to 1

private:
    Engine::Ref<Engine::Slider> slider;
    Engine::Ref<Engine::Label> LevelText;
    Engine::OptionalRef<Engine::Label> XPPercentText;

    AUTHORED(LobbyXPController, slider, LevelText, XPPercentText, UpdateXP)
};

}  // namespace Slots
