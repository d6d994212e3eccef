#pragma once

#include <memory>
#include <string>

#include <boost/json/object.hpp>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Services {

// A picture with buttons that the analytics service shows to the player, mostly for an offer. Its template in
// the content uses "ImageMessage".
class ImageMessage : public Engine::Object, public std::enable_shared_from_this<ImageMessage> {
public:
    ImageMessage(std::string templateName, boost::json::object parameters);

    const boost::json::object Parameters;

    void Show();                                                     // above everything else
    void Close();                                                    // raises no event
    Engine::SceneObject* DisplayObject() const { return _display; }  // null unless it is shown

    Engine::Event<const std::string&> OnDismiss;  // with the id of the button
    // With the id and the action of the button.
    Engine::Event<const std::string&, const std::string&> OnAction;

private:
    friend class ImageMessageButton;
    void Answer(const std::string& id, const std::string& action);

    const std::string _template;
    Engine::Ref<Engine::SceneObject> _display;
};

// A button of the message. It closes the message, and may have an action, such as a link into the game.
class ImageMessageButton : public Engine::Component {
public:
    void OnPressed();

    std::shared_ptr<ImageMessage> Message;  // the message that is shown

private:
    std::string _action;  // empty if it only closes the message
    AUTHORED(ImageMessageButton, _action, OnPressed)
};

}  // namespace Services
