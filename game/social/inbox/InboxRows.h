/*
 * Declares the cells for announcements, friend requests, letters and gifts. A cell must be set up
 * with a message before one of its press handlers runs, because the handlers call stored
 * std::function objects and an empty one throws. The callbacks take no arguments, so whatever they
 * act on must be bound into them beforehand.
 */
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/CellView.h"
#include "engine/ui/Label.h"

// The rows of the inbox. Their callbacks are bound to a message and not to an index, because rows may be
// added or removed meanwhile.
namespace Slots {

class CountdownTimer;
class PlayerProfileIcon;
struct InboxMessage;

class InboxItem : public Engine::CellView {
public:
    using Action = std::function<void()>;
};

class InboxAnnouncementItem : public InboxItem {
public:
    void Initalize(const InboxMessage& message, Action argCloseCallback);
    void OnClosePressed() { _closeCallback(); }

private:
    Engine::Ref<Engine::Label> _headerText, _bodyText;
    AUTHORED(InboxAnnouncementItem, _headerText, _bodyText, OnClosePressed)

    Action _closeCallback;
};

// Shows a friend request or a letter.
class InboxButtonItem : public InboxItem {
public:
    // The timer's callback is handed on to the countdown; the other two stay in the row until a
    // press.
    void InitializeFriendRequest(const InboxMessage& message, Action argTimerEndCallback,
                                 Action argRespondCallback, Action argOnSelectProfilePicCallback);
    // Also hides the parts that belong to a friend request, so a cell can change from one kind to
    // the other.
    void InitializeReadInboxItem(const InboxMessage& message, Action argReadCallback,
                                 Action argDeleteCallback);

    // Answers a request or, after InitializeReadInboxItem, runs the read action.
    void OnRespondButtonPressed();
    void OnCloseButtonPressed() { _closeCallback(); }
    void OnProfilePicPressed() { _selectProfilePicCallback(); }

private:
    // The part that both setups share: the texts and which parts are visible. It leaves the
    // callbacks alone.
    void Show(const InboxMessage& message, bool isRequest);

    // Exactly one of the two treatments is active after Show.
    Engine::Ref<Engine::SceneObject> _parentDiamondTierTreatment, _parentDefaultTreatment, _deleteButton,
        _respondButton, _readButton, _letterIcon;
    Engine::Ref<Engine::Label> _headerText, _bodyText;
    Engine::Ref<CountdownTimer> _expirationTimer;
    Engine::Ref<PlayerProfileIcon> _playerProfileIcon;
    AUTHORED(InboxButtonItem, _parentDiamondTierTreatment, _parentDefaultTreatment, _deleteButton,
             _respondButton, _readButton, _letterIcon, _headerText, _bodyText, _expirationTimer,
             _playerProfileIcon, OnRespondButtonPressed, OnCloseButtonPressed, OnProfilePicPressed)

    Action _closeCallback, _respondCallback, _selectProfilePicCallback;
};

// Shows a gift's text, its sender and the coins with the league bonus added. The plain amount
// appears beside the sum only if there is a bonus.
class GiftingScrollItem : public InboxItem {
public:
    // The bonus is a fraction, so 0.25 adds a quarter of the coins. Zero or less counts as no
    // bonus.
    void SetData(const InboxMessage& argGiftData, Action argCollectCallback, Action argProfilePicPressed,
                 float argLeagueGiftBonus);
    void OnCollectPressed() { _collectCallback(); }
    void OnProfilePicPressed() { _selectProfilePicCallback(); }

private:
    Engine::Ref<Engine::SceneObject> _parentDiamondTierTreatment, _parentDefaultTreatment;
    Engine::Ref<Engine::Label> _originalGiftAmount, _giftCoinsText, _bonusGiftAmount, _giftBodyText;
    Engine::Ref<PlayerProfileIcon> _playerIcon;
    // SetData picks one of the two styles for the coin labels by the gift's display type.
    std::shared_ptr<Engine::TextStyle> _defaultFontMaterial, _vipFontMaterial;
    Engine::Color _defaultCoinTextColor;
    AUTHORED(GiftingScrollItem, _parentDiamondTierTreatment, _parentDefaultTreatment, _originalGiftAmount,
             _giftCoinsText, _bonusGiftAmount, _giftBodyText, _playerIcon, _defaultFontMaterial,
             _vipFontMaterial, _defaultCoinTextColor, OnCollectPressed, OnProfilePicPressed)

    Action _collectCallback, _selectProfilePicCallback;
};

}  // namespace Slots
