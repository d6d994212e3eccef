#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

enum class UIEdge { None, Left, Right, Top, Bottom };
BOOST_DESCRIBE_ENUM(UIEdge, None, Left, Right, Top, Bottom)

// Connects an edge of an element with an edge of the screen. The element's edge moves as far as notches and
// round corners reach into the screen there.
struct SafeAreaOffsetEdgeCorrelation {
    UIEdge elementEdge = UIEdge::None, safeAreaEdge = UIEdge::None;
    bool isAdditive = false;  // moves outwards instead of inwards
};
BOOST_DESCRIBE_STRUCT(SafeAreaOffsetEdgeCorrelation, (), (elementEdge, safeAreaEdge, isAdditive))

// The measures of another device, in pixels, so that the offsets can be tried without it.
class SafeAreaOverrideSize : public Engine::Asset {
public:
    Engine::Rectangle SafeAreaRect() const;
    Engine::Vector ScreenSize() const { return {_screenWidth, _screenHeight}; }

private:
    float _screenWidth = 0, _screenHeight = 0;
    float _leftMargin = 0, _rightMargin = 0, _topMargin = 0, _bottomMargin = 0;
    AUTHORED(SafeAreaOverrideSize, _screenWidth, _screenHeight, _leftMargin, _rightMargin, _topMargin,
             _bottomMargin)
};

// Moves the edges of its element away from notches and round corners. It does so only once.
class SafeAreaOffset : public Engine::Component {
public:
    void ApplySafeAreaOffsets();
    static float GetOffsetValueFromRect(const Engine::Rectangle& safeArea, UIEdge edge, float screenHeight,
                                        float screenWidth);

    // ---- Preview of another device, until the component is disabled ----
    void ApplyOverrideSafeArea();
    void UndoOverride();

    void OnEnabled() override { ApplySafeAreaOffsets(); }
    void OnDisabled() override;

private:
    bool Apply(const Engine::Rectangle& safeArea, Engine::Vector screen);

    std::vector<SafeAreaOffsetEdgeCorrelation> _edgeCorrelations;
    Engine::OptionalRef<Engine::Canvas> _canvas;
    std::shared_ptr<SafeAreaOverrideSize> _safeAreaOverride;
    AUTHORED(SafeAreaOffset, _edgeCorrelations, _canvas, _safeAreaOverride, ApplySafeAreaOffsets,
             ApplyOverrideSafeArea, UndoOverride)

    bool _safeAreaSet = false, _overrideSafeArea = false;
    Engine::Vector _savedOffsetMin, _savedOffsetMax;
};

}  // namespace Slots
