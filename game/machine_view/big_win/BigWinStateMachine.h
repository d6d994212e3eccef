#pragma once

#include "engine/animation/StateBehaviour.h"

namespace Slots {

// Tells a celebration how far its animator is. It belongs to both of the states that `BigWinController`
// names.
class BigWinStateMachine : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
    void OnStateExit(Engine::Animator& animator, const Engine::StateInfo& state) override;
};

}  // namespace Slots
