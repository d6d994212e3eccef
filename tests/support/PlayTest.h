#pragma once

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {

// Plays the game like a script: without a window, from a first start, with a clock and random numbers that
// are always the same.
class PlayTest : public testing::Test {
protected:
    explicit PlayTest(std::filesystem::path content = {}) : settings(Settings(std::move(content))) {
        std::filesystem::remove_all(settings.data);
        TheApplication().Open(settings);
    }
    ~PlayTest() override {
        TheApplication().Close();
        WorkerPool::WaitUntilIdle();
        std::error_code ignored;
        if (!HasFailure()) std::filesystem::remove_all(settings.data, ignored);  // 7 GB for all tests
    }

    static RunSettings Settings(std::filesystem::path content) {
        RunSettings settings;
        settings.content = std::move(content);
        settings.headless = true;
        settings.seed = 1;
        std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
        std::ranges::replace(name, '/', '-');
        settings.data = std::filesystem::path(testing::TempDir()) / ("play-" + name);
        return settings;
    }
    const RunSettings settings;
};

}  // namespace Engine
