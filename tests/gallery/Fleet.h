#pragma once

#include "engine/ui/RecyclingList.h"

namespace Engine {
class Label;
}

namespace Gallery {

// A row of the list, with one ship.
class ShipRow : public Engine::CellView {
public:
    void Show(int number);

private:
    Engine::Ref<Engine::Label> _number, _name, _cargo;
    AUTHORED(ShipRow, _number, _name, _cargo)
};

// Fills the recycling list on the same object with the 10,000 ships that call at the quay.
class Fleet : public Engine::Component, public Engine::IListSource {
public:
    void ShowAll() { Show(1); }
    void ShowEveryThird() { Show(3); }
    void JumpToLast();

    void OnStarted() override;
    int GetNumberOfCells(Engine::RecyclingList& list) override;
    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

private:
    void Show(int step);

    Engine::Ref<ShipRow> _row;
    int _ships = 10'000, _step = 1;
    AUTHORED(Fleet, _row, _ships, ShowAll, ShowEveryThird, JumpToLast)
};

}  // namespace Gallery
