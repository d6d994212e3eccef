#pragma once

#include <string>

#include "game/bonuses/pickem/PickemSelection.h"

namespace Slots {

// A pick that can ask to be pressed.
class VerozezizIzozoPickemSelection : public PickemSelection {
public:
    void SetWiggleTrigger();
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _wiggleAnimation;
    std::string _wiggleAnimationClip;  // one of its states
    AUTHORED(VerozezizIzozoPickemSelection, _wiggleAnimation, _wiggleAnimationClip)
};

}  // namespace Slots
