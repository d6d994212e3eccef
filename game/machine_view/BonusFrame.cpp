/*
 * Keeps one table of frames by bonus class, and merges the frames found along a bonus's chain of
 * base classes. The merged frame is built anew for each lookup, so the stored ones stay unchanged.
 */
#include "game/machine_view/BonusFrame.h"

#include <map>
#include <typeindex>

#include "engine/object/Class.h"
#include "game/slot/IBonus.h"

namespace Slots {

static std::map<std::type_index, BonusFrame>& BonusFrames() {
    // Being local, the table is created at first use, so static objects that register frames find
    // it ready whatever the order of initialization.
    static std::map<std::type_index, BonusFrame> frames;
    return frames;
}

// `emplace` keeps the first frame of a class and ignores a second one.
void BonusFrame::Add(const std::type_info& bonusClass, BonusFrame frame) {
    BonusFrames().emplace(bonusClass, std::move(frame));
}

BonusFrame BonusFrame::Of(const IBonus& bonus) {
    BonusFrame all;
    for (const auto* type = Engine::FindClass(typeid(bonus)); type; type = Engine::FindClass(type->base)) {
        const auto found = BonusFrames().find(type->type);
        if (found == BonusFrames().end()) continue;
        const BonusFrame& frame = found->second;
        for (const auto flag : {&BonusFrame::paysItsSpin, &BonusFrame::booksOnlyWhenLast,
                                &BonusFrame::fadesMusic, &BonusFrame::beginsItsMusic})
            all.*flag |= frame.*flag;
        // The walk goes from the derived class to its bases, so each function found is put in
        // front of those gathered before.
        for (const auto work :
             {&BonusFrame::atMachineReady, &BonusFrame::atTrigger, &BonusFrame::atSetUp, &BonusFrame::atEnd})
            if (frame.*work)
                all.*
                    work = [first = frame.*work, then = all.*work](GameViewUIController& view, IBonus& each) {
                    first(view, each);
                    if (then) then(view, each);
                };
    }
    return all;
}

}  // namespace Slots
