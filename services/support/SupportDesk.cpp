/*
 * Lets the player write messages to a support desk and keeps them in a record on the device.
 * ShowConversation swaps the questions for the conversation, and SendMessage adds an entry with
 * the metadata from Open. RefreshMessages then reads the record again, so the label shows what was
 * stored. Leave destroys the screen and calls the callback from Open.
 */
#include "services/support/SupportDesk.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "services/storage/ServiceRecord.h"

namespace Services {

using Engine::Component;
DESCRIBED(SupportDesk, Component);

constexpr ServiceRecord kConversation("support/conversation.jsonl");
constexpr std::size_t kMostShown = 5;

void SupportDesk::OnCreated() {
    _contactButton->OnClick().Add(this, &SupportDesk::ShowConversation);
    _sendButton->OnClick().Add(this, &SupportDesk::SendMessage);
    _message->OnSubmit().Add(this, [this](const std::string&) { SendMessage(); });
    _backButton->OnClick().Add(this, &SupportDesk::Leave);
}

// Must be called before the player can leave, since Leave calls `closed` without a check and an
// empty function would throw.
void SupportDesk::Open(boost::json::value metadata, std::function<void()> closed) {
    _metadata = std::move(metadata);
    _closed = std::move(closed);
}

void SupportDesk::ShowConversation() {
    _questions->SetActive(false);
    _conversation->SetActive(true);
    RefreshMessages();
}

void SupportDesk::SendMessage() {
    _message->Select();  // for the next one
    const std::string text = _message->Text();
    // An empty text or one of spaces alone is not stored, and it stays in the field.
    if (text.find_first_not_of(' ') == text.npos) return;
    kConversation.Add({{"time", Engine::SecondsNow()}, {"message", text}, {"metadata", _metadata}});
    _message->SetText("");
    RefreshMessages();
}

void SupportDesk::RefreshMessages() {
    const auto conversation = kConversation.Read();
    // The smaller of the two sizes keeps the unsigned subtraction from wrapping: 3 entries start
    // at 0, and 8 start at 3, which shows the last five.
    const std::size_t first = conversation.size() - std::min(conversation.size(), kMostShown);
    std::string shown;
    for (std::size_t i = first; i < conversation.size(); ++i)
        for (const auto& [kind, who] :
             {std::pair("message", "You: "), std::pair("answer", "Harbour office: ")})
            if (const auto* text = conversation[i].if_contains(kind); text && text->is_string())
                shown += (shown.empty() ? "" : "\n") + (who + std::string(text->get_string()));
    if (!conversation.empty() && !conversation.back().contains("answer"))
        shown += "\nYour message is kept on this device. Nobody answers here.";
    _messages->SetText(shown.empty()
                           ? "Write down what happened. It is kept on this device: nobody answers here yet."
                           : shown);
}

void SupportDesk::OnFrame() {
    // While the player is typing, the back key isn't taken here, so it doesn't close the desk.
    if (!_message->IsFocused() && Engine::TheInput().TakeBackKey()) Leave();
}

void SupportDesk::Leave() {
    Engine::Destroy(&Host());
    _closed();
}

}  // namespace Services
