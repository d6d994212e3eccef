/*
 * Adds live texts to a message's picture as soon as the message is wrapped. Every string parameter
 * is offered as a possible text, its name selects a template, and its value styles the copy that
 * is placed on the picture. Parameters with other names are simply passed over.
 */
#include "game/platform_services/campaigns/SlotsImageMessage.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/platform_services/campaigns/ImageMessageCustomText.h"
#include "services/analytics/ImageMessage.h"

namespace Slots {

// The display object is taken from the member because the parameter has been moved from by then.
// This relies on _imageMessage being declared before _displayObject. The message must not be null.
SlotsImageMessage::SlotsImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage)
    : _imageMessage(std::move(imageMessage)), _displayObject(_imageMessage->DisplayObject()) {
    if (_displayObject)
        InitCustomText(_imageMessage->Parameters);
    else
        Engine::LogError("Game Object not found for DDNA Image Message");
}

void SlotsImageMessage::Close() {
    // There is no message if the object was built from a display object alone.
    if (_imageMessage) _imageMessage->Close();
    Engine::Destroy(_displayObject.Get());
}

void SlotsImageMessage::InitCustomText(const boost::json::object& parameters) {
    for (const auto& [name, style] : parameters)
        if (style.is_string()) AddCustomText(name, std::string(style.get_string()));
}

bool SlotsImageMessage::AddCustomText(const std::string& templateName, const std::string& styleString) {
    constexpr std::string_view kPrefix = "gp_iamText_";
    constexpr const char *kDigits = "0123456789", *CustomTextPath = "IAM/";
    // Cuts the number off the end, so "gp_iamText_Amount2" uses the template "gp_iamText_Amount".
    // A name of digits only becomes empty, because npos + 1 is 0.
    const std::string look = templateName.substr(0, templateName.find_last_not_of(kDigits) + 1);
    // Something must follow the prefix, and digits may stand only at the end: "gp_iamText_2Amount"
    // is refused.
    const bool isText = look.starts_with(kPrefix) && look != kPrefix &&
                        look.find_first_of(kDigits) == look.npos &&
                        look.find('/') == look.npos;  // prevents messages from naming any other template
    if (!isText || !Engine::Content::HasTemplate(CustomTextPath + look)) return false;

    const auto* original = Engine::Content::Prototype(CustomTextPath + look).Get<ImageMessageCustomText>();
    if (!original) {
        Engine::LogError("The text template " + look + " has no ImageMessageCustomText component");
        return false;
    }
    // The message covers the whole screen, whose shape varies. The texts are placed relative to the picture.
    Engine::SceneObject* picture = _displayObject->Find("Picture");
    // Without a child named "Picture" the texts are placed relative to the whole message.
    if (!picture) picture = _displayObject;
    Engine::Content::Copy(*original, picture).Init(styleString, picture);
    return true;
}

}  // namespace Slots
