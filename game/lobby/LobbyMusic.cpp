/*
 * Starts the lobby's music, and fades it out when the component is disabled.
 */
#include "game/lobby/LobbyMusic.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots {

DESCRIBED(LobbyMusic, Engine::Component);

static constexpr const char* kLobbyMusic = "Music_Lobby_event";

void LobbyMusic::Begin() {
    AudioManager& audio = *AudioManager::Instance();
    // Begin can run twice, on the way to the lobby and on arrival. The second call must not fade
    // out the track that the first one has begun.
    if (!audio.IsMusicPlaying(kLobbyMusic)) audio.FadeMusicOut();
    audio.TriggerMusic(kLobbyMusic);
}

void LobbyMusic::OnDisabled() {
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->FadeMusicOut(0, {}, kLobbyMusic);
}

}  // namespace Slots
