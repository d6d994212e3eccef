/*
 * Keeps one list of reactions for each moment and runs the whole list, in order of registration,
 * when a screen's dialog reaches it. The filter from `OnlyFor` inside each reaction decides
 * whether it applies.
 */
#include "game/ui/dialogs/AfterDialog.h"

namespace Slots {

DialogReaction::DialogReaction(Moment moment, Function react) { At(moment).push_back(std::move(react)); }

std::vector<DialogReaction::Function>& DialogReaction::At(Moment moment) {
    static std::vector<Function> asItLeaves, afterwards;
    return moment == Moment::WillDismiss ? asItLeaves : afterwards;
}

OverlayProtocolNode DialogReaction::Of(Engine::Component& screen) {
    const auto reactAt = [&screen](Moment moment) {
        return Engine::Tied(&screen, [&screen, moment](Overlay& dialog, auto button) {
            // The list is read at the time of the call, so reactions registered after `Of` run
            // too.
            for (const Function& react : At(moment)) react(screen, dialog, button);
        });
    };
    return {.WillDismissOverlay = reactAt(Moment::WillDismiss),
            .DidDismissOverlay = reactAt(Moment::DidDismiss)};
}

}  // namespace Slots
