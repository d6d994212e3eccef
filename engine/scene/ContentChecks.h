#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>

#include "engine/storage/Resources.h"

namespace Engine::Content {

// Throws if the file is no valid JSON; the text names the line. May be called on any thread.
void CheckReadable(const ResourceFile& file);

// Lets `CheckEverything` find the faults in the files of one kind. Each source file that reads such a kind
// has a static object of this class.
struct Check {
    Check(std::string_view kind, std::function<void(ResourceFile&)> load);

    std::string_view kind;
    std::function<void(ResourceFile&)> load;
};

// What is being read as long as this object lives: a file, something in it, a field.
class BeingRead {
public:
    enum Kind { File, Part };
    explicit BeingRead(std::string_view name, Kind kind = Part)
        : _name(name), _kind(kind), _outer(std::exchange(innermost, this)) {}
    ~BeingRead() { innermost = _outer; }
    BeingRead(const BeingRead&) = delete;
    static std::string Shown();  // from the file on

private:
    static inline const BeingRead* innermost = nullptr;
    std::string_view _name;
    Kind _kind;
    const BeingRead* _outer;
};

// Reports a fault that costs nothing but its own field, and names the place that is being read.
void AddFault(const std::string& reason);

// Lets a class check the fixed texts with which content calls it, as in `{"Lamps.SetTrigger": "Flare"}`. An
// exception becomes a fault of the template that makes the call.
struct CallCheck {
    using Look = void (*)(const Object& target, std::string_view operation, const std::string& text);
    CallCheck(std::type_index target, Look look);

    std::type_index target;
    Look look;
};

}  // namespace Engine::Content
