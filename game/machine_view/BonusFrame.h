#pragma once

#include <functional>
#include <typeinfo>

namespace Slots {

class GameViewUIController;
class IBonus;

// What the machine's view does around one class of bonuses. It stands beside the bonus, with the handlers
// that follow it:
//
//     static const FramesBonus<PickemBonus> pickemFrame({
//         .paysItsSpin = true,
//         .atTrigger = [](GameViewUIController& view, PickemBonus& bonus) { ... },
//     });
//
// The frame of a derived class comes on top of its base's: all that either of them says holds, and the base's
// work is done first. A bonus without a frame needs no help, and is booked with the total that it ends with.
template <class Bonus>
struct FrameOfBonus {
    // ---- Money ----
    // Its total includes what the reels of the spin that started it have won. Otherwise the view pays that.
    bool paysItsSpin = false;
    // If another bonus is queued or paused when it ends, its total is part of that one's, and is not booked.
    bool booksOnlyWhenLast = false;

    // ---- Its beginning. The view has paused it at its trigger, and lets it go on after the set-up ----
    bool fadesMusic = false;      // otherwise the music is cut
    bool staysPaused = false;     // it goes on by itself, or with `FinishUpdatingBonus`
    bool holdsNextBonus = false;  // a chooser: it lets the bonus that follows go on, once it has hidden

    // ---- Work; any may be missing ----
    using Work = std::function<void(GameViewUIController& view, Bonus& bonus)>;
    Work atMachineReady = nullptr;  // once a visit
    Work atTrigger = nullptr;       // before `BonusStart`
    Work atSetUp = nullptr;         // a frame or more after it
    Work atEnd = nullptr;           // before it is booked; the view no longer follows its spins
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
                        {{frame.paysItsSpin, frame.booksOnlyWhenLast, frame.fadesMusic, frame.staysPaused,
                          frame.holdsNextBonus, forAny(frame.atMachineReady), forAny(frame.atTrigger),
                          forAny(frame.atSetUp), forAny(frame.atEnd)}});
    }
};

}  // namespace Slots
