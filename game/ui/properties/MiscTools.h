#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"

namespace Engine {
class RenderTexture;
}

// Values that anybody can set and anybody can show, known by a name: neither side has to know the other.
//
//     MiscTools::EZPropertyInt::Add("PICKS_LEFT", 3);
//     "EZIntLookup": {"EZIntId": "PICKS_LEFT", "format": "{0} left"}
namespace Slots::MiscTools {

template <class T>
class EZProperty {
public:
    using Shared = std::shared_ptr<EZProperty>;

    static Shared Get(std::string_view id);  // none: nobody has added it
    // Sets the value of one that exists; then listeners hear of numbers, but not of texts.
    static Shared Add(std::string_view id, T value);
    static void Remove(std::string_view id);  // who holds it can go on using it, unseen by others

    EZProperty();  // -1, or no text
    explicit EZProperty(T value) : m_Value(std::move(value)) {}

    const T& Value() const { return m_Value; }
    void SetValue(T value);  // listeners hear of it even if nothing changes

    Engine::Event<EZProperty&> onChanged;

private:
    static std::map<std::string, Shared, std::less<>>& Registered();

    T m_Value;
};

using EZPropertyInt = EZProperty<int>;
using EZPropertyFloat = EZProperty<float>;
using EZPropertyString = EZProperty<std::string>;

// Pictures for cameras to draw, known by a name too. One that is still in use keeps its size.
std::shared_ptr<Engine::RenderTexture> MakeNewRenderTexture(const std::string& id, int w, int h);
void ReleaseRenderTexture(const std::string& id);  // it goes with the last one who holds it

}  // namespace Slots::MiscTools
