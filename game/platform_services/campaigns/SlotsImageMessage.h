#pragma once

#include <memory>
#include <string>

#include <boost/json/object.hpp>

#include "engine/scene/SceneObject.h"

namespace Services {
class ImageMessage;
}

namespace Slots {

// A message of the analytics service, with the store's present prices on its picture. Each parameter that is
// called like a template of the folder "IAM", "gp_iamText_Amount" or "gp_iamText_Amount2", adds one text.
class SlotsImageMessage {
public:
    explicit SlotsImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage);  // one that is shown
    explicit SlotsImageMessage(Engine::SceneObject* displayObject) : _displayObject(displayObject) {}

    Engine::Ref<Engine::SceneObject> DisplayObject() const { return _displayObject; }
    void Close();

    void InitCustomText(const boost::json::object& parameters);
    bool AddCustomText(const std::string& templateName, const std::string& styleString);

protected:
    std::shared_ptr<Services::ImageMessage> _imageMessage;  // may be none

private:
    Engine::Ref<Engine::SceneObject> _displayObject;
};

}  // namespace Slots
