#pragma once

#include "engine/scene/Component.h"
#include "game/core/numbers/Direction.h"

namespace Slots {

class SwipeDetection;

class ISwipeProtocol {
public:
    // Called once, while the finger still moves.
    virtual void SwipeIsLongEnough(SwipeDetection& detection) = 0;
    // Called for each touch that ends. `direction` is `None` if it was not a swipe.
    virtual void DidSwipeInDirection(SwipeDetection& detection, Direction direction) = 0;

protected:
    ~ISwipeProtocol() = default;
};

// Reports quick swipes that begin on a panel, so that players can turn pages.
class SwipeDetection : public Engine::Component {
public:
    Engine::Ref<ISwipeProtocol> SwipeProtocol;  // set by its owner
    bool SwipeEnabled = true;                   // if false, no touch counts as a swipe

    void OnFrame() override;

private:
    void StartTouch(Engine::Vector position);
    void MoveTouch(Engine::Vector position);
    void EndTouch(Engine::Vector position);
    void CancelTouch() { isSwipe = swipeIsLongEnough = false; }
    bool TouchWasLongEnough(Engine::Vector position) const;

    Engine::Ref<Engine::SceneObject> SwipePanel;
    float minSwipeDistRatio = 0.01f;  // as a part of the screen's longer side
    float maxSwipeTime = 1;           // seconds
    AUTHORED(SwipeDetection, SwipePanel, minSwipeDistRatio, maxSwipeTime, SwipeEnabled)

    double fingerStartTime = 0;
    Engine::Vector fingerStartPos;
    bool isSwipe = false, swipeIsLongEnough = false;
};

}  // namespace Slots
