/*
 * Shows a portrait, a ring and an online marker for a player. A portrait is first looked up by
 * name among the bundled pictures; otherwise the text is treated as an address and the portrait is
 * downloaded, with a default picture if that fails. Bundled and downloaded portraits use separate
 * images, and a reset clears both. A counter ties each download to the portrait it was asked for.
 */
#include "game/ui/widgets/PlayerProfileIcon.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/ui/Image.h"
#include "game/core/content/BundleManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/text/Parse.h"
#include "game/state/player/ProfileRecords.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(PlayerProfileIcon, Engine::Component);

namespace {

constexpr const char *DEFAULT_AVATAR_NAME = "ProfileImg_Default", *NO_RING_SPRITE = "No_Ring",
                     *DEFAULT_RING_SPRITE = "Frame_Default";

// The name comes from another player, so it must not be used as a path.
std::shared_ptr<Engine::Picture> ProfilePicture(const std::string& name) {
    // The dots, colons and slashes of an address fail this test, which is what sends addresses on
    // to the download. The unsigned type matters, because isalnum is undefined for negative
    // values.
    const auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    if (name.empty() || !std::ranges::all_of(name, isPlain)) return nullptr;
    return BundleManager::Instance()->LoadAsset<Engine::Picture>("machineprofileimages", name);
}

}  // namespace

void PlayerProfileIcon::Initialize(const std::string& argAvatarUrl, const std::string& argRingUrl,
                                   std::optional<bool> argOnline, bool argRingRotates) {
    SetPlayerAvatarIcon(argAvatarUrl);
    ShowRing(argRingUrl, argRingRotates);
    if (!argOnline) return;
    _isPlayerOnlineIcon->SetEnabled(true);
    _isPlayerOnlineIcon->SetPicture(*argOnline ? _sprOnlineIcon : _sprOfflineIcon);
}

void PlayerProfileIcon::Initialize(const PlayerProfileCardData& card, std::optional<bool> argOnline) {
    Initialize(card.AvatarURL, card.PlayerRingURL, argOnline, card.RingRotates);
}

void PlayerProfileIcon::Initialize(const PlayerProfileData& argProfileData) {
    // The card must be set. No online state is passed, so the marker keeps its look.
    Initialize(*argProfileData.PlayerProfileCard);
}

ButtonDisableHandler* PlayerProfileIcon::PlayerProfileButtonDisableHandler() const {
    return Get<ButtonDisableHandler>();
}

// ---- The portrait ----

void PlayerProfileIcon::SetPlayerAvatarIcon(const std::string& argSpriteName) {
    // Comes first, so that an older download can't replace the new portrait later.
    Reset();
    if (auto picture = ProfilePicture(argSpriteName)) return ShowAvatar(std::move(picture));
    DownloadFacebookAvatarIcon(argSpriteName);
}

// The user's id is a part of the address: "https://host/USER/picture".
void PlayerProfileIcon::DownloadFacebookAvatarIcon(const std::string& argAvatarUrl) {
    const auto parts = Split(argAvatarUrl, "/");
    // The address in the example splits into "https:", "", "host", "USER" and "picture", so the id
    // has index 3. A plain name without a picture has one part and ends here.
    if (parts.size() <= 4) return ShowAvatar(ProfilePicture(DEFAULT_AVATAR_NAME));
    _loadingIcon->SetActive(true);
    const auto show = [this, asking = _portraitsShown](std::shared_ptr<Engine::Picture> picture) {
        // A download asked for at count 3 is dropped once a reset has raised the count to 4.
        if (asking == _portraitsShown) OnFacebookProfilePicDownloaded(std::move(picture));
    };
    Facebook::Instance().DataRequestManager.GetProfilePicture(
        {std::string(parts[3]), Tied(this, show), true});
}

void PlayerProfileIcon::OnFacebookProfilePicDownloaded(std::shared_ptr<Engine::Picture> argTexture) {
    _loadingIcon->SetActive(false);
    if (!argTexture) return ShowAvatar(ProfilePicture(DEFAULT_AVATAR_NAME));
    _playerAvatarRawImage->SetEnabled(true);
    _playerAvatarRawImage->SetPicture(std::move(argTexture));
}

void PlayerProfileIcon::ShowAvatar(std::shared_ptr<Engine::Picture> picture) {
    // Must precede the move, which leaves the pointer null.
    _playerAvatarIcon->SetEnabled(picture != nullptr);
    _playerAvatarIcon->SetPicture(std::move(picture));
}

void PlayerProfileIcon::Reset() {
    ++_portraitsShown;
    _loadingIcon->SetActive(false);
    ShowAvatar(nullptr);
    _playerAvatarRawImage->SetEnabled(false);
    _playerAvatarRawImage->SetPicture(nullptr);
}

// ---- The ring ----

void PlayerProfileIcon::SetPlayerAvatarRing(const PlayerProfileCardData& argPlayerCard) {
    ShowRing(argPlayerCard.PlayerRingURL, argPlayerCard.RingRotates);
}

void PlayerProfileIcon::ShowRing(const std::string& name, bool rotates) {
    // The name for no ring shows the default frame, while an empty or unsuitable name hides the
    // ring.
    auto picture = ProfilePicture(name == NO_RING_SPRITE ? DEFAULT_RING_SPRITE : name);
    _playerFrameIcon->SetEnabled(picture != nullptr);
    _playerFrameIcon->SetPicture(std::move(picture));
    _animateRing = rotates;
    // Straightens a ring that an earlier player's settings may have left turned.
    if (!rotates) _playerFrameIcon->Host().SetTurn(0);
}

void PlayerProfileIcon::OnFrame() {
    if (!_animateRing) return;
    Engine::SceneObject& ring = _playerFrameIcon->Host();
    // At 0.5 degrees a full turn takes 720 frames. The remainder keeps the angle small: 359.8 goes
    // on to 0.3.
    ring.SetTurn(std::fmod(ring.place.turn + _premiumRingSpinSpeed, 360.f));
}

}  // namespace Slots
