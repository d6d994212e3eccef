#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"
#include "game/state/social/LeagueConfig.h"

// Small things that screens wear to show the player's league, and what it adds to their coins. Each looks
// once, when it comes alive, and hides where there is nothing to tell.
namespace Slots {

class LeagueStarsController;

// "+15%" on the banner of the player's tier.
class LeagueBonusController : public Engine::Component {
public:
    void ToggleBanners(bool toggle);
    void SetLeagueTier(int argTierIndex);

    void OnCreated() override;

private:
    std::vector<Engine::Ref<Engine::SceneObject>> _leagueBannerObjects;  // one for each tier
    Engine::OptionalRef<Engine::Label> _leagueBonusText;
    LeagueBenefitType _leagueBenefitType{};
    Engine::OptionalRef<Engine::SceneObject> _leagueContentParent, _leagueDefaultBanner;
    std::shared_ptr<FloatEventIdentifier> _leagueBonusValue;
    AUTHORED(LeagueBonusController, _leagueBannerObjects, _leagueBonusText, _leagueBenefitType,
             _leagueContentParent, _leagueDefaultBanner, _leagueBonusValue, ToggleBanners, SetLeagueTier)
};

// "+12.5%", each time that it is switched on.
class LeagueBenefitBonusController : public Engine::Component {
public:
    void OnEnabled() override;

private:
    Engine::Ref<Engine::Label> _leagueBonusText;
    LeagueBenefitType _leagueBenefitType{};
    AUTHORED(LeagueBenefitBonusController, _leagueBonusText, _leagueBenefitType)
};

// The store's bonus on a message's picture, in the label of its own object.
class ImageMessageCustomLeagueBanner : public Engine::Component {
public:
    void OnStarted() override;

private:
    Engine::OptionalRef<Engine::Image> _leagueImage;
    std::string _LeagueBannerStringFormat = "+{2}";  // {0}: the tier, {1}: its stars, {2}: the bonus
    AUTHORED(ImageMessageCustomLeagueBanner, _leagueImage, _LeagueBannerStringFormat)
};

// "Silver League", with the player's stars.
class LeagueNameStarsController : public Engine::Component {
public:
    void Initialize();

private:
    Engine::Ref<Engine::SceneObject> _leagueParentObject;
    Engine::Ref<LeagueStarsController> _leagueStarsController;
    Engine::Ref<Engine::Label> _leagueText;
    AUTHORED(LeagueNameStarsController, _leagueParentObject, _leagueStarsController, _leagueText, Initialize)
};

}  // namespace Slots
