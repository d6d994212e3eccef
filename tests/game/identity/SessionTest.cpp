/*
 * Checks when a pause of the application ends a session. The fixture holds the clock still, and
 * the test moves it by hand between pausing and resuming, so the length of a pause is exact to the
 * second.
 */
#include "game/identity/SessionManager.h"

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class SessionTest : public Engine::WorldTest {
protected:
    SessionTest() { Engine::HoldClock(Engine::Instant(std::chrono::seconds(1'785'000'000))); }
    ~SessionTest() override { Engine::ReleaseClock(); }
};

TEST_F(SessionTest, ALongPauseBeginsANewSession) {
    const std::shared_ptr<ISessionManager> manager = std::make_shared<SessionManager>();
    Engine::TheWorld().Root().AddChild("Root").Add<SessionBehavior>().SetSessionManager(manager);
    Frames(1);
    // A pause of exactly 300 seconds still keeps the session, and 301 seconds replaces it.
    for (const auto& [seconds, isNew] : {std::pair(299, false), {300, false}, {301, true}}) {
        const Guid session = manager->GetSession();
        Engine::TheApplication().PauseChanged(true);
        Engine::HoldClock(Engine::Now() + std::chrono::seconds(seconds));
        EXPECT_TRUE(manager->PausedAt());
        Engine::TheApplication().PauseChanged(false);
        EXPECT_FALSE(manager->PausedAt());
        EXPECT_EQ(manager->GetSession() != session, isNew) << seconds;
    }
    const Guid session = manager->GetSession();
    // Passing true replaces the session without any pause.
    EXPECT_NE(manager->GetSession(true), session);
}

}  // namespace
}  // namespace Slots
