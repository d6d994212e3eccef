/*
 * Checks the sounds that are delivered with the game, by playing and measuring them. The fixture
 * opens the application, mounts the bundles in the remote folder and derives the list of machines
 * from the names of their event sets. The tests then go through that list, build event names from
 * the machine's name as the game does, and check that the events play, that wins get louder with
 * their size and that music is long enough.
 */
#include <cmath>

#include "engine/audio/SoundFile.h"
#include "engine/scene/Content.h"
#include "engine/storage/ResourceBundle.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "tests/support/PlayTest.h"

namespace Slots {
namespace {

using Engine::Resources::Mount;

class ShippedSounds : public testing::Test {
protected:
    ShippedSounds() {
        Engine::RunSettings settings;
        settings.headless = true;
        settings.data = testing::TempDir() + "shipped-sounds";
        Engine::TheApplication().Open(settings);
        const auto remote = Engine::TheApplication().ContentFolder() / "remote";
        // Each regular file except the manifest is mounted as a bundle under its file name. This
        // has to come before the search for event sets below.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(remote))
            if (const std::string id = entry.path().filename();
                entry.is_regular_file() && id != "manifest.json")
                Mount(std::make_shared<Engine::ResourceBundle>(id, entry.path()));
        // A set called "AES_HarbourLights" yields the machine "HarbourLights". Sets that begin
        // with "AES_0_" belong to no machine and are left out.
        for (const Engine::ResourceFile* file : Engine::Resources::All("data"))
            if (file->name.starts_with("AES_") && !file->name.starts_with("AES_0_"))
                _machines.push_back(file->name.substr(4));
        // With an empty list the loops in the tests would check nothing and still pass.
        EXPECT_GE(_machines.size(), 2u);
    }
    // The fixture is built anew for each test, so the application must be closed before the next
    // one opens it.
    ~ShippedSounds() override { Engine::TheApplication().Close(); }

    // The loudness of the loudest 0.4 seconds, in decibels. A sound that is shorter is heard as softer.
    static double LoudnessOf(const AudioEvent& event, const Engine::AudioClip& clip) {
        Engine::SoundFile file(clip.Bytes());
        const std::vector<std::int16_t> samples = file.Read(std::size_t(file.Length() * file.SampleRate()));
        // The window is counted in interleaved samples: 0.4 seconds of stereo at 44100 Hz are
        // 17640 * 2 = 35280.
        const std::size_t moment = std::size_t(0.4 * file.SampleRate()) * std::size_t(file.Channels());
        // The tiny start value keeps the logarithm finite for a silent clip.
        double energy = 0, most = 1e-9;
        for (std::size_t i = 0; i < samples.size(); ++i) {
            energy += std::pow(samples[i] / 32768., 2);
            // Subtracting the sample that has just left the window keeps a running sum, so the
            // clip is read through only once.
            if (i >= moment) energy -= std::pow(samples[i - moment] / 32768., 2);
            most = std::max(most, energy);
        }
        // The divisor is the full window even for shorter clips, so 0.2 seconds of sound lose 3
        // decibels. An event volume of 0.5 takes away another 6.
        return 10 * std::log10(most / double(moment)) + 20 * std::log10(event.volume);
    }

    std::vector<std::string> _machines;
};

// The game builds these names from the machine's name. If content has a typing error, nothing is heard.
TEST_F(ShippedSounds, EachMachineHasItsMusicReelsAndWins) {
    AudioManager& audio = *AudioManager::Instance();
    for (const std::string& machine : _machines) {
        audio.LoadAudioEventSet(Engine::Content::FindData<AudioEventSet>("AES_" + machine), true);
        std::vector<std::pair<const char*, const char*>> sounds{{"spin_button", ""},
                                                                {"tkrn_mx_stingers", "a"},
                                                                {"tkrn_mx_stingers", "b"},
                                                                {"tkrn_mx_stingers", "c"}};
        // On machines with falling symbols no reel stops, and cascades win the free spins.
        if (audio.AudioEventIdExists(AudioManager::GetThemedEventName("spin_Bounce", machine, "")))
            sounds.insert(sounds.end(), {{"spin_Bounce", ""}, {"casc_counter", "item_up_01"}});
        else
            sounds.insert(sounds.end(), {{"reel_stop", ""},
                                         {"anticipation_reel", ""},
                                         {"bonus_scatter", "01_symbol_01"},
                                         {"bonus_scatter", "01_symbol_02"},
                                         {"bonus_scatter", "01_symbol_03"}});
        // At most nine sounds are started before everything is stopped, so they don't run out of
        // channels.
        for (const auto& [prefix, suffix] : sounds) {
            const Engine::SoundSource* sound = audio.TriggerThemedOneShot(prefix, machine, suffix);
            EXPECT_TRUE(sound && sound->IsPlaying()) << machine << ' ' << prefix << ' ' << suffix;
        }
        for (const auto& [prefix, suffix] :
             {std::pair{"intro", ""}, {"Music", ""}, {"Music", "Base"}, {"Music", "Scatter"}}) {
            EXPECT_TRUE(audio.TriggerThemedMusic(prefix, machine, suffix))
                << machine << ' ' << prefix << suffix;
            EXPECT_TRUE(audio.IsMusicPlaying()) << machine << ' ' << prefix << suffix;
            // Each piece is stopped before the next, because otherwise the check would also
            // succeed on the music that was already playing.
            audio.MusicStop();
        }
        audio.StopAllAudio();
    }
}

TEST_F(ShippedSounds, ASmallWinIsOverSoonAndALargeOneIsLouder) {
    for (const std::string& machine : _machines) {
        SCOPED_TRACE(machine);
        const auto loudness = [&](const char* size) {
            const auto win =
                AudioEvent::Find(AudioManager::GetThemedEventName("tkrn_mx_stingers", machine, size));
            // An event may have a list of clips or a single one. The single one counts only if the
            // list is empty.
            auto clips = win->audioClips;
            if (clips.empty()) clips.push_back(win->audioClip);
            double most = -100;
            for (const auto& clip : clips) {
                // Clips of size "a" must be shorter than a second and those of other sizes must
                // not be.
                EXPECT_EQ(clip->Length() < 1, *size == 'a') << clip->Name();
                // The loudest variant stands for the whole size.
                most = std::max(most, LoudnessOf(*win, *clip));
            }
            return most;
        };
        const double small = loudness("a"), medium = loudness("b"), large = loudness("c");
        EXPECT_LT(small + 1, medium);
        EXPECT_LT(medium + 1, large);
        // Two steps of little more than 1 decibel would satisfy the lines above, so the whole
        // range has its own minimum.
        EXPECT_LT(small + 4, large);
    }
}

TEST_F(ShippedSounds, MusicPlaysForLongBeforeItRepeats) {
    for (const std::string& machine : _machines) {
        const auto music = AudioEvent::Find(AudioManager::GetThemedEventName("Music", machine, ""));
        // Only the single clip is measured, in seconds.
        EXPECT_GE(music->audioClip->Length(), 25) << machine;
    }
}

}  // namespace
}  // namespace Slots
