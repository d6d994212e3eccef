#include "engine/app/Driver.h"
#include "engine/scene/World.h"
#include "game/core/DriverAdditions.h"
#include "services/analytics/ImageMessage.h"
#include "services/stores/LocalAppStore.h"
#include "services/stores/PurchaseSheet.h"

// The steps and states that the store adds to scripts.
namespace Slots {
namespace {

using Services::LocalAppStore;

// Automatic play must never decide whether to pay, so an open purchase sheet stops it with an error.
std::string WhatTheAppStoreDoes() {
    if (Services::PurchaseSheet::IsOpen())
        throw DriverSteps::DecisionNeeded("the PurchaseSheet is open: press PayButton or CancelButton");
    return LocalAppStore::IsInstalled() && LocalAppStore::OnThisDevice()->OwesAnswers()
               ? "the app store has not answered"
               : "";
}

std::string CloseImageMessage() {
    constexpr std::uint64_t kFramesBetweenTaps = 15;
    for (const auto* button : Engine::TheWorld().FindComponents<Services::ImageMessageButton>()) {
        const Engine::SceneObject* message = button->Message ? button->Message->DisplayObject() : nullptr;
        if (!message || message->Parent() || button->Host().Name() != "CloseButton") continue;
        if (Engine::Time().number % kFramesBetweenTaps != 0) return "an image message is open";
        // Something above it has to be closed first.
        if (!Engine::Driver::CanBePressed(button->Host())) continue;
        Engine::Driver::NotePress("ImageMessage");
        Engine::Driver::Tap(button->Host());
        return "an image message was closed";
    }
    return "";
}

const DriverSteps::Addition storeSteps([] {
    using Step = LocalAppStore::Step;
    for (const auto& [name, step] : {std::pair("AppStore", Step::kPayment),
                                     {"AppStoreProducts", Step::kProducts},
                                     {"AppStoreConsuming", Step::kConsuming},
                                     {"Verification", Step::kVerification}})
        DriverSteps::AddService(name, [step](const Services::Fault& fault) {
            LocalAppStore::OnThisDevice()->SetFault(step, fault);
        });
    DriverSteps::AddState([](auto& state) { state["held"] = LocalAppStore::OnThisDevice()->Held(); });
    Engine::Driver::AddBusyCheck(WhatTheAppStoreDoes);
    Engine::Driver::AddBusyCheck(CloseImageMessage);
});

}  // namespace
}  // namespace Slots
