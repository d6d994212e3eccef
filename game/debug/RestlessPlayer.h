#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <random>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Slots {

// The automatic player behind the script step `restless PRESSES`, which does anything at any moment. It taps
// whatever a finger can reach, and so needs no knowledge of the screens. It also taps twice, holds and drags,
// presses the back key, leaves the game for seconds or days, and causes errors in the answers of the backend
// and the other services.
//
// From time to time it waits until the game is idle. The game must become idle, and then three things must
// hold: no missing object has been used, no sound or music of a closed scene is still looping, and the wallet
// equals the account.
class RestlessPlayer {
public:
    explicit RestlessPlayer(std::uint32_t seed) : _chance(seed) {}

    void Play(int presses);  // throws an error with a description of the fault and the last actions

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
    // Keyed by sound; the scene in which it has started.
    std::map<std::string, Engine::Ref<Engine::SceneObject>> _scenesOfLoops;
    std::map<std::string, std::string> _scenesOfMusic;
    std::deque<std::string> _lastDeeds;
};

}  // namespace Slots
