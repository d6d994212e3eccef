#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// A dialog of another folder. It is known by the names of its class, which its template has too, and of the
// operation that takes what it needs, which its AUTHORED line has:
//
//     NamedDialog("LevelUpScript", finished).Show().Call("ShowLevelUp", level, levelInfo, finished);
//
// One that the game does not have counts as closed by the player: the log says so, and in the next frame the
// callback runs.
class NamedDialog {
public:
    explicit NamedDialog(std::string name, std::function<void()> closed = {});

    NamedDialog& Show();
    template <class... Values>
    NamedDialog& Call(std::string_view operation, const Values&... values) {
        const Given given[] = {{&typeid(Values), &values}..., {}};
        Call(operation, std::span(given, sizeof...(Values)));
        return *this;
    }

    static void AnswerInNextFrame(std::function<void()> closed);  // nothing for none

    bool IsMissing() const { return !_dialog; }
    const Engine::Ref<Overlay>& Dialog() const { return _dialog; }

private:
    struct Given {
        const std::type_info* type = nullptr;
        const void* value = nullptr;
    };
    void Call(std::string_view operation, std::span<const Given> values);
    void GiveUp();

    std::string _name;
    std::function<void()> _closed;
    Engine::Ref<Overlay> _dialog;
};

}  // namespace Slots
