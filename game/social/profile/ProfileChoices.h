/*
 * Declares the choices that the profile editor offers. A press travels from the icon's button to
 * OnButtonPressed, which returns the stored index to the owner; the owner then sets the check
 * mark, as a choice does not mark itself.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class PlayerProfileIcon;
struct PlayerInventoryItem;

// A portrait or ring that the player owns, as a choice in the profile editor.
class ProfileChoice : public Engine::Component {
public:
    void Initialize(PlayerInventoryItem& item, int argIndex, std::function<void(int)> argCallback);
    void SetCheckMarkEnabled(bool argEnable);
    // Initialize must have supplied a callback that is not empty, since calling an empty
    // std::function throws.
    void OnButtonPressed() { _selectionCallback(_index); }

    const std::string& ItemTypeId() const { return _itemTypeId; }
    const std::string& AssetUrl() const { return _assetUrl; }
    bool Rotates() const { return _rotates; }

protected:
    virtual void Show(PlayerInventoryItem& item) = 0;

    Engine::Ref<PlayerProfileIcon> _icon;
    std::string _assetUrl;
    // Stays false for portraits, as PlayerProfileRing::Show is the one override that writes it.
    bool _rotates = false;

private:
    Engine::Ref<Engine::SceneObject> _selectionImage;
    AUTHORED(ProfileChoice, _icon, _selectionImage, OnButtonPressed)

    std::string _itemTypeId;
    std::function<void(int)> _selectionCallback;
    int _index = 0;
};

class PlayerProfileAvatar : public ProfileChoice {
    void Show(PlayerInventoryItem& item) override;
};

class PlayerProfileRing : public ProfileChoice {
    void Show(PlayerInventoryItem& item) override;
};

}  // namespace Slots
