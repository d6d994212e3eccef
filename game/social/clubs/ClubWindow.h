#pragma once

#include <functional>
#include <string>

#include "game/ui/dialogs/AnswerPrompt.h"

namespace Slots {

class IClubSettings;
class IClubsAccess;
class IPlayerInformation;

// The frame of every club screen. Several of them can be open above each other; the back key closes the
// topmost.
class ClubWindow : public AnswerPrompt {
public:
    // Opens a copy of the template window to which `component` belongs, and returns the copy's component.
    template <class T>
    static T& Open(const T& component);

    // Returns the callback for a request that changes something. Until the backend answers, the game shows
    // that it is waiting. An error is shown to the player, and on success `granted` runs, unless the player
    // has left the screen meanwhile.
    static std::function<void(const std::string&)> AwaitAnswer(Engine::Component& screen,
                                                               std::function<void()> granted = {});

    void Leave();  // closes without a sound, even while it still comes

    void OverlayAwake() override { CloseBy(BackButton, Close); }

private:
    static Engine::SceneObject& OpenCopyOf(const Engine::SceneObject& window);

    Engine::Ref<Engine::Button> BackButton;
    AUTHORED(ClubWindow, BackButton)
};

template <class T>
T& ClubWindow::Open(const T& component) {
    return *OpenCopyOf(component.Host()).template Get<T>();
}

// The data sources of all club screens.
IClubSettings& TheClubSettings();
IClubsAccess& TheClubs();
IPlayerInformation& TheClubPlayer();

}  // namespace Slots
