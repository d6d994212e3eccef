/*
 * Checks that a spin request leads to exactly one outcome, a result or a failure, and that the
 * machine comes to rest either way. The fixture puts a fake service into the network controller;
 * it keeps the callbacks of the latest request until the test answers. Two counters record
 * received messages and failures. The controller belongs to another object than the game, so
 * either can be destroyed while a request is open. The last test uses the backend fixture for the
 * spins that continue a bonus.
 */
#include "game/slot/NetworkController.h"

#include "engine/tasks/MainThread.h"
#include "game/backend/ISlotsSpinService.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Wins.h"
#include "tests/game/backend/BackendTest.h"
#include "tests/game/slot/SmallMachineTest.h"

using namespace Engine;

namespace Slots {
namespace {

using enum SlotGame::SlotStates;
using SpinModel::SpinResult;

// Answers requests when the test tells it to.
struct FakeSpinService : ISlotsSpinService {
    // Nothing is answered here. The callbacks stay stored after use, so a test can call them again
    // or after their machine is gone.
    void Spin(const RequestSpinMessage& message,
              std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
              std::function<void(std::exception_ptr)> callbackError) override {
        requests.push_back(message);
        answer = std::move(callback);
        fail = std::move(callbackError);
    }
    void DummySpin() override {}
    // Needs an earlier Spin, as an empty std::function throws when called. A null result is passed
    // on in its envelope.
    void Answer(std::shared_ptr<SpinResult> result) const {
        auto envelope = std::make_shared<SpinResultEnvelope>();
        envelope->SpinResult = std::move(result);
        answer(envelope);
    }

    std::vector<RequestSpinMessage> requests;
    std::function<void(std::shared_ptr<SpinResultEnvelope>)> answer;
    std::function<void(std::exception_ptr)> fail;
};

class NetworkControllerTest : public SmallMachineTest {
protected:
    NetworkControllerTest() {
        Build();
        god->NetworkController().SetOverrideSpinService(service);
        god->NetworkController().SpinMessageReceived.Add(god,
                                                         [this](std::shared_ptr<SpinResult>) { ++received; });
    }
    // Returns whether the request was accepted; failures arrive later through the counter.
    bool Spin() {
        return god->NetworkController().RequestSpin(game, [this](std::exception_ptr) { ++failed; });
    }

    // Created by its initialiser, so it exists when the constructor body hands it to the
    // controller.
    const std::shared_ptr<FakeSpinService> service = std::make_shared<FakeSpinService>();
    int received = 0, failed = 0;
};

TEST_F(NetworkControllerTest, ResultComesWithTheTimeThatItTook) {
    game->SetBetIndex(3);
    EXPECT_TRUE(Spin());
    EXPECT_EQ(service->requests[0].MachineName, "Test");
    EXPECT_EQ(service->requests[0].BetIndex, 3u);
    EXPECT_EQ(service->requests[0].BetLines, std::nullopt);  // this machine has no lines
    EXPECT_EQ(service->requests[0].Stops, std::nullopt);

    HoldClock(Now());
    Frames(30);
    // The clock jumps by two minutes but only 30 frames have run, so the additional time must be
    // 0.5 s.
    HoldClock(Now() + std::chrono::minutes(2));  // the player has turned to another program
    service->Answer(Result("00000"));
    EXPECT_NEAR(game->AdditionalTime(), 0.5, 0.02);
    EXPECT_EQ(game->CurrentState(), SpinningAfterResult);
    Frames(200);
    EXPECT_EQ(game->CurrentState(), Idle);
    EXPECT_EQ(received, 1);
    EXPECT_EQ(failed, 0);
    game->SetBetIndex(0);
}

// A second request would take a second bet.
TEST_F(NetworkControllerTest, OnlyOneRequestIsOpenHoweverOftenThePlayerPresses) {
    EXPECT_TRUE(Spin());
    // The presses are three frames apart, so they fall into different frames of the same open
    // request.
    for (int press = 0; press < 5; ++press, Frames(3)) EXPECT_FALSE(Spin());
    service->Answer(Result("00000"));
    // The answer alone does not free the machine. The reels are still turning, and a new request
    // is accepted only once they have come to rest.
    EXPECT_FALSE(Spin());
    EXPECT_EQ(service->requests.size(), 1u);
    Frames(200);
    EXPECT_TRUE(Spin());
    EXPECT_EQ(service->requests.size(), 2u);
}

// A result that the machine cannot show completely counts as a failed spin, before any part of it is shown.
TEST_F(NetworkControllerTest, SpinFailsAndTheReelsComeToRest) {
    // Starts from a fresh, complete result and spoils one thing, so each case fails for that
    // reason alone.
    const auto broken = [](auto change) {
        auto result = Result("00000");
        change(*result);
        return result;
    };
    // The outer result stays complete and only its free spin is spoilt, so the check has to reach
    // into nested results.
    const auto nested = [&](std::shared_ptr<SpinResult> freeSpin) {
        return broken([&](SpinResult& result) {
            result.FreeSpinBonusResult = std::make_shared<SpinModel::FreeSpinBonusResult>();
            result.FreeSpinBonusResult->SpinResults = {{std::move(freeSpin)}};
        });
    };
    // Called one by one, each during its own spin. The results of four and six symbols don't fit
    // the five reels.
    const std::vector<std::function<void()>> answers{
        [&] { service->fail(nullptr); },
        [&] { service->fail(std::make_exception_ptr(std::runtime_error("refused"))); },
        [&] { service->Answer(nullptr); },
        [&] { service->Answer(broken([](SpinResult& result) { result.InitialReelStops.reset(); })); },
        [&] { service->Answer(broken([](SpinResult& result) { (*result.InitialReelStops)[2].reset(); })); },
        [&] { service->Answer(broken([](SpinResult& result) { (*result.InitialReelStops)[2] = -1; })); },
        [&] { service->Answer(Result("0000")); },
        [&] { service->Answer(Result("000000")); },
        [&] { service->Answer(broken([](SpinResult& result) { result.PaylineResults = {{nullptr}}; })); },
        [&] { service->Answer(nested(nullptr)); },
        [&] { service->Answer(nested(Result("000"))); },
    };
    for (std::size_t i = 0; i < answers.size(); ++i) {
        SCOPED_TRACE(i);
        // Also shows that the failure before has released the machine for another request.
        EXPECT_TRUE(Spin());
        Frames(5);
        answers[i]();
        // The failure is reported within the answer itself, before another frame runs.
        EXPECT_EQ(failed, int(i) + 1);
        Frames(200);
        EXPECT_EQ(game->CurrentState(), Idle);
        EXPECT_FALSE(game->ReelManager()->Spinning());
        EXPECT_EQ(game->CurrentSpinResult(), nullptr);
    }
    EXPECT_EQ(received, 0);
}

// The caller must not get its failure from inside RequestSpin. It is posted and arrives when the
// main thread runs its posted work.
TEST_F(NetworkControllerTest, WithoutASpinServiceTheSpinFailsInALaterFrame) {
    god->NetworkController().SetOverrideSpinService(nullptr);
    Spin();
    EXPECT_EQ(failed, 0);
    MainThread::RunPosted();
    EXPECT_EQ(failed, 1);
}

// First only the game is gone, then the controller's object too. The service still holds callbacks
// from both, and calling them must neither count nor log a problem.
TEST_F(NetworkControllerTest, ReplyAfterThePlayerHasLeftIsDropped) {
    Spin();
    TheWorld().DestroyNow(game->Host());
    service->Answer(Result("00000"));
    EXPECT_EQ(received, 0);

    TheWorld().DestroyNow(god->Host());
    service->Answer(Result("00000"));
    service->fail(nullptr);
    EXPECT_EQ(failed, 0);
    EXPECT_EQ(LoggedProblems(), std::vector<std::string>());
}

// The bonus with the choice is paused until its spins arrive, so it must also be told about a failure.
TEST_F(BackendTest, WhoWaitsForTheRestOfASpinHearsOfAFailure) {
    LoadPlayer();
    for (const auto fault : {Services::Fault::kRefuse, Services::Fault::kBroken}) {
        backend.SetFault("GetContinuedSpin", {fault});
        // The callbacks refer to this string, so their answer has to arrive before the pass of the
        // loop ends.
        std::string answers;
        NetworkController::GetContinuedSpin(
            SpinModel::SpinChoice(), "HarbourLights",
            [&](std::shared_ptr<SpinResult>) { answers += "result "; },
            [&](std::exception_ptr) { answers += "failure "; });
        EXPECT_EQ(answers, "");
        Frames(30);
        // The whole string is compared: one failure, not repeated, and no result beside it.
        EXPECT_EQ(answers, "failure ");
    }
}

}  // namespace
}  // namespace Slots
