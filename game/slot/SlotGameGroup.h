#pragma once

#include <deque>
#include <vector>

#include "engine/scene/Component.h"
#include "game/slot/Hold.h"

namespace Engine {
class VirtualCamera;
}

namespace Slots {

class SlotGame;

// Connects several machines that stand in one scene; the component lies beside the main one. One machine is
// played while the others are paused. Two cameras move along a path with a stop at each machine.
class SlotGameGroup : public Engine::Component {
public:
    // In their order along the path.
    const std::vector<Engine::Ref<SlotGame>>& SlotGames() const { return _slotGames; }
    // The first machine that is not paused, or else the first one. For an empty group, the machine beside
    // this component.
    SlotGame* GetActivatedSlotGame() const;
    void Play(const SlotGame& next);  // the others are paused

    // The cameras' position on the path is the index of the machine to show.
    Engine::Ref<Engine::VirtualCamera> ReelTrackedDolly() const { return _reelVirtualCamera; }
    Engine::Ref<Engine::VirtualCamera> BackgroundTrackedDolly() const { return _backgroundVirtualCamera; }

    void OnStarted() override;
    void CheckContent() override;

private:
    std::vector<Engine::Ref<SlotGame>> _slotGames;
    std::deque<Hold> _others;    // all but the one that plays
    int _baseSlotGameIndex = 0;  // the machine that plays at first
    Engine::OptionalRef<Engine::VirtualCamera> _reelVirtualCamera, _backgroundVirtualCamera;

    AUTHORED(SlotGameGroup, _slotGames, _baseSlotGameIndex, _reelVirtualCamera, _backgroundVirtualCamera)
};

}  // namespace Slots
