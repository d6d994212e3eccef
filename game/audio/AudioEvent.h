#pragma once

#include <boost/describe/enum.hpp>

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/audio/AudioClip.h"
#include "engine/object/Class.h"

namespace Slots {

// The kind of channel that plays an event. `ResetSequenceOnLinkedEvent` plays nothing: it makes the linked
// event start with its first clip again.
enum class eAudioEventId { OneShotSFX, LoopedSFX, Stinger, MusicLoop, ResetSequenceOnLinkedEvent };
BOOST_DESCRIBE_ENUM(eAudioEventId, OneShotSFX, LoopedSFX, Stinger, MusicLoop, ResetSequenceOnLinkedEvent)

// How the next one of an event's clips is chosen.
enum class eRandomType { Random, Sequentially, RandomNoRepeat };
BOOST_DESCRIBE_ENUM(eRandomType, Random, Sequentially, RandomNoRepeat)

// A sound with a name for its purpose, such as "button_press_event". The game triggers it by this name, and
// content decides which clip is played, and how.
class AudioEvent : public Engine::Asset {
public:
    // Searches all event sets in the content, even those that are not loaded. This lets other content refer
    // to an event by its name.
    static std::shared_ptr<AudioEvent> Find(const std::string& name);

    std::shared_ptr<Engine::AudioClip> GetEditorPreviewAudioClip() const;

    bool enabled = true;
    std::string id;  // the event's name
    eAudioEventId style = eAudioEventId::OneShotSFX;

    std::shared_ptr<Engine::AudioClip> audioClip;
    eRandomType playbackRule = eRandomType::Random;
    // Used instead of `audioClip` if it is not empty.
    std::vector<std::shared_ptr<Engine::AudioClip>> audioClips;

    float delay = 0;
    bool loops = false;  // makes it play like a looped effect or music
    float volume = 0.25f;
    float pitch = 1;
    std::shared_ptr<AudioEvent> linkedEvent;  // played when this event is over

    // Music fades out if it is not triggered again within this time; 0 to play on.
    float musicFadeStart = 0;
    float musicFadeDuration = 0;  // for all fades of this event
    bool fadeCurveEnabled = false;
    Engine::Curve fadeCurve;  // the volume over the time of the clip

    static constexpr float DefaultDuckingVolume = 1;
    bool bDuckAudio = false;  // lowers all other sounds while it plays
    float DuckingVolume = DefaultDuckingVolume;

    bool EnablePlaybackPositions = false;  // starts at one of `PlaybackPositions` instead of at the beginning
    std::vector<float> PlaybackPositions;

    AUTHORED(AudioEvent, audioClip, audioClips, playbackRule, enabled, style, delay, loops, volume, pitch,
             linkedEvent, musicFadeStart, musicFadeDuration, fadeCurveEnabled, fadeCurve, bDuckAudio,
             DuckingVolume, EnablePlaybackPositions, PlaybackPositions)
};

}  // namespace Slots
