/*
 * Fills the cell of one star: its rank, its lock state, a line for each benefit, and its perks.
 * Initialize must come before InitializePerksInfo, which checks whether any benefit line is
 * visible and borrows the colour of the rank text. Lines are created on demand and then kept, so a
 * cell that moves on to a star with fewer benefits hides the surplus and does not destroy it.
 */
#include "game/social/leagues/LeagueBenefitCell.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/core/text/Format.h"
#include "game/social/leagues/LeagueStarsController.h"

namespace Slots {

DESCRIBED(LeagueBenefitTextField, Engine::Component);
DESCRIBED(LeaguePerkTextField, Engine::Component);
DESCRIBED(LeagueBenefitCell, Engine::Component);

void LeagueBenefitTextField::SetBenefitText(std::string argBenefitText, Engine::Color argColor) {
    _benefitText->SetText(std::move(argBenefitText));
    SetTextColor(argColor);
}

void LeaguePerkTextField::SetPerkText(std::string argDisplayName, std::string argFlavorText,
                                      bool isUnlocked) {
    _displayNameText->SetText(std::move(argDisplayName));
    _flavorText->SetText(std::move(argFlavorText));
    for (const auto& label : {_displayNameText, _flavorText})
        label->SetColor(isUnlocked ? _unlockedPerkColor : _lockedPerkColor);
}

// Shows the first `count` lines, creates those that are missing, and hides the others, which an earlier tier
// may have left.
template <class Line>
static void ShowLines(std::vector<Engine::Ref<Line>>& lines, std::size_t count, const Line& lineTemplate,
                      Engine::SceneObject& parent) {
    while (lines.size() < count) lines.emplace_back(&Engine::Content::Copy(lineTemplate, &parent));
    // Also turns on lines that an earlier, shorter list had hidden.
    for (std::size_t line = 0; line < lines.size(); ++line) lines[line]->Host().SetActive(line < count);
}

void LeagueBenefitCell::Initialize(const LeagueTierBenefitsData& argBenefitData, int argStarCount,
                                   bool argIsObtained, bool isCurrentTier) {
    // The player's current star takes precedence over an obtained one, so it stands out among the
    // stars already reached.
    const Engine::Color color = isCurrentTier   ? _currentBenefitTextColor
                                : argIsObtained ? _colorIsQualifiedText
                                                : _colorIsLockedText;
    SetBenefitsText(argBenefitData, color);
    _starRankText->SetText(Format("{0}-Star", argStarCount));
    _starRankText->SetColor(color);
    // One of the two star rows gets the count and the other zero: an obtained third star gives 3
    // and 0, a locked one 0 and 3.
    _starRankImagesOn->SetStars(argIsObtained ? argStarCount : 0);
    _starRankImagesOff->SetStars(argIsObtained ? 0 : argStarCount);
    _imgLockedToggle->SetPicture(argIsObtained ? _sprUnlockedBenefit : _sprLockedBenefit);
    _imgBackground->SetColor(argIsObtained ? _colorIsQualifiedBg : _colorIsLockedBg);
    _currentMarker->SetActive(isCurrentTier);
}

void LeagueBenefitCell::SetBenefitsText(const LeagueTierBenefitsData& argBenefitData, Engine::Color color) {
    using enum LeagueBenefitType;
    // The order here is the order of the lines on the cell.
    static constexpr std::pair<LeagueBenefitType, const char*> kTexts[] = {
        {VIDEO_AD_BONUS, "+{0}% Free Coins for Video Ad Bonus"},
        {DAILY_WHEEL_BONUS, "+{0}% Free Coins on the Daily Wheel Bonus"},
        {HOURLY_BONUS, "+{0}% Free Coins for each Hourly Bonus"},
        {STORE_BONUS, "+{0}% More Coins in all Purchase bundles"},
        {GIFT_BONUS, "+{0}% Free Coins on all Gifts from friends"}};
    // Only benefits above zero get a line. With 0.25 for the hourly bonus and 0.125 for the store,
    // there are two: "+25% Free Coins for each Hourly Bonus" and "+12.5% More Coins in all
    // Purchase bundles".
    std::vector<std::string> texts;
    for (const auto& [type, text] : kTexts)
        if (const float benefit = argBenefitData.Of(type); benefit > 0)
            texts.push_back(Format(text, ToText(benefit * 100, "0.##")));
    // Makes sure that there are at least as many fields as texts, which the loop below relies on
    // for its indices.
    ShowLines(_leagueBenefitTextFields, texts.size(), *_leagueBenefitTextField, *_benefitVerticalLayoutGroup);
    for (std::size_t line = 0; line < texts.size(); ++line)
        _leagueBenefitTextFields[line]->SetBenefitText(texts[line], color);
}

// Must run after the benefits are set. A star without benefits and perks still brings a reward at the end of
// the week.
void LeagueBenefitCell::InitializePerksInfo(const std::vector<LeaguePerk>& argPerkData, bool argIsObtained) {
    const auto isShown = [](const auto& line) { return line->Host().IsActive(); };
    // Looks at the visible lines and not at the vector's size, because hidden lines from an
    // earlier star remain in it.
    if (argPerkData.empty() && std::ranges::none_of(_leagueBenefitTextFields, isShown)) {
        ShowLines(_leagueBenefitTextFields, 1, *_leagueBenefitTextField, *_benefitVerticalLayoutGroup);
        _leagueBenefitTextFields.front()->SetBenefitText("Coins for the week's top ten",
                                                         _starRankText->Color());
    }
    ShowLines(_leaguePerkTextFields, argPerkData.size(), *_leaguePerkTextField, *_benefitVerticalLayoutGroup);
    for (std::size_t line = 0; const LeaguePerk& perk : argPerkData) {
        LeaguePerkTextField& field = *_leaguePerkTextFields[line++];
        // Each perk moves to the top of the group, above the benefits. Later perks land above
        // earlier ones, so perks A and B end up as B, A and then the benefits.
        field.Host().SetAsFirstSibling();
        field.SetPerkText(perk.DisplayName, perk.FlavorText, argIsObtained);
    }
}

}  // namespace Slots
