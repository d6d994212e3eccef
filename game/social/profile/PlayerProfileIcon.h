#pragma once

#include <string>

#include "engine/ui/Button.h"

namespace Slots {

struct PlayerProfileCardData;

// A player's portrait with the ring around it, wherever the game shows a player.
class PlayerProfileIcon : public Engine::Component {
public:
    Engine::Button* SelectButton() const { return _selectButton; }
    void SetPlayerAvatarIcon(const std::string& /*argSpriteName*/) {}  // a picture's name or address
    void SetPlayerAvatarRing(const PlayerProfileCardData& /*argPlayerCard*/) {}

private:
    Engine::Ref<Engine::Button> _selectButton;
    AUTHORED(PlayerProfileIcon, _selectButton)
};

}  // namespace Slots
