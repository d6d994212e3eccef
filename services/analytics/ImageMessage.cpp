/*
 * Places the message's template in the scene and turns the press of a button into one of two
 * events, after the display is gone.
 */
#include "services/analytics/ImageMessage.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Services {

using Engine::Component;
DESCRIBED(ImageMessageButton, Component);

ImageMessage::ImageMessage(std::string templateName, boost::json::object parameters)
    : Parameters(std::move(parameters)), _template(std::move(templateName)) {}

void ImageMessage::Show() {
    if (_display || !Engine::Content::HasTemplate(_template)) return;
    _display = &Engine::Content::Place(_template);
    // Every button shares ownership of the message, so a `shared_ptr` must already own it when
    // `Show` is called.
    for (auto* button : _display->GetAllInChildren<ImageMessageButton>())
        button->Message = shared_from_this();
}

// `_display` is emptied first, so that a later `Show` can place the template again.
void ImageMessage::Close() { Engine::Destroy(std::exchange(_display, nullptr).Get()); }

void ImageMessage::Answer(const std::string& id, const std::string& action) {
    Close();
    if (action.empty())
        OnDismiss(id);
    else
        OnAction(id, action);
}

void ImageMessageButton::OnPressed() {
    if (Message) Message->Answer(Host().Name(), _action);
}

}  // namespace Services
