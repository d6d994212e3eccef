/*
 * Shows one icon for each step of the bet and flies them to the chest on a spin. Bet changes
 * arrive through OnBetIndexChanged, which keeps `currentBetIndex`; both the flight and the later
 * reset take their number from it, as index plus one. MoveToChest leaves one icon visible until
 * Arrived sees the last particle.
 */
#include "game/machine_view/rewards/RUrorStack.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

DESCRIBED(RUrorStack, Engine::Component);

void RUrorStack::OnStarted() {
    if (const auto machine = SlotsEngineGetCurrentGame()) {
        machine->BetIndexChanged.Add(this, &RUrorStack::OnBetIndexChanged);
        currentBetIndex = machine->BetIndex();
    }
    ResetNumberOfRUror();
}

// Icons are copied when the list is too short and hidden when it is too long, so the list does not
// shrink. With five icons and a number of 3, the first three are active.
void RUrorStack::SetNumberOfRuror(int number, bool fadeIn) {
    while (std::ssize(RurorList) < number) RurorList.emplace_back(&Engine::Content::Copy(*RDubIcon, &Host()));
    for (int i = 0; const auto& icon : RurorList) icon->SetActive(i++ < number);
    if (fadeIn) SendTo(rDubIconsFadeIn);
}

void RUrorStack::OnBetIndexChanged(std::int32_t betIndex) {
    SetNumberOfRuror(betIndex + 1, false);
    if (betIndex > currentBetIndex) BetIncreased();
    if (betIndex < currentBetIndex) BetDecreased();
    // Stored last, because the two comparisons need the previous index.
    currentBetIndex = betIndex;
}

void RUrorStack::MoveToChest() {
    const auto protocol = std::make_shared<ParticleEarnAnimationProtocol>();
    protocol->particleFinished = Tied(this, [this](const ParticleAnimationResult& ruror) { Arrived(ruror); });
    ParticleAnimateRUror->AnimateParticles(std::min(currentBetIndex + 1, ParticleAnimateRUror->maxParticles),
                                           protocol);
    SetNumberOfRuror(1, false);
    SendTo(rDubIconsFadeOut);
}

void RUrorStack::Arrived(const ParticleAnimationResult& ruror) {
    if (ruror.particleIndex == 0) FirstMoveCompleteEvent();
    if (ruror.particleIndex + 1 != ruror.numberOfParticles) return;
    SetNumberOfRuror(0, false);
    MoveCompleteEvent();
}

}  // namespace Slots
