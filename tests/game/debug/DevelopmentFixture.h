/*
 * Starts the development program on top of the store fixture and offers the steps that tests of
 * the debug tools share: entering a machine, opening a tab of the menu, pressing a row, answering
 * an input window and taking a picture. The helpers that press something wait for the window or
 * scene they need.
 */
#pragma once

#include "engine/object/Log.h"
#include "game/debug/DevelopmentProgram.h"
#include "tests/game/store/StoreFixture.h"

namespace Slots {

// A developer in the lobby of the development program. Set PICTURES to a folder to save screenshots.
class DevelopmentFixture : public StoreFixture {
protected:
    explicit DevelopmentFixture(int level = 9) : StoreFixture("google", level) {
        // Forgets what was logged before the development program starts, so that tests judge only
        // what comes later.
        Engine::LoggedProblems().clear();
        StartAsDeveloper();
        Arrive();
    }

    void StartAsDeveloper() {
        Engine::TheApplication().Open(settings);
        // DevelopmentProgram::Begin() has to run before the first scene is loaded, and both wait
        // until Open has been given the settings.
        Engine::TheApplication().Begin([] {
            DevelopmentProgram::Begin();
            Engine::TheScenes().Load("First");
        });
        Engine::Driver::Frames(1);
    }

    static void EnterMachine(const std::string& machine = "HarbourLights") {
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }

    static void OpenMenu(const std::string& tab) {
        Press("DebugMenuButton");
        WaitForDialog("DebugScrollView");
        Press(tab + "Tab");
        Frames(2);
    }

    // Pages down until the row is visible, and presses it.
    static void PressRow(const std::string& row) {
        // IsShown is asked first, because WaitForObject would wait for a row that isn't there yet.
        // After four pages the press is tried anyway.
        for (int page = 0; page < 4 && !(IsShown(row) && CanBePressed(WaitForObject(row))); ++page) {
            Press("DownButton");
            Frames(2);
        }
        Press(row);
    }

    static void Reply(const std::string& text) {
        WaitForDialog("DebugInputOverlay");
        Seconds(0.5);
        Type(text);
        Look("Input");
        Press("ConfirmButton");
        Seconds(1);
    }

    static void Look(const std::string& name) {
        // These frames pass whether or not a picture is saved, so a run takes the same course with
        // and without PICTURES.
        Frames(2);
        if (const char* folder = std::getenv("PICTURES"))
            SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }
};

}  // namespace Slots
