/*
 * Turns the text of a link into `DeepLinkData` and hands it to the delegate. `Split` checks the
 * scheme and cuts out the verb and noun, then `ProcessDeepLinkUrl` translates these to enumerators
 * and collects the parameters. Text that can't be split, or that repeats a key, gives no link, and
 * the delegate gets its default action instead.
 */
#include "game/ui/deep_links/DeepLinkListener.h"

#include <boost/describe/enum_from_string.hpp>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/tasks/MainThread.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DeepLinkListener, Component);

namespace {

constexpr std::string_view kScheme = "lqs://";

// Reads the parts of a link from left to right.
class LinkReader {
public:
    explicit LinkReader(std::string_view text) : _rest(text) {}

    std::string_view Word() {  // letters, digits and underscores; may be empty
        // The parameter is an unsigned char because `isalnum` is undefined for negative values,
        // which bytes above 127 could otherwise become.
        const auto end = std::ranges::find_if_not(
            _rest, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
        const std::string_view word = _rest.substr(0, end - _rest.begin());
        _rest.remove_prefix(word.size());
        return word;
    }
    bool Skip(std::string_view letters) {  // skips one character if it is one of these
        if (_rest.empty() || letters.find(_rest.front()) == letters.npos) return false;
        _rest.remove_prefix(1);
        return true;
    }
    // Skips everything up to one of these characters, and the character itself.
    bool SkipTo(std::string_view letters) {
        // If none of the characters is left, `find_first_of` returns `npos` and the minimum is the
        // whole rest. Then `Skip` finds nothing and returns false, which ends the parameter loop.
        _rest.remove_prefix(std::min(_rest.size(), _rest.find_first_of(letters)));
        return Skip(letters);
    }

private:
    std::string_view _rest;
};

// The views point into the url that was split, so its text must outlive them.
struct Parts {
    std::string_view verb, noun;
    LinkReader parameters;
};

std::optional<Parts> Split(std::string_view url) {
    if (!url.starts_with(kScheme)) return std::nullopt;
    LinkReader reader(url.substr(kScheme.size()));
    const std::string_view verb = reader.Word();
    const std::string_view noun = reader.Skip("/") ? reader.Word() : "";
    if (verb.empty() || noun.empty()) return std::nullopt;
    return Parts{verb, noun, reader};
}

// An unknown name is logged but doesn't reject the link: `value` then keeps what it had before.
template <class Enumeration>
void Read(std::string_view text, Enumeration& value, const char* what, const char* where) {
    const std::string name(text);
    if (!boost::describe::enum_from_string(name.c_str(), value))
        Engine::LogError(std::string(what) + name + " is not valid, please check " + where + " enumerator.");
}

}  // namespace

bool DeepLinkListener::IsDeepLinkURL(std::string_view url) { return Split(url).has_value(); }

std::optional<DeepLinkData> DeepLinkListener::ProcessDeepLinkUrl(std::string_view url) {
    auto parts = Split(url);
    if (!parts) return std::nullopt;
    DeepLinkData link;
    Read(parts->verb, link.DeepLinkAction, "Deep link action ", "DeepLinkAction");
    Read(parts->noun, link.DeepLinkNavigationLocation, "Deep link navigation location ",
         "DeepLinkNavigationLocation");
    // Each round starts after the next "?" or "&", so a broken parameter is passed over: in
    // "?a&b=2", "a" has no "=" and only b = 2 is stored. A value ends at the first character that
    // `Word` doesn't take, so "id=x-y" stores "x".
    while (parts->parameters.SkipTo("?&")) {
        const std::string_view key = parts->parameters.Word();
        if (key.empty() || !parts->parameters.Skip("=")) continue;
        const std::string_view value = parts->parameters.Word();
        if (value.empty()) continue;
        // The same key twice is ambiguous.
        if (!link.ParameterStrings.emplace(key, value).second) return std::nullopt;
    }
    return link;
}

void DeepLinkListener::URLOpened(const std::string& url) {
    // Without a delegate the link is dropped, not kept for later.
    if (!DeepLinkDelegate) return;
    if (const auto link = ProcessDeepLinkUrl(url))
        DeepLinkDelegate->OnDeepLinkNavigationAction(*link);
    else
        DeepLinkDelegate->OnDeepLinkDefaultAction();
}

void DeepLinkListener::DeepLinkListenerReady() {
    Engine::MainThread::Post([] {
        // The exchange empties `LaunchedURL`, so the starting link is delivered only once.
        // Delegates that become ready later get an empty url, which `Split` refuses, and so their
        // default action. The instance is looked up when the task runs, because it may have
        // changed since the call.
        if (const auto& listener = Instance()) listener->URLOpened(std::exchange(LaunchedURL, ""));
    });
}

}  // namespace Slots
