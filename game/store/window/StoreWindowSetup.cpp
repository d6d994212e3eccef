#include "game/store/window/StoreWindowSetup.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/store/window/StoreSounds.h"

namespace Slots {

DESCRIBED(StoreWindowSetup, Engine::Component);

void StoreWindowSetup::SetStoreTitle(const std::string& text) {
    storeTitle->SetEnabled(!text.empty());
    storeTitle->SetText(text);
}

// Deactivates the old pieces as well, because they are destroyed only at the end of the frame, when the new
// ones are already visible.
void StoreWindowSetup::CleanupCells() {
    for (const auto& container : {cellsParent, bottomParent, headerParent, backgroundParent})
        for (const auto& piece : container->Children()) {
            if (piece->Name().find("Clone") == std::string::npos) continue;
            piece->SetActive(false);
            Engine::Destroy(piece.get());
        }
}

void StoreWindowSetup::LeagueBadgeSoundTrigger() { PlayStoreSound("store_sale_new_05league_announce_event"); }
void StoreWindowSetup::LeagueWallSoundTrigger() {
    PlayStoreSound("store_sale_new_06league_coin_hit_wall_event");
}

}  // namespace Slots
