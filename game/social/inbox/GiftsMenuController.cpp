/*
 * Runs the gift tab of the inbox: it shows the gifts, collects one or all of them through the
 * inbox access, and sends gifts to friends. Show works out the league bonus before it hands over
 * the gifts, because the rows and the analytics depend on that bonus. Sending switches between an
 * open state and a countdown, which opens it again. The coins bar stands above the dialogs from
 * Show until Hide, and Hide also releases coins that have not flown yet.
 */
#include "game/social/inbox/GiftsMenuController.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/core/text/Format.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/social/leagues/LeagueIconController.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/CountdownTimer.h"
#include "game/ui/widgets/FadeElement.h"

namespace Slots {

DESCRIBED(GiftsMenuController, InboxTab);

namespace {

// Without a league configuration the button counts as locked.
bool MayCollectAll() {
    const auto* leagues = LeagueConfig::Instance();
    return leagues && leagues->IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_COLLECT_ALL_GIFTS);
}

// `coins` includes the league bonus, and the event gets the bonus separately: 110 collected of a
// gift of 100 reports 110 and 10.
void TellCollected(const InboxMessage& gift, std::int64_t coins, const char* how) {
    const auto sent = gift.Payload();
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateGiftCollectEvent(sent.SenderPlayerId, coins, coins - sent.Coins, how));
}

}  // namespace

// ---- The tab ----

void GiftsMenuController::Show(std::vector<Message> argGifts, const GiftingInfo& argGiftingInfo) {
    SetCoinsAboveDialogs(true);
    // Empties the list first, so that no row is drawn with the bonus of an earlier visit.
    ShowMessages({});
    ShowWhatTheLeagueBrings();
    SetMessages(std::move(argGifts));
    if (argGiftingInfo.CanSendGifts)
        EnableSendGiftsButton();
    else
        LockSendingUntil(argGiftingInfo.NextGiftSendCooldownDateTime());
}

void GiftsMenuController::ShowWhatTheLeagueBrings() {
    _btnCollectAllGifts->SetButtonEnabled(MayCollectAll());
    _collectAllGiftsLockedObject->SetActive(!MayCollectAll());

    const auto* leagues = LeagueConfig::Instance();
    const auto& standing = SlotsGSPlayerState::CurPlayerState->LeagueData;
    // The bonus is a fraction, 0 without a configuration or a league standing. 0.25 is shown as
    // 25%, and 0 hides both the text and the icon.
    _leagueGiftBonus =
        leagues && standing ? leagues->GetLeagueBenefitsForPlayer(LeagueBenefitType::GIFT_BONUS) : 0;
    _leagueBonusText->SetEnabled(_leagueGiftBonus > 0);
    _leagueIconController->Host().SetActive(_leagueGiftBonus > 0);
    _leagueBonusText->SetText(Format(LEAGUE_BONUS_TEXT, _leagueGiftBonus * 100));
    if (standing) _leagueIconController->SetLeagueIcon(standing->LeagueTier);
}

void GiftsMenuController::Hide() {
    InboxTab::Hide();
    SetCoinsAboveDialogs(false);
    LetCoinsFly();  // the coins of a prompt that the player left with the back key
}

void GiftsMenuController::SetCoinsAboveDialogs(bool areAbove) const {
    // The top bar is looked up at each call, and nothing happens if it can't be found.
    if (const auto* bar = _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>())
        bar->CoinsBarController->SetOverlayMode(areAbove);
}

Engine::CellView* GiftsMenuController::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    const Message gift = ScrollData().at(std::size_t(dataIndex));
    // The handlers are bound to the message and not to the row number, which changes when a gift
    // above is removed.
    auto& row = list.GetCellView(*_giftTemplate);
    row.SetData(*gift, Doing(&GiftsMenuController::OnCollectGiftPressed, gift),
                Doing(&GiftsMenuController::OnProfilePicPressed, gift), _leagueGiftBonus);
    return &row;
}

// ---- Sending ----

void GiftsMenuController::EnableSendGiftsButton() {
    // The end of the cooldown is not enough: if the friends list is null or empty, the button
    // stays disabled although the lock is gone.
    const auto friends = ExternalDataRepository::Instance().PlayerInformation().FriendsList();
    _sendMoreGiftsLockedObject->SetActive(false);
    _giftCountdownTimer->Host().SetActive(false);
    _btnSendGiftsToFriends->SetButtonEnabled(friends && !friends->friendsList.empty());
}

void GiftsMenuController::LockSendingUntil(Engine::Instant moment) {
    _sendMoreGiftsLockedObject->SetActive(true);
    _giftCountdownTimer->Host().SetActive(true);
    // At the end of the countdown EnableSendGiftsButton reads the friends list again, so friends
    // gained or lost in the meantime count.
    _giftCountdownTimer->SetCountdownTime(moment, Engine::Tied(this, [this] { EnableSendGiftsButton(); }));
    _btnSendGiftsToFriends->SetButtonEnabled(false);
}

void GiftsMenuController::OnSendGiftsToFriendsPressed() {
    PlayEvent(_sendGiftAudioEventName);
    ExternalDataRepository::Instance().InboxAccess().SendGiftToFriends(
        Engine::Tied(this, [this](std::shared_ptr<SendGiftsResponse> sent) {
            // A null reply means failure. The cooldown starts only after a success, and its end
            // comes from the reply.
            if (!sent)
                return Overlays::ShowGenericePrompt("Sending Gifts Failed", "Please Try Again Later",
                                                    "Close");
            for (const auto& gift : sent->SentGiftsData)
                AnalyticsDispatcher::Dispatch(
                    AnalyticsDispatcher::CreateGiftSendEvent(gift.PlayerId, gift.Coins));
            LockSendingUntil(sent->NextGiftSendCooldownTime());
        }));
}

// ---- Collecting: the coins are credited by then, and fly even if the window has closed ----

void GiftsMenuController::OnCollectGiftPressed(Message gift) {
    PlayEvent(_collectGiftAudioEventName);
    // Holds a reference to the tab, tested only before the row is removed. The event and the coins
    // must not depend on the tab.
    ExternalDataRepository::Instance().InboxAccess().CollectGift(
        gift->MessageId, [tab = Engine::Ref(this), gift](std::shared_ptr<CollectGiftResponseData> collected) {
            // Without a reply nothing was credited here, so the row stays.
            if (!collected) return;
            TellCollected(*gift, collected->CompoundCoins, "single");
            LetCoinsFly();
            if (tab) tab->Remove(*gift);
        });
}

void GiftsMenuController::OnCollectAllGiftsPressed() {
    if (ScrollData().empty()) return;
    // The button may be pressed without the perk; the player then gets the explanation and no
    // request is sent.
    if (!MayCollectAll()) return ExplainCollectAll();
    PlayEvent(_collectAllGiftsAudioEventName);
    // Keeps the list as it was at the press, because the tab's own list can change or vanish
    // before the reply.
    ExternalDataRepository::Instance().InboxAccess().CollectAllGifts(
        [tab = Engine::Ref(this),
         gifts = ScrollData()](std::shared_ptr<CollectAllGiftResponseData> collected) {
            // A reply that collected nothing is treated like a failure: no events, and the list
            // stays.
            if (!collected || collected->GiftsCollected == 0) return;
            // The amount of each gift is worked out here from the coins sent and the league bonus;
            // from the reply only the number of gifts is read.
            for (const Message& gift : gifts)
                TellCollected(*gift,
                              LeagueConfig::Instance()->GetLeagueBonusTotalApplied(
                                  gift->Payload().Coins, LeagueBenefitType::GIFT_BONUS),
                              "collectAll");
            // With the tab gone there is no prompt to wait for, so the coins fly at once.
            // Otherwise they wait until the prompt calls back.
            if (!tab) return LetCoinsFly();
            tab->SetMessages({});
            Overlays::ShowGenericePrompt("Collecting Gifts", "All Gifts Collected", "Close", false,
                                         [] { LetCoinsFly(); });
        });
}

void GiftsMenuController::ExplainCollectAll() {
    PlayEvent(_collectAllGiftsFailedAudioEventName);
    const auto* leagues = LeagueConfig::Instance();
    if (!leagues) return;
    const auto perk = leagues->GetLeagueTierDataForPerk(LeaguePerk::LEAGUE_PERK_COLLECT_ALL_GIFTS);
    if (!perk) return;
    // The star index counts from 0, so index 2 is shown as star 3.
    _collectAllGiftPerkTooltipText->SetText(
        Format(UNLOCK_COLLECT_ALL, perk->LeagueTierData.Name, perk->LeagueStarIndex + 1));
    _collectAllGiftPerkTooltip->Host().SetActive(true);
    _collectAllGiftPerkTooltip->StartFade();
}

}  // namespace Slots
