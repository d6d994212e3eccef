#pragma once

#include <cstdint>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Engine {
class Label;
}

// The parts of `PearlFeature` that are set up in content.
namespace Slots {

// The wild that opens. Its animator has a trigger for each multiplier, such as "trg_x3", and a state in which
// the wild is already open, such as "Static_x3".
class PearlPaylineSymbolPresentation : public PaylineSymbolPresentation {
public:
    void PlayAwardedMultiplier(std::int32_t multiplier);
    void SetPaytableMultiplier(std::int32_t multiplier);
};

// The panel that collects the pearls and shows the product of their multipliers.
class PearlFeatureController : public Engine::Component {
public:
    void Initialize(std::uint32_t rows);
    void Show();
    void AddMultiplier(std::int32_t multiplier);
    void Hide();
    void CheckContent() override;

    Engine::Ref<Engine::SceneObject> ParticleTargetPosition;
    std::vector<Engine::Ref<Engine::SceneObject>> ParticleObjects;  // one flying pearl for each row

private:
    Engine::Ref<Engine::Animator> _animator;  // has the parameter "bool_isShown"
    Engine::Ref<Engine::Label> _multiplierText;
    Engine::Ref<Engine::SceneObject> ParticlePrefab;
    Engine::Event<> _onMultiplierAdded;
    AUTHORED(PearlFeatureController, _animator, _multiplierText, ParticleTargetPosition, ParticlePrefab,
             _onMultiplierAdded)

    std::int32_t _multiplier = 1;
};

// Times are in seconds.
class PearlFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<PearlFeatureController> PearlFeatureControllerPrefab;
    float ParticleFlightDelay = 0;  // from the opening of a wild until its pearl flies
    float MultiplierAddDelay = 0;   // from then until the panel adds the multiplier
    float ParticleFlightTime = 0;
    Engine::Curve ParticleFlightCurve;
    float FinalDelay = 0;  // after the last pearl

private:
    AUTHORED(PearlFeatureConfig, PearlFeatureControllerPrefab, ParticleFlightDelay, MultiplierAddDelay,
             ParticleFlightTime, ParticleFlightCurve, FinalDelay)
};

}  // namespace Slots
