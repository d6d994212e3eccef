#pragma once

#include <memory>

#include "engine/animation/Curve.h"
#include "game/ui/widgets/SwipeDetection.h"

namespace Slots {

class PageIndicatorsManager;
class PromoImageMessage;

// Shows the lobby's promotions one at a time. The next one comes after some time or with a swipe. If there is
// none, a default panel is shown.
class LobbyPromoCarousel : public Engine::Component, public ISwipeProtocol {
public:
    // Shows the next promotion if `direction` is `MovingDirection`, else the previous one.
    void ShowNewPromo(Direction direction);
    void EnableSwiping(bool enable) { SwipeDetection->SwipeEnabled = enable; }

    void SwipeIsLongEnough(Slots::SwipeDetection& detection) override;
    void DidSwipeInDirection(Slots::SwipeDetection& detection, Direction direction) override;

    void OnCreated() override;
    void OnEnabled() override { LayOut(); }  // the carousel may have been disabled during a change
    void OnStarted() override;
    void OnFrame() override;

private:
    void AskForPromos();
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
    bool _hasStoreBonus = false;  // when the promotions were asked for
    Engine::RoutineHandle _translatePromoCoroutine;
    std::shared_ptr<PromoImageMessage> _tempPromoMessage;  // the default panel while it is shown
};

}  // namespace Slots
