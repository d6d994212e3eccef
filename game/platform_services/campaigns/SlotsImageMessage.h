#pragma once

#include <memory>
#include <string>

#include <boost/json/object.hpp>

#include "engine/scene/SceneObject.h"

namespace Services {
class ImageMessage;
}

namespace Slots {

// A message of the analytics service whose picture shows the store's current prices. Each parameter that is
// named after a template of the folder "IAM", with or without a number, adds a text: "gp_iamText_Amount" and
// "gp_iamText_Amount2".
class SlotsImageMessage {
public:
    // `imageMessage` must be visible already.
    explicit SlotsImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage);
    explicit SlotsImageMessage(Engine::SceneObject* displayObject) : _displayObject(displayObject) {}

    Engine::Ref<Engine::SceneObject> DisplayObject() const { return _displayObject; }
    void Close();

    void InitCustomText(const boost::json::object& parameters);
    bool AddCustomText(const std::string& templateName, const std::string& styleString);

protected:
    std::shared_ptr<Services::ImageMessage> _imageMessage;  // may be null

private:
    Engine::Ref<Engine::SceneObject> _displayObject;
};

}  // namespace Slots
