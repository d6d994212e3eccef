#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The lobby's music, which plays as long as the player is in the lobby.
class LobbyMusic : public Engine::Component {
public:
    // Already called on the way to the lobby, because its scenes take a moment to load. All other music fades
    // out.
    static void Begin();

    void OnDisabled() override;

private:
    void Play() { Begin(); }

    AUTHORED(LobbyMusic, Play)
};

}  // namespace Slots
