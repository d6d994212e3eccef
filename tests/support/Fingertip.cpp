/*
 * Finds out whether a press reaches a control from each visible spot of it. TouchAll collects
 * controls that were not touched before, lists spots on their rims, texts and signs, and presses
 * these in rounds, one spot per control at a time. Just before a round, Skin lets texts and signs
 * be hit, so that covered spots can be dropped. During the round, a Witness on each control notes
 * the click while the control's own handlers are switched off.
 */
#include "tests/support/Fingertip.h"

#include <gtest/gtest.h>

#include "engine/app/Driver.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"

namespace Engine {
namespace {

constexpr int kPress = 6, kRest = 10;  // in frames: a tenth of a second, and until a button has bounced back

// Hears the end of a press in place of the control.
class Witness : public Component, public IPointerHandler {
public:
    // The release comes before the click, so handlers that are switched off here miss the click.
    // Only enabled ones are noted, because OnDisabled would otherwise switch on what was off
    // before. They are gathered first, so that no callback of theirs runs while the component list
    // is walked.
    void OnPointerUp(const PointerEvent&) override {
        for (const auto& component : Host().Components())
            if (component.get() != this && component->IsEnabled() &&
                dynamic_cast<IPointerHandler*>(component.get()))
                _silenced.emplace_back(component.get());
        for (Component* component : _silenced) component->SetEnabled(false);
    }
    void OnPointerClick(const PointerEvent&) override { hasHeard = true; }
    // Gives the control its handlers back when the witness goes. A reference is empty if its
    // component was destroyed in the meantime.
    void OnDisabled() override {
        for (Component* component : _silenced)
            if (component) component->SetEnabled(true);
    }

    bool hasHeard = false;
    AUTHORED(Witness, hasHeard)

private:
    std::vector<Ref<Component>> _silenced;
};
DESCRIBED(Witness, Component);

// Makes a text or a picture touchable for a moment, to find out whether something lies in front of it.
class Skin : public Component {
public:
    bool TakesTouches() const override { return isFelt; }

    // Shared by all skins and true only within IsSeen. Skins stay on their parts, but real presses
    // must pass through them as if they weren't there.
    static inline bool isFelt = false;
    AUTHORED(Skin)
};
DESCRIBED(Skin, Component);

struct Place {
    std::string name;
    Ref<SceneObject> part;
    Vector at;  // in the part's own coordinates

    Vector Pixel() const { return Renderer::Current()->Of(*part).ToPixel(at); }
    // Compares controls instead of objects: a text lying over its own button's rim doesn't hide
    // it, but a part of another control does.
    bool IsSeen() const {
        if (!part || !part->IsActiveInHierarchy()) return false;
        Skin::isFelt = true;
        SceneObject* const touched = TouchedAt(Pixel());
        Skin::isFelt = false;
        return touched && ControlAt(touched) == ControlAt(part);
    }
};

void AddRim(SceneObject& part, std::vector<Place>& places) {
    const Area area = part.Area();
    // One unit inside the edge, so that the point still belongs to the part. An area from (-50,
    // -20) to (50, 20) gives (-49, 0) for the left rim and (0, 19) for the upper one.
    const Vector inset{1, 1}, low = area.min + inset, high = area.max - inset, middle = (low + high) * 0.5f;
    const std::string name = part.Path() + ", its ";
    places.push_back({name + "left rim", &part, {low.x, middle.y}});
    places.push_back({name + "right rim", &part, {high.x, middle.y}});
    places.push_back({name + "lower rim", &part, {middle.x, low.y}});
    places.push_back({name + "upper rim", &part, {middle.x, high.y}});
}

void AddLetters(const Label& label, std::vector<Place>& places) {
    constexpr float kBottom = 0.25f, kTop = 0.7f;  // of letters, in their line
    constexpr Vector kHalfALetter{4, 0};
    // The last gap lies behind the last letter, so half a letter is added to the first and
    // subtracted from the last to land on ink. With a height of 40, the points are 10 and 28 above
    // the foot.
    const Label::Gap first = label.GapBefore(0), last = label.GapBefore(std::size_t(label.LetterCount()));
    const std::string name = "\"" + label.Text() + "\" of " + label.Host().Path() + ", its ";
    for (const float height : {kBottom, kTop}) {
        const Vector up{0, first.height * height};
        places.push_back({name + "first letter", &label.Host(), first.foot + up + kHalfALetter});
        places.push_back({name + "last letter", &label.Host(), last.foot + up - kHalfALetter});
    }
}

// The control itself, its texts, and the signs on which these stand.
std::vector<Place> PartsOf(SceneObject& control) {
    std::vector<Place> places;
    AddRim(control, places);
    control.ForEach([&](SceneObject& part) {
        // Parts of a control nested in this one are left to that control's own list.
        if (!part.IsActiveInHierarchy() || ControlAt(&part) != &control) return;
        const Label* label = part.Get<Label>();
        const bool isText = label && label->IsEnabled() && label->LetterCount() > 0;
        const bool isSign = !label && part.Get<Image>() && part.GetInChildren<Label>() && &part != &control;
        if (isText) AddLetters(*label, places);
        if (isSign) AddRim(part, places);
        if (isText || isSign) part.Add<Skin>();
    });
    return places;
}

// Presses each with a finger of its own, all at the same time.
void Press(const std::vector<Place>& places) {
    TheInput().Reset();  // none of them is the second press of a hasty finger
    TheInput().SetMultiTouch(true);
    std::vector<Vector> pixels;
    std::vector<Ref<Witness>> witnesses;
    for (const Place& place : places) {
        // Pixels are fixed before any frame runs, so each finger is lifted where it was put down,
        // even if its control moves or goes.
        pixels.push_back(place.Pixel());
        witnesses.emplace_back(&ControlAt(place.part)->Add<Witness>());
    }
    const auto feed = [&](TouchPhase phase) {
        for (std::size_t i = 0; i < pixels.size(); ++i)
            TheInput().FeedTouch(Driver::kFinger + 1 + std::int64_t(i), phase, pixels[i]);
    };
    feed(TouchPhase::Began);
    Driver::Frames(kPress);
    feed(TouchPhase::Ended);
    Driver::Frames(1);
    // Places, pixels and witnesses share their index. A control may have only one place here,
    // because each place adds a witness.
    for (std::size_t i = 0; i < places.size(); ++i) {
        if (!witnesses[i]) continue;  // the control has gone
        if (!witnesses[i]->hasHeard)
            ADD_FAILURE() << places[i].name << ", is not heard by " << witnesses[i]->Host().Name();
        Destroy(witnesses[i].Get());
    }
    Driver::Frames(kRest);
}

}  // namespace

std::vector<Ref<SceneObject>> Fingertip::NewControls() {
    std::vector<Ref<SceneObject>> controls;
    for (Selectable* control : TheWorld().Root().GetAllInChildren<Selectable>())
        if (control->IsInteractable() && !_touched.contains(control->Host().Path()) &&
            Driver::CanBePressed(control->Host()))
            controls.emplace_back(&control->Host());
    // Entered after the search, so controls that share a path are all found in the same call.
    // Later, anything at a known path is skipped, even a newly built object.
    for (SceneObject* control : controls) _touched.insert(control->Path());
    return controls;
}

void Fingertip::TouchAll() {
    std::vector<std::vector<Place>> parts;
    for (SceneObject* control : NewControls()) parts.push_back(PartsOf(*control));
    while (true) {
        std::vector<Place> places;
        for (auto& left : parts) {
            while (!left.empty() && !left.back().IsSeen()) left.pop_back();
            if (left.empty()) continue;
            places.push_back(left.back());
            left.pop_back();
        }
        if (places.empty()) break;
        Press(places);
    }
    TheInput().SetMultiTouch(false);
}

void Fingertip::WaitUntilIdle() {
    constexpr int kStill = 5;  // in frames: an end often starts something else
    for (int still = 0; still < kStill; Driver::Frames(1)) {
        // Touching comes first, so that whatever still goes on after the presses sets the count
        // back to 0.
        TouchAll();
        still = Driver::WhatGoesOn().empty() ? still + 1 : 0;
    }
}

}  // namespace Engine
