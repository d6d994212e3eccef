/*
 * Checks values that are kept under a name, and the components that carry them to the screen. Code
 * adds an int, a float or a string under its id; labels, a filled image and a switch for objects
 * look up the same id and follow it. In the other direction, a slider writes its position into
 * such a value. The store outlasts a single test, so the fixture removes the names it uses.
 */
#include "game/ui/properties/MiscTools.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using MiscTools::EZPropertyFloat;
using MiscTools::EZPropertyInt;
using MiscTools::EZPropertyString;

class MiscToolsTest : public Engine::ScreenTest {
protected:
    // Values left in the store would be found by the next test, which expects that nothing is
    // there before the first Add.
    ~MiscToolsTest() override {
        EZPropertyInt::Remove("PICKS");
        EZPropertyFloat::Remove("PROGRESS");
        EZPropertyString::Remove("HINT");
    }
    // Counts how often the property tells of a change. The number is owned by the listener, so the
    // returned pointer is good only as long as the property keeps that listener.
    template <class Property>
    int* Count(Property& property) {
        const auto told = std::make_shared<int>(0);
        property.onChanged.Add(&Engine::TheWorld().Root(), [told](Property&) { ++*told; });
        return told.get();
    }
};

TEST_F(MiscToolsTest, NumbersTellWhenTheyAreAddedAgainAndTextsDoNot) {
    EXPECT_EQ(EZPropertyInt::Get("PICKS"), nullptr);
    const auto picks = EZPropertyInt::Add("PICKS", 3);
    const auto hint = EZPropertyString::Add("HINT", "Pick one");
    const int &picksTold = *Count(*picks), &hintTold = *Count(*hint);
    EXPECT_EQ(EZPropertyInt::Add("PICKS", 3), picks);
    EXPECT_EQ(EZPropertyString::Add("HINT", "Pick two"), hint);
    EXPECT_EQ(hint->Value(), "Pick two");
    // Adding the same 3 again is told to listeners. Adding a new text changes the value silently,
    // and only SetValue tells of it, even when the text stays the same.
    EXPECT_EQ(picksTold, 1);
    EXPECT_EQ(hintTold, 0);
    hint->SetValue("Pick two");
    EXPECT_EQ(hintTold, 1);

    EZPropertyInt::Remove("PICKS");
    // After Remove, the name leads to a new object. Whoever still holds the old one keeps it with
    // its last value, 3.
    EXPECT_NE(EZPropertyInt::Add("PICKS", 1), picks);
    EXPECT_EQ(picks->Value(), 3);
    EXPECT_EQ(EZPropertyFloat().Value(), -1);
}

TEST_F(MiscToolsTest, ContentShowsWhatCodeSets) {
    SceneObject& screen = Place(R"({"children": {
        "Picks": {"Label": {"style": "Button"}, "EZIntLookup": {"EZIntId": "PICKS", "prefix": "Left: "}},
        "Percent": {"Label": {"style": "Button"}, "EZFloatLookup": {"EZFloatId": "PROGRESS"}},
        "Hint": {"Label": {"style": "Button"}, "EZStringLookup": {"propertyID": "HINT", "fallback": "..."}},
        "Bar": {"Image": {"picture": "coin", "fill": "FromLeft"}, "EZFloatToFilledImage": {"EZFloatId": "PROGRESS"}},
        "Lamps": {"EZIntToSetActive": {"EZIntId": "PICKS", "ObjectsToSetActive": "Lamp"}, "children": {"Lamp": {}}}
    }})");
    // Runs a frame first, since the labels are compared only after the components had the chance
    // to take over new values.
    const auto shown = [&] {
        Frames(1);
        std::string all;
        for (const char* name : {"Picks", "Percent", "Hint"})
            all += screen.Find(name)->Get<Engine::Label>()->Text() + '|';
        return all;
    };
    const auto& bar = *screen.Find("Bar")->Get<Engine::Image>();
    const SceneObject& lamp = *screen.Find("Lamps/Lamp");
    // None of the values exists yet: numbers appear as 0 and 0.00, and the text uses its fallback.
    EXPECT_EQ(shown(), "Left: 0|0.00|...|");
    EXPECT_EQ(bar.FillAmount(), 0);
    EXPECT_FALSE(lamp.IsActive());

    EZPropertyInt::Add("PICKS", 2);
    EZPropertyFloat::Add("PROGRESS", 0.256f);
    EZPropertyString::Add("HINT", "Pick one");
    // The label rounds 0.256 to two places, while the bar takes the value as it is.
    EXPECT_EQ(shown(), "Left: 2|0.26|Pick one|");
    EXPECT_EQ(bar.FillAmount(), 0.256f);
    EXPECT_TRUE(lamp.IsActive());
    screen.SetActive(false);
    EXPECT_FALSE(lamp.IsActive());
    // The value falls from 2 to 1 while the screen is switched off. The lamp, which was lit at 2,
    // has to be dark as soon as the screen returns, with no frame in between.
    EZPropertyInt::Add("PICKS", 1);
    screen.SetActive(true);
    EXPECT_FALSE(lamp.IsActive());
}

TEST_F(MiscToolsTest, ASliderSetsAValue) {
    SceneObject& slider = Place(R"({"size": [200, 20], "Image": "coin", "Slider": {"value": 0.4},
                                    "EZFloatFromSlider": {"EZFloatId": "PROGRESS"}})");
    Frames(1);
    // The slider does not create the value. It writes only into one that other code has added, and
    // here it does so when it is moved.
    EXPECT_EQ(EZPropertyFloat::Get("PROGRESS"), nullptr);
    EZPropertyFloat::Add("PROGRESS", 0);
    slider.Get<Engine::Slider>()->SetValue(0.7f);
    Frames(1);
    EXPECT_EQ(EZPropertyFloat::Get("PROGRESS")->Value(), 0.7f);
}

}  // namespace
}  // namespace Slots
