/*
 * Equips the reels with generators that put a "MYSTERY" on the reel as it is and note on it the
 * symbol it will become.
 */
#include "game/features/mystery/MysterySymbolBufferGenerator.h"

#include "engine/scene/SceneObject.h"
#include "game/features/mystery/MysterySymbolPresentation.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

void MysterySymbolBufferGenerator::GiveToAllReels(IReelManagerOwner& owner) {
    RequireReelsToFollowStrips(owner);
    // A generator is bound to its reel, so each reel gets one of its own.
    for (IReel* reel : owner.ReelManager()->Children())
        reel->SetBufferGenerator(std::make_shared<MysterySymbolBufferGenerator>(owner, *reel));
}

Symbol* MysterySymbolBufferGenerator::GetSymbol(const std::string& symbolName) {
    Symbol* symbol = ReelStripBufferGenerator::GetSymbol(symbolName);
    // The base's method is named explicitly, because the override returns the name unchanged and
    // the mystery would then reveal another "MYSTERY".
    if (auto* mystery = symbolName == kMystery ? symbol->Get<MysterySymbolPresentation>() : nullptr)
        mystery->SymbolToRevealName = ReelStripBufferGenerator::GetActualSymbolName(symbolName);
    return symbol;
}

}  // namespace Slots
