/*
 * Tests tasks, the worker pool and the queue of the main thread. A CompletionSource completes its
 * Task once, and that runs the continuations, releases waiting workers and lets awaiting routines
 * go on. Results reach the main thread through MainThread::Post, whose work runs in a frame. Tests
 * that depend on an order call RunInStep, do the workers' share with WaitUntilIdle and then run a
 * frame, and they switch the mode off again at the end.
 */
#include "engine/tasks/Task.h"

#include <thread>

#include "tests/support/FinishedTask.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

std::exception_ptr Error(const char* text) { return std::make_exception_ptr(std::runtime_error(text)); }

class TaskTest : public WorldTest {
protected:
    // Runs before the base class is torn down, so no worker is still busy with the test's work by
    // then.
    ~TaskTest() override { WorkerPool::WaitUntilIdle(); }
};

TEST_F(TaskTest, TheFirstToCompleteDecidesAndContinuationsRunOnceInOrder) {
    const CompletionSource<int> source;
    std::vector<int> seen;
    source.Task().ContinueWith([&](const Task<int>& task) { seen.push_back(task.Result()); });
    // The exception is logged. It neither reaches the caller of Succeed nor keeps the next
    // continuation from running.
    source.Task().ContinueWith(
        [&](const Task<int>&) { throw std::runtime_error("a careless continuation"); });
    source.Task().ContinueWith([&](const Task<int>& task) { seen.push_back(-task.Result()); });
    EXPECT_TRUE(source.Succeed(5));
    EXPECT_FALSE(source.Succeed(6));
    EXPECT_FALSE(source.Cancel());
    // The task is already complete, so this continuation runs at once, inside the call.
    source.Task().ContinueWith([&](const Task<int>&) { seen.push_back(7); });
    EXPECT_EQ(seen, (std::vector{5, -5, 7}));
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(TaskTest, ErrorsAreFlattenedInOrder) {
    // The nesting is two levels deep. Causes counts "a", inner and "d" as three, while Flattened
    // opens each aggregate in its place and gets a, b, c, d.
    const AggregateError inner({Error("b"), std::make_exception_ptr(AggregateError({Error("c")}))});
    const AggregateError error({Error("a"), std::make_exception_ptr(inner), Error("d")});
    EXPECT_EQ(error.Causes().size(), 3u);
    EXPECT_EQ(error.Flattened().Causes().size(), 4u);
    EXPECT_STREQ(error.Flattened().what(), "a, b, c, d");
}

TEST_F(TaskTest, AllTogetherFailWithEveryCauseElseAreCancelled) {
    const CompletionSource<int> first;
    const CompletionSource<> second, third;
    const std::vector<Task<>> tasks{first.Task(), second.Task(), third.Task()};
    const Task<> all = WhenAll(tasks), two = WhenAll({second.Task(), Task<>::Completed()});
    // The tasks complete in the reverse of their order in the list. The causes still follow the
    // list, and a failure outweighs the cancellation of the second.
    third.Fail(Error("third"));
    second.Cancel();
    EXPECT_FALSE(all.IsCompleted());
    first.Fail({Error("first"), Error("also first")});
    ASSERT_EQ(all.Status(), TaskStatus::kFaulted);
    EXPECT_STREQ(all.Error().what(), "first, also first, third");
    // Nothing failed here, so one cancelled task is enough to make the whole cancelled.
    EXPECT_EQ(two.Status(), TaskStatus::kCancelled);
    EXPECT_EQ(WhenAll({}).Status(), TaskStatus::kSucceeded);
}

TEST_F(TaskTest, EveryContinuationRunsOnceHoweverThreadsMeet) {
    for (int round = 0; round < 200; ++round) {
        const CompletionSource<int> source;
        std::atomic<int> calls = 0, winners = 0;
        std::vector<std::thread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([&, i] {
                // Each thread adds one continuation before and one after its attempt to complete
                // the task, so some meet it open, some complete and some in between. Each of the
                // values 0 to 3 is below 4, so a call adds 1 whoever wins, and 4 threads with 2
                // continuations give 8.
                source.Task().ContinueWith([&](const Task<int>& task) { calls += task.Result() < 4; });
                winners += source.Succeed(i);
                source.Task().ContinueWith([&](const Task<int>& task) { calls += task.Result() < 4; });
            });
        for (std::thread& thread : threads) thread.join();
        ASSERT_EQ(calls, 8);
        ASSERT_EQ(winners, 1);
    }
}

TEST_F(TaskTest, WorkersGiveResultsAndErrors) {
    const Task<std::string> text = WorkerPool::Run([] { return std::string("done"); });
    const Task<> failing = WorkerPool::Run([] { throw std::runtime_error("no luck"); });
    EXPECT_EQ(Finished(text).Result(), "done");
    EXPECT_STREQ(Finished(failing).Error().what(), "no luck");
    // Result wraps even a single cause in an AggregateError.
    EXPECT_THROW(failing.Result(), AggregateError);
    // A task made without a source could never complete, so asking for its result is an error and
    // not an endless wait.
    EXPECT_THROW(Task<int>().Result(), std::logic_error);
}

TEST_F(TaskTest, TheMainThreadNeverWaits) {
    const CompletionSource<int> source;
    // Waiting here could block the very thread that has to complete the task, so Result throws at
    // once and logs the mistake.
    EXPECT_THROW(source.Task().Result(), std::logic_error);
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

// Each of these tasks blocks a thread until the last one has run, so there must still be a thread for that.
TEST_F(TaskTest, WorkThatWaitsTakesNoThreadFromWorkThatRuns) {
    const CompletionSource<int> last;
    std::vector<Task<>> waiting;
    for (int i = 0; i < 50; ++i)
        waiting.push_back(WorkerPool::Run([task = last.Task()] { return task.Result(); }));
    // This is queued behind 50 tasks that all wait for it. With a fixed number of threads below 51
    // it would never run. The copy of the source completes the same task as the original.
    WorkerPool::Post([last] { last.Succeed(1); });
    EXPECT_EQ(Finished(WhenAll(waiting)).Status(), TaskStatus::kSucceeded);
}

// A frame starts only when the pool is idle. A worker that has just been waiting for the main thread has to
// finish before that.
TEST_F(TaskTest, WorkThatWaitsForTheMainThreadLeavesThePoolIdle) {
    // The outcome depends on how the threads meet, hence the many rounds.
    for (int round = 0; round < 300; ++round) {
        const CompletionSource<> fromWorker, fromMain;
        int steps = 0;
        WorkerPool::Post([&, fromWorker, fromMain] {
            fromWorker.Task().Wait();
            MainThread::Post([&, fromMain] {
                ++steps;
                fromMain.Succeed();
            });
            fromMain.Task().Wait();
            MainThread::Post([&] { ++steps; });
        });
        WorkerPool::Post([fromWorker] { fromWorker.Succeed(); });
        // Returns although the worker may still be waiting for fromMain. Such a wait has to count
        // as idle, since only the frame that follows can end it.
        WorkerPool::WaitUntilIdle();
        Frames(1);
        ASSERT_EQ(steps, 1);
        // The worker was released during the frame and must count as busy from that moment. If
        // this returned before its second Post, the next frame would find nothing and steps would
        // stay at 1.
        WorkerPool::WaitUntilIdle();
        Frames(1);
        ASSERT_EQ(steps, 2);
    }
}

TEST_F(TaskTest, InStepTheSameOrderComesEveryTime) {
    WorkerPool::RunInStep();
    std::vector<int> order;
    for (int i = 0; i < 20; ++i)
        WorkerPool::Run([] {}).ContinueWith(
            [&, i](const Task<>&) { MainThread::Post([&, i] { order.push_back(i); }); }, RunOn::kWorker);
    // In step, the work stays queued until WaitUntilIdle, and a pool with queued work is not idle.
    EXPECT_FALSE(WorkerPool::IsIdle());
    Frames(1);
    EXPECT_TRUE(order.empty());
    WorkerPool::WaitUntilIdle();
    Frames(1);
    EXPECT_EQ(order.size(), 20u);
    // The numbers go through a worker, a continuation on a worker and the main thread, and still
    // arrive in the order in which the work was started.
    EXPECT_TRUE(std::ranges::is_sorted(order));
    WorkerPool::RunInStep(false);
}

TEST_F(TaskTest, InStepAWorkerThatHasWaitedTakesItsTurn) {
    WorkerPool::RunInStep();
    const CompletionSource<> answer;
    std::vector<std::string> order;
    const Task<> waiting = WorkerPool::Run([&] {
        answer.Task().Wait();
        order.push_back("went on");
    });
    // Lets the worker run up to its wait, so that it is already waiting when the answer comes.
    WorkerPool::WaitUntilIdle();
    WorkerPool::Run([&] { order.push_back("posted before"); });
    // Puts the waiting worker in the queue at this point, between the two pieces of work, instead
    // of letting it go on at once.
    answer.Succeed();
    WorkerPool::Run([&] { order.push_back("posted after"); });
    // Gives the worker enough time to go on too early.
    for (int i = 0; i < 50; ++i) std::thread([] {}).join();
    EXPECT_TRUE(order.empty());
    EXPECT_FALSE(waiting.IsCompleted());
    WorkerPool::WaitUntilIdle();
    EXPECT_EQ(order, (std::vector<std::string>{"posted before", "went on", "posted after"}));
    WorkerPool::RunInStep(false);
}

TEST_F(TaskTest, PostedWorkRunsAtTheNextFrameWhateverFails) {
    std::vector<int> seen;
    MainThread::Post([&] {
        seen.push_back(1);
        // Work posted by posted work belongs to the next frame, or work that keeps posting itself
        // would never let a frame end. It was queued before the exception, so it isn't lost with
        // it.
        MainThread::Post([&] { seen.push_back(3); });
        throw std::runtime_error("lost");
    });
    MainThread::Post([&] { seen.push_back(2); });
    Frames(1);
    EXPECT_EQ(seen, (std::vector{1, 2}));
    Frames(1);
    EXPECT_EQ(seen, (std::vector{1, 2, 3}));
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

class Visitor : public Component {
public:
    // The task is taken by value: the routine outlives the call, and a reference to the temporary
    // task would dangle at the first pause.
    Routine Visit(Task<int> task) {
        try {
            // Awaiting a failed task throws the original exception, not an AggregateError, so a
            // routine can catch it by its type.
            answer = co_await task;
        } catch (const std::out_of_range& error) {
            complaint = error.what();
        }
    }
    int answer = 0;
    std::string complaint;
};

TEST_F(TaskTest, ARoutineAwaitsATask) {
    Visitor& visitor = Place("{}").Add<Visitor>();
    const CompletionSource<int> good, bad;
    visitor.StartRoutine(visitor.Visit(good.Task()));
    visitor.StartRoutine(visitor.Visit(bad.Task()));
    Frames(2);
    good.Succeed(4);
    bad.Fail(std::out_of_range("too far"));
    // Completing the task doesn't resume the routine on the spot. It goes on in the next frame.
    EXPECT_EQ(visitor.answer, 0);
    Frames(1);
    EXPECT_EQ(visitor.answer, 4);
    EXPECT_EQ(visitor.complaint, "too far");
}

}  // namespace
}  // namespace Engine
