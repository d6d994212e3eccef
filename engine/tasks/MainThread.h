#pragma once

#include <functional>
#include <string_view>

// The way back from the workers: what they post runs on the main thread, at the beginning of the next frame
// and in the order of posting. What one of them throws is logged, and the others still run.
namespace Engine::MainThread {

void Post(std::function<void()> work);

bool IsCurrent();
void Forbid(std::string_view what);  // logs and throws if called on the main thread

// For the frame loop alone. What is posted meanwhile waits for the next frame.
void RunPosted();
void DropPosted();

}  // namespace Engine::MainThread
