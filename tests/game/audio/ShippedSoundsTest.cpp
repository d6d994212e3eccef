#include "engine/scene/Content.h"
#include "engine/storage/ResourceBundle.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "tests/support/PlayTest.h"

namespace Slots {
namespace {

using Engine::Resources::Mount;

// The game builds these names from the machine's; one that is misspelt in the content would be silence.
TEST(ShippedSounds, EachMachineHasItsMusicReelsAndWins) {
    Engine::RunSettings settings;
    settings.headless = true;
    settings.data = testing::TempDir() + "shipped-sounds";
    Engine::TheApplication().Open(settings);
    const auto remote = Engine::TheApplication().ContentFolder() / "remote";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(remote))
        if (const std::string id = entry.path().filename(); entry.is_regular_file() && id != "manifest.json")
            Mount(std::make_shared<Engine::ResourceBundle>(id, entry.path()));

    AudioManager& audio = *AudioManager::Instance();
    int machines = 0;
    for (const Engine::ResourceFile* file : Engine::Resources::All("data")) {
        if (!file->name.starts_with("AES_") || file->name.starts_with("AES_0_")) continue;
        const std::string machine = file->name.substr(4);
        ++machines;
        audio.LoadAudioEventSet(Engine::Content::FindData<AudioEventSet>(file->name), true);
        std::vector<std::pair<const char*, const char*>> sounds{{"spin_button", ""},
                                                                {"tkrn_mx_stingers", "a"},
                                                                {"tkrn_mx_stingers", "b"},
                                                                {"tkrn_mx_stingers", "c"}};
        // Where symbols fall, no reel stops and cascades win the free spins.
        if (audio.AudioEventIdExists(AudioManager::GetThemedEventName("spin_Bounce", machine, "")))
            sounds.insert(sounds.end(), {{"spin_Bounce", ""}, {"casc_counter", "item_up_01"}});
        else
            sounds.insert(sounds.end(), {{"reel_stop", ""},
                                         {"anticipation_reel", ""},
                                         {"bonus_scatter", "01_symbol_01"},
                                         {"bonus_scatter", "01_symbol_02"},
                                         {"bonus_scatter", "01_symbol_03"}});
        for (const auto& [prefix, suffix] : sounds) {
            const Engine::SoundSource* sound = audio.TriggerThemedOneShot(prefix, machine, suffix);
            EXPECT_TRUE(sound && sound->IsPlaying()) << machine << ' ' << prefix << ' ' << suffix;
        }
        for (const auto& [prefix, suffix] :
             {std::pair{"intro", ""}, {"Music", ""}, {"Music", "Base"}, {"Music", "Scatter"}}) {
            EXPECT_TRUE(audio.TriggerThemedMusic(prefix, machine, suffix))
                << machine << ' ' << prefix << suffix;
            EXPECT_TRUE(audio.IsMusicPlaying()) << machine << ' ' << prefix << suffix;
            audio.MusicStop();
        }
        audio.StopAllAudio();
    }
    EXPECT_GE(machines, 2);
    Engine::TheApplication().Close();
}

}  // namespace
}  // namespace Slots
