#include "game/scenes/career/career_entry.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/career/career_tables.h"
#include "game/app/game_common_manager.h"

namespace game {

COMPONENT(CareerEntry, engine::Component, icon, under_way, finger, stars, name_text, OnChoose, OnLook, OnLeave)

static std::string IconOf(const AreaParam& entry) {
  auto area = entry.mIsArea ? CareerAreasDataManager::Get(entry.mId) : nullptr;
  auto league = entry.mIsArea ? nullptr : CareerLeaguesDataManager::Get(entry.mId);
  return area ? area->LoadIcon() : league ? league->LoadPanel() : "";
}
void CareerEntry::Show(AreaParam entry, bool is_under_way) {
  entry_ = std::move(entry);
  icon->SetActive(GameCommonManager::ChangeImage(icon.Get(), IconOf(entry_)));
  name_text->SetText(entry_.mName);
  for (size_t star = 0; star < stars.size(); ++star) stars[star]->SetActive(entry_.mClear & 1 << star);
  under_way->SetActive(is_under_way);
  TapHere(false);
}
void CareerEntry::TapHere(bool on) { finger->SetActive(on); }

}  // namespace game
