/*
 * Adds the genie and the end of a sound to the dialog for the free spins total. Each override also
 * runs the base version: showing starts the genie's animation, hiding sends him away, and the end
 * of the hiding stops the coin loop.
 */
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/genie/GenieCharacterFeature.h"
#include "game/free_spins/FreeSpinsEndDialog.h"

namespace Slots {

// Shows the total of the free spins, while the genie congratulates the player.
class GenieFreeSpinsEndDialog : public FreeSpinsEndDialog {
public:
    using FreeSpinsEndDialog::Show;
    void Show(std::uint64_t value, Callback finished, Callback onHideStarted) override {
        FreeSpinsEndDialog::Show(value, std::move(finished), std::move(onHideStarted));
        GenieCharacterFeature::GenieCharacter()->PlayImmediateBonus();
    }
    void Hide() override {
        FreeSpinsEndDialog::Hide();
        // The genie may already be gone when the dialog hides, so he is checked first.
        if (const auto genie = GenieCharacterFeature::GenieCharacter()) genie->Hide();
    }

protected:
    void HidingFinished() override {
        AudioManager::Instance()->StopSound("scatter_pay_coin_loop_event");
        FreeSpinsEndDialog::HidingFinished();
    }
};
DESCRIBED(GenieFreeSpinsEndDialog, FreeSpinsEndDialog);

}  // namespace Slots
