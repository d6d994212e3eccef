#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

class ParticleEarnAnimation;
struct ParticleAnimationResult;

// The stack of ruror beside the reward meter: one for each step of the bet. A spin sends the stack into the
// chest.
class RUrorStack : public Engine::Component {
public:
    void SetNumberOfRuror(int number, bool fadeIn);
    void ResetNumberOfRUror() { SetNumberOfRuror(currentBetIndex + 1, true); }
    void OnBetIndexChanged(std::int32_t betIndex);
    void MoveToChest();

    void OnStarted() override;

private:
    void Arrived(const ParticleAnimationResult& ruror);

    Engine::Event<> MoveCompleteEvent, FirstMoveCompleteEvent, BetIncreased, BetDecreased;
    std::shared_ptr<EventIdentifier> rDubIconsFadeIn, rDubIconsFadeOut;
    Engine::Ref<Engine::SceneObject> RDubIcon;
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    AUTHORED(RUrorStack, MoveCompleteEvent, FirstMoveCompleteEvent, BetIncreased, BetDecreased,
             rDubIconsFadeIn, rDubIconsFadeOut, RDubIcon, ParticleAnimateRUror, MoveToChest,
             ResetNumberOfRUror)

    std::vector<Engine::Ref<Engine::SceneObject>> RurorList;
    std::int32_t currentBetIndex = 0;
};

}  // namespace Slots
