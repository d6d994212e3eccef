/*
 * Shows a named sheet in the persistent scene and passes the player's one answer to all who asked
 * while it was open. Show places the sheet and adds the callback, a button or the back key leads
 * to Answer, and Answer removes the sheet and runs the callbacks.
 */
#include "services/device/DeviceSheet.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"

namespace Services {

DESCRIBED(DeviceSheet, Engine::Component);

void DeviceSheet::Show(const std::string& name, std::function<void(bool)> answered,
                       const std::vector<std::pair<const char*, std::string>>& texts) {
    // Only questions are looked for, so a page is placed anew each time. A question that is reused
    // keeps the texts it was first shown with.
    DeviceSheet* sheet = answered ? FindQuestion() : nullptr;
    if (!sheet || sheet->Host().Name() != name) {
        Engine::SceneObject& made = Engine::Content::Place(name, &Engine::TheScenes().Persistent());
        made.SetName(name);
        sheet = made.Get<DeviceSheet>();
        for (auto* label : made.GetAllInChildren<Engine::Label>())
            for (const auto& [owner, text] : texts)
                if (label->Host().Name() == owner) label->SetText(text);
    }
    if (answered) sheet->_answered.push_back(std::move(answered));
}

bool DeviceSheet::IsOpen() { return Engine::TheWorld().FindComponent<DeviceSheet>(); }

DeviceSheet* DeviceSheet::FindQuestion() {
    for (DeviceSheet* sheet : Engine::TheWorld().FindComponents<DeviceSheet>())
        if (!sheet->_answered.empty()) return sheet;
    return nullptr;
}
std::string DeviceSheet::OpenQuestion() {
    const DeviceSheet* sheet = FindQuestion();
    return sheet ? sheet->Host().Name() : "";
}

void DeviceSheet::OnCreated() {
    if (_folderText) _folderText->SetText(Engine::Files::Persistent().Path().parent_path().string());
}

void DeviceSheet::OnFrame() {
    if (Engine::TheInput().TakeBackKey()) Answer(false);
}

void DeviceSheet::Answer(bool allows) {
    Engine::Destroy(&Host());
    // The list is emptied before the first callback runs, so a callback that asks again does not
    // join this sheet, but gets a new one.
    for (const auto& answered : std::exchange(_answered, {})) answered(allows);
}

}  // namespace Services
