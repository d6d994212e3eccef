#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/storage/Resources.h"

namespace Engine::Content {

// Throws the error of a file that is no JSON at all, with its line. Any thread may ask.
void CheckReadable(const ResourceFile& file);

// How to try out the files of one kind, so that `CheckEverything` finds their faults: a static object in the
// source file that knows the kind.
struct Check {
    Check(std::string_view kind, std::function<void(ResourceFile&)> load);

    std::string_view kind;
    std::function<void(ResourceFile&)> load;
};

// The same for calls that content makes with a fixed text, where the class that is called knows which texts
// mean something: `{"Lamps.SetTrigger": "Flare"}`. What it throws becomes a fault of the caller's template.
struct CallCheck {
    using Look = void (*)(const Object& target, std::string_view operation, const std::string& text);
    CallCheck(std::type_index target, Look look);

    std::type_index target;
    Look look;
};

}  // namespace Engine::Content
