#pragma once

#include <gmock/gmock.h>

#include "engine/object/Value.h"
#include "engine/render/RendererComponent.h"
#include "tests/support/ScreenTest.h"

namespace Slots {

// Tests effects as content defines and calls them. A frame takes an eighth of a second, because such times
// add up without rounding errors.
class EffectTest : public Engine::ScreenTest {
protected:
    using SceneObject = Engine::SceneObject;

    static void Frames(int count) { WorldTest::Frames(count, 0.125f); }

    SceneObject& Show(const std::string& text) { return *(_shown = &Place(text)); }
    SceneObject& At(const std::string& name) const { return *_shown->FindBelow(name); }
    template <class T>
    T& The() const {
        return *_shown->GetInChildren<T>(true);
    }
    Engine::Material& MaterialAt(const std::string& name) const {
        return *At(name).Get<Engine::RendererComponent>()->SharedMaterial();
    }

    void Call(const boost::json::value& call) const { Engine::Reading{_shown}.ReadCall(call, {})(nullptr); }
    void Call(const char* operation, const boost::json::value& value) const {
        Call(boost::json::object{{operation, value}});
    }

    // Counts the objects of the whole world, after destroyed objects have been removed.
    static std::size_t ObjectCount() {
        WorldTest::Frames(1, 0);
        std::size_t count = 0;
        Engine::TheWorld().Root().ForEach([&](SceneObject&) { ++count; });
        return count;
    }

    std::vector<std::string> FaultsOf(const std::string& text) {
        Engine::Content::Prototype(Write("templates", text));
        return std::exchange(Engine::Content::Faults(), {});
    }

    Engine::Ref<SceneObject> _shown;
};

}  // namespace Slots
