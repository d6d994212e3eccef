#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Services {

// What the device itself shows, above everything else: a question whether the game may do something, or a
// page that only has to be closed. Each is a template.
class DeviceSheet : public Engine::Component {
public:
    // Without `answered` it is a page. If the question is open already, its answer is for all who have asked.
    // The texts are for labels by their names.
    static void Show(const std::string& name, std::function<void(bool allows)> answered = {},
                     const std::vector<std::pair<const char*, std::string>>& texts = {});
    static bool IsOpen();
    static std::string OpenQuestion();  // its name; empty if there is none

    void OnAllowPressed() { Answer(true); }
    void OnDenyPressed() { Answer(false); }  // also closes a page

    void OnCreated() override;
    void OnFrame() override;

private:
    static DeviceSheet* FindQuestion();
    void Answer(bool allows);

    Engine::OptionalRef<Engine::Label> _folderText;  // shows where the game keeps its files
    AUTHORED(DeviceSheet, _folderText, OnAllowPressed, OnDenyPressed)

    std::vector<std::function<void(bool)>> _answered;  // empty for a page
};

}  // namespace Services
