/*
 * Flies coins from a start area to a target, using a fixed pool that is made at creation. A
 * request reserves idle coins, gives each a random path and duration, and starts one routine per
 * coin with a growing delay. The routine shows the coin, moves it frame by frame and lands it,
 * while the caller's protocol hears of the take-off and the landing. The flight of a coin marks it
 * as reserved, and landing clears it, which makes the coin free for later requests.
 */
#include "game/ui/widgets/ParticleEarnAnimation.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/core/checks/KVNAssert.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
using Engine::Routine;
using Engine::SceneObject;
using Engine::Vector;

class CoinEarnAnimation : public ParticleEarnAnimation {};
DESCRIBED(ParticleEarnAnimation, Component);
DESCRIBED(CoinEarnAnimation, ParticleEarnAnimation);

static float Around(float value, float variance) { return value + Engine::RandomNumber(-variance, variance); }
// The variances are parts of the rectangle's size, measured from its min. A width of 200 and a
// variance of 0.25 move the point by up to 50 to either side.
static Vector Around(const Engine::Rectangle& rectangle, float x, float y) {
    return rectangle.min + rectangle.size * Vector{Around(0, x), Around(0, y)};
}
static Engine::Rectangle PlaceOf(const SceneObject& object) {
    return {object.WorldPosition(), SizeOf(object)};
}

void ParticleEarnAnimation::OnCreated() {
    for (int i = 0; i < maxParticles; ++i) {
        SceneObject& coin = Engine::Content::Copy(*particle, ParentView);
        coin.SetPosition({});
        coin.SetActive(false);
        coin.SetName(ParticleName + ":" + std::to_string(i + 1));
        _coins.push_back(std::make_unique<Coin>(*this, coin));
    }
    // Counts as a sound, so a landing within the skip time after creation stays silent.
    m_lastTime = Engine::Time().game;
}

void ParticleEarnAnimation::SetStartRect(const SceneObject& transform) { StartRect = PlaceOf(transform); }

int ParticleEarnAnimation::AnimateParticles(int numberOfParticles,
                                            std::shared_ptr<ParticleEarnAnimationProtocol> protocol,
                                            std::string soundName, float soundSkipTime, float startingPercent,
                                            std::string identifier) {
    if (numberOfParticles < minParticles || numberOfParticles > maxParticles)
        KVNAssert::Fail(Format("Invalid particles={0}", numberOfParticles));
    if (numberOfParticles > std::ssize(_coins))
        KVNAssert::Fail(Format("Too many particles={0}/{1}", numberOfParticles, int(_coins.size())));
    _protocol = std::move(protocol);
    const auto idle = std::ranges::count_if(_coins, [](const auto& coin) { return !coin->flight; });
    // An inactive object launches nothing, and a negative request counts as 0.
    const int flying = Host().IsActiveInHierarchy() ? std::clamp(numberOfParticles, 0, int(idle)) : 0;
    // Five coins have four gaps, so 2 seconds of emission give a step of 0.5. The inner maximum
    // avoids a division by zero for a single coin.
    const float step = emissionDuration / float(std::max(1, numberOfParticles - 1));
    float delay = 0, longestFlight = 0;
    for (int launched = 0; const auto& coin : _coins) {
        if (launched == flying) break;
        if (coin->flight) continue;
        // Set before the delay begins, so that another request can't take a coin that is still
        // waiting.
        coin->flight = ParticleAnimationResult{this, launched, flying, 0, identifier};
        coin->StartingPercent = startingPercent;
        Prepare(*coin);
        if (launched++ > 0) delay += Around(step, emissionDurationVariance);
        longestFlight = std::max(longestFlight, coin->Duration);
        StartRoutine(Fly(std::size_t(&coin - _coins.data()), delay, soundName, soundSkipTime));
        OnParticleSquenceStart();
    }
    // An estimate from the last delay and the longest flight; the real last landing may come
    // earlier, because the longest flight needn't start last.
    timeFinished = Engine::Time().game + delay + longestFlight;
    if (flying < numberOfParticles && !AllowedToRunOut)
        KVNAssert::Fail(Format("Unable to find enough particles: {0}/{1}", flying, numberOfParticles));
    return flying;
}

void ParticleEarnAnimation::Prepare(Coin& coin) {
    coin.WillStartAnimating = true;
    coin.LifetimeRotationDegrees = Around(LifetimeRotationDegrees, LifetimeRotationDegreesVariance);
    // Read again for each coin, so a start view that has moved is followed, and a StartRect set by
    // hand is overwritten.
    if (startView) SetStartRect(*startView);
    coin.SetStartPosition(Around(StartRect, StartingVarienceXRatio, StartingVarienceYRatio));
    // One of the two targets must be set, because the chosen one is used without a check.
    const SceneObject& target = overrideTargetTransfrom ? *overrideTargetTransfrom : *targetView;
    coin.SetTargetPosition(Around(PlaceOf(target), TargetVarienceXRatio, TargetVarienceYRatio));
    coin.Duration = Around(flightDuration, flightDurationVariance);
}

// Takes the sound name by value, because the routine outlives the call that started it.
Routine ParticleEarnAnimation::Fly(std::size_t index, float delay, std::string soundName,
                                   float soundSkipTime) {
    Coin& coin = *_coins[index];  // stays valid, because coins are never removed
    co_await Engine::Seconds(delay);
    OnEachParticleStart();
    if (!coin.flight) co_return;  // the event may have switched off this object, which ends all flights
    coin.StartingAlpha = StartingAlpha;
    coin.EndingAlpha = EndingAlpha;
    coin.AlphaAnimationCurve = AlphaAnimationCurve;
    coin.SetActive(true);
    coin.StartAnimating();
    Tell(&ParticleEarnAnimationProtocol::particleEmitted, *coin.flight);
    while (!coin.IsFinishedAnimating()) {
        coin.UpdatePosition();
        co_await Engine::NextFrame();
    }
    // Does nothing if OnDisabled has already landed the coin, so the landing is reported just
    // once.
    Land(coin);
    OnEachParticleEnd();
    const double now = Engine::Time().game;
    // With a skip time of 0.1 and a sound at 1.00, a landing at 1.05 is silent and one at 1.12
    // plays. Even with 0, landings at the same game time share one sound.
    if (soundName.empty() || now - m_lastTime <= soundSkipTime) co_return;
    if (AudioManager* audio = AudioManager::Instance()) audio->TriggerOneShot(soundName);
    m_lastTime = now;
}

void ParticleEarnAnimation::Land(Coin& coin) {
    if (!coin.flight) return;
    // Clears the flight before the callback runs, so the callback can't cause a second report for
    // this coin, and a request it starts may use the coin again.
    ParticleAnimationResult result = *std::exchange(coin.flight, std::nullopt);
    Tell(&ParticleEarnAnimationProtocol::particleFinished, result);
    coin.SetActive(false);
}

void ParticleEarnAnimation::Tell(Callback callback, ParticleAnimationResult& result) {
    const auto protocol = _protocol;  // a copy, because the callback may start the next request
    if (!protocol || !((*protocol).*callback)) return;
    result.timeRemaining = timeRemaining();
    ((*protocol).*callback)(result);
}

// Lands all coins when the object is switched off, because the caller waits for the last landing.
void ParticleEarnAnimation::OnDisabled() {
    // Leaves the flights alone if the object itself is still active.
    if (Host().IsActiveInHierarchy()) return;
    // Makes the reports below give a remaining time of 0. Coins that were still waiting are
    // reported as finished too, without having been emitted.
    timeFinished = 0;
    for (const auto& coin : _coins) Land(*coin);
}

float ParticleEarnAnimation::timeRemaining() const {
    return std::max(0.f, float(timeFinished - Engine::Time().game));
}

bool ParticleEarnAnimation::IsAnimatingParticles() const {
    // Coins that still wait for their delay are inactive and don't count.
    return std::ranges::any_of(_coins, [](const auto& coin) { return coin->Active(); });
}

// Leaves the flights set, so the coins stay reserved until they are landed.
void ParticleEarnAnimation::StopAnimating() {
    for (const auto& coin : _coins) {
        coin->StopAnimating();
        coin->SetActive(false);
    }
}

}  // namespace Slots
