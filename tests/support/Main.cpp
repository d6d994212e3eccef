#include <gtest/gtest.h>

#include "engine/tasks/WorkerPool.h"

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    const int result = RUN_ALL_TESTS();
    Engine::WorkerPool::Stop();  // while all that workers may use is still there
    return result;
}
