#pragma once
// The life of a frame, the same with a window, off-screen and in tests.

namespace engine {

// What was touched and typed, then the objects' updates, then layout, drawing and the end of the frame.
void RunFrame(double seconds);

}  // namespace engine
