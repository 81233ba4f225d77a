#pragma once
// Objects, components and steps belong to one thread, the main one: it is the one that made the first of them.

namespace engine {

// Ends a development build that comes here from another thread; `what` was done there. Releases don't look.
#ifdef DEVELOPMENT
void ExpectMainThread(const char* what);
#else
inline void ExpectMainThread(const char*) {}
#endif

}  // namespace engine
