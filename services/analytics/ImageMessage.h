#pragma once

#include <memory>
#include <string>

#include <boost/json/object.hpp>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Services {

// A picture with buttons that the analytics service shows to the player, mostly to tell him of an offer.
// Content has it as a template over "ImageMessage".
class ImageMessage : public Engine::Object, public std::enable_shared_from_this<ImageMessage> {
public:
    ImageMessage(std::string templateName, boost::json::object parameters);

    const boost::json::object Parameters;

    void Show();                                                     // above everything else
    void Close();                                                    // nobody is told
    Engine::SceneObject* DisplayObject() const { return _display; }  // none before it is shown, and after

    Engine::Event<const std::string&> OnDismiss;                     // by the button of this id
    Engine::Event<const std::string&, const std::string&> OnAction;  // likewise, with what the button does

private:
    friend class ImageMessageButton;
    void Answer(const std::string& id, const std::string& action);

    const std::string _template;
    Engine::Ref<Engine::SceneObject> _display;
};

// A button on it: pressed, it closes the message. Its action may be a link into the game.
class ImageMessageButton : public Engine::Component {
public:
    void OnPressed();

    std::shared_ptr<ImageMessage> Message;  // that is shown

private:
    std::string _action;  // none: it only closes
    AUTHORED(ImageMessageButton, _action, OnPressed)
};

}  // namespace Services
