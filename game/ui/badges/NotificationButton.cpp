#include "game/ui/badges/NotificationButton.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/state/social/NotificationData.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(NotificationButton, Engine::Component);

// Sources answer later, and their answers to an earlier request must not be added.
void NotificationButton::RefreshCount() {
    count = 0;
    Add(0);
    const int question = ++_questions;
    for (const auto& source : _data)
        source->GetData(Engine::Tied(this, [this, question](int more) {
            if (question == _questions) Add(more);
        }));
}

void NotificationButton::Add(int more) {
    count += more;
    if (count > 0) _pipText->SetText(std::to_string(count));
    _parentPipObject->SetActive(count > 0);
}

}  // namespace Slots
