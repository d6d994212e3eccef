#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/core/data/DataManager.h"

namespace Slots {

// Moves its object between two places, by a variable that goes from 0 to 1: a meter that fills up. Used by
// content only.
class DataTableVector3Interpolator : public Engine::Component {
public:
    float GetVar() { return Bind() ? dataVar->Value() : 0; }
    bool SetVar(float val) {
        if (!Bind()) return false;
        dataVar->SetValue(val);
        return true;
    }

    void OnFrame() override {
        if (!Bind()) return;
        const float t = std::clamp(dataVar->Value(), 0.f, 1.f);
        Host().SetPosition(Engine::Lerp(min, max, t));
        Host().place.z = std::lerp(min.z, max.z, t);
    }

private:
    bool Bind() {
        if (dataVar || refId.empty()) return dataVar;
        const auto& manager = DataManager::Instance();
        DataTable* table = refTable ? refTable.get() : manager ? manager->GameGlobals() : nullptr;
        if (table) dataVar = table->GetFloat({refId});
        return dataVar;
    }

    Engine::Vector3 min, max;
    std::string refId;
    std::shared_ptr<DataTable> refTable;  // null for the game's globals
    Engine::Ref<DataVar<float>> dataVar;
    AUTHORED(DataTableVector3Interpolator, min, max, refId, refTable, SetVar)
};
DESCRIBED(DataTableVector3Interpolator, Engine::Component);

}  // namespace Slots
