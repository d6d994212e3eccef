#pragma once

#include "engine/animation/StateBehaviour.h"

namespace Slots {

// Tells a celebration which state its animator has reached. It belongs to both states that `BigWinController`
// describes.
class BigWinStateMachine : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
    void OnStateExit(Engine::Animator& animator, const Engine::StateInfo& state) override;
};

}  // namespace Slots
