#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <optional>

#include "engine/object/LogRoute.h"
#include "engine/storage/FolderLock.h"
#include "engine/tasks/WorkerPool.h"

namespace {

// In seconds. A test that takes longer is named before the whole program is stopped.
constexpr unsigned kLongestTest = 800;

void Print(const std::string& text) { (void)!write(STDERR_FILENO, text.data(), text.size()); }

// Shows the log of failed tests only, because many tests cause errors on purpose.
class LogOfFailedTests : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Engine::KeepConsoleLines();
        alarm(kLongestTest);
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        alarm(0);
        const std::string lines = Engine::TakeConsoleLines();
        if (test.result()->Failed()) Print(lines);
    }
};

// The same tests may run twice at the same time. So each program keeps its files in the first folder that no
// other one uses. A crash leaves files there that another user cannot change, so each user has their own.
class OwnFolder {
public:
    OwnFolder() {
        constexpr const char* kOwner = "TEST_TMPDIR_OWNER";
        if (std::getenv(kOwner)) return;  // this process was started by a test, and shares its folder
        const std::string all = testing::TempDir() + "run-" + std::to_string(getuid()) + "-";
        for (int number = 1; !_lock; ++number) {
            const std::string folder = all + std::to_string(number);
            try {
                _lock.emplace(folder);
            } catch (const std::runtime_error&) {
                if (number == kMostPrograms) throw;
                continue;
            }
            setenv("TEST_TMPDIR", folder.c_str(), true);
        }
        setenv(kOwner, std::to_string(getpid()).c_str(), true);
    }

private:
    static constexpr int kMostPrograms = 1000;
    std::optional<Engine::FolderLock> _lock;
};

void PrintLogAndDie(int signal) {
    for (const int other : {signal, SIGALRM}) std::signal(other, SIG_DFL);
    alarm(5);  // the interrupted code may hold the lock of the log
    if (const auto* test = testing::UnitTest::GetInstance()->current_test_info())
        Print(std::string(test->test_suite_name()) + "." + test->name() + " ends the program. Its log:\n");
    Print(Engine::TakeConsoleLines());
    raise(signal);
}

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    const OwnFolder folder;
    testing::UnitTest::GetInstance()->listeners().Append(new LogOfFailedTests);
    for (const int signal : {SIGABRT, SIGSEGV, SIGALRM})
        if (const auto known = std::signal(signal, PrintLogAndDie); known != SIG_DFL)
            std::signal(signal, known);  // leaves the signal to a sanitizer, which reports more
    const int result = RUN_ALL_TESTS();
    Engine::WorkerPool::Stop();  // before anything is destroyed that workers may use
    return result;
}
