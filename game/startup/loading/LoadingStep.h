#pragma once

#include "engine/object/Routine.h"
#include "game/startup/loading/AbstractObserver.h"

namespace Slots {

// A step of the loading sequence. It begins when the steps that it depends on have succeeded, and ends with
// exactly one report:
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
// If the scene does not contain a step that another one depends on, it counts as done.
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
        std::vector<States> after{};  // if empty, the step begins with the scene
    };
    explicit LoadingStep(Contract contract) : _contract(std::move(contract)) {}

    virtual Engine::Routine Work() = 0;

    void Report(float portion) { OnUpdate(portion); }
    void Succeed();
    void Fail(ServerErrors error);

    std::shared_ptr<ObserverPayload> _payload;  // created when the work begins

private:
    void Begin();

    const Contract _contract;
};

}  // namespace Slots
