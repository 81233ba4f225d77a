#include "game/ui/club/design_select_window.h"

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/items/wardrobe.h"

namespace game {

COMPONENT(ClubInfoDesignSelectWindow, FootballerWindow, title, e_infoText, e_uniformPanelManager, e_emblemPanelManager,
          assistants, tabs, OnFinish)

using Type = ClubInfoDesignSelectWindow::ESelectType;

namespace {
struct Words {
  const char *title, *info;
};
}  // namespace
static Words WordsOf(Type type) {
  switch (type) {
    case Type::Emblem: return {"MSG_CLUBINFO_B_CLUBSETTING9", "MSG_CLUBINFO_T_EMBLEMSELECT"};
    case Type::Secretary: return {"MSG_CLUBINFO_B_CLUBSETTING1", "MSG_CLUBDESIGN_T_ASSISTANT"};
    case Type::GoalKeeperUniform: return {"MSG_CLUBDESIGN_T_KEEPERS_KIT", "MSG_CLUBINFO_T_UNIFORMSELECT"};
    default: return {"MSG_CLUBDESIGN_T_KIT", "MSG_CLUBINFO_T_UNIFORMSELECT"};
  }
}

InventoryPanelManager& ClubInfoDesignSelectWindow::PageOf(Type type, ItemAvatarPartType part) {
  if (type == Type::Emblem) return *e_emblemPanelManager;
  if (type == Type::Secretary) return *assistants;
  const bool is_field = type == Type::FieldPlayerUniform;
  e_uniformPanelManager->ShowOnly(is_field ? PlayerAvatarType::FieldPlayer : PlayerAvatarType::GoalKeeper, part);
  tabs.at(static_cast<int>(part) - static_cast<int>(ItemAvatarPartType::SHIRT))->Set(true);
  return *e_uniformPanelManager;
}
ClubInfoDesignSelectWindow& ClubInfoDesignSelectWindow::Open(Type type, const ClubLook& worn, Finished finished,
                                                             ItemAvatarPartType part) {
  auto& window = Make<ClubInfoDesignSelectWindow>("Club/Design");
  s_instance = &window;
  const Words words = WordsOf(type);
  window.title->SetText(Say(words.title));
  window.e_infoText->SetText(Say(words.info));
  window.finished_ = std::move(finished);
  window.page_ = &window.PageOf(type, part);
  window.page_->Begin(worn);
  window.page_->object().SetActive(true);
  return window;
}
void ClubInfoDesignSelectWindow::Close() {
  if (s_instance) s_instance->object().Destroy();
}
void ClubInfoDesignSelectWindow::OnFinish() {
  Sound::PlayDecideSE();
  object().Destroy();
  finished_(page_->look());
}

}  // namespace game
