/*
 * Plays sounds frame by frame and checks them from three sides: the state that a source reports,
 * the samples of a recorded output, and what an output device writes into a pipe. Record writes a
 * tone into the test's folder and mounts that folder, so that the clip is found by its name. In
 * the recorded tests Begin has to come before the frames that are to be heard, and HeardSoFar ends
 * the recording before it reads the file.
 */
#include <sndfile.h>
#include <sys/stat.h>

#include <csignal>

#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundOutput.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

class AudioTest : public WorldTest {
protected:
    // Writes a tone for content. The sound "Bell" is an .ogg file, all others are .wav files.
    std::shared_ptr<AudioClip> Record(const std::string& name, float seconds) {
        const bool isOgg = name == "Bell";
        std::filesystem::create_directories(_folder / "sounds");
        const std::string path = _folder / "sounds" / (name + (isOgg ? ".ogg" : ".wav"));
        SF_INFO info{0, 44100, 1, isOgg ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16,
                     0, 0};
        SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
        std::vector<float> samples(std::size_t(44100 * seconds));
        // A step of 0.0627 per sample makes 0.0627 * 44100 / 6.283 = 440 Hz, and neighbours differ
        // by at most 0.5 * 0.0627 = 0.031. The limit for a fade further down builds on that.
        for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = 0.5f * std::sin(float(i) * 0.0627f);
        sf_writef_float(file, samples.data(), sf_count_t(samples.size()));
        sf_close(file);
        // Without this, a test that records several sounds would mount the same folder once more
        // each time.
        Resources::UnmountAll();
        Resources::Mount(std::make_shared<ResourceFolder>(_folder));
        return AudioClip::Find(name);
    }
};

TEST_F(AudioTest, ASourceKeepsItsTimeWithoutADevice) {
    SoundSource source;
    source.SetClip(Record("Bell", 1));
    EXPECT_NEAR(source.ClipLength(), 1, 0.01f);
    source.Play();
    // Five frames of 0.1 s make 0.5; at pitch 2 each counts double, so two more reach 0.9. After
    // the pause a single frame leads to 1.1, past the end of the clip, which stops the source and
    // sets its time back to 0.
    Frames(5, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.PlaybackTime(), 0.5f, 1e-4f);
    source.SetPitch(2);
    Frames(2, 0.1f);
    EXPECT_NEAR(source.PlaybackTime(), 0.9f, 1e-4f);
    source.Pause();
    Frames(9, 0.1f);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_NEAR(source.PlaybackTime(), 0.9f, 1e-4f);
    source.Resume();
    EXPECT_TRUE(source.IsPlaying());
    Frames(1, 0.1f);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.PlaybackTime(), 0);

    source.Resume();  // nothing is paused
    EXPECT_FALSE(source.IsPlaying());
    source.SetLoop(true);
    source.Play();
    // The pitch is still 2, so 12 frames make 2.4 s, which is 0.4 into the third pass. With the
    // loop off, two frames lead to 0.8 and two more to 1.2, beyond the end.
    Frames(12, 0.1f);
    EXPECT_NEAR(source.PlaybackTime(), 0.4f, 0.02f);
    source.SetLoop(false);  // makes the present pass the last one
    Frames(2, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    Frames(2, 0.1f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, ASourceCountsAsPlayingWhileItWaits) {
    SoundSource source;
    source.SetClip(Record("Tick", 0.2f));
    source.SetPlaybackTime(0.1f);
    source.PlayDelayed(0.5f);
    // The delay runs down only while the source is not paused: 0.2 s before the pause and 0.3 s
    // after it use up the 0.5. Until then the time stays at 0.1, and one further frame reaches the
    // clip's end at 0.2.
    Frames(2, 0.1f);
    source.Pause();
    Frames(9, 0.1f);
    source.Resume();
    Frames(3, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.PlaybackTime(), 0.1f, 1e-4f);
    Frames(1, 0.1f);
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    source.SetClip(nullptr);
    EXPECT_FALSE(source.IsPlaying());
    SetTimeScale(0.1f);
    source.SetClip(AudioClip::Find("Tick"));
    source.Play();
    // Sound keeps to real time: two frames of 0.1 s end the clip of 0.2 s, although at this scale
    // the world moves on by only 0.02 s.
    Frames(2, 0.1f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, ASoundOutlivesItsBundle) {
    SoundSource source;
    source.SetClip(Record("Win", 1));
    source.Play();
    // A clip that is already playing goes on and keeps its length. The clip "Leaving" in the next
    // test is asked for its length only after the unmounting, and has none.
    Resources::UnmountAll();
    Frames(5, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.ClipLength(), 1, 0.01f);
}

TEST_F(AudioTest, AMissingSoundIsSilence) {
    std::filesystem::create_directories(_folder / "sounds");
    std::ofstream(_folder / "sounds" / "Broken.wav") << "no sound at all";
    Resources::Mount(std::make_shared<ResourceFolder>(_folder));
    for (const char* name : {"Nowhere", "Broken"}) {
        SoundSource source;
        source.SetClip(AudioClip::Find(name));
        source.Play();
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_EQ(source.ClipLength(), 0);
        source.SetLoop(true);
        Frames(2);
        EXPECT_FALSE(source.IsPlaying());
        // Looks each name up a second time, so that the counts below would show a report that is
        // repeated.
        AudioClip::Find(name)->Length();
    }
    EXPECT_EQ(LoggedProblems().size(), 1u);
    EXPECT_EQ(Content::Faults(), std::vector<std::string>{"there is no sound \"Nowhere\""});

    // A clip can outlive the bundle that it belongs to.
    const auto clip = Record("Leaving", 1);
    Resources::UnmountAll();
    EXPECT_EQ(clip->Length(), 0);
}

TEST_F(AudioTest, AnObjectsSoundBeginsAndEndsWithIt) {
    Record("Fire", 2);
    SceneObject& object =
        Place(R"({"AudioSource": {"clip": "Fire", "volume": 0.5, "loop": true}, "children": {
        "Silent": {"AudioSource": {"clip": "Fire", "playOnEnable": false}}}})");
    EXPECT_EQ(Content::Faults(), std::vector<std::string>());
    auto& fire = *object.Get<AudioSource>();
    EXPECT_TRUE(fire.IsPlaying());
    EXPECT_EQ(fire.Volume(), 0.5f);
    EXPECT_FALSE(object.Find("Silent")->Get<AudioSource>()->IsPlaying());
    object.SetActive(false);
    EXPECT_FALSE(fire.IsPlaying());
}

// ---- The recorded output ----

class RecordedSoundTest : public AudioTest {
protected:
    void Begin() { TheSoundOutput().Record(_folder / "heard.wav"); }
    std::vector<float> HeardSoFar() {
        TheSoundOutput().EndRecording();
        SF_INFO info{};
        SNDFILE* file = sf_open((_folder / "heard.wav").c_str(), SFM_READ, &info);
        // The file holds two channels, so there are two samples for each frame. The order matters:
        // the size of the second vector comes from the first.
        std::vector<float> left(std::size_t(info.frames)), both(left.size() * 2);
        sf_readf_float(file, both.data(), info.frames);
        sf_close(file);
        for (std::size_t i = 0; i < left.size(); ++i) left[i] = both[2 * i];
        return left;
    }
    // A wave that is cut off jumps from one sample to the next, which is heard as a click.
    static float LargestStep(const std::vector<float>& heard) {
        float largest = 0;
        for (std::size_t i = 1; i < heard.size(); ++i)
            largest = std::max(largest, std::abs(heard[i] - heard[i - 1]));
        return largest;
    }
    // The end may lie beyond the recording, as 9 does below, but the beginning must not be
    // negative, since it becomes an unsigned index.
    static float Loudest(const std::vector<float>& heard, double from, double to) {
        float loudest = 0;
        for (auto i = std::size_t(from * 44100); i < std::min(heard.size(), std::size_t(to * 44100)); ++i)
            loudest = std::max(loudest, std::abs(heard[i]));
        return loudest;
    }
};

TEST_F(RecordedSoundTest, HoweverASoundIsSilencedItFades) {
    using Way = void (*)(SoundSource&);
    // These become plain function pointers, so they capture nothing; calling Frames in them needs
    // it to be static.
    constexpr Way kWays[] = {[](SoundSource& source) { source.Stop(); },
                             [](SoundSource& source) { source.SetClip(nullptr); },
                             [](SoundSource& source) { source.SetVolume(0); },
                             [](SoundSource& source) {
                                 source.Pause();
                                 Frames(20);
                                 source.Resume();  // in the middle of a wave
                                 Frames(20);
                                 source.Pause();
                             }};
    const auto bell = Record("Tone", 2);
    for (const Way silence : kWays) {
        Begin();
        SoundSource source;
        source.SetClip(bell);
        source.Play();
        Frames(20);
        silence(source);
        Frames(20);
        const std::vector<float> heard = HeardSoFar();
        // Makes sure that there was a tone at all, as mere silence would pass the two checks that
        // follow. Cutting such a tone at its crest would leave a step of more than 0.25.
        EXPECT_GT(Loudest(heard, 0.1, 0.3), 0.25f);
        EXPECT_LT(LargestStep(heard), 0.04f);  // as large as in the tone itself
        EXPECT_LT(Loudest(heard, double(heard.size()) / 44100 - 0.2, 9), 0.01f);
    }
}

// A sound may start after the current frame's sounds were handled. The next frame has to start it at its
// beginning.
TEST_F(RecordedSoundTest, ASoundKeepsItsAttack) {
    SF_INFO info{0, 44100, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
    // Also makes the sounds folder, which sf_open would not create; the tone itself is not played.
    Record("Tone", 1);
    SNDFILE* file = sf_open((_folder / "sounds/Knock.wav").c_str(), SFM_WRITE, &info);
    std::vector<float> knock(22050);
    // 300 samples last 6.8 ms, less than a frame at 60 per second, which is 735 samples. If the
    // clip were entered one frame late, the whole knock would be skipped and only silence
    // recorded.
    std::fill_n(knock.begin(), 300, 0.9f);
    sf_writef_float(file, knock.data(), sf_count_t(knock.size()));
    sf_close(file);
    Resources::UnmountAll();
    Resources::Mount(std::make_shared<ResourceFolder>(_folder));

    Begin();
    SoundSource source;
    source.SetClip(AudioClip::Find("Knock"));
    Frames(3);
    source.Play();
    Frames(10);
    EXPECT_GT(Loudest(HeardSoFar(), 0, 1), 0.5f);
}

TEST_F(RecordedSoundTest, WhatIsTooLoudDoesNotTurnOver) {
    std::filesystem::create_directories(_folder / "sounds");
    // Float samples can go beyond 1, which 16-bit ones cannot.
    SF_INFO info{0, 44100, 1, SF_FORMAT_WAV | SF_FORMAT_FLOAT, 0, 0};
    SNDFILE* const file = sf_open((_folder / "sounds/Loud.wav").c_str(), SFM_WRITE, &info);
    std::vector<float> samples(22050);
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = 1.1f * std::sin(float(i) * 0.0627f);
    sf_writef_float(file, samples.data(), sf_count_t(samples.size()));
    sf_close(file);
    Resources::Mount(std::make_shared<ResourceFolder>(_folder));

    Begin();
    SoundSource source;
    source.SetClip(AudioClip::Find("Loud"));
    source.Play();
    Frames(20);
    // Neighbours in this tone differ by up to 1.1 * 0.0627 = 0.069. A value that overflowed to the
    // other sign would leave a far larger step.
    EXPECT_LT(LargestStep(HeardSoFar()), 0.08f);
}

// Uses an output device that writes into a file. The file is a pipe: its reader waits for the device, however
// busy the machine is. The device is lost when its reader goes.
TEST_F(AudioTest, ADeviceMakesSourcesHeardAndIsSoughtAgainWhenItIsLost) {
    const auto device = _folder / "device";
    const std::string pipe = device / "heard.wav", settings = _folder / "openal.conf";
    std::filesystem::create_directories(device);
    SoundSource source;
    source.SetClip(Record("Bell", 0.2f));
    source.SetLoop(true);
    source.Play();
    std::signal(SIGPIPE, SIG_IGN);  // the device still writes after the reader has closed the pipe
    std::ofstream(settings) << "drivers = wave\nsample-type = int16\n[wave]\nfile = " << pipe << "\n";
    setenv("ALSOFT_CONF", settings.c_str(), 1);
    setenv("ALSOFT_LOGLEVEL", "0", 1);

    std::ifstream heard;
    // The read blocks until the device has written 2000 samples, so the test keeps step with the
    // device without sleeping.
    const auto hear = [&]() -> int {
        std::vector<std::int16_t> samples(2000);
        heard.read(reinterpret_cast<char*>(samples.data()), std::streamsize(samples.size() * 2));
        Frames(1, 0.01f);
        return *std::ranges::max_element(samples);
    };
    for (int devices = 0; devices < 2; ++devices) {
        source.SetMute(true);
        // mkfifo fails if the name exists, so the second pipe is made beside the first and renamed
        // over it. This comes before the old reader closes, so that the device sought after that
        // finds the new pipe.
        ASSERT_EQ(mkfifo((pipe + ".new").c_str(), 0600), 0);
        std::filesystem::rename(pipe + ".new", pipe);
        heard.close();
        // Opening one end of a pipe waits until the other end is opened too. Open must therefore
        // return without waiting for the device, or the reader in the next line would never come.
        TheSoundOutput().Open();
        heard.open(pipe, std::ios::binary);
        heard.ignore(100);  // the header
        for (int i = 0; i < 10; ++i) EXPECT_LT(hear(), 10);
        source.SetMute(false);
        int loudest = 0;
        for (int loudTimes = 0; loudTimes < 10;) {  // long enough after the fade-in
            ASSERT_TRUE(heard);
            const int now = hear();
            loudTimes += now > 1000;
            loudest = std::max(loudest, now);
        }
        // 0.5 * 32768 * 0.707 is about 11585.
        EXPECT_NEAR(loudest, 0.5f * 32768 * std::sqrt(0.5f), 2000);  // the volume of a sound in the middle
    }
    std::filesystem::remove_all(device);  // is still sought, but not found, while other tests run
}

}  // namespace
}  // namespace Engine
