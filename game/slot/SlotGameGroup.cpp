/*
 * Keeps one game of a group playing by holding all the others.
 */
#include "game/slot/SlotGameGroup.h"

#include "engine/object/Described.h"
#include "engine/render/VirtualCamera.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SlotGameGroup, Component);

SlotGame* SlotGameGroup::GetActivatedSlotGame() const {
    // Empty references are skipped, here and in Play.
    for (SlotGame* game : _slotGames)
        if (game && !game->IsPaused()) return game;
    return _slotGames.empty() ? Get<SlotGame>() : _slotGames.front().Get();
}

void SlotGameGroup::OnStarted() {
    // CheckContent has the index tested, so at() finds an entry, though the entry may be null.
    if (const SlotGame* base = _slotGames.at(std::size_t(_baseSlotGameIndex))) Play(*base);
}

// The next game resumes when the holds that were taken before it end.
void SlotGameGroup::Play(const SlotGame& next) {
    std::deque<Hold> others;
    for (SlotGame* game : _slotGames)
        if (game && game != &next) others.emplace_back(*game);
    // The new holds exist before the old ones go, so a game that stays paused is held throughout.
    _others.swap(others);
}

void SlotGameGroup::CheckContent() {
    if (_baseSlotGameIndex < 0 || _baseSlotGameIndex >= std::ssize(_slotGames))
        throw std::runtime_error("its base game is not among its games");
}

}  // namespace Slots
