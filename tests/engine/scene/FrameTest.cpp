#include "engine/scene/Component.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

// Runs what the test has set, when it is started or in its next frame.
class Meddler : public Component {
public:
    std::string calls;
    std::function<void()> whenStarted, whenFrame;

    void OnStarted() override {
        calls += 's';
        if (whenStarted) std::exchange(whenStarted, nullptr)();
    }
    void OnFrame() override {
        calls += 'f';
        if (whenFrame) std::exchange(whenFrame, nullptr)();
    }
};

class FrameTest : public WorldTest {
protected:
    static Meddler& Add() { return TheScenes().Active().AddChild("Meddler").Add<Meddler>(); }
};

TEST_F(FrameTest, WhoIsSwitchedOffMeanwhileIsNotCalled) {
    Meddler &first = Add(), &second = Add(), &third = Add();
    const Ref<Meddler> gone(&Add());
    first.whenStarted = [&] {
        second.SetEnabled(false);
        third.SetEnabled(false);
        third.SetEnabled(true);
        TheWorld().DestroyNow(gone->Host());
    };
    Frames(1);
    EXPECT_FALSE(gone);
    EXPECT_EQ(first.calls + "," + second.calls + "," + third.calls, "sf,,");
    Frames(1);
    EXPECT_EQ(first.calls + "," + second.calls + "," + third.calls, "sff,,sf");

    second.SetEnabled(true);
    Frames(1);
    first.whenFrame = [&] {
        second.SetEnabled(false);
        TheWorld().DestroyNow(third.Host());
        second.SetEnabled(true);  // it is now behind the others, so it is not called in this frame any more
    };
    second.calls.clear();
    Frames(1);
    EXPECT_EQ(second.calls, "");
    Frames(2);
    EXPECT_EQ(second.calls, "ff");
}

}  // namespace
}  // namespace Engine
