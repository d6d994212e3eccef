#include "game/effects/TextLinkUtil.h"

#include "engine/app/Device.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"

namespace Slots {

using Engine::Component;
DESCRIBED(TextLinkUtil, Component);

// Only web and mail addresses may be opened. Texts can come from outside the game, and the device would also
// open files and programs.
static bool IsWebOrMail(std::string address) {
    for (char& letter : address) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return address.starts_with("https://") || address.starts_with("http://") ||
           address.starts_with("mailto:");
}

void TextLinkUtil::OnPointerClick(const Engine::PointerEvent& event) {
    const auto* label = Get<Engine::Label>();
    const auto link = label ? label->LinkAt(event.PositionIn(Host())) : std::nullopt;
    if (link && IsWebOrMail(*link)) Engine::TheDevice().OpenAddress(*link);
}

}  // namespace Slots
