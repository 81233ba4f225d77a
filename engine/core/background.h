#pragma once
// The pool of background threads, and the way back to the main thread.
#include <functional>

namespace engine {

// Runs `job` on the pool. It must not touch objects, components or steps.
void InBackground(std::function<void()> job);

// From any thread: runs `action` on the main thread, once per frame with all others queued before.
// An action that throws is logged; the rest of its batch still runs.
void OnMainThread(std::function<void()> action);
void RunMainThreadActions();

void FinishBackground();   // waits for every job and ends the threads; the next job starts them again

}  // namespace engine
