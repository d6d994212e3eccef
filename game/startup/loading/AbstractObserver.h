#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/startup/loading/ObserverPayload.h"

namespace Slots {

class AbstractSubject;

class IObserver {
public:
    virtual ~IObserver() = default;

    virtual void OnNotify(const ObserverPayloads* payloads) = 0;
    virtual void OnUnregister() = 0;
    virtual void OnRegister() = 0;
};

// Somebody who takes part in the loading sequence. He stands at the top of the scene "LoadingView", and names
// the subject that he reports to: `"Login": {"LoginObserver": {"subject": "Startup"}}`.
class AbstractObserver : public Engine::Component, public IObserver {
public:
    Engine::Event<AbstractObserver&, const std::shared_ptr<ObserverPayload>&> OnComplete;
    Engine::Event<float> OnUpdate;  // a portion of the work is done; all of them add up to about 1

    // Told after each success, with all that there have been; with none once everybody else is done.
    void OnNotify(const ObserverPayloads* payloads) override = 0;
    void OnUnregister() override;  // his object goes
    void OnRegister() override;

    void OnCreated() override;
    void OnFrame() override;

protected:
    Engine::Ref<AbstractSubject> subject;
    float timer = 0;  // seconds since the loading scene began

private:
    AUTHORED(AbstractObserver, subject)
};

}  // namespace Slots
