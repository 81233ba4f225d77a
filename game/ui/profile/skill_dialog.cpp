#include "game/ui/profile/skill_dialog.h"

#include "engine/ui/scroll_view.h"
#include "game/data/say.h"
#include "game/data/tables/skill_tables.h"
#include "game/platform/sound.h"
#include "game/session/team_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

COMPONENT(SkillDialog, FootballerWindow, m_CaptionText, m_SkillListButtonObject, m_SkillDetailsTemplate,
          m_SkillListDetailsElementTemplate, m_ScrollRect, none, OnSkillList)
COMPONENT(SkillViewer, engine::Component, m_skills, m_overwriteColor)

// ---- opening

SkillDialog& SkillDialog::Open(const char* caption, const std::vector<std::optional<SkillFacts>>& skills, bool folds) {
  auto& dialog = Make<SkillDialog>("Profile/SkillDialog");
  dialog.m_CaptionText->SetText(Say(caption));
  dialog.m_SkillListButtonObject->SetActive(!folds);
  for (auto& skill : skills) if (skill) dialog.Add(*skill, folds);
  dialog.none->SetActive(std::ranges::none_of(skills, &std::optional<SkillFacts>::has_value));
  dialog.m_ScrollRect->Get<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  return dialog;
}
SkillDialog& SkillDialog::Open(const Player& player) {
  std::vector<std::optional<SkillFacts>> skills;
  for (int id : player.GetSkillDataIDList()) skills.push_back(SkillFacts::OfSkill(id));
  skills.push_back(SkillFacts::OfHabit(player.mPassiveSkill.ID));
  return Open("MSG_SKILL_DIALOG_CAPTION_FOOTBALLER", skills);
}
SkillDialog& SkillDialog::Open(const OwnedFootballerData& footballer) {
  std::vector<std::optional<SkillFacts>> skills;
  for (int id : footballer.SkillIds()) skills.push_back(SkillFacts::OfSkill(id));
  skills.push_back(SkillFacts::OfHabit(footballer.passive_skill_id));
  return Open("MSG_SKILL_DIALOG_CAPTION_FOOTBALLER", skills);
}
SkillDialog& SkillDialog::Open(int skill_id) {
  return Open("MSG_SKILL_DIALOG_CAPTION_SKILL", {SkillFacts::OfSkill(skill_id)});
}
SkillDialog& SkillDialog::OpenList() {
  std::vector<std::optional<SkillFacts>> skills;
  for (int i = 0; i < SkillTextsDataManager::GetSkillTextsCount(); ++i)
    skills.push_back(SkillFacts::OfDescription(SkillTextsDataManager::IndexToSkillID(i)));
  return Open("MSG_SKILL_DIALOG_CAPTION_SKILL_LIST", skills, true);
}

void SkillDialog::Add(const SkillFacts& skill, bool folds) {
  auto& original = folds ? *m_SkillListDetailsElementTemplate : *m_SkillDetailsTemplate;
  SkillElement& row = m_ScrollRect->AddObjectFromTemplate(original);
  row.Show(skill);
  if (folds) row.OnClickEvent = {this, [this](SkillElement& pressed) { OnSelectedSkill(pressed); }};
}

// ---- what can be pressed

void SkillDialog::OnSelectedSkill(SkillElement& pressed) {
  Sound::PlayDecideSE();
  if (open_ && open_.Get() != &pressed) open_->CloseSkillDetails();
  pressed.SkillDetailsToggle();
  open_ = &pressed;
  if (pressed.IsOpen()) m_ScrollRect->Get<engine::ScrollView>()->ScrollTo(pressed.object(), engine::ScrollView::Place::Near, 0.2);
}
void SkillDialog::OnSkillList() {
  Sound::PlayDecideSE();
  SkillDialog& list = OpenList();
  list.OnCloseEvent = ComeBack();
  object().SetActive(false);
}
void SkillDialog::OnClickClose() {
  Leave();
  OnCloseEvent();
}

// ---- on the profile

bool SkillViewer::IsOverwritten(const Player& player, int place) {
  auto* skill = player.GetSkillByIndex(place);
  auto owned = skill ? TeamManager::GetOwnedFootballer(player) : nullptr;
  return owned && owned->commonData && owned->commonData->GetSkillIdByIndex(place) != skill->id;
}
void SkillViewer::SetPlayerParams(const Player& player) {
  for (int place = 0; place < int(m_skills.size()); ++place) {
    auto* skill = player.GetSkillByIndex(place);
    if (skill) m_skills[place]->Setup(skill);
    else m_skills[place]->Setup(SkillFacts{.name = Say("MSG_PLAYERSTATUS_NO_VALUE")});
    m_skills[place]->SetNameColor(IsOverwritten(player, place) ? m_overwriteColor : Colors::kInk);
  }
}

}  // namespace game
