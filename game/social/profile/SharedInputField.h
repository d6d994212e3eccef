#pragma once

#include <string>

#include "engine/ui/InputField.h"

namespace Slots {

// Wraps an input field for components that only need its text.
class SharedInputField : public Engine::Component {
public:
    const std::string& Text() const { return _inputField->Text(); }
    void SetText(std::string text) { _inputField->SetText(std::move(text)); }
    bool IsTextfieldEmpty() const { return Text().empty(); }
    void ClearInputField() { SetText({}); }

    // `argCallback` receives the text. It is removed when `owner` is destroyed.
    void AddOnValueChangedListener(auto* owner, auto argCallback) {
        _inputField->OnValueChanged().Add(owner, argCallback);
    }
    void AddOnSelectListener(auto* owner, auto argCallback) {
        _inputField->OnSelect().Add(owner, argCallback);
    }

private:
    Engine::Ref<Engine::InputField> _inputField;
    AUTHORED(SharedInputField, _inputField)
};

}  // namespace Slots
