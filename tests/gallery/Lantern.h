#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

namespace Gallery {

// A press lights the lantern, or puts it out.
class Lantern : public Engine::Component {
public:
    void Toggle();

private:
    AUTHORED(Lantern, Toggle)
};

// Writes a text on the gallery's sign when an animator enters its state.
class SayOnSign : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;

private:
    std::string _text;
    AUTHORED(SayOnSign, _text)
};

}  // namespace Gallery
