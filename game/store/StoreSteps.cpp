#include "engine/app/Driver.h"
#include "game/core/DriverAdditions.h"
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
});

}  // namespace
}  // namespace Slots
