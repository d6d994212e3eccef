#pragma once

#include <memory>
#include <string>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/lobby/tiles/TileDecorations.h"

namespace Slots {

class IPersonalProgressionJackpotTierLobbyTickerInformation;
class ScriptMessage_ProgressiveJackpot;

// Shows the growing value of a machine's grand jackpot while the tile is visible.
class JackpotTicker : public Engine::Component, public ITickerSetup {
public:
    void AssignLobbyTileInformation(const LobbyTileInformation& lobbyTileInformation) override;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnJackpotWon(const ScriptMessage_ProgressiveJackpot& message);
    void UpdateProgressiveState(const std::string& argResetTime, const std::string& argJackpotTier,
                                const std::string& argMachineName);

    Engine::Event<const std::string&> _jackpotValueUpdate;
    AUTHORED(JackpotTicker, _jackpotValueUpdate)

    LobbyTileInformation _lobbyTileInformation;
    // Null if the machine has no such jackpot.
    std::shared_ptr<const IPersonalProgressionJackpotTierLobbyTickerInformation>
        _progressionJackpotTierInformation;
    Engine::Instant _startTime;
    Engine::Vector _previousPosition;
    bool _visible = false;
};

}  // namespace Slots
