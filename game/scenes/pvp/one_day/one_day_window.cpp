#include "game/scenes/pvp/one_day/one_day_window.h"

#include "engine/ui/scroll_view.h"

namespace game {

COMPONENT(OneDayWindow, FootballerWindow, list)

void OneDayWindow::OnFrame() {
  FootballerWindow::OnFrame();
  ShowBar(*list);
}

}  // namespace game
