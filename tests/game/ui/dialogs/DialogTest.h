/*
 * Gives tests of dialogs a common footing. A protocol pushed onto the overlay manager writes each
 * opening and dismissal into one string, and Heard returns and empties it, so that a check sees
 * only what is new. Pressing a button and reading a text both go through Find.
 */
#pragma once

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/support/GameFolders.h"
#include "tests/support/ScreenTest.h"

namespace Slots {

// Opens the game's own dialogs, presses their buttons, and records how they are answered.
class DialogTest : public Engine::ScreenTest {
protected:
    DialogTest() {
        _protocol = Manager().PushProtocol({
            .WillShowOverlay = [this](Overlay& overlay) { _heard += overlay.Host().Name() + " opens, "; },
            .WillDismissOverlay = [this](Overlay&,
                                         auto result) { _heard += "leaves by " + Name(result) + ", "; },
            .DidDismissOverlay = [this](Overlay&,
                                        auto result) { _heard += "gone by " + Name(result) + ", "; },
        });
    }

    static OverlayManager& Manager() { return *OverlayManager::Instance(); }
    static Overlay& Top() { return *Manager().TopOverlay(); }
    template <class T>
    static T& Top() {
        // Throws std::bad_cast if another type of dialog is on top.
        return dynamic_cast<T&>(Top());
    }
    std::string Heard() { return std::exchange(_heard, {}); }

    // Searches the visible objects of all dialogs.
    static Engine::SceneObject& Find(const std::string& name) {
        Engine::SceneObject* found = nullptr;
        Manager().Host().ForEach([&](Engine::SceneObject& object) {
            // The search goes on after a match, so the last visible object of that name wins.
            if (object.Name() == name && object.IsActiveInHierarchy()) found = &object;
        });
        // Callers can use the result unchecked, and a missing object is named in the failure.
        if (!found) throw std::runtime_error("nobody sees " + name);
        return *found;
    }
    static std::string TextOf(const std::string& name) { return Find(name).Get<Engine::Label>()->Text(); }
    static void Press(const std::string& button) { Click(Find(button)); }
    static void PressBack() { Stroke(Engine::Key::Back); }
    // Counts 60 frames to the second and drops fractions: 0.5 gives 30 frames.
    static void Seconds(float seconds) { Frames(int(seconds * 60)); }
    static void Zoom() { Seconds(0.5f); }  // longer than any dialog takes to appear or disappear

    const Engine::GameFolders _folders;

private:
    static std::string Name(Overlay::OverlayResultButtonType result) {
        return result == Overlay::Close ? "close" : result == Overlay::Left ? "left" : "right";
    }

    std::string _heard;
    // Its callbacks write to _heard. Members are destroyed in reverse order, so this goes first,
    // while the string still exists.
    PushedProtocol _protocol;
};

}  // namespace Slots
