#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/CellView.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/properties/MiscTools.h"

// Small components for profiles, used by content only.
namespace Slots {

class LoadPlayerProfile : public Engine::Component {
public:
    void LoadPlayerProfileMenu() { Overlays::ShowPlayerProfileOverlay(SlotsGSPlayerState::CurPlayerState); }

private:
    AUTHORED(LoadPlayerProfile, LoadPlayerProfileMenu)
};
DESCRIBED(LoadPlayerProfile, Engine::Component);

// Sends an event when the prompt on which it stands has closed.
class ProfilePrompt : public Engine::Component {
public:
    void OnDisabled() override { SendTo(_profilePromptCloseIdentifier); }

private:
    std::shared_ptr<EventIdentifier> _profilePromptCloseIdentifier;
    AUTHORED(ProfilePrompt, _profilePromptCloseIdentifier)
};
DESCRIBED(ProfilePrompt, Engine::Component);

// A button with a text. It reports a number that identifies it.
class ProfileButton : public Engine::Component {
public:
    void Initialize(int argCallbackData, std::string argButtonText,
                    std::function<void(int)> argSelectCallback) {
        _callbackData = argCallbackData;
        _buttonText->SetText(std::move(argButtonText));
        _selectCallback = std::move(argSelectCallback);
    }
    void OnButtonPressed() {
        if (_selectCallback) _selectCallback(_callbackData);
    }

private:
    Engine::Ref<Engine::Label> _buttonText;
    AUTHORED(ProfileButton, _buttonText, OnButtonPressed)

    std::function<void(int)> _selectCallback;
    int _callbackData = 0;
};
DESCRIBED(ProfileButton, Engine::Component);

// A list cell that has only the button to add a friend.
class FriendsListAddFriendButton : public Engine::CellView {
public:
    void SetData(std::function<void()> argOnFriendButtonPressed) {
        _onFriendButtonPressed = std::move(argOnFriendButtonPressed);
    }
    void OnAddFriendButtonPressed() {
        if (_onFriendButtonPressed) _onFriendButtonPressed();
    }

private:
    AUTHORED(FriendsListAddFriendButton, OnAddFriendButtonPressed)

    std::function<void()> _onFriendButtonPressed;
};
DESCRIBED(FriendsListAddFriendButton, Engine::CellView);

// Lets an animated avatar play the state whose name a stored text value holds.
class AvatarStateMonitor : public Engine::Component {
public:
    void OnCreated() override {
        MiscTools::EZPropertyString::Add(id, defaultState)
            ->onChanged.Add(this, &AvatarStateMonitor::OnAnimationStateChanged);
    }

private:
    void OnAnimationStateChanged(MiscTools::EZPropertyString& pProp) {
        if (!IsActiveAndEnabled()) return;
        auto* animator = Get<Engine::Animator>();
        if (!animator) return Engine::LogError("No Animator Component");
        animator->Play(pProp.Value());
    }

    std::string id, defaultState;
    AUTHORED(AvatarStateMonitor, id, defaultState)
};
DESCRIBED(AvatarStateMonitor, Engine::Component);

}  // namespace Slots
