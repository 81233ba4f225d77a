#pragma once
// Whether anything has changed that can be seen. Whoever changes it sets this; the screen is then laid out and drawn
// anew, and clears it.
namespace engine {
inline bool looks_changed = true;
}  // namespace engine
