#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Utf8.h"

namespace Engine {

enum class InputKind {
    Standard,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    EmailAddress,
    Password,  // shown as dots
    Pin,       // digits, shown as dots
};
BOOST_DESCRIBE_ENUM(InputKind, Standard, IntegerNumber, DecimalNumber, Alphanumeric, EmailAddress, Password,
                    Pin)

// A line of text that the player writes. A touch begins the typing, and shows the keyboard on devices that
// need one. Enter, the back key or a touch elsewhere ends it; the tab key goes on to the next field.
class InputField : public Selectable, public IDragHandler {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string text) { Set(std::move(text)); }
    void Set(std::string text, bool tellListeners = true);  // is not held to the limit and the kind of text

    void Select();  // begins the typing
    void Deselect();
    bool IsFocused() const { return _isFocused; }
    void SetCharacterLimit(int limit) { _characterLimit = limit; }

    // These events pass the text.
    Event<std::string>& OnValueChanged() { return _onValueChanged; }
    Event<std::string>& OnSelect() { return _onSelect; }
    Event<std::string>& OnSubmit() { return _onSubmit; }    // by the enter key, which has ended the typing
    Event<std::string>& OnEndEdit() { return _onEndEdit; }  // whatever has ended the typing

    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    friend class TextCaret;
    void Take(const Stroke& stroke);
    void Command(Key key);
    void Insert(std::u32string_view letters);
    void Erase(std::size_t from, std::size_t to);
    bool Accepts(char32_t letter, const std::u32string& text, std::size_t place) const;
    void Change(const std::u32string& letters, std::size_t caret);
    std::size_t End() const { return FromUtf8(_text).size(); }
    std::pair<std::size_t, std::size_t> Selected() const { return std::minmax({_anchor, _caret}); }
    void SelectLetters(std::size_t from, std::size_t to);  // leaves the caret at `to`
    std::size_t GapAt(Vector pixel) const;
    InputField& Neighbour(bool isBefore);
    void Show();

    Event<std::string> _onValueChanged, _onSelect, _onSubmit, _onEndEdit;
    std::string _text;
    int _characterLimit = 0;  // 0 for no limit
    InputKind _kind = InputKind::Standard;
    Ref<Label> _label;
    OptionalRef<SceneObject> _placeholder;  // seen while there is no text
    AUTHORED(InputField, _onValueChanged, _onSelect, _onSubmit, _onEndEdit, _text, _characterLimit, _kind,
             _label, _placeholder, SetText, Select)

    bool _isFocused = false;
    bool _isDragged = false;  // by a finger whose release is no click then
    std::size_t _caret = 0;   // how many letters are before it
    std::size_t _anchor = 0;  // likewise; what lies between the two is selected
    double _clicked = -10;    // when
    double _caretMoved = 0;   // the time of its last move, after which it does not blink for a while
    Ref<InputField> _next;    // gets the focus at the end of the frame
    float _scrolled = 0;      // how far the text is moved out of the field, to the left
};

}  // namespace Engine
