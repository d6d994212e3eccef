#pragma once

#include <memory>
#include <string_view>

#include "engine/storage/Preferences.h"
#include "game/audio/AudioEvent.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Plays all sounds of the game, by the names of their events.
class AudioManager : public VexelSingleton<AudioManager> {
public:
    void Trigger(const std::shared_ptr<AudioEvent>& /*event*/) {}
    void TriggerOneShot(std::string_view /*id*/, float /*delay*/ = 0) {}
    void TriggerMusic(std::string_view /*id*/) {}

    void StopOneShots() {}
    void StopAudioLoops() {}
    void MusicStop() {}

    // ---- The player's settings ----

    bool GetMusicEnabled() const { return Engine::Preferences::GetInteger(s_MusicEnabled, 1); }
    bool GetSFXEnabled() const { return Engine::Preferences::GetInteger(s_SFXEnabled, 1); }
    void SetMusicEnabled(bool enabled) { Engine::Preferences::SetInteger(s_MusicEnabled, enabled); }
    void SetSFXEnabled(bool enabled) { Engine::Preferences::SetInteger(s_SFXEnabled, enabled); }

private:
    static constexpr std::string_view s_MusicEnabled = "AudioManager_MusicEnabled",
                                      s_SFXEnabled = "AudioManager_SFXEnabled";
};

}  // namespace Slots
