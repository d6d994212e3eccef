/*
 * Passes calls between authored content and the game. Most components wait for content to call a
 * method, then raise an event, change an object or call a game function. The others act on their
 * own: they subscribe when they start, or raise an event when they are enabled. None of them uses
 * another, so each can be changed alone.
 */
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/badges/NotificationButton.h"
#include "game/ui/dialogs/Overlays.h"

// Small components that connect the lobby's buttons and animations with the game. Used by content only.
namespace Slots {

using Engine::Component;

// Reports to the analytics that the player has gone to another place.
class AnalyticsNavigation : public Component {
public:
    // If content sets neither field, this reports the lobby as the place and an unknown action.
    void TriggerNavigation() { TheGameState().ChangeLocation(_navigateToLocation, _uiAction); }

private:
    GameLocation _navigateToLocation = GameLocation::Lobby;
    UIAction _uiAction = UIAction::Unknown;
    AUTHORED(AnalyticsNavigation, _navigateToLocation, _uiAction, TriggerNavigation)
};
DESCRIBED(AnalyticsNavigation, Component);

class BoolEventInverter : public Component {
public:
    // Lets one bool event drive a target that needs the opposite value: true arrives, false is
    // passed on.
    void Invert(bool value) { _invertedValueEvent(!value); }

private:
    Engine::Event<bool> _invertedValueEvent;
    AUTHORED(BoolEventInverter, _invertedValueEvent, Invert)
};
DESCRIBED(BoolEventInverter, Component);

class CloseWindow : public Component {
public:
    // Destroys the object set in content, which need not be the one that holds this component.
    void CloseButtonPressed() { Engine::Destroy(_window); }

private:
    Engine::Ref<Engine::SceneObject> _window;
    AUTHORED(CloseWindow, _window, CloseButtonPressed)
};
DESCRIBED(CloseWindow, Component);

// Opens the daily challenges, which are available from a certain level on.
class DailyChallengeButtonObject : public Component {
public:
    // The click is connected here, so content that also connects the same button to
    // OnDailyChallenge would run it twice for each press.
    void OnStarted() override { _button->OnClick().Add(this, &DailyChallengeButtonObject::OnDailyChallenge); }
    void OnDailyChallenge() {
        // Raises one of two events and leaves the rest to content. Missing settings and disabled
        // leagues also lead to _minimumLevelNotReached, so that event doesn't prove that the
        // player's level is too low.
        const auto leagues = LeaguesSettings::Instance();
        leagues && leagues->LeagueEnabledAndUnlocked() ? _minimumLevelReached() : _minimumLevelNotReached();
    }

private:
    Engine::Ref<Engine::Button> _button;
    Engine::Event<> _minimumLevelNotReached, _minimumLevelReached;
    AUTHORED(DailyChallengeButtonObject, _button, _minimumLevelNotReached, _minimumLevelReached,
             OnDailyChallenge)
};
DESCRIBED(DailyChallengeButtonObject, Component);

class GiftsDisplay : public Component {
public:
    void ShowGiftingWindow() { Overlays::ShowGiftingOverlay(); }

private:
    AUTHORED(GiftsDisplay, ShowGiftingWindow)
};
DESCRIBED(GiftsDisplay, Component);

class LoadingTextUpdater : public Component {
public:
    // The label keeps its former text until content calls this.
    void AssignText() { _textDisplay->SetText(_textValue); }

private:
    Engine::Ref<Engine::Label> _textDisplay;
    std::string _textValue;
    AUTHORED(LoadingTextUpdater, _textDisplay, _textValue, AssignText)
};
DESCRIBED(LoadingTextUpdater, Component);

class LobbyBottomHudSetup : public Component {
public:
    // Raised each time the object is enabled, not just the first time, so whatever listens must
    // bear repeated calls.
    void OnEnabled() override { _finishedSetup(); }

private:
    Engine::Event<> _finishedSetup;
    AUTHORED(LobbyBottomHudSetup, _finishedSetup)
};
DESCRIBED(LobbyBottomHudSetup, Component);

// ---- Badges ----

// Keeps the number on the inbox button up to date.
class NotificationButtonInboxListener : public Component {
public:
    void OnStarted() override {
        // Only subscribes and doesn't refresh the count itself, so the first refresh from here
        // comes with the next inbox update.
        ExternalDataRepository::Instance().InboxAccess().OnInboxUpdateAction.Add(
            this, [this] { _notificationButton->RefreshCount(); });
    }

private:
    Engine::Ref<NotificationButton> _notificationButton;
    AUTHORED(NotificationButtonInboxListener, _notificationButton)
};
DESCRIBED(NotificationButtonInboxListener, Component);

}  // namespace Slots
