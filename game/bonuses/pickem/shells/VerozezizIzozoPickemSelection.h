#pragma once

#include <string>

#include "game/bonuses/pickem/PickemSelection.h"

namespace Slots {

// A pick that wiggles to ask the player to press it.
class VerozezizIzozoPickemSelection : public PickemSelection {
public:
    void SetWiggleTrigger();
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _wiggleAnimation;
    std::string _wiggleAnimationClip;  // a state of that animator
    AUTHORED(VerozezizIzozoPickemSelection, _wiggleAnimation, _wiggleAnimationClip)
};

}  // namespace Slots
