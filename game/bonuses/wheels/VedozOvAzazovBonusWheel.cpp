/*
 * Builds a ring of wedges from the payouts of the evaluation and turns it to a chosen one.
 * Initialize has to run before Spin, which needs its wedges, angle step and config. Spin makes its
 * moves one after another through WheelLerp, each from the angle where the last one ended.
 */
#include "game/bonuses/wheels/VedozOvAzazovBonusWheel.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusConfig.h"
#include "game/core/text/Format.h"
#include "game/effects/CurvePhase.h"
#include "game/spin_service/model/WeightedValues.h"
#include "game/spin_service/model/Wheels.h"

namespace Slots {

using Engine::Component;
DESCRIBED(VedozOvAzazovBonusWheelWedge, Component);
DESCRIBED(VedozOvAzazovBonusWheel, Component);

void VedozOvAzazovBonusWheelWedge::Initialize(int prizeIndex, int payout) {
    _prizeIndex = prizeIndex;
    _payout = payout;
    _text->SetText(ToText(payout, "n0"));
}

void VedozOvAzazovBonusWheel::Initialize(std::shared_ptr<const VedozOvAzazovBonusConfig> config,
                                         const SpinModel::VedozOvAzazovEvaluation& evaluation) {
    _config = std::move(config);
    const auto& payouts = evaluation.Payouts.value();
    // Eight payouts put the wedges 45 degrees apart.
    _angleStep = 360.f / float(payouts.size());
    for (int index = 0; index < std::ssize(payouts); ++index) {
        const int payout = payouts[index]->Payout.value();
        const auto prefab = _config->GetObjectByRewardTier(_config->PrefabWedges, payout);
        if (!prefab) throw std::runtime_error(Format("its wheel has no wedge for {0}", payout));
        auto& wedge = Engine::Content::Copy(*prefab, _parentWedges);
        wedge.Host().SetTurn(_angleStep * float(index));
        wedge.Host().SetName(Format("Wedge_{0}_{1}", index, payout));
        wedge.Initialize(index, payout);
        _wedges.emplace_back(&wedge);
    }
}

Engine::Routine VedozOvAzazovBonusWheel::Spin(int winningIndex) {
    WinningWedge = _wedges.at(winningIndex);
    WheelStartedSpinning();
    // With a step of 45 and a maximum of 3, the wheel first stops between 15 and 45 degrees to one
    // side of the wedge, chosen at random.
    const float landingOffset = _angleStep / Engine::RandomNumber(1.f, _config->WheelLandingOffsetMax) *
                                (Engine::RandomNumber(0.f, 1.f) > 0.5f ? 1 : -1);
    // The wedges are placed at positive turns, so a negative one brings them back to the place of
    // wedge 0. Wedge 2 of 8 after 3 rotations rests at -(90 + 1080) = -1170.
    const float rest = -(_angleStep * float(winningIndex) + float(_config->WheelRotationsBeforeStop * 360));

    float& angle = _parentWheel->place.turn;
    // Takes off the whole turns of an earlier spin, which doesn't show: -1170 becomes 270.
    // Otherwise the next spin would start at or near its own destination.
    angle -= 360 * std::floor(angle / 360);
    co_await WheelLerp(angle + _angleStep / 2, _config->TimeToSpinHtich, _config->SpinHitchCurve);
    _wheelLights->SetBool("IsWheelSpinning", true);
    _wheelSpinStart();
    co_await WheelLerp(rest + landingOffset, _config->TimeToSpinWheel, _config->SpinCurve);
    co_await WheelLerp(rest, _config->TimeToLand, _config->SpinLandingCurve);
    _wheelLights->SetBool("IsWheelSpinning", false);
    WheelLanded(*WinningWedge);
}

Engine::Routine VedozOvAzazovBonusWheel::WheelLerp(float angleDestination, float duration,
                                                   Engine::Curve curve) {
    constexpr float kStopping = 0.8f;
    const float angleStart = _parentWheel->place.turn;
    bool isStopping = false;
    co_await CurvePhase(duration, curve, [&](float progress) {
        _parentWheel->SetTurn(std::lerp(angleStart, angleDestination, progress));
        // Fires at most once per move, and not at all if a frame leaps from below 0.8 to the end.
        if (progress >= kStopping && progress < 1 && !std::exchange(isStopping, true)) _wheelSpinStopping();
    });
    // The move ends exactly here, whatever value the curve ended with.
    _parentWheel->SetTurn(angleDestination);
}

}  // namespace Slots
