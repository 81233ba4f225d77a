#include "game/ui/profile/skill_ball_dialog.h"

#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/skill_balls.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ItemUseMisaEraserPanel, engine::Component, face, colors, ePlayerNameText, eLevelText, eAwakeText, ePosition,
          eNationality, eRareStar, skills, yarn, OnButtonClickOk, OnButtonClickPanel)
COMPONENT(ItemUseSkillBallSkillPanel, engine::Component, eSkillText, skill, free, yarn, eBtnOk, OnButtonClick)
COMPONENT(SkillBallDialog, Dialog, eTitleText, eMessageInfoText, item, ePlayerInfo, eItemUseSkillBallSkillPanel,
          scrollRect, OnButtonClickClose)

// ---- the places

SkillPlaces::SkillPlaces(const OwnedFootballerData& f)
    : skills{SkillFacts::OfSkill(f.skill_id1), SkillFacts::OfSkill(f.skill_id2), SkillFacts::OfSkill(f.skill_id3),
             SkillFacts::OfSkill(f.setplay_skill_id), SkillFacts::OfHabit(f.passive_skill_id)} {
  const int balls[] = {f.skill_ball_item_id1, f.skill_ball_item_id2, f.skill_ball_item_id3, f.setplay_skill_ball_item_id,
                       f.passive_skill_ball_item_id};
  for (int i = 0; i < kPlaces; ++i) from_ball[i] = skills[i] && balls[i] != 0;
}
void SkillPlaces::OpenFor(int item_id, const OwnedFootballerData& footballer) {
  auto row = ItemDataManager::Get(item_id);
  if (row && row->category == ItemCategoryId::SKILL_SPOIT) {   // takes out what a ball has taught
    open = from_ball;
    elsewhere = "MSG_PROFILE_T_NOT_FROM_BALL";
    return;
  }
  int replaced = 0;
  const int place = SkillBallDataManager::CheckSkillBallUseableSlot(item_id, &footballer, replaced);
  for (int i = 0; i < kPlaces; ++i) open[i] = place == 0 ? i < 3 : place == i + 1;
  if (place == SkillBallDataManager::ErrorInvalidDuplicateTactics) refusal = "MSG_ERROR_LEVEL_DEFICTIT_SKILLBALL_TACTICS";
  else if (place < 0) refusal = "MSG_ERROR_LEVEL_DEFICTIT_SKILLBALL";
}

// ---- a footballer

void ItemUseMisaEraserPanel::SetParam(SkillBallDialog& dialog, OwnedFootballer footballer) {
  mSkillBallDialog = &dialog;
  mOwnedFootballerData = std::move(footballer);
  const CardFacts facts = CardFacts::Of(*mOwnedFootballerData);
  ePlayerNameText->SetText(facts.FullName());
  eLevelText->SetText(Say("MSG_GACHADETAIL_T_07", facts.level) + "   " + Say("MSG_ITEM_T_PLAYERPOWER", facts.total));
  const int awake = mOwnedFootballerData->awake_level;
  eAwakeText->SetText(awake > 0 ? Say("MSG_COMMON_T_PLAYER_AWAKE", awake) : "");
  GameCommonManager::SetPositionImage(ePosition.Get(), facts.position);
  GameCommonManager::SetNationalityImage(eNationality.Get(), facts.nationality);
  GameCommonManager::SetRarityImage(eRareStar.Get(), facts.rarity);
  colors->SetRarity(facts.rarity);
  if (facts.looks) face->Show(*facts.looks);
  const SkillPlaces places(*mOwnedFootballerData);
  for (size_t i = 0; i < skills.size(); ++i) skills[i]->Setup(places.skills[i]);
  for (size_t i = 0; i < yarn.size(); ++i) yarn[i]->SetActive(places.from_ball[i]);
}
void ItemUseMisaEraserPanel::OnButtonClickOk() { mSkillBallDialog->OnButtonClickFootballer(mOwnedFootballerData); }
void ItemUseMisaEraserPanel::OnButtonClickPanel() {
  Sound::PlayDecideSE();
  auto& profile = ProfileWindow::Open(*mOwnedFootballerData, ProfileWindow::Type::POINT_ERASER, {this, [this](Player* changed) {
    if (changed) mSkillBallDialog->ShowAnew(*this);
  }});
  profile.LieOver(object());
}

// ---- a place

void ItemUseSkillBallSkillPanel::SetParam(SkillBallDialog& dialog, int place, const SkillPlaces& places) {
  mSkillBallDialog = &dialog;
  mId = place;
  eSkillText->SetText(Say("MSG_ITEM_T_SKILLSET" + std::to_string(place + 1)));
  const auto& known = places.skills[place];
  skill->Setup(known ? known : SkillFacts{.name = Say("MSG_PLAYERSTATUS_NO_VALUE")});
  free->SetActive(!known);
  yarn->SetActive(places.from_ball[place]);
  eBtnOk->Refuse(places.open[place] ? "" : places.refusal ? places.refusal : places.elsewhere);
}
void ItemUseSkillBallSkillPanel::OnButtonClick() { mSkillBallDialog->OnButtonClickSkill(mId); }

// ---- the dialog

SkillBallDialog& SkillBallDialog::Make(const char* path, int item_id, const char* question, Choice choice) {
  Callback chosen = {engine::kAlways, [choice = std::move(choice)](Dialog& dialog, int button) {
    choice(static_cast<SkillBallDialog&>(dialog), button);
  }};
  return DialogManager::Instance().Open<SkillBallDialog>(
      DialogCallType::SkillBall, DialogCanvas::SkillDialog, path, std::move(chosen), [&](SkillBallDialog& dialog) {
        dialog.item_ = item_id;
        GameCommonManager::SetItemImage(dialog.item.Get(), item_id);
        const auto taught = SkillFacts::OfBall(item_id);
        dialog.eMessageInfoText->SetText(Say(question, GameCommonManager::GetItemName(item_id) + (taught ? taught->rate : "")));
      });
}
SkillBallDialog& SkillBallDialog::UseFootballer(const std::vector<OwnedFootballer>& candidates, int item_id, Choice choice) {
  auto& dialog = Make("Profile/SkillBallList", item_id, "MSG_COMMON_T_USETARGETPLAYER", std::move(choice));
  dialog.eTitleText->SetText(Say("MSG_ITEM_T_PLAYERLIST"));
  for (auto& footballer : candidates) dialog.scrollRect->AddObjectFromTemplate(*dialog.ePlayerInfo).SetParam(dialog, footballer);
  return dialog;
}
SkillBallDialog& SkillBallDialog::UseSkill(OwnedFootballer footballer, int item_id, Choice choice) {
  auto& dialog = Make("Profile/SkillBallPlaces", item_id, "MSG_ITEM_T_SKILLBALLGUID2", std::move(choice));
  dialog.eTitleText->SetText(Say("MSG_ITEM_T_SKILLLISTTITLE"));
  dialog.mFootballerData = std::move(footballer);
  dialog.ShowPlaces();
  return dialog;
}
void SkillBallDialog::ShowPlaces() {
  ePlayerInfo->SetParam(*this, mFootballerData);
  SkillPlaces places(*mFootballerData);
  places.OpenFor(item_, *mFootballerData);
  if (places.refusal) eMessageInfoText->SetText(Say(places.refusal));
  for (int i = 0; i < SkillPlaces::kPlaces; ++i) eItemUseSkillBallSkillPanel.at(i)->SetParam(*this, i, places);
}
void SkillBallDialog::ShowAnew(ItemUseMisaEraserPanel& panel) {
  if (eItemUseSkillBallSkillPanel.empty()) panel.SetParam(*this, panel.footballer());
  else ShowPlaces();
}

void SkillBallDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickClose(); });
}
void SkillBallDialog::End(Result result) {
  if (std::exchange(has_ended_, true)) return;
  result == Result::Close ? Sound::PlayCancelSE() : Sound::PlayDecideSE();
  Finish(static_cast<int>(result));
}
void SkillBallDialog::OnButtonClickFootballer(OwnedFootballer footballer) {
  mFootballerData = std::move(footballer);
  End(Result::Footballer);
}
void SkillBallDialog::OnButtonClickSkill(int place) {
  mSelectId = place;
  End(Result::Skill);
}
void SkillBallDialog::OnButtonClickClose() { End(Result::Close); }

}  // namespace game
