/*
 * Puts a character beside the total of the free spins, matching what the player chose. It works by
 * events alone: the bonus controller reports the start of a bonus, the bonus its Intro, and the
 * free spins their Outro, at which the character is copied into the canvas of the dialogs. The end
 * of the bonus removes the character and the listeners again.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spin_picks/choices/VerozezizIzozoFreeSpinPickPlayerAgency.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// A character and a sound for each choice; there may be fewer sounds.
class FreeSpinsEndDialogCharacterConfig : public BaseMachineConfig {
public:
    std::vector<Engine::Ref<Engine::Animator>> FreespinsEndDialogCharacters;
    std::vector<std::shared_ptr<AudioEvent>> FreespinsEndDialogCharacterAudioEvents;
    AUTHORED(FreeSpinsEndDialogCharacterConfig, FreespinsEndDialogCharacters,
             FreespinsEndDialogCharacterAudioEvents)
};
DESCRIBED(FreeSpinsEndDialogCharacterConfig, BaseMachineConfig);

// Shows the character that the player has chosen beside the total of the free spins.
class FreeSpinsEndDialogCharacter : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& argSlotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> argMachineConfig) override {
        _slotGame = &argSlotGame;
        _config = std::dynamic_pointer_cast<FreeSpinsEndDialogCharacterConfig>(argMachineConfig);
        argSlotGame.BonusController().StartNewBonus.Add(
            this, &FreeSpinsEndDialogCharacter::BonusControllerOnStartNewBonus);
        argSlotGame.BonusController().BonusEnded.Add(
            this, &FreeSpinsEndDialogCharacter::BonusControllerOnBonusEnded);
    }
    // The feature is never active in the sense of this interface, because the listeners added in
    // Initialize do all its work.
    bool IsActive() const override { return false; }
    void Activate() override {}
    void Deactivate() override {}

    void OnDestroyed() override { RemoveCharacter(); }  // the canvas of the dialogs outlives the machine

private:
    void BonusControllerOnStartNewBonus(IBonus* bonus) {
        // The cast gives null for bonuses of another kind, so they get no character and no
        // listeners.
        _freeSpinPick = dynamic_cast<VerozezizIzozoFreeSpinPickPlayerAgency*>(bonus);
        if (_freeSpinPick)
            _freeSpinPick->StateChanged.Add(this, &FreeSpinsEndDialogCharacter::FreeSpinPickOnStateChanged);
    }

    void FreeSpinPickOnStateChanged(FreeSpinChoiceBonus::States state) {
        // The free-spin bonus is looked up when the choice starts, so by Intro it is there to
        // listen to. Before the first start it would be null.
        if (state != FreeSpinChoiceBonus::States::Intro) return;
        _freeSpinPick->FreeSpinBonus()->OnStateAssigned.Add(
            this, &FreeSpinsEndDialogCharacter::FreeSpinBonusOnStateChanged);
    }

    void FreeSpinBonusOnStateChanged(FreeSpinStates state) {
        // Read at the time of the event, since the player picks only after this listener has been
        // added. By Outro it holds the pick of this round.
        const auto index = std::size_t(_freeSpinPick->FreeSpinPickIndex());
        // A choice without a character is skipped. A negative index would turn into a huge number
        // here and fail the same test.
        if (state != FreeSpinStates::Outro || index >= _config->FreespinsEndDialogCharacters.size()) return;
        // Makes sure that no earlier character stays beside the new one.
        RemoveCharacter();
        _instantiatedSelectedCharacter = &Engine::Content::Copy(*_config->FreespinsEndDialogCharacters[index],
                                                                &_slotGame->DialogCanvas()->Host());
        const auto& sounds = _config->FreespinsEndDialogCharacterAudioEvents;
        // With 3 characters and 2 sounds, the choice with index 2 appears in silence.
        if (index < sounds.size()) AudioManager::Instance()->Trigger(sounds[index]);
    }

    void BonusControllerOnBonusEnded(IBonus* bonus) {
        if (bonus != _freeSpinPick.Get()) return;
        RemoveCharacter();
        // Both listeners are added anew for each choice. Without this, a second round would create
        // the character and play its sound twice.
        _freeSpinPick->StateChanged.RemoveListenersOf(this);
        _freeSpinPick->FreeSpinBonus()->OnStateAssigned.RemoveListenersOf(this);
    }

    void RemoveCharacter() {
        // Destroys the whole copied object, not just its animator. The test covers rounds in which
        // no character was shown.
        if (_instantiatedSelectedCharacter) Engine::Destroy(&_instantiatedSelectedCharacter->Host());
    }

    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<FreeSpinsEndDialogCharacterConfig> _config;
    // Set when a bonus starts and compared when one ends, so the end of another bonus leaves the
    // character alone.
    Engine::Ref<VerozezizIzozoFreeSpinPickPlayerAgency> _freeSpinPick;
    Engine::Ref<Engine::Animator> _instantiatedSelectedCharacter;
};
DESCRIBED(FreeSpinsEndDialogCharacter, Engine::Component);

static const FeatureMappingAttribute<FreeSpinsEndDialogCharacterConfig, FreeSpinsEndDialogCharacter>
    endCharacterMapping;

}  // namespace Slots
