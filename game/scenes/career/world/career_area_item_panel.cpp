#include "game/scenes/career/world/career_area_item_panel.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/career/career_lists.h"
#include "game/app/game_common_manager.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/scenes/career/world/career_detail_panel.h"
#include "game/session/game_state_manager.h"
#include "game/team/formation.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/widgets/lock_widgets.h"

namespace game {

COMPONENT(CareerAreaItemPanel, engine::Component, body, icon, formation_check, field_effect, new_mark, choose, choose_open,
          locked, retire, finger, detail_anchor, stars, won, name_text, formation_name, detail_label, how_it_opens, facts,
          OnClickSelectButton, OnClickDetailButton, OnClickRetireButton, OnClickRankButton, OnClickButtonDisable)

// ---- what it shows

static std::string IconOf(const AreaParam& entry) {
  auto area = entry.mIsArea ? CareerAreasDataManager::Get(entry.mId) : nullptr;
  auto league = entry.mIsArea ? nullptr : CareerLeaguesDataManager::Get(entry.mId);
  return area ? area->LoadIcon() : league ? league->LoadPanel() : "";
}
void CareerAreaItemPanel::Show(AreaParam entry, State state) {
  entry_ = std::move(entry);
  state_ = state;
  icon->SetActive(GameCommonManager::ChangeImage(icon.Get(), IconOf(entry_)));
  icon->Get<LockRawImage>()->SetLocked(entry_.mIsInvalidMatch);
  name_text->SetText(entry_.mName);
  stars->SetActive(entry_.mClear >= 0);
  for (size_t star = 0; star < won.size(); ++star) won[star]->SetActive(entry_.mClear & 1 << star);
  ShowFormation();
  field_effect->SetActive(entry_.mIsArea && entry_.HasFieldEffect());
  new_mark->SetActive(state.is_new);
  facts->SetActive(!entry_.mIsInvalidMatch);
  how_it_opens->SetText(entry_.mIsInvalidMatch ? CareerLists::HowItOpens(entry_.mId) : "");
  ShowButtons();
  TapHere(false);
}

// The first formation that an area's stars bring.
static MasterRow<FormationData> isFormationAward(const AreaParam& entry) {
  if (!entry.mIsArea) return nullptr;
  for (auto& star : ReadRecords<CareerRecords::AreaAward>(entry.mAwardItems))
    for (auto& award : star.area_award_items)
      if (award.target_type == static_cast<int>(TARGET_TYPE::FORMATIONS))
        return FormationDataManager::Get(award.target_value);
  return nullptr;
}
void CareerAreaItemPanel::ShowFormation() {
  auto formation = isFormationAward(entry_);
  formation_name->object().SetActive(formation != nullptr);
  formation_check->SetActive(false);
  if (!formation) return;
  formation_name->SetText(formation->name);
  const std::vector<int>& known = GameStateManager::mFomationData.mValue();
  formation_check->SetActive(std::ranges::find(known, formation->id) != known.end());
}
// The one thing to do next wears fringes: where one looks at the details, or where there is no other.
void CareerAreaItemPanel::ShowButtons() {
  const bool is_next = is_open_ || state_.is_only;
  choose->SetActive(!entry_.mIsInvalidMatch && !is_next);
  choose_open->SetActive(!entry_.mIsInvalidMatch && is_next);
  locked->SetActive(entry_.mIsInvalidMatch);
  retire->SetActive(state_.is_entered);
  detail_label->SetText(Say(is_open_ ? "MSG_CAREER_B_DETAIL_CLOSE" : "MSG_CAREER_B_DETAIL_OPEN"));
}
void CareerAreaItemPanel::TapHere(bool on) { finger->SetActive(on); }

// ---- its details

engine::Tween CareerAreaItemPanel::OpenDetail(engine::Callback<void()> on_step) {
  if (!detail_) {
    closed_height_ = object().RectSize().y;
    const char* kind = entry_.mIsArea ? "Career/AreaDetail" : "Career/LeagueDetail";
    detail_ = engine::Create<CareerDetailPanel>(kind, detail_anchor.Get());
    detail_->on_rank = {this, [this] { OnClickRankButton(); }};
  }
  detail_->SetDetail(entry_, state_.is_entered);
  detail_height_ = detail_->Height();
  is_open_ = true;
  ShowButtons();
  return GrowTo(1, std::move(on_step));
}
engine::Tween CareerAreaItemPanel::CloseDetail(engine::Callback<void()> on_step) {
  is_open_ = false;
  ShowButtons();
  return GrowTo(0, std::move(on_step));
}
void CareerAreaItemPanel::Grow(float share) {
  if (!detail_) return;
  grown_ = share;
  detail_->object().SetScale({1, share, 1});
  object().SetSize({object().RectSize().x, closed_height_ + detail_height_ * share});
}
engine::Tween CareerAreaItemPanel::GrowTo(float share, engine::Callback<void()> on_step) {
  growth_.Stop();
  const auto end = [this, share] {
    if (share == 0 && detail_) detail_->object().Destroy(), detail_ = nullptr;
  };
  return growth_ = engine::TweenValue(object(), grown_, share, [this, on_step](float now) { Grow(now), on_step(); },
                                      {.seconds = EXPAND_DURATION, .ease = engine::Ease::OutQuint, .on_end = end});
}

}  // namespace game
