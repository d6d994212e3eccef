#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/state/GameLocation.h"
#include "game/ui/dialogs/BaseOverlay.h"

namespace Engine {
class Button;
class Picture;
}  // namespace Engine

namespace Slots {

class AudioEventSet;
class CollectGiftingPage;
class FeatureTabButton;
class InviteGiftingPage;
class SendGiftingPage;
enum class UIAction;
struct GiftingData;

// The dialog in which the player collects gifts of Facebook friends, sends gifts, and invites friends who
// don't play yet.
class GiftingOverlay : public BaseOverlay {
public:
    // Opens the dialog again if the player left it to log in to Facebook, and is logged in now. Returns
    // whether it did.
    static bool ReturnAfterLogin();

    void Show(std::function<void()> hidden);
    static inline Engine::Event<> CoversTheScreen;  // sent when nothing behind the dialog is visible any more
    void RequestServerData();
    static bool HasFacebookAccount();

    void ShowPage(FeatureTabButton* tab);
    void InviteTabPressed();
    void CloseButtonPressed();
    void LeaveView(UIAction uiAction);

    // ---- Used by the pages ----

    bool HasGiftData = false;  // true when the backend and Facebook have both answered
    bool FinishedShowing = false;
    bool CollectingGift = false;  // blocks all other input while a gift is being collected
    // The dialog keeps its own reference, because any reply can replace the player state and the gifts in it.
    std::shared_ptr<GiftingData> Gifts;

    // Maps the address in the data to the portrait. The portrait is null while it is being downloaded, and
    // stays null after a failure.
    std::map<std::string, std::shared_ptr<Engine::Picture>> PortraitSprites;
    void DownloadPortrait(const std::string& address, const std::string& sizedAddress);
    std::shared_ptr<Engine::Picture> PortraitOf(const std::string& address) const;
    bool FinishedDownloadingPortraits() const { return portraitDownloads <= 0; }
    bool FinishedRecievingData() const;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void DidFinishShowingPrompt() override;
    void DidFinishHidingPrompt() override;

private:
    Engine::Routine WaitForGiftData();
    Engine::Routine TellFailure();

    Engine::Ref<Engine::Button> CloseButton, InfoButton;
    Engine::Ref<FeatureTabButton> CollectTab, SendGiftTab, InviteFriendsTab;
    Engine::Ref<CollectGiftingPage> _collectPage;
    Engine::Ref<SendGiftingPage> _sendPage;
    Engine::Ref<InviteGiftingPage> _invitePage;
    std::vector<Engine::Ref<Engine::SceneObject>> LoginPagesOn, LoginPagesOff;
    AUTHORED(GiftingOverlay, CloseButton, InfoButton, CollectTab, SendGiftTab, InviteFriendsTab, _collectPage,
             _sendPage, _invitePage, LoginPagesOn, LoginPagesOff, Show, InviteTabPressed)

    std::function<void()> action;
    Engine::Ref<FeatureTabButton> currentTab;
    int portraitDownloads = 0;
    std::shared_ptr<AudioEventSet> giftingAudioEventSet;
    GameLocation _startingLocation = GameLocation::Lobby;
};

}  // namespace Slots
