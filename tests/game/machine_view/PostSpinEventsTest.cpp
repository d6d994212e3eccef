/*
 * Checks how the events after a spin are ordered and that those with nothing to do end at once. An
 * event's place is the index of its class name in a list of the shared game info.
 */
#include "game/machine_view/PostSpinEvents.h"

#include <gtest/gtest.h>

#include "game/bonuses/multi_machine/ShowAllPaylinesSpinEvent.h"
#include "game/machine_view/SpinEvents.h"
#include "game/state/BasicGameInfo.h"

namespace Slots {
namespace {

TEST(PostSpinEventTest, PlaceComesFromTheEconomysOrderOfClasses) {
    auto& order = TheGameInfo().PostSpinEventOrder;
    const ReelResultSpinEvent win;
    const BonusSpinEvent bonus;
    const ResetWinPanelSpinEvent reset;
    // No class is listed yet, so the two are equal.
    EXPECT_EQ(win.CompareTo(bonus), 0);
    order = {"ReelResultSpinEvent", "BonusSpinEvent"};
    EXPECT_EQ(win.SortOrder(), 0);
    EXPECT_EQ(bonus.SortOrder(), 1);
    EXPECT_EQ(reset.SortOrder(), -1);  // events that are missing in the order come first
    EXPECT_EQ(bonus.CompareTo(reset), 1);
    // The list is global and would otherwise reorder the events of later tests.
    order.clear();
}

TEST(PostSpinEventTest, EventWithoutWorkIsOverAtOnce) {
    int finished = 0;
    // The event is a temporary that is gone after this statement, so the count relies on the
    // callback running within the call.
    ResetWinPanelSpinEvent().StartEvent([&] { ++finished; });
    ShowAllPaylinesSpinEvent().StartEvent([&] { ++finished; });
    EXPECT_EQ(finished, 2);
}

}  // namespace
}  // namespace Slots
