#pragma once

#include <string>
#include <vector>

namespace Slots {

// The screen that the player is in, for those who lead him to another scene: it takes its leave first.
// `SlotsUtils::GetCurrentGameController` knows it.
class IGameController {
public:
    virtual ~IGameController() = default;

    virtual void LoadScene(const std::string& sceneName) = 0;
    virtual void LoadScenes(std::vector<std::string> sceneNames) = 0;
};

}  // namespace Slots
