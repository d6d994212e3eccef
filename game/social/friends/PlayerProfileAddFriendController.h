#pragma once

#include "engine/object/Event.h"
#include "game/social/friends/ColumnFriendItem.h"

namespace Engine {
class Button;
class InputField;
}  // namespace Engine

namespace Slots {

// Finds a player by the friend code. The friend request itself is sent from the player's profile.
class PlayerProfileAddFriendController : public Engine::Component {
public:
    void Initialize(CardCallback argOnPlayerProfilePressed);
    void Show() { _parentContent->SetActive(true); }
    void Hide() { _parentContent->SetActive(false); }
    void OnFriendCodeEntered();
    void ResetAddFriendMenu();

private:
    void ShowFound(std::shared_ptr<PlayerProfileCardData> card);  // null if no player has this code
    void OnPlayerProfileIconPressed() { _onProfileIconPressed(*_foundPlayerProfileCardData); }

    Engine::Ref<PlayerProfileIcon> _playerProfileIcon;
    Engine::Ref<Engine::Button> _addFriendButton;
    Engine::Ref<Engine::InputField> _inputField;
    Engine::Ref<Engine::SceneObject> _parentContent;
    Engine::Event<std::string> _onValidCodeText;  // carries the name of the player who was found
    Engine::Event<> _onInvalidCodeText, _onReset;
    AUTHORED(PlayerProfileAddFriendController, _playerProfileIcon, _addFriendButton, _inputField,
             _parentContent, _onValidCodeText, _onInvalidCodeText, _onReset, OnFriendCodeEntered)

    CardCallback _onProfileIconPressed;
    std::shared_ptr<PlayerProfileCardData> _foundPlayerProfileCardData;
    int _searches = 0;
};

}  // namespace Slots
