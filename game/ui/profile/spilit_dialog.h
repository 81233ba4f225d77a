#pragma once
// Breaking a footballer's limit: one pin, and he can grow further. Asks, and tells of him as he is then.
#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "game/data/manager_base.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Button; class Text; }

namespace game {

struct ItemData;
struct OwnedFootballerData;

class SpilitDialog : public FootballerWindow {
 public:
  using Callback = engine::Callback<void(const OwnedFootballerData& now)>;
  static SpilitDialog& Show(std::shared_ptr<OwnedFootballerData> footballer, MasterRow<ItemData> pin, Callback broken);
  void OnPositiveButtonClicked() { Break(); }

  engine::Ref<engine::GameObject> eSpilitIcon;
  engine::Ref<engine::Text> eSpilitName, eStockCount, words;   // words: what it does, or why it can't
  engine::Ref<engine::Button> ePositiveButton;
  std::vector<engine::Ref<engine::GameObject>> eLimitBreakImages;   // one for each limit that can be broken
  void Describe(engine::Fields& fields) override;

 private:
  bool CanBreak() const;
  engine::Step<> Break();
  std::shared_ptr<OwnedFootballerData> m_playerData;
  MasterRow<ItemData> m_spilitItemData;
  Callback m_limitBreakedCallback;
};

}  // namespace game
