/*
 * Declares the cell for one star of a tier and the two kinds of text line it holds. The cell
 * copies its lines from a template for each kind and puts them all into one layout group, where
 * perks stand above benefits.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

class LeagueStarsController;

// A single line of text whose colour the cell chooses.
class LeagueBenefitTextField : public Engine::Component {
public:
    void SetBenefitText(std::string argBenefitText, Engine::Color argColor);
    void SetTextColor(Engine::Color argColor) { _benefitText->SetColor(argColor); }

private:
    Engine::Ref<Engine::Label> _benefitText;
    AUTHORED(LeagueBenefitTextField, _benefitText)
};

// A perk's name and flavor text. Unlike a benefit line it picks its colour itself, from its own
// locked and unlocked colours.
class LeaguePerkTextField : public Engine::Component {
public:
    void SetPerkText(std::string argDisplayName, std::string argFlavorText, bool isUnlocked);

private:
    Engine::Ref<Engine::Label> _displayNameText, _flavorText;
    Engine::Color _unlockedPerkColor, _lockedPerkColor;
    AUTHORED(LeaguePerkTextField, _displayNameText, _flavorText, _unlockedPerkColor, _lockedPerkColor)
};

// Shows the benefits of one star of a tier, and whether the player has reached it. Cells are reused when the
// player turns to another tier.
class LeagueBenefitCell : public Engine::Component {
public:
    // Being obtained decides the stars, the lock picture and the background; being current decides
    // the marker and overrides the text colour.
    void Initialize(const LeagueTierBenefitsData& argBenefitData, int argStarCount, bool argIsObtained,
                    bool isCurrentTier);
    // Call it after Initialize. The flag here is about the perks and may differ from the one given
    // to Initialize.
    void InitializePerksInfo(const std::vector<LeaguePerk>& argPerkData, bool argIsObtained);

private:
    void SetBenefitsText(const LeagueTierBenefitsData& argBenefitData, Engine::Color color);

    Engine::Ref<Engine::Image> _imgBackground, _imgLockedToggle;
    std::shared_ptr<Engine::Picture> _sprLockedBenefit, _sprUnlockedBenefit;
    Engine::Ref<Engine::Label> _starRankText;
    // Two rows of stars, of which one is set to zero.
    Engine::Ref<LeagueStarsController> _starRankImagesOn, _starRankImagesOff;
    Engine::Ref<Engine::SceneObject> _benefitVerticalLayoutGroup, _currentMarker;
    // The template that benefit lines are copied from; it is not itself in the list of lines.
    Engine::Ref<LeagueBenefitTextField> _leagueBenefitTextField;
    Engine::Ref<LeaguePerkTextField> _leaguePerkTextField;
    Engine::Color _currentBenefitTextColor, _colorIsQualifiedText, _colorIsLockedText, _colorIsQualifiedBg,
        _colorIsLockedBg;
    AUTHORED(LeagueBenefitCell, _imgBackground, _imgLockedToggle, _sprLockedBenefit, _sprUnlockedBenefit,
             _starRankText, _starRankImagesOn, _starRankImagesOff, _benefitVerticalLayoutGroup,
             _currentMarker, _leagueBenefitTextField, _leaguePerkTextField, _currentBenefitTextColor,
             _colorIsQualifiedText, _colorIsLockedText, _colorIsQualifiedBg, _colorIsLockedBg)

    std::vector<Engine::Ref<LeagueBenefitTextField>> _leagueBenefitTextFields;
    // Grows to the largest number of perks shown so far and never shrinks; the surplus fields are
    // inactive.
    std::vector<Engine::Ref<LeaguePerkTextField>> _leaguePerkTextFields;
};

}  // namespace Slots
