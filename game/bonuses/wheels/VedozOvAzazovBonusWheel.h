#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class VedozOvAzazovBonusConfig;
namespace SpinModel {
struct VedozOvAzazovEvaluation;
}

class VedozOvAzazovBonusWheelWedge : public Engine::Component {
public:
    void Initialize(int prizeIndex, int payout);
    int PrizeIndex() const { return _prizeIndex; }
    int Payout() const { return _payout; }  // in bets

private:
    Engine::Ref<Engine::Label> _text;
    AUTHORED(VedozOvAzazovBonusWheelWedge, _text)

    int _prizeIndex = 0, _payout = 0;
};

// The wheel in the machine's scene, with a wedge for each payout of the math model. It winds up, spins to a
// point beside the winning wedge, and settles on that.
class VedozOvAzazovBonusWheel : public Engine::Component {
public:
    void Initialize(std::shared_ptr<const VedozOvAzazovBonusConfig> config,
                    const SpinModel::VedozOvAzazovEvaluation& evaluation);

    bool HasWedge(int index) const { return index >= 0 && index < std::ssize(_wedges); }
    Engine::Routine Spin(int winningIndex);
    Engine::Event<> WheelStartedSpinning;
    Engine::Event<const VedozOvAzazovBonusWheelWedge&> WheelLanded;
    Engine::Ref<VedozOvAzazovBonusWheelWedge> WinningWedge;

private:
    Engine::Routine WheelLerp(float angleDestination, float duration, Engine::Curve curve);

    Engine::Ref<Engine::SceneObject> _parentWedges, _parentWheel;  // `_parentWheel` turns
    Engine::Ref<Engine::Animator> _wheelLights;
    Engine::Event<> _wheelSpinStart,
        _wheelSpinStopping;  // `_wheelSpinStopping` comes near the end of each of the three moves
    AUTHORED(VedozOvAzazovBonusWheel, _parentWedges, _parentWheel, _wheelLights, _wheelSpinStart,
             _wheelSpinStopping)

    std::shared_ptr<const VedozOvAzazovBonusConfig> _config;
    std::vector<Engine::Ref<VedozOvAzazovBonusWheelWedge>> _wedges;
    float _angleStep = 0;
};

}  // namespace Slots
