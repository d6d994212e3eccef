#pragma once

#include <cstdint>
#include <memory>

#include "game/audio/AudioEvent.h"
#include "game/slot/ReelResultInfo.h"

namespace Slots {

// The base for machines with their own sounds for wins.
class BasePaylineAudioController : public Engine::Asset {
public:
    // Big wins are celebrated as on other machines.
    bool AllowBigWinSequence() const { return _allowBigWinSequence; }

    // Plays a sound instead of the celebration. Returns false if there is none for a win of this size.
    virtual bool PlayPreDialogPaylineAudio(ReelsResultType argReelResultType) = 0;
    // After the celebration.
    virtual void PlayPostDialogPaylineAudio(std::int64_t argPayout, std::int64_t argBetAmt) = 0;
    virtual void PlayShowAllPaylinesAudio();

private:
    bool _allowBigWinSequence = false;
    std::shared_ptr<AudioEvent> _showPaylinesAudioEvent;

    AUTHORED(BasePaylineAudioController, _allowBigWinSequence, _showPaylinesAudioEvent)
};

}  // namespace Slots
