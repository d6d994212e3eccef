#pragma once

#include <functional>

#include "engine/object/Event.h"
#include "engine/object/Value.h"
#include "engine/scene/Component.h"

namespace Slots {

// What happens to the loading display when the data have arrived.
enum class LoadingType { Destroy, Hide };
BOOST_DESCRIBE_ENUM(LoadingType, Destroy, Hide)

// Shows a loading display while a screen waits for its data:
//
//     _loading->InitializeLoad<Clubs>([&](auto done) { access.SearchClubs(request, done); },
//                                     [this](Clubs found) { Show(found); });
class LoadingDataController : public Engine::Component {
public:
    using Action = std::function<void()>;
    template <class Value>
    using ActionWith = std::function<void(Value)>;

    // The request receives a callback, which it has to call when it is completed.
    void InitializeLoad(std::function<void(Action)> requestBeingMade, Action callbackWhenCompleted);
    template <class Value>
    void InitializeLoad(std::function<void(ActionWith<Value>)> requestBeingMade,
                        ActionWith<Value> callbackWhenCompleted);

private:
    bool Begin(bool hasRequest);
    void Finish();

    Engine::Ref<Engine::SceneObject> _loadingDisplay;
    Engine::Event<> _loadingDisplayStarted, _loadingDisplayFinished;
    LoadingType _loadingType = LoadingType::Destroy;

    AUTHORED(LoadingDataController, _loadingDisplay, _loadingDisplayStarted, _loadingDisplayFinished,
             _loadingType)
};

template <class Value>
void LoadingDataController::InitializeLoad(std::function<void(ActionWith<Value>)> requestBeingMade,
                                           ActionWith<Value> callbackWhenCompleted) {
    if (!Begin(bool(requestBeingMade))) return;
    requestBeingMade(Engine::Tied(this, [this, callback = std::move(callbackWhenCompleted)](Value value) {
        Finish();
        if (callback) callback(std::move(value));
    }));
}

}  // namespace Slots
