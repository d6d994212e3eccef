#pragma once

#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
}  // namespace Engine

namespace Slots {

struct LobbyTileInformation;

// A window about a berth without a machine, or about a machine that only some players may enter yet.
class MachineComingSoonController : public Engine::Component {
public:
    void CloseWindow();
    // Also tells whom a machine lets in already, and when all others.
    void Show(const LobbyTileInformation& tile);

    void OnStarted() override;
    void OnFrame() override;

private:
    Engine::Ref<Engine::Label> _titleText, _text;
    std::string _promisedTitle, _promisedText;  // has gaps for the league, its stars and the day
    Engine::Ref<Engine::Image> _machinePicture;
    Engine::Event<> _machineShown;  // instead of the ship in the fog
    AUTHORED(MachineComingSoonController, _titleText, _text, _promisedTitle, _promisedText, _machinePicture,
             _machineShown, CloseWindow)
};

}  // namespace Slots
