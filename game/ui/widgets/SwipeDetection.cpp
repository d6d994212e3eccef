/*
 * Follows the touches of each frame and tells the protocol how they went. A touch that begins on
 * the panel arms the detection; moving far enough gives one early signal, and its end gives the
 * verdict. All touches share one start point, one start time and one pair of flags, and cancelling
 * resets only the flags.
 */
#include "game/ui/widgets/SwipeDetection.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;
using Engine::TouchPhase;
using Engine::Vector;

DESCRIBED(SwipeDetection, Component);

void SwipeDetection::OnFrame() {
    for (const Engine::Touch& touch : Engine::TheInput().Touches()) {
        switch (touch.phase) {
            case TouchPhase::Began: StartTouch(touch.position); break;
            case TouchPhase::Moved: MoveTouch(touch.position); break;
            case TouchPhase::Ended: EndTouch(touch.position); break;
            case TouchPhase::Cancelled: CancelTouch(); break;
            case TouchPhase::Stationary: break;
        }
    }
}

void SwipeDetection::StartTouch(Vector position) {
    const Engine::Renderer* renderer = Engine::Renderer::Current();
    if (!renderer || !renderer->Of(*SwipePanel).area.Contains(position)) return;
    isSwipe = true;
    fingerStartTime = Engine::Time().game;
    fingerStartPos = position;
}

void SwipeDetection::MoveTouch(Vector position) {
    if (!isSwipe || swipeIsLongEnough || !TouchWasLongEnough(position)) return;
    // Set even while swipes are disabled, so enabling them later in the same touch gives no late
    // signal.
    swipeIsLongEnough = true;
    if (SwipeProtocol && SwipeEnabled) SwipeProtocol->SwipeIsLongEnough(*this);
}

bool SwipeDetection::TouchWasLongEnough(Vector position) const {
    const Vector screen = Engine::ScreenSize();
    // With a ratio of 0.01, a screen of 1920 x 1080 asks for 0.01 * 1920 = 19.2 pixels, in either
    // orientation.
    return (position - fingerStartPos).Length() >= minSwipeDistRatio * std::max(screen.x, screen.y);
}

void SwipeDetection::EndTouch(Vector position) {
    const bool isQuick = Engine::Time().game - fingerStartTime <= maxSwipeTime;
    // Worked out before CancelTouch clears isSwipe. A touch that began off the panel still reaches
    // the protocol, as None.
    const bool counts = isSwipe && isQuick && TouchWasLongEnough(position) && SwipeEnabled;
    CancelTouch();
    if (!SwipeProtocol) return;

    const Vector way = position - fingerStartPos;  // in pixels; y grows downwards
    // A tie goes to the vertical: (30, -30) is Up.
    const Direction direction = std::abs(way.x) > std::abs(way.y)
                                    ? way.x > 0 ? Direction::Right : Direction::Left
                                : way.y <= 0 ? Direction::Up
                                             : Direction::Down;
    SwipeProtocol->DidSwipeInDirection(*this, counts ? direction : Direction::None);
}

}  // namespace Slots
