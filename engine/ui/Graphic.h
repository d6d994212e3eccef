#pragma once

#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace Engine {

// What there is to see on a screen: a picture or a text. Its colour belongs to content, clips and the game;
// the tint is what a control adds to it, for example while it is pressed.
class Graphic : public Component {
public:
    Engine::Color Color() const { return _color; }
    void SetColor(Engine::Color color) { _color = color; }
    float Alpha() const { return float(_color.a) / 255; }
    void SetAlpha(float alpha);
    void SetTint(Engine::Color tint) { _tint = tint; }

    // One that is not touchable lets fingers through to what lies below it.
    void SetTouchable(bool touchable) { _touchable = touchable; }
    bool TakesTouches() const override { return _touchable; }

protected:
    Engine::Color ShownColor() const { return Tinted(_color); }
    Engine::Color Tinted(Engine::Color color) const { return Multiplied(color, _tint); }

private:
    Engine::Color _color, _tint;
    bool _touchable = true;
    AUTHORED(Graphic, _color, _touchable, SetColor, SetAlpha)
};

}  // namespace Engine
