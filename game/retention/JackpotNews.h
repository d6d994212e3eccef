#pragma once

#include <deque>
#include <string>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

class ScriptMessage_ProgressiveJackpot;

// Tells in a toast who of the town has won a jackpot that all players share. It is created while the game
// loads, so that it misses no message.
class JackpotNews : public VexelSingleton<JackpotNews> {
public:
    void OnCreated() override;

private:
    void Hear(const ScriptMessage_ProgressiveJackpot& message);
    Engine::Routine Tell();

    std::deque<std::string> _news;
    Engine::RoutineHandle _telling;
};

}  // namespace Slots
