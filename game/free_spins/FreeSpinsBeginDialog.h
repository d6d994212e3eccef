#pragma once

#include <cstdint>
#include <optional>

#include "game/free_spins/FreeSpinsDialog.h"

namespace Slots {

// Tells the player how many free spins were won. They begin when the dialog is closed.
class FreeSpinsBeginDialog : public FreeSpinsDialog {
public:
    using FreeSpinsDialog::Show;
    void Show(std::optional<std::int32_t> freeSpins, float baseMultiplier, Callback finished,
              Callback onShowFinished, Callback onHideStarted);
    void Hide() override;

    Engine::Ref<UIAudioData> OnResultWindowDisplayAudioData() const;  // may be null
    void TriggerWindowShowAudio();                                    // called by animation clips

private:
    Callback _onDialogClosingStarted;
    Engine::OptionalRef<UIAudioData> _onResultWindowDisplayAudioData;

    AUTHORED(FreeSpinsBeginDialog, _onResultWindowDisplayAudioData, TriggerWindowShowAudio)
};

}  // namespace Slots
