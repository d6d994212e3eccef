/*
 * Slides a text that is wider than its box to one side and then to the other, with a pause before
 * each cycle. `_startPosition` holds the resting place that both moves are relative to, and has a
 * value only from the first move until `PutBack`.
 */
#include "game/ui/widgets/HorizontalTextfieldMarquee.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;
using Engine::Routine;

DESCRIBED(HorizontalTextfieldMarquee, Component);

constexpr float kMargin = 25;  // free space at both ends of the text

Routine HorizontalTextfieldMarquee::Marquee() {
    while (true) {
        co_await Engine::Seconds(_timeBetweenCycles);
        // Measures each time, because the row of a list may show another player by now.
        const float overflow = _playerNameTextfield->PreferredWidth() - SizeOf(*_playerNameRect).x;
        if (overflow <= 0) {
            PutBack();
            continue;
        }
        // Saved once and kept over the cycles, because after the first one the text no longer
        // stands at its resting place.
        if (!_startPosition) _startPosition = _playerNameTextfield->Host().place.position.x;
        // An overflow of 40 moves the text to -45 and then to 45 from its start. At 50 units per
        // second that takes 0.9 and 1.8 seconds.
        co_await MoveTo(-overflow / 2 - kMargin);
        co_await MoveTo(overflow / 2 + kMargin);
    }
}

Routine HorizontalTextfieldMarquee::MoveTo(float x) {
    float& position = _playerNameTextfield->Host().place.position.x;
    const float from = position, to = *_startPosition + x;
    co_await Engine::Tween(std::abs(to - from) / _textScrollSpeed, Engine::Curve::Linear(),
                           [&](float t) { position = std::lerp(from, to, t); });
}

void HorizontalTextfieldMarquee::OnDisabled() {
    // Stops the routine first, so that it can't move the text again after `PutBack`.
    _marquee.Stop();
    PutBack();
}

void HorizontalTextfieldMarquee::PutBack() {
    if (_startPosition) _playerNameTextfield->Host().place.position.x = *_startPosition;
    _startPosition.reset();
}

}  // namespace Slots
