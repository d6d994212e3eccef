#pragma once

#include "engine/object/Routine.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

// Runs first in the first scene. Where the law demands it, players are asked for their consent to the use of
// their data. Then the loading scene opens.
class PreLoadingController : public Engine::Component {
public:
    void OnStarted() override;

private:
    void TellThatNothingWorks();
    Engine::Routine AskForConsent();
    void DidDismissOverlay(Overlay& overlay, Overlay::OverlayResultButtonType buttonType);
    static void LoadNextScene();

    PushedProtocol _protocol;
};

}  // namespace Slots
