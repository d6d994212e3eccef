#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"
#include "game/core/events/EventChannels.h"

namespace Engine {
class Label;
}

namespace Slots {

struct LobbyTileInformation;
struct MachineProfile;

// A banner across a machine's tile that tells what is special about the machine.
class LobbyTileBanner : public Engine::Component {
public:
    bool frontOfPanel = true;

    // Called in each frame, on the old quay only.
    virtual void UpdateTimeText(const MachineProfile& /*machineProfile*/) {}

    AUTHORED(LobbyTileBanner, frontOfPanel)
};

// Counts the time until a machine opens or closes for the player. Then the lobby is asked anew.
class CountdownLobbyTileBanner : public LobbyTileBanner {
public:
    void CountTo(const LobbyTileInformation& tile);
    void OnFrame() override;

private:
    Engine::Ref<Engine::Label> _timeText;
    std::shared_ptr<StringEventIdentifier> _timeIsUp;  // carries the id of the machine
    AUTHORED(CountdownLobbyTileBanner, _timeText, _timeIsUp)

    std::string _machineId;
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
