#pragma once
namespace engine {
// Set by whatever changes a picture; the canvases are laid out and drawn anew when it is, and clear it.
inline bool looks_changed = true;
}  // namespace engine
