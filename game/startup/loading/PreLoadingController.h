#pragma once

#include "engine/object/Routine.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

// The first thing that runs in the first scene: where the law wants it, players are asked what may be done
// with their data. Then the loading scene comes.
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
