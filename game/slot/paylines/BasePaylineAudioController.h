#pragma once

#include <cstdint>
#include <memory>

#include "game/audio/AudioEvent.h"
#include "game/slot/ReelResultInfo.h"

namespace Slots {

// The sounds of a machine that has its own for its wins.
class BasePaylineAudioController : public Engine::Asset {
public:
    bool AllowBigWinSequence() const { return _allowBigWinSequence; }  // big wins are celebrated here too

    // Instead of the celebration: false if it has no sound for a win of this size.
    virtual bool PlayPreDialogPaylineAudio(ReelsResultType argReelResultType) = 0;
    virtual void PlayPostDialogPaylineAudio(std::int64_t argPayout, std::int64_t argBetAmt) = 0;  // after it
    virtual void PlayShowAllPaylinesAudio();

private:
    bool _allowBigWinSequence = false;
    std::shared_ptr<AudioEvent> _showPaylinesAudioEvent;

    AUTHORED(BasePaylineAudioController, _allowBigWinSequence, _showPaylinesAudioEvent)
};

}  // namespace Slots
