#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

enum class UIEdge { None, Left, Right, Top, Bottom };
BOOST_DESCRIBE_ENUM(UIEdge, None, Left, Right, Top, Bottom)

// Which edge of an element moves as far as notches and round corners reach in from an edge of the screen.
struct SafeAreaOffsetEdgeCorrelation {
    UIEdge elementEdge = UIEdge::None, safeAreaEdge = UIEdge::None;
    bool isAdditive = false;  // outwards; else inwards
};
BOOST_DESCRIBE_STRUCT(SafeAreaOffsetEdgeCorrelation, (), (elementEdge, safeAreaEdge, isAdditive))

// A device that the offsets can be tried on without having it; in pixels.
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

// Moves edges of its element out of the way of notches and round corners, once in its life.
class SafeAreaOffset : public Engine::Component {
public:
    void ApplySafeAreaOffsets();
    static float GetOffsetValueFromRect(const Engine::Rectangle& safeArea, UIEdge edge, float screenHeight,
                                        float screenWidth);

    // ---- A preview of another device, until the component is switched off ----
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
