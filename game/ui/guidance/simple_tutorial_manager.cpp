#include "game/ui/guidance/simple_tutorial_manager.h"

#include "game/save/save_data.h"
#include "game/ui/guidance/simple_tutorial_dialog.h"

namespace game {

using TutorialData::Define;
using Mode = SimpleTutorialManager::Mode;

// Modes and first-time marks have the same order.
std::string_view SimpleTutorialManager::ToFlagName(Mode mode) {
  return mode < Mode::MAX ? Define::FirstFlagLabel(static_cast<size_t>(mode)) : "";
}
SimpleTutorial::Define::SimpleTutorialGroup SimpleTutorialManager::ToGroupID(Mode mode) {
  using Group = SimpleTutorial::Define::SimpleTutorialGroup;
  return mode < Mode::MAX ? Define::FirstFlagGroupID(static_cast<size_t>(mode)) : Group::NONE;
}
bool SimpleTutorialManager::IsEnable(Mode mode) {
  return mode < Mode::MAX && SaveDataManager::Data().m_TutorialEventData.GetFirstFlag(static_cast<int>(mode));
}

void SimpleTutorialManager::Show(Mode mode, Callback callback) {
  if (mode >= Mode::MAX) return;
  SimpleTutorialDialog::Open(ToGroupID(mode), {engine::kAlways, [mode, callback = std::move(callback)] { callback(mode); }});
}
bool SimpleTutorialManager::CheckShow(Mode mode, Callback callback) {
  if (IsEnable(mode)) return false;
  Show(mode, {engine::kAlways, [callback = std::move(callback)](Mode seen) {
    callback(seen);
    SaveDataManager::Data().m_TutorialEventData.SetFirstFlag(static_cast<int>(seen));
  }});
  return true;
}

}  // namespace game
