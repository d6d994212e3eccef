#pragma once

#include <cstddef>
#include <vector>

namespace Engine {

// Keeps a list of all existing objects of a class: `class Camera : Listed<Camera>`. The list is never
// destroyed, because some objects live until the very end of the program.
template <class T>
class Listed {
public:
    Listed(const Listed&) = delete;
    static const std::vector<Listed*>& All() { return TheList(); }
    T& Self() { return static_cast<T&>(*this); }

protected:
    Listed() : _index(TheList().size()) { TheList().push_back(this); }
    ~Listed() {
        TheList().back()->_index = _index;
        TheList()[_index] = TheList().back();
        TheList().pop_back();
    }

private:
    static std::vector<Listed*>& TheList() {
        static auto& list = *new std::vector<Listed*>;
        return list;
    }
    std::size_t _index;
};

}  // namespace Engine
