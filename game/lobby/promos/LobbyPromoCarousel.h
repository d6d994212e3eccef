#pragma once

#include <memory>

#include "engine/animation/Curve.h"
#include "game/ui/widgets/SwipeDetection.h"

namespace Slots {

class PageIndicatorsManager;
class PromoImageMessage;

// Shows the lobby's promotions one at a time: the next comes after a while, or by a swipe. While there is
// none, a panel of its own stands in.
class LobbyPromoCarousel : public Engine::Component, public ISwipeProtocol {
public:
    void ShowNewPromo(Direction direction);  // the next one in its own direction, else the one before
    void EnableSwiping(bool enable) { SwipeDetection->SwipeEnabled = enable; }

    void SwipeIsLongEnough(Slots::SwipeDetection& detection) override;
    void DidSwipeInDirection(Slots::SwipeDetection& detection, Direction direction) override;

    void OnCreated() override;
    void OnEnabled() override { LayOut(); }  // it may have been put away in the middle of a change
    void OnStarted() override;
    void OnFrame() override;

private:
    void HandlePromoAdded(std::shared_ptr<PromoImageMessage> imageMessage);
    void RemoveClosedPromos();
    void AddDefaultIfEmpty();
    void LayOut();
    Engine::Routine TranslatePromo(Direction direction);

    Direction MovingDirection = Direction::Right;
    float ScrollDuration = 0;  // seconds
    Engine::Curve ScrollEasingCurve = Engine::Curve::Linear();
    Engine::Ref<Slots::PageIndicatorsManager> PageIndicatorsManager;
    Engine::Ref<Slots::SwipeDetection> SwipeDetection;
    Engine::OptionalRef<Engine::SceneObject> DefaultPromoMessage;
    AUTHORED(LobbyPromoCarousel, MovingDirection, ScrollDuration, ScrollEasingCurve, PageIndicatorsManager,
             SwipeDetection, DefaultPromoMessage, EnableSwiping)

    float _autoScrollTime = 6, _changePromoTimeElapsed = 0;  // seconds
    int _currentPromoIndex = 0;
    Engine::RoutineHandle _translatePromoCoroutine;
    std::shared_ptr<PromoImageMessage> _tempPromoMessage;  // the default panel, while it stands in
};

}  // namespace Slots
