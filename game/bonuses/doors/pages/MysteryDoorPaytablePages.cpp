/*
 * Fills the paytable pages of the door chooser and of the board of picks when they load. Each page
 * asks for the configuration of its own bonus, writes title and description from it, and copies
 * the configured pictures into its placeholders. Names and pictures therefore have to be changed
 * in the bonus configuration, not on the page.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/bonuses/doors/MysteryDoorChooserBonus.h"
#include "game/bonuses/doors/MysteryDoorPickemBonus.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Takes its names and pictures from the chooser's configuration.
class MysteryDoorChooserBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetBonusConfig<MysteryDoorChooserBonusConfig>();
        // Without a configuration the page keeps its authored content.
        if (!config) return;
        SetTitle(config->PaytableTitle);
        // The order of the names matters, as `FillIn` gets them without keys: first the title,
        // then the name of a single pick.
        FillIn(DescriptionText, {config->PaytableTitle, config->PaytablePickNameSingular});
        CreateSymbol("Wild", BonusTriggeringSymbolPlaceholder, SymbolScale);
        // The shorter list sets the number of copies: 4 placeholders and 3 prefabs give 3
        // pictures, and the last placeholder stays empty.
        for (std::size_t i = 0; i < std::min(PickPlaceholders.size(), config->PaytablePrefabPickList.size());
             ++i)
            Engine::Content::Copy(*config->PaytablePrefabPickList[i], PickPlaceholders[i])
                .SetScale({PickScale, PickScale});
    }

private:
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Engine::SceneObject> BonusTriggeringSymbolPlaceholder;
    float SymbolScale = 1, PickScale = 1;
    Placeholders PickPlaceholders;
    AUTHORED(MysteryDoorChooserBonusPaytablePage, DescriptionText, BonusTriggeringSymbolPlaceholder,
             SymbolScale, PickScale, PickPlaceholders)
};
DESCRIBED(MysteryDoorChooserBonusPaytablePage, BasePaytablePage);

// Explains the board of picks with one picture of a pick and one for each kind of reward: credits,
// the next level and the stop.
class MysteryDoorPickemBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetBonusConfig<MysteryDoorPickemBonusConfig>();
        if (!config) return;
        SetTitle(config->PaytableTitle);
        FillIn(DescriptionText, {config->PaytablePickNamePlural});
        // This and the next three copies dereference their prefabs unchecked, so a configuration
        // for this page must have all four set.
        Engine::Content::Copy(*config->PaytablePrefabPick, PlaceholderPick);
        Engine::Content::Copy(*config->PaytablePrefabRewardCredits, PlaceholderPrizeCredits);
        Engine::Content::Copy(*config->PaytablePrefabRewardNextLevel, PlaceholderPrizeNextLevel);
        Engine::Content::Copy(*config->PaytablePrefabRewardStop, PlaceholderPrizeStop);
    }

private:
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Engine::SceneObject> PlaceholderPick, PlaceholderPrizeCredits, PlaceholderPrizeNextLevel,
        PlaceholderPrizeStop;
    AUTHORED(MysteryDoorPickemBonusPaytablePage, DescriptionText, PlaceholderPick, PlaceholderPrizeCredits,
             PlaceholderPrizeNextLevel, PlaceholderPrizeStop)
};
DESCRIBED(MysteryDoorPickemBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
