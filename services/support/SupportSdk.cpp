/*
 * Opens one support desk at a time from a template in the persistent scene, and tells the
 * installed delegate when its session begins and ends. These events go through the main thread's
 * queue. Drafts of mails take a path of their own into a record.
 */
#include "services/support/SupportSdk.h"

#include "engine/object/Clock.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/MainThread.h"
#include "services/storage/ServiceRecord.h"
#include "services/support/SupportDesk.h"

namespace Services {
namespace {

constexpr ServiceRecord kMails("support/mails.jsonl");
constexpr const char* kTemplate = "SupportDesk";

auto& installed = Engine::OfThisRun<SupportSdk::Delegate>();
Engine::Ref<SupportDesk> desk;  // while it is open

// The member is looked up when the posted task runs, so the delegate installed by then is called,
// and an empty function is passed over.
void Tell(std::function<void(const std::string&)> SupportSdk::Delegate::* event) {
    Engine::MainThread::Post([event] {
        if (installed.*event) (installed.*event)("");
    });
}

}  // namespace

void SupportSdk::Install(Settings, Delegate delegate) { installed = std::move(delegate); }

void SupportSdk::ShowFAQs(boost::json::object configuration) {
    if (desk) return;
    if (Engine::Content::HasTemplate(kTemplate)) {
        desk = Engine::Content::Place(kTemplate, &Engine::TheScenes().Persistent()).Get<SupportDesk>();
        desk->Open(configuration["hs-custom-metadata"], [] { Tell(&Delegate::SessionEnded); });
    }
    Tell(&Delegate::SessionBegan);
    // Without the template the session ends as soon as it has begun, so whoever waits for its end
    // isn't kept waiting.
    if (!desk) Tell(&Delegate::SessionEnded);
}

void SupportSdk::ShowConversation(boost::json::object configuration) {
    // If the desk is already open, this drops the new configuration and tells no event.
    ShowFAQs(std::move(configuration));
    if (desk) desk->ShowConversation();
}

bool SupportSdk::IsOpen() { return desk; }

void SupportSdk::KeepMail(const std::string& address, const std::string& subject, const std::string& body) {
    kMails.Add({{"time", Engine::SecondsNow()}, {"to", address}, {"subject", subject}, {"body", body}});
}

}  // namespace Services
