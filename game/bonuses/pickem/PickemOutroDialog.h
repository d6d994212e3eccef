#pragma once

#include <memory>
#include <string>

#include "game/bonuses/pickem/BonusTotalDialog.h"

namespace Slots {

class AudioEvent;

// Shows the total of a pick'em, and on some boards also how many picks have won it.
class PickemOutroDialog : public BonusTotalDialog {
public:
    using BonusTotalDialog::Show;
    void Show(std::int32_t argPickedCount, std::uint64_t argValue, std::function<void()> _finished);

private:
    void BeginHiding() override;

    std::shared_ptr<AudioEvent> _onPressCloseAudioEvent, _onDialogShowAudioEvent;
    Engine::OptionalRef<Engine::Label> _descriptionText;
    std::string _defaultDescriptionString = "From {0} Picks";
    AUTHORED(PickemOutroDialog, _onPressCloseAudioEvent, _onDialogShowAudioEvent, _descriptionText,
             _defaultDescriptionString)
};

}  // namespace Slots
