/*
 * Chooses a sound for a win in two steps: before the dialog by the type of the result, after it by
 * the payout as a multiple of the bet.
 */
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/slot/paylines/BasePaylineAudioController.h"

namespace Slots {

// Plays the bells of a cabinet, depending on the size of the win.
class StepperPaylineAudioController : public BasePaylineAudioController {
public:
    // The result tells whether a sound was triggered, so it is false for other types and for an
    // event that is not set.
    bool PlayPreDialogPaylineAudio(ReelsResultType type) override {
        if (type == ReelsResultType::MediumWin) return Play(_audioPayoutMin5x);
        return type == ReelsResultType::SmallWin && Play(_audioPayoutMax1x);
    }
    void PlayPostDialogPaylineAudio(std::int64_t payout, std::int64_t betAmount) override {
        // The division rounds down: 1999 at a bet of 100 gives 19, hence the sound for 10. The
        // test avoids dividing by 0.
        const std::int64_t bets = betAmount > 0 ? payout / betAmount : 0;
        if (bets >= 10)
            Play(bets >= 100 ? _audioPayoutMin100x : bets >= 20 ? _audioPayoutMin20x : _audioPayoutMin10x);
    }
    void PlayShowAllPaylinesAudio() override {}

private:
    static bool Play(const std::shared_ptr<AudioEvent>& event) {
        if (event) AudioManager::Instance()->Trigger(event);
        return event != nullptr;
    }

    std::shared_ptr<AudioEvent> _audioPayoutMax1x, _audioPayoutMin1x, _audioPayoutMin5x;
    std::shared_ptr<AudioEvent> _audioPayoutMin10x, _audioPayoutMin20x, _audioPayoutMin100x;
    AUTHORED(StepperPaylineAudioController, _audioPayoutMax1x, _audioPayoutMin1x, _audioPayoutMin5x,
             _audioPayoutMin10x, _audioPayoutMin20x, _audioPayoutMin100x)
};
DESCRIBED(StepperPaylineAudioController, BasePaylineAudioController);

}  // namespace Slots
