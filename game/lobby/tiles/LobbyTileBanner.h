#pragma once

#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

struct MachineProfile;

// A banner across a machine's tile that tells what is special about the machine.
class LobbyTileBanner : public Engine::Component {
public:
    bool frontOfPanel = true;

    // Called in each frame, on the old quay only.
    virtual void UpdateTimeText(const MachineProfile& /*machineProfile*/) {}

    AUTHORED(LobbyTileBanner, frontOfPanel)
};

// Counts the time until a machine opens or closes for the player.
class CountdownLobbyTileBanner : public LobbyTileBanner {
public:
    void CountTo(std::optional<Engine::Instant> moment) { _end = moment; }
    void OnFrame() override;

private:
    Engine::Ref<Engine::Label> _timeText;
    AUTHORED(CountdownLobbyTileBanner, _timeText)

    std::optional<Engine::Instant> _end;
};

// For machines that only some players can enter yet.
class EarlyAccessLobbyTileBanner : public LobbyTileBanner {};

// For machines with jackpots.
class ProgressiveJackpotTileBanner : public LobbyTileBanner {};

// Shows a text that is defined by the machine.
class TextLobbyTileBanner : public LobbyTileBanner {
public:
    Engine::Ref<Engine::Label> Text;

    AUTHORED(TextLobbyTileBanner, Text)
};

}  // namespace Slots
