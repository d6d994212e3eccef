/*
 * Fallbacks for reels that do not scroll, and symbol queries that work for each kind of reel. The
 * queries go through VisibleSymbols(), so a reel that overrides it to leave out waiting rows
 * changes their results too.
 */
#include "game/reels/IReel.h"

#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

// ---- Only implemented by reels that scroll ----

const std::shared_ptr<ReelLayoutConfig>& IReel::LayoutConfig() const {
    // The function returns a reference, so the null pointer has to outlive the call.
    static const std::shared_ptr<ReelLayoutConfig> none;
    return none;
}
const std::shared_ptr<IReelBufferGenerator>& IReel::BufferGenerator() const {
    static const std::shared_ptr<IReelBufferGenerator> none;
    return none;
}
Engine::Ref<IReelSpinMotion> IReel::SpinMotion() const { return {}; }

bool IReel::IsFastStopped() const {
    const auto motion = SpinMotion();
    return motion && motion->IsFastStopping();
}

void IReel::NudgeStart(const NudgeState&) {
    Engine::LogError("The reel " + Host().Path() + " cannot be nudged");
    // Raised before NudgeStart returns, so a caller that waits for the end must subscribe first.
    NudgeFinished(this);
}

void IReel::ReplaceSymbol(std::int32_t, Symbol*) {
    throw std::logic_error("The reel " + Host().Path() + " cannot replace one of its symbols");
}

// ---- Symbols ----

std::vector<Symbol*> IReel::VisibleSymbols() const {
    std::vector<Symbol*> rows;
    for (const auto& symbol : Symbols()) rows.push_back(symbol);
    return rows;
}

bool IReel::IsSymbolVisible(std::string_view symbolName) const {
    return !GetAllVisibleSymbolIndices(symbolName).empty();
}

std::vector<std::int32_t> IReel::GetAllVisibleSymbolIndices(std::string_view argSymbolName) const {
    const std::vector<Symbol*> visible = VisibleSymbols();
    std::vector<std::int32_t> indices;
    // Empty rows are skipped but still counted: A, null, A gives 0 and 2 for A.
    for (std::size_t i = 0; i < visible.size(); ++i)
        if (visible[i] && visible[i]->ReelStripName() == argSymbolName) indices.push_back(std::int32_t(i));
    return indices;
}

std::optional<std::uint32_t> IReel::GetFirstIndexOfVisibleSymbol(std::string_view symbolName) const {
    // The window index counts the waiting row above, so index 3 becomes visible row 2.
    for (const Symbol* symbol : VisibleSymbols())
        if (symbol && symbol->ReelStripName() == symbolName) return symbol->ReelWindowIndex() - 1;
    return std::nullopt;
}

}  // namespace Slots
