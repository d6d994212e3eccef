#pragma once

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/app/Driver.h"

namespace Engine {

// Plays the game like a script: without a window, from a first start, with a clock and random numbers that
// are always the same.
class PlayTest : public testing::Test {
protected:
    PlayTest() {
        std::filesystem::remove_all(settings.data);
        TheApplication().Open(settings);
    }
    ~PlayTest() override { TheApplication().Close(); }

    static RunSettings Settings() {
        RunSettings settings;
        settings.headless = true;
        settings.seed = 1;
        const auto* test = testing::UnitTest::GetInstance()->current_test_info();
        settings.data = std::filesystem::path(testing::TempDir()) / ("play-" + std::string(test->name()));
        return settings;
    }
    const RunSettings settings = Settings();
};

}  // namespace Engine
