/*
 * Links the lantern's animator with its surroundings: a press flips the flag "Lit", and a state
 * with SayOnSign writes its text through the Gallery component that it finds in the world.
 */
#include "tests/gallery/Lantern.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "tests/gallery/Gallery.h"

namespace Gallery {

using namespace Engine;

DESCRIBED(Lantern, Component);
DESCRIBED(SayOnSign, StateBehaviour);

void Lantern::Toggle() {
    Animator& animator = *Get<Animator>();
    animator.SetBool("Lit", !animator.GetBool("Lit"));
}

void SayOnSign::OnStateEnter(Animator&, const StateInfo&) { TheWorld().FindComponent<Gallery>()->Say(_text); }

}  // namespace Gallery
