#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "game/analytics/AnalyticsEvent.h"

namespace Slots {

namespace SpinModel {
struct SpinResult;
}
enum class GameLocation;
enum class IAPAction;
enum class IAPEntryPoint;
enum class UIAction;
struct IAPStoreItem;
struct PlayerProfileData;
struct PurchaseReceipt;
struct RewardTileCategoryInformation;
struct RewardTileOfferInformation;

// Makes reports about events in the game, and passes them to the listeners:
//
//     AnalyticsDispatcher::Dispatch(
//         AnalyticsDispatcher::CreateBasicEvent("machineEntered").AddParameter("machineId", machine));
//
// Each report includes the player's level, balances and location, so that it can be read on its own.
namespace AnalyticsDispatcher {

inline Engine::Event<const AnalyticsEvent&> DispatchAction;
inline Engine::Event<const PurchaseReceipt&> TransactionDispatchAction;

const AnalyticsEvent& Dispatch(const AnalyticsEvent& analyticsEvent);
Engine::Routine DispatchAfterDelay(AnalyticsEvent analyticsEvent, float delaySeconds);
void DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt);

AnalyticsEvent CreateBasicEvent(const std::string& eventName);

// ---- Reports that are sent from several places. The caller may add parameters ----

AnalyticsEvent CreateNavigationEvent(GameLocation destination, UIAction uiAction);
AnalyticsEvent CreateUserInfoEvent(const std::string& fireType);  // "Initial Loading"
// A step in a tutorial. Empty texts are left out.
AnalyticsEvent CreateFTUEEvent(const std::string& ftueAction, const std::string& ftueType,
                               const std::string& hintType, const std::string& ftueID);
AnalyticsEvent CreateAction2PopEvent(const std::string& popType, const std::string& action);
// `spinTrackId` names the spin track from which the result was taken; it may be empty.
AnalyticsEvent CreateSpinEvent(const SpinModel::SpinResult& spinResult, std::int64_t xpFromSpin,
                               bool allReelsMatch, bool isFreeSpinning, const std::string& spinTrackId);
// A step of a purchase. `storeItem` is null if there is no product with this short code.
AnalyticsEvent CreateIAPEvent(IAPAction iapAction, IAPEntryPoint entryPoint, const std::string& shortCode,
                              const IAPStoreItem* storeItem);

// ---- The week of wins ----

AnalyticsEvent CreateWeekOfWinsCollectEvent(std::int64_t argRewardValue, std::int32_t argDayCollected);
AnalyticsEvent CreateWelcomeBonusProgressEvent(std::int32_t argCurrentDay, float argPercentProgress,
                                               std::int32_t argNumSpins);

// ---- Friends, profiles, gifts and the inbox ----

AnalyticsEvent CreateSocialMenuOpenEvent();
AnalyticsEvent CreatePlayerProfileViewEvent(const PlayerProfileData& argTargetPlayerProfileData,
                                            std::int32_t argNumberOfFriends);
AnalyticsEvent CreatePlayerProfileEditEvent(const std::string& argItemEdited,
                                            const std::string& argChangeFrom, const std::string& argChangeTo);
AnalyticsEvent CreateFriendSearchStartEvent(const std::string& argInviteeId);
AnalyticsEvent CreateFriendSearchResultEvent(const std::string& argInviteeId, std::int64_t argTimeMS,
                                             bool argFoundPlayer);
AnalyticsEvent CreatePlayerFriendInviteEvent(const std::string& argFriendAction,
                                             const std::string& argFromPlayerId,
                                             const std::string& argToPlayerId);
AnalyticsEvent CreateInboxOpenEvent(std::int32_t argMessageCount);
AnalyticsEvent CreateInboxMenuTabEvent(const std::string& argMenu);
AnalyticsEvent CreateMailActionEvent(const std::string& argMailType, const std::string& argMailFrom,
                                     const std::string& argMailAction, const std::string& argMailExpireTime);
AnalyticsEvent CreateGiftSendEvent(const std::string& argGiftToUserId, std::int64_t argCoinAmount);
AnalyticsEvent CreateGiftCollectEvent(const std::string& argGiftFromUserId, std::int64_t argCoinAmount,
                                      std::int64_t argBonusAmount, const std::string& argCollectType);

// ---- Real-world rewards ----

AnalyticsEvent CreateRealWorldRewardStoreClickedEvent(bool isLocationValid);
AnalyticsEvent CreateRealWorldRewardCategoryClickedEvent(const RewardTileCategoryInformation& category);
AnalyticsEvent CreateRealWorldRewardProductClickedEvent(const RewardTileOfferInformation& item);
AnalyticsEvent CreateRealWorldRewardPurchaseEvent(const RewardTileOfferInformation& item,
                                                  const std::string& action);
AnalyticsEvent CreateGainRWBEvent(const std::string& sourceType, std::uint64_t amountGained);

}  // namespace AnalyticsDispatcher
}  // namespace Slots
