/*
 * Edits one line of text while the field has the focus, which one field holds at a time. OnFrame
 * feeds key strokes to Take, which moves the caret or edits through Insert and Erase; both end in
 * Change and Set, which store the text, tell listeners and refresh the label. The text is kept as
 * UTF-8 but edited as UTF-32, so caret, anchor and limit count code points, not bytes. The late
 * frame moves the focus after a tab and shows the text again.
 */
#include "engine/ui/InputField.h"

#include <SDL.h>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Utf8.h"

namespace Engine {

DESCRIBED(InputField, Selectable);

constexpr float kCaretWidth = 2;
constexpr double kDoubleClick = 0.4;  // seconds

static bool IsSecret(InputKind kind) { return kind == InputKind::Password || kind == InputKind::Pin; }

// ---- The caret ----

// Lies on the label, above its letters, and shows where typing goes.
class TextCaret : public Component {
public:
    void OnDraw(Painter& painter) override {
        if (!field || !field->_isFocused) return;
        const auto& label = *field->_label;
        const Color color = label.Color();
        // A selection is drawn as a translucent band in place of the blinking caret.
        if (const auto [from, to] = field->Selected(); from != to) {
            const Label::Gap end = label.GapBefore(to);
            painter.Fill(label.GapBefore(from).foot, end.foot + Vector{0, end.height},
                         color.WithAlpha(kSelectionAlpha));
        } else if (std::fmod(Time().real - field->_caretMoved, 2 * kBlink) < kBlink) {
            const Label::Gap gap = label.GapBefore(field->_caret);
            painter.Fill(gap.foot, gap.foot + Vector{kCaretWidth, gap.height}, color);
        }
    }

    OptionalRef<InputField> field;
    AUTHORED(TextCaret, field)

private:
    // Seconds that the caret is lit, then dark. They count from its last move, so a moved caret
    // shows at once: lit at 0.3, dark at 0.7, lit again at 1.1.
    static constexpr double kBlink = 0.5;
    static constexpr float kSelectionAlpha = 0.3f;
};
DESCRIBED(TextCaret, Component);

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    // Typed markup must stay visible letters, or the label's gaps would no longer match positions
    // in the text.
    _label->SetRichText(false);
    _label->SetWrap(false);
    SceneObject& host = _label->Host();
    // The field may be enabled many times, but the label needs one caret.
    TextCaret* caret = host.Get<TextCaret>();
    (caret ? *caret : host.Add<TextCaret>()).field = this;
    Show();
}

// ---- Where typing goes ----

void InputField::Select() {
    if (_isFocused || !IsActiveAndEnabled()) return;
    static Ref<InputField> focused;
    // Before SDL_StartTextInput below, because the other field's Deselect stops text input.
    if (focused) focused->Deselect();
    focused = this;
    _isFocused = true;
    SelectLetters(End(), End());
    SDL_StartTextInput();
    _onSelect(_text);
}

void InputField::Deselect() {
    // The flag falls first, so a listener that deselects the field again doesn't raise the end of
    // editing twice.
    if (!std::exchange(_isFocused, false)) return;
    SDL_StopTextInput();
    Show();
    _onEndEdit(_text);
}

std::size_t InputField::GapAt(Vector pixel) const {
    return _label->NearestGap(PointerEvent{0, pixel, pixel, {}}.PositionIn(_label->Host()));
}

void InputField::OnPointerClick(const PointerEvent& event) {
    if (!IsInteractable() || _isDragged) return;
    Select();
    const std::size_t gap = GapAt(event.position);
    // The exchange stores this click's time and yields the previous one: clicks at 5.0 and 5.3 are
    // a double click, as 5.3 is below 5.4.
    const bool isSecond = Time().real < std::exchange(_clicked, Time().real) + kDoubleClick;
    // The mouse may have gone over a single letter, which is too narrow for a drag.
    if (!isSecond) return SelectLetters(event.finger == kMouse ? GapAt(event.pressPosition) : gap, gap);
    const std::u32string seen = FromUtf8(_label->Text());  // a secret is one word
    // In "ab cd" with the gap at 4, the blank before is at 2 and none follows, so 3 to 5 is
    // selected. Without a blank before, npos + 1 wraps to 0, the start of the text.
    const std::size_t blank = gap > 0 ? seen.rfind(U' ', gap - 1) : seen.npos;
    SelectLetters(blank + 1, std::min(seen.find(U' ', gap), seen.size()));
}

void InputField::OnBeginDrag(const PointerEvent& event) {
    if (!IsInteractable()) return;
    Select();
    // While this is set, OnPointerClick does nothing, so a click can't undo the selection made by
    // dragging.
    _isDragged = true;
    const std::size_t pressed = GapAt(event.pressPosition);
    SelectLetters(pressed, pressed);
}

void InputField::OnDrag(const PointerEvent& event) {
    if (!_isDragged || !_isFocused) return;
    const std::size_t gap = GapAt(event.position);
    SelectLetters(event.finger == kMouse ? _anchor : gap, gap);  // a fingertip is too broad to select
}

void InputField::OnEndDrag(const PointerEvent&) { _isDragged = false; }

void InputField::SelectLetters(std::size_t from, std::size_t to) {
    // The anchor stays where a selection began and the caret is its moving end, so `from` may lie
    // behind `to`. The new time restarts the blinking.
    _anchor = from, _caret = to;
    _caretMoved = Time().real;
}

// The fields around it are one form, which the tab key goes round.
InputField& InputField::Neighbour(bool isBefore) {
    const SceneObject* around = Host().Parent();
    auto form = (around ? *around : Host()).GetAllInChildren<InputField>();
    // This field stays in the list even if it is not interactable, because the search below relies
    // on finding it.
    std::erase_if(form,
                  [this](const InputField* field) { return field != this && !field->IsInteractable(); });
    if (isBefore) std::ranges::reverse(form);
    // Past the last field it begins again: among A, B and C, tab leads from C to A. With the order
    // reversed, A is last and leads to C.
    const auto next = std::ranges::find(form, this) + 1;
    return next == form.end() ? *form.front() : **next;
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
        Take(stroke);
    }
}

void InputField::OnDisabled() {
    Deselect();
    // A drag cut short here must not leave clicks ignored once the field is enabled again.
    _isDragged = false;
    Selectable::OnDisabled();
}

// ---- Typing ----

void InputField::Take(const Stroke& stroke) {
    const std::size_t end = End();
    _anchor = std::min(_anchor, end), _caret = std::min(_caret, end);  // a listener may have cut the text
    if (stroke.isCommand) return Command(stroke.key);
    const auto [from, to] = Selected();
    // Both stop at the ends of the text, so erasing or moving there has no effect.
    const std::size_t before = _caret - std::min<std::size_t>(_caret, 1), after = std::min(_caret + 1, end);
    // An arrow key without shift goes to the edge of a selection, not one letter on: from 2 to 5,
    // left gives 2 and right gives 5.
    const bool isAnySelected = from != to, collapses = isAnySelected && !stroke.isShifted;
    const auto go = [&](std::size_t place) { SelectLetters(stroke.isShifted ? _anchor : place, place); };
    switch (stroke.key) {
        case Key::None: return Insert(FromUtf8(stroke.text));
        case Key::Backspace: return Erase(isAnySelected ? from : before, to);
        case Key::Delete: return Erase(from, isAnySelected ? to : after);
        case Key::Left: return go(collapses ? from : before);
        case Key::Right: return go(collapses ? to : after);
        case Key::Home: return go(0);
        case Key::End: return go(end);
        // Only noted here; OnLateFrame moves the focus.
        case Key::Tab: _next = &Neighbour(stroke.isShifted); return;
        case Key::Back:
            if (TheInput().TakeBackKey()) Deselect();
            return;
        // Listeners hear the end of editing before the submission.
        case Key::Enter: Deselect(); return _onSubmit(_text);
        default: return;
    }
}

void InputField::Command(Key key) {
    const auto [from, to] = Selected();
    // Commands come as plain letters, which are compared by number.
    switch (std::int32_t(key)) {
        case 'a': return SelectLetters(0, End());
        // Pasted text passes the same limit and letter checks as typed text.
        case 'v': return Insert(FromUtf8(Clipboard()));
        case 'c':
        case 'x':
            // A secret can't be copied, and cutting leaves it whole.
            if (from == to || IsSecret(_kind)) return;
            SetClipboard(ToUtf8(FromUtf8(_text).substr(from, to - from)));
            if (key == Key('x')) Erase(from, to);
            return;
        default: return;
    }
}

// What is selected gives way to the letters, unless none of them fits.
void InputField::Insert(std::u32string_view letters) {
    const auto [from, to] = Selected();
    // The selection is taken out before the limit is checked. With a limit of 4, pasting "xyz"
    // over "bc" in "abcd" gives "axyd" with the caret at 3, and the z is dropped.
    std::u32string text = FromUtf8(_text).erase(from, to - from);
    std::size_t caret = from;
    for (const char32_t letter : letters) {
        const bool isFull = _characterLimit > 0 && text.size() >= std::size_t(_characterLimit);
        const bool isControl = letter < U' ' || letter == U'\x7f';
        if (!isFull && !isControl && Accepts(letter, text, caret)) text.insert(caret++, 1, letter);
    }
    if (caret != from) Change(text, caret);
}

bool InputField::Accepts(char32_t letter, const std::u32string& text, std::size_t place) const {
    const bool isDigit = letter >= U'0' && letter <= U'9';
    const bool isLatin = (letter >= U'a' && letter <= U'z') || (letter >= U'A' && letter <= U'Z');
    // True if the letter is not in the text yet, which keeps a sign, point or @ from appearing
    // twice.
    const bool isFirst = text.find(letter) == text.npos;
    switch (_kind) {
        case InputKind::Pin: return isDigit;
        case InputKind::IntegerNumber: return isDigit || (letter == U'-' && place == 0 && isFirst);
        case InputKind::DecimalNumber:
            return isDigit || (letter == U'-' && place == 0 && isFirst) || (letter == U'.' && isFirst);
        case InputKind::Alphanumeric: return isDigit || isLatin;
        case InputKind::EmailAddress:
            return isDigit || isLatin || (letter == U'@' && isFirst) ||
                   std::u32string_view(U".!#$%&'*+-/=?^_`{|}~").find(letter) != std::u32string_view::npos;
        default: return true;
    }
}

void InputField::Erase(std::size_t from, std::size_t to) {
    Change(FromUtf8(_text).erase(from, to - from), from);
}

void InputField::Change(const std::u32string& letters, std::size_t caret) {
    Set(ToUtf8(letters));
    // After Set, which moves the caret to the end.
    SelectLetters(caret, caret);
}

void InputField::Set(std::string text, bool tellListeners) {
    // An unchanged text raises no event and leaves the caret in place.
    if (text == _text) return;
    _text = std::move(text);
    SelectLetters(End(), End());
    Show();
    if (tellListeners) _onValueChanged(_text);
}

// ---- The look ----

void InputField::OnLateFrame() {
    Selectable::OnLateFrame();
    if (InputField* next = std::exchange(_next, nullptr)) {  // late, so that it doesn't hear the tab key, too
        next->Select();
        // All is selected, so that typing replaces the old text.
        next->SelectLetters(0, next->End());
    }
    Show();
}

void InputField::Show() {
    if (_placeholder) _placeholder->SetActive(_text.empty());
    // One dot stands for each code point, so caret positions in the label and the text agree.
    _label->SetText(IsSecret(_kind) ? ToUtf8(std::u32string(FromUtf8(_text).size(), U'•')) : _text);

    // A text that is longer than the field is moved so that the caret stays in sight.
    Placement& place = _label->Host().place;
    // Positions in the label count from its pivot: at a width of 200 and a pivot of 0.5, the left
    // edge is -100.
    const float whole = SizeOf(_label->Host()).x, left = -whole * place.pivot.x, width = whole - kCaretWidth;
    const float caret = _isFocused ? _label->GapBefore(_caret).foot.x - left : 0;
    // The least scroll that shows the caret: at 230 in a width of 198, it is 32. Without the focus
    // the caret counts as 0, which brings the beginning back into sight.
    const float least = std::max(0.f, caret - width);
    // Scrolling stops where the text ends, so that no needless blank opens on the right; a text
    // that fits isn't scrolled.
    const float most = std::max(least, std::min(caret, _label->RenderedSize().x - width));
    const float before = std::exchange(_scrolled, std::clamp(_scrolled, least, most));
    // The label moves by the difference alone, which keeps the position it was given by content.
    place.position.x += before - _scrolled;
}

}  // namespace Engine
