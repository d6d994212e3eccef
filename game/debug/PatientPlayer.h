#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class GameViewUIController;

// The player behind `wait idle`. He lets everything take its time and presses only what waits for him: he
// closes windows, answers prompts, pages through tutorials and makes his picks. He buys nothing, since
// whatever sells can be closed.
class PatientPlayer {
public:
    std::string WhatGoesOn();  // asked once a frame; empty: nothing

private:
    std::string AnswerDialog(const Engine::Component& dialog, bool isListening);
    std::string WatchMachine(const GameViewUIController& view);
    void PlayBonus(const GameViewUIController& view);
    bool PickInFilm();  // false: none waits for him

    bool IsReadyToLook();
    void Press(const Engine::SceneObject& button, const std::string& name);
    void Remember(const Engine::SceneObject& button, const std::string& name);
    std::ptrdiff_t PlaceInMemory(const Engine::SceneObject* button) const;  // -1: he has never pressed it

    std::vector<Engine::Ref<const Engine::SceneObject>> _pressed;  // the latest last
    double _lastLook = 0, _nextLook = 0;
    bool _wereReelsTurning = false;
};

}  // namespace Slots
