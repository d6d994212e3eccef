/*
 * Keeps a spin with a multiplier on hold while a badge reveals it, then lets the reels land.
 * `HoldForReveal` takes the hold, sets `_awaitsReveal` and shows the badge. The animator of the
 * badge does the timing: entering its reveal state plays a sound, and leaving it starts `Reveal`,
 * which shows the number, waits and releases the hold. The derived features decide which spins to
 * hold, when the badge goes away and which sound belongs to a tier.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/events/EventChannels.h"
#include "game/features/multipliers/RandomMultiplier.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelMotions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/Hold.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"
#include "game/wins/paytable/BasePaytablePage.h"

// The reels of a spin with a multiplier keep spinning while the machine's badge reveals it.
namespace Slots {

class RandomMultiplierFeatureConfig : public BaseMachineConfig {
public:
    float AdditionalSpinTime = 2;  // seconds after the reveal
    std::shared_ptr<RetrievalIdentifier> RandomMultiplierRetrievalIdentifier;
    std::shared_ptr<AudioEvent> OnRandomMultiplierAnticipationAudioEvent;  // when the reveal begins

    AUTHORED(RandomMultiplierFeatureConfig, AdditionalSpinTime, RandomMultiplierRetrievalIdentifier,
             OnRandomMultiplierAnticipationAudioEvent)
};
DESCRIBED(RandomMultiplierFeatureConfig, BaseMachineConfig);

// The base for paid spins and free spins. Both may use the same badge, which then reveals the multiplier of
// the spin that is being held.
class RandomMultiplierFeature : public Engine::Component, public IFeature {
public:
    // These features do not take part in activation. Their work hangs on the event handlers added
    // in `Initialize`.
    bool IsActive() const override { return false; }
    void Activate() override {}
    void Deactivate() override {}

protected:
    // Has to run in the `Initialize` of a derived class before any spin is held, because the other
    // methods use the game, the config and the badge without checking them.
    void SetUp(SlotGame& slotGame, std::shared_ptr<RandomMultiplierFeatureConfig> config) {
        _slotGame = &slotGame;
        _shared = std::move(config);
        if (_shared->RandomMultiplierRetrievalIdentifier)
            _badge = _shared->RandomMultiplierRetrievalIdentifier->RetrieveObject<RandomMultiplier>();
        // A config without an identifier and an identifier that finds no badge both end here.
        if (!_badge) throw std::runtime_error("The machine's scene has no badge for its multipliers");
        for (auto* reveal :
             _badge->MultiplierAnimator().GetBehaviours<Engine::SimpleStateMachineBehavior>()) {
            // A shared badge reports to the handlers of both features. `_awaitsReveal` is set only
            // in the one that holds a spin, so the other stays silent.
            reveal->StateEnter.Add(this, [this](const auto&) {
                if (_awaitsReveal) Play(_shared->OnRandomMultiplierAnticipationAudioEvent);
            });
            reveal->StateExit.Add(this, [this](const auto&) {
                // The exchange clears the flag at the first exit, so a later exit cannot start a
                // second reveal for the same spin.
                if (std::exchange(_awaitsReveal, false)) StartRoutine(Reveal());
            });
        }
    }

    // Returns false for a spin without a multiplier.
    bool HoldForReveal(IPausable& spinner, const std::shared_ptr<SpinModel::SpinResult>& spin) {
        // Nothing has been held or shown at this point, so a false result leaves the spin to run
        // as usual.
        if (!spin || !spin->MultiplierResult) return false;
        _multiplier = spin->MultiplierResult->Multiplier;
        _hold.Take(spinner);
        // Set before the badge is shown, so that the reveal state cannot be entered while the flag
        // is still down.
        _awaitsReveal = true;
        _badge->ShowMultiplier();
        return true;
    }

    virtual void PlayTierSound(int tier) const = 0;
    static void Play(const std::shared_ptr<AudioEvent>& event) {
        if (event) AudioManager::Instance()->Trigger(event);
    }
    static void Play(const std::vector<std::shared_ptr<AudioEvent>>& events, int index) {
        // An index outside the list plays nothing, which lets callers pass a tier that has no
        // sound.
        if (index >= 0 && index < std::ssize(events)) Play(events[std::size_t(index)]);
    }

    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<RandomMultiplier> _badge;

private:
    Engine::Routine Reveal() {
        // A multiplier of 5 gives tier 2. A result without a number gets the look of tier 0,
        // although its text shows no number.
        const int tier = RandomMultiplier::TierOf(_multiplier.value_or(1));
        _badge->SetMultiplier(_multiplier);
        PlayTierSound(tier);
        _badge->SetTextColorTier(tier);
        _badge->SetMultiplierTierSprite(tier);
        co_await Engine::Seconds(_shared->AdditionalSpinTime);
        // The motion time starts again just before the release, so the long wait does not count
        // towards the landing. Reels without a motion are passed over.
        for (const auto& reel : _slotGame->ReelManager()->Children())
            if (const auto motion = reel->SpinMotion()) motion->ResetMotionTime();
        _hold.Release();
    }

    std::shared_ptr<RandomMultiplierFeatureConfig> _shared;
    // Taken in `HoldForReveal` and released at the end of `Reveal`. The spin waits for as long as
    // it is held.
    Hold _hold;
    bool _awaitsReveal = false;
    // Copied from the result when the spin is held, because `Reveal` runs only after the
    // animation.
    std::optional<int> _multiplier;
};

// ---- Paid spins: the badge stays until the next spin ----

class BaseGameRandomMultiplierFeatureConfig : public RandomMultiplierFeatureConfig {
public:
    float ReelAnticipationTime = 2;                                 // seconds from the badge to its reveal
    std::shared_ptr<BoolEventIdentifier> ReelsRetrievalIdentifier;  // receives whether the badge is shown
    std::vector<std::shared_ptr<AudioEvent>> RandomMultiplierTierAudioEvents;  // from tier 1 on
    std::shared_ptr<AudioEvent> OnReelsAnticipationAudioEvent;                 // when the badge appears

    AUTHORED(BaseGameRandomMultiplierFeatureConfig, ReelAnticipationTime, ReelsRetrievalIdentifier,
             RandomMultiplierTierAudioEvents, OnReelsAnticipationAudioEvent)
};
DESCRIBED(BaseGameRandomMultiplierFeatureConfig, RandomMultiplierFeatureConfig);

class BaseGameRandomMultiplierFeature : public RandomMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        // The cast is not checked. It relies on the mapping below, which pairs this feature with
        // this config type.
        _config = std::static_pointer_cast<BaseGameRandomMultiplierFeatureConfig>(config);
        SetUp(slotGame, _config);
        slotGame.StateAssigned.Add(this, &BaseGameRandomMultiplierFeature::HandleStateAssigned);
    }

private:
    void HandleStateAssigned(SlotGame::SlotStates state) {
        using enum SlotGame::SlotStates;
        // The state is tested first because `HoldForReveal` does more than answer: it takes the
        // hold and shows the badge.
        if (state == SpinningAfterResult && HoldForReveal(*_slotGame, _slotGame->CurrentSpinResult()))
            StartRoutine(Anticipate());
        // Free spins show multipliers of their own, or none.
        if ((state == Spinning || state == Bonus) && std::exchange(_isShowing, false)) {
            _badge->HideMultiplier();
            TellReels(false);
        }
    }

    // Delays the effect, not the badge, which `HoldForReveal` has already shown. With the default
    // times the reels turn 2 seconds before the effect and another 2 after the reveal, plus the
    // animation between them.
    Engine::Routine Anticipate() {
        // Kept apart from the badge's own flag, so that this feature hides only what it has shown
        // itself and leaves a shared badge of the free spins alone.
        _isShowing = true;
        TellReels(true);
        Play(_config->OnReelsAnticipationAudioEvent);
        co_await Engine::Seconds(_config->ReelAnticipationTime);
        _badge->ShowMultiplierFx();
    }

    // Hides the jackpots while the badge is shown. They return with the next paid spin, but not when a bonus
    // begins.
    void TellReels(bool isShowing) const {
        // Either the view or its jackpot panel may be missing. The receivers below are told all
        // the same.
        const auto view = GameViewUIController::Instance();
        if (const auto jackpots = view ? view->Jackpots()->JackpotPanel() : nullptr) {
            if (isShowing) jackpots->HideJackpotCounters();
            // When the badge appears the state is `SpinningAfterResult`, so this does not undo the
            // hiding above. It applies when a new paid spin takes the badge away.
            if (_slotGame->CurrentState() == SlotGame::SlotStates::Spinning) jackpots->ShowJackpotCounters();
        }
        if (_config->ReelsRetrievalIdentifier) _config->ReelsRetrievalIdentifier->SendToReceivers(isShowing);
    }
    // A multiplier of 2 has tier 1 and plays entry 0. Tier 0 gives index -1 and therefore no
    // sound.
    void PlayTierSound(int tier) const override { Play(_config->RandomMultiplierTierAudioEvents, tier - 1); }

    std::shared_ptr<BaseGameRandomMultiplierFeatureConfig> _config;
    bool _isShowing = false;
};
DESCRIBED(BaseGameRandomMultiplierFeature, Engine::Component);

static const FeatureMappingAttribute<BaseGameRandomMultiplierFeatureConfig, BaseGameRandomMultiplierFeature>
    baseGameRandomMultiplierMapping;

// ---- Plain free spins: the badge stays until their end ----

class FreeSpinsRandomMultiplierFeatureConfig : public RandomMultiplierFeatureConfig {
public:
    std::shared_ptr<RetrievalIdentifier> ReelsVirtualCamera;
    std::vector<std::shared_ptr<AudioEvent>> RandomMultiplierTierAudioEvent;  // from tier 0 on

    AUTHORED(FreeSpinsRandomMultiplierFeatureConfig, ReelsVirtualCamera, RandomMultiplierTierAudioEvent)
};
DESCRIBED(FreeSpinsRandomMultiplierFeatureConfig, RandomMultiplierFeatureConfig);

class FreeSpinsRandomMultiplierFeature : public RandomMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _config = std::static_pointer_cast<FreeSpinsRandomMultiplierFeatureConfig>(config);
        SetUp(slotGame, _config);
        _freeSpins.FollowPlain(slotGame);
        _freeSpins.StateAssigned.Add(this, [this](FreeSpinStates state) {
            // Unlike in a paid spin, the effect is triggered together with the badge, with no wait
            // in between.
            if (state == FreeSpinStates::SpinningAfterResult &&
                HoldForReveal(*_freeSpins, _freeSpins->CurrentSpin()))
                _badge->ShowMultiplierFx();
        });
        // The badge is not hidden between spins, so on a later multiplier `ShowMultiplier` finds
        // it showing and does not trigger its activation again.
        _freeSpins.Ended.Add(this, [this] { _badge->HideMultiplier(); });
    }

private:
    // The tier is the index itself, so here even a multiplier of 1 has a sound, the first entry.
    void PlayTierSound(int tier) const override { Play(_config->RandomMultiplierTierAudioEvent, tier); }

    std::shared_ptr<FreeSpinsRandomMultiplierFeatureConfig> _config;
    FreeSpinsInPlay _freeSpins;
};
DESCRIBED(FreeSpinsRandomMultiplierFeature, Engine::Component);

static const FeatureMappingAttribute<FreeSpinsRandomMultiplierFeatureConfig, FreeSpinsRandomMultiplierFeature>
    freeSpinsRandomMultiplierMapping;

// The whole page is in its template.
class RandomMultiplierPaytablePage : public BasePaytablePage {
public:
    void Load() override {}
};
DESCRIBED(RandomMultiplierPaytablePage, BasePaytablePage);

}  // namespace Slots
