#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Slots {

// Belongs to the last animator state of showing and of hiding a dialog, and tells the dialog when that state
// is reached. The animator's integer "DialogState" is 0 for showing and 1 for hiding.
class DialogStateMachineBehaviour : public Engine::StateBehaviour {
public:
    static constexpr std::size_t DialogStateHash = Engine::HashOf("DialogState");

    Engine::Event<> ShowingFinished, HidingFinished;

    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo&) override;
};

}  // namespace Slots
