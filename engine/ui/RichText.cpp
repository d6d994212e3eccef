/*
 * Splits a text with marks into plain letters, a table of formats and an index into it for each
 * letter. Reader walks from one "<" to the next, adds the letters before it in the current format
 * and then opens or closes the mark. Open marks are kept as a list of changes, and Reformat
 * applies them anew to the base format whenever the list changes. What cannot be understood goes
 * into the letters as written.
 */
#include "engine/ui/RichText.h"

#include "engine/object/Value.h"
#include "engine/ui/Utf8.h"

namespace Engine {
namespace {

struct Mark {
    std::string name, value;
};

// "color=red" and "sprite name="coin"" have their value behind the first equals sign.
Mark ReadMark(std::string_view written) {
    const std::size_t equals = written.find('=');
    std::string_view value = equals == written.npos ? "" : written.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
        value = value.substr(1, value.size() - 2);
    // The name ends at the first space or equals sign, whichever comes first, so `sprite
    // name="coin"` gives "sprite" and "coin". Without either, `npos` takes the whole text.
    const std::size_t end = std::min(written.find(' '), equals);
    return {std::string(written.substr(0, end)), std::string(value)};
}

std::optional<Color> ReadColor(const std::string& value) {
    static const std::map<std::string, Color, std::less<>> named{
        {"black", {0, 0, 0}},      {"white", {255, 255, 255}}, {"grey", {128, 128, 128}},
        {"red", {255, 0, 0}},      {"green", {0, 128, 0}},     {"blue", {0, 0, 255}},
        {"yellow", {255, 235, 4}}, {"orange", {255, 128, 0}},  {"purple", {160, 32, 240}},
    };
    if (const auto known = named.find(value); known != named.end()) return known->second;
    try {
        return Color::Parse(value);
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

std::optional<float> ReadSize(const std::string& value, float whole) {
    char* end = nullptr;
    const float number = std::strtof(value.c_str(), &end);
    // Text without a number, zero, negative values and NaN are all refused, which leaves the mark
    // as written. "80%" of a whole of 30 gives 24.
    if (end == value.c_str() || !(number > 0)) return std::nullopt;
    return *end == '%' ? whole * number / 100 : number;
}

// Good for a single Read, which moves the result out. The text has to outlive it, since it keeps
// just a view.
class Reader {
public:
    Reader(std::string_view text, const TextFormat& format) : _written(text) { _text.formats = {format}; }

    RichText Read() {
        std::size_t plain = 0;
        for (std::size_t at = _written.find('<'); at != _written.npos; at = _written.find('<', at)) {
            const std::size_t end = _written.find('>', at);
            if (end == _written.npos) break;
            // `plain` is where the text not yet added begins. These letters have to go in before
            // the mark changes `_format`, or they would get the new look.
            AddLetters(_written.substr(plain, at - plain));
            plain = at;
            const std::string_view mark = _written.substr(at + 1, end - at - 1);
            // After an unknown mark, the search goes on one character later while `plain` stays at
            // the "<". So in "a < <b>" the first "<" remains a letter and the bold mark is still
            // found.
            if (mark.starts_with('/') ? Close(mark.substr(1)) : Open(ReadMark(mark)))
                plain = at = end + 1;
            else
                ++at;
        }
        AddLetters(_written.substr(plain));
        return std::move(_text);
    }

private:
    using Change = std::function<void(TextFormat& format)>;

    void AddLetters(std::string_view written) {
        _text.letters += FromUtf8(written);
        // Fills in the new letters alone and keeps `formatOf` as long as `letters`.
        _text.formatOf.resize(_text.letters.size(), _format);
    }

    bool Open(const Mark& mark) {
        Change change = ChangeBy(mark);
        if (!change) return false;
        _open.emplace_back(mark.name, std::move(change));
        Reformat();
        if (mark.name != "sprite") return true;
        // A sprite has no closing mark: it opens, adds its one letter and closes itself at once.
        AddLetters(ToUtf8(std::u32string_view(&kSprite, 1)));
        return Close("sprite");
    }

    // Marks may overlap: the others that are open go on.
    bool Close(std::string_view name) {
        const auto open =
            std::ranges::find(_open.rbegin(), _open.rend(), name, &std::pair<std::string, Change>::first);
        if (open == _open.rend()) return false;
        // The search runs backwards, so the innermost mark of that name is closed. `base()` points
        // one past the element found, hence the -1.
        _open.erase(open.base() - 1);
        Reformat();
        return true;
    }

    Change ChangeBy(const Mark& mark) {
        if (mark.name == "color") {
            const auto color = ReadColor(mark.value);
            if (color) return [color](TextFormat& format) { format.color = color; };
        } else if (mark.name == "size") {
            // Percentages refer to the text's own size, so nested ones do not multiply: in a text
            // of size 30, 80% inside 50% is still 24.
            const auto size = ReadSize(mark.value, _text.formats[0].size);
            if (size) return [size](TextFormat& format) { format.size = *size; };
        } else if (mark.name == "sprite") {
            const auto sprite = Picture::Find(mark.value);
            if (sprite) return [sprite](TextFormat& format) { format.sprite = sprite; };
        } else if (mark.name == "link") {
            _text.links.push_back(mark.value);
            return [link = int(_text.links.size()) - 1](TextFormat& format) { format.link = link; };
        } else if (mark.name == "b" || mark.name == "i") {
            return [kind = mark.name == "b" ? "Bold" : "Italic"](TextFormat& format) {
                // Builds on the style reached so far: "i" inside "b" looks for "BodyBoldItalic"
                // once "BodyBold" was found. A style that does not exist leaves the format as it
                // is.
                if (const auto style = TextStyle::Find(format.style->Name() + kind)) format.style = style;
            };
        }
        return nullptr;
    }

    // Starting from the base each time is what lets a closed mark vanish while the others stay.
    // Later marks win over earlier ones.
    void Reformat() {
        TextFormat format = _text.formats[0];
        for (const auto& [name, change] : _open) change(format);
        if (_text.formats.size() > 0xffff) return;  // more formats than can be counted are ignored
        _format = std::uint16_t(_text.formats.size());
        _text.formats.push_back(format);
    }

    const std::string_view _written;
    RichText _text;
    std::vector<std::pair<std::string, Change>> _open;
    std::uint16_t _format = 0;  // of the letters that come next
};

}  // namespace

RichText ReadRichText(std::string_view text, const TextFormat& format, bool hasMarks) {
    // Without a "<" there is nothing to read, and an empty `formatOf` gives all letters the first
    // format.
    if (hasMarks && text.find('<') != text.npos) return Reader(text, format).Read();
    return {FromUtf8(text), {format}, {}, {}};
}

}  // namespace Engine
