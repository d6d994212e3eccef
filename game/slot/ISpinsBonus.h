#pragma once

#include <utility>

#include "game/slot/FreeSpinBonusState.h"
#include "game/slot/IBonus.h"

namespace Slots {

// A bonus that plays spins: free spins of any kind, spins on several machines, respins. While the machine's
// view follows it, what each spin wins is shown but not booked: that is done once, with the total that
// `Ended` carries.
class ISpinsBonus : public IBonus {
public:
    virtual FreeSpinBonusState GetFreeSpinBonusState() const = 0;           // asked often: it changes nothing
    virtual std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const = 0;  // as reports tell it; or none

    // False for respins, which only continue the spin that has brought them.
    virtual bool CountsAsSpins() const { return true; }

    // The stop button was pressed. True if the bonus has made something of it besides stopping the reels.
    virtual bool SkipAhead() { return false; }

    // Free spins are on show from their announcement until their total, and a machine may look different
    // meanwhile. Respins never are.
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
