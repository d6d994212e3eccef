#pragma once

#include <functional>

#include "game/startup/state/GlobalData.h"

namespace Slots {

// What the coin store sells.
class StoreData {
public:
    static StoreData& Instance() {
        static StoreData data;
        return data;
    }

    void UpdateStore(std::function<void()> finished) {
        GlobalData::Instance()->FetchProducts([finished = std::move(finished)](bool, const AggregateError*) {
            if (finished) finished();
        });
    }
};

}  // namespace Slots
