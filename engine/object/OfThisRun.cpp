#include "engine/object/OfThisRun.h"

#include <vector>

namespace Engine {

// Never destroyed, because other statics may still use those of this run at the end of the program.
static std::vector<std::function<void()>>& Endings() {
    static auto& endings = *new std::vector<std::function<void()>>;
    return endings;
}

void AtEndOfRun(std::function<void()> end) { Endings().push_back(std::move(end)); }

// What ends may use others for the first time, which moves the list.
void EndStatics() {
    for (std::size_t i = 0; i < Endings().size(); ++i) {
        const auto end = Endings()[i];
        end();
    }
}

}  // namespace Engine
