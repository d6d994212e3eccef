/*
 * Declares the cells for headings and for rows with one or two buttons, which keep no row data of
 * their own but look at the object held by the base cell whenever they need it.
 */
#pragma once

#include "engine/ui/Button.h"
#include "game/debug/cells/DebugRows.h"
#include "game/ui/cells/DebugBaseCell.h"

namespace Slots {

// A heading between rows.
class TitleController : public DebugBaseCell {};

// A row with one button.
class SingleButtonController : public DebugBaseCell {
public:
    void OnCreated() override;

    Engine::Ref<Engine::Button> SingleButtonHandler;

private:
    // Null if the cell has no data yet or data of another kind, so callers check it first.
    DebugSingleButtonData* GetData() const {
        return dynamic_cast<DebugSingleButtonData*>(debugControllerData.get());
    }
    void OnPressed();

    AUTHORED(SingleButtonController, SingleButtonHandler)
};

// A row with two buttons.
class DoubleButtonController : public DebugBaseCell {
public:
    void OnCreated() override;
    void UpdateState() override;

    Engine::Ref<Engine::Button> Button1Handler, Button2Handler;

private:
    DebugDoubleButtonData* GetData() const {
        return dynamic_cast<DebugDoubleButtonData*>(debugControllerData.get());
    }
    void OnPressed(bool isFirst);

    AUTHORED(DoubleButtonController, Button1Handler, Button2Handler)
};

}  // namespace Slots
