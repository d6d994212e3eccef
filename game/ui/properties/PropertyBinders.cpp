// Components that show named values.
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/text/Format.h"
#include "game/ui/properties/EZLookup.h"
#include "game/ui/properties/MiscTools.h"

namespace Slots {

using Engine::Component;
using MiscTools::EZPropertyFloat;
using MiscTools::EZPropertyInt;
using MiscTools::EZPropertyString;

// ---- As text ----

DESCRIBED(EZLookup, Component);
DESCRIBED(EZIntLookup, EZLookup);

void EZLookup::OnFrame() {
    // Without a label, the text isn't even put together.
    if (auto* label = Get<Engine::Label>()) label->SetText(Text());
}

std::string EZIntLookup::Text() const {
    const auto property = EZPropertyInt::Get(EZIntId);
    // A missing value empties the label, prefix included. With the prefix "Picks: " and the format
    // "{0} left", the value 3 gives "Picks: 3 left".
    return property ? prefix + Format(format, property->Value()) : "";
}

class EZFloatLookup : public EZLookup {
    std::string Text() const override {
        const auto property = EZPropertyFloat::Get(EZFloatId);
        return property ? prefix + Format(format, property->Value()) : "";
    }

    std::string EZFloatId = "NewEZFloatID", format = "{0:0.00}";
    AUTHORED(EZFloatLookup, EZFloatId, format)
};
DESCRIBED(EZFloatLookup, EZLookup);

class EZStringLookup : public EZLookup {
    std::string Text() const override {
        const auto property = EZPropertyString::Get(propertyID);
        // The fallback is shown without the prefix. A text that exists but is empty shows the
        // prefix alone.
        return property ? prefix + property->Value() : fallback;
    }

    std::string propertyID, fallback;
    AUTHORED(EZStringLookup, propertyID, fallback)
};
DESCRIBED(EZStringLookup, EZLookup);

// ---- In other ways ----

class EZFloatToFilledImage : public Component {
public:
    // `Add` never returns null, so the other methods use `pProp` unchecked. If the value exists
    // already, it is set to 0 here and its listeners are told.
    void OnCreated() override { pProp = EZPropertyFloat::Add(EZFloatId, 0); }
    void OnEnabled() override {
        pProp->onChanged.Add(this, &EZFloatToFilledImage::Show);
        // Changes made while the component was disabled were not heard, so the current value is
        // shown at once.
        Show(*pProp);
    }
    // The property can outlive this component, so it must not keep it as a listener.
    void OnDisabled() override { pProp->onChanged.RemoveListenersOf(this); }

private:
    void Show(EZPropertyFloat& property) {
        if (auto* image = Get<Engine::Image>()) image->SetFillAmount(property.Value());
    }

    std::string EZFloatId = "NewEZFloatID";
    AUTHORED(EZFloatToFilledImage, EZFloatId)

    EZPropertyFloat::Shared pProp;
};
DESCRIBED(EZFloatToFilledImage, Component);

// Its objects are hidden when the component is enabled. They appear when the value is set to anything but 0.
class EZIntToSetActive : public Component {
public:
    // The pointer is kept from here on. If the name is removed and added again, this component
    // still listens to the old property.
    void OnCreated() override { pProp = EZPropertyInt::Add(EZIntId, 0); }
    void OnEnabled() override {
        pProp->onChanged.Add(this, &EZIntToSetActive::Show);
        // The current value isn't read: if it is already 3, the objects stay hidden until the next
        // `SetValue`. Setting 3 again is enough, as that also tells the listeners.
        SetObjectsActive(false);
    }
    void OnDisabled() override {
        pProp->onChanged.RemoveListenersOf(this);
        SetObjectsActive(false);
    }

private:
    // Negative numbers show the objects too, including the -1 of a default property.
    void Show(EZPropertyInt& property) { SetObjectsActive(property.Value() != 0); }
    void SetObjectsActive(bool active) {
        for (Engine::SceneObject* object : ObjectsToSetActive)
            if (object) object->SetActive(active);
    }

    std::string EZIntId = "NewEZIntID";
    std::vector<Engine::Ref<Engine::SceneObject>> ObjectsToSetActive;
    AUTHORED(EZIntToSetActive, EZIntId, ObjectsToSetActive)

    EZPropertyInt::Shared pProp;
};
DESCRIBED(EZIntToSetActive, Component);

// Writes the slider's position into a named value. It doesn't add the value, so nothing happens
// until other code has done so.
class EZFloatFromSlider : public Component {
public:
    void OnFrame() override {
        const auto property = EZPropertyFloat::Get(EZFloatId);
        const auto* slider = Get<Engine::Slider>();
        // This tells the listeners in each frame, even while the slider rests, and replaces what
        // other code has set since the last frame.
        if (property && slider) property->SetValue(slider->Value());
    }

private:
    std::string EZFloatId = "NewEZFloatID";
    AUTHORED(EZFloatFromSlider, EZFloatId)
};
DESCRIBED(EZFloatFromSlider, Component);

}  // namespace Slots
