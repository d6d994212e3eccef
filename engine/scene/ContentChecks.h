#pragma once

#include <functional>
#include <string_view>

#include "engine/storage/Resources.h"

namespace Engine::Content {

// How to try out the files of one kind, so that `CheckEverything` finds their faults: a static object in the
// source file that knows the kind.
struct Check {
    Check(std::string_view kind, std::function<void(ResourceFile&)> load);

    std::string_view kind;
    std::function<void(ResourceFile&)> load;
};

}  // namespace Engine::Content
