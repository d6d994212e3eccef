/*
 * Puts the player's league tier, stars and bonus into small badges. The bonus badges get their
 * number from BenefitToShow, which folds closed leagues and a missing configuration into zero, so
 * "greater than zero" is the one test for having something to show. Behind that test the
 * configuration is known to exist and is used without another null check.
 */
#include "game/social/leagues/LeagueBadges.h"

#include <boost/algorithm/string/case_conv.hpp>

#include <cmath>

#include "engine/object/Described.h"
#include "game/core/text/Format.h"
#include "game/social/leagues/LeagueStarsController.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/social/LeagueRecords.h"

namespace Slots {

DESCRIBED(LeagueBonusController, Engine::Component);
DESCRIBED(LeagueBenefitBonusController, Engine::Component);
DESCRIBED(ImageMessageCustomLeagueBanner, Engine::Component);
DESCRIBED(LeagueNameStarsController, Engine::Component);

static float BenefitToShow(LeagueBenefitType type) {
    const LeagueConfig* config = AreLeaguesOpen() ? LeagueConfig::Instance() : nullptr;
    return config ? config->GetLeagueBenefitsForPlayer(type) : 0;
}

void LeagueBonusController::OnCreated() {
    const float benefit = BenefitToShow(_leagueBenefitType);
    ToggleBanners(true);
    // The default banner stands in when there is no bonus, so this runs before the early return.
    if (_leagueDefaultBanner) _leagueDefaultBanner->SetActive(benefit <= 0);
    if (benefit <= 0) return;
    SetLeagueTier(LeagueConfig::Instance()->GetTierIndexByName(OwnStanding()->LeagueName()));
    // Rounds to whole percents: 0.15 shows "+15%", while 0.125 gives 12.5 and shows "+12%", since
    // lrint by default rounds a tie to the even number.
    if (_leagueBonusText) _leagueBonusText->SetText(Format("+{0}%", std::lrint(benefit * 100)));
    SendTo(_leagueBonusValue, benefit);
}

void LeagueBonusController::ToggleBanners(bool toggle) {
    // Reads the benefit anew, so passing true can't bring up the banners while there is no bonus.
    if (_leagueContentParent)
        _leagueContentParent->SetActive(toggle && BenefitToShow(_leagueBenefitType) > 0);
}

void LeagueBonusController::SetLeagueTier(int argTierIndex) {
    // An index outside the list, such as -1, hides all the banners.
    for (int tier = 0; const auto& banner : _leagueBannerObjects) banner->SetActive(tier++ == argTierIndex);
}

void LeagueBenefitBonusController::OnEnabled() {
    const float benefit = BenefitToShow(_leagueBenefitType);
    _leagueBonusText->SetText(Format("+{0:0.##}%", benefit * 100));
    _leagueBonusText->Host().SetActive(benefit > 0);
}

void ImageMessageCustomLeagueBanner::OnStarted() {
    const float benefit = BenefitToShow(LeagueBenefitType::STORE_BONUS);
    if (_leagueImage) {
        std::string tier;
        if (benefit > 0) {
            tier = LeagueConfig::Instance()->GetPlayerBenefitTier(LeagueBenefitType::STORE_BONUS);
            // None has it within the player's number of stars: it came with a later star of a lower tier.
            if (tier.empty()) tier = OwnStanding()->LeagueName();
        }
        // The picture is looked up by the tier in lower case, so "Silver" asks for
        // "league-shield-silver". Without a bonus the tier is empty, and the image is hidden
        // below.
        _leagueImage->SetPicture(
            tier.empty() ? nullptr : Engine::Picture::Find("league-shield-" + boost::to_lower_copy(tier)));
        _leagueImage->Host().SetActive(_leagueImage->Picture() != nullptr);
    }
    // The standing is read only in the branch with a bonus; otherwise the label is emptied.
    if (auto* label = Get<Engine::Label>())
        label->SetText(benefit > 0 ? Format(_LeagueBannerStringFormat, OwnStanding()->LeagueName(),
                                            OwnStanding()->LeagueStars, ToText(benefit, "p0"))
                                   : "");
}

void LeagueNameStarsController::Initialize() {
    _leagueParentObject->SetActive(AreLeaguesOpen());
    const auto standing = OwnStanding();
    // Without a standing the stars and the name stay as they were; the parent's visibility depends
    // only on whether the leagues are open.
    if (!standing) return;
    _leagueStarsController->SetStars(standing->LeagueStars);
    _leagueText->SetText(standing->LeagueName() + " League");
}

}  // namespace Slots
