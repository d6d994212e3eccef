#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "engine/object/Event.h"
#include "engine/object/Vector.h"
#include "engine/scene/Component.h"

namespace Engine {
class Picture;
}

// Components that do not know each other talk over channels. A data asset names the channel:
//
//     content/data/PromptAnswered.json      {"EventIdentifier": {"id": 1}}
//
// Code or content that refers to this asset can send on the channel. Every receiver with the same number then
// calls what content has bound to it:
//
//     SendTo(_promptAnswered);
//     "Button": "@PromptAnswered.SendToReceivers"
//     "EventReceiver": {"eventIdentifier": "PromptAnswered", "events": {"Lamps.SetTrigger": "Flare"}}
//
// Each type of value has a class of its own, and the numbers of one class mean nothing to another.
namespace Slots {

template <class... Values>
class EventReceiverOf;

template <class... Values>
class EventIdentifierOf : public Engine::Asset {
public:
    int Id() const { return _id; }
    void SendToReceivers(Values... values) { EventReceiverOf<Values...>::SendToReceivers(*this, values...); }
    void TriggerEvent(Values... values) { SendToReceivers(values...); }

private:
    int _id = 0;
    std::string _description;  // a note for authors

    AUTHORED(EventIdentifierOf, _id, _description, SendToReceivers, TriggerEvent)
};

// Calls all receivers that listen now, the latest first. Does nothing if content has left the identifier
// empty.
template <class... Values>
void SendTo(const std::shared_ptr<EventIdentifierOf<Values...>>& identifier,
            std::type_identity_t<Values>... values) {
    if (identifier) identifier->SendToReceivers(values...);
}

// Listens while it is enabled; with `listenWhenDisabled`, from its first activation until it is destroyed.
template <class... Values>
class EventReceiverOf : public Engine::Component {
public:
    using Identifier = EventIdentifierOf<Values...>;

    static void SendToReceivers(const Identifier& identifier, Values... values);

    const std::shared_ptr<Identifier>& EventIdentifier() const { return _eventIdentifier; }
    void SetEventIdentifier(std::shared_ptr<Identifier> identifier);

    void OnCreated() override {
        if (_listenWhenDisabled) Register();
    }
    void OnEnabled() override {
        if (!_listenWhenDisabled) Register();
    }
    void OnDisabled() override {
        if (!_listenWhenDisabled) Unregister();
    }
    void OnDestroyed() override { Unregister(); }
    void CheckContent() override;

private:
    struct Place {
        int id;
        std::uint64_t order;  // counts the registrations
        auto operator<=>(const Place&) const = default;
    };

    void Register();
    void Unregister();

    static inline std::map<Place, EventReceiverOf*> _registered;
    static inline std::uint64_t _registrations = 0;

    std::shared_ptr<Identifier> _eventIdentifier;
    Engine::Event<Values...> _events;
    bool _listenWhenDisabled = false;
    std::optional<Place> _place;

    AUTHORED(EventReceiverOf, _eventIdentifier, _events, _listenWhenDisabled)
};

// ---- The channels ----

using EventIdentifier = EventIdentifierOf<>;
using BoolEventIdentifier = EventIdentifierOf<bool>;
using IntEventIdentifier = EventIdentifierOf<int>;
using FloatEventIdentifier = EventIdentifierOf<float>;
using StringEventIdentifier = EventIdentifierOf<const std::string&>;
using SpriteEventIdentifier = EventIdentifierOf<const std::shared_ptr<Engine::Picture>&>;
using SceneObjectEventIdentifier = EventIdentifierOf<Engine::Ref<Engine::SceneObject>>;
using Vector2EventIdentifier = EventIdentifierOf<Engine::Vector>;
using Vector3EventIdentifier = EventIdentifierOf<Engine::Vector3>;

using EventReceiver = EventReceiverOf<>;
using BoolEventReceiver = EventReceiverOf<bool>;
using IntEventReceiver = EventReceiverOf<int>;
using FloatEventReceiver = EventReceiverOf<float>;
using StringEventReceiver = EventReceiverOf<const std::string&>;
using SpriteEventReceiver = EventReceiverOf<const std::shared_ptr<Engine::Picture>&>;
using SceneObjectEventReceiver = EventReceiverOf<Engine::Ref<Engine::SceneObject>>;
using Vector2EventReceiver = EventReceiverOf<Engine::Vector>;
using Vector3EventReceiver = EventReceiverOf<Engine::Vector3>;

// Events of components, to which content binds calls.
using BoolVexelEvent = Engine::Event<bool>;
using IntVexelEvent = Engine::Event<int>;
using LongVexelEvent = Engine::Event<std::int64_t>;
using FloatVexelEvent = Engine::Event<float>;
using StringVexelEvent = Engine::Event<const std::string&>;
using SpriteVexelEvent = Engine::Event<const std::shared_ptr<Engine::Picture>&>;
using SceneObjectVexelEvent = Engine::Event<Engine::Ref<Engine::SceneObject>>;
using Vector2VexelEvent = Engine::Event<Engine::Vector>;
using Vector3VexelEvent = Engine::Event<Engine::Vector3>;

// ---- Templates ----

// The search starts anew after each call, because a call may add and remove receivers. A new receiver waits
// for the next send, and a removed one is not called any more.
template <class... Values>
void EventReceiverOf<Values...>::SendToReceivers(const Identifier& identifier, Values... values) {
    Place last{identifier.Id(), _registrations + 1};
    while (true) {
        auto next = _registered.lower_bound(last);
        if (next == _registered.begin() || (--next)->first.id != last.id) return;
        last = next->first;
        next->second->_events(values...);
    }
}

template <class... Values>
void EventReceiverOf<Values...>::SetEventIdentifier(std::shared_ptr<Identifier> identifier) {
    const bool isListening = _place.has_value();
    Unregister();
    _eventIdentifier = std::move(identifier);
    if (isListening) Register();
}

template <class... Values>
void EventReceiverOf<Values...>::CheckContent() {
    if (!_eventIdentifier) throw std::runtime_error("its eventIdentifier is missing");
}

template <class... Values>
void EventReceiverOf<Values...>::Register() {
    if (!_eventIdentifier) return;
    _place = {_eventIdentifier->Id(), ++_registrations};
    _registered.emplace(*_place, this);
}

template <class... Values>
void EventReceiverOf<Values...>::Unregister() {
    if (_place) _registered.erase(*_place);
    _place.reset();
}

}  // namespace Slots
