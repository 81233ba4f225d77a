#pragma once
// Kits, emblems and assistants to try on. In the squad's tabs nothing of it is the club's before OK has been pressed and
// the server has taken it; Cancel, another tab and a refusal put back what is worn. A window that saves by itself says
// what is worn, shows the grid, and reads what has been chosen:
//
//   kits->Begin(worn);
//   kits->object().SetActive(true);
//   Save(kits->look());
#include <optional>

#include "engine/core/step.h"
#include "game/ui/items/club_look.h"
#include "game/ui/items/inventory_panels.h"

namespace game {

class AssistantPicture;
class FittingRoom;

class InventoryPanelManager : public InventoryPanelManagerBase {
 public:
  void ClickOK() { Save(); }
  void ClickCancel();
  void Begin(const ClubLook& worn) { given_ = worn; }
  const ClubLook& look() const { return look_; }   // with what is tried on
  engine::Ref<engine::GameObject> eButton;         // both buttons, shown while something is tried on; may lack
  void Describe(engine::Fields& fields) override;

 protected:
  void Initialize() override;
  void Tap(InventoryItem& item) override;
  virtual void ShowPreview() {}

 private:
  void OnStart() override;
  void Mark(InventoryItem& item) const override;
  void Show();                                     // after a change of what is tried on
  engine::Step<> Save();
  std::optional<ClubLook> given_;
  ClubLook worn_, look_;
};

class UniformPanelManager : public InventoryPanelManager {
 public:
  void OnFilter(int part);                         // an ItemAvatarPartType
  void ShowOnly(PlayerAvatarType whose, ItemAvatarPartType part);   // before it is shown
  engine::Ref<FittingRoom> room;
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void Tap(InventoryItem& item) override;
  void ShowPreview() override;
  std::optional<PlayerAvatarType> only_;           // none: both
  PlayerAvatarType seen_ = PlayerAvatarType::FieldPlayer;   // whose kit was changed last
  ItemAvatarPartType part_ = ItemAvatarPartType::SHIRT;
};

class EmblemPanelManager : public InventoryPanelManager {
 public:
  engine::Ref<engine::GameObject> e_previewImage;
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void ShowPreview() override;
};

class AssistantPanelManager : public InventoryPanelManager {
 public:
  engine::Ref<AssistantPicture> picture;
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void ShowPreview() override;
};

}  // namespace game
