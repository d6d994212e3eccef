#include "game/reels/LinearReelSpinMotion.h"

#include "engine/object/Clock.h"
#include "game/core/text/Format.h"
#include "game/reels/IMachine.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolMapCollection.h"
#include "game/reels/symbols/SymbolPool.h"
#include "services/crash_reports/Crashlytics.h"

namespace Slots {

void LinearReelSpinMotion::SwapReelConfig(std::shared_ptr<ReelConfig> argReelConfig) {
    _owner.SetReelConfig(std::move(argReelConfig));
}

void LinearReelSpinMotion::ResetMotion() {
    _allowedToFinish = _isFastStopping = _hasReelSpliced = false;
    _currentMotionTime = _distanceCursor = _spliceDistance = 0;
    _speedModifier = 1;
    _rowsToTakeIn = _splicedSymbolsCount = 0;
}

// ---- One frame ----

void LinearReelSpinMotion::ApplyMotion() {
    const float seconds = Engine::Time().delta;
    const float modifier = _speedModifier > 0 ? _speedModifier : 1;
    float distance = seconds * _owner.ReelConfig()->SpinSpeed() * modifier;
    if (CanSplice()) Splice();
    // A last frame with only a short way to go would look like a halt, so the one before it goes that, too.
    if (_hasReelSpliced && _spliceDistance < distance * 1.5f) distance = _spliceDistance;
    _currentMotionTime += seconds;

    MoveSymbols(distance);
    _distanceCursor += distance;
    const float row = _reel.LayoutConfig()->SymbolHeight();
    for (; row > 0 && _distanceCursor >= row; _distanceCursor -= row)
        if (!_hasReelSpliced || _rowsToTakeIn > 0) TakeInRow();

    if (!_hasReelSpliced || (_spliceDistance -= distance) > 0) return;
    while (_rowsToTakeIn > 0) TakeInRow();
    SnapSymbols();
    MotionFinished();
}

bool LinearReelSpinMotion::MovesUp() const { return _reel.SpinDirection() == SpinDirection::Up; }

void LinearReelSpinMotion::MoveSymbols(float distance) {
    const float way = MovesUp() ? distance : -distance;
    for (const auto& symbol : _reel.Symbols()) symbol->Host().place.position.y += way;
}

void LinearReelSpinMotion::TakeInRow() {
    if (_hasReelSpliced) ++_splicedSymbolsCount, --_rowsToTakeIn;
    _reel.TakeInRow();
}

// ---- Landing ----

bool LinearReelSpinMotion::CanSplice() const {
    return !_hasReelSpliced && _allowedToFinish &&
           (_currentMotionTime >= _reel.CurrentSpinTime() || _isFastStopping) &&
           _owner.ReelManager()->SymbolCountForLargeSymbol(std::int32_t(_reel.Index())) == 0;
}

// From here on the distance and the number of rows are fixed. The symbol that is waiting next to the window
// will end at the opposite end of the reel.
void LinearReelSpinMotion::Splice() {
    _reel.Splice();
    _speedModifier = SpeedWithResult();
    const std::int32_t added = std::max(_reel.SymbolsAddedDuringSplice(), 0);
    _spliceDistance = DistanceToResult() + _reel.LayoutConfig()->SymbolHeight() * float(added);
    _rowsToTakeIn = std::int32_t(_reel.TotalSymbolCount() - _reel.SymbolBuffer()) + added;
    _hasReelSpliced = true;
}

// If the result has tall symbols below single ones, the reel has to scroll farther, so it moves faster.
float LinearReelSpinMotion::SpeedWithResult() const {
    const auto& maps = _owner.Machine().SymbolMaps();
    const SymbolPool::Sizes& sizes = _owner.SymbolPool().CachedSymbolSizes();
    const auto isSingle = [&](const std::string& name) {
        const std::string* mapped = maps ? maps->GetMappingForSymbol(name) : nullptr;
        const auto size = sizes.find(mapped && !mapped->empty() ? *mapped : name);
        return size != sizes.end() && size->second[1] < 2;
    };

    const auto rows = std::int32_t(_reel.SymbolHeight());
    ReelStripLocation location = _reel.ReelStripLocation();
    location.SetIndex(std::int64_t(*_reel.UpcomingReelStopIndex()) + rows - 1);
    std::int32_t tall = 0;  // counted from the lowest visible row upwards
    while (tall < rows && !isSingle(_reel.ReelStrip()[location.CurrentIndex()])) {
        location.MoveIndexBackwards();
        ++tall;
    }
    if (tall == 0 || tall == rows) return 1;
    return 1 + float(rows - tall) / float(rows + std::int32_t(_reel.SymbolBuffer()));
}

namespace {

// With this wrong configuration the reel cannot land, so the mistake is reported to the developers.
[[noreturn]] void ReportMismatch(const IReel& reel, const std::string& name, const std::string& reason) {
    Services::Crashlytics::RecordCustomException(name, reason, reel.Host().Path());
    throw std::out_of_range(name + ": " + reason);
}

}  // namespace

float LinearReelSpinMotion::DistanceToResult() const {
    const auto& symbols = _reel.Symbols();
    const auto& rows = _reel.DefaultSymbolPositions();
    const std::size_t waiting = _reel.SymbolBuffer() - 1u, end = MovesUp() ? 0 : rows.size() - 1;
    if (waiting >= symbols.size() || end >= rows.size())
        ReportMismatch(
            _reel, "Reel Up - Distance Calculation Index Out of Range",
            Format(
                "There was a mis-match between the array sizes. Reel Symbols is {0} but Reel Layout Config "
                "Buffer Size is {1}. The Reel Default Symbol Positions is {2} while the default symbol "
                "position index is {3}",
                symbols.size(), std::int64_t(_reel.SymbolBuffer()) - 1, rows.size(), end));
    return std::abs(symbols[waiting]->Host().place.position.y - rows[end].y);
}

// Puts all symbols exactly into their rows, which the rounded distances may have missed.
void LinearReelSpinMotion::SnapSymbols() {
    const auto& symbols = _reel.Symbols();
    const auto& rows = _reel.DefaultSymbolPositions();
    for (std::size_t i = 0; i < symbols.size(); ++i) {
        const std::size_t mirrored = symbols.size() - 1 - i, row = MovesUp() ? mirrored : i;
        if (row >= rows.size())
            ReportMismatch(
                _reel, Format("Reel {0} - Default Position Index Out of Range", MovesUp() ? "Up" : "Down"),
                Format("There was a mis-match between array sizes. The reel symbols was {0} while looking up "
                       "{1}. The reel default symbol positions was {2} while the look up was {3}.",
                       symbols.size(), i, rows.size(), mirrored));
        symbols[i]->Host().place.position = rows[row];
    }
}

}  // namespace Slots
