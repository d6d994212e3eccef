#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class GameViewUIController;

// The automatic player behind the script step `wait idle`. It waits for everything to end, and presses only
// what requires an answer: it closes windows, answers prompts, pages through tutorials and makes its picks.
// It never buys anything, because every offer can be closed.
class PatientPlayer {
public:
    std::string WhatGoesOn();  // called once per frame; empty if nothing is going on

private:
    std::string AnswerDialog(const Engine::Component& dialog, bool isListening);
    std::string WatchMachine(const GameViewUIController& view);
    void PlayBonus(const GameViewUIController& view);
    bool PickInFilm();  // returns false if no pick is expected

    bool IsReadyToLook();
    void Press(const Engine::SceneObject& button, const std::string& name);
    void Remember(const Engine::SceneObject& button, const std::string& name);
    // -1 if this button was never pressed.
    std::ptrdiff_t PlaceInMemory(const Engine::SceneObject* button) const;

    std::vector<Engine::Ref<const Engine::SceneObject>> _pressed;  // in the order of the presses
    double _lastLook = 0, _nextLook = 0;
    bool _wereReelsTurning = false;
};

}  // namespace Slots
