/*
 * Turns the names of sorting layers into places in a list, and back. The list is parsed once and
 * kept with its resource file; without the file, a built-in list serves. Layers store only their
 * place, so the list may grow at its end but must not be reordered.
 */
#include "engine/render/Sorting.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Painter.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"

namespace Engine {

DESCRIBED(SortingGroup, Component);

namespace {

// The names of the layers, from {"layers": ["Default", "Overlay"]}.
std::vector<std::string>& Names() {
    using List = std::vector<std::string>;
    static List withoutContent{"Default"};
    ResourceFile* file = Resources::Find("index", "sorting");
    if (!file) return withoutContent;
    if (!file->kept) {
        auto names = boost::json::value_to<List>(Content::Parse(*file).at("layers"));
        // Place 0 is what a layer has by default. A list of only "Overlay" becomes "Default",
        // "Overlay", with places 0 and 1.
        if (names.empty() || names[0] != "Default") names.insert(names.begin(), "Default");
        file->kept = std::make_shared<List>(std::move(names));
    }
    return *static_cast<List*>(file->kept.get());
}

}  // namespace

SortingLayer::SortingLayer(std::string_view name) {
    if (name.empty()) return;
    std::vector<std::string>& names = Names();
    const auto known = std::ranges::find(names, name);
    // For an unknown name this is the size of the list, say 2 after two names. Appending the name
    // below gives it that very place, and the next lookup finds it.
    _place = std::uint8_t(known - names.begin());
    if (known != names.end()) return;
    LogWarning("There is no sorting layer \"" + std::string(name) + "\"");
    if (names.size() < 255) names.emplace_back(name);
}

const std::string& SortingLayer::Name() const {
    const std::vector<std::string>& names = Names();
    return names[_place < names.size() ? _place : 0];
}

bool SortingLayer::Exists(std::string_view name) { return std::ranges::count(Names(), name); }

void Value<SortingLayer>::Read(SortingLayer& layer, const boost::json::value& json, Reading&) {
    const std::string_view name = json.as_string();
    // Must come first, because the constructor would add an unknown name to the list.
    if (!SortingLayer::Exists(name)) throw std::runtime_error("no such sorting layer " + Shown(json));
    layer = SortingLayer(name);
}

void SortingGroup::OnDraw(Painter& painter) { painter.Sort(_sortingLayer, _sortingOrder); }

}  // namespace Engine
