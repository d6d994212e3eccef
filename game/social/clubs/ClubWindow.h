#pragma once

#include <functional>
#include <string>

#include "game/ui/dialogs/AnswerPrompt.h"

namespace Slots {

class IClubSettings;
class IClubsAccess;
class IPlayerInformation;

// The frame of every club screen. They may lie above each other; the back key closes the uppermost.
class ClubWindow : public AnswerPrompt {
public:
    // A copy of the window that this component of a template belongs to, on the screen.
    template <class T>
    static T& Open(const T& component);

    // What a screen hands to a request that changes something. Until the answer the game waits; a refusal is
    // told to the player, and `granted` runs if there is none and the screen is still there.
    static std::function<void(const std::string&)> AwaitAnswer(Engine::Component& screen,
                                                               std::function<void()> granted = {});

    void Leave();  // at once

    void OverlayAwake() override { CloseBy(BackButton, Close); }
    bool blockSoftBackButton() const override;

private:
    static Engine::SceneObject& OpenCopyOf(const Engine::SceneObject& window);

    Engine::Ref<Engine::Button> BackButton;
    AUTHORED(ClubWindow, BackButton)
};

template <class T>
T& ClubWindow::Open(const T& component) {
    return *OpenCopyOf(component.Host()).template Get<T>();
}

// Where all club screens have their data from.
IClubSettings& TheClubSettings();
IClubsAccess& TheClubs();
IPlayerInformation& TheClubPlayer();

}  // namespace Slots
