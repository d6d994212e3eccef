#pragma once

#include <utility>

#include "game/slot/FreeSpinBonusState.h"
#include "game/slot/IBonus.h"

namespace Slots {

// A bonus that plays spins: free spins of any kind, spins on several machines, or respins. The machine's view
// shows what each of these spins wins, but books nothing: the total win is booked once, when `Ended` reports
// it.
class ISpinsBonus : public IBonus {
public:
    // Called often, so it must not change anything.
    virtual FreeSpinBonusState GetFreeSpinBonusState() const = 0;
    // The current spin, for analytics reports; may be null.
    virtual std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const = 0;

    // False for respins, because they only continue the spin that has triggered them.
    virtual bool CountsAsSpins() const { return true; }

    // Called when the player presses the stop button. Returns true if the bonus has used the press for
    // something else than stopping the reels.
    virtual bool SkipAhead() { return false; }

    // True from the announcement of free spins until their total has been shown. A machine may look different
    // during that time. Always false for respins.
    bool IsOnShow() const { return _isOnShow; }
    Engine::Event<bool> OnShowChanged;

protected:
    void SetOnShow(bool isOnShow) {
        if (std::exchange(_isOnShow, isOnShow) != isOnShow) OnShowChanged(isOnShow);
    }

private:
    bool _isOnShow = false;
};

}  // namespace Slots
