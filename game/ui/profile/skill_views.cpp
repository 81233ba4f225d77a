#include "game/ui/profile/skill_views.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/skill_tables.h"
#include "game/models/skill_balls.h"

namespace game {

COMPONENT(SingleSkillView, engine::Component, m_icon, m_name, m_showActivationRate)
COMPONENT(SkillElement, engine::Component, m_skillView, m_SkillDetailsText, m_SkillTextBase, arrow, OnClick)

// ---- what there is to say

static constexpr int kTogether = 8;   // the picture of friendships and habits
static int IconOf(int skill_id) {
  for (auto& tier : SkillTierDataManager::AllDataToArray()) if (tier->skill_id == skill_id) return tier->icon_type;
  return kTogether;
}
std::optional<SkillFacts> SkillFacts::OfSkill(int id) {
  auto skill = SkillDataManager::Get(id);
  if (!skill || skill->name.empty()) return std::nullopt;
  return SkillFacts{id, skill->name, SkillTextsDataManager::GetSkillText(skill->skill_text_id), skill->IconType(),
                    skill->ActivateRateStr()};
}
static std::string EffectOf(const PassiveSkillData& habit) {   // on whoever it is for
  const int percent = habit.gain - 100;
  return Say("SKILL_ACTIVATE_RATE_FORMAT", (percent < 0 ? "−" : "+") + std::to_string(std::abs(percent)));
}
std::optional<SkillFacts> SkillFacts::OfHabit(int id) {
  auto habit = PassiveSkillDataManager::Get(id);
  if (!habit || habit->name.empty()) return std::nullopt;
  return SkillFacts{id, habit->name, SkillTextsDataManager::GetSkillText(habit->skill_text_id), kTogether,
                    EffectOf(*habit)};
}
std::optional<SkillFacts> SkillFacts::OfDescription(int id) {
  auto words = SkillTextsDataManager::GetSkillTextsData(id);
  if (!words) return std::nullopt;
  return SkillFacts{id, words->name, words->text, IconOf(id / 100)};
}
std::optional<SkillFacts> SkillFacts::OfBall(int item_id) {
  auto ball = SkillBallDataManager::GetFromSkillBallItemId(item_id);
  if (!ball) return std::nullopt;
  return ball->IsPassiveSkillBall() ? OfHabit(ball->skill_primary_id) : OfSkill(ball->skill_primary_id);
}

// ---- picture and name

void SingleSkillView::Setup(const SkillData* skill) {
  Setup(skill ? SkillFacts::OfSkill(skill->id) : std::nullopt);
}
void SingleSkillView::Setup(const std::optional<SkillFacts>& skill) {
  if (m_name) m_name->SetText(skill ? skill->name + (m_showActivationRate ? skill->rate : "") : "");
  if (!m_icon) return;
  const bool has_icon = skill && skill->icon;
  m_icon->object().SetActive(has_icon);
  if (has_icon) m_icon->SetSprite(Utility::StringFormat("sprites/skillicon_{0:D2}", *skill->icon));
}
void SingleSkillView::SetNameColor(const engine::Color& color) { if (m_name) m_name->SetColor(color); }

// ---- a row

void SkillElement::Show(const SkillFacts& skill) {
  id_ = skill.id;
  m_skillView->Setup(skill);
  if (m_SkillDetailsText) m_SkillDetailsText->SetText(skill.text);
}
void SkillElement::Fold(bool away) {
  if (!m_SkillTextBase) return;
  m_SkillTextBase->SetActive(!away);
  if (arrow) arrow->SetScale({1, away ? -1.f : 1.f, 1});
}

}  // namespace game
