#include "engine/object/Described.h"
#include "game/machine_view/BarUIBuilderBase.h"

namespace Slots {

// Builds the usual bar. It is the last in a list of builders, and so applies if no other one does.
class DefaultBarBuilder : public BarUIBuilderBase {
public:
    bool ShouldBuild() const override { return true; }
};
DESCRIBED(DefaultBarBuilder, BarUIBuilderBase);

}  // namespace Slots
