#pragma once

#include <string>

#include "game/bonuses/ChooserBonus.h"
#include "game/bonuses/genie/GenieChooserBonusDialog.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class GenieChooserBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<GenieChooserBonusDialog> DialogPrefab;
    Engine::Ref<GenieChooserBonusPick> PickPrefab;

    std::string PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural;
    Engine::Ref<Engine::SceneObject> PaytablePrefabPick;

    AUTHORED(GenieChooserBonusConfig, DialogPrefab, PickPrefab, PaytableTitle, PaytablePickNameSingular,
             PaytablePickNamePlural, PaytablePrefabPick)
};

// Lets the player find out which of the genie's bonuses was won.
class GenieChooserBonus : public ChooserBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    GenieAward Award;
    static void Queue(SlotGame& slotGame, GenieAward award);  // does nothing if the machine has no such bonus

private:
    void ShowChoices(std::function<void()> chosen) override;

    Engine::Ref<GenieChooserBonusDialog> _bonusChooserDialog;
};

}  // namespace Slots
