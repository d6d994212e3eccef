/*
 * Keeps a chosen number within a list of texts and offers them in copies of one toggle. Open
 * builds a background and the copies and notes them in `_shown`; a touch on a copy runs Choose,
 * which closes the list and sets the value. Close removes what Open built and also runs when
 * nothing is open, as SetOptions and OnDisabled call it in either state.
 */
#include "engine/ui/Dropdown.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"

namespace Engine {

DESCRIBED(Dropdown, Selectable);

// Lies behind the opened list and in front of everything else, so that a touch beside the list only closes
// it.
class DropdownBackground : public Component, public IPointerHandler {
public:
    bool TakesTouches() const override { return true; }
    void OnPointerDown(const PointerEvent&) override { dropdown->Close(); }

    OptionalRef<Dropdown> dropdown;
    AUTHORED(DropdownBackground, dropdown)
};
DESCRIBED(DropdownBackground, Component);

void Dropdown::OnEnabled() {
    Selectable::OnEnabled();
    // IsOpen reads the list's own switch, so this is what makes the dropdown begin closed.
    _list->SetActive(false);
    _item->Host().SetActive(false);
}

// ---- The choice ----

void Dropdown::Set(int value, bool tellListeners) {
    // Without options both bounds are 0, so the value becomes 0.
    value = std::clamp(value, 0, std::max(0, int(_options.size()) - 1));
    if (std::exchange(_value, value) == value) return;
    if (tellListeners) _onValueChanged(value);
}

std::string Dropdown::ChosenOption() const {
    const auto chosen = std::size_t(_value);
    return chosen < _options.size() ? _options[chosen] : std::string();
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    Close();
    _options = std::move(options);
    // The old number may now be too high: 4 among three texts becomes 2, without telling
    // listeners.
    Set(_value, false);
}

void Dropdown::OnLateFrame() {
    Selectable::OnLateFrame();
    _caption->SetText(ChosenOption());
    if (IsOpen() && TheInput().TakeBackKey())
        Close();  // in the late frame, so that screens can still see that the back key was meant for the open
                  // list
}

// ---- The list ----

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) Open();
}

void Dropdown::Open() {
    if (IsOpen() || _options.empty() || !IsActiveAndEnabled()) return;
    _list->SetActive(true);
    SceneObject& background = _list->AddChild("Background");
    background.SetAsFirstSibling();
    background.place.size = TheWorld().Size() * 3;  // covers the screen wherever the list lies
    background.Add<LayoutElement>().SetIgnoreLayout(true);
    background.Add<DropdownBackground>().dropdown = this;
    _shown = {&background};

    for (int i = 0; i < int(_options.size()); ++i) {
        Toggle& item = Content::Copy(*_item, _item->Host().Parent());
        const std::string& option = _options[std::size_t(i)];
        item.Host().SetName(option);
        item.Host().SetActive(true);
        // Set silently and before the listener below is added, so that building the list chooses
        // nothing.
        item.Set(i == _value, false);
        if (Label* label = item.GetInChildren<Label>()) label->SetText(option);
        // The toggle's new state doesn't matter: switching the chosen option off chooses it again
        // and closes the list.
        item.OnValueChanged().Add(this, [this, i](bool) { Choose(i); });
        _shown.emplace_back(&item.Host());
    }
}

void Dropdown::Choose(int option) {
    // Closed first, so that listeners to the value find the list shut.
    Close();
    Set(option);
}

void Dropdown::Close() {
    for (SceneObject* object : _shown)
        if (object) object->SetActive(false), Destroy(object);
    _shown.clear();
    _list->SetActive(false);
}

void Dropdown::OnDisabled() {
    Close();
    Selectable::OnDisabled();
}

void Dropdown::CheckContent() {
    // Any sorting group will do, and a Canvas is one.
    if (!_list->Get<SortingGroup>())
        throw std::runtime_error("its list has no Canvas: others would cover it");
}

}  // namespace Engine
