#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class VirtualCamera;
}

namespace Slots {

class SlotGame;

// Beside the main one of several machines that stand in one scene. One of them is played, the others are
// paused, and two cameras ride a path with a stop at each.
class SlotGameGroup : public Engine::Component {
public:
    const std::vector<Engine::Ref<SlotGame>>& SlotGames() const { return _slotGames; }  // along the path
    // The first that is not paused, else the first; of an empty group, the one beside it.
    SlotGame* GetActivatedSlotGame() const;

    // Their path position is the index of the game to show.
    Engine::Ref<Engine::VirtualCamera> ReelTrackedDolly() const { return _reelVirtualCamera; }
    Engine::Ref<Engine::VirtualCamera> BackgroundTrackedDolly() const { return _backgroundVirtualCamera; }

    void OnStarted() override;
    void CheckContent() override;

private:
    std::vector<Engine::Ref<SlotGame>> _slotGames;
    int _baseSlotGameIndex = 0;  // plays at first
    Engine::OptionalRef<Engine::VirtualCamera> _reelVirtualCamera, _backgroundVirtualCamera;

    AUTHORED(SlotGameGroup, _slotGames, _baseSlotGameIndex, _reelVirtualCamera, _backgroundVirtualCamera)
};

}  // namespace Slots
