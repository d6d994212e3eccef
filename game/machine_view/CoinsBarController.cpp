/*
 * Shows the coin balance, and lets winnings arrive as flying particles followed by a number that
 * counts up. The wallet already holds these coins, so the bar subtracts what it has not yet shown.
 * A payout first waits in `previousPayout`, then `Fly` moves it into a flight, and the flight's
 * first particle or `Land` moves it into the running count, which shrinks to zero. Each stage has
 * to hand the amount over rather than copy it, or the bar would keep it back twice.
 */
#include "game/machine_view/CoinsBarController.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/tasks/MainThread.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/effects/GrowIcon.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

using GameUtils::AddValue;

DESCRIBED(CoinsBarController, Engine::Component);

constexpr const char* kCountingSound = "payout_loop_count_event";
constexpr double kLate = 0.5;  // in seconds; particles that have not reported by then never will

void CoinsBarController::OnCreated() {
    _particles = CoinsBar->Get<ParticleEarnAnimation>();
    // One protocol serves all flights; the identifier in each particle tells which flight it
    // belongs to.
    particleEarnAnimationProtocol =
        std::make_shared<ParticleEarnAnimationProtocol>(ParticleEarnAnimationProtocol{
            .particleEmitted = Tied(this, [this](const auto& particle) { ParticleEmitted(particle); }),
            .particleFinished = Tied(this, [this](const auto& particle) { ParticleFinished(particle); })});
}

ParticleEarnAnimation& CoinsBarController::ParticleAnimateCoins() const { return *_particles; }

// ---- The balance ----

void CoinsBarController::SetCoinsText() {
    const auto& wallet = TheGameState().w;
    if (!wallet) return;
    // With 1,000 coins in the wallet, 100 still being counted, 50 waiting and 200 in flight, the
    // bar shows 650.
    std::int64_t keptBack = AddValue(animatingDeltaCoins, previousPayout);
    for (const Flight& flight : _flights) keptBack = AddValue(keptBack, flight.coins);
    // If more is kept back than the wallet holds, the bar shows zero rather than a negative
    // amount.
    const std::int64_t shown = std::max<std::int64_t>(0, AddValue(wallet->GetCoins(), -keptBack));
    CoinsText->SetText(ToText(shown, "n0"));
}

void CoinsBarController::SetPreviousPayout(std::int64_t payout) {
    previousPayout = payout;
    SetCoinsText();
}
// Unlike `SetPreviousPayout`, this doesn't update the text.
void CoinsBarController::AddToPreviousPayout(std::int64_t payout) {
    previousPayout = AddValue(previousPayout, payout);
}

// ---- Flying coins ----

void CoinsBarController::AnimateCoinsWithPayout(std::function<void()> finished) {
    // With nothing to fly, `finished` is called at once, not in a later frame as after a flight.
    if (previousPayout <= 0) {
        if (finished) finished();
        return;
    }
    const auto bet = std::int64_t(TheGameState().SlotsEngineCurrentBetAmount());
    Fly(NumberOfCoinsForPayout(previousPayout, bet),
        {.identifier = std::to_string(TheGameState().NumberOfSpins), .finished = std::move(finished)});
}

// A payout that is still waiting goes along with these coins, because `Fly` takes the whole of
// `previousPayout`.
void CoinsBarController::AnimateCoins(int coins, bool /*extendedAnimation*/, std::string identifier) {
    Fly(coins, {.identifier = std::move(identifier)});
}

void CoinsBarController::AnimateEarningCoinsFromExternal(
    const Engine::SceneObject* start, std::shared_ptr<Slots::CoinsBarControllerProtocol> listener,
    std::int64_t payout, std::int64_t bet, std::optional<float> bendingValue,
    std::optional<int> visualCoins) {
    // The start is changed for this flight only, and put back once the particles have been
    // launched.
    const Engine::Rectangle usualStart = _particles->StartRect;
    if (start) _particles->SetStartRect(*start);
    if (bendingValue) {
        // The usual value is saved only once, because it is restored when the last flight has
        // landed. Otherwise a second, overlapping flight would save the first one's value as the
        // usual one.
        if (!_usualBending) _usualBending = _particles->bendingValue;
        _particles->SetBendingValue(*bendingValue);
    }
    AddToPreviousPayout(payout);
    Fly(visualCoins.value_or(NumberOfCoinsForPayout(payout, bet)), {.listener = std::move(listener)});
    _particles->StartRect = usualStart;
}

void CoinsBarController::Fly(int coins, Flight flight) {
    // The particles carry this number instead of the caller's identifier, which is empty for coins
    // from outside.
    const std::string number = flight.number = std::to_string(++_flightsSoFar);
    // Emptying `previousPayout` keeps the next flight from carrying the same coins again.
    flight.coins = std::exchange(previousPayout, 0);
    const int flying = _particles->AnimateParticles(std::min(coins, MaxParticles()),
                                                    particleEarnAnimationProtocol, {}, 0, 0, number);
    // `OnFrame` lands the flight after this time, so coins whose particles never report aren't
    // kept back forever.
    flight.landsBy = Engine::Time().game + _particles->timeRemaining() + kLate;
    _flights.push_back(std::move(flight));
    SetCoinsText();
    // No particle will report, so the flight ends here and its coins go straight to the count.
    if (flying == 0) Land(number);
}

// Null if the flight has already landed. The pointer must not be used after `_flights` changes.
CoinsBarController::Flight* CoinsBarController::FindFlight(const std::string& number) {
    const auto found = std::ranges::find(_flights, number, &Flight::number);
    return found == _flights.end() ? nullptr : &*found;
}

void CoinsBarController::ParticleEmitted(const ParticleAnimationResult& particle) {
    const Flight* flight = FindFlight(particle.identifier);
    if (!flight || particle.particleIndex > 0) return;
    // A listener passed with the flight replaces the common one, even if it is null, because
    // `value_or` checks only whether one was given.
    const auto listener = flight->listener.value_or(CoinsBarControllerProtocol);
    if (listener && listener->StartedAnimatingCoins) listener->StartedAnimatingCoins(flight->identifier);
}

void CoinsBarController::ParticleFinished(const ParticleAnimationResult& particle) {
    CoinIconImage->SetEnabled(true);
    // Each particle adds an equal part, so the parts of a flight of `MaxParticles()` sum to 1.
    CoinIconImage->Grow(1 / float(std::max(1, MaxParticles())));
    Flight* flight = FindFlight(particle.identifier);
    if (!flight) return;
    // The first particle starts the count for the whole flight. The zero left behind keeps `Land`
    // from counting the coins again.
    if (particle.particleIndex == 0)
        StartCoinCountingText(std::exchange(flight->coins, 0), particle.timeRemaining);
    // Indexes start at 0, so particle 11 lands a flight of 12.
    if (particle.particleIndex + 1 == particle.numberOfParticles) Land(particle.identifier);
}

// `finished` is called in the next frame, because it may start another flight, or this flight may have ended
// only because the scene is being unloaded.
void CoinsBarController::Land(const std::string& number) {
    const auto found = std::ranges::find(_flights, number, &Flight::number);
    // The last particle, the deadline and `OnDisabled` can all land a flight; whichever comes
    // later finds nothing to do.
    if (found == _flights.end()) return;
    Flight flight = std::move(*found);
    // The flight leaves the list before its coins join the count, so that `SetCoinsText` doesn't
    // subtract them twice.
    _flights.erase(found);
    // Coins are left only if the first particle has not reported.
    if (flight.coins != 0) StartCoinCountingText(flight.coins, _particles->timeRemaining());
    if (_flights.empty() && _usualBending) _particles->SetBendingValue(*std::exchange(_usualBending, {}));
    SetCoinsText();

    const auto listener = flight.listener.value_or(CoinsBarControllerProtocol);
    if (listener && listener->FinishedAnimatingCoins)
        Engine::MainThread::Post([listener, identifier = std::move(flight.identifier)] {
            listener->FinishedAnimatingCoins(identifier);
        });
    if (flight.finished) Engine::MainThread::Post(std::move(flight.finished));
}

// ---- The number of flying coins ----

int CoinsBarController::MaxParticles() const { return _particles->maxParticles / 2; }

int CoinsBarController::NumberOfCoinsForPayout(std::int64_t payout, std::int64_t currentBetAmount) const {
    // With a bet of 100 and a multiplier of 50, a payout of 2,500 is half of the most. If the
    // curve gives 0.5 for that, and the particles range from 5 to 25, then 5 + 10 = 15 coins fly.
    const float most = std::max(1.f, float(currentBetAmount) * float(MaxBetMultiplier));
    const float share = PayoutToNumberOfCoins.Evaluate(float(payout) / most);
    const int least = _particles->minParticles;
    const int coins = least + int(std::floor(share * float(MaxParticles() - least)));
    // No more coins fly than were paid: a payout of 3 sends at most 3.
    return coins < 2 ? 2 : int(std::min<std::int64_t>(coins, payout));
}

int CoinsBarController::NumberOfCoinsForStorePurchase(std::int64_t payout) const {
    constexpr float kFewest = 10;
    std::int64_t smallest = 0, largest = 0;
    for (const std::string& product : StoreData::Instance().GetStoreLayout())
        if (const auto item = StoreData::Instance().StoreItemForShortCode(product, false)) {
            // Zero stands for no item seen yet, so the first one sets the smallest amount.
            smallest = smallest == 0 ? item->totalCoinAmount : std::min(smallest, item->totalCoinAmount);
            largest = std::max(largest, item->totalCoinAmount);
        }
    // With store amounts from 1,000 to 5,000, a purchase of 3,000 has the share 0.5; if
    // `maxParticles` is 50, that gives 30 coins. If the amounts don't differ or there are none,
    // the share is 1, which also avoids dividing by zero.
    const float share = largest > smallest ? float(payout - smallest) / float(largest - smallest) : 1;
    return int(std::lerp(kFewest, float(_particles->maxParticles), std::clamp(share, 0.f, 1.f)));
}

// ---- Counting up ----

// If the bar is already counting, it continues from the amount that it shows.
void CoinsBarController::StartCoinCountingText(std::int64_t coins, float duration) {
    // What is left of a running count is added to the new coins, and the sum becomes the new
    // start. If 40 are left and 60 arrive, the bar counts up 100 from here.
    startingAnimatingDeltaCoins = animatingDeltaCoins = AddValue(animatingDeltaCoins, coins);
    coinCountingDuration = 2 * duration;
    timeElapsed = 0;
    animateCounting = true;
    // An inactive bar can't count over the coming frames, so the count ends at once.
    if (!IsActiveAndEnabled()) return StopCounting();
    // A count may already be running, so its loop is stopped before a new one starts.
    AudioManager::Instance()->StopSound(kCountingSound);
    AudioManager::Instance()->TriggerLoopedSFX(kCountingSound);
}

// Only marks the time as used up; the next frame then ends the count through `StopCounting`.
void CoinsBarController::FinishCoinCounting() { timeElapsed = coinCountingDuration; }

void CoinsBarController::OnFrame() {
    // Runs backwards because `Land` erases the entry, which moves the later ones. The number is
    // copied so that the argument outlives the erased flight.
    for (std::size_t i = _flights.size(); i-- > 0;)
        if (Engine::Time().game > _flights[i].landsBy) Land(std::string(_flights[i].number));
    if (animateCounting) Count();
}

void CoinsBarController::Count() {
    timeElapsed += Engine::Time().delta;
    // This test comes before the division, so a duration of zero ends the count instead of
    // dividing by zero.
    if (timeElapsed >= coinCountingDuration) return StopCounting();
    const float progress = CoinCountingCurve.Evaluate(timeElapsed / coinCountingDuration);
    // The curve may leave the range from 0 to 1, but the amount kept back must not turn negative
    // or exceed the start. With 100 coins and a progress of 0.25, 75 are still kept back.
    const double left = 1 - std::clamp(double(progress), 0., 1.);
    animatingDeltaCoins = GameUtils::ToWhole(double(startingAnimatingDeltaCoins) * left);
    SetCoinsText();
}

void CoinsBarController::StopCounting() {
    animateCounting = false;
    animatingDeltaCoins = startingAnimatingDeltaCoins = 0;
    // This can also run from `OnDisabled`, when the audio manager may already be gone.
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopSound(kCountingSound);
    SetCoinsText();
}

// While the bar is inactive, nothing flies or counts.
void CoinsBarController::OnDisabled() {
    while (AnimatingCoins()) Land(std::string(_flights.front().number));
    // Ends a count that was already running or that the landings above have started.
    if (animateCounting) StopCounting();
}

// ---- In front of dialogs ----

void CoinsBarController::SetOverlayMode(bool overlay) {
    // `_home` has a value exactly while the view is in front of the dialogs. Asking twice for the
    // same mode therefore can't overwrite the original place.
    if (overlay == _home.has_value()) return;
    Engine::SceneObject& view = *_particles->ParentView;
    auto* canvas = view.Get<Engine::Canvas>();
    if (overlay) {
        Engine::SceneObject& dialogs = *OverlayManager::Instance()->Views();
        // The old place has to be read before the view is moved, since the lines below change all
        // three values.
        _home = {view.Parent(), view.Layer(), canvas ? canvas->SortingLayerName() : ""};
        view.SetParent(&dialogs, Engine::Reparent::KeepLocalPlace);
        view.SetLayer(dialogs.Layer());
        if (canvas) canvas->SetSortingLayerName("Overlay");
    } else {
        view.SetParent(_home->parent, Engine::Reparent::KeepLocalPlace);
        view.SetLayer(_home->layer);
        if (canvas) canvas->SetSortingLayerName(_home->sortingLayer);
        _home.reset();
    }
}

// While the particles are in front of the dialogs, they don't belong to the scene, so they are destroyed
// here.
void CoinsBarController::OnDestroyed() {
    if (_home) Engine::Destroy(_particles->ParentView);
}

}  // namespace Slots
