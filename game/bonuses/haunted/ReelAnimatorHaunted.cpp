/*
 * Connects the reel animator to the free-spin bonus inside a `HauntedBonus`, not to the haunted
 * bonus itself. That inner bonus supplies the spins to follow, and its `PreIntro` state makes the
 * animator enter the bonus.
 */
#include "engine/object/Described.h"
#include "game/bonuses/animators/BonusFollowingAnimator.h"
#include "game/bonuses/haunted/HauntedBonus.h"
#include "game/bonuses/haunted/HauntedBonusView.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// Reacts only to the free spins of the haunted bonus.
class ReelAnimatorHaunted : public ReelAnimator {
    void Follow(IBonus& bonus) override {
        // The cast gives null for any other kind of bonus, and then nothing is subscribed.
        const auto* haunted = dynamic_cast<HauntedBonus*>(&bonus);
        if (!haunted) return;
        FollowSpins(haunted->FreeSpinBonus());
        haunted->FreeSpinBonus().StateChanged.Add(this, [this](FreeSpinStates state) {
            if (state == FreeSpinStates::PreIntro) EnterBonus();
        });
    }
};
DESCRIBED(ReelAnimatorHaunted, ReelAnimator);

}  // namespace Slots
