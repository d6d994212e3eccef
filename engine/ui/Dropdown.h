#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Toggle.h"

namespace Engine {

// A choice among texts. The control shows the chosen text, and opens a list of all texts when it is touched.
// The list is an object that is otherwise switched off, with a canvas that lifts it above its surroundings.
// It holds the item, a toggle with a label, which is copied for each text.
class Dropdown : public Selectable {
public:
    int Value() const { return _value; }
    void SetValue(int value) { Set(value); }
    void Set(int value, bool tellListeners = true);
    Event<int>& OnValueChanged() { return _onValueChanged; }
    std::string ChosenOption() const;  // empty if there are no options

    const std::vector<std::string>& Options() const { return _options; }
    // Keeps the chosen number, if the new list is long enough.
    void SetOptions(std::vector<std::string> options);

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
