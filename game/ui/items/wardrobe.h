#pragma once
// Kits and emblems to try on. Nothing of it is the club's before OK has been pressed and the server has taken it; Cancel,
// another tab and a refusal put back what is worn.
#include "engine/core/step.h"
#include "game/data/tables/uniform_item_set.h"
#include "game/ui/items/inventory_panels.h"

namespace game {

class FittingRoom;
struct ClubChanges;

class InventoryPanelManager : public InventoryPanelManagerBase {
 public:
  void ClickOK() { Save(); }
  void ClickCancel();
  engine::Ref<engine::GameObject> eButton;      // both buttons, shown while something is tried on
  void Describe(engine::Fields& fields) override;

 protected:
  void Initialize() override;
  void Show();                                  // after a change of what is tried on
  virtual void PreviewInit() {}                 // only what is worn
  virtual void ShowPreview() {}
  virtual bool IsTryingOn() const { return false; }
  virtual void Choose(ClubChanges&) const {}    // adds what has been chosen, and nothing else

 private:
  engine::Step<> Save();
};

class UniformPanelManager : public InventoryPanelManager {
 public:
  void OnFilter(int part);                      // an ItemAvatarPartType
  engine::Ref<FittingRoom> room;
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void Tap(InventoryItem& item) override;
  void Mark(InventoryItem& item) const override;
  void PreviewInit() override;
  void ShowPreview() override;
  bool IsTryingOn() const override;
  void Choose(ClubChanges& changes) const override;
  FieldUniformItems m_previewFieldUniform;
  KeeperUniformItems m_previewKeeperUniform;
  bool m_isFieldUniformChanged = true;          // whose kit was changed last: he is seen
  ItemAvatarPartType part_ = ItemAvatarPartType::SHIRT;
};

class EmblemPanelManager : public InventoryPanelManager {
 public:
  engine::Ref<engine::GameObject> e_previewImage;
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void Tap(InventoryItem& item) override;
  void Mark(InventoryItem& item) const override;
  void PreviewInit() override;
  void ShowPreview() override;
  bool IsTryingOn() const override;
  void Choose(ClubChanges& changes) const override;
  int tried_on_ = 0;
};

}  // namespace game
