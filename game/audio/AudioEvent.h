#pragma once

#include <boost/describe/enum.hpp>

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/audio/AudioClip.h"
#include "engine/object/Class.h"

namespace Slots {

// What kind of channel plays an event. The last one plays nothing: the linked event's clips begin anew.
enum class eAudioEventId { OneShotSFX, LoopedSFX, Stinger, MusicLoop, ResetSequenceOnLinkedEvent };
BOOST_DESCRIBE_ENUM(eAudioEventId, OneShotSFX, LoopedSFX, Stinger, MusicLoop, ResetSequenceOnLinkedEvent)

// Which of an event's clips is next.
enum class eRandomType { Random, Sequentially, RandomNoRepeat };
BOOST_DESCRIBE_ENUM(eRandomType, Random, Sequentially, RandomNoRepeat)

// A sound by its meaning, "button_press_event": what is heard then, and how, is authored. The game triggers
// it by its name.
class AudioEvent : public Engine::Asset {
public:
    // An event of any event set of the content, loaded or not: so other content refers to it by its name.
    static std::shared_ptr<AudioEvent> Find(const std::string& name);

    std::shared_ptr<Engine::AudioClip> GetEditorPreviewAudioClip() const;

    bool enabled = true;
    std::string id;  // its name
    eAudioEventId style = eAudioEventId::OneShotSFX;

    std::shared_ptr<Engine::AudioClip> audioClip;
    eRandomType playbackRule = eRandomType::Random;
    std::vector<std::shared_ptr<Engine::AudioClip>> audioClips;  // instead of the one, if there are any

    float delay = 0;
    bool loops = false;  // as a looped effect or as music
    float volume = 0.25f;
    float pitch = 1;
    std::shared_ptr<AudioEvent> linkedEvent;  // follows when this one is over

    float musicFadeStart = 0;  // music falls silent if it is not triggered again in this time; 0: it plays on
    float musicFadeDuration = 0;  // of all fades of this event
    bool fadeCurveEnabled = false;
    Engine::Curve fadeCurve;  // the volume over the clip's time

    static constexpr float DefaultDuckingVolume = 1;
    bool bDuckAudio = false;  // lowers all other sound while it plays
    float DuckingVolume = DefaultDuckingVolume;

    bool EnablePlaybackPositions = false;  // begins at one of these instead of at 0
    std::vector<float> PlaybackPositions;

    AUTHORED(AudioEvent, audioClip, audioClips, playbackRule, enabled, style, delay, loops, volume, pitch,
             linkedEvent, musicFadeStart, musicFadeDuration, fadeCurveEnabled, fadeCurve, bDuckAudio,
             DuckingVolume, EnablePlaybackPositions, PlaybackPositions)
};

}  // namespace Slots
