#pragma once

#include <cstdint>
#include <functional>

#include "game/machine_view/GameViewPart.h"

namespace Slots {

class PaylineManager;

// Leads through a cascade: a step begins when the last one has been both paid and shown.
class GameViewCascades : public GameViewPart {
public:
    void Follow(PaylineManager& wins);  // once, when the machine is ready

    // `finished` is called after the last step, or at once if the spin has won nothing.
    void HandleCascadingReels(bool hasWon, std::function<void()> finished);
    bool HasCascadingReelResult() const { return _isPaid; }  // a step that is paid is still being shown

    void AddWin(std::int64_t payout);
    std::int64_t AccumulatedWin() const { return _accumulatedWin; }  // of the steps that have been shown

private:
    void PaylineManager_CascadingStarted();
    void PaylineManager_CascadeStarted();
    void PaylineManager_CascadePayout();
    void PaylineManager_CascadeWinCycleStarted();
    void PaylineManager_CascadeWinCycleEnded();
    void PaylineManager_CascadingEnded();
    void ResumeCascadeUI();
    void GoOn();
    bool CanSkipCascades() const;

    std::int64_t _accumulatedWin = 0;
    bool _isPaid = false, _isShown = false;  // the two halves of the current step
    std::function<void()> _finished;
};

}  // namespace Slots
