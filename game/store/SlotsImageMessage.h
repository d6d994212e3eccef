#pragma once

#include <memory>

namespace Services {
class ImageMessage;
}

namespace Slots {

// A message of the analytics service, with the store's present prices on its picture.
class SlotsImageMessage {
public:
    explicit SlotsImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage)
        : _imageMessage(std::move(imageMessage)) {}

protected:
    std::shared_ptr<Services::ImageMessage> _imageMessage;
};

}  // namespace Slots
