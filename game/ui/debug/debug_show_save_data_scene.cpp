#include "game/ui/debug/debug_show_save_data_scene.h"

#include "engine/core/json.h"
#include "game/save/save_data.h"

namespace game {

COMPONENT(DebugShowSaveDataScene, engine::Component, shown)

std::string DebugShowSaveDataScene::Lines(std::string_view json) {
  std::string lines;
  int arrays = 0;
  bool quoted = false;
  for (size_t i = 0; i < json.size(); ++i) {
    const char c = json[i];
    if (c == '\\') {   // what follows ends no text
      lines += json.substr(i++, 2);
      continue;
    }
    if (c == '"') quoted = !quoted;
    if (!quoted) arrays += (c == '[') - (c == ']');
    if (c == '\n' && arrays > 0) i = json.find_first_not_of(' ', i + 1) - 1;   // with the indentation
    else lines += c;
  }
  return lines;
}

void DebugShowSaveDataScene::OnFrame() {
  std::string text;
  if (SaveDataManager::HasData()) text = "SaveData\n" + Lines(engine::ToJson(SaveDataManager::Data(), 2));
  if (text != shown->text) shown->SetText(text);
}

}  // namespace game
