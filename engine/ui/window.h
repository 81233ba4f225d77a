#pragma once
// What the system reports to the game's window: fingers, the mouse, keys, a pause.

namespace engine {

// Once per frame, before Touches::Frame. False when the player closes the window.
bool HearWindow();

bool IsMinimised();   // or in a phone's background: since then, all components have been told to pause

void TellDeviceOfWindow(bool is_open);   // what the phone asks of it: DesktopWindow

}  // namespace engine
