/*
 * Shows the wallet's balance in the top bar, either at once or as a count with a looping sound.
 * The first of the flying particles to arrive leads to AnimateRdubCount, which replaces a running
 * count with a new one. `targetCount` is shared: SetRUrorText can change it while a count is under
 * way, and the count reads it again on each step.
 */
#include "game/machine_view/rewards/RUrorBarController.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

DESCRIBED(RUrorBarController, Engine::Component);

constexpr const char* kCountingSound = "rwr_machine_bucks2hud_02_hit_loop_event";

static double RurorInWallet() { return TheGameState().w ? double(TheGameState().w->GetRuror()) : 0; }

Engine::Ref<RUrorBarController> RUrorBarController::OfTheMachine() {
    const auto view = GameViewUIController::Instance();
    return view && view->TopBarController() ? view->TopBarController()->RurorBarController.Get() : nullptr;
}

void RUrorBarController::SetRUrorText() {
    targetCount = RurorInWallet();
    if (!_counting.IsRunning()) ShowCount(targetCount);
}

void RUrorBarController::AnimateRdubCount(float duration) {
    _counting.Stop();
    // A stopped routine does not reach its own call to Silence, so the loop would play on without
    // this one.
    Silence();
    targetCount = RurorInWallet();
    _counting = StartRoutine(Count(duration < 0 ? DefaultCountUpTime : duration));
}

Engine::Routine RUrorBarController::Count(float duration) {
    const double startingCount = currentRdubCount;
    co_await Engine::Seconds(animationDelay);
    _startCountingEvent();
    animationStarted = true;
    AudioManager::Instance()->TriggerLoopedSFX(kCountingSound);
    co_await Engine::Tween(duration, CountingCurve, [&](float t) {
        // Capping at 1 keeps the figure from passing the target if the curve overshoots. From 100
        // to 300, a `t` of 0.5 shows 200.
        ShowCount(std::lerp(startingCount, targetCount, std::min<double>(t, 1)));
    });
    ShowCount(targetCount);
    Silence();
    AudioManager::Instance()->TriggerOneShot("rwr_machine_bucks2hud_03_hit_last_event");
    _endCountingEvent();
}

void RUrorBarController::ShowCount(double count) {
    currentRdubCount = count;
    RUrorText->SetText(ToText(std::max(count, 0.0), "n0"));
}

void RUrorBarController::AnimateRurorIn(int numberOfRUror) {
    firstParticleEntered = false;
    const auto protocol = std::make_shared<ParticleEarnAnimationProtocol>();
    protocol->particleFinished = Tied(this, [this](const ParticleAnimationResult&) {
        // The exchange returns the old flag, so later particles of the same flight do not restart
        // the count.
        if (!std::exchange(firstParticleEntered, true)) AnimateRdubCount(-1);
    });
    ParticleAnimateRUror->AnimateParticles(numberOfRUror, protocol);
}

Engine::Ref<Engine::SceneObject> RUrorBarController::Target() const {
    return ParticleAnimateRUror->targetView;
}

void RUrorBarController::Silence() {
    // The flag is set just when the loop starts, so a call at another time stops nothing.
    if (std::exchange(animationStarted, false)) AudioManager::Instance()->StopSound(kCountingSound);
}

}  // namespace Slots
