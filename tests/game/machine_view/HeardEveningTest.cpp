/*
 * Records the sound output and judges it afterwards from two sources: the samples, and a text file
 * that labels each clip with its start and end. The order is Record, play, Listen, then the
 * checks, because Listen loads the samples and labels that they read. NoteMusic collects clip
 * names from the audio events loaded at that moment, so it has to run in each scene whose music
 * shall count for the gap and overlap checks. Some tests skip the recording and ask the audio
 * manager directly what is playing.
 */
#include <gmock/gmock.h>
#include <sndfile.h>

#include <fstream>

#include "engine/audio/SoundOutput.h"
#include "engine/object/Clock.h"
#include "game/audio/AudioManager.h"
#include "game/effects/TimeScaleSwitcher.h"
#include "game/machine_view/GameViewBonuses.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

struct Heard {
    double from = 0, to = 0;
    std::string clip;
};

// Records everything that the game plays, and measures what the player hears.
class HeardEveningTest : public MachineGameTest {
protected:
    // Converts between seconds and positions in the samples, so it has to equal the rate of the
    // recorded file.
    static constexpr int kRate = 44100;

    void Record() {
        Engine::TheSoundOutput().Record(_file);
        _begun = Engine::Time().real;
    }
    double Now() const { return Engine::Time().real - _begun; }  // position in the recording, in seconds

    // Ends the recording before opening the file, so that the file is complete. It replaces the
    // results of an earlier recording, which lets a test record repeatedly in a loop.
    void Listen() {
        Engine::TheSoundOutput().EndRecording();
        SF_INFO info{};
        SNDFILE* const file = sf_open(_file.c_str(), SFM_READ, &info);
        // Two values per frame, for left and right. The read call below counts frames, not single
        // values.
        _samples.resize(std::size_t(info.frames) * 2);
        sf_readf_float(file, _samples.data(), info.frames);
        sf_close(file);

        _heard.clear();
        std::ifstream labels(std::filesystem::path(_file).replace_extension(".txt"));
        // Reading splits at white space, so a clip's name must not contain any. The loop ends at
        // the first entry that does not fit.
        for (Heard heard; labels >> heard.from >> heard.to >> heard.clip;) _heard.push_back(heard);
        // The searches for pairs rely on this order: they stop at the first clip that starts too
        // late to overlap.
        std::ranges::sort(_heard, {}, &Heard::from);
    }

    // Finds clicks: single jumps between smooth stretches, caused by a sound that was cut off or that began
    // in the middle of a wave. The third difference of the samples removes nearly everything else.
    std::vector<std::string> Cuts(float least) const {
        // A jump shows in several neighbouring differences, so the nearest samples are left out of
        // the comparison. The surroundings reach about 2 ms to either side.
        constexpr std::size_t kNear = 4, kAround = 96;
        std::vector<std::string> cuts;
        for (const std::size_t side : {0, 1}) {
            std::vector<float> rough(_samples.size() / 2);
            const auto at = [&](std::size_t i) { return _samples[2 * i + side]; };
            // A step of height h gives h, 2h and h in three successive samples, then nothing. A
            // step of 0.05 thus peaks at 0.1, while a smooth wave stays close to zero.
            for (std::size_t i = 3; i < rough.size(); ++i)
                rough[i] = std::abs(at(i) - 3 * at(i - 1) + 3 * at(i - 2) - at(i - 3));
            for (std::size_t i = kAround; i + kAround < rough.size(); ++i) {
                if (rough[i] < least) continue;
                const auto here = rough.begin() + std::ptrdiff_t(i);
                const float around = std::max(*std::max_element(here - kAround, here - kNear),
                                              *std::max_element(here + kNear, here + kAround));
                // A jump has to stand out from its surroundings, or rough sounds such as noise
                // would count. A value of 0.1 is reported next to 0.02, but not next to 0.03.
                if (rough[i] < 4 * around) continue;
                cuts.push_back(std::to_string(double(i) / kRate) + " s: " + std::to_string(rough[i]));
                // Skips a tenth of a second, so that one click is not reported several times for
                // the same side.
                i += kRate / 10;
            }
        }
        return cuts;
    }

    // Finds clips that start again within this time (in seconds) while they are still playing.
    std::vector<std::string> Doubled(double within = 1000) const {
        // A clip that plays from 2 s to 5 s and starts again at 4 s is reported with the default,
        // which is in effect no limit, but not with a limit of 0.04. A new start at 5 s is not
        // reported, since the first has ended.
        std::vector<std::string> doubled;
        for (std::size_t i = 0; i < _heard.size(); ++i)
            for (std::size_t j = i + 1; j < _heard.size() && _heard[j].from < _heard[i].to; ++j)
                if (_heard[j].clip == _heard[i].clip && _heard[j].from < _heard[i].from + within)
                    doubled.push_back(_heard[j].clip + " at " + std::to_string(_heard[j].from));
        return doubled;
    }

    // Collects the clips that are music, or that replace it for a moment.
    void NoteMusic() {
        for (const auto& event : AudioManager::Instance()->AllLoadedAudioEvents()) {
            // Just looping music goes into the narrower set. Stingers may overlap a piece, so
            // PiecesAtOnce must not see them.
            if (event->style == eAudioEventId::MusicLoop && event->loops && event->audioClip)
                _pieces.insert(event->audioClip->Name());
            // Sounds that duck the music belong here too; otherwise LongestGap could take the time
            // they fill for silence.
            const bool isMusic = event->style == eAudioEventId::MusicLoop ||
                                 event->style == eAudioEventId::Stinger || event->bDuckAudio;
            if (!isMusic) continue;
            if (event->audioClip) _music.insert(event->audioClip->Name());
            for (const auto& clip : event->audioClips) _music.insert(clip->Name());
        }
    }

    // The longest time without any of these clips, in seconds.
    double LongestGap() const {
        // `covered` is the latest end so far, so a short clip inside a longer one does not move it
        // back. Clips at 0–5, 2–3 and 5.2–9 s give a gap of 0.2 s. Time before the first music and
        // after the last is not counted.
        double longest = 0, covered = 0;
        for (const Heard& heard : _heard) {
            if (!_music.contains(heard.clip)) continue;
            if (covered > 0) longest = std::max(longest, heard.from - covered);
            covered = std::max(covered, heard.to);
        }
        return longest;
    }

    // Finds two pieces of music that play together for longer than a cross-fade takes.
    std::vector<std::string> PiecesAtOnce() const {
        // The overlap runs from the later start to the earlier end. Pieces at 0–10 and 8–20 s
        // share 2 s and are reported; with a start at 9 s they share 1 s and are not.
        constexpr double kFade = 1.5;
        std::vector<std::string> both;
        for (std::size_t i = 0; i < _heard.size(); ++i)
            for (std::size_t j = i + 1; j < _heard.size() && _heard[j].from < _heard[i].to; ++j)
                if (_pieces.contains(_heard[i].clip) && _pieces.contains(_heard[j].clip) &&
                    std::min(_heard[i].to, _heard[j].to) - _heard[j].from > kFade)
                    both.push_back(_heard[i].clip + " and " + _heard[j].clip + " at " +
                                   std::to_string(_heard[j].from));
        return both;
    }

    // Finds fanfares that sound together for longer than one takes to give way.
    std::vector<std::string> FanfaresAtOnce() const {
        // Added to the later start in the loop's condition: if a fanfare ends at 4 s, one that
        // starts at 3 s is reported, one at 3.5 s is not.
        constexpr double kGivesWay = 0.6;
        std::vector<std::string> both;
        // Fanfares are recognised by their clips' names alone, so a new one has to follow one of
        // these patterns to be checked.
        const auto isFanfare = [](const Heard& heard) {
            return heard.clip.ends_with("_win") || heard.clip.starts_with("win_") ||
                   heard.clip.starts_with("jackpot_");
        };
        for (std::size_t i = 0; i < _heard.size(); ++i)
            for (std::size_t j = i + 1; j < _heard.size() && _heard[j].from + kGivesWay < _heard[i].to; ++j)
                if (isFanfare(_heard[i]) && isFanfare(_heard[j]))
                    both.push_back(_heard[i].clip + " and " + _heard[j].clip);
        return both;
    }

    // Gives the mean power of the loudest window in decibels. A range too short to hold a window
    // yields the same -120 as silence.
    double LoudestMoment(double from, double to) const {
        // 35280 values, which are 0.4 s of both sides. The window advances by an eighth of that,
        // 0.05 s, so neighbouring windows overlap and a short peak is not split between two of
        // them.
        constexpr std::size_t kMoment = kRate * 2 * 4 / 10;
        double loudest = 0;
        for (auto i = std::size_t(from * kRate) * 2;
             i + kMoment < std::min(_samples.size(), std::size_t(to * kRate) * 2); i += kMoment / 8) {
            double sum = 0;
            for (std::size_t j = i; j < i + kMoment; ++j) sum += double(_samples[j]) * double(_samples[j]);
            loudest = std::max(loudest, sum / kMoment);
        }
        // The small addend keeps the logarithm finite for complete silence.
        return 10 * std::log10(loudest + 1e-12);
    }

    const std::string _file = settings.data / "evening.wav";
    double _begun = 0;
    std::vector<float> _samples;  // left and right alternate
    std::vector<Heard> _heard;
    std::set<std::string> _music, _pieces;  // names of clips; `_pieces` are those that repeat
};

TEST_F(HeardEveningTest, HasMusicAllTheTimeNoClicksAndNothingTwice) {
    constexpr const char *kMachine = "HarbourLights", *kSmall = "tkrn_mx_stingers_HarbourLights_a_event",
                         *kBig = "01_BigWin_a_intro_event";
    AudioManager& audio = *AudioManager::Instance();
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Record();
    Seconds(3);

    // Called in the lobby and again in the machine, because the recording spans both and the music
    // of either must count as music.
    NoteMusic();
    Enter(kMachine);
    NoteMusic();
    Seconds(12);

    std::map<std::string, std::pair<double, double>> wins;
    // With a jingle, also notes when it starts and ends in the recording, so that the loudness of
    // the wins can be compared later.
    const auto spin = [&](const char* outcome, const std::string& jingle = {}) {
        Start(outcome);
        if (!jingle.empty()) {
            WaitUntil([&] { return audio.IsOneShotPlaying(jingle); }, jingle);
            wins[outcome].first = Now();
            WaitUntil([&] { return !audio.IsOneShotPlaying(jingle); }, "its end");
            wins[outcome].second = Now();
        }
        WaitUntilIdle();
        Seconds(4);
    };
    spin("Loss");
    spin("Win", kSmall);
    spin("BigWin", kBig);
    spin("FreeSpins");
    spin("Loss");
    View().LeaveView(true);
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Seconds(3);
    Listen();

    EXPECT_THAT(Cuts(0.04f), testing::IsEmpty());
    EXPECT_THAT(Doubled(), testing::IsEmpty());
    EXPECT_LT(LongestGap(), 0.3);
    // The small win has to be more than 2 dB quieter than the big one.
    EXPECT_LT(LoudestMoment(wins["Win"].first, wins["Win"].second) + 2,
              LoudestMoment(wins["BigWin"].first, wins["BigWin"].second));
}

// In these outcomes, many symbols act at the same moment, and several displays follow a win before the spin
// is over.
TEST_F(HeardEveningTest, HearsEachMomentOnceAndOnePieceOfMusicAtATime) {
    for (const auto& [machine, outcome] : {std::pair("PearlDivers", "Pearl"),
                                           {"CargoHoist", "RideStays"},
                                           {"CargoHoist", "FreeRide"},
                                           {"LimpetRock", "SixLimpets"},
                                           {"CoralCrown", "BloomAfterAll"},
                                           {"CompassRose", "Wheel"},
                                           {"WinterFleet", "FlameWithFreeSpins"}}) {
        SCOPED_TRACE(std::string(machine) + " " + outcome);
        Enter(machine);
        NoteMusic();
        Seconds(6);
        Record();
        Play(outcome);
        Seconds(2);
        Listen();
        // Symbols may repeat a sound later on; here just starts within 40 ms of each other count
        // as the same moment heard twice.
        EXPECT_THAT(Doubled(0.04), testing::IsEmpty());
        EXPECT_THAT(PiecesAtOnce(), testing::IsEmpty());
        EXPECT_LT(LongestGap(), 2);
        View().LeaveView(true);
    }
}

TEST_F(HeardEveningTest, HearsOneFanfareAtATime) {
    for (const auto& [machine, outcome] : {std::pair("GoldenGalleon", "Minor"),
                                           {"GoldenGalleon", "Grand"},
                                           {"BottlePost", "Major"},
                                           {"FishMarket", "BigWin"}}) {
        SCOPED_TRACE(std::string(machine) + " " + outcome);
        Enter(machine);
        Seconds(6);  // the last machine's fanfare ends
        Record();
        Play(outcome);
        Listen();
        EXPECT_THAT(FanfaresAtOnce(), testing::IsEmpty());
        View().LeaveView(true);
    }
}

// The signs with a bonus's sum and with a jackpot stay until the player collects.
TEST_F(HeardEveningTest, ASignThatStaysHasMusicAndNoRattle) {
    for (const auto& [machine, outcome, sign] : {std::tuple("BottlePost", "Major", "JackpotAnimationOverlay"),
                                                 {"GoldenGalleon", "Major", "JackpotChest"}}) {
        SCOPED_TRACE(machine);
        Enter(machine);
        Start(outcome);
        // The names are plain character pointers, so one side becomes a string to compare the text
        // and not the addresses.
        if (sign == std::string("JackpotChest")) Press("SpinHelmButton");
        WaitForObject(sign);
        Seconds(5.5f);
        // The second look, 5.5 s later, proves that the sign is still waiting when the sound is
        // checked.
        WaitForObject(sign);
        EXPECT_EQ(AudioManager::Instance()->PlayingMusic().size(), 1u);
        EXPECT_THAT(AudioManager::Instance()->PlayingLoops(), testing::IsEmpty());
        WaitUntilIdle();
        View().LeaveView(true);
    }
}

// Its coins fall for longer than its jingle lasts, and ever more quietly.
TEST_F(HeardEveningTest, TheMusicComesBackWhileCoinsFallOnASign) {
    Enter("CompassRose");
    Start("Wheel");
    Seconds(9);
    Press("SpinButton");  // turns the compass
    WaitForObject("CompassPrize");
    Record();
    Seconds(8);
    WaitForObject("CompassPrize");
    Listen();
    // The half-second ranges overlap and cover the recording up to 7.25 s, so the level may not
    // drop below -40 dB for long anywhere in between.
    for (double at = 0; at < 7; at += 0.25) EXPECT_GT(LoudestMoment(at, at + 0.5), -40) << at;
    WaitUntilIdle();
}

TEST_F(HeardEveningTest, MusicThatIsSwitchedOnAgainIsThePieceOfTheMoment) {
    AudioManager& audio = *AudioManager::Instance();
    constexpr const char *kFlames = "Music_WinterFleet_Flame_event", *kSpins = "Music_WinterFleet_event";
    Enter("WinterFleet");
    Start("Flame");
    WaitUntil([&] { return audio.IsMusicPlaying(kFlames); }, "the flames");
    audio.SetMusicEnabled(false);
    Seconds(1);
    audio.SetMusicEnabled(true);
    Seconds(1.5f);
    EXPECT_THAT(audio.PlayingMusic(), testing::ElementsAre(kFlames));

    // This time the flames end while the music is off. Switching it on must start what fits the
    // present state, not the piece that was stopped.
    audio.SetMusicEnabled(false);
    WaitUntilIdle();
    Start("Loss");
    Seconds(1.5f);
    audio.SetMusicEnabled(true);
    EXPECT_TRUE(audio.IsMusicPlaying(kSpins));
    WaitUntilIdle();
}

TEST_F(HeardEveningTest, HasMusicAtEverySpeed) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // Normal speed comes last, so the loop does not leave the doubled speed behind.
    for (const float speed : {2.f, 1.f}) {
        TimeScaleSwitcher::SetCachedTimeScale(speed);
        Record();
        Enter("HarbourLights");
        NoteMusic();
        Seconds(6);
        for (const char* outcome : {"Loss", "Win", "Loss"}) {
            Play(outcome);
            Seconds(5);
        }
        View().LeaveView(true);
        Listen();
        EXPECT_LT(LongestGap(), 0.3) << speed;
    }
}

TEST_F(HeardEveningTest, MusicMakesNoWayForSoundsThatAreSwitchedOff) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // The wins' jingles are not heard now, so music that still paused for them would show up as a
    // gap.
    AudioManager::Instance()->SetSFXEnabled(false);
    Enter("HarbourLights");
    NoteMusic();
    Seconds(6);
    Record();
    for (const char* outcome : {"Win", "BigWin", "Loss"}) {
        Play(outcome);
        Seconds(5);
    }
    Listen();
    AudioManager::Instance()->SetSFXEnabled(true);
    EXPECT_LT(LongestGap(), 0.3);
}

TEST_F(HeardEveningTest, AWheelsLastSoundEndsAsItStopsAtEverySpeed) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    for (const float speed : {2.f, 1.f}) {
        TimeScaleSwitcher::SetCachedTimeScale(speed);
        Enter("WhalersTale");
        Record();
        Play("Wheels");
        View().LeaveView(true);
        Listen();
        int stops = 0, prizes = 0;
        for (const Heard& last : _heard) {
            if (last.clip != "tale_last_pawls") continue;
            ++stops;
            // Counts a stop if some clip starts within 0.05 s of its end: for an end at 12.30 s, a
            // start at 12.33 s counts and one at 12.40 s does not.
            prizes += std::ranges::any_of(
                _heard, [&](const Heard& prize) { return std::abs(prize.from - last.to) < 0.05; });
        }
        EXPECT_GT(stops, 2);
        EXPECT_EQ(prizes, stops - 1) << speed;  // the wedge that ends the bonus has no sound
    }
}

TEST_F(HeardEveningTest, HasMusicForAsLongAsThePlayerPicks) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    for (const auto& [machine, outcome] : {std::pair("BottlePost", "FreeSpins"),
                                           {"BottlePost", "Pickem"},
                                           {"BeaconRock", "Pickem"},
                                           {"CustomsHouse", "Gimme"},
                                           {"CustomsHouse", "FreeSpins"},
                                           {"SirensSong", "Pickem"},
                                           {"WinterFleet", "Fleet"}}) {
        SCOPED_TRACE(std::string(machine) + " " + outcome);
        Enter(machine);
        Start(outcome);
        // Looks after 10 s and again after 20 s without making a choice, so music that plays once
        // and runs out would be noticed. The open bonus confirms that the game is still waiting
        // for the player.
        for (int look = 0; look < 2; ++look) {
            Seconds(10);
            EXPECT_TRUE(View().Bonuses()->HasBonus());
            EXPECT_TRUE(AudioManager::Instance()->IsMusicPlaying(
                AudioManager::GetThemedEventName("Music", machine, "Scatter")));
        }
        WaitUntilIdle();
        View().LeaveView(true);
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
}

}  // namespace
}  // namespace Slots
