#include "game/ui/result/level_up_panel.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/owned_footballer_data.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/kit/knitted_sounds.h"

namespace game {

COMPONENT(LevelUpPanel, engine::Component, eGuageRate, card, eIconFlag, e_textBG, awake_mark, eNameText, eAwakeText, eLevelText,
          eLevelUpText, eGetExpNumText, eTotalNumExpText, eNextLevelNumText, eGaugeYellow)

static std::string LevelWords(const char* key, int level) { return Say("MSG_COMMON_T_LEVEL") + Say(key, level); }
static std::string Number(const char* key, int64_t number) { return Say(key, GameCommonManager::GetCommaString(number)); }

void LevelUpPanel::SetParam(const Param& param, bool has_ground) {
  mParam = param;
  e_textBG->SetActive(has_ground);
  SetFootBaller();
  if (param.mIsSingle) {
    mState = STATE::UP_WAIT;
    levels_passed_ = -param.mOldLevelExperience;
    levelExperience = param.mOldLevelExperience;
    ReachLevel(param.mOldLevel);
  } else {
    JumpToEnd();
  }
  ShowNumbers();
}
void LevelUpPanel::SetFootBaller() {
  const auto& footballers = GameStateManager::mOwnedFootballerData.mValue();
  const auto found = footballers.find(mParam.mOwnedFootballerInfo);
  if (found == footballers.end()) return;
  const OwnedFootballerData& footballer = *found->second;
  const CardFacts facts = CardFacts::Of(footballer);
  rarity_ = facts.rarity;
  card->Show(facts);
  eNameText->SetText(facts.FullName());
  eIconFlag->SetActive(GameCommonManager::SetNationalityImage(eIconFlag.Get(), facts.nationality));
  awake_mark->SetActive(footballer.awake_level > 0);
  eAwakeText->SetText(Say("MSG_COMMON_T_PLAYER_AWAKE", footballer.awake_level));
  eLevelText->SetText(LevelWords("MSG_TEAMTRAINING_T_PLEVEL_RESULTNUM", mParam.mOldLevel));
}

// ---- how he rises

void LevelUpPanel::ReachLevel(int level) {
  drawLevel = level;
  levelData = FootballerLevelDataManager::Get(rarity_, level);
  eLevelUpText->SetText(LevelWords("MSG_COMMON_T_LEVELNUM", level));
}
void LevelUpPanel::JumpToEnd() {
  ReachLevel(mParam.mNewLevel);
  levelExperience = mParam.mLevelExperience;
  mState = STATE::WAIT;
}
static void Celebrate(engine::GameObject& level) {
  Sound::Play(Sound::SE::ID_008);
  Sound::Play(Sound::JINGLE::ID_004);
  level.SetScale({1.4f, 1.4f, 1});
  engine::ScaleTo(level, {1, 1, 1}, {.seconds = 0.3});
}
// Each level begins anew with an empty gauge. Where the table ends, so does the way up.
void LevelUpPanel::Climb(double experience) {
  levelExperience += experience;
  const double goal = IsAtLastLevel() ? mParam.mLevelExperience : levelData->experience;
  if (levelExperience < goal) return;
  if (IsAtLastLevel()) return JumpToEnd();
  levels_passed_ += levelData->experience;
  levelExperience = 0;
  ReachLevel(drawLevel + 1);
  Celebrate(eLevelUpText->object());
}
void LevelUpPanel::OnFrame() {
  if (mState != STATE::UP_WAIT) return;
  if (DialogManager::IsTouchBegan() || !levelData) {
    if (!IsAtLastLevel()) Celebrate(eLevelUpText->object());
    JumpToEnd();
  } else {
    PlayStitch();
    Climb(engine::Clock::delta * levelData->experience * eGuageRate);
  }
  ShowNumbers();
}

void LevelUpPanel::ShowNumbers() {
  const int whole = levelData ? levelData->experience : 0;
  const auto shown = static_cast<int64_t>(levelExperience);
  const int64_t total = mState == STATE::UP_WAIT ? std::min(mParam.mOldExperience + levels_passed_ + shown, mParam.mExperience) : mParam.mExperience;
  const bool can_rise = drawLevel < FootballerLevelDataManager::GetLevelMax(rarity_, mParam.mLimitBreak);
  eGaugeYellow->SetPoint(levelExperience, whole, true);
  eGetExpNumText->SetText(Number("MSG_COMMON_T_GOTEXP_NUM_PLUS", total - mParam.mOldExperience));
  eTotalNumExpText->SetText(Number("MSG_COMMON_T_NOWEXP_NUM", total));
  eNextLevelNumText->SetText(Number("MSG_COMMON_T_NEXTEXP_NUM", can_rise ? std::max<int64_t>(whole - shown, 0) : 0));
}

}  // namespace game
