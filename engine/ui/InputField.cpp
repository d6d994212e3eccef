#include "engine/ui/InputField.h"

#include <SDL.h>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Utf8.h"

namespace Engine {

DESCRIBED(InputField, Selectable);

constexpr float kCaretWidth = 2;

static bool IsSecret(InputKind kind) { return kind == InputKind::Password || kind == InputKind::Pin; }

// ---- The caret ----

// Lies on the label, above its letters, and shows where typing goes.
class TextCaret : public Component {
public:
    void OnDraw(Painter& painter) override {
        if (!field || !field->_isFocused) return;
        const auto& label = *field->_label;
        const Color color = label.Color();
        if (field->_isAllSelected) {
            const Label::Gap end = label.GapBefore(std::size_t(label.LetterCount()));
            painter.Fill(label.GapBefore(0).foot, end.foot + Vector{0, end.height},
                         color.WithAlpha(kSelectionAlpha));
        } else if (std::fmod(Time().real - field->_caretMoved, 2 * kBlink) < kBlink) {
            const Label::Gap gap = label.GapBefore(field->_caret);
            painter.Fill(gap.foot, gap.foot + Vector{kCaretWidth, gap.height}, color);
        }
    }

    OptionalRef<InputField> field;
    AUTHORED(TextCaret, field)

private:
    static constexpr double kBlink = 0.5;
    static constexpr float kSelectionAlpha = 0.3f;
};
DESCRIBED(TextCaret, Component);

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    _label->SetRichText(false);
    _label->SetWrap(false);
    SceneObject& host = _label->Host();
    TextCaret* caret = host.Get<TextCaret>();
    (caret ? *caret : host.Add<TextCaret>()).field = this;
    Show();
}

// ---- Where typing goes ----

void InputField::Select() {
    if (_isFocused || !IsActiveAndEnabled()) return;
    static Ref<InputField> focused;
    if (focused) focused->Deselect();
    focused = this;
    _isFocused = true;
    _caret = FromUtf8(_text).size();
    _caretMoved = Time().real;
    SDL_StartTextInput();
    _onSelect(_text);
}

void InputField::Deselect() {
    if (!std::exchange(_isFocused, false)) return;
    _isAllSelected = false;
    SDL_StopTextInput();
    Show();
    _onEndEdit(_text);
}

void InputField::OnPointerClick(const PointerEvent& event) {
    if (!IsInteractable()) return;
    Select();
    _caret = _label->NearestGap(event.PositionIn(_label->Host()));
    _isAllSelected = false;
}

void InputField::OnFrame() {
    if (!_isFocused) return;
    const auto isElsewhere = [this](const Touch& touch) {
        return touch.phase == TouchPhase::Began && !IsPressed();
    };
    if (std::ranges::any_of(TheInput().Touches(), isElsewhere)) return Deselect();
    if (!IsInteractable()) return;  // for example while the dialog is still opening
    for (const Engine::Stroke& stroke : TheInput().Strokes()) {
        if (!_isFocused) return;  // the enter key or a listener may have ended the typing
        _caretMoved = Time().real;
        Take(stroke);
    }
}

void InputField::OnDisabled() {
    Deselect();
    Selectable::OnDisabled();
}

// ---- Typing ----

void InputField::Take(const Stroke& stroke) {
    if (stroke.isCommand) return Command(stroke.key);
    const std::size_t end = FromUtf8(_text).size();
    _caret = std::min(_caret, end);
    const bool wasAllSelected = std::exchange(_isAllSelected, false);
    if (wasAllSelected &&
        (!stroke.text.empty() || stroke.key == Key::Backspace || stroke.key == Key::Delete)) {
        Erase(0, end);
        if (stroke.text.empty()) return;
    }
    switch (stroke.key) {
        case Key::None: return Insert(FromUtf8(stroke.text));
        case Key::Backspace: return Erase(_caret - std::min<std::size_t>(_caret, 1), _caret);
        case Key::Delete: return Erase(_caret, std::min(_caret + 1, end));
        case Key::Left: _caret -= std::min<std::size_t>(_caret, 1); return;
        case Key::Right: _caret = std::min(_caret + 1, end); return;
        case Key::Home: _caret = 0; return;
        case Key::End: _caret = end; return;
        case Key::Back:
            if (TheInput().TakeBackKey()) Deselect();
            return;
        case Key::Enter: _onSubmit(_text); return Deselect();
        default: return;
    }
}

void InputField::Command(Key key) {
    switch (std::int32_t(key)) {
        case 'a': _isAllSelected = !_text.empty(); return;
        case 'v': return Take({Key::None, Clipboard()});
        case 'c':
        case 'x':
            if (!_isAllSelected || IsSecret(_kind)) return;
            SetClipboard(_text);
            if (key == Key('x')) Take({Key::Delete, {}});
            return;
        default: return;
    }
}

void InputField::Insert(std::u32string_view letters) {
    std::u32string text = FromUtf8(_text);
    for (const char32_t letter : letters) {
        const bool isFull = _characterLimit > 0 && text.size() >= std::size_t(_characterLimit);
        const bool isControl = letter < U' ' || letter == U'\x7f';
        if (!isFull && !isControl && Accepts(letter, text)) text.insert(_caret++, 1, letter);
    }
    Change(text);
}

bool InputField::Accepts(char32_t letter, const std::u32string& text) const {
    const bool isDigit = letter >= U'0' && letter <= U'9';
    const bool isLatin = (letter >= U'a' && letter <= U'z') || (letter >= U'A' && letter <= U'Z');
    const bool isFirst = text.find(letter) == text.npos;
    switch (_kind) {
        case InputKind::Pin: return isDigit;
        case InputKind::IntegerNumber: return isDigit || (letter == U'-' && _caret == 0 && isFirst);
        case InputKind::DecimalNumber:
            return isDigit || (letter == U'-' && _caret == 0 && isFirst) || (letter == U'.' && isFirst);
        case InputKind::Alphanumeric: return isDigit || isLatin;
        case InputKind::EmailAddress:
            return isDigit || isLatin || (letter == U'@' && isFirst) ||
                   std::u32string_view(U".!#$%&'*+-/=?^_`{|}~").find(letter) != std::u32string_view::npos;
        default: return true;
    }
}

void InputField::Erase(std::size_t from, std::size_t to) {
    _caret = from;
    Change(FromUtf8(_text).erase(from, to - from));
}

void InputField::Change(const std::u32string& letters) {
    const std::size_t caret = _caret;
    Set(ToUtf8(letters));
    _caret = caret;
}

void InputField::Set(std::string text, bool tellListeners) {
    if (text == _text) return;
    _text = std::move(text);
    _caret = FromUtf8(_text).size();
    Show();
    if (tellListeners) _onValueChanged(_text);
}

// ---- The look ----

void InputField::OnLateFrame() {
    Selectable::OnLateFrame();
    Show();
}

void InputField::Show() {
    if (_placeholder) _placeholder->SetActive(_text.empty());
    _label->SetText(IsSecret(_kind) ? ToUtf8(std::u32string(FromUtf8(_text).size(), U'•')) : _text);

    // A text that is longer than the field is moved so that the caret stays in sight.
    Placement& place = _label->Host().place;
    const float whole = SizeOf(_label->Host()).x, left = -whole * place.pivot.x, width = whole - kCaretWidth;
    const float caret = _isFocused ? _label->GapBefore(_caret).foot.x - left : 0;
    const float least = std::max(0.f, caret - width);
    const float most = std::max(least, std::min(caret, _label->RenderedSize().x - width));
    const float before = std::exchange(_scrolled, std::clamp(_scrolled, least, most));
    place.position.x += before - _scrolled;
}

}  // namespace Engine
