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

// Describes one coin of a request, in the same way when it takes off and when it lands.
struct ParticleAnimationResult {
    Engine::Ref<ParticleEarnAnimation> particleEarnAnimation;
    int particleIndex = 0, numberOfParticles = 0;  // the coins that fly for this request; indices start at 0
    float timeRemaining = 0;                       // seconds until the last coin of the latest request lands
    std::string identifier;                        // the name that the caller has given to the request
};

// Callbacks for each coin. Both may be empty.
struct ParticleEarnAnimationProtocol {
    std::function<void(const ParticleAnimationResult&)> particleEmitted, particleFinished;
};

// Lets coins, keys or stars fly from the place where the player has won them to a counter.
class ParticleEarnAnimation : public Engine::Component {
public:
    // Starts as many coins as are free, and returns their number. Coins that are still flying then report to
    // the new protocol too.
    int AnimateParticles(int numberOfParticles, std::shared_ptr<ParticleEarnAnimationProtocol> protocol,
                         std::string soundName = {}, float soundSkipTime = 0, float startingPercent = 0,
                         std::string identifier = {});
    void StopAnimating();  // coins in the air disappear at once; coins that still wait take off later
    bool IsAnimatingParticles() const;
    float timeRemaining() const;  // seconds

    void SetStartRect(const Engine::SceneObject& transform);  // takes the object's position and size
    void SetBendingValue(float value) { bendingValue = value; }

    void OnCreated() override;
    void OnDisabled() override;

    // ---- Settings ----

    // The fewest and the most coins in a request; `maxParticles` are made.
    int minParticles = 0, maxParticles = 0;
    bool AllowedToRunOut = false;                              // allows requests for more coins than are free
    float emissionDuration = 0, emissionDurationVariance = 0;  // seconds from the first start to the last
    float flightDuration = 0, flightDurationVariance = 0;      // seconds
    float LifetimeRotationDegrees = 0, LifetimeRotationDegreesVariance = 0;
    float bendingValue = 0;  // how far the paths may bend
    Engine::Rectangle StartRect;
    Engine::OptionalRef<Engine::SceneObject> startView;  // sets `StartRect`
    Engine::OptionalRef<Engine::SceneObject> targetView;
    Engine::Ref<Engine::SceneObject> overrideTargetTransfrom;  // used instead of `targetView` if it is set
    Engine::Ref<Engine::SceneObject> particle, ParentView;
    std::string ParticleName;

    // ---- Curves over a flight, from 0 to 1 ----

    Engine::Curve Curve = Engine::Curve::Linear();  // the part of the path that is done
    Engine::Curve xOffsetCurve = Engine::Curve::Constant(1), yOffsetCurve = Engine::Curve::Constant(1);
    Engine::Curve AlphaAnimationCurve = Engine::Curve::Linear(),
                  ScaleAnimationCurve = Engine::Curve::Linear();
    float StartingAlpha = 1, EndingAlpha = 1;
    Engine::Vector StartingScale{1, 1}, EndingScale{1, 1};

private:
    // `flight` is set from the request until the landing is reported.
    struct Coin : AnimateParticle {
        using AnimateParticle::AnimateParticle;
        std::optional<ParticleAnimationResult> flight;
    };
    using Callback = std::function<void(const ParticleAnimationResult&)> ParticleEarnAnimationProtocol::*;

    void Prepare(Coin& coin);
    Engine::Routine Fly(std::size_t index, float delay, std::string soundName, float soundSkipTime);
    void Land(Coin& coin);
    void Tell(Callback callback, ParticleAnimationResult& result);

    // How much the starts and targets vary, as parts of the sizes of their rectangles.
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
    double m_lastTime = 0;  // when the last landing sound was played
};

}  // namespace Slots
