/*
 * Builds the game's analytics reports and hands them to listeners. The other Create functions
 * start from CreateBasicEvent, which adds the common parameters as they are at that moment, and
 * then add their own; creating a report doesn't send it. Dispatch passes a finished report to
 * DispatchAction, while receipts take a separate way through TransactionDispatchAction. A
 * parameter name may occur once in a report, or adding it throws, so a new name must not clash
 * with the common ones.
 */
#include "game/analytics/AnalyticsDispatcher.h"

#include "game/analytics/IAPAction.h"
#include "game/analytics/SlotsAnalyticsCommonParameters.h"
#include "game/state/GameLocation.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "services/analytics/AnalyticsSdk.h"

namespace Slots::AnalyticsDispatcher {

using namespace SlotsAnalyticsCommonParameters;

// Returns its own argument, so a caller that passes a temporary must not keep the reference beyond
// that statement.
const AnalyticsEvent& Dispatch(const AnalyticsEvent& analyticsEvent) {
    DispatchAction(analyticsEvent);
    return analyticsEvent;
}

// Takes the report by value, because the routine goes on after the caller's temporaries are gone.
// The parameters are those from when the report was created, not from when the delay ends.
Engine::Routine DispatchAfterDelay(AnalyticsEvent analyticsEvent, float delaySeconds) {
    co_await Engine::Seconds(delaySeconds);
    Dispatch(analyticsEvent);
}

// The receipt goes out as it is, without the common parameters.
void DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt) {
    TransactionDispatchAction(purchaseReceipt);
}

AnalyticsEvent CreateBasicEvent(const std::string& eventName) {
    AnalyticsEvent event(eventName);
    // AddCommonParameters returns a reference to the local event, and the return type turns it
    // into a copy before the local is destroyed.
    return AddCommonParameters(event);
}

// ---- Reports that are sent from several places ----

AnalyticsEvent CreateNavigationEvent(GameLocation destination, UIAction uiAction) {
    // The common parameters already hold currentLocation, so the report has both ends of the move
    // if it is created before the location changes.
    return CreateBasicEvent("navigationEvent")
        .AddParameter("destination", destination)
        .AddParameter("uiAction", uiAction);
}

AnalyticsEvent CreateUserInfoEvent(const std::string& fireType) {
    AnalyticsEvent event = CreateBasicEvent("userInfo");
    return AddUserParameters(event).AddParameter("fireType", fireType);
}

AnalyticsEvent CreateFTUEEvent(const std::string& ftueAction, const std::string& ftueType,
                               const std::string& hintType, const std::string& ftueID) {
    AnalyticsEvent event = CreateBasicEvent("ftue");
    // The pairs refer to the arguments instead of copying them; the arguments outlive the loop. A
    // step with only an action and a type thus gets two parameters here, not four.
    const std::pair<const char*, const std::string&> values[] = {
        {"ftueAction", ftueAction}, {"ftueType", ftueType}, {"hintType", hintType}, {"ftueId", ftueID}};
    for (const auto& [name, value] : values)
        if (!value.empty()) event.AddParameter(name, value);
    return event;
}

AnalyticsEvent CreateAction2PopEvent(const std::string& popType, const std::string& action) {
    AnalyticsEvent event = CreateBasicEvent("action2Pop");
    // The country is left out, not sent as an empty text, when the SDK has none.
    if (const std::string country = Services::AnalyticsSdk::Instance().ClientCountryCode(); !country.empty())
        event.AddParameter("countryCode", country);
    return event.AddParameters({{"pop_type", popType}, {"action", action}});
}

AnalyticsEvent CreateSpinEvent(const SpinModel::SpinResult& spinResult, std::int64_t xpFromSpin,
                               bool allReelsMatch, bool isFreeSpinning, const std::string& spinTrackId) {
    AnalyticsEvent event = CreateBasicEvent("spinEvent");
    return AddSpinParameters(event, spinResult, xpFromSpin, allReelsMatch, isFreeSpinning, spinTrackId);
}

AnalyticsEvent CreateIAPEvent(IAPAction iapAction, IAPEntryPoint entryPoint, const std::string& shortCode,
                              const IAPStoreItem* storeItem) {
    AnalyticsEvent event = CreateBasicEvent("iap");
    // A null storeItem is allowed: the report then ends after the short code, the action and the
    // entry point.
    return AddIAPParameters(event, iapAction, entryPoint, shortCode, storeItem);
}

// ---- The week of wins ----

AnalyticsEvent CreateWeekOfWinsCollectEvent(std::int64_t argRewardValue, std::int32_t argDayCollected) {
    // The report's name differs from the function's, so search the data for
    // "welcomeBonusCollected". It shares its prefix with the progress report below.
    return CreateBasicEvent("welcomeBonusCollected")
        .AddParameters({{"amountCollected", argRewardValue}, {"dayCollected", argDayCollected}});
}

AnalyticsEvent CreateWelcomeBonusProgressEvent(std::int32_t argCurrentDay, float argPercentProgress,
                                               std::int32_t argNumSpins) {
    // The progress is sent as the caller gives it, without scaling or rounding.
    return CreateBasicEvent("welcomeBonusProgress")
        .AddParameters({{"currentDay", argCurrentDay},
                        {"progressPercent", argPercentProgress},
                        {"spinCount", argNumSpins}});
}

// ---- Friends, profiles, gifts and the inbox ----

AnalyticsEvent CreateSocialMenuOpenEvent() { return CreateBasicEvent("loungeOpen"); }

AnalyticsEvent CreatePlayerProfileViewEvent(const PlayerProfileData& argTargetPlayerProfileData,
                                            std::int32_t argNumberOfFriends) {
    const PlayerProfileData& player = argTargetPlayerProfileData;
    // A profile without a card is still reported, with the values of a default card.
    const auto card = player.PlayerProfileCard ? *player.PlayerProfileCard : PlayerProfileCardData();
    // The common parameters describe the player who looks, and the "target" names the one looked
    // at, so both levels fit in one report. Without a league the target's placement is 0, whereas
    // the common leagueRank is -1.
    return CreateBasicEvent("friendProfileView")
        .AddParameters({{"targetPlayerAvatarPicture", card.AvatarURL},
                        {"targetPlayerLeaguePlacement", player.League ? player.League->LeagueRank : 0},
                        {"targetPlayerLevel", player.PlayerLevel},
                        {"targetPlayerName", card.FriendName},
                        {"targetPlayerNumberOfFriends", argNumberOfFriends},
                        {"targetPlayerRing", card.PlayerRingURL},
                        {"targetPlayerUserId", card.PlayerID}});
}

AnalyticsEvent CreatePlayerProfileEditEvent(const std::string& argItemEdited,
                                            const std::string& argChangeFrom,
                                            const std::string& argChangeTo) {
    // One report serves all kinds of edits; editAction tells which item the old and new texts
    // belong to.
    return CreateBasicEvent("profileEdit")
        .AddParameters(
            {{"editAction", argItemEdited}, {"changeFrom", argChangeFrom}, {"changeTo", argChangeTo}});
}

AnalyticsEvent CreateFriendSearchStartEvent(const std::string& argInviteeId) {
    return CreateBasicEvent("friendSearchStart").AddParameter("inviteeId", argInviteeId);
}

AnalyticsEvent CreateFriendSearchResultEvent(const std::string& argInviteeId, std::int64_t argTimeMS,
                                             bool argFoundPlayer) {
    // argTimeMS goes out unconverted as "timeUsed", a name that doesn't show the unit. A search
    // without a match is reported too, with playerFound false.
    return CreateBasicEvent("friendSearchResult")
        .AddParameters(
            {{"inviteeId", argInviteeId}, {"timeUsed", argTimeMS}, {"playerFound", argFoundPlayer}});
}

AnalyticsEvent CreatePlayerFriendInviteEvent(const std::string& argFriendAction,
                                             const std::string& argFromPlayerId,
                                             const std::string& argToPlayerId) {
    // The two ids are given by the caller and aren't checked against the current player, so their
    // order matters: sender first.
    return CreateBasicEvent("friendInvite")
        .AddParameters({{"inviteAction", argFriendAction},
                        {"fromUserId", argFromPlayerId},
                        {"toUserId", argToPlayerId}});
}

AnalyticsEvent CreateInboxOpenEvent(std::int32_t argMessageCount) {
    return CreateBasicEvent("inboxOpen").AddParameter("msgCount", argMessageCount);
}

AnalyticsEvent CreateInboxMenuTabEvent(const std::string& argMenu) {
    return CreateBasicEvent("inboxMenuClick").AddParameter("menu", argMenu);
}

AnalyticsEvent CreateMailActionEvent(const std::string& argMailType, const std::string& argMailFrom,
                                     const std::string& argMailAction, const std::string& argMailExpireTime) {
    // The expiry time is a text that is passed on unparsed, so its format is up to the caller.
    return CreateBasicEvent("mailAction")
        .AddParameters({{"mailType", argMailType},
                        {"mailFrom", argMailFrom},
                        {"mailAction", argMailAction},
                        {"mailExpireTime", argMailExpireTime}});
}

AnalyticsEvent CreateGiftSendEvent(const std::string& argGiftToUserId, std::int64_t argCoinAmount) {
    return CreateBasicEvent("giftSend")
        .AddParameters({{"giftTo", argGiftToUserId}, {"coinAmount", argCoinAmount}});
}

AnalyticsEvent CreateGiftCollectEvent(const std::string& argGiftFromUserId, std::int64_t argCoinAmount,
                                      std::int64_t argBonusAmount, const std::string& argCollectType) {
    // The bonus stays apart from coinAmount and isn't added to it. Purchase reports use the name
    // "leagueRankCoinBonus" as well.
    return CreateBasicEvent("giftCollect")
        .AddParameters({{"giftFrom", argGiftFromUserId},
                        {"coinAmount", argCoinAmount},
                        {"collectType", argCollectType},
                        {"leagueRankCoinBonus", argBonusAmount}});
}

// ---- Real-world rewards ----

AnalyticsEvent CreateRealWorldRewardStoreClickedEvent(bool isLocationValid) {
    AnalyticsEvent event = CreateBasicEvent("realWorldStoreClick");
    // The flag is turned round: a valid location is sent as isBlackList false.
    return AddRealWorldRewardStoreParamters(event).AddParameter("isBlackList", !isLocationValid);
}

AnalyticsEvent CreateRealWorldRewardCategoryClickedEvent(const RewardTileCategoryInformation& category) {
    AnalyticsEvent event = CreateBasicEvent("realWorldCategoryClick");
    // The helper adds the store's parameters and the category's name; the placement and the image
    // are added only for this click.
    return AddRealWorldRewardCategoryParamters(event, category)
        .AddParameters({{"categoryPlacement", category.placement}, {"imageID", category.Image}});
}

AnalyticsEvent CreateRealWorldRewardProductClickedEvent(const RewardTileOfferInformation& item) {
    AnalyticsEvent event = CreateBasicEvent("realWorldProductClick");
    // This one call adds the parameters of the store, the category and the item, so adding those
    // of the store again would throw.
    return AddRealWorldRewardItemParamters(event, item);
}

AnalyticsEvent CreateRealWorldRewardPurchaseEvent(const RewardTileOfferInformation& item,
                                                  const std::string& action) {
    AnalyticsEvent event = CreateBasicEvent("realWorldPurchase");
    // The stock is the number that the item holds when the report is created.
    return AddRealWorldRewardItemParamters(event, item)
        .AddParameters({{"stock", item.Stock}, {"purchaseAction", action}});
}

AnalyticsEvent CreateGainRWBEvent(const std::string& sourceType, std::uint64_t amountGained) {
    const auto& wallet = TheGameState().w;
    const auto& progress = RealWorldRewardUtils::CurrentProgress;
    // The meter level is sent counting from 1: a stored level of 0 becomes 1, which leaves 0 to
    // mean that there is no progress. The wallet is read here, so whether currentRWB includes the
    // gain depends on when the caller creates the report.
    return CreateBasicEvent("gainRWB").AddParameters(
        {{"sourceType", sourceType},
         {"currentRWB", wallet ? wallet->GetRuror() : 0},
         {"rWBOut", std::int64_t(amountGained)},
         {"meterLevel", progress ? progress->meterLevel + 1 : 0}});
}

}  // namespace Slots::AnalyticsDispatcher
