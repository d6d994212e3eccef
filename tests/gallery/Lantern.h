#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

namespace Gallery {

// A lantern that is lit and put out by pressing it.
class Lantern : public Engine::Component {
public:
    void Toggle();

private:
    AUTHORED(Lantern, Toggle)
};

// An animator's state says something on the gallery's sign.
class SayOnSign : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;

private:
    std::string _text;
    AUTHORED(SayOnSign, _text)
};

}  // namespace Gallery
