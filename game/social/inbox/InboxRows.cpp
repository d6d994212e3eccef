/*
 * Fills the inbox's rows from a message and keeps the actions that their buttons run later. A
 * setup method copies the message's texts into labels, switches scene parts on or off and stores
 * the callbacks; a press then runs what was stored. The rows keep no reference to the message, so
 * they show its state at the last setup. Show and SetData set both sides of every switch, because
 * the same cell may have shown another message before.
 */
#include "game/social/inbox/InboxRows.h"

#include <cmath>

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/core/text/Format.h"
#include "game/state/player/ProfileRecords.h"
#include "game/ui/widgets/CountdownTimer.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(InboxItem, Engine::CellView);
DESCRIBED(InboxAnnouncementItem, InboxItem);
DESCRIBED(InboxButtonItem, InboxItem);
DESCRIBED(GiftingScrollItem, InboxItem);

// Gives an empty card when the message has none, so that callers can read its fields without a
// null check.
static PlayerProfileCardData SenderOf(const InboxMessage& message) {
    return message.SenderCard ? *message.SenderCard : PlayerProfileCardData();
}

void InboxAnnouncementItem::Initalize(const InboxMessage& message, Action argCloseCallback) {
    Host().SetName(message.HeaderText);
    _headerText->SetText(message.HeaderText);
    _bodyText->SetText(message.BodyText);
    _closeCallback = std::move(argCloseCallback);
}

// ---- Requests and letters ----

void InboxButtonItem::InitializeFriendRequest(const InboxMessage& message, Action argTimerEndCallback,
                                              Action argRespondCallback,
                                              Action argOnSelectProfilePicCallback) {
    Show(message, true);
    _playerProfileIcon->Initialize(SenderOf(message));
    _expirationTimer->SetCountdownTime(message.ExpireAt, std::move(argTimerEndCallback));
    _respondCallback = std::move(argRespondCallback);
    _selectProfilePicCallback = std::move(argOnSelectProfilePicCallback);
}

void InboxButtonItem::InitializeReadInboxItem(const InboxMessage& message, Action argReadCallback,
                                              Action argDeleteCallback) {
    Show(message, false);
    // The read action takes the respond slot, so OnRespondButtonPressed runs it for a letter.
    _respondCallback = std::move(argReadCallback);
    _closeCallback = std::move(argDeleteCallback);
}

void InboxButtonItem::Show(const InboxMessage& message, bool isRequest) {
    Host().SetName(message.HeaderText);
    _headerText->SetText(message.HeaderText);
    _bodyText->SetText(message.BodyText);
    // The icon and the timer are components, so their host objects stand in the list to share one
    // pointer type with the button.
    for (auto* part : {_respondButton.Get(), &_playerProfileIcon->Host(), &_expirationTimer->Host()})
        part->SetActive(isRequest);
    for (const auto& part : {_deleteButton, _readButton, _letterIcon}) part->SetActive(!isRequest);
    // A letter keeps the default look even if its display type is VIP.
    const bool isVip = isRequest && message.DisplayType == InboxMessage::DISPLAY_TYPE_VIP;
    _parentDiamondTierTreatment->SetActive(isVip);
    _parentDefaultTreatment->SetActive(!isVip);
}

void InboxButtonItem::OnRespondButtonPressed() {
    // Hidden before the callback runs, so that a second press can't answer twice and the row isn't
    // touched afterwards. Show turns the button on again for the next request.
    _respondButton->SetActive(false);
    _respondCallback();
}

// ---- Gifts ----

void GiftingScrollItem::SetData(const InboxMessage& argGiftData, Action argCollectCallback,
                                Action argProfilePicPressed, float argLeagueGiftBonus) {
    _collectCallback = std::move(argCollectCallback);
    _selectProfilePicCallback = std::move(argProfilePicPressed);
    Host().SetName(SenderOf(argGiftData).FriendName);
    _playerIcon->Initialize(SenderOf(argGiftData));
    _giftBodyText->SetText(argGiftData.BodyText);

    // Unlike a friend request, a gift gets the diamond look for every display type other than the
    // default.
    const bool isVip = argGiftData.DisplayType != InboxMessage::DISPLAY_TYPE_DEFAULT;
    _parentDiamondTierTreatment->SetActive(isVip);
    _parentDefaultTreatment->SetActive(!isVip);
    for (const auto& label : {_giftCoinsText, _bonusGiftAmount})
        label->SetStyle(isVip ? _vipFontMaterial : _defaultFontMaterial);
    _bonusGiftAmount->SetColor(isVip ? Engine::Color() : _defaultCoinTextColor);

    const std::int64_t coins = argGiftData.Payload().Coins;
    const bool hasBonus = argLeagueGiftBonus > 0;
    _originalGiftAmount->SetEnabled(hasBonus);
    _originalGiftAmount->SetText(ToText(coins, "n0"));
    // The bonus is rounded up to a whole coin before it is added: 1001 coins with a bonus of 0.25
    // give 250.25, so 251 are added and 1252 are shown. The sum is made in double, as float holds
    // whole numbers exactly only up to 2^24.
    _bonusGiftAmount->SetText(hasBonus
                                  ? ToText(double(coins) + std::ceil(float(coins) * argLeagueGiftBonus), "n0")
                                  : ToText(coins));
}

}  // namespace Slots
