#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/data/DataTable.h"

namespace Slots {

// Holds the game's data tables across all scenes, and keeps their saved variables from one start to the next.
//
//     DataManager::Instance()->GetTableByName(DataTable::SLOTS)->GetBool(SlotsBools::CAN_SPIN)
class DataManager : public Engine::Component {
public:
    // The manager in the running scenes, or a new one from the template "_DataManager".
    static const Engine::Ref<DataManager>& Instance();

    // Null if there is no such table, with a warning in the log.
    DataTable* GetTableByName(std::string_view tgtId) const;
    DataTable* GameGlobals() const { return GetTableByName(DataTable::GAMEGLOBALS); }

    void Load();
    void Save();

    void OnCreated() override;
    void OnEnabled() override { Load(); }

private:
    static inline Engine::Ref<DataManager> _instance;

    std::vector<std::shared_ptr<DataTable>> dataTables;
    AUTHORED(DataManager, dataTables)
};

}  // namespace Slots
