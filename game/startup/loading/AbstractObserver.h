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

// A participant of the loading sequence. It stands at the top level of the scene "LoadingView", and names the
// subject to which it reports: `"Login": {"LoginObserver": {"subject": "Startup"}}`.
class AbstractObserver : public Engine::Component, public IObserver {
public:
    Engine::Event<AbstractObserver&, const std::shared_ptr<ObserverPayload>&> OnComplete;
    Engine::Event<float> OnUpdate;  // reports a part of the work; all parts add up to about 1

    // Called after each successful step, with the reports of all successful steps so far. Called with null
    // when all other steps are done.
    void OnNotify(const ObserverPayloads* payloads) override = 0;
    void OnUnregister() override;  // destroys the observer's object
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
