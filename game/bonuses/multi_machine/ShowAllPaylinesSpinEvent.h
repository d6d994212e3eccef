#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

class ZandrelBonus;

// All machines of the bonus with several of them show their lines, once it comes to that. Over at once if no
// such bonus plays.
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
