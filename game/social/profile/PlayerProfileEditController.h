/*
 * Declares the page on which a player edits the profile. The stored record comes in through
 * Initialize and is shared by pointer, while the edit is gathered in _card and _profile, which the
 * page owns by value. Handlers for name, gender and age write one kind of input each, and the
 * avatar and ring cells report back by index. TakeAnswer receives a saved update together with an
 * error text, and the callback from Initialize carries an update to the owner of the data.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/state/player/ProfileRecords.h"

namespace Engine {
// The page holds these types through Ref, so forward declarations are enough here. Code that calls
// into them needs their own headers.
class Button;
class Dropdown;
class Label;
class Toggle;
}  // namespace Engine

namespace Slots {

class PlayerProfileIcon;
class ProfileChoice;
class SharedInputField;
struct PlayerInventoryItem;

// The page on which the player changes name, portrait, ring, gender and age. It edits a copy; the window's
// data changes only after the backend has stored the edit.
class PlayerProfileEditController : public Engine::Component {
public:
    void Initialize(std::shared_ptr<PlayerProfileData> argPlayerProfileData,
                    std::function<void(const UpdateInfo&)> argPlayerDataEdited);
    void Show();  // begins with the stored values
    void Hide();

    void OnPlayerNameChanged(std::string argNameChange);
    void OnGenderTogglePressed();
    void OnAgeDropdownValueChanged(int argIndex);
    void OnConfirmButtonPressed();

private:
    // A cell reports the index that it was given in ProfileChoice::Initialize. Where that index is
    // used to look up a cell here, the order of cells must stay as it was when the row was filled.
    struct Row {
        std::vector<Engine::Ref<ProfileChoice>> cells;

        const ProfileChoice* Find(const std::string& asset) const;  // null if the player does not own it
        void Check(const std::string& asset) const;
    };

    // The pointer type of select fits both OnPlayerAvatarItemSelected and
    // OnPlayerRingItemSelected, so the same code can fill either row.
    void Fill(Row& row, const std::vector<std::shared_ptr<PlayerInventoryItem>>& items,
              const ProfileChoice& cellTemplate, Engine::SceneObject* parent,
              void (PlayerProfileEditController::*select)(int));
    void SetPlayerData();
    void NameLengths();
    void OnPlayerAvatarItemSelected(int argIndex);
    void OnPlayerRingItemSelected(int argIndex);
    void ShowEdit();
    bool CanDisableConfirmButton() const;
    void TakeAnswer(std::shared_ptr<UpdateInfo> saved, const std::string& error);
    void FireAnalyticEvent(const UpdateInfo& saved) const;

    std::string _defaultButtonClickAudioEvent = "profile_tab_event",
                _avatarOrFrameClickAudioEvent = "profile_choice_event",
                _editConfirmClickAudioEvent = "profile_save_event";
    Engine::Ref<PlayerProfileIcon> _playerProfileIcon;
    Engine::Ref<Engine::Label> _headerPlayerName, _nameCaption;
    Engine::Ref<SharedInputField> _playerInputField;
    Engine::Ref<Engine::Dropdown> _ageDropDown;
    Engine::Ref<Engine::Toggle> _buttonMale, _buttonFemale;
    Engine::Ref<Engine::SceneObject> _avatarPictureLayoutGroup, _profileRingLayoutGroup, _parentContent;
    Engine::Ref<ProfileChoice> _playerProfileAvatarTemplate, _playerProfileRingTemplate;
    Engine::Ref<Engine::Button> _buttonConfirm;
    Engine::Event<> _onInvalidNameText;
    // The avatar and ring handlers are missing from this list because they have the signature that
    // Fill takes, and are not meant for binding in content.
    AUTHORED(PlayerProfileEditController, _defaultButtonClickAudioEvent, _avatarOrFrameClickAudioEvent,
             _editConfirmClickAudioEvent, _playerProfileIcon, _headerPlayerName, _nameCaption,
             _playerInputField, _ageDropDown, _buttonMale, _buttonFemale, _avatarPictureLayoutGroup,
             _profileRingLayoutGroup, _parentContent, _playerProfileAvatarTemplate,
             _playerProfileRingTemplate, _buttonConfirm, _onInvalidNameText, OnPlayerNameChanged,
             OnGenderTogglePressed, OnAgeDropdownValueChanged, OnConfirmButtonPressed)

    std::shared_ptr<PlayerProfileData> _playerProfileData;  // as stored
    // The update is passed by reference, so a receiver that needs it after the call has to copy
    // it.
    std::function<void(const UpdateInfo&)> _onPlayerDataEdited;
    Row _avatarIcons, _avatarRings;
    // A value of its own, unlike _playerProfileData: writing through that pointer is seen by
    // everyone who shares the record.
    PlayerProfileCardData _card;  // as edited
    Profile _profile;
};

}  // namespace Slots
