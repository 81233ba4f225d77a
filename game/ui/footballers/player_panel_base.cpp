#include "game/ui/footballers/player_panel_base.h"

#include "engine/core/component.h"
#include "game/render/avatar/portrait.h"
#include "game/team/player.h"
#include "game/ui/footballers/player_facts.h"

namespace game {

COMPONENT(PlayerPanelBase, engine::Component, ePanelCategory)
COMPONENT(PlayerFacePanel, PlayerPanelBase, eFaceImage)

void PlayerPanelBase::SetPlayer(Player* player, int category, bool display) {
  if (category != kSameCategory) ePanelCategory = static_cast<Category>(category);
  m_player = player ? player->shared_from_this() : nullptr;
  object().SetActive(player != nullptr);
  if (display) Disp(player != nullptr);
}
void PlayerPanelBase::Disp(bool on) {
  if (auto* card = Card()) card->SetActive(on);
}

PlayerPanelBase& PlayerPanelBase::Clone(engine::GameObject* parent) const {
  auto& copy = *object().Clone(parent ? parent : object().parent()).Get<PlayerPanelBase>();
  copy.mCopyBase = const_cast<PlayerPanelBase*>(this);
  copy.SetPlayer(m_player.get());
  return copy;
}
void PlayerPanelBase::ExchangeViewPlayer(PlayerPanelBase* other) {
  if (!other) return;
  const bool are_copies = IsClone() && other->IsClone();
  PlayerPanelBase &here = are_copies ? GetBase() : *this, &there = are_copies ? other->GetBase() : *other;
  const auto mine = m_player, theirs = there.m_player;
  there.SetPlayer(mine.get());
  here.SetPlayer(theirs.get());
}

void PlayerPanelBase::SetPos(engine::Vec2 position, bool animated) {
  move_.Stop();
  const engine::Vec3 there{position.x, position.y, 0};
  if (animated) {
    move_ = engine::MoveTo(object(), there, {.seconds = eMovingTime, .ease = engine::Ease::InOutQuad, .on_end = [this] { MoveEnd(); }});
    return;
  }
  object().SetPosition(there);
  MoveEnd();
}

void PlayerFacePanel::SetPlayer(Player* player, int category, bool display) {
  PlayerPanelBase::SetPlayer(player, category, display);
  const auto looks = player ? FactsOf(*player).looks : std::nullopt;
  if (looks) eFaceImage->Show(*looks);
  else eFaceImage->Clear();
}

}  // namespace game
