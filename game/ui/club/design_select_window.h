#pragma once
// Where a club chooses an emblem, a kit or its assistant from all that it has. Nothing is saved here: OK tells whoever
// opened it, and the way back leaves everything as it was.
//
//   using Window = ClubInfoDesignSelectWindow;
//   Window::Open(Window::ESelectType::Emblem, ClubLook::Worn(), [](const ClubLook& chosen) { SaveLook(chosen); });
#include "engine/core/callback.h"
#include "game/data/tables/item_tables.h"
#include "game/ui/items/club_look.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Text; class Toggle; }

namespace game {

class AssistantPanelManager;
class EmblemPanelManager;
class InventoryPanelManager;
class UniformPanelManager;

class ClubInfoDesignSelectWindow : public FootballerWindow {
 public:
  enum class ESelectType { None, Emblem, FieldPlayerUniform, GoalKeeperUniform = 4, Secretary };
  using Finished = engine::Callback<void(const ClubLook& chosen)>;
  // `part`: which tab of a kit is open.
  static ClubInfoDesignSelectWindow& Open(ESelectType type, const ClubLook& worn, Finished finished,
                                          ItemAvatarPartType part = ItemAvatarPartType::SHIRT);
  static void Close();                             // if it is open, without a word to anybody
  void OnFinish();

  engine::Ref<engine::Text> title, e_infoText;
  engine::Ref<UniformPanelManager> e_uniformPanelManager;
  engine::Ref<EmblemPanelManager> e_emblemPanelManager;
  engine::Ref<AssistantPanelManager> assistants;
  std::vector<engine::Ref<engine::Toggle>> tabs;   // shirts, shorts, socks
  void Describe(engine::Fields& fields) override;

 private:
  InventoryPanelManager& PageOf(ESelectType type, ItemAvatarPartType part);
  static inline engine::Ref<ClubInfoDesignSelectWindow> s_instance;
  engine::Ref<InventoryPanelManager> page_;
  Finished finished_;
};

}  // namespace game
