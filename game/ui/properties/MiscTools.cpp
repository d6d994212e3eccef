/*
 * Keeps a table of named values for each value type, and a table of named render textures. The
 * tables of values own their entries, while the table of pictures only watches them. `Add` changes
 * a known value in place, so everyone who holds its pointer sees the change.
 */
#include "game/ui/properties/MiscTools.h"

#include "engine/object/OfThisRun.h"
#include "engine/render/RenderTexture.h"

namespace Slots::MiscTools {

template <class T>
auto EZProperty<T>::Registered() -> std::map<std::string, Shared, std::less<>>& {
    static auto& registered = Engine::OfThisRun<std::map<std::string, Shared, std::less<>>>();
    return registered;
}

template <class T>
auto EZProperty<T>::Get(std::string_view id) -> Shared {
    // `std::less<>` lets `find` take the view without building a string.
    const auto found = Registered().find(id);
    return found == Registered().end() ? nullptr : found->second;
}

template <class T>
auto EZProperty<T>::Add(std::string_view id, T value) -> Shared {
    const Shared known = Get(id);
    if (!known) return Registered()[std::string(id)] = std::make_shared<EZProperty>(std::move(value));
    if constexpr (std::is_same_v<T, std::string>)
        known->m_Value = std::move(value);
    else
        known->SetValue(value);
    return known;
}

template <class T>
void EZProperty<T>::Remove(std::string_view id) {
    const auto found = Registered().find(id);
    if (found != Registered().end()) Registered().erase(found);
}

template <class T>
EZProperty<T>::EZProperty() : m_Value() {
    if constexpr (!std::is_same_v<T, std::string>) m_Value = -1;
}

template <class T>
void EZProperty<T>::SetValue(T value) {
    m_Value = std::move(value);
    // Raised after the value is stored, so listeners read the new one.
    onChanged(*this);
}

// The members are defined only in this source file, so another value type needs its own line here
// to link.
template class EZProperty<int>;
template class EZProperty<float>;
template class EZProperty<std::string>;

// Weak, because no picture may outlive the graphics device. The pictures belong to their users.
static std::map<std::string, std::weak_ptr<Engine::RenderTexture>> rtDict;

std::shared_ptr<Engine::RenderTexture> MakeNewRenderTexture(const std::string& id, int w, int h) {
    // An unknown name and a picture that has died both give null here, and both lead to a new
    // picture.
    auto picture = rtDict[id].lock();
    if (!picture)
        rtDict[id] = picture = std::make_shared<Engine::RenderTexture>(Engine::Vector{float(w), float(h)});
    return picture;
}
// Forgets the name only. If a user still holds the picture, the next request for this name makes a
// second one.
void ReleaseRenderTexture(const std::string& id) { rtDict.erase(id); }

}  // namespace Slots::MiscTools
