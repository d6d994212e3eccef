#pragma once

#include <functional>

#include <boost/json/value.hpp>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class InputField;
class Label;
}  // namespace Engine

namespace Services {

// The screen of the support desk: first frequent questions, then the conversation.
class SupportDesk : public Engine::Component {
public:
    void Open(boost::json::value metadata, std::function<void()> closed);
    void ShowConversation();

    void OnCreated() override;
    void OnFrame() override;  // closes the desk on the back key

private:
    void SendMessage();
    void RefreshMessages();
    void Leave();

    Engine::Ref<Engine::SceneObject> _questions, _conversation;
    Engine::Ref<Engine::Button> _contactButton, _sendButton, _backButton;
    Engine::Ref<Engine::InputField> _message;
    Engine::Ref<Engine::Label> _messages;
    AUTHORED(SupportDesk, _questions, _conversation, _contactButton, _sendButton, _backButton, _message,
             _messages)

    boost::json::value _metadata;
    std::function<void()> _closed;
};

}  // namespace Services
