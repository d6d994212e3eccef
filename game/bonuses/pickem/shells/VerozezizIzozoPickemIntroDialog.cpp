/*
 * Adds two optional sounds to the intro dialog, one when it begins to show and one when it begins
 * to hide. Both hang on events of the base dialog, so the second sounds on hiding, whatever caused
 * it.
 */
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/PickemIntroDialog.h"

namespace Slots {

// Announces a pick'em with sounds of its own.
class VerozezizIzozoPickemIntroDialog : public PickemIntroDialog {
public:
    void Initialize(SlotGame* slotGame) override {
        PickemIntroDialog::Initialize(slotGame);
        // A listener is added only for an authored sound, so the sound must be set before
        // `Initialize` runs.
        if (_onShowAudioEvent)
            OnShowing.Add(this, [this] { AudioManager::Instance()->Trigger(_onShowAudioEvent); });
        if (_onButtonPressAudioEvent)
            OnHiding.Add(this, [this] { AudioManager::Instance()->Trigger(_onButtonPressAudioEvent); });
    }

private:
    std::shared_ptr<AudioEvent> _onShowAudioEvent, _onButtonPressAudioEvent;
    AUTHORED(VerozezizIzozoPickemIntroDialog, _onShowAudioEvent, _onButtonPressAudioEvent)
};
DESCRIBED(VerozezizIzozoPickemIntroDialog, PickemIntroDialog);

}  // namespace Slots
