/*
 * Adds timed effects to the end dialog by wrapping its Show and Hide, while the base class still
 * handles texts, callbacks and closing. The first variant counts the total up while a routine
 * sprays coins, and _isCoinsCounting tells that routine when to end. The second adds up frame time
 * in OnFrame and plays its effect whenever an interval has passed.
 */
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/slot/SlotGame.h"
#include "game/ui/widgets/AnimateLabelCounting.h"

// End dialogs with additional effects.
namespace Slots {

// Counts the total up, with repeated showers of coins.
class FreeSpinEndDialogFrostFlame : public FreeSpinsEndDialog {
public:
    using FreeSpinsEndDialog::Show;
    void Show(std::uint64_t value, Callback finished, Callback onHideStarted) override {
        FreeSpinsEndDialog::Show(value, std::move(finished), std::move(onHideStarted));
        AudioManager::Instance()->TriggerOneShot(SoundOf(kCounting));
        // Must be set before the routine wakes for the first time, or it would end without a
        // spray.
        _isCoinsCounting = true;
        StartRoutine(CoinSprayLooping());
        _animateCounting->StartAnimatingWithCallback(
            0, std::int64_t(value), _countUpTime, Tied(this, [this] {
                // StopCounting returns true once per count, so this sound is left out if the
                // counting was already stopped.
                if (StopCounting()) AudioManager::Instance()->TriggerOneShot(SoundOf("13_coin_cap"));
            }));
    }

    void Hide() override {
        _animateCounting->StopAnimating();  // who closes the dialog early sees the total, too
        FreeSpinsEndDialog::Hide();
        // The base class stops its own coin loop only when hiding is over; here the loops end as
        // soon as it begins.
        AudioManager::Instance()->StopAudioLoops();
    }

private:
    static constexpr const char* kCounting = "12_coin_looping";

    std::string SoundOf(const char* suffix) const {
        return AudioManager::GetThemedEventName("bonus_scatter", _slotGame->MachineName(), suffix);
    }

    // Tells whether the counting was still going on. Clearing the flag makes the spray routine end
    // when it next wakes.
    bool StopCounting() {
        AudioManager::Instance()->StopSound(SoundOf(kCounting));
        return std::exchange(_isCoinsCounting, false);
    }

    Engine::Routine CoinSprayLooping() {
        while (true) {
            // The wait comes first and the flag is tested after it, so nothing is sprayed at the
            // opening or after the count. With 3 seconds of counting and 1 between sprays, coins
            // fall after about 1 and 2 seconds.
            co_await Engine::Seconds(_timeBetweenCoinSprays);
            if (!_isCoinsCounting) co_return;
            _coinShowerParticleSystem->Play();
            AudioManager::Instance()->TriggerOneShot(SoundOf("11_coin_explode"));
        }
    }

    Engine::Ref<Engine::ParticleSystem> _coinShowerParticleSystem;
    Engine::Ref<AnimateLabelCounting> _animateCounting;
    float _countUpTime = 3, _timeBetweenCoinSprays = 1;  // seconds
    AUTHORED(FreeSpinEndDialogFrostFlame, _coinShowerParticleSystem, _animateCounting, _countUpTime,
             _timeBetweenCoinSprays)

    bool _isCoinsCounting = false;
};
DESCRIBED(FreeSpinEndDialogFrostFlame, FreeSpinsEndDialog);

// Repeats an effect and its sound at regular intervals, until the dialog is closed.
class FreeSpinsEndDialogWithParticleAndAudio : public FreeSpinsEndDialog {
public:
    using FreeSpinsEndDialog::Show;
    void Show(std::uint64_t value, Callback finished, Callback onHideStarted) override {
        // Starting from 0 puts the first effect a full interval after the opening, also when the
        // dialog is shown again.
        _currentParticleTime = 0;
        _isShowing = true;
        FreeSpinsEndDialog::Show(value, std::move(finished), std::move(onHideStarted));
    }
    void Hide() override {
        // Cleared first, so no new effect starts while the dialog is hiding.
        _isShowing = false;
        FreeSpinsEndDialog::Hide();
    }

    void OnFrame() override {
        // The time is added only while the dialog is showing, since the first condition skips the
        // second. At 4 seconds and frames of 0.5, the eighth frame reaches 4.0 and plays the
        // effect.
        if (!_isShowing || (_currentParticleTime += Engine::Time().delta) < timeBetweenCometEmits) return;
        // Any excess is dropped: 4.3 restarts at 0, not at 0.3, so a long frame cannot shorten the
        // next interval.
        _currentParticleTime = 0;
        _particleSystem->Play();
        if (_particleSystemAudioEvent) AudioManager::Instance()->Trigger(_particleSystemAudioEvent);
    }

private:
    Engine::Ref<Engine::ParticleSystem> _particleSystem;
    std::shared_ptr<AudioEvent> _particleSystemAudioEvent;
    float timeBetweenCometEmits = 4;  // seconds
    AUTHORED(FreeSpinsEndDialogWithParticleAndAudio, _particleSystem, _particleSystemAudioEvent,
             timeBetweenCometEmits)

    bool _isShowing = false;
    float _currentParticleTime = 0;
};
DESCRIBED(FreeSpinsEndDialogWithParticleAndAudio, FreeSpinsEndDialog);

}  // namespace Slots
