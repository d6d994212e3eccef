/*
 * Declares the gift tab, a list source whose rows are copies of one template, with buttons for
 * sending gifts and for collecting them all. Show must run before rows are built, because it sets
 * the league bonus that each row is given.
 */
#pragma once

#include "engine/object/Clock.h"
#include "game/social/inbox/InboxRows.h"
#include "game/social/inbox/InboxTab.h"

namespace Slots {

class ButtonDisableHandler;
class FadeElement;
class LeagueIconController;
class RetrievalIdentifier;
struct CollectAllGiftResponseData;
struct GiftingInfo;

// The tab that shows the coins sent by friends. From here the player also sends gifts.
class GiftsMenuController : public InboxTab {
public:
    // The gifting info decides whether sending is open or locked until the next allowed moment.
    void Show(std::vector<Message> argGifts, const GiftingInfo& argGiftingInfo);
    void Hide() override;

    void OnSendGiftsToFriendsPressed();
    void OnCollectAllGiftsPressed();

    // All rows come from the same template, so the height doesn't depend on the index.
    float GetCellViewSize(Engine::RecyclingList&, int) override { return _giftTemplate->Host().place.size.y; }
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override;

private:
    // The first takes the bonus in percent, already multiplied by 100; the second takes the
    // league's name and the star counted from 1.
    static constexpr const char *LEAGUE_BONUS_TEXT = "League Bonus (+{0:g7}%)",
                                *UNLOCK_COLLECT_ALL = "Unlock this button at {0} League {1} Star";

    void ShowWhatTheLeagueBrings();
    void EnableSendGiftsButton();
    // Shows the countdown and disables sending; EnableSendGiftsButton undoes both when the moment
    // comes.
    void LockSendingUntil(Engine::Instant moment);
    void OnCollectGiftPressed(Message gift);
    void ExplainCollectAll();
    void SetCoinsAboveDialogs(bool areAbove) const;

    // Finds the top bar, which is not part of this dialog.
    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    Engine::Ref<GiftingScrollItem> _giftTemplate;
    Engine::Ref<ButtonDisableHandler> _btnSendGiftsToFriends, _btnCollectAllGifts;
    // Two independent locks: the first follows the sending cooldown, the second the league perk.
    Engine::Ref<Engine::SceneObject> _sendMoreGiftsLockedObject, _collectAllGiftsLockedObject;
    Engine::Ref<FadeElement> _collectAllGiftPerkTooltip;
    Engine::Ref<Engine::Label> _collectAllGiftPerkTooltipText, _leagueBonusText;
    Engine::Ref<LeagueIconController> _leagueIconController;
    Engine::Ref<CountdownTimer> _giftCountdownTimer;
    std::string _sendGiftAudioEventName = "inbox_send_gift_button_event",
                _collectGiftAudioEventName = "inbox_collect_gift_single_event",
                _collectAllGiftsAudioEventName = "inbox_collect_gifts_all_event",
                _collectAllGiftsFailedAudioEventName = "inbox_collect_gifts_all_button_nonfunctional_event";
    AUTHORED(GiftsMenuController, _topBarControllerRetrievalIdentifier, _giftTemplate, _btnSendGiftsToFriends,
             _btnCollectAllGifts, _sendMoreGiftsLockedObject, _collectAllGiftsLockedObject,
             _collectAllGiftPerkTooltip, _collectAllGiftPerkTooltipText, _leagueBonusText,
             _leagueIconController, _giftCountdownTimer, _sendGiftAudioEventName, _collectGiftAudioEventName,
             _collectAllGiftsAudioEventName, _collectAllGiftsFailedAudioEventName,
             OnSendGiftsToFriendsPressed, OnCollectAllGiftsPressed)

    float _leagueGiftBonus = 0;
};

}  // namespace Slots
