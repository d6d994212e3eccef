#pragma once

#include <cstdint>
#include <optional>

#include "game/free_spins/FreeSpinsDialog.h"

namespace Slots {

// Says how many free spins the player has won. They begin when he has closed it.
class FreeSpinsBeginDialog : public FreeSpinsDialog {
public:
    using FreeSpinsDialog::Show;
    void Show(std::optional<std::int32_t> freeSpins, float baseMultiplier, Callback finished,
              Callback onShowFinished, Callback onHideStarted);
    void Hide() override;

    Engine::Ref<UIAudioData> OnResultWindowDisplayAudioData() const;  // or none
    void TriggerWindowShowAudio();                                    // for its animations

private:
    Callback _onDialogClosingStarted;
    Engine::OptionalRef<UIAudioData> _onResultWindowDisplayAudioData;

    AUTHORED(FreeSpinsBeginDialog, _onResultWindowDisplayAudioData, TriggerWindowShowAudio)
};

}  // namespace Slots
