#include "game/machine_view/GameViewAudio.h"

#include <map>

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGameGroup.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/anticipation/AnticipationConfig.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/state/GameState.h"
#include "game/state/machines/GSAutoSpinConfig.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/SlotsUtils.h"

// The names of themed events contain the machine's name; if a machine has no event of that name, nothing is
// played. A machine can also replace a shared event by one with its own name at the end, such as
// "scatter_pay_rewards_event_CompassRose".
namespace Slots {

using Engine::Component;
DESCRIBED(GameViewAudio, Component);

namespace {

using enum SlotGameEventType;

AudioManager& Audio() { return *AudioManager::Instance(); }
const std::string& Theme() { return TheGameState().GetCurrentTheme(); }

// The machine's music: "Music_PearlDivers_event" while the reels spin, "..._Base_event" between spins, and
// "..._Scatter_event" during bonuses.
std::string MusicId(std::string_view suffix) {
    return AudioManager::GetThemedEventName("Music", Theme(), suffix);
}

// How long a sound that begins now is heard, in game time. Music rises beneath its echo.
float HeardSeconds(const Engine::SoundSource* sound) {
    return sound && sound->Clip() ? sound->Clip()->HeardLength() * Engine::Time().scale : 0;
}

void PlayThemed(std::string_view prefix, std::string_view suffix) {
    Audio().TriggerThemedOneShot(prefix, Theme(), suffix);
}

}  // namespace

void GameViewAudio::Follow(SlotGame& machine) {
    const auto* group = Engine::TheWorld().FindComponent<SlotGameGroup>();
    for (const SlotGame* game : group ? group->SlotGames() : std::vector{Engine::Ref(&machine)})
        if (game && game->ReelManager())
            game->ReelManager()->ReelBounce.Add(this, &GameViewAudio::ReelBounced);
    machine.TriggeredEvent.Add(this, &GameViewAudio::TriggeredSlotGameEvent);
    if (const auto& anticipation = machine.AnticipationManager())
        anticipation->SubscribeReelAnticipating(this, &GameViewAudio::ReelAnticipating);
}

// ---- Music ----

// The lobby's music fades out on the way into the machine. Short sounds from the lobby play to their end.
void GameViewAudio::InitializeGameAudioController() {
    _isHeard = true;
    Audio().StopAudioLoops();
    if (!Audio().IsMusicFading()) Audio().FadeMusicOut();
    _intro = StartRoutine(PlayEnterMachineAudio());
}

// The intro waits until the machine's loading picture is gone.
Engine::Routine GameViewAudio::PlayEnterMachineAudio() {
    while (TheGameState().LoadingPicture) co_await Engine::NextFrame();
    const auto* intro = Audio().TriggerThemedMusic("intro", Theme(), "");
    if (intro) co_await WaitForIntroAudio(HeardSeconds(&intro->audioSource) - intro->musicFadeDuration);
}

// It fades out in its last moments, and the music between spins fades in.
Engine::Routine GameViewAudio::WaitForIntroAudio(float seconds) {
    co_await Engine::Seconds(seconds);
    Audio().FadeMusicOut(0, {}, AudioManager::GetThemedEventName("intro", Theme(), ""));
    Audio().FadeMusicIn(MusicId("Base"));
}

// Music that was paused continues from there. All other music fades out; the music of spins is only paused,
// so that it can continue later.
void GameViewAudio::StartThemeMusic(std::string_view musicIdSuffix) {
    _intro.Stop();
    Audio().TriggerThemedMusic("Music", Theme(), musicIdSuffix);
    for (const std::string& heard : Audio().PlayingMusic())
        if (heard != MusicId(musicIdSuffix)) Audio().FadeMusicOut(0, {}, heard, heard == MusicId(""));
}

// Signs that stay until the player answers outlast their jingles, and the music of their bonus has ended. The
// music between spins fills such silences until another piece begins.
void GameViewAudio::OnFrame() {
    constexpr float kSilence = 0.25f;  // in seconds; shorter ones belong to the sounds around them
    AudioManager& audio = Audio();
    const bool isSilent = _isHeard && !_intro && !audio.IsMusicPlaying() && !audio.AreSoundsHeard();
    _silence = isSilent ? _silence + Engine::Time().realDelta : 0;
    if (!_filling.empty()) return GiveWay();
    if (_silence < kSilence) return;
    _filling = MusicId("Base");
    audio.FadeMusicIn(_filling);
}

void GameViewAudio::GiveWay() {
    if (Audio().IsOnlyMusic(_filling)) return;
    const std::string calm = std::exchange(_filling, {});
    if (!Audio().IsMusicFading()) Audio().FadeMusicOut(0, {}, calm);
}

void GameViewAudio::EndMusic() {
    _isHeard = false;
    _intro.Stop();
    Audio().FadeMusicOut();
}

// The music between spins may play already, beneath the sign with the bonus's sum.
void GameViewAudio::EndBonusMusic() {
    if (!Audio().IsMusicPlaying(MusicId("Base"))) Audio().FadeMusicOut();
}

void GameViewAudio::PauseThemeMusic() {
    if (View().Bonuses()->bonusSequence != BonusSequence::Evaluating) Audio().PauseMusicForSounds();
}

// The next spin continues the music from where it has faded out. If the music has already stopped, the next
// piece starts without a delay.
void GameViewAudio::FadeThemeMusic() {
    const bool isHeard = Audio().IsMusicPlaying(MusicId(""));
    if (!isHeard && Audio().IsMusicPlaying(MusicId("Base"))) return;
    const float delay = isHeard ? DelayMusicFade * Engine::Time().scale : 0;
    Audio().FadeMusicOut(delay, {}, MusicId(""), true);
    Audio().FadeMusicIn(MusicId("Base"), delay);
}

// ---- The spin ----

// The music returns after the jingle, even if the spin is not over yet. A bonus has its own music.
void GameViewAudio::PlayStingerSound(StringerType type, bool pauseMusic) {
    const auto* const jingle = SlotsUtils::PlayStingerSound(type);
    if (!pauseMusic) return;
    PauseThemeMusic();
    if (!Audio().IsMusicPlaying() && !View().Bonuses()->HasBonus()) ReturnMusicAfter(jingle);
}

void GameViewAudio::ReturnMusicAfter(const Engine::SoundSource* jingle) {
    Audio().FadeMusicIn(MusicId(TheGameState().IsAutoSpinMode ? "" : "Base"), HeardSeconds(jingle));
}

// The sequence of the reels' sounds starts from the beginning, and the jingle of the last win fades out.
void GameViewAudio::StartSpinAudio() {
    PlayThemed("reel_stop", "RESET");
    Audio().FadeActiveAudioStyle(1, eAudioEventId::Stinger, {}, true);
    AutoSpinAudioEventOnFirstSpin();
    StartThemeMusic();
}

void GameViewAudio::AutoSpinAudioEventOnFirstSpin() {
    if (TheGameState().IsAutoSpinMode && TheGameState().AutoSpinNumber > 0) return;
    const auto& sounds = SlotsEngineGetCurrentGame()->Config()->SlotGameAudioConfig();
    if (!sounds)
        PlayThemed("spin_button", "");
    else
        Audio().Trigger(SlotsEngineCurrentGameIsBettingMax() ? sounds->SpinMaxBetAudioEvent()
                                                             : sounds->SpinAudioEvent());
}

void GameViewAudio::ReelBounced(IReel* reel) {
    const auto* autoSpin = TheGameState().IsAutoSpinMode ? TheGameState().AutoSpinConfig() : nullptr;
    const auto last = std::uint32_t(SlotsEngineGetCurrentGame()->ReelManager()->ReelCount()) - 1;
    if (autoSpin && autoSpin->enableAutoSpinStops && reel->Index() != last) return;
    PlayThemed("reel_stop", "");
}

void GameViewAudio::ReelAnticipating(const AnticipationState& anticipationState) {
    if (anticipationState.IsAudioOverriden) return;
    const char* const sound = anticipationState.ConfigData->SymbolReelStripName() == "EMBER RUN"
                                  ? "emberrun_extended_reel_event"
                                  : "regular_extended_reel_event";
    Audio().StopSound(sound);  // the sound of the previous reel
    Audio().TriggerOneShot(sound);
}

// ---- Sounds for the machine's events ----

namespace {

// A sound of an event; several are played in the order of the list. `{0}` stands for the event's number or
// text.
struct Sound {
    enum Kind { kThemed, kOneShot, kLoop, kStop, kMusic, kStopScatterMusic } kind;
    const char* id = "";  // for themed sounds, only the beginning of the name
    const char* suffix = "";
};
constexpr const char *kPick = "pick_em", *kScatter = "bonus_scatter";
constexpr Sound kCoinLoop{Sound::kLoop, "scatter_pay_coin_loop_event"};
constexpr Sound kScatterMusic{Sound::kMusic, "Music", "Scatter"};

const std::map<SlotGameEventType, std::vector<Sound>> kSounds{
    {PickemGameTriggered,
     {{Sound::kThemed, kPick, "lets_go_button"}, {Sound::kThemed, kPick, "pick_prizes_RESET"}}},
    {WinningPickemOptionSelected, {{Sound::kThemed, kPick, "pick_prizes"}}},
    {LosingPickemOptionSelected, {{Sound::kThemed, kPick, "trap_snap"}}},
    {PickemLostTriggered, {{Sound::kThemed, kPick, "treasure_ending_sequence"}}},
    {PickemFinishedDialogShown, {kCoinLoop}},
    {FreeSpinPickReset, {{Sound::kThemed, "bonus_spins", "scatter_00reset"}}},
    {FreeSpinPickChosen, {{Sound::kThemed, "bonus_spins", "scatter_02choose"}}},
    {FreeSpinPickRevealed, {{Sound::kThemed, "bonus_spins", "scatter_01revealed"}}},
    {FreeSpinBeginDialogShow, {{Sound::kOneShot, "scatter_pay_notification_event"}}},
    {FreeSpinOutroShow,
     {{Sound::kStopScatterMusic}, {Sound::kOneShot, "scatter_pay_rewards_event"}, kCoinLoop}},
    {FreeSpinOutroHide,
     {{Sound::kStop, "scatter_pay_coin_loop_event"}, {Sound::kStop, "scatter_pay_coin_event"}}},
    {FreeSpinsOverlayClosed, {{Sound::kOneShot, "slots_shared_scatter_window_button_close_event"}}},
    {FreeSpinsIntroOverlayClosed, {{Sound::kThemed, "bet_select", "05_go_button"}}},
    {PickemGameClosed, {{Sound::kThemed, kPick, "close_button"}}},
    {ScatterSymbolLand, {{Sound::kThemed, kScatter, "01_symbol_0{0}"}}},
    {ScatterAllSymbolsLandShared, {{Sound::kOneShot, "slots_shared_scatter_bonus_win_alarm_event"}}},
    {ScatterAllSymbolsLandUnique, {{Sound::kThemed, kScatter, "02b_more_spins_unique"}}},
    {ScatterBonusStart, {{Sound::kThemed, kScatter, "02_intro"}}},
    {BonusFreeSpinsSpin, {kScatterMusic}},
    {BonusBeginDialogShow, {{Sound::kThemed, kScatter, "03_congrats_screen"}, kScatterMusic}},
    {BonusEndDialogShow, {{Sound::kThemed, kScatter, "08_celebration_window"}}},
    {BonusZandrelOverlayClosed, {{Sound::kThemed, kScatter, "04_button_start"}}},
    {BonusZandrelStart, {{Sound::kThemed, kScatter, "02_intro"}}},
    {BonusZandrelUnlockedMachine, {{Sound::kThemed, kScatter, "06_unlock_reel0{0}"}}},
    {BonusZandrelBackgroundMusicStart, {kScatterMusic}},
    {BonusZandrelMachineUnlockProgress, {{Sound::kThemed, kScatter, "05_progress_counter_0{0}"}}},
    {BonusZandrelReelStopped, {{Sound::kThemed, "reel_stop"}}},
    {BonusZandrelEndOverlayOpened, {{Sound::kThemed, kScatter, "08_celebration_window"}, kCoinLoop}},
    {ProgressiveJackpotOutroOverlayShow, {kCoinLoop}},
    {FreeSpinBonusRetrigger,
     {{Sound::kStopScatterMusic}, {Sound::kOneShot, "scatter_pay_notification_event"}}},
    {FreeSpinBonusIntroAnim, {{Sound::kThemed, kScatter, "02_stacks"}}},
    {SymbolTriggeredJackpotWinAll, {{Sound::kThemed, kScatter, "04_all3_jackpot04"}}},
    {SymbolTriggeredJackpotWinPic2, {{Sound::kThemed, kScatter, "05_pic2"}}},
    {SymbolTriggeredJackpotWinPic3, {{Sound::kThemed, kScatter, "05_pic3"}}},
    {SymbolTriggeredJackpotWinPic4, {{Sound::kThemed, kScatter, "05_pic4"}}},
    {SymbolTriggeredJackpotRefill, {{Sound::kThemed, kScatter, "05_jackpot_refill"}}},
    {SymbolTriggeredJackpotAwarded, {{Sound::kThemed, kScatter, "04_base_jackpot0{0}"}}}};

// For these events, a dialog may name a sound of its machine, which replaces the shared one.
constexpr SlotGameEventType kNameTheirSound[] = {FreeSpinBeginDialogShow, FreeSpinOutroShow,
                                                 FreeSpinsOverlayClosed};

// The sounds for the highest jackpot that a bet can win, beginning with the grand one.
constexpr const char* kJackpotSounds[] = {"jackpot_bet_change_qualify_03_grand_event",
                                          "jackpot_bet_change_qualify_02_major_event",
                                          "jackpot_bet_change_qualify_01_minor_event"};

std::string TextOf(const SlotGameEvent::Parameters& parameters) {
    return std::visit(
        [](const auto& value) -> std::string {
            using Value = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<Value, std::monostate>)
                return {};
            else
                return ToText(value);
        },
        parameters);
}

void Play(const Sound& sound, const std::string& parameter) {
    switch (sound.kind) {
        case Sound::kThemed: PlayThemed(sound.id, Format(sound.suffix, parameter)); break;
        case Sound::kOneShot: Audio().TriggerOneShot(sound.id, '_' + Theme()); break;
        case Sound::kLoop: Audio().TriggerLoopedSFX(sound.id); break;
        case Sound::kStop: Audio().StopSound(sound.id); break;
        case Sound::kMusic: Audio().TriggerThemedMusic(sound.id, Theme(), sound.suffix); break;
        case Sound::kStopScatterMusic: Audio().StopSound(MusicId("Scatter")); break;
    }
}

}  // namespace

void GameViewAudio::TriggeredSlotGameEvent(const SlotGameEvent& slotGameEvent) {
    const SlotGameEventType type = slotGameEvent.SlotGameEventType;
    std::string parameter = TextOf(slotGameEvent.Params);
    if (type == JackpotSelectedBetIndex) {
        const auto* tier = std::get_if<std::uint32_t>(&slotGameEvent.Params);
        if (tier && *tier < std::size(kJackpotSounds)) Audio().TriggerOneShot(kJackpotSounds[*tier]);
        return;
    }
    if (type == SymbolTriggeredJackpotAwarded)  // the machines have only three of these sounds
        if (const auto* count = std::get_if<std::int32_t>(&slotGameEvent.Params))
            parameter = ToText(std::min(*count, 3));

    const auto sounds = kSounds.find(type);
    if (sounds == kSounds.end()) return;
    const bool hasOwnSound = !parameter.empty() && std::ranges::count(kNameTheirSound, type);
    for (const Sound& sound : sounds->second) {
        const bool isReplaced = hasOwnSound && sound.kind == Sound::kOneShot;
        Play(isReplaced ? Sound{Sound::kThemed, kScatter, "{0}"} : sound, parameter);
    }
}

}  // namespace Slots
