/*
 * Makes the fakes known to the object system, links their configs to them, and holds the parts of
 * the bonus and the feature that run over several frames. Both wait two frames in a routine and
 * then move the machine or the bonus on.
 */
#include "tests/game/slot/MachineFakes.h"

#include "engine/object/Described.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/Hold.h"
#include "game/slot/ResultClaims.h"
#include "game/spin_service/model/PickemBonus.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FakeAssetLoader, Component);
DESCRIBED(FakeReelManager, Component);

// ---- Bonus ----

DESCRIBED(FakeBonusConfig, BaseMachineConfig);
DESCRIBED(DerivedFakeBonusConfig, FakeBonusConfig);
DESCRIBED(FakeBonus, Component);
static const FeatureMappingAttribute<FakeBonusConfig, FakeBonus> bonusMapping;
// Hands the pick'em part of a spin result to the bonus through SetMessage.
static const ClaimsBonus<FakeBonus> claim(BonusStep::Pickem, &SpinModel::SpinResult::PickemResult,
                                          &FakeBonus::SetMessage);

void FakeBonus::EnterState(States state) {
    if (state == States::RewardPaylines) StartRoutine(Cycle());
    if (state == States::Outro) BonusEnd();
}

Engine::Routine FakeBonus::Cycle() {
    const unsigned visit = _states.Visit();
    for (int frame = 0; frame < 2; ++frame) co_await Engine::NextFrame();
    // A changed visit number means the state was left or entered anew during the wait, so this
    // routine is outdated and does nothing.
    if (visit == _states.Visit() && !IsPaused()) _states.Change(States::Outro);
}

void FakeBonus::BonusEnd() {
    // Back to Idling before the end is announced, so listeners find the bonus finished. The amount
    // comes from the message, or from the config if there is none.
    _states.Change(States::Idling);
    Ended(std::uint64_t(_message ? _message->TotalPayout.value_or(0) : _config->Total()));
}

// ---- Feature ----

DESCRIBED(FakeFeatureConfig, BaseMachineConfig);
DESCRIBED(FakeFeature, Component);
static const FeatureMappingAttribute<FakeFeatureConfig, FakeFeature> featureMapping;

void FakeFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                             std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    slotGame.StateAssigned.Add(this, &FakeFeature::HandleStateAssigned);
}

void FakeFeature::HandleStateAssigned(SlotGame::SlotStates state) {
    if (!_active || state != SlotGame::SlotStates::Spinning) return;
    StartRoutine(ClearWindow());
}

Engine::Routine FakeFeature::ClearWindow() {
    Hold untilCleared(*_slotGame);
    for (int frame = 0; frame < 2; ++frame) co_await Engine::NextFrame();
    // The hold is given up before the machine is sent on into spinning.
    untilCleared.Release();
    _slotGame->EnterSpinning();
}

}  // namespace Slots
