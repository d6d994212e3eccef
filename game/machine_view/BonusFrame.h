#pragma once

#include <functional>
#include <typeinfo>

namespace Slots {

class GameViewUIController;
class IBonus;

// What the machine's view does around one class of bonuses, and those derived from it. One line beside the
// handlers that follow the bonus makes it known:
//
//     static const FramesBonus<PickemBonus> frame({.atSetUp = [](auto& view, auto& bonus) { return true; }});
//
// The view has paused the bonus when it sets it up. One without a frame is told to go on, and needs no help.
struct BonusFrame {
    // Told once each; any may be missing. `atSetUp` answers whether the bonus goes on at once; otherwise the
    // view waits until the steps after the spin have come to it.
    std::function<void(GameViewUIController& view, IBonus& bonus)> atTrigger = nullptr;
    std::function<bool(GameViewUIController& view, IBonus& bonus)> atSetUp = nullptr;
    std::function<void(GameViewUIController& view, IBonus& bonus)> atEnd = nullptr;

    static const BonusFrame& Of(const IBonus& bonus);
};

template <class Bonus>
struct FramesBonus {
    explicit FramesBonus(BonusFrame frame);
};

void AddBonusFrame(const std::type_info& bonusClass, BonusFrame frame);

template <class Bonus>
FramesBonus<Bonus>::FramesBonus(BonusFrame frame) {
    AddBonusFrame(typeid(Bonus), std::move(frame));
}

}  // namespace Slots
