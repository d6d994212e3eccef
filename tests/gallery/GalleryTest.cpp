#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "tests/gallery/Gallery.h"

using namespace Engine;

TEST(Gallery, Plays) {
    RunSettings settings;
    settings.headless = true;
    settings.data = testing::TempDir() + "gallery";
    settings.seed = 1;
    TheApplication().Open(settings);
    Gallery::Open();
    Driver::WaitForScene("Gallery");
    TheApplication().Close();
}
