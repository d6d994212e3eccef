#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/widgets/AnimateParticle.h"

namespace Slots {

class ParticleEarnAnimation;

// One coin of a request; it is the same record when it takes off and when it lands.
struct ParticleAnimationResult {
    Engine::Ref<ParticleEarnAnimation> particleEarnAnimation;
    int particleIndex = 0, numberOfParticles = 0;  // that fly; the last one has the index before this number
    float timeRemaining = 0;                       // seconds until the latest request will have landed
    std::string identifier;                        // as the caller has named the request
};

// Hears of each coin; both callbacks may be missing.
struct ParticleEarnAnimationProtocol {
    std::function<void(const ParticleAnimationResult&)> particleEmitted, particleFinished;
};

// Lets coins, keys or stars fly from where the player has won them to the counter that takes them.
class ParticleEarnAnimation : public Engine::Component {
public:
    // Launches as many as are free, and answers how many. What flies already reports to the protocol of the
    // latest request.
    int AnimateParticles(int numberOfParticles, std::shared_ptr<ParticleEarnAnimationProtocol> protocol,
                         std::string soundName = {}, float soundSkipTime = 0, float startingPercent = 0,
                         std::string identifier = {});
    void StopAnimating();  // what flies lands at once; what still waits takes off later
    bool IsAnimatingParticles() const;
    float timeRemaining() const;  // seconds

    void SetStartRect(const Engine::SceneObject& transform);  // its place and size
    void SetBendingValue(float value) { bendingValue = value; }

    void OnCreated() override;
    void OnDisabled() override;

    // ---- Settings ----

    int minParticles = 0, maxParticles = 0;  // how many a request should have; how many there are
    bool AllowedToRunOut = false;            // a request may find fewer free than it asks for
    float emissionDuration = 0, emissionDurationVariance = 0;  // seconds from the first start to the last
    float flightDuration = 0, flightDurationVariance = 0;      // seconds
    float LifetimeRotationDegrees = 0, LifetimeRotationDegreesVariance = 0;
    float bendingValue = 0;  // how far the paths may bend
    Engine::Rectangle StartRect;
    Engine::OptionalRef<Engine::SceneObject> startView;  // the start rectangle is taken from it
    Engine::OptionalRef<Engine::SceneObject> targetView;
    Engine::Ref<Engine::SceneObject> overrideTargetTransfrom;  // instead of the target, if there is one
    Engine::Ref<Engine::SceneObject> particle, ParentView;
    std::string ParticleName;

    // ---- Over a flight, from 0 to 1 ----

    Engine::Curve Curve = Engine::Curve::Linear();  // the part of the way that is done
    Engine::Curve xOffsetCurve = Engine::Curve::Constant(1), yOffsetCurve = Engine::Curve::Constant(1);
    Engine::Curve AlphaAnimationCurve = Engine::Curve::Linear(),
                  ScaleAnimationCurve = Engine::Curve::Linear();
    float StartingAlpha = 1, EndingAlpha = 1;
    Engine::Vector StartingScale{1, 1}, EndingScale{1, 1};

private:
    // On its way from the request until its landing has been reported; idle otherwise.
    struct Coin : AnimateParticle {
        using AnimateParticle::AnimateParticle;
        std::optional<ParticleAnimationResult> flight;
    };
    using Callback = std::function<void(const ParticleAnimationResult&)> ParticleEarnAnimationProtocol::*;

    void Prepare(Coin& coin);
    Engine::Routine Fly(std::size_t index, float delay, std::string soundName, float soundSkipTime);
    void Land(Coin& coin);
    void Tell(Callback callback, ParticleAnimationResult& result);

    // How far starts and ends are spread, as shares of the sizes of their rectangles.
    float StartingVarienceXRatio = 0, StartingVarienceYRatio = 0;
    float TargetVarienceXRatio = 0, TargetVarienceYRatio = 0;
    Engine::Event<> OnParticleSquenceStart, OnEachParticleStart, OnEachParticleEnd;
    AUTHORED(ParticleEarnAnimation, particle, minParticles, maxParticles, emissionDuration,
             emissionDurationVariance, flightDuration, flightDurationVariance, LifetimeRotationDegrees,
             LifetimeRotationDegreesVariance, bendingValue, StartRect, startView, targetView, ParentView,
             ParticleName, Curve, xOffsetCurve, yOffsetCurve, AlphaAnimationCurve, ScaleAnimationCurve,
             StartingAlpha, EndingAlpha, StartingScale, EndingScale, StartingVarienceXRatio,
             StartingVarienceYRatio, TargetVarienceXRatio, TargetVarienceYRatio, OnParticleSquenceStart,
             OnEachParticleStart, OnEachParticleEnd, AllowedToRunOut, SetBendingValue, StopAnimating)

    std::shared_ptr<ParticleEarnAnimationProtocol> _protocol;
    std::vector<std::unique_ptr<Coin>> _coins;
    double timeFinished = 0;
    double m_lastTime = 0;  // of the last landing sound
};

}  // namespace Slots
