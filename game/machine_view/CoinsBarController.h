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

// Hears of coins that fly to the bar, with the name that their flight was given. Both may be missing.
struct CoinsBarControllerProtocol {
    std::function<void(const std::string& identifier)> StartedAnimatingCoins, FinishedAnimatingCoins;
};

// The player's coins in the top bar. A win is in the wallet at once, but the bar keeps it back: first coins
// fly there, and when the first of them lands the balance counts up.
//
//     TheGameState().w->AddCoins(win);
//     bar.SetPreviousPayout(bar.PreviousPayout() + win);
//     bar.AnimateCoinsWithPayout(finished);
//
// Whatever becomes of a flight, it ends once, and then the bar shows what is in the wallet.
class CoinsBarController : public Engine::Component {
public:
    // ---- The balance ----

    void SetCoinsText();  // whenever the wallet has changed

    // Coins that are in the wallet already and wait for their flight. While others fly they are shown.
    std::int64_t PreviousPayout() const { return previousPayout; }
    void SetPreviousPayout(std::int64_t payout);
    void AddToPreviousPayout(std::int64_t payout);  // without showing it yet

    // ---- Coins that fly, and take along what waits ----

    void AnimateCoinsWithPayout(std::function<void()> finished = {});  // as many as the win is worth
    void AnimateCoins(int coins, bool extendedAnimation = false, std::string identifier = {});
    // They bring a payout of their own from another place, and have a listener of their own.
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

    void StartCoinCountingText(std::int64_t coins, float duration);  // takes twice as many seconds
    void FinishCoinCounting();                                       // in the next frame

    // ---- Around it ----

    void SetOverlayMode(bool overlay);  // coins fly above the dialogs
    Engine::Ref<Engine::Button> StoreButton() const { return _storeButton; }
    ParticleEarnAnimation& ParticleAnimateCoins() const;

    // Hears of every flight that has no listener of its own.
    std::shared_ptr<Slots::CoinsBarControllerProtocol> CoinsBarControllerProtocol;

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    struct Flight {
        std::string identifier = {};
        std::function<void()> finished = nullptr;
        std::optional<std::shared_ptr<Slots::CoinsBarControllerProtocol>> listener =
            {};                   // instead of the bar's
        std::string number = {};  // under which its particles report
        std::int64_t coins = 0;   // kept back until the first particle lands
        double landsBy = 0;       // game time
    };
    void Fly(int coins, Flight flight);
    Flight* FindFlight(const std::string& number);
    void ParticleEmitted(const ParticleAnimationResult& particle);
    void ParticleFinished(const ParticleAnimationResult& particle);
    void Land(const std::string& number);
    void Count();
    void StopCounting();

    Engine::Ref<Engine::SceneObject> CoinsBar;  // holds the particles
    Engine::Ref<Engine::Label> CoinsText;
    Engine::Ref<GrowIcon> CoinIconImage;
    Engine::OptionalRef<Engine::Button> _storeButton;
    int MaxBetMultiplier = 0;  // a win of so many bets lets the most coins fly
    Engine::Curve PayoutToNumberOfCoins = Engine::Curve::Linear();  // for smaller ones, both from 0 to 1
    Engine::Curve CoinCountingCurve = Engine::Curve::Linear();
    AUTHORED(CoinsBarController, CoinsBar, CoinsText, CoinIconImage, _storeButton, MaxBetMultiplier,
             PayoutToNumberOfCoins, CoinCountingCurve, SetOverlayMode)

    Engine::Ref<ParticleEarnAnimation> _particles;
    std::shared_ptr<ParticleEarnAnimationProtocol> particleEarnAnimationProtocol;
    std::vector<Flight> _flights;
    int _flightsSoFar = 0;
    std::optional<float> _usualBending;  // while a flight has one of its own

    std::int64_t previousPayout = 0;
    std::int64_t animatingDeltaCoins = 0, startingAnimatingDeltaCoins = 0;  // kept back by the count
    bool animateCounting = false;
    float coinCountingDuration = 0, timeElapsed = 0;  // seconds

    struct Home {
        Engine::Ref<Engine::SceneObject> parent;
        int layer;
        std::string sortingLayer;
    };
    std::optional<Home> _home;  // of the particles, while they fly above the dialogs
};

}  // namespace Slots
