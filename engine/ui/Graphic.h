#pragma once

#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace Engine {

// A picture or a text on a screen. Its colour is set by content, clips and the game. Controls leave it alone,
// and set the tint, for example while they are pressed.
class Graphic : public Component {
public:
    Engine::Color Color() const { return _color; }
    void SetColor(Engine::Color color) { _color = color; }
    float Alpha() const { return float(_color.a) / 255; }
    void SetAlpha(float alpha);
    void SetTint(Engine::Color tint) { _tint = tint; }

    bool TakesTouches() const override { return _touchable; }

protected:
    Engine::Color ShownColor() const { return Tinted(_color); }
    Engine::Color Tinted(Engine::Color color) const { return Multiplied(color, _tint); }

private:
    Engine::Color _color, _tint;
    bool _touchable = true;  // if false, fingers reach what lies below
    AUTHORED(Graphic, _color, _touchable, SetColor, SetAlpha)
};

}  // namespace Engine
