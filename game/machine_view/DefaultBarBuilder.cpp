#include "engine/object/Described.h"
#include "game/machine_view/BarUIBuilderBase.h"

namespace Slots {

// Last in a list of builders: its bar is there whenever no other one wants to be.
class DefaultBarBuilder : public BarUIBuilderBase {
public:
    bool ShouldBuild() const override { return true; }
};
DESCRIBED(DefaultBarBuilder, BarUIBuilderBase);

}  // namespace Slots
