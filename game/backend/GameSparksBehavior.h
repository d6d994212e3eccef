#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class IKorvanePlatform;

// Keeps the connection to the cloud backend while the game runs.
class GameSparksBehavior : public Engine::Component {
public:
    void SetPlatform(std::shared_ptr<IKorvanePlatform> platform) { _platform = std::move(platform); }

    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    bool HasPlatform();
    void OnPauseChanged(bool paused);
    void OnQuitting();

    std::shared_ptr<IKorvanePlatform> _platform;
    bool _isMissingTold = false;
};

}  // namespace Slots
