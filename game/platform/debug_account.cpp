#include "game/platform/debug_account.h"

#include "engine/device/device.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/singleton.h"
#include "game/data/string_format.h"
#include "game/save/uiid_utility.h"

namespace game {

COMPONENT(DebugAccountScene, engine::Component, text)

void DebugAccountScene::ShowIfWanted() {
#ifdef DEVELOPMENT
  if (engine::Preferences::GetInt("debug_account")) engine::Create("Debug/Account", &CommonObject::Instance().object());
#endif
}

void DebugAccountScene::OnStart() {
  static constexpr size_t kShown = 6;   // the whole id would do for a login
  text->SetText(Utility::StringFormat(text->text, UiidUtility::Get().substr(0, kShown)));
}

}  // namespace game
