#pragma once

#include <cstdint>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Engine {
class Label;
}

// What artists make for `PearlFeature`.
namespace Slots {

// The wild that opens: by the trigger "trg_x3" for a pearl of 3, and at once in the state "Static_x3".
class PearlPaylineSymbolPresentation : public PaylineSymbolPresentation {
public:
    void PlayAwardedMultiplier(std::int32_t multiplier);
    void SetPaytableMultiplier(std::int32_t multiplier);
};

// The panel that gathers the pearls and shows their product.
class PearlFeatureController : public Engine::Component {
public:
    void Initialize(std::uint32_t rows);
    void Show();
    void AddMultiplier(std::int32_t multiplier);
    void Hide();
    void CheckContent() override;

    Engine::Ref<Engine::SceneObject> ParticleTargetPosition;
    std::vector<Engine::Ref<Engine::SceneObject>> ParticleObjects;  // a flying pearl for each row

private:
    Engine::Ref<Engine::Animator> _animator;  // with "bool_isShown"
    Engine::Ref<Engine::Label> _multiplierText;
    Engine::Ref<Engine::SceneObject> ParticlePrefab;
    Engine::Event<> _onMultiplierAdded;
    AUTHORED(PearlFeatureController, _animator, _multiplierText, ParticleTargetPosition, ParticlePrefab,
             _onMultiplierAdded)

    std::int32_t _multiplier = 1;
};

// Its times are seconds.
class PearlFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<PearlFeatureController> PearlFeatureControllerPrefab;
    float ParticleFlightDelay = 0;  // from the opening of a wild until its pearl leaves
    float MultiplierAddDelay = 0;   // from then until the panel counts it
    float ParticleFlightTime = 0;
    Engine::Curve ParticleFlightCurve;
    float FinalDelay = 0;  // after the last one

private:
    AUTHORED(PearlFeatureConfig, PearlFeatureControllerPrefab, ParticleFlightDelay, MultiplierAddDelay,
             ParticleFlightTime, ParticleFlightCurve, FinalDelay)
};

}  // namespace Slots
