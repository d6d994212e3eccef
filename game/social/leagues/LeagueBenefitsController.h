#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "game/ui/widgets/SwipeDetection.h"

namespace Slots {

class ButtonDisableHandler;
class LeagueBenefitCell;
class LeagueBonusController;

// The page that lists the benefits of each star of a tier. It begins with the player's own tier, and can be
// turned to the others.
class LeagueBenefitsController : public Engine::Component, public ISwipeProtocol {
public:
    void Initialize();  // later calls keep the tier that was shown last
    void OnNextLeaugePagePressed() { TurnPage(1); }
    void OnPreviousLeaguePagePressed() { TurnPage(-1); }

    void SwipeIsLongEnough(SwipeDetection&) override {}
    void DidSwipeInDirection(SwipeDetection&, Direction direction) override;

private:
    void TurnPage(int step);
    void SetLeagueData();

    Engine::Ref<SwipeDetection> _swipeDetection;
    Engine::Ref<ButtonDisableHandler> _buttonBenefitsRight, _buttonBenefitsLeft;
    Engine::Ref<Engine::Label> _headerText, _subheaderText;
    Engine::Ref<Engine::SceneObject> _benefitsLayoutGroup;
    Engine::Ref<LeagueBenefitCell> _cellTemplate;
    Engine::Ref<LeagueBonusController> _leagueBonusController;
    std::vector<Engine::Ref<Engine::SceneObject>> _leagueTierPipImages;
    AUTHORED(LeagueBenefitsController, _swipeDetection, _buttonBenefitsRight, _buttonBenefitsLeft,
             _headerText, _subheaderText, _benefitsLayoutGroup, _cellTemplate, _leagueBonusController,
             _leagueTierPipImages, OnNextLeaugePagePressed, OnPreviousLeaguePagePressed)

    std::vector<Engine::Ref<LeagueBenefitCell>> _benefitCells;
    int _currentLeagueIndex = 0;
};

}  // namespace Slots
