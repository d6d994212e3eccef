/*
 * Collects work from any thread in a list under a mutex, and runs it when the frame loop asks for
 * it.
 */
#include "engine/tasks/MainThread.h"

#include <mutex>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "engine/object/Log.h"

namespace Engine::MainThread {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();  // the one that starts the program

std::mutex mutex;
std::vector<std::function<void()>> posted;

std::vector<std::function<void()>> TakePosted() {
    const std::lock_guard lock(mutex);
    // Swapping the list out keeps the lock short. Work runs after it is released and can itself
    // call Post, which would otherwise deadlock; what it posts lands in the new list.
    return std::exchange(posted, {});
}

}  // namespace

void Post(std::function<void()> work) {
    const std::lock_guard lock(mutex);
    posted.push_back(std::move(work));
}

bool IsCurrent() { return std::this_thread::get_id() == mainThread; }

void Forbid(std::string_view what) {
    if (!IsCurrent()) return;
    const std::string text = std::string(what) + " would hold up the main thread";
    LogError(text);
    throw std::logic_error(text);
}

void RunPosted() {
    for (const std::function<void()>& work : TakePosted()) try {
            work();
        } catch (...) {
            LogCurrentException("work posted to the main thread");
        }
}

// The dropped work is destroyed after the lock is released.
void DropPosted() { TakePosted(); }

}  // namespace Engine::MainThread
