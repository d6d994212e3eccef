/*
 * Lets the player edit name, picture, ring, gender and age, and saves the result to the backend.
 * Show copies the stored data into _card and _profile, and the edits change only these copies, so
 * opening the page again drops what was not saved. After each edit ShowEdit compares the copies
 * with the stored data and sets the confirm button accordingly. A successful answer replaces the
 * stored data, refills the page and runs the callback given to Initialize, which must come before
 * Show.
 */
#include "game/social/profile/PlayerProfileEditController.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/core/text/Format.h"
#include "game/social/SocialWindow.h"
#include "game/social/profile/ProfileChoices.h"
#include "game/social/profile/SharedInputField.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(PlayerProfileEditController, Engine::Component);

namespace {

// kRefusedName is both the error text that TakeAnswer compares with the backend's answer and the
// title of the prompt, so rewording it for players would break the comparison.
constexpr const char *UNSPECIFIED = "unspecified", *kRefusedName = "Blacklisted name";

// Indexed by the state of the two toggles: male counts 1, female 2.
constexpr const char* kGenders[] = {"None", "Male", "Female", "Both"};

// Case is ignored, so "female" gives 2. A text that matches no entry counts as 0, like "None".
int GenderOf(const Profile& profile) {
    for (int gender = 1; gender < int(std::size(kGenders)); ++gender)
        if (boost::iequals(profile.Gender, kGenders[gender])) return gender;
    return 0;
}

}  // namespace

// Null if no cell has the asset, as when the player's present picture is not among the items in
// the row.
const ProfileChoice* PlayerProfileEditController::Row::Find(const std::string& asset) const {
    const auto found = std::ranges::find(cells, asset, [](const auto& cell) { return cell->AssetUrl(); });
    return found == cells.end() ? nullptr : found->Get();
}

// Visits all cells, so the old mark goes as the new one appears. An asset outside the row leaves
// none checked.
void PlayerProfileEditController::Row::Check(const std::string& asset) const {
    for (const auto& cell : cells) cell->SetCheckMarkEnabled(cell->AssetUrl() == asset);
}

// ---- Filling the page ----

void PlayerProfileEditController::Initialize(std::shared_ptr<PlayerProfileData> argPlayerProfileData,
                                             std::function<void(const UpdateInfo&)> argPlayerDataEdited) {
    _playerProfileData = std::move(argPlayerProfileData);
    // The other methods dereference the profile without a test. The default is written into the
    // shared object, so its other holders see it too.
    if (!_playerProfileData->PlayerProfile)
        _playerProfileData->PlayerProfile = std::make_shared<Profile>(kGenders[0], UNSPECIFIED);
    _onPlayerDataEdited = std::move(argPlayerDataEdited);
    NameLengths();
    const auto& player = ExternalDataRepository::Instance().PlayerInformation();
    Fill(_avatarIcons, player.AvatarIcons(), *_playerProfileAvatarTemplate, _avatarPictureLayoutGroup,
         &PlayerProfileEditController::OnPlayerAvatarItemSelected);
    Fill(_avatarRings, player.FrameRings(), *_playerProfileRingTemplate, _profileRingLayoutGroup,
         &PlayerProfileEditController::OnPlayerRingItemSelected);
}

void PlayerProfileEditController::Fill(Row& row,
                                       const std::vector<std::shared_ptr<PlayerInventoryItem>>& items,
                                       const ProfileChoice& cellTemplate, Engine::SceneObject* parent,
                                       void (PlayerProfileEditController::*select)(int)) {
    for (const auto& item : items) {
        ProfileChoice& cell = Engine::Content::Copy(cellTemplate, parent);
        // The index is the size before the cell is added, so the first cell gets 0 and the second
        // 1. The select methods use it to find the cell again, hence the order of the cells must
        // not change afterwards.
        cell.Initialize(*item, int(row.cells.size()),
                        Engine::Tied(this, [this, select](int index) { (this->*select)(index); }));
        row.cells.emplace_back(&cell);
    }
}

// Fills the gaps in the caption with the rules that the backend has for names.
void PlayerProfileEditController::NameLengths() {
    const auto* rules = TheGameState().GetGSPlayerProfileConfig();
    // Without rules the caption and the limit of the input field stay as they are.
    if (!rules) return;
    _nameCaption->SetText(
        Format(_nameCaption->Text(), rules->displayNameMinLength, rules->displayNameMaxLength));
    _playerInputField->Get<Engine::InputField>()->SetCharacterLimit(rules->displayNameMaxLength);
}

void PlayerProfileEditController::Show() {
    _parentContent->SetActive(true);
    SetPlayerData();
}

void PlayerProfileEditController::Hide() { _parentContent->SetActive(false); }

void PlayerProfileEditController::SetPlayerData() {
    _card = *_playerProfileData->PlayerProfileCard;
    _profile = *_playerProfileData->PlayerProfile;
    const auto& ages = _ageDropDown->Options();
    const auto age = std::ranges::find(ages, _profile.AgeRange);
    // An age that is not among the options selects the first one.
    _ageDropDown->Set(age == ages.end() ? 0 : int(age - ages.begin()), false);
    // The gender number is read as two bits: 1 sets the first toggle, 2 the second, and 3, "Both",
    // sets the two.
    _buttonMale->Set(GenderOf(_profile) & 1, false);
    _buttonFemale->Set(GenderOf(_profile) & 2, false);
    _headerPlayerName->SetText(_card.FriendName);
    _playerInputField->SetText(_card.FriendName);
    _playerProfileIcon->Initialize(_card);
    ShowEdit();
}

// ---- Editing ----

void PlayerProfileEditController::OnPlayerAvatarItemSelected(int argIndex) {
    _card.AvatarURL = _avatarIcons.cells[std::size_t(argIndex)]->AssetUrl();
    _playerProfileIcon->SetPlayerAvatarIcon(_card.AvatarURL);
    PlayEvent(_avatarOrFrameClickAudioEvent);
    ShowEdit();
}

void PlayerProfileEditController::OnPlayerRingItemSelected(int argIndex) {
    const ProfileChoice& ring = *_avatarRings.cells[std::size_t(argIndex)];
    _card.PlayerRingURL = ring.AssetUrl();
    // The rotation comes with the ring, so CanDisableConfirmButton does not need to compare it.
    _card.RingRotates = ring.Rotates();
    _playerProfileIcon->SetPlayerAvatarRing(_card);
    PlayEvent(_avatarOrFrameClickAudioEvent);
    ShowEdit();
}

void PlayerProfileEditController::OnPlayerNameChanged(std::string argNameChange) {
    _card.FriendName = std::move(argNameChange);
    ShowEdit();
}

void PlayerProfileEditController::OnGenderTogglePressed() {
    PlayEvent(_defaultButtonClickAudioEvent);
    const Profile& stored = *_playerProfileData->PlayerProfile;
    const int gender = _buttonMale->IsOn() + 2 * _buttonFemale->IsOn();
    // If the toggles are back at the stored gender, the stored spelling is kept. With "male"
    // stored, writing "Male" would count as a change in CanDisableConfirmButton, which compares
    // exactly, and would enable the confirm button.
    _profile.Gender = gender == GenderOf(stored) ? stored.Gender : kGenders[gender];
    ShowEdit();
}

void PlayerProfileEditController::OnAgeDropdownValueChanged(int) {
    _profile.AgeRange = _ageDropDown->ChosenOption();
    ShowEdit();
}

void PlayerProfileEditController::ShowEdit() {
    _avatarIcons.Check(_card.AvatarURL);
    _avatarRings.Check(_card.PlayerRingURL);
    // Saving needs a name in the field and at least one difference from the stored data.
    _buttonConfirm->SetInteractable(!_playerInputField->IsTextfieldEmpty() && !CanDisableConfirmButton());
}

bool PlayerProfileEditController::CanDisableConfirmButton() const {
    const auto& card = *_playerProfileData->PlayerProfileCard;
    const auto& profile = *_playerProfileData->PlayerProfile;
    return _card.FriendName == card.FriendName && _card.AvatarURL == card.AvatarURL &&
           _card.PlayerRingURL == card.PlayerRingURL && _profile.Gender == profile.Gender &&
           _profile.AgeRange == profile.AgeRange;
}

// ---- Saving ----

void PlayerProfileEditController::OnConfirmButtonPressed() {
    PlayEvent(_editConfirmClickAudioEvent);
    const auto edited = std::make_shared<PlayerProfileData>();
    // Fresh copies, so edits made while the request is under way do not alter it.
    edited->PlayerProfileCard = std::make_shared<PlayerProfileCardData>(_card);
    edited->PlayerProfile = std::make_shared<Profile>(_profile);
    const auto idOf = [](const ProfileChoice* cell) {
        return cell ? cell->ItemTypeId() : "";
    };  // an empty id leaves the stored item as it is
    ExternalDataRepository::Instance().SocialAccess().UpdatePlayerProfileCard(
        edited, idOf(_avatarIcons.Find(_card.AvatarURL)), idOf(_avatarRings.Find(_card.PlayerRingURL)),
        Engine::Tied(this,
                     [this](auto saved, const std::string& error) { TakeAnswer(std::move(saved), error); }));
}

void PlayerProfileEditController::TakeAnswer(std::shared_ptr<UpdateInfo> saved, const std::string& error) {
    // A refused name can arrive in two forms: as a flag in the answer or, without an answer, as
    // the error text.
    if (saved ? saved->BlacklistedDisplayName : error == kRefusedName) {
        _onInvalidNameText();
        NameLengths();
        return Overlays::ShowGenericePrompt(
            kRefusedName, "Something is wrong with that player name. \nPlease try a new one.");
    }
    // Any other failed or incomplete answer leaves the stored data and the player's edits as they
    // are.
    if (!saved || !saved->Success || !saved->ProfileCardData || !saved->PlayerProfile) return;

    // This call and isRenamed compare the stored data with the answer, so both must come before
    // the stored data is replaced.
    FireAnalyticEvent(*saved);
    const bool isRenamed =
        saved->ProfileCardData->FriendName != _playerProfileData->PlayerProfileCard->FriendName;
    _playerProfileData->PlayerProfileCard = saved->ProfileCardData;
    _playerProfileData->PlayerProfile = saved->PlayerProfile;
    // Refills the page from what the backend saved. The copies then equal the stored data, which
    // disables the confirm button.
    SetPlayerData();
    _onPlayerDataEdited(*saved);
    if (isRenamed) AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateUserInfoEvent("NickName Change"));
}

void PlayerProfileEditController::FireAnalyticEvent(const UpdateInfo& saved) const {
    // Sends one event for each value that changed and none for the others.
    const auto tell = [](const char* item, const std::string& from, const std::string& to) {
        if (from != to)
            AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreatePlayerProfileEditEvent(item, from, to));
    };
    // An unspecified age is reported as an empty text.
    const auto ageOf = [](const Profile& profile) {
        return profile.AgeRange == UNSPECIFIED ? "" : profile.AgeRange;
    };
    const auto& card = *_playerProfileData->PlayerProfileCard;
    const auto& profile = *_playerProfileData->PlayerProfile;
    tell("AvatarPicture", card.AvatarURL, saved.ProfileCardData->AvatarURL);
    tell("PlayerName", card.FriendName, saved.ProfileCardData->FriendName);
    tell("AvatarFrame", card.PlayerRingURL, saved.ProfileCardData->PlayerRingURL);
    // Both sides go through kGenders, so a mere difference in spelling, "male" against "Male",
    // sends no event.
    tell("Gender", kGenders[GenderOf(profile)], kGenders[GenderOf(*saved.PlayerProfile)]);
    tell("AgeRange", ageOf(profile), ageOf(*saved.PlayerProfile));
}

}  // namespace Slots
