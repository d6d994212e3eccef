/*
 * Plays small recorded clips through the audio manager and checks which sources sound, how loud
 * they are and where in the clip they stand. A test usually writes an event set as JSON, loads it,
 * triggers events by name and lets frames pass before it looks again. The manager is one shared
 * instance, so loaded sets, volumes and occupied channels carry over from step to step within a
 * test, and the expected values depend on the time that has passed. Source pointers are compared
 * because equal pointers show that a channel was shared or used again.
 */
#include "game/audio/AudioManager.h"

#include <gmock/gmock.h>
#include <sndfile.h>

#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Engine::SoundSource;
using testing::ElementsAre;
using Style = eAudioEventId;

class AudioManagerTest : public Engine::WorldTest {
protected:
    AudioManagerTest() {
        std::filesystem::create_directories(_folder / "sounds");
        // The expectations count on these lengths. A Tick is over after 0.5 seconds, while a Tune
        // of 10 seconds is still running when a test finds it silent, so the silence must come
        // from a fade. The clips are recorded before any set names them, because an unknown clip
        // is reported as a fault.
        for (const auto& [name, seconds] :
             {std::pair{"Tick", 0.5f}, {"Tock", 0.5f}, {"Tack", 0.5f}, {"Tune", 10.f}})
            Record(_folder / "sounds" / (std::string(name) + ".wav"), seconds);
        // Half a second of loud sound and then two seconds of quiet echo, 2.5 seconds in all. The
        // ducking tests need a clip whose loud part ends long before the clip does.
        Record(_folder / "sounds/Gong.wav", 0.5f, 2);
    }

    // Writes a mono WAV file of constant level: 0.5 for the sound itself and 0.03 for the echo.
    // The Gong becomes 4000 loud samples and 16000 quiet ones.
    static void Record(const std::string& path, float seconds, float echo = 0) {
        SF_INFO info{0, 8000, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
        SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
        std::vector<float> samples(std::size_t(8000 * seconds), 0.5f);
        // Resizing keeps the samples that are there and gives only the added ones the quiet level.
        // With an echo of 0 nothing is added.
        samples.resize(samples.size() + std::size_t(8000 * echo), 0.03f);
        // This call counts frames, not samples. The two are equal here only because the file has
        // one channel.
        sf_writef_float(file, samples.data(), sf_count_t(samples.size()));
        sf_close(file);
    }

    // Adds the parts of an event set that all these tests have in common.
    std::shared_ptr<AudioEventSet> WriteSet(const std::string& events, const std::string& name = {}) {
        const std::string file =
            Write("data", R"({"AudioEventSet": {"AudioEvents": {)" + events + "}}}", name);
        // The set is parsed and found as content, but the manager does not know it yet. Tests of
        // parsing and of automatic loading stop here, the others go through Load.
        return Engine::Content::FindData<AudioEventSet>(file);
    }
    std::shared_ptr<AudioEventSet> Load(const std::string& events, bool transient = false) {
        const auto set = WriteSet(events);
        Audio().LoadAudioEventSet(set, transient);
        return set;
    }
    // Asking for the instance also creates it if the world has none, which the restart test relies
    // on.
    static AudioManager& Audio() { return *AudioManager::Instance(); }

    // Time passes in frames of 0.05 seconds, so waits are rounded to that step: 0.55 seconds are
    // 11 frames. Rounding matters, because a plain cast would lose a frame whenever the product
    // fell just below a whole number.
    static void Seconds(float seconds) { Frames(int(std::lround(seconds * 20)), 0.05f); }

    Engine::GameFolders _folders;

    // A dropped trigger returns null, which becomes "none" here, so that tests can compare it as
    // text without dereferencing it.
    static std::string ClipOf(const SoundSource* source) { return source ? source->Clip()->Name() : "none"; }
};

// ---- Event sets ----

TEST_F(AudioManagerTest, TheFirstLoadedEventOfANameIsPlayed) {
    const auto first = Load(R"("a": {"audioClip": "Tick"}, "b": {"audioClip": "Tick"})");
    Load(R"("a": {"audioClip": "Tock"})", true);
    Audio().LoadAudioEventSet(first, true);  // has no effect, because the set is loaded already
    EXPECT_EQ(ClipOf(Audio().TriggerOneShot("a")), "Tick");
    std::vector<std::string> names;
    for (const auto& event : Audio().AllLoadedAudioEvents()) names.push_back(event->Name());
    // In the order of loading the names would be a, b, a. The list therefore keeps equal names
    // together, and it still holds the event that is hidden by an earlier one.
    EXPECT_THAT(names, ElementsAre("a", "a", "b"));

    // Without the first set, the hidden event "a" of the second set comes to light. That set was
    // loaded as transient, so the call after it removes the last "a".
    Audio().UnloadAudioEventSet(first);
    EXPECT_EQ(ClipOf(Audio().TriggerOneShot("a")), "Tock");
    Audio().UnloadAllTransientAudioEventSets();
    EXPECT_EQ(Audio().TriggerOneShot("a"), nullptr);
}

TEST_F(AudioManagerTest, ContentRefersToEventsByTheirNames) {
    // "loop" names "tail" before "tail" is defined, so links must not depend on the order in the
    // file. Nothing is loaded into the manager here, because finding events by name works on
    // content alone.
    WriteSet(R"("closing": {}, "loop": {"linkedEvent": "tail"}, "tail": {"audioClip": "Tock"})", "AES_Doors");
    const auto loop = AudioEvent::Find("loop");
    ASSERT_TRUE(loop);
    EXPECT_EQ(loop->linkedEvent, AudioEvent::Find("tail"));
    EXPECT_EQ(AudioEvent::Find("bell"), nullptr);

    // No event is called "rust". The logged problem has to name "creak", the event that holds the
    // bad link, so that an author can find it.
    WriteSet(R"("creak": {"linkedEvent": "rust"})", "AES_Broken");
    EXPECT_THAT(Engine::LoggedProblems().back(), testing::HasSubstr("creak"));
}

TEST_F(AudioManagerTest, ThemedNamesLeaveOutWhatIsEmpty) {
    EXPECT_EQ(AudioManager::GetThemedEventName("Music", "Pearl", "Base"), "Music_Pearl_Base_event");
    EXPECT_EQ(AudioManager::GetThemedEventName("reel_stop", "Pearl", ""), "reel_stop_Pearl_event");
    // With every part empty there must be no underscore left in front.
    EXPECT_EQ(AudioManager::GetThemedEventName("", "", ""), "event");
}

TEST_F(AudioManagerTest, ASuffixChoosesAVariantIfThereIsOne) {
    Load(R"("win": {"audioClip": "Tick"}, "win_big": {"audioClip": "Tock"})");
    EXPECT_EQ(ClipOf(Audio().TriggerOneShot("win", "_big")), "Tock");
    // There is no "win_small", so the plain "win" is played. With "lose" neither the variant nor
    // the plain event exists, and nothing is.
    EXPECT_EQ(ClipOf(Audio().TriggerOneShot("win", "_small")), "Tick");
    EXPECT_EQ(ClipOf(Audio().TriggerOneShot("lose", "_big")), "none");
    // What plays is known by the name of the variant, not by the one that was passed to the
    // trigger.
    EXPECT_TRUE(Audio().IsOneShotPlaying("win_big"));
}

TEST_F(AudioManagerTest, WhatSoundsAtOneMomentIsHeardOnce) {
    Load(R"("bell": {"audioClip": "Tick"}, "high_bell": {"audioClip": "Tick", "pitch": 1.26},
            "late_bell": {"audioClip": "Tick", "delay": 0.3}, "drum": {"audioClip": "Tock"})");
    const auto* const bell = Audio().TriggerOneShot("bell");
    // The same clip at the same moment is not started twice, and the caller gets the source that
    // is already sounding.
    EXPECT_EQ(Audio().TriggerOneShot("bell"), bell);
    const auto* const high = Audio().TriggerOneShot("high_bell");
    // Another pitch makes it a different sound, so it gets its own source. To keep it from
    // coinciding with the bell it starts between one and two frames later, as the playback times
    // below show.
    EXPECT_NE(high, bell);
    const auto* const drum = Audio().TriggerOneShot("drum");
    // The delay of 0.3 seconds puts this Tick at another moment, so it is not merged with the bell
    // either.
    EXPECT_NE(Audio().TriggerOneShot("late_bell"), bell);
    Frames(1, 0.05f);
    EXPECT_FLOAT_EQ(bell->PlaybackTime(), 0.05f);
    EXPECT_FLOAT_EQ(drum->PlaybackTime(), 0.05f);
    EXPECT_EQ(high->PlaybackTime(), 0);  // it starts a little later
    // One frame later is a new moment, so the same event now gets a second source.
    EXPECT_NE(Audio().TriggerOneShot("bell"), bell);
    Frames(1, 0.05f);
    EXPECT_GT(high->PlaybackTime(), 0);
}

TEST_F(AudioManagerTest, ASoundFadesWhenItsClipIsHeardAgainAndNotBefore) {
    Load(R"("bell": {"audioClip": "Tune", "volume": 0.8}, "late_bell": {"audioClip": "Tune", "delay": 2})");
    const auto* const bell = Audio().TriggerOneShot("bell");
    Seconds(1);
    Audio().TriggerOneShot("late_bell");
    Seconds(1);
    // The late bell was due at 3 seconds and is stopped at 2. The first bell must not fade for a
    // sound that never began.
    Audio().StopSound("late_bell");
    Seconds(2);
    Audio().TriggerOneShot("late_bell");
    // Triggered at 4 seconds, the late bell begins at 6. At 5.5 the first bell still has its full
    // volume, and at 7 it has faded out, although its clip would run until 10.
    Seconds(1.5f);
    EXPECT_FLOAT_EQ(bell->Volume(), 0.8f);
    Seconds(1.5f);
    EXPECT_EQ(bell->Volume(), 0);
}

TEST_F(AudioManagerTest, AJingleGivesWayToTheNextFanfareAndOtherSoundsDoNot) {
    Load(R"("jingle": {"style": "Stinger", "audioClip": "Tune", "volume": 0.8},
            "press": {"audioClip": "Tick"}, "fanfare": {"audioClip": "Gong", "bDuckAudio": true})");
    const auto* const jingle = Audio().TriggerOneShot("jingle");
    Seconds(1);
    // An ordinary sound without ducking must leave the jingle alone, even though both play at
    // once.
    Audio().TriggerOneShot("press");
    Seconds(1);
    EXPECT_FLOAT_EQ(jingle->Volume(), 0.8f);
    Audio().TriggerOneShot("fanfare");
    Seconds(1);
    // Only 3 of the jingle's 10 seconds have passed, so the silence is caused by the fanfare.
    EXPECT_EQ(jingle->Volume(), 0);
}

TEST_F(AudioManagerTest, ClipsTakeTurnsUntilTheSequenceIsReset) {
    Load(
        R"("stop": {"playbackRule": "Sequentially", "audioClips": ["Tick", "Tock", "Tack"], "audioClip": "Tune"},
            "stop_RESET": {"style": "ResetSequenceOnLinkedEvent", "linkedEvent": "stop"},
            "any": {"playbackRule": "RandomNoRepeat", "audioClips": ["Tick", "Tock", "Tack"]})");
    const auto next = [](const char* id) { return ClipOf(Audio().TriggerOneShot(id)); };
    // The fourth trigger wraps around to the first clip. The Tune in "audioClip" is never heard,
    // because the list takes precedence when it has entries.
    for (const char* expected : {"Tick", "Tock", "Tack", "Tick", "Tock"}) EXPECT_EQ(next("stop"), expected);
    // The reset event makes no sound itself. It only sets the sequence of its linked event back to
    // the start.
    EXPECT_EQ(next("stop_RESET"), "none");
    EXPECT_EQ(next("stop"), "Tick");
    // Loading another set starts sequences anew as well. Otherwise Tock would follow here.
    Load(R"("other": {})");
    EXPECT_EQ(next("stop"), "Tick");

    // Starting with Tick means that even the first choice must not be the first clip of the list.
    std::string last = "Tick";
    for (int i = 0; i < 50; ++i) {
        Audio().StopOneShots();
        const std::string clip = next("any");
        EXPECT_NE(clip, last);
        last = clip;
    }
}

// ---- Channels ----

TEST_F(AudioManagerTest, WhatFindsNoChannelIsDropped) {
    Load(
        R"("tick": {"audioClip": "Tick"}, "loop": {"style": "LoopedSFX", "audioClip": "Tick", "loops": true},
            "hum": {"style": "LoopedSFX", "audioClip": "Tick", "loops": true}, "drone": {"style": "LoopedSFX", "audioClip": "Tick"},
            "tune": {"style": "MusicLoop", "audioClip": "Tune", "loops": true}, "jingle": {"style": "MusicLoop", "audioClip": "Tick"},
            "song": {"style": "MusicLoop", "audioClip": "Tune"})");
    std::vector<SoundSource*> playing;
    // The rising numbers from 0.2 to 0.95 keep the sixteen ticks from being merged into one sound,
    // so each takes a channel of its own. A seventeenth finds none and returns null.
    for (int i = 0; i < 16; ++i) playing.push_back(Audio().TriggerOneShot("tick", 0.2f + 0.05f * float(i)));
    EXPECT_EQ(Audio().TriggerOneShot("tick"), nullptr);
    EXPECT_EQ(std::set(playing.begin(), playing.end()).size(), 16u);
    for (const SoundSource* source : playing) EXPECT_TRUE(source->IsPlaying());
    Seconds(1.5f);
    // The ticks are over, and the first channel is the first to be given out again.
    EXPECT_EQ(Audio().TriggerOneShot("tick"), playing[0]);

    // Trigger chooses the kind of channel by the event's style. Loops have two channels, so "loop"
    // and "hum" fill them and "drone" is dropped.
    Audio().Trigger("loop");
    Audio().Trigger("loop");  // the running loop goes on
    Audio().Trigger("hum");
    EXPECT_EQ(Audio().TriggerLoopedSFX("drone"), nullptr);

    Audio().Trigger("tune");
    Audio().Trigger("tune");  // the running music goes on
    Audio().Trigger("jingle");
    EXPECT_EQ(Audio().TriggerMusic("song"), nullptr);
    // Music has two channels as well. The jingle does not loop and ends after 0.5 seconds, which
    // makes room for the song.
    Seconds(0.55f);
    EXPECT_FALSE(Audio().IsMusicPlaying("jingle"));
    EXPECT_NE(Audio().TriggerMusic("song"), nullptr);  // the jingle is over
}

TEST_F(AudioManagerTest, AMisspeltSoundCostsNoOther) {
    const auto set =
        WriteSet(R"("bell": {"audioClip": "Tikc"}, "wind": {"audioClip": "Tune"})", "AES_Harbour");
    // The fault gives the file, the path down to the field and the unknown name, which is enough
    // to find the error in the content.
    EXPECT_THAT(Engine::Content::Faults(),
                testing::ElementsAre(testing::EndsWith(
                    "AES_Harbour.json: AudioEvents: bell: audioClip: there is no sound \"Tikc\"")));
    // The second event is "wind". It must have kept its clip although the event before it is
    // faulty.
    EXPECT_GT(set->AudioEvents[1]->audioClip->Length(), 0);
}

TEST_F(AudioManagerTest, AnImportantSoundLowersAllOthers) {
    Load(R"("bell": {"audioClip": "Tick", "volume": 0.8, "bDuckAudio": true, "DuckingVolume": 0.4},
            "wind": {"audioClip": "Tune", "volume": 0.8}, "tune": {"style": "MusicLoop", "audioClip": "Tune", "volume": 0.5})");
    // The volume setting takes effect only once both of these sets exist, so empty ones are enough
    // here. The wait lets the manager notice them.
    Write("data", R"({"AudioEventSet": {}})", "AES_0_Core");
    Write("data", R"({"AudioEventSet": {}})", "AES_0_RealWorldRewards");
    Seconds(0.2f);
    Audio().SetSFXVolume(0.5f);
    const SoundSource* wind = Audio().TriggerOneShot("wind");
    const SoundSource& tune = Audio().TriggerMusic("tune")->audioSource;
    const SoundSource* bell = Audio().TriggerOneShot("bell");
    Seconds(0.05f);
    // The wind goes from 0.8 * 0.5 = 0.4 down to 0.4 * 0.4 = 0.16. After one frame it must be
    // somewhere between.
    EXPECT_GT(wind->Volume(), 0.2f);  // the volume changes gradually
    EXPECT_LT(wind->Volume(), 0.4f);
    Seconds(0.1f);
    Audio().TriggerOneShot("wind");  // other sounds don't end the ducking
    Seconds(0.05f);
    // The bell does not duck itself: 0.8 * 0.5 = 0.4. The music ignores the volume for effects and
    // is only ducked: 0.5 * 0.4 = 0.2.
    EXPECT_FLOAT_EQ(bell->Volume(), 0.4f);
    EXPECT_FLOAT_EQ(wind->Volume(), 0.16f);
    EXPECT_FLOAT_EQ(tune.Volume(), 0.2f);
    Audio().StopSound("bell");
    Seconds(0.1f);
    // The way back is gradual too, so shortly after the stop the wind is above its ducked level
    // and below its full one.
    EXPECT_GT(wind->Volume(), 0.17f);
    EXPECT_LT(wind->Volume(), 0.4f);
    Seconds(0.5f);
    EXPECT_FLOAT_EQ(wind->Volume(), 0.4f);
    EXPECT_FLOAT_EQ(tune.Volume(), 0.5f);
}

TEST_F(AudioManagerTest, AnEchoLowersNothing) {
    Load(R"("gong": {"audioClip": "Gong", "bDuckAudio": true, "DuckingVolume": 0.4},
            "tune": {"style": "MusicLoop", "audioClip": "Tune", "volume": 0.5})");
    const SoundSource& tune = Audio().TriggerMusic("tune")->audioSource;
    Audio().TriggerOneShot("gong");
    Seconds(0.4f);
    EXPECT_FLOAT_EQ(tune.Volume(), 0.2f);
    Seconds(0.6f);
    // The loud half second is over and the music is back at its own volume, although the gong will
    // echo for another 1.5 seconds. Ducking follows what is heard, not the length of the clip.
    EXPECT_FLOAT_EQ(tune.Volume(), 0.5f);
    EXPECT_TRUE(Audio().IsOneShotPlaying("gong"));
}

TEST_F(AudioManagerTest, ALinkedEventFollowsWhenItsSoundIsOver) {
    Load(R"("intro": {"audioClip": "Tick", "linkedEvent": "tail"}, "tail": {"audioClip": "Tock"},
            "fanfare": {"style": "MusicLoop", "audioClip": "Tick", "linkedEvent": "tune"},
            "tune": {"style": "MusicLoop", "audioClip": "Tune"},
            "coins": {"style": "LoopedSFX", "audioClip": "Tick", "loops": true, "linkedEvent": "tail"})");
    Audio().TriggerOneShot("intro");
    // The intro lasts 0.5 seconds, so its tail must be absent at 0.4 and present at 0.6.
    Seconds(0.4f);
    EXPECT_FALSE(Audio().IsOneShotPlaying("tail"));
    Seconds(0.2f);
    EXPECT_TRUE(Audio().IsOneShotPlaying("tail"));

    Audio().TriggerMusic("fanfare");
    Audio().MusicPause();
    // If a pause counted as the end, "tune" would have started during this second and music would
    // be playing.
    Seconds(1);  // a paused sound is not over
    EXPECT_FALSE(Audio().IsMusicPlaying());
    Audio().MusicUnPause();
    Seconds(0.6f);
    EXPECT_TRUE(Audio().IsMusicPlaying("tune"));

    Audio().TriggerLoopedSFX("coins");
    // A loop has no end of its own, so stopping it is what starts the linked event, and that
    // happens at once, without a frame in between.
    Audio().StopSound("coins");
    EXPECT_TRUE(Audio().IsOneShotPlaying("tail"));

    Audio().TriggerOneShot("intro");
    Audio().TriggerMusic("fanfare");
    Audio().TriggerLoopedSFX("coins");
    // Stopping everything must not start linked events, or silence would be followed by new
    // sounds. Three links are pending here, and the short wait would bring them out.
    Audio().StopAllAudio();
    Seconds(0.2f);
    EXPECT_FALSE(Audio().IsMusicPlaying() || Audio().IsOneShotPlaying("tail"));
}

// ---- Fades ----

TEST_F(AudioManagerTest, ALoopThatFadesOutCanBeginAnew) {
    Load(
        R"("coins": {"style": "LoopedSFX", "audioClip": "Tick", "loops": true, "volume": 0.8, "musicFadeDuration": 1},
            "wheel": {"style": "LoopedSFX", "audioClip": "Tock", "loops": true, "volume": 0.8})");
    int finished = 0;
    const SoundSource* coins = Audio().TriggerLoopedSFX("coins");
    // The fade begins at once and takes the event's "musicFadeDuration" of 1 second. Halfway
    // through, the volume is 0.8 * 0.5 = 0.4, and the tolerance covers about one frame.
    Audio().FadeLoopedSFX("coins", 0, [&] { ++finished; });
    Seconds(0.5f);
    EXPECT_NEAR(coins->Volume(), 0.4f, 0.05f);
    // Triggering the loop during its fade cancels the fade. The full volume returns and the
    // callback is dropped.
    coins = Audio().TriggerLoopedSFX("coins");
    Seconds(2);
    EXPECT_TRUE(coins->IsPlaying());
    EXPECT_FLOAT_EQ(coins->Volume(), 0.8f);
    EXPECT_EQ(finished, 0);

    // A fade must not change another loop that has taken its channel.
    Audio().FadeLoopedSFX("coins", 0, [&] { ++finished; });
    Audio().StopAudioLoops();
    const SoundSource* wheel = Audio().TriggerLoopedSFX("wheel");
    Seconds(2);
    EXPECT_EQ(wheel, coins);
    EXPECT_TRUE(wheel->IsPlaying());
    EXPECT_FLOAT_EQ(wheel->Volume(), 0.8f);
    // This fade was cut short by stopping the loops, and its callback has run nevertheless, unlike
    // the one that was cancelled by a new trigger.
    EXPECT_EQ(finished, 1);

    Audio().FadeLoopedSFX("bell");
    EXPECT_THAT(Engine::LoggedProblems(), testing::Contains(testing::HasSubstr("with ID: bell")));
}

TEST_F(AudioManagerTest, StingersFadeOutAsAGroupAndStaySilent) {
    Load(
        R"("stinger": {"style": "Stinger", "audioClip": "Tune", "volume": 0.8}, "short": {"style": "Stinger", "audioClip": "Tick"},
            "stop": {"audioClip": "Tune"}, "bell": {"audioClip": "Tick", "bDuckAudio": true, "DuckingVolume": 0.5})");
    int finished = 0;
    Audio().FadeActiveAudioStyle(1, Style::Stinger, [&] { ++finished; });
    // With no stinger playing, the callback does not run inside the call. It does run later, which
    // is why two are counted below.
    EXPECT_EQ(finished, 0);
    const SoundSource* stinger = Audio().TriggerOneShot("stinger");
    const SoundSource* shortOne = Audio().TriggerOneShot("short");
    Audio().FadeActiveAudioStyle(1, Style::Stinger, [&] { ++finished; });
    Seconds(0.55f);
    const SoundSource* stop = Audio().TriggerOneShot("stop");
    // The short stinger has ended and an ordinary sound has taken over its channel while the group
    // fade is going on. The fade must not silence the newcomer.
    EXPECT_EQ(stop, shortOne);
    // When this bell's ducking ends, volumes are raised again. The faded stinger must not become
    // audible through that.
    Audio().TriggerOneShot("bell");
    Seconds(1.5f);
    EXPECT_EQ(finished, 2);
    EXPECT_TRUE(stinger->IsPlaying());
    EXPECT_EQ(stinger->Volume(), 0);
    // An event without a volume plays at 0.25. The ducking is long over by now.
    EXPECT_FLOAT_EQ(stop->Volume(), 0.25f);
}

TEST_F(AudioManagerTest, ASoundMayBeginInsideItsClip) {
    Load(R"("wave": {"audioClip": "Tune", "EnablePlaybackPositions": true, "PlaybackPositions": [3]},
            "tune": {"style": "MusicLoop", "audioClip": "Tune", "EnablePlaybackPositions": true, "PlaybackPositions": [3]},
            "empty": {"audioClip": "Tune", "audioClips": [], "EnablePlaybackPositions": true, "delay": 0.5})");
    EXPECT_EQ(Audio().TriggerOneShot("wave")->PlaybackTime(), 3);
    // Music takes a playback position only if a second argument is given. Without one it starts
    // from the beginning.
    EXPECT_EQ(Audio().TriggerMusic("tune")->audioSource.PlaybackTime(), 0);
    Audio().MusicStop();
    EXPECT_EQ(Audio().TriggerMusic("tune", 1)->audioSource.PlaybackTime(), 3);
    Load(
        R"("phrase": {"audioClip": "Tune", "EnablePlaybackPositions": true, "PlaybackPositions": [1, 2, 3]})");
    for (float last = 0, next = 0; next < 8; ++next) {
        Audio().StopOneShots();
        const float begins = Audio().TriggerOneShot("phrase")->PlaybackTime();
        // The exchange stores the new position and returns the previous one, so neighbouring
        // triggers are compared. The initial 0 is not among the positions and cannot fail the
        // first round.
        EXPECT_NE(std::exchange(last, begins), begins);
    }

    Engine::SetTimeScale(2);
    Frames(1, 0.05f);
    // Without clips in the list the single clip is used, and without positions playback starts at
    // 0.
    const SoundSource* empty = Audio().TriggerOneShot("empty", 3);
    Seconds(0.9f);
    EXPECT_EQ(empty->PlaybackTime(), 0);
    Seconds(0.3f);
    // After 1.2 seconds 0.2 have been played, so the sound began 1 second after the trigger at
    // this time scale.
    EXPECT_NEAR(empty->PlaybackTime(), 0.2f, 0.01f);
}

TEST_F(AudioManagerTest, ACurveDrivesTheVolume) {
    Load(
        R"("swell": {"audioClip": "Tune", "volume": 0.5, "fadeCurveEnabled": true, "fadeCurve": [[0, 0], [2, 1, "linear"]]})");
    const SoundSource* swell = Audio().TriggerOneShot("swell");
    Seconds(1);
    // Halfway along the line from 0 to 1 the curve gives 0.5, which multiplies the event's volume
    // of 0.5. After its last point the curve keeps its final value.
    EXPECT_NEAR(swell->Volume(), 0.25f, 0.01f);
    Seconds(2);
    EXPECT_FLOAT_EQ(swell->Volume(), 0.5f);
}

// ---- Music ----

class MusicTest : public AudioManagerTest {
protected:
    // All three pieces share a volume of 0.5 and a fade of 1 second. "kept" also has a fade start,
    // so it falls silent by itself when it is not triggered again.
    MusicTest() {
        Load(
            R"("spin": {"style": "MusicLoop", "audioClip": "Tune", "loops": true, "volume": 0.5, "musicFadeDuration": 1},
                "base": {"style": "MusicLoop", "audioClip": "Tune", "loops": true, "volume": 0.5, "musicFadeDuration": 1},
                "kept": {"style": "MusicLoop", "audioClip": "Tune", "loops": true, "volume": 0.5, "musicFadeStart": 2, "musicFadeDuration": 1})");
    }

    // What a machine does after a spin: the music for spinning pauses while the calmer music plays.
    static void EndSpin() {
        // Both fades wait 1.75 seconds, so a quick next spin can still prevent them. The last
        // argument makes the piece pause at the end of its fade, which keeps its position for the
        // next spin.
        Audio().FadeMusicOut(1.75f, {}, "spin", true);
        Audio().FadeMusicIn("base", 1.75f);
    }
    // Resuming comes first, so that a paused piece goes on where it was. If it is still fading, or
    // not playing at all, the trigger brings it back to full volume. Without the check for a fade,
    // the piece would go on fading out during the spin.
    static void BeginSpin() {
        Audio().MusicUnPause("spin");
        if (!Audio().IsMusicPlaying("spin") || Audio().IsMusicFading()) Audio().TriggerMusic("spin");
        Audio().FadeMusicOut(0, {}, "base");
    }
};

TEST_F(MusicTest, OnePieceFadesIntoTheOther) {
    const SoundSource& spin = Audio().TriggerMusic("spin")->audioSource;
    Seconds(1);
    EndSpin();
    Seconds(1.7f);
    EXPECT_FLOAT_EQ(spin.Volume(), 0.5f);
    EXPECT_TRUE(Audio().IsMusicFading());
    Seconds(0.5f);
    // The fade has run for 0.45 of its 1 second, which leaves about 0.275.
    EXPECT_NEAR(spin.Volume(), 0.25f, 0.05f);
    Seconds(1);
    EXPECT_TRUE(spin.IsPaused());
    EXPECT_TRUE(Audio().IsMusicPlaying("base"));
    const float pausedAt = spin.PlaybackTime();
    // One second before the end of the spin, 1.75 of waiting and 1 of fading add up to 3.75.
    EXPECT_NEAR(pausedAt, 3.75f, 0.15f);

    BeginSpin();
    EXPECT_FLOAT_EQ(spin.Volume(), 0.5f);
    EXPECT_FLOAT_EQ(spin.PlaybackTime(), pausedAt);
    Seconds(1.2f);
    EXPECT_FALSE(Audio().IsMusicPlaying("base"));
}

TEST_F(MusicTest, ItPlaysOnWhenSpinsFollowQuickly) {
    const SoundSource& spin = Audio().TriggerMusic("spin")->audioSource;
    // The next spin comes at once, during the wait, early and late in the fade, and again almost
    // at once. The 1.5 seconds after each spin are enough for "base" to fade out.
    for (const float pause : {0.f, 0.5f, 1.9f, 2.5f, 0.1f}) {
        EndSpin();
        Seconds(pause);
        BeginSpin();
        EXPECT_TRUE(spin.IsPlaying()) << pause;
        EXPECT_FLOAT_EQ(spin.Volume(), 0.5f) << pause;
        Seconds(1.5f);
        EXPECT_FLOAT_EQ(spin.Volume(), 0.5f) << pause;
        EXPECT_FALSE(Audio().IsMusicPlaying("base")) << pause;
    }
}

TEST_F(MusicTest, ANewFadeEndsTheOneBefore) {
    int finished = 0;
    Audio().TriggerMusic("spin");
    Audio().TriggerMusic("base");
    Audio().FadeMusicOut(
        0, [&] { ++finished; }, "spin");
    Seconds(0.5f);
    Audio().FadeMusicOut(
        0, [&] { ++finished; }, "base");
    // Starting the second fade finishes the first one immediately instead of letting both run.
    EXPECT_FALSE(Audio().IsMusicPlaying("spin"));
    const SoundSource& next = Audio().TriggerMusic("spin")->audioSource;
    Seconds(1.2f);
    EXPECT_FALSE(Audio().IsMusicPlaying("base"));
    // The piece has been started anew and must not inherit the fade of its earlier run. Two fades
    // were requested, but only one callback has run.
    EXPECT_FLOAT_EQ(next.Volume(), 0.5f);
    EXPECT_EQ(finished, 1);
    Audio().FadeMusicOut(
        0, [&] { ++finished; }, "base");  // has no effect, because "base" is not playing
    Seconds(1.2f);
    EXPECT_EQ(finished, 1);

    Audio().MusicStop();
    Audio().FadeMusicIn("base", 0, [&] { ++finished; });
    Seconds(0.5f);
    // The pause interrupts the fade-in, so its callback has not run even after 2 more seconds.
    Audio().MusicPause();
    Seconds(2);
    Audio().MusicUnPause();
    EXPECT_TRUE(Audio().IsMusicPlaying("base"));
    EXPECT_EQ(finished, 1);
}

TEST_F(MusicTest, PausedMusicGoesOnWhereItWasAndLeavesRoomForLater) {
    // There are two music channels, so the third round would find none if pausing or stopping left
    // one occupied.
    for (int i = 0; i < 3; ++i) {
        const SoundSource& spin = Audio().TriggerMusic("spin")->audioSource;
        Seconds(1);
        Audio().MusicPause();
        Seconds(1);
        Audio().MusicUnPause();
        EXPECT_TRUE(spin.IsPlaying());
        EXPECT_NEAR(spin.PlaybackTime(), 1, 0.01f);
        Audio().StopSound("spin");
    }
    Audio().TriggerMusic("spin");
    Audio().MusicPause();
    EXPECT_EQ(Audio().TriggerMusic("spin"), nullptr);  // null, because it continues the paused music
    EXPECT_TRUE(Audio().IsMusicPlaying("spin"));
    EXPECT_NE(Audio().TriggerMusic("base"), nullptr);

    // Both channels are used. As soon as one piece is paused, another may take its channel.
    EXPECT_EQ(Audio().TriggerMusic("kept"), nullptr);
    Audio().MusicPause("base");
    EXPECT_NE(Audio().TriggerMusic("kept"), nullptr);
    EXPECT_TRUE(Audio().IsMusicPlaying("spin"));

    // Music that was paused before `MusicPause` stays paused afterwards.
    Audio().MusicPause("spin");
    Audio().MusicPause();
    Audio().MusicUnPause();
    EXPECT_TRUE(Audio().IsMusicPlaying("kept"));
    EXPECT_FALSE(Audio().IsMusicPlaying("spin"));

    // The same holds for music that another piece has replaced since.
    Audio().MusicStop();
    Audio().TriggerMusic("spin");
    Audio().MusicPause();
    Audio().TriggerMusic("base");
    Audio().MusicPause();
    // Nothing is playing at this second call. It must not overwrite the memory of what to resume,
    // or "base" would stay paused.
    Audio().MusicPause();
    Audio().MusicUnPause();
    EXPECT_TRUE(Audio().IsMusicPlaying("base"));
    EXPECT_FALSE(Audio().IsMusicPlaying("spin"));
}

TEST_F(MusicTest, ForgottenMusicFallsSilentUntilItIsTriggeredAgain) {
    const SoundSource& kept = Audio().TriggerMusic("kept")->audioSource;
    Seconds(1.5f);
    // The second trigger restarts the 2 seconds before the fade. After 1.5 more seconds the piece
    // is still at full volume, and after 3.5 it is silent.
    Audio().TriggerMusic("kept");
    Seconds(1.5f);
    EXPECT_FLOAT_EQ(kept.Volume(), 0.5f);
    Seconds(2);
    EXPECT_EQ(kept.Volume(), 0);
    Audio().ReapplyVolumeLevels();
    EXPECT_EQ(kept.Volume(), 0);
    // The silent piece still occupies its channel and is only made audible again, so no new source
    // is returned.
    EXPECT_EQ(Audio().TriggerMusic("kept"), nullptr);
    EXPECT_FLOAT_EQ(kept.Volume(), 0.5f);
}

// ---- The player's settings ----

TEST_F(MusicTest, SettingsHoldOnceTheCoreSoundsAreThereAndOutliveARestart) {
    Audio().SetMusicVolume(0.5f);
    Audio().SetSFXEnabled(false);
    // Until both core sets exist, the getters keep giving the defaults, but the chosen values are
    // stored.
    EXPECT_TRUE(Audio().GetSFXEnabled());
    EXPECT_EQ(Audio().GetMusicVolume(), 1);

    // The values must be written before the preferences are read again, otherwise the restart
    // would lose them.
    Engine::Preferences::Flush();
    Engine::TheWorld().Reset();
    Engine::Preferences::Reload();
    EXPECT_TRUE(AudioManager::InstanceIsNull());
    WriteSet(R"("press": {"audioClip": "Tick"})", "AES_0_Core");
    Audio();
    Seconds(0.5f);
    // One of the two sets is not enough, so even after half a second nothing of it can be played.
    EXPECT_EQ(Audio().TriggerOneShot("press"), nullptr);
    WriteSet(R"("reward": {"audioClip": "Tick"})", "AES_0_RealWorldRewards");
    Seconds(0.2f);
    EXPECT_FALSE(Audio().GetSFXEnabled());
    EXPECT_EQ(Audio().GetMusicVolume(), 0.5f);
    // The sound is started with effects switched off and runs at volume 0. Its set was never
    // loaded explicitly, the manager has picked it up.
    EXPECT_EQ(Audio().TriggerOneShot("press")->Volume(), 0);
    EXPECT_EQ(Engine::TheWorld().FindComponent<AudioManager>()->Host().Name(), "_AudioManager (Singleton)");
}

TEST_F(MusicTest, SwitchedOffSoundsComeBackWithTheSwitch) {
    Load(
        R"("loop": {"style": "LoopedSFX", "audioClip": "Tune", "loops": true}, "shot": {"audioClip": "Tune"})");
    const SoundSource& spin = Audio().TriggerMusic("spin")->audioSource;
    const SoundSource* loop = Audio().TriggerLoopedSFX("loop");
    const SoundSource* shot = Audio().TriggerOneShot("shot");
    Seconds(1);
    Audio().SetMusicEnabled(false);
    Audio().SetSFXEnabled(false);
    Audio().ReapplyVolumeLevels();  // as happens when ducking ends
    // Music is muted and the single sound runs on, but loops are stopped. The manager has to
    // remember the loop in order to start it again below.
    EXPECT_TRUE(shot->IsPlaying() && spin.Mute());
    EXPECT_FALSE(loop->IsPlaying());
    Seconds(1);
    Audio().SetMusicEnabled(true);
    Audio().SetSFXEnabled(true);
    EXPECT_FALSE(spin.Mute());
    EXPECT_TRUE(loop->IsPlaying());
    EXPECT_FLOAT_EQ(loop->Volume(), 0.25f);
}

TEST_F(MusicTest, SwitchedOnItIsThePieceThatWouldPlay) {
    Audio().TriggerMusic("spin");
    Audio().SetMusicEnabled(false);
    EndSpin();
    // The fades take 2.75 seconds and continue while music is off, so by now "spin" is paused and
    // "base" has taken its place.
    Seconds(4);
    Audio().SetMusicEnabled(true);
    EXPECT_THAT(Audio().PlayingMusic(), ElementsAre("base"));
}

// ---- Authored sounds ----

TEST_F(AudioManagerTest, AnObjectSoundsWhenItAppearsOrIsClicked) {
    Audio().LoadAudioEventSet(
        WriteSet(R"("press": {"audioClip": "Tick"}, "appear": {"audioClip": "Tick"})", "AES_Test"));
    Engine::SceneObject& object = Place(R"({"Button": {}, "AudioControl": [
        {"audioEventRef": "press", "bOnClick": true}, {"audioEventRef": "appear", "bOnEnable": true}]})");
    Frames(1);
    EXPECT_TRUE(Audio().IsOneShotPlaying("appear"));
    EXPECT_FALSE(Audio().IsOneShotPlaying("press"));
    // This calls the handlers of the click directly, without a pointer event.
    object.Get<Engine::Button>()->OnClick()();
    EXPECT_TRUE(Audio().IsOneShotPlaying("press"));
}

TEST_F(AudioManagerTest, EachButtonIsHeardOnce) {
    Audio().LoadAudioEventSet(WriteSet(
        R"("button_press_event": {"audioClip": "Tick"}, "bell": {"audioClip": "Tock"})", "AES_Test"));
    // Clicks a new button and tells whether the general press sound and the bell were heard, in
    // this order.
    const auto heard = [&](const char* authored, bool doesAnything = true, bool startsAnimation = false) {
        auto* const button = Place(authored).Get<Engine::Button>();
        if (doesAnything) button->OnClick().Add(button, [] {});
        // Sounds of the case before last half a second. They must be over, or they would be
        // counted for this click.
        Seconds(1);
        button->OnPointerClick({});
        // The bell comes after the click but still replaces the press sound, so the choice can
        // only be made once the frame's other sounds are known.
        if (startsAnimation) Audio().TriggerOneShot("bell");  // later in the same frame
        Frames(1);
        return std::pair(Audio().IsOneShotPlaying("button_press_event"), Audio().IsOneShotPlaying("bell"));
    };
    EXPECT_EQ(heard(R"({"Button": {}})"), std::pair(true, false));
    EXPECT_EQ(heard(R"({"Button": {}, "AudioControl": {"audioEventRef": "bell", "bOnClick": true}})"),
              std::pair(false, true));
    EXPECT_EQ(heard(R"({"Button": {}})", true, true), std::pair(false, true));
    // A button without any handler does nothing and stays silent.
    EXPECT_EQ(heard(R"({"Button": {}})", false), std::pair(false, false));
}

}  // namespace
}  // namespace Slots
