#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Opens a dialog of another folder without including its header. The dialog is found by the name of its
// class, which is also the name of its template, and set up through an operation in its AUTHORED line:
//
//     NamedDialog("LevelUpScript", finished).Show().Call("ShowLevelUp", level, levelInfo, finished);
//
// A dialog that is missing in this game counts as closed by the player: the log says so, and the callback
// runs in the next frame.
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

    static void AnswerInNextFrame(std::function<void()> closed);  // `closed` may be empty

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
