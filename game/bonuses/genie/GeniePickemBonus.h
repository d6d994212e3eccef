#pragma once

#include <string>

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/genie/GeniePickemBonusDialog.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class GeniePickemMultiplierScaleItem;

class GeniePickemBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<MysteryDoorPickemIntroDialog> IntroDialogPrefab;
    Engine::Ref<GeniePickemOutroDialog> OutroDialogPrefab;
    Engine::Ref<GeniePickemBonusDialog> DialogPrefab;
    Engine::Ref<GeniePickemBonusPick> PickPrefab;
    Engine::Ref<GeniePickemMultiplierScaleItem> ScaleItemPrefab;

    // Times in seconds: from a pick to its sound, from the sound to the next step of the ladder, from a pick
    // to the next one, and for how long the open board is shown.
    float SelectSoundTimeDelay = 0, SelectTimeDelay = 0, AdvanceTimeDelay = 0, OutroTimeDelay = 0;

    std::string PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural;
    Engine::Ref<Engine::SceneObject> PaytablePrefabPick, PaytablePrefabRewardNextLevel,
        PaytablePrefabRewardStop;

    AUTHORED(GeniePickemBonusConfig, IntroDialogPrefab, OutroDialogPrefab, DialogPrefab, PickPrefab,
             ScaleItemPrefab, SelectSoundTimeDelay, SelectTimeDelay, AdvanceTimeDelay, OutroTimeDelay,
             PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural, PaytablePrefabPick,
             PaytablePrefabRewardNextLevel, PaytablePrefabRewardStop)
};

// A board of tiles, which lead up a ladder of multiples of the bet.
class GeniePickemBonus : public SimpleBonus {
public:
    enum class States { None, Intro, Outro };

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void BonusStart() override;
    void BonusEnd() override;

    SpinModel::GeniePickemResult Result;
    Engine::Event<States> StateChanged;

private:
    Engine::Ref<GeniePickemBonusDialog> _dialogInst;
};

}  // namespace Slots
