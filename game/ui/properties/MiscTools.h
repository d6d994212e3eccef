#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"

namespace Engine {
class RenderTexture;
}

// Named values. Any code can set them and any screen can show them, without knowing each other.
//
//     MiscTools::EZPropertyInt::Add("PICKS_LEFT", 3);
//     "EZIntLookup": {"EZIntId": "PICKS_LEFT", "format": "{0} left"}
namespace Slots::MiscTools {

template <class T>
class EZProperty {
public:
    using Shared = std::shared_ptr<EZProperty>;

    static Shared Get(std::string_view id);  // null if nobody has added the value
    // Adds the value, or sets it if it exists already. In that case listeners are told of a number, but not
    // of a text.
    static Shared Add(std::string_view id, T value);
    // A value that is still held can be used, but no longer be found.
    static void Remove(std::string_view id);

    EZProperty();  // -1 or an empty text
    explicit EZProperty(T value) : m_Value(std::move(value)) {}

    const T& Value() const { return m_Value; }
    void SetValue(T value);  // tells the listeners even if the value stays the same

    Engine::Event<EZProperty&> onChanged;

private:
    static std::map<std::string, Shared, std::less<>>& Registered();

    T m_Value;
};

using EZPropertyInt = EZProperty<int>;
using EZPropertyFloat = EZProperty<float>;
using EZPropertyString = EZProperty<std::string>;

// Named pictures that cameras draw on. A picture that is still in use keeps its size.
std::shared_ptr<Engine::RenderTexture> MakeNewRenderTexture(const std::string& id, int w, int h);
// The picture is destroyed when its last user lets go of it.
void ReleaseRenderTexture(const std::string& id);

}  // namespace Slots::MiscTools
