/*
 * Chains steps onto tasks with ThenTryWith, ThenCatchWith and ThenFinallyWith, then checks the
 * async manager that brings results to the main thread. The small factories make tasks that have
 * failed, were cancelled or finish on a worker, and OutcomeOf turns any outcome into a text to
 * compare. The manager's tests note callbacks in _seen and move time with Frames, since callbacks
 * run during a frame and not when a task completes.
 */
#include <gtest/gtest.h>

#include "game/core/Container.h"
#include "game/core/tasks/AsyncManagerInstaller.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "tests/support/FinishedTask.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Engine::CompletionSource;
using Engine::Finished;
using Engine::TaskStatus;

std::exception_ptr Error(const char* text) { return std::make_exception_ptr(std::runtime_error(text)); }

// The task is settled before it is returned, so chaining onto it involves no waiting.
template <class T>
Task<T> Failed(AggregateError::Errors causes) {
    const CompletionSource<T> source;
    source.Fail(std::move(causes));
    return source.Task();
}
template <class T>
Task<T> Cancelled() {
    const CompletionSource<T> source;
    source.Cancel();
    return source.Task();
}
// Comes from a worker, so the task may still be running when it is returned; this covers the path
// where a chain has to wait.
template <class T>
Task<T> Later(T value) {
    return Engine::WorkerPool::Run([value] { return value; });
}

// The result as a text, "cancelled", or the errors: "first, second".
template <class T>
std::string OutcomeOf(const Task<T>& task) {
    // Finished comes first, because a task from Later may have no final status yet.
    switch (Finished(task).Status()) {
        case TaskStatus::kFaulted: return task.Error().what();
        case TaskStatus::kCancelled: return "cancelled";
        default:
            // A Task<void> has no value for to_string, so that branch must not be compiled for it.
            if constexpr (std::is_void_v<T>)
                return "done";
            else
                return std::to_string(task.Result());
    }
}

const auto kTwice = [](int value) { return 2 * value; };
const auto kTwiceLater = [](int value) { return Later(2 * value); };
// The return type is spelled out because a lambda that only throws would be deduced as void and
// count as a step without a result.
const auto kThrow = [](int) -> int { throw std::runtime_error("the step"); };
// Declared as returning a task, so it takes the other form of ThenTryWith, yet throws before there
// is one.
const auto kThrowBeforeTheTask = [](int) -> Task<int> { throw std::runtime_error("the step"); };
const auto kFailLater = [](int) { return Failed<int>({Error("inner a"), Error("inner b")}); };
const auto kCancelLater = [](int) { return Cancelled<int>(); };

TEST(TaskChain, AStepRunsAfterASuccessAndItsOutcomeCounts) {
    const Task<int> done = Task<int>::Completed(5);
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kTwice)), "10");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kTwiceLater)), "10");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kThrow)), "the step");
    // The exception becomes the fault of the resulting task and doesn't leave the call.
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kThrowBeforeTheTask)), "the step");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kFailLater)), "inner a, inner b");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, kCancelLater)), "cancelled");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, [](int) {})), "done");
    EXPECT_EQ(OutcomeOf(ThenTryWith(done, [](int) { return Task<>::Completed(); })), "done");
    EXPECT_EQ(OutcomeOf(ThenTryWith(Task<>::Completed(), [] { return 3; })), "3");
    EXPECT_EQ(OutcomeOf(ThenTryWith(Task<>::Completed(), [] { return Later(3); })), "3");
    // Without a second task, everything happens during the call.
    EXPECT_TRUE(ThenTryWith(done, kTwice).IsCompleted());
}

TEST(TaskChain, AFaultOrACancellationPassesByTheSteps) {
    int steps = 0;
    // The comma expression counts the call and then returns the value, so a step that runs shows
    // up in steps.
    const auto count = [&](int value) { return ++steps, value; };
    const auto countLater = [&](int value) { return ++steps, Later(value); };
    const Task<int> failed = Failed<int>({Error("first"), Error("second")});
    const Task<int> passed = ThenTryWith(ThenTryWith(failed, count), countLater);
    EXPECT_EQ(OutcomeOf(passed), "first, second");
    // The two causes stay side by side after two links; they are not wrapped once per link.
    EXPECT_EQ(passed.Error().Causes().size(), 2u);
    EXPECT_EQ(OutcomeOf(ThenTryWith(ThenTryWith(Cancelled<int>(), count), countLater)), "cancelled");
    EXPECT_EQ(steps, 0);
}

TEST(TaskChain, AStepWithoutItsTaskIsAFaultThatNamesTheForm) {
    // The message ends with the signature of the form used. There are four, since the earlier task
    // and the step's task may each have a value or none.
    const std::string text =
        "The lambda parameter named 'toExecute' returned a null task when executed. Lambda was executed in "
        "call : "
        "ThenTryWith(";
    const Task<int> five = Task<int>::Completed(5);
    // A default-constructed Task stands for no task, unlike Task<>::Completed().
    EXPECT_EQ(OutcomeOf(ThenTryWith(five, [](int) { return Task<>(); })),
              text + "Func<T, Task> toExecute (taskToExecute)");
    EXPECT_EQ(OutcomeOf(ThenTryWith(five, [](int) { return Task<int>(); })),
              text + "Func<T1, Task<T2>> toExecute (taskToExecute)");
    EXPECT_EQ(OutcomeOf(ThenTryWith(Task<>::Completed(), [] { return Task<>(); })),
              text + "Func<Task> toExecute (taskToExecute)");
    EXPECT_EQ(OutcomeOf(ThenTryWith(Task<>::Completed(), [] { return Task<int>(); })),
              text + "Func<Task<T>> toExecute (taskToExecute)");
}

TEST(TaskChain, AHandledFaultIsASuccess) {
    std::string seen;
    const HandleExceptions note = [&](const AggregateError& error) { seen += error.what(); };
    const HandleExceptions refuse = [](const AggregateError&) { throw std::runtime_error("unhandled"); };
    // One cause that is itself an aggregate of two. The handler gets it flattened, so it sees "a,
    // b".
    const auto nested = std::make_exception_ptr(AggregateError({Error("a"), Error("b")}));
    // With a fallback value the result is a Task<int> holding 7; without one, two lines below, it
    // is a task without a value.
    EXPECT_EQ(OutcomeOf(ThenCatchWith(Failed<int>({nested}), note, 7)), "7");
    EXPECT_EQ(seen, "a, b");
    EXPECT_EQ(OutcomeOf(ThenCatchWith(Failed<int>({nested}), note)), "done");
    // What the handler throws takes the place of the original errors.
    EXPECT_EQ(OutcomeOf(ThenCatchWith(Failed<int>({nested}), refuse, 7)), "unhandled");
    // Here and in the next line refuse would throw if it were called, so the unchanged outcome
    // shows that only a fault reaches the handler.
    EXPECT_EQ(OutcomeOf(ThenCatchWith(Task<int>::Completed(5), refuse, 7)), "5");
    EXPECT_EQ(OutcomeOf(ThenCatchWith(Cancelled<int>(), refuse, 7)), "cancelled");
}

TEST(TaskChain, AFinalActionChangesNothingUnlessItFails) {
    int runs = 0;
    const auto count = [&] { ++runs; };
    const auto fail = [] { throw std::runtime_error("clean-up"); };
    EXPECT_EQ(OutcomeOf(ThenFinallyWith(Task<int>::Completed(5), count)), "5");
    EXPECT_EQ(OutcomeOf(ThenFinallyWith(Failed<int>({Error("a")}), count)), "a");
    EXPECT_EQ(OutcomeOf(ThenFinallyWith(Cancelled<void>(), count)), "cancelled");
    // One run for each of success, fault and cancellation.
    EXPECT_EQ(runs, 3);
    // A failing final action turns a success into a fault; after a fault, its error is added
    // behind the earlier one, giving "a, clean-up".
    EXPECT_EQ(OutcomeOf(ThenFinallyWith(Task<int>::Completed(5), fail)), "clean-up");
    EXPECT_EQ(OutcomeOf(ThenFinallyWith(Failed<int>({Error("a")}), fail)), "a, clean-up");
}

TEST(TaskChain, AListGoesOnOnceAllHaveSucceeded) {
    int runs = 0;
    const auto count = [&] { ++runs; };
    const Task<int> a = Failed<int>({Error("a1"), Error("a2")}), c = Failed<int>({Error("c")});
    // A fault outweighs a cancellation, and the causes are gathered in list order from all failed
    // tasks, not just the first.
    EXPECT_EQ(OutcomeOf(ThenTryWith({a, Cancelled<void>(), c}, count)), "a1, a2, c");
    EXPECT_EQ(OutcomeOf(ThenTryWith({Task<>::Completed(), Cancelled<void>()}, count)), "cancelled");
    EXPECT_EQ(runs, 0);
    // The list waits for all three workers, and count still runs only once.
    EXPECT_EQ(OutcomeOf(ThenTryWith({Later(1), Later(2), Later(3)}, count)), "done");
    EXPECT_EQ(runs, 1);
}

// Gives the parameter name for a null argument, the message for another argument error and "none"
// if the call returns. Other exceptions pass through and fail the test.
template <class Call>
std::string Complaint(const Call& call) {
    try {
        call();
    } catch (const ArgumentNullError& error) {
        return error.ParamName();
    } catch (const ArgumentError& error) {
        return error.what();
    }
    return "none";
}

TEST(TaskChain, WhatIsMissingIsRefusedAtOnce) {
    const Task<int> none, five = Task<int>::Completed(5);
    // An empty function, which must be refused when the chain is built and not when the step is
    // due.
    const std::function<void()> nothing;
    // Both arguments are missing here, and the first one is reported.
    EXPECT_EQ(Complaint([&] { ThenTryWith(none, nothing); }), "taskToContinueFrom");
    EXPECT_EQ(Complaint([&] { ThenTryWith(five, nothing); }), "toExecute");
    EXPECT_EQ(Complaint([&] { ThenCatchWith(five, nullptr, 1); }), "handleExceptionsAction");
    EXPECT_EQ(Complaint([&] { ThenFinallyWith(five, nothing); }), "toExecute");
    EXPECT_EQ(Complaint([&] { ThenTryWith(std::vector<Task<>>(), [] {}); }), "TaskList cannot be empty.");
    EXPECT_EQ(Complaint([&] { ThenTryWith({five, none}, [] {}); }), "One of the tasks in taskList was null");
}

// ---- Results on the main thread ----

class AsyncManagerTest : public Engine::WorldTest {
protected:
    // The object from Place carries the pump that runs the callbacks. Resolve needs the bindings
    // to be installed first, and one frame passes before the test body starts.
    AsyncManagerTest() {
        AsyncManagerInstaller(AsyncManagerConfiguration(&Place("{}"))).InstallBindings(_container);
        _manager = _container.Resolve<IVexelSafeAsyncManager>();
        Frames(1);
    }

    // Keeps only the pointer, so text must outlive the callback, as a literal does.
    IVexelSafeAsyncManager::SuccessCallBack<void> Note(const char* text) {
        return [this, text] { _seen += text; };
    }
    // Adds the message and the number of causes, such as "a, b/2", which tells two flat causes
    // from one nested cause with the same message.
    IVexelSafeAsyncManager::FailureCallBack NoteError() {
        return [this](const AggregateError& error) {
            _seen += error.what() + std::string("/") + std::to_string(error.Causes().size());
        };
    }

    Container _container;
    std::shared_ptr<IVexelSafeAsyncManager> _manager;
    std::string _seen;
};

TEST_F(AsyncManagerTest, CallbacksComeInTheNextFrameInTheOrderOfAdding) {
    const CompletionSource<int> first;
    const CompletionSource<> second, never;
    // Added first and left unfinished, to show that a waiting entry doesn't hold up those behind
    // it.
    _manager->AddTaskCompletionInstruction(never.Task(), Note("never"), NoteError());
    _manager->AddTaskCompletionInstruction(
        first.Task(), [&](int value) { _seen += std::to_string(value); }, NoteError());
    _manager->AddTaskCompletionInstruction(second.Task(), Note("b"), NoteError());
    // The second task finishes before the first, but the callbacks still come in the order of
    // adding, giving "1b".
    second.Succeed();
    first.Succeed(1);
    EXPECT_EQ(_seen, "");
    Frames(1);
    EXPECT_EQ(_seen, "1b");
    // Further frames must not repeat a callback that has already run.
    Frames(3);
    EXPECT_EQ(_seen, "1b");
}

TEST_F(AsyncManagerTest, ACallbackMayAddMoreAndMayFail) {
    const auto done = Task<>::Completed();
    // Adds an entry while the manager is working through its entries. The new one waits for the
    // next frame although its task is already complete.
    const std::function<void()> more = [&] {
        _manager->AddTaskCompletionInstruction(done, Note("later"), nullptr);
    };
    const std::function<void()> fail = [] { throw std::runtime_error("careless"); };
    _manager->AddTaskCompletionInstruction(done, more, nullptr);
    // The exception is logged, and the entry after it still runs in the same frame.
    _manager->AddTaskCompletionInstruction(done, fail, nullptr);
    _manager->AddTaskCompletionInstruction(done, Note("now "), nullptr);
    Frames(1);
    EXPECT_EQ(_seen, "now ");
    ASSERT_EQ(Engine::LoggedProblems().size(), 1u);
    EXPECT_TRUE(Engine::LoggedProblems()[0].ends_with("careless"));
    Frames(1);
    EXPECT_EQ(_seen, "now later");
}

TEST_F(AsyncManagerTest, FaultsComeFlatAndCancellationsNotAtAll) {
    const auto nested = std::make_exception_ptr(AggregateError({Error("a"), Error("b")}));
    _manager->AddTaskCompletionInstruction(Failed<int>({nested}), [](int) {}, NoteError());
    // A cancelled task calls neither callback, so _seen holds only the errors of the first one.
    _manager->AddTaskCompletionInstruction(Cancelled<void>(), Note("cancelled"), NoteError());
    EXPECT_THROW(_manager->AddTaskCompletionInstruction(Task<>(), Note("none"), NoteError()),
                 ArgumentNullError);
    Frames(2);
    EXPECT_EQ(_seen, "a, b/2");
}

// These callers occupy all workers, so they must not have to wait for a free one.
TEST_F(AsyncManagerTest, ActionsFromWorkersRunOnTheMainThread) {
    int runs = 0;
    for (int i = 0; i < 100; ++i)
        Engine::WorkerPool::Post(
            [&] { _manager->ExecuteActionOnMainThread([&] { runs += Engine::MainThread::IsCurrent(); }); });
    Engine::WorkerPool::WaitUntilIdle();
    // All workers are done, yet nothing has run, because no frame has passed.
    EXPECT_EQ(runs, 0);
    Frames(1);
    EXPECT_EQ(runs, 100);
}

TEST(AsyncManagerInstaller, NeedsAnObjectForThePump) {
    EXPECT_EQ(Complaint([] { AsyncManagerConfiguration(nullptr); }), "PersistentObject");
}

}  // namespace
}  // namespace Slots
