/*
 * Fills paytable pages from the configuration of a feature or bonus, so that texts and pictures
 * are set in one place. The three pages work alike: Load fetches the configuration by its type,
 * gives up if there is none, sets the title, fills names into the description and copies prefabs
 * into the placeholders of the page. The pages share no state and differ in the configuration they
 * ask for and in the placeholders they fill.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/bonuses/genie/GenieChooserBonus.h"
#include "game/bonuses/genie/GeniePickemBonus.h"
#include "game/bonuses/genie/GenieWildsFeature.h"
#include "game/wins/paytable/BasePaytablePage.h"

// The paytable pages of the genie's machine. They take their names and pictures from the configurations of
// the feature or bonus that they explain.
namespace Slots {

class GenieWildsPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetFeatureConfig<GenieWildsFeatureConfig>();
        // Everything below reads the configuration, so without one the page keeps the content it
        // was authored with.
        if (!config) return;
        SetTitle(config->PaytableTitle);
        FillIn(_descriptionText, {config->PaytableCharacterName});
        // Both prefabs are dereferenced here, so a configuration that exists must also have them
        // assigned.
        Engine::Content::Copy(*config->PaytablePrefabCharacter, _character);
        Engine::Content::Copy(*config->PaytablePrefabMultiplier, _multiplier);
    }

private:
    Engine::Ref<Engine::Label> _descriptionText;
    Engine::Ref<Engine::SceneObject> _character, _multiplier;
    AUTHORED(GenieWildsPaytablePage, _descriptionText, _character, _multiplier)
};
DESCRIBED(GenieWildsPaytablePage, BasePaytablePage);

class GenieChooserBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetBonusConfig<GenieChooserBonusConfig>();
        if (!config) return;
        SetTitle(config->PaytableTitle);
        // This text takes two names, the title of the bonus and the singular name of a pick, where
        // the other pages pass one.
        FillIn(DescriptionText, {config->PaytableTitle, config->PaytablePickNameSingular});
        CreateSymbol("BONUS", BonusTriggeringSymbolPlaceholder, SymbolScale);
        // The one prefab is copied into every placeholder: three placeholders give three equal
        // picks, and an empty list gives none.
        for (const auto& place : PickPlaceholders) Engine::Content::Copy(*config->PaytablePrefabPick, place);
    }

private:
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Engine::SceneObject> BonusTriggeringSymbolPlaceholder;
    float SymbolScale = 1;
    Placeholders PickPlaceholders;
    AUTHORED(GenieChooserBonusPaytablePage, DescriptionText, BonusTriggeringSymbolPlaceholder, SymbolScale,
             PickPlaceholders)
};
DESCRIBED(GenieChooserBonusPaytablePage, BasePaytablePage);

class GeniePickemBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetBonusConfig<GeniePickemBonusConfig>();
        if (!config) return;
        SetTitle(config->PaytableTitle);
        FillIn(DescriptionText, {config->PaytablePickNamePlural});
        // The pick and its two outcomes, next level and stop, have separate prefabs, and each goes
        // to its own placeholder.
        Engine::Content::Copy(*config->PaytablePrefabPick, PlaceholderPick);
        Engine::Content::Copy(*config->PaytablePrefabRewardNextLevel, PlaceholderPrizeNextLevel);
        Engine::Content::Copy(*config->PaytablePrefabRewardStop, PlaceholderPrizeStop);
    }

private:
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Engine::SceneObject> PlaceholderPick, PlaceholderPrizeNextLevel, PlaceholderPrizeStop;
    AUTHORED(GeniePickemBonusPaytablePage, DescriptionText, PlaceholderPick, PlaceholderPrizeNextLevel,
             PlaceholderPrizeStop)
};
DESCRIBED(GeniePickemBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
