// What interfaces are made of. The first field of each class may be written alone: "Label": "OK".
#pragma once

#include "engine/render/Painter.h"
#include "engine/render/TextStyle.h"
#include "engine/scene/Component.h"

namespace Engine {

class Image : public Component {
public:
    void OnDraw(Painter& painter) override;
    bool TakesTouches() const override { return _touchable; }
    Vector NaturalSize() const override;

private:
    std::shared_ptr<Picture> _picture;
    Color _color;
    bool _touchable = true;
    AUTHORED(Image, _picture, _color, _touchable)
};

class Label : public Component {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string text) { _text = std::move(text); }
    void OnDraw(Painter& painter) override;

private:
    struct Placed {
        const Glyph* glyph;
        Vector at;
    };
    void LayOut(float width);

    std::string _text;
    std::shared_ptr<TextStyle> _style;
    std::string _laidOut;  // compared when drawn: content and clips write fields without asking a setter
    float _width = -1;
    std::vector<Placed> _letters;
    Vector _size;
    AUTHORED(Label, _text, _style, SetText)
};

class CanvasGroup : public Component {  // fades all that is below it
public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    void OnDraw(Painter& painter) override { painter.alpha *= _alpha; }

private:
    float _alpha = 1;
    AUTHORED(CanvasGroup, _alpha, SetAlpha)
};

class Mask : public Component {  // all below it is seen only inside its rectangle
public:
    void OnDraw(Painter& painter) override;
};

// Pressed and released on itself: OnClick. An animator beside it gets the triggers "Press" and "Release".
class Button : public Component {
public:
    Event<>& OnClick() { return _onClick; }
    void SetInteractable(bool interactable) { _interactable = interactable; }

    void PointerDown();
    void PointerUp(bool inside);

private:
    void Show(const char* trigger);

    Event<> _onClick;
    bool _interactable = true, _pressed = false;
    AUTHORED(Button, _onClick, _interactable, SetInteractable)
};

}  // namespace Engine
