#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

class ZandrelBonus;

// Shows the lines of all machines of the `ZandrelBonus`, as soon as that bonus rewards them. Finishes at once
// if no such bonus is playing.
class ShowAllPaylinesSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;

private:
    void ShowPaylines();
    void FinishPaylineCycle();

    Engine::Ref<ZandrelBonus> _zandrelBonus;
    std::size_t _countPaylinesFinished = 0;
};

}  // namespace Slots
