#include <algorithm>

#include "engine/object/Described.h"
#include "game/slot/BonusController.h"
#include "game/slot/IBonus.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/BasePaylineAudioController.h"

namespace Slots {

// Plays only one sound, for the winning lines of a free spin.
class FreeSpinsPaylineAudioController : public BasePaylineAudioController {
public:
    bool PlayPreDialogPaylineAudio(ReelsResultType) override { return true; }
    void PlayPostDialogPaylineAudio(std::int64_t, std::int64_t) override {}

    void PlayShowAllPaylinesAudio() override {
        // The bonuses are compared by name, because this folder must not include theirs. Classes that derive
        // from them have sounds of their own.
        constexpr std::string_view kBonuses[] = {"Slots::FreeSpinBonus",
                                                 "Slots::HauntedBonus",
                                                 "Slots::FreeSpinPickPlayerAgency",
                                                 "Slots::ZandrelBonus",
                                                 "Slots::CascadingFreeSpinBonus",
                                                 "Slots::FlameFreeSpinBonus",
                                                 "Slots::ZevoderIvUroDuzeFreeSpinBonus",
                                                 "Slots::FreeSpinPickBonus"};
        const auto machine = SlotsEngineGetCurrentGame();
        const IBonus* bonus = machine ? machine->BonusController().ActiveBonus().Get() : nullptr;
        if (bonus && std::ranges::count(kBonuses, Engine::NameOf(typeid(*bonus))) > 0)
            BasePaylineAudioController::PlayShowAllPaylinesAudio();
    }
};
DESCRIBED(FreeSpinsPaylineAudioController, BasePaylineAudioController);

}  // namespace Slots
