#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class HauntedBonus;
class SlotGame;

// The sounds of the haunted bonus. Only the column that the player has picked is heard while it fills, and
// its character speaks.
class HauntedAudioController : public Engine::Object {
public:
    static constexpr const char *HauntedBonusPrefix = "bonus_scatter", *MusicPrefix = "Music";

    HauntedAudioController(SlotGame& slotGame, HauntedBonus& bonus);
    void RegisterCallbacks();
    void CleanUp() const;  // resets the sounds that rise with each tick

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
