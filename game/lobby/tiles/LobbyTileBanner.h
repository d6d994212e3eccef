#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

struct MachineProfile;

// Lies across a machine's tile and says what is special about that machine.
class LobbyTileBanner : public Engine::Component {
public:
    bool frontOfPanel = true;

    virtual void UpdateTimeText(const MachineProfile& /*machineProfile*/) {}  // each frame, on the old quay

    AUTHORED(LobbyTileBanner, frontOfPanel)
};

// For a machine that only some players can enter yet.
class EarlyAccessLobbyTileBanner : public LobbyTileBanner {};

// For a machine with jackpots.
class ProgressiveJackpotTileBanner : public LobbyTileBanner {};

// With a text of the machine's own.
class TextLobbyTileBanner : public LobbyTileBanner {
public:
    Engine::Ref<Engine::Label> Text;

    AUTHORED(TextLobbyTileBanner, Text)
};

}  // namespace Slots
