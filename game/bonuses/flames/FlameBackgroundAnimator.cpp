/*
 * Keeps a background animation and the music in step with free spins and the flame game. Once the
 * starting machine is ready, it subscribes to whichever of the two that machine has. The free-spin
 * handler also remembers whether free spins are on, which tells the flame handler what to go back
 * to when its game is over.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/flames/FlameFeature.h"
#include "game/bonuses/flames/FlameGameController.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/state/GameState.h"

namespace Slots {

// Plays the music of the flame game, and sets its animator's "state" to what the machine is playing: the base
// game, free spins or the flame game.
class FlameBackgroundAnimator : public Engine::Component {
public:
    void OnCreated() override {
        SlotGod::Instance()->StartingMachineIsReady.Add(this, &FlameBackgroundAnimator::Started);
    }

private:
    // The animator receives these as the integers 0, 1 and 2, so reordering them would change
    // which look it shows.
    enum Look { kBaseGame, kFreeSpins, kFlameGame };

    void Started() {
        const SlotGame& machine = *SlotGod::Instance()->CurrentSlotGame();
        if (auto* freeSpins = machine.BonusFactory().GetAnyBonusAs<FreeSpinBonus>())
            freeSpins->StateChanged.Add(this, &FlameBackgroundAnimator::FreeSpinStateChanged);
        if (const auto* flames = machine.FeatureFactory().GetFeature<FlameFeature>())
            flames->FlameGameController().StateChanged.Add(this, &FlameBackgroundAnimator::FlameStateChanged);
    }

    void FreeSpinStateChanged(FreeSpinStates state) {
        // Intro switches the flag on and Resetting switches it off. The states in between change
        // nothing, so the flag holds for the whole of the free spins.
        if (state != FreeSpinStates::Intro && state != FreeSpinStates::Resetting) return;
        _isFreeSpinBonus = state == FreeSpinStates::Intro;
        Show(_isFreeSpinBonus ? kFreeSpins : kBaseGame);
    }

    void FlameStateChanged(FlameGameController::State state) {
        // Music and look change in two different states, PreIntro and Intro, while PostOutro takes
        // back both.
        if (state == FlameGameController::State::PreIntro) PlayMusic("Flame");
        if (state == FlameGameController::State::Intro) Show(kFlameGame);
        if (state != FlameGameController::State::PostOutro) return;
        Show(_isFreeSpinBonus ? kFreeSpins : kBaseGame);
        // In free spins their music starts again; in the base game the flame music fades out and
        // no other track follows it here.
        _isFreeSpinBonus ? PlayMusic("Scatter") : AudioManager::Instance()->FadeMusicOut(1);
    }

    void Show(Look look) { _animator->SetInteger("state", look); }
    static void PlayMusic(std::string_view suffix) {
        AudioManager::Instance()->MusicStop();
        AudioManager::Instance()->TriggerThemedMusic("Music", TheGameState().GetCurrentTheme(), suffix);
    }

    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(FlameBackgroundAnimator, _animator)

    bool _isFreeSpinBonus = false;
};
DESCRIBED(FlameBackgroundAnimator, Engine::Component);

}  // namespace Slots
