/*
 * Moves edges of the host by changing its offsets and leaves its anchors alone. The real safe area
 * and the preview both pass through `Apply`, which saves the offsets before it changes them.
 * `UndoOverride` goes back to those saved offsets, which may already include the real safe area.
 */
#include "game/ui/widgets/SafeAreaOffset.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Asset;
using Engine::Component;
using Engine::Rectangle;
using Engine::Vector;

DESCRIBED(SafeAreaOverrideSize, Asset);
DESCRIBED(SafeAreaOffset, Component);

void SafeAreaOffset::ApplySafeAreaOffsets() {
    // The flag is set only on success, so a call without a canvas can be repeated later. After a
    // success, another run would add the same margins again.
    if (!_safeAreaSet) _safeAreaSet = Apply(Engine::SafeArea(), Engine::ScreenSize());
}

bool SafeAreaOffset::Apply(const Rectangle& safeArea, Vector screen) {
    if (!_canvas) {
        Engine::LogWarning(Host().Name() + ": No canvas set to safe area offset");
        return false;
    }
    Vector min = _savedOffsetMin = OffsetMin(Host().place), max = _savedOffsetMax = OffsetMax(Host().place);
    // The safe area is in pixels, but offsets are in world units. If 2000 pixels cover 10 units, a
    // margin of 100 pixels becomes 0.5.
    const Vector surface = Engine::TheWorld().Size(),
                 unitsPerPixel{surface.x / screen.x, surface.y / screen.y};
    for (const SafeAreaOffsetEdgeCorrelation& correlation : _edgeCorrelations) {
        const float pixels = GetOffsetValueFromRect(safeArea, correlation.safeAreaEdge, screen.y, screen.x);
        const Vector inwards = unitsPerPixel * (correlation.isAdditive ? -pixels : pixels);
        // Inwards is up or right for the lower and left edges, but down or left for the others,
        // hence the signs. Correlations that share an element edge add up.
        switch (correlation.elementEdge) {
            case UIEdge::Left: min.x += inwards.x; break;
            case UIEdge::Right: max.x -= inwards.x; break;
            case UIEdge::Top: max.y -= inwards.y; break;
            case UIEdge::Bottom: min.y += inwards.y; break;
            case UIEdge::None: break;
        }
    }
    SetOffsets(Host().place, min, max);
    return true;
}

float SafeAreaOffset::GetOffsetValueFromRect(const Rectangle& safeArea, UIEdge edge, float screenHeight,
                                             float screenWidth) {
    // The rectangle starts at its lower left corner, so the right and top margins are what
    // remains: 2000 - 100 - 1800 leaves 100 at the top.
    switch (edge) {
        case UIEdge::Left: return safeArea.min.x;
        case UIEdge::Right: return screenWidth - safeArea.min.x - safeArea.size.x;
        case UIEdge::Top: return screenHeight - safeArea.min.y - safeArea.size.y;
        case UIEdge::Bottom: return safeArea.min.y;
        case UIEdge::None: break;
    }
    return 0;
}

// ---- A preview of another device ----

Rectangle SafeAreaOverrideSize::SafeAreaRect() const {
    return {{_leftMargin, _bottomMargin},
            {_screenWidth - _leftMargin - _rightMargin, _screenHeight - _topMargin - _bottomMargin}};
}

void SafeAreaOffset::ApplyOverrideSafeArea() {
    // Has to come first, or `Apply` would save the offsets of the running preview as those to
    // return to.
    UndoOverride();
    if (_safeAreaOverride)
        _overrideSafeArea = Apply(_safeAreaOverride->SafeAreaRect(), _safeAreaOverride->ScreenSize());
}

void SafeAreaOffset::UndoOverride() {
    // Clearing the flag makes a second call harmless, and `OnDisabled` can call this without a
    // preview.
    if (std::exchange(_overrideSafeArea, false)) SetOffsets(Host().place, _savedOffsetMin, _savedOffsetMax);
}

void SafeAreaOffset::OnDisabled() { UndoOverride(); }

}  // namespace Slots
