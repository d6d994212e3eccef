/*
 * Runs work that is due within the call, and otherwise posts the same check to the main thread
 * again.
 */
#include "services/backend/Fault.h"

#include "engine/object/Clock.h"
#include "engine/tasks/MainThread.h"

namespace Services {

void RunAt(double realTime, std::function<void()> work) {
    if (Engine::Time().real >= realTime) return work();
    Engine::MainThread::Post([realTime, work = std::move(work)] { RunAt(realTime, work); });
}

}  // namespace Services
