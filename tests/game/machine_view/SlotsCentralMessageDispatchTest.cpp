/*
 * Sends intentions of the user interface through the message hub and checks which approval, if
 * any, comes back before the call returns. An empty expectation stands for an intention that gets
 * no approval.
 */
#include "game/machine_view/SlotsCentralMessageDispatch.h"

#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Hub = SlotsCentralMessageDispatch;
using Engine::WorldTest;

// Checks what is approved before the call returns, in a world without a machine.
TEST_F(WorldTest, IntentionsBecomeApprovals) {
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
    const std::pair<std::string_view, std::string_view> cases[] = {
        {Hub::UI_START_SPIN, Hub::EVENT_START_SPIN_APPROVED},
        {Hub::UI_STOP_SPIN, Hub::EVENT_STOP_SPIN_APPROVED},
        {Hub::UI_BACK, Hub::EVENT_BACK},
        {Hub::UI_GIFTING, Hub::EVENT_GIFTING},
        {"UI_GIFTING,Button", Hub::EVENT_GIFTING},
        {Hub::UI_BET_UP, ""},
        {Hub::UI_SETTINGS, ""},
        {Hub::UI_ENABLE_SPIN_BUTTON, ""},
        {"UI_NONSENSE", ""},
        {"", ""},
    };
    // Text after a comma, as in "UI_GIFTING,Button", does not change the approval.
    for (const auto& [intention, expected] : cases) {
        std::string approvals;
        // Appending instead of assigning makes a second approval visible too.
        Hub::Instance()->DispatchIntentionWithExplicitEventAction(
            intention, expected, [&](const std::string& approval) { approvals += approval; });
        EXPECT_EQ(approvals, expected) << intention;
        // For the empty expectation the status must be false, so an unapproved intention leaves no
        // entry under an empty name.
        EXPECT_EQ(Hub::Instance()->GetApprovalStatus(expected), !expected.empty()) << intention;
    }
}

}  // namespace
}  // namespace Slots
