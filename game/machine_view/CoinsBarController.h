#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class GrowIcon;
class ParticleEarnAnimation;
struct ParticleAnimationResult;
struct ParticleEarnAnimationProtocol;

// Callbacks for coins that fly to the bar; `identifier` is the name that was given to the flight. Both may be
// empty.
struct CoinsBarControllerProtocol {
    std::function<void(const std::string& identifier)> StartedAnimatingCoins, FinishedAnimatingCoins;
};

// The player's coins in the top bar. A win is in the wallet at once, but the bar does not show it yet: first
// coins fly to the bar, and when the first of them arrives, the balance counts up.
//
//     TheGameState().w->AddCoins(win);
//     bar.SetPreviousPayout(bar.PreviousPayout() + win);
//     bar.AnimateCoinsWithPayout(finished);
//
// Every flight ends exactly once, even if it is interrupted. Afterwards the bar shows what is in the wallet.
class CoinsBarController : public Engine::Component {
public:
    // ---- The balance ----

    void SetCoinsText();  // call it whenever the wallet has changed

    // Coins that are already in the wallet. The bar keeps them hidden until their flight.
    std::int64_t PreviousPayout() const { return previousPayout; }
    void SetPreviousPayout(std::int64_t payout);
    void AddToPreviousPayout(std::int64_t payout);  // does not update the display yet

    // ---- Flying coins; each flight takes along the coins that wait ----

    // The number of flying coins depends on the win.
    void AnimateCoinsWithPayout(std::function<void()> finished = {});
    void AnimateCoins(int coins, bool extendedAnimation = false, std::string identifier = {});
    // Adds a payout and lets its coins fly from `start`. Only `listener` is told about this flight.
    void AnimateEarningCoinsFromExternal(const Engine::SceneObject* start,
                                         std::shared_ptr<Slots::CoinsBarControllerProtocol> listener,
                                         std::int64_t payout, std::int64_t bet,
                                         std::optional<float> bendingValue = {},
                                         std::optional<int> visualCoins = {});
    bool AnimatingCoins() const { return !_flights.empty(); }

    int NumberOfCoinsForPayout(std::int64_t payout, std::int64_t currentBetAmount) const;
    int NumberOfCoinsForStorePurchase(std::int64_t payout) const;
    int MaxParticles() const;

    // ---- Counting up without a flight ----

    // Counts for twice as many seconds as `duration`.
    void StartCoinCountingText(std::int64_t coins, float duration);
    void FinishCoinCounting();  // takes effect in the next frame

    // ---- Other parts ----

    void SetOverlayMode(bool overlay);  // lets the coins fly in front of dialogs
    Engine::Ref<Engine::Button> StoreButton() const { return _storeButton; }
    ParticleEarnAnimation& ParticleAnimateCoins() const;

    // Receives the events of all flights without their own listener.
    std::shared_ptr<Slots::CoinsBarControllerProtocol> CoinsBarControllerProtocol;

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    struct Flight {
        std::string identifier = {};
        std::function<void()> finished = nullptr;
        // If set, it replaces the listener of the bar.
        std::optional<std::shared_ptr<Slots::CoinsBarControllerProtocol>> listener = {};
        std::string number = {};  // by which the particles report their flight
        std::int64_t coins = 0;   // hidden until the first particle arrives
        double landsBy = 0;       // in game time
    };
    void Fly(int coins, Flight flight);
    Flight* FindFlight(const std::string& number);
    void ParticleEmitted(const ParticleAnimationResult& particle);
    void ParticleFinished(const ParticleAnimationResult& particle);
    void Land(const std::string& number);
    void Count();
    void StopCounting();

    Engine::Ref<Engine::SceneObject> CoinsBar;  // contains the particles
    Engine::Ref<Engine::Label> CoinsText;
    Engine::Ref<GrowIcon> CoinIconImage;
    Engine::OptionalRef<Engine::Button> _storeButton;
    int MaxBetMultiplier = 0;  // the win, in multiples of the bet, for which most coins fly
    // Share of the coins for smaller wins; both axes from 0 to 1.
    Engine::Curve PayoutToNumberOfCoins = Engine::Curve::Linear();
    Engine::Curve CoinCountingCurve = Engine::Curve::Linear();
    AUTHORED(CoinsBarController, CoinsBar, CoinsText, CoinIconImage, _storeButton, MaxBetMultiplier,
             PayoutToNumberOfCoins, CoinCountingCurve, SetOverlayMode)

    Engine::Ref<ParticleEarnAnimation> _particles;
    std::shared_ptr<ParticleEarnAnimationProtocol> particleEarnAnimationProtocol;
    std::vector<Flight> _flights;
    int _flightsSoFar = 0;
    std::optional<float> _usualBending;  // saved while a flight uses another value

    std::int64_t previousPayout = 0;
    // Coins that the bar still has to count.
    std::int64_t animatingDeltaCoins = 0, startingAnimatingDeltaCoins = 0;
    bool animateCounting = false;
    float coinCountingDuration = 0, timeElapsed = 0;  // in seconds

    struct Home {
        Engine::Ref<Engine::SceneObject> parent;
        int layer;
        std::string sortingLayer;
    };
    std::optional<Home> _home;  // the usual place of the particles, saved while they fly in front of dialogs
};

}  // namespace Slots
