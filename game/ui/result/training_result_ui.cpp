#include "game/ui/result/training_result_ui.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/kit/footballer_card.h"

namespace game {

COMPONENT(TrainingResultView, engine::Component, score, experience, level_before, level, score_row, risen)
COMPONENT(TrainingPlayerProfile, engine::Component, card, e_nationalIcon, e_playerNameText, foot, e_currentLevelText,
          e_expValueText, e_progressImage)
COMPONENT(TrainingResultUi, engine::Component, e_countUpTimeSec, m_resultView, e_playerProfile, e_okButton)

// ---- the numbers

void TrainingResultView::SetScoreText(int points) {
  score_row->SetActive(points >= 0);
  score->SetText(std::to_string(points));
}
void TrainingResultView::SetExpText(int64_t learnt) {
  experience->SetText(Say("MSG_COMMON_T_GOTEXP_NUM_PLUS", GameCommonManager::GetCommaString(learnt)));
}
void TrainingResultView::SetLevelText(int before, int now) {
  level_before->SetText(std::to_string(before));
  level->SetText(std::to_string(now));
  level->SetColor(now > before ? Colors::kGo : Colors::kInk);
  risen->SetActive(now > before);
}

// ---- the footballer

void TrainingPlayerProfile::Setup(const OwnedFootballerData& footballer) {
  const CardFacts facts = CardFacts::Of(footballer);
  card->Show(facts);
  if (e_playerNameText) e_playerNameText->SetText(facts.FullName());
  if (e_nationalIcon) GameCommonManager::SetNationalityImage(e_nationalIcon.Get(), facts.nationality);
  foot->SetText(Say("MSG_PROFILE_T_FOOT_" + std::to_string(footballer.commonData->preferred_foot)));
}
void TrainingPlayerProfile::SetLevelText(int level, int highest) {
  CardFacts facts = card->facts();
  facts.level = level;
  card->Show(facts);
  e_currentLevelText->SetText(Say("MSG_COMMON_T_LEVEL") + Say("MSG_PLAYERSTATUS_T_LEVEL_NUM", level, highest));
}
void TrainingPlayerProfile::SetExpProgress(int64_t learnt, int64_t needed) {
  e_progressImage->SetPoint(learnt, needed, true);
  e_expValueText->SetText(Say("MSG_LOADING_T_PERCENT", e_progressImage->Percent()));
}

// ---- counting

static int64_t Needed(const OwnedFootballerData& footballer, int level) {
  auto row = FootballerLevelDataManager::Get(footballer.commonData->rarity_id, level);
  return row ? row->experience : 0;
}
int64_t TrainingResultUi::GetIncrementExp(const OwnedFootballerData& before, const OwnedFootballerData& after) {
  if (before.level > after.level) return 0;
  int64_t sum = after.level_experience - before.level_experience;
  for (int level = before.level; level < after.level; ++level) sum += Needed(after, level);
  return sum;
}

void TrainingResultUi::Initialize(Footballer before, Footballer after, int score) {
  m_prevFootballerData = before, m_currentFootballerData = after;
  m_incrementExp = GetIncrementExp(*before, *after);
  shown_ = 0, seconds_ = 0;
  level_ = before->level, learnt_ = before->level_experience;
  m_resultView->SetScoreText(score);
  e_playerProfile->Setup(*before);
  e_okButton->object().SetActive(false);
  Learn(0);
}
// A level takes more than it needs, and each one is seen.
void TrainingResultUi::Learn(int64_t experience) {
  const int highest = m_currentFootballerData->LimitedLevelMax();
  learnt_ += experience;
  if (learnt_ > Needed(*m_currentFootballerData, level_) && level_ < highest) {
    learnt_ -= Needed(*m_currentFootballerData, level_++);
    Sound::Play(Sound::JINGLE::ID_004);
  }
  const bool is_at_top = level_ >= highest;
  m_resultView->SetExpText(shown_);
  m_resultView->SetLevelText(m_prevFootballerData->level, level_);
  e_playerProfile->SetLevelText(level_, highest);
  e_playerProfile->SetExpProgress(is_at_top ? 0 : learnt_, is_at_top ? 0 : Needed(*m_currentFootballerData, level_));
}
void TrainingResultUi::OnFrame() {
  if (!m_currentFootballerData) return;
  const bool is_at_top = level_ >= m_currentFootballerData->LimitedLevelMax();
  if (DialogManager::IsTouchBegan() || shown_ >= m_incrementExp || is_at_top) return ShowEnd();
  seconds_ += engine::Clock::delta;
  const auto now = static_cast<int64_t>(seconds_ * seconds_ / e_countUpTimeSec * m_incrementExp);
  const int64_t before = std::exchange(shown_, std::min(m_incrementExp, now));
  Learn(shown_ - before);
}
void TrainingResultUi::ShowEnd() {
  shown_ = m_incrementExp;
  e_playerProfile->Setup(*m_currentFootballerData);   // with the abilities that have grown
  level_ = m_currentFootballerData->level, learnt_ = m_currentFootballerData->level_experience;
  Learn(0);
  m_currentFootballerData = nullptr;
  e_okButton->object().SetActive(true);
}

}  // namespace game
