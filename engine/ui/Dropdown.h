#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Toggle.h"

namespace Engine {

// A choice among texts: it shows the chosen one, and when it is touched a list of all of them. The list is an
// object that is switched off until then, with a canvas that lifts it above its surroundings; in it lies the
// item, a toggle with a label, that is copied for each text.
class Dropdown : public Selectable {
public:
    int Value() const { return _value; }
    void SetValue(int value) { Set(value); }
    void Set(int value, bool tellListeners = true);
    Event<int>& OnValueChanged() { return _onValueChanged; }
    std::string ChosenOption() const;  // empty: there are none

    const std::vector<std::string>& Options() const { return _options; }
    void SetOptions(std::vector<std::string> options);  // the value stays, if there is one with that number

    void Open();
    void Close();
    bool IsOpen() const { return _list->IsActive(); }

    void OnPointerClick(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    void Choose(int option);

    Event<int> _onValueChanged;
    std::vector<std::string> _options;
    int _value = 0;
    Ref<Label> _caption;
    Ref<SceneObject> _list;
    Ref<Toggle> _item;
    AUTHORED(Dropdown, _onValueChanged, _options, _value, _caption, _list, _item, SetValue)

    std::vector<Ref<SceneObject>> _shown;
};

}  // namespace Engine
