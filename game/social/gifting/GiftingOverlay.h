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

// Where the player collects the gifts of his Facebook friends, sends some, and invites those who don't play.
class GiftingOverlay : public BaseOverlay {
public:
    // Opens it for a player who has left it to log in, and is back. False: he has not.
    static bool ReturnAfterLogin();

    void Show(std::function<void()> hidden);
    static inline Engine::Event<> CoversTheScreen;  // all of it; nobody needs to see what lies behind
    void RequestServerData();
    static bool HasFacebookAccount();

    void ShowPage(FeatureTabButton* tab);
    void InviteTabPressed();
    void CloseButtonPressed();
    void LeaveView(UIAction uiAction);

    // ---- For its pages ----

    bool HasGiftData = false;  // the backend and Facebook have both answered
    bool FinishedShowing = false;
    bool CollectingGift = false;  // nothing else happens meanwhile
    // Its own, for any reply may replace the player state, and with it the gifts there.
    std::shared_ptr<GiftingData> Gifts;

    // By their addresses in the data; none where a download has failed. All pages are refreshed when one
    // comes.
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
