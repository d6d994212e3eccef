#pragma once

#include "engine/object/Routine.h"
#include "game/startup/loading/AbstractObserver.h"

namespace Slots {

// One step of the loading sequence. It begins as soon as those before it have succeeded, and ends with one
// report:
//
//     class GDPRObserver : public LoadingStep {
//     public:
//         GDPRObserver() : LoadingStep({States::GDPR_STATE, "gdprStartupTime"}) {}
//
//     private:
//         Engine::Routine Work() override {
//             ...
//             Succeed();  // or Fail(ServerErrors::GDPRConsent)
//         }
//     };
//
// What a step waits for counts as done if the scene has no such step.
class LoadingStep : public AbstractObserver {
public:
    using States = ObserverState::States;

    States State() const { return _contract.state; }

    void OnStarted() override;
    void OnNotify(const ObserverPayloads* payloads) override;

protected:
    struct Contract {
        States state;
        const char* analyticsId;
        std::vector<States> after{};  // none: it begins with the scene
    };
    explicit LoadingStep(Contract contract) : _contract(std::move(contract)) {}

    virtual Engine::Routine Work() = 0;

    void Report(float portion) { OnUpdate(portion); }
    void Succeed();
    void Fail(ServerErrors error);

    std::shared_ptr<ObserverPayload> _payload;  // made when the work begins

private:
    void Begin();

    const Contract _contract;
};

}  // namespace Slots
