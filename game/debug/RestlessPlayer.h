#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <random>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Slots {

// The script step `restless PRESSES`: a player who does anything at any moment. He taps whatever a finger can
// reach, so he needs to know no screen. He taps twice, holds and drags, presses the back key, turns away for
// seconds or days, and spoils the answers of the backend and the other services.
//
// Now and then he lets the game come to rest. It must get there, and then nothing that is missing has been
// used, no sound or music of a scene that is gone still loops, and the wallet holds what the account does.
class RestlessPlayer {
public:
    explicit RestlessPlayer(std::uint32_t seed) : _chance(seed) {}

    void Play(int presses);  // throws what has gone wrong, with what he did last

private:
    void DoAnything();
    void Touch();
    void Drag();
    void TurnAway();
    void SpoilAnAnswer();
    void WishForAnOutcome();
    Engine::SceneObject* ChooseControl();

    void Rest();
    void WaitUntilIdle();
    void EndAutoSpin();
    void CheckLog() const;
    void CheckLoops() const;
    void CheckMusic();

    void Frames(int count);
    void ListenToMusic();
    void Note(const std::string& deed);
    int Below(std::size_t count) { return int(_chance() % count); }
    bool OneIn(std::size_t cases) { return Below(cases) == 0; }

    std::mt19937 _chance;
    int _presses = 0;
    Engine::Ref<Engine::SceneObject> _lastTouched;
    std::map<std::string, Engine::Ref<Engine::SceneObject>> _scenesOfLoops;  // by sound: where it has begun
    std::map<std::string, std::string> _scenesOfMusic;
    std::deque<std::string> _lastDeeds;
};

}  // namespace Slots
