#pragma once

#include "engine/render/RendererComponent.h"

namespace Engine {

// A picture that fills its object's rectangle.
class SpriteRenderer : public RendererComponent {
public:
    const std::shared_ptr<Picture>& Sprite() const { return _sprite; }
    // If the object had the size of the old picture, it gets that of the new one.
    void SetSprite(std::shared_ptr<Picture> sprite);
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }
    void SetFlip(bool x, bool y) { _flipX = x, _flipY = y; }

    void SetTouchable(bool touchable) { _touchable = touchable; }

    bool TakesTouches() const override { return _touchable; }
    Vector NaturalSize() const override { return _sprite ? _sprite->Size() : Vector(); }

protected:
    void Render(const Painter& painter) override;

private:
    std::shared_ptr<Picture> _sprite;
    Color _color;
    bool _flipX = false, _flipY = false, _touchable = false;

    AUTHORED(SpriteRenderer, _sprite, _color, _flipX, _flipY, _touchable, SetSprite, SetColor)
};

}  // namespace Engine
