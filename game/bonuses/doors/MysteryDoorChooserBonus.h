#pragma once

#include "game/bonuses/ChooserBonus.h"
#include "game/bonuses/doors/MysteryDoorChooserDialog.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class FreeSpinBonusConfig;
class MysteryDoorPickemBonusConfig;
namespace SpinModel {
struct FreeSpinBonusResult;
struct MysteryDoorBonusEvaluation;
struct MysteryDoorPickResult;
}  // namespace SpinModel

class MysteryDoorChooserBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<Slots::MysteryDoorChooserDialog> MysteryDoorChooserDialog;
    Engine::Ref<Slots::MysteryDoorChooserPick> MysteryDoorChooserPick;
    // The settings of the two bonuses behind the doors. The bonuses themselves are built from the machine's
    // own list.
    std::shared_ptr<Slots::FreeSpinBonusConfig> FreeSpinBonusConfig;
    std::shared_ptr<Slots::MysteryDoorPickemBonusConfig> MysteryDoorPickemBonusConfig;

    std::string PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural;
    std::vector<Engine::Ref<Engine::SceneObject>> PaytablePrefabPickList;

    AUTHORED(MysteryDoorChooserBonusConfig, MysteryDoorChooserDialog, MysteryDoorChooserPick,
             FreeSpinBonusConfig, MysteryDoorPickemBonusConfig, PaytableTitle, PaytablePickNameSingular,
             PaytablePickNamePlural, PaytablePrefabPickList)
};

// Lets the player find free spins, or picks, behind a door.
class MysteryDoorChooserBonus : public ChooserBonus {
public:
    static constexpr const char *Outcome_Pickem = "PICKEM", *Outcome_Freespins = "FREESPINS";

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    // Exactly one of these two is set.
    std::shared_ptr<SpinModel::FreeSpinBonusResult> MessageFreeSpins;
    std::shared_ptr<SpinModel::MysteryDoorPickResult> MessageMysteryDoorPickem;

private:
    void ShowChoices(std::function<void()> chosen) override;

    std::shared_ptr<SpinModel::MysteryDoorBonusEvaluation> evaluation;
    Engine::Ref<MysteryDoorChooserDialog> _bonusChooserDialog;
};

}  // namespace Slots
