#pragma once

#include <functional>
#include <typeinfo>

namespace Slots {

class GameViewUIController;
class IBonus;

// Describes what the machine's view does before and after bonuses of one class. It is written beside the
// bonus, and includes the functions that accompany it:
//
//     static const FramesBonus<PickemBonus> pickemFrame({
//         .paysItsSpin = true,
//         .atTrigger = [](GameViewUIController& view, PickemBonus& bonus) { ... },
//     });
//
// A derived class also has the frame of its base: the settings of both apply, and the functions of the base
// are called first. A bonus without a frame needs no help, and the total with which it ends is booked.
template <class Bonus>
struct FrameOfBonus {
    // ---- Money ----
    // True if the bonus's total includes what the reels of its triggering spin have won. Otherwise the view
    // pays that win.
    bool paysItsSpin = false;
    // True if the total is not booked when another bonus is still queued or paused, because the total of that
    // bonus includes it.
    bool booksOnlyWhenLast = false;

    // ---- Start. The view pauses the bonus when it is triggered, and resumes it after `atSetUp` ----
    bool fadesMusic = false;      // otherwise the music stops at once
    bool beginsItsMusic = false;  // after `atSetUp`, so that it plays while the player picks

    // ---- Functions; each may be null ----
    using Work = std::function<void(GameViewUIController& view, Bonus& bonus)>;
    Work atMachineReady = nullptr;  // once, when the machine is ready
    Work atTrigger = nullptr;       // before `BonusStart`
    Work atSetUp = nullptr;         // at least one frame after `BonusStart`
    Work atEnd = nullptr;  // before the total is booked; the view no longer follows the bonus's spins
};

struct BonusFrame : FrameOfBonus<IBonus> {
    static BonusFrame Of(const IBonus& bonus);
    static void Add(const std::type_info& bonusClass, BonusFrame frame);
};

template <class Bonus>
struct FramesBonus {
    explicit FramesBonus(FrameOfBonus<Bonus> frame) {
        const auto forAny = [](auto work) -> BonusFrame::Work {
            if (!work) return nullptr;
            return
                [work](GameViewUIController& view, IBonus& bonus) { work(view, static_cast<Bonus&>(bonus)); };
        };
        BonusFrame::Add(typeid(Bonus),
                        {{frame.paysItsSpin, frame.booksOnlyWhenLast, frame.fadesMusic, frame.beginsItsMusic,
                          forAny(frame.atMachineReady), forAny(frame.atTrigger), forAny(frame.atSetUp),
                          forAny(frame.atEnd)}});
    }
};

}  // namespace Slots
