#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Slots {

// Tells a dialog that its animation has come to the state that carries it: the last of showing while the
// animator's integer "DialogState" is 0, the last of hiding while it is 1.
class DialogStateMachineBehaviour : public Engine::StateBehaviour {
public:
    static constexpr std::size_t DialogStateHash = Engine::HashOf("DialogState");

    Engine::Event<> ShowingFinished, HidingFinished;

    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo&) override;
};

}  // namespace Slots
