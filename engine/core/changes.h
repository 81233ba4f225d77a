#pragma once
// Whether anything has changed that can be seen. Whoever changes it sets one of these; the screen clears them.
namespace engine {
inline bool looks_changed = true;    // on a canvas, maybe: all are laid out and painted anew
inline bool world_changed = false;   // apart from them: only the picture is drawn again
}  // namespace engine
