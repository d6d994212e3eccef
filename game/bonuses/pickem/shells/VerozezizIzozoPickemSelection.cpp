/*
 * Plays the wiggle as a named state of an animator. `CheckContent` compares the name with the
 * animator's states, so a misspelt one is reported by name when the content is checked.
 */
#include "game/bonuses/pickem/shells/VerozezizIzozoPickemSelection.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(VerozezizIzozoPickemSelection, PickemSelection);

void VerozezizIzozoPickemSelection::SetWiggleTrigger() { _wiggleAnimation->Play(_wiggleAnimationClip); }

void VerozezizIzozoPickemSelection::CheckContent() {
    PickemSelection::CheckContent();
    if (_wiggleAnimation && !_wiggleAnimation->HasState(_wiggleAnimationClip))
        throw std::runtime_error("there is no state " + _wiggleAnimationClip + " to wiggle with");
}

}  // namespace Slots
