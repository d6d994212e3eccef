#pragma once

#include <string>
#include <vector>

namespace Slots {

// The main component of the screen that the player is on. Code that leads to another scene calls it, so
// that the screen can clean up first. `SlotsUtils::GetCurrentGameController` finds it.
class IGameController {
public:
    virtual ~IGameController() = default;

    virtual void LoadScene(const std::string& sceneName) = 0;
    virtual void LoadScenes(std::vector<std::string> sceneNames) = 0;
};

}  // namespace Slots
