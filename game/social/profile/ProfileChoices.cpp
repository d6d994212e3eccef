/*
 * Fills one selectable portrait or ring from an inventory item. The shared Initialize stores
 * identity, index and callback and connects the button, then hands over to the subclass's Show,
 * which reads the matching inventory data and draws the icon.
 */
#include "game/social/profile/ProfileChoices.h"

#include "engine/object/Described.h"
#include "game/state/player/InventoryRecords.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(ProfileChoice, Engine::Component);
DESCRIBED(PlayerProfileAvatar, ProfileChoice);
DESCRIBED(PlayerProfileRing, ProfileChoice);

void ProfileChoice::Initialize(PlayerInventoryItem& item, int argIndex,
                               std::function<void(int)> argCallback) {
    _itemTypeId = item.ItemTypeId;
    _index = argIndex;
    _selectionCallback = std::move(argCallback);
    Host().SetName(_itemTypeId);
    _icon->SelectButton()->OnClick().Add(this, &ProfileChoice::OnButtonPressed);
    // _assetUrl is empty until this call, because only the subclass knows which kind of inventory
    // data holds it.
    Show(item);
}

void ProfileChoice::SetCheckMarkEnabled(bool argEnable) { _selectionImage->SetActive(argEnable); }

void PlayerProfileAvatar::Show(PlayerInventoryItem& item) {
    _assetUrl = item.GetPlayerInventoryAvatarData()->AssetUrl;
    // A portrait choice is drawn without a ring; a ring choice does the reverse and passes an
    // empty portrait.
    _icon->Initialize(_assetUrl, "No_Ring", {}, false);
    // A web address: the player's own photo comes first.
    if (_assetUrl.find('/') != std::string::npos) Host().SetAsFirstSibling();
}

void PlayerProfileRing::Show(PlayerInventoryItem& item) {
    const auto ring = item.GetPlayerInventoryRingData();
    _assetUrl = ring->AssetUrl;
    _rotates = ring->Rotate;
    _icon->Initialize("", _assetUrl, {}, _rotates);
    _icon->Reset();
}

}  // namespace Slots
