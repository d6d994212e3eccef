/*
 * Finds or makes the one manager, and passes loading and saving on to its tables. Enabling the
 * component reads the saved variables; quitting or pausing the application writes them back.
 */
#include "game/core/data/DataManager.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "game/core/data/VariableIds.h"

namespace Slots {

DESCRIBED(DataManager, Engine::Component);

constexpr const char* kTemplate = "_DataManager";

const Engine::Ref<DataManager>& DataManager::Instance() {
    if (!_instance) _instance = Engine::TheWorld().FindComponent<DataManager>();
    // The template is used only if the world has no manager yet. Without either, the result stays
    // null, and callers have to expect that.
    if (!_instance && Engine::Content::HasTemplate(kTemplate)) {
        Engine::SceneObject& made = Engine::Content::Place(kTemplate, &Engine::TheScenes().Persistent());
        made.SetName(kTemplate);
        _instance = made.Get<DataManager>();
    }
    return _instance;
}

// A scene that is loaded later may bring a second manager, which is removed.
void DataManager::OnCreated() {
    // Returns before the handlers below are added, so a second manager never saves its tables over
    // those of the first.
    if (Instance() != this) return Engine::Destroy(&Host());
    Engine::TheScenes().KeepAcrossScenes(Host());
    Engine::Application& application = Engine::TheApplication();
    application.Quitting.Add(this, &DataManager::Save);
    // A phone may end a paused game without notice.
    application.PauseChanged.Add(this, [this](bool isPaused) {
        if (isPaused) Save();
    });
}

DataTable* DataManager::GetTableByName(std::string_view tgtId) const {
    // Entries may be null and are skipped. The name has to match exactly, case included.
    for (const auto& table : dataTables)
        if (table && table->Name() == tgtId) return table.get();
    Engine::LogWarning("Cannot Find DataTable:" + std::string(tgtId));
    return nullptr;
}

void DataManager::Load() {
    for (const auto& table : dataTables)
        if (table) table->Load();
    // Comes after the tables are loaded, so that a saved value cannot switch this variable on
    // again.
    DataTable* globals = GameGlobals();
    if (auto* isEditor = globals ? globals->GetBool(GameGlobalsBools::EDITOR_BUILD, true) : nullptr)
        isEditor->SetValue(false);
}

void DataManager::Save() {
    for (const auto& table : dataTables)
        if (table) table->Save();
    // The tables only set their preferences; one flush at the end covers them all.
    Engine::Preferences::Flush();
}

}  // namespace Slots
