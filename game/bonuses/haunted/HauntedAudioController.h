#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class HauntedBonus;
class SlotGame;

// The sounds of the haunted bonus. Of the columns only the picked one is heard, and its character speaks.
class HauntedAudioController : public Engine::Object {
public:
    static constexpr const char *HauntedBonusPrefix = "bonus_scatter", *MusicPrefix = "Music";

    HauntedAudioController(SlotGame& slotGame, HauntedBonus& bonus);
    void RegisterCallbacks();
    void CleanUp() const;  // its rising sounds begin from below again

private:
    void Play(const std::string& suffix) const;
    void PlayMusic(const char* suffix) const;
    Engine::Routine Speak(std::string suffix);

    SlotGame& _slotGame;
    HauntedBonus& _bonus;
    std::string _machineName;
    int _selectedIndex = 0;
};

}  // namespace Slots
