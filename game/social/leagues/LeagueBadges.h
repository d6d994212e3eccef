#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"
#include "game/state/social/LeagueConfig.h"

// Small badges that show the player's league, and the bonus that it adds to the coins. A badge reads the data
// once, when it is created, and hides if there is nothing to show.
namespace Slots {

class LeagueStarsController;

// Shows the bonus, like "+15%", on the banner of the player's tier.
class LeagueBonusController : public Engine::Component {
public:
    void ToggleBanners(bool toggle);
    void SetLeagueTier(int argTierIndex);

    void OnCreated() override;

private:
    std::vector<Engine::Ref<Engine::SceneObject>> _leagueBannerObjects;  // indexed by tier
    Engine::OptionalRef<Engine::Label> _leagueBonusText;
    LeagueBenefitType _leagueBenefitType{};
    Engine::OptionalRef<Engine::SceneObject> _leagueContentParent, _leagueDefaultBanner;
    std::shared_ptr<FloatEventIdentifier> _leagueBonusValue;
    AUTHORED(LeagueBonusController, _leagueBannerObjects, _leagueBonusText, _leagueBenefitType,
             _leagueContentParent, _leagueDefaultBanner, _leagueBonusValue, ToggleBanners, SetLeagueTier)
};

// Shows the bonus, like "+12.5%". It is read again whenever the object is activated.
class LeagueBenefitBonusController : public Engine::Component {
public:
    void OnEnabled() override;

private:
    Engine::Ref<Engine::Label> _leagueBonusText;
    LeagueBenefitType _leagueBenefitType{};
    AUTHORED(LeagueBenefitBonusController, _leagueBonusText, _leagueBenefitType)
};

// Shows the league's store bonus on the picture of a message, in the label of the same object.
class ImageMessageCustomLeagueBanner : public Engine::Component {
public:
    void OnStarted() override;

private:
    Engine::OptionalRef<Engine::Image> _leagueImage;
    std::string _LeagueBannerStringFormat = "+{2}";  // {0}: the tier, {1}: its stars, {2}: the bonus
    AUTHORED(ImageMessageCustomLeagueBanner, _leagueImage, _LeagueBannerStringFormat)
};

// Shows the name of the player's league, like "Silver League", and the stars.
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
