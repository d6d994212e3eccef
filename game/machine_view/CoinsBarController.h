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
// Whatever becomes of the flight, it ends once, and then the bar shows what is in the wallet.
class CoinsBarController : public Engine::Component {
public:
    // ---- The balance ----

    void SetCoinsText();  // whenever the wallet has changed

    // Coins that are in the wallet already and wait for their flight.
    std::int64_t PreviousPayout() const { return previousPayout; }
    void SetPreviousPayout(std::int64_t payout);
    void AddToPreviousPayout(std::int64_t payout) { previousPayout += payout; }  // shown with the next change

    // ---- Coins that fly, and take along what waits ----

    void AnimateCoinsWithPayout(std::function<void()> finished = {});  // as many as the win is worth
    void AnimateCoins(int coins, bool extendedAnimation = false, std::string identifier = {});
    // From another place and with a listener of their own. They bring the payout too.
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
    Engine::Button* StoreButton() const { return _storeButton; }
    ParticleEarnAnimation* ParticleAnimateCoins() const;

    // Of all flights that have none of their own.
    std::shared_ptr<Slots::CoinsBarControllerProtocol> CoinsBarControllerProtocol;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    struct Flight {
        int number = 0;
        std::string identifier;
        std::int64_t coins = 0;  // kept back until the first one lands
        double landsBy = 0;      // game time
        std::function<void()> finished;
        std::optional<std::shared_ptr<Slots::CoinsBarControllerProtocol>> listener;  // instead of the bar's
    };

    std::int64_t KeptBack() const;

    Engine::OptionalRef<Engine::Button> _storeButton;
    Engine::Ref<Engine::SceneObject> CoinsBar;
    Engine::Ref<Engine::Label> CoinsText;
    Engine::Ref<Engine::SceneObject> CoinIconImage;
    int MaxBetMultiplier = 0;
    Engine::Curve PayoutToNumberOfCoins = Engine::Curve::Linear();
    Engine::Curve CoinCountingCurve = Engine::Curve::Linear();
    AUTHORED(CoinsBarController, CoinsBar, CoinsText, CoinIconImage, _storeButton, MaxBetMultiplier,
             PayoutToNumberOfCoins, CoinCountingCurve, SetOverlayMode)

    std::int64_t previousPayout = 0;
    std::vector<Flight> _flights;
};

}  // namespace Slots
