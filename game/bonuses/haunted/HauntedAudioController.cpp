/*
 * Ties the sounds and music of the bonus to the events of its dialogs and columns.
 * RegisterCallbacks needs the view of the bonus to exist; from then on the events drive
 * everything, and the index of the picked column decides which voice is heard.
 */
#include "game/bonuses/haunted/HauntedAudioController.h"

#include "game/audio/AudioManager.h"
#include "game/bonuses/haunted/HauntedBonus.h"
#include "game/bonuses/haunted/HauntedBonusView.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/SlotGame.h"

namespace Slots {

HauntedAudioController::HauntedAudioController(SlotGame& slotGame, HauntedBonus& bonus)
    : _slotGame(slotGame), _bonus(bonus), _machineName(slotGame.MachineName()) {}

void HauntedAudioController::RegisterCallbacks() {
    _bonus.ConvertedSymbolsToWild.Add(this, [this] { Play("08_wild_reel_change"); });

    HauntedBonusBeginDialog& choices = _bonus.View().BeginDialog();
    choices.StartShowing.Add(this, [this] { Play("02_intro"); });
    choices.Showing.Add(this, [this] { PlayMusic("Bonus"); });
    choices.ChoiceColumnSelected.Add(this, [this](int index) {
        // Stored before Speak starts, since the index becomes part of the name of the voice.
        _selectedIndex = index;
        Play("03_button_select");
        _slotGame.StartRoutine(Speak("03_VO_char0"));
    });
    for (const auto& column : choices.ChoiceColumns()) {
        // The selection is tested when the event fires, because nothing is picked yet at
        // registration. The inner lambda holds its own copy of the column reference, as it
        // outlives the loop.
        const auto ifSelected = [&](const char* suffix) {
            return [this, column, suffix] {
                if (column->IsSelected) Play(suffix);
            };
        };
        column->AwardPanel().AwardedSpin.Add(this, ifSelected("04_freespin"));
        column->AwardPanel().AwardedWildSymbol.Add(this, ifSelected("05_wild_symbol"));
        column->AwardPanel().RevealedWildSymbol.Add(this, ifSelected("06_wild_reveal"));
    }

    ResultsDialog& results = _bonus.View().FreeSpinsBeginDialog();
    results.StartShowing.Add(this, [this] { Play("07_congrats_screen"); });
    results.Showing.Add(this, [this] { _slotGame.StartRoutine(Speak("07_VO_char0")); });
    results.StartHiding.Add(this, [this] {
        Play("07_start_button");
        AudioManager::Instance()->MusicStop();
        PlayMusic("Scatter");
    });
}

void HauntedAudioController::CleanUp() const {
    // These are the suffixes that the columns play in RegisterCallbacks; the two lists must stay
    // in step.
    for (const char* suffix : {"04_freespin", "05_wild_symbol", "06_wild_reveal"})
        AudioManager::Instance()->ResetAudioEventSequence(
            AudioManager::GetThemedEventName(HauntedBonusPrefix, _machineName, suffix));
}

void HauntedAudioController::Play(const std::string& suffix) const {
    AudioManager::Instance()->TriggerThemedOneShot(HauntedBonusPrefix, _machineName, suffix);
}
void HauntedAudioController::PlayMusic(const char* suffix) const {
    AudioManager::Instance()->TriggerThemedMusic(MusicPrefix, _machineName, suffix);
}

// The suffix is taken by value because the routine outlives the caller's text. With index 2,
// "03_VO_char0" becomes "03_VO_char02".
Engine::Routine HauntedAudioController::Speak(std::string suffix) {
    co_await Engine::Seconds(0.3);
    Play(suffix + std::to_string(_selectedIndex));
}

}  // namespace Slots
