#include "tests/support/WorldTest.h"

#include "engine/object/Described.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/slot/post_spin/PostSpinProcessor.h"

using namespace Engine;

namespace Slots {
namespace {

std::string steps;  // the steps that were executed, in their order

// A step that reports at once, when the test calls `Report`, or never.
class FakeStep : public Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return hasWork; }
    void Execute() override {
        steps += Host().Name()[0];
        if (onExecute) std::exchange(onExecute, {})();
        if (_reportsAtOnce) Report();
    }
    void Report() { ExecutionCompleted(this); }
    bool ReportsCompletion() const override { return !_isSilent; }

    bool hasWork = true;
    std::function<void()> onExecute;

private:
    bool _reportsAtOnce = true, _isSilent = false;
    AUTHORED(FakeStep, _reportsAtOnce, _isSilent)
};
DESCRIBED(FakeStep, Component);

// Registers four steps, A to D, with the identifiers 1 to 4. A and B report at once, C and D when the test
// calls `Report`.
class PostSpinTest : public WorldTest {
protected:
    PostSpinTest() { steps.clear(); }

    void Build(const std::string& groups) {
        std::string children;
        for (const char name : {'A', 'B', 'C', 'D'}) {
            const std::string step(1, name), id = std::to_string(name - 'A' + 1);
            children += "\"" + step + "\": {\"FakeStep\": " + (name < 'C' ? "true" : "false") +
                        ", \"RetrievalComponent\": {\"identifier\": {\"id\": " + id +
                        "}, \"retrievedObjects\": \"" + step + "\"}}, ";
        }
        machine = &Place(R"({"PostSpinProcessor": {"postSpinTriggers": {"postSpinGroups": )" + groups +
                         "}}, \"children\": {" + children + "}}");
        EXPECT_EQ(Content::Faults(), std::vector<std::string>());
    }
    // Starts the steps after a spin, and counts under `name` when they are finished.
    void Run(const std::string& name = "spin") {
        machine->Get<PostSpinProcessor>()->TriggerPostSpinProcess([this, name] { ++finished[name]; });
    }
    FakeStep& Step(const char* name) { return *machine->Find(name)->Get<FakeStep>(); }

    SceneObject* machine = nullptr;
    std::map<std::string, int> finished;
};

TEST_F(PostSpinTest, GroupsFollowOneAnotherAndTheirEventsRunTogether) {
    Build(R"([{"postSpinEvents": [{"retrievalIdentifier": {"id": 3}}, {"retrievalIdentifier": {"id": 1}}]},
              {"postSpinEvents": {"retrievalIdentifier": {"id": 4}, "preventsFurtherExecution": false}},
              {"postSpinEvents": {"retrievalIdentifier": {"id": 2}}}])");
    Run();
    EXPECT_EQ(steps, "CA");
    EXPECT_EQ(finished["spin"], 0);
    Step("C").Report();
    EXPECT_EQ(steps, "CADB");  // no other step waits for D
    EXPECT_EQ(finished["spin"], 1);

    Run("next");
    Step("D").Report();
    Step("C").Report();
    EXPECT_EQ(steps, "CADBCADB");
    EXPECT_EQ(finished, (std::map<std::string, int>{{"spin", 1}, {"next", 1}}));
}

TEST_F(PostSpinTest, RunWithoutWorkIsOverAtOnceAndOneWithoutGroupsNever) {
    Build(
        R"([{"postSpinEvents": [{"retrievalIdentifier": {"id": 1}}, {"retrievalIdentifier": {"id": 99}}, {}]}])");
    Step("A").hasWork = false;
    Run();
    EXPECT_EQ(finished["spin"], 1);

    Build("[]");
    Run();
    EXPECT_EQ(finished["spin"], 1);
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(PostSpinTest, EventStartsWhenThoseThatItDependsOnAreOver) {
    Write("data", R"({"PostSpinEvent": {"retrievalIdentifier": {"id": 3}}})", "First");
    Build(
        R"([{"postSpinEvents": [{"retrievalIdentifier": {"id": 4}, "dependentSpinEvents": "First"}, "First"]},
              {"postSpinEvents": {"retrievalIdentifier": {"id": 2}}},
              {"postSpinEvents": {"retrievalIdentifier": {"id": 1}, "dependentSpinEvents": "First"}}])");
    Run();
    EXPECT_EQ(steps, "C");
    Step("C").Report();
    EXPECT_EQ(steps, "CD");
    Step("D").Report();
    EXPECT_EQ(steps, "CDAB");  // A was not needed when its group was prepared
    EXPECT_EQ(finished["spin"], 1);
}

// For example, the player may switch on auto-spin while the wins are still being paid.
TEST_F(PostSpinTest, StepThatHasLostOrGainedWorkSinceItWasPreparedIsPassedOver) {
    Build(R"([{"postSpinEvents": {"retrievalIdentifier": {"id": 3}}},
              {"postSpinEvents": [{"retrievalIdentifier": {"id": 1}}, {"retrievalIdentifier": {"id": 4}}]}])");
    Step("A").hasWork = false;
    Run();
    Step("A").hasWork = true;
    Step("D").hasWork = false;
    Step("C").Report();
    EXPECT_EQ(steps, "C");
    EXPECT_EQ(finished["spin"], 1);
}

// The next spin can begin while steps of the last one are still running. Their late reports must be ignored.
TEST_F(PostSpinTest, NewRunIgnoresWhatTheOldOneStillReports) {
    Build(R"([{"postSpinEvents": {"retrievalIdentifier": {"id": 3}}},
              {"postSpinEvents": {"retrievalIdentifier": {"id": 4}}}])");
    Run("old");
    Step("C").Report();
    Run("new");
    Step("D").Report();
    EXPECT_EQ(steps, "CDC");
    Step("C").Report();
    EXPECT_EQ(steps, "CDCD");
    EXPECT_EQ(finished["new"], 0);
    Step("D").Report();
    EXPECT_EQ(finished["new"], 1);
    EXPECT_EQ(finished["old"], 0);
}

TEST_F(PostSpinTest, RunMayBeginWithinAStepOfTheOldOne) {
    Build(
        R"([{"postSpinEvents": [{"retrievalIdentifier": {"id": 1}}, {"retrievalIdentifier": {"id": 2}}]}])");
    Step("A").onExecute = [this] { Run("new"); };
    Run("old");
    EXPECT_EQ(steps, "AAB");
    EXPECT_EQ(finished, (std::map<std::string, int>{{"new", 1}}));
}

TEST_F(PostSpinTest, NobodyMayWaitForAStepThatNeverReports) {
    const auto scene = [](const std::string& waits) {
        return R"({"PostSpinProcessor": {"postSpinTriggers": {"postSpinGroups": {"postSpinEvents":
                      {"retrievalIdentifier": {"id": 7}, "preventsFurtherExecution": )" +
               waits + R"(}}}}, "children": {"Pause": {"FakeStep": {"reportsAtOnce": false, "isSilent": true},
                      "RetrievalComponent": {"identifier": {"id": 7}, "retrievedObjects": "Pause"}}}})";
    };
    Place(scene("false"));
    EXPECT_EQ(Content::Faults(), std::vector<std::string>());
    machine = &Place(scene("true"));
    ASSERT_EQ(Content::Faults().size(), 1u);
    EXPECT_NE(Content::Faults()[0].find("never reports"), std::string::npos);

    Run();  // the spin must go on in spite of the fault
    EXPECT_EQ(finished["spin"], 1);
}

}  // namespace
}  // namespace Slots
