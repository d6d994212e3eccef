#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "game/machine_view/ProgressBarController.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Shows the player's level in the top bar, and the progress to the next one.
class XPBarController : public ProgressBarController {
public:
    void UpdateLevelText(int levelValue);
    void UpdateColor(Engine::Color color);  // higher bets earn more experience, and have their own colours

protected:
    void Initialize() override {}
    void ButtonEvent() override {}
    void OnProgressBarFull() override;

private:
    Engine::Ref<Engine::Label> LevelText;
    Engine::OptionalRef<Engine::Animator> _levelUpAnimation;
    std::vector<Engine::Ref<Engine::Image>> ColorChangeImages;
    AUTHORED(XPBarController, LevelText, _levelUpAnimation, ColorChangeImages)
};

}  // namespace Slots
