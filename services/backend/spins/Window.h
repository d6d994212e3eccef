#pragma once

#include <array>
#include <bit>
#include <cstdint>

namespace Services {

using Coins = std::int64_t;
using Symbol = std::uint8_t;  // index into MathModel::symbols

constexpr int kMaxReels = 6;
constexpr int kMaxRows = 6;
constexpr int kMaxSymbols = 32;

template <class Value>
using ByCell = std::array<std::array<Value, kMaxRows>, kMaxReels>;  // by reel, then row from the top
using Window = ByCell<Symbol>;
using Stops = std::array<int, kMaxReels>;  // for each reel, the position on its strip that is in the top row
using Rows = std::array<int, kMaxReels>;   // of a line or a way: the row on each reel

// A set of symbols.
struct SymbolSet {
    static SymbolSet Of(Symbol symbol) { return {1u << symbol}; }
    void Add(Symbol symbol) { bits |= 1u << symbol; }
    bool Has(Symbol symbol) const { return bits >> symbol & 1; }
    bool IsEmpty() const { return bits == 0; }

    std::uint32_t bits = 0;
};

struct Cell {
    int reel = 0;
    int row = 0;
};

// A set of cells. Loops go from reel to reel, and from the top down.
class CellSet {
public:
    CellSet() = default;

    void Add(Cell cell) { _bits |= Bit(cell); }
    // Without a branch, which is faster.
    void AddIf(bool belongs, Cell cell) { _bits |= belongs * Bit(cell); }
    void Add(CellSet others) { _bits |= others._bits; }
    void Remove(CellSet others) { _bits &= ~others._bits; }

    bool Has(Cell cell) const { return _bits & Bit(cell); }
    bool IsEmpty() const { return _bits == 0; }
    int Count() const { return std::popcount(_bits); }
    CellSet OnReel(int reel) const { return CellSet(_bits & std::uint64_t(0xFF) << reel * 8); }
    static CellSet WholeReel(int reel, int rows) {
        return CellSet(((std::uint64_t(1) << rows) - 1) << reel * 8);
    }
    bool operator==(const CellSet&) const = default;

    struct Iterator {
        Cell operator*() const { return {std::countr_zero(rest) / 8, std::countr_zero(rest) % 8}; }
        void operator++() { rest &= rest - 1; }
        bool operator==(const Iterator&) const = default;
        std::uint64_t rest;
    };
    Iterator begin() const { return {_bits}; }
    Iterator end() const { return {0}; }

private:
    explicit CellSet(std::uint64_t bits) : _bits(bits) {}
    static std::uint64_t Bit(Cell cell) { return std::uint64_t(1) << (cell.reel * 8 + cell.row); }

    std::uint64_t _bits = 0;
};

}  // namespace Services
