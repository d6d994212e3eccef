#pragma once

#include "engine/render/Material.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace Engine {

enum class ImageFill { Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise };
BOOST_DESCRIBE_ENUM(ImageFill, Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise)

// A picture in its object's rectangle. If the picture has a border, only its inner part is stretched.
class Image : public Graphic, public IMeasured {
public:
    const std::shared_ptr<Engine::Picture>& Picture() const { return _picture; }
    void SetPicture(std::shared_ptr<Engine::Picture> picture) { _picture = std::move(picture); }

    // A picture that is shown in place of the authored one. Null shows that again.
    const std::shared_ptr<Engine::Picture>& OverridePicture() const { return _overridePicture; }
    void SetOverridePicture(std::shared_ptr<Engine::Picture> picture) {
        _overridePicture = std::move(picture);
    }

    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount) { _fillAmount = amount; }  // of a progress bar: from 0 to 1

    // The material of this picture alone, not of the objects below it. Several images may share one.
    const std::shared_ptr<Material>& SharedMaterial() const { return _material; }  // may be null
    void SetMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }

    void SetNativeSize();  // the object becomes as large as the picture
    Vector NaturalSize() const override;
    Room Measure(Axis axis) const override;
    void OnDraw(Painter& painter) override;

private:
    const Engine::Picture* Shown() const;
    void Render(const Painter& painter) const;

    std::shared_ptr<Engine::Picture> _picture, _overridePicture;
    ImageFill _fill = ImageFill::Whole;
    float _fillAmount = 1;
    bool _preserveAspect = false;
    bool _tiled = false;
    std::shared_ptr<Material> _material;
    AUTHORED(Image, _picture, _fill, _fillAmount, _preserveAspect, _tiled, _material, SetPicture,
             SetOverridePicture, SetFillAmount, SetNativeSize)
};

}  // namespace Engine
