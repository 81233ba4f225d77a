#include "game/ui/profile/parameters.h"

#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/team/player.h"

namespace game {

using Label = PlayerInformationText;
using Slot = PlayerParameter;
using View = PlayerParameterDefine;

// ---- words

static constexpr std::array<std::array<const char*, 2>, Label::ALL> kWords{{
    {"MSG_COMMON_T_PLAYER_PARAM_08", "MSG_FORMATION_T_PARAM_63"},
    {"MSG_COMMON_T_PLAYER_PARAM_09", "MSG_FORMATION_T_PARAM_66"},
    {"MSG_COMMON_T_PLAYER_PARAM_02", "MSG_FORMATION_T_PARAM_45"},
    {"MSG_COMMON_T_PLAYER_PARAM_10", "MSG_FORMATION_T_PARAM_69"},
    {"MSG_COMMON_T_PLAYER_PARAM_01", "MSG_FORMATION_T_PARAM_42"},
    {"MSG_COMMON_T_PLAYER_PARAM_04", "MSG_FORMATION_T_PARAM_51"},
    {"MSG_COMMON_T_PLAYER_PARAM_03", "MSG_FORMATION_T_PARAM_48"},
    {"MSG_COMMON_T_PLAYER_PARAM_05", "MSG_FORMATION_T_PARAM_54"},
    {"MSG_COMMON_T_PLAYER_PARAM_07", "MSG_FORMATION_T_PARAM_60"},
    {"MSG_COMMON_T_PLAYER_PARAM_16", "MSG_FORMATION_T_PARAM_90"},
    {"MSG_COMMON_T_PLAYER_PARAM_15", "MSG_FORMATION_T_PARAM_87"},
    {"MSG_COMMON_T_PLAYER_PARAM_17", "MSG_FORMATION_T_PARAM_93"},
    {"MSG_COMMON_T_PLAYER_PARAM_18", "MSG_FORMATION_T_PARAM_96"},
    {"MSG_COMMON_T_PLAYER_PARAM_19", "MSG_FORMATION_T_PARAM_99"},
    {"MSG_COMMON_T_PLAYER_PARAM_20", "MSG_FORMATION_T_PARAM_78"},
    {"MSG_COMMON_T_PLAYER_PARAM_21", "MSG_FORMATION_T_PARAM_81"},
    {"MSG_COMMON_T_PLAYER_PARAM_11", "MSG_FORMATION_T_PARAM_72"},
    {"MSG_COMMON_T_PLAYER_PARAM_12", "MSG_FORMATION_T_PARAM_75"},
    {"MSG_COMMON_T_PLAYER_PARAM_06", "MSG_FORMATION_T_PARAM_57"},
    {"MSG_PLAYERSTATUS_T_LEVEL", ""},
    {"MSG_PLAYERSTATUS_T_EXP_TITLE_01", ""},
    {"MSG_PLAYERSTATUS_T_SKILL_HEADLINE_01", "MSG_FORMATION_T_PARAM_108"},
    {"MSG_PLAYERSTATUS_T_SKILL_HEADLINE_02", "MSG_FORMATION_T_PARAM_111"},
    {"MSG_PLAYERSTATUS_T_SKILL_HEADLINE_03", "MSG_FORMATION_T_PARAM_114"},
    {"MSG_PLAYERSTATUS_T_SKILL_HEADLINE_04", "MSG_FORMATION_T_PARAM_117"},
    {"MSG_PLAYERSTATUS_T_SKILL_HEADLINE_05", "MSG_FORMATION_T_PARAM_PASSIVE_SKILL"},
}};

std::string Label::GetText(int label, bool half_width) {
  if (label < 0 || label >= ALL) return "";
  auto [full, narrow] = kWords[label];
  return Say(half_width && *narrow ? narrow : full);
}
bool Label::IsScaled(int label, const Player& player) {
  const bool is_ability = label >= FP_KICK_POWER && label <= DEFENSE && label != MENTAL && label != CAPTAINCY;
  return is_ability && player.IsFieldEffect();
}

// ---- rows

const View::Rows View::FIELD_PLAYER_VIEW_SETTING{
    FP_SHOOT,  FP_HEAD, FP_CONTROL,       FP_ASSIST, FP_VISION, FP_DEFENSE,
    FP_TACKLE, FP_KICK, FP_KICK_ACCURACY, FP_SPEED,  FP_TOUGH,  FP_STAMINA};
const View::Rows View::GOALKEEPER_VIEW_SETTING{GK_SAVING,      GK_JUMP,     GK_DEFENSE,
                                               GK_POSITIONING, GK_REACTION, GK_COARCHING};

static View::Rows WithTalents(View::Rows rows) {
  rows.insert(rows.end(), {View::MENTAL, View::CAPTAINCY});
  return rows;
}
View::Rows View::FIELD_PLAYER_COMPARE_VIEW_SETTING() { return WithTalents(FIELD_PLAYER_VIEW_SETTING); }
View::Rows View::GOALKEEPER_COMPARE_VIEW_SETTING() { return WithTalents(GOALKEEPER_VIEW_SETTING); }

Label::StatusLabel View::GetLabelType(int row) {
  static constexpr std::array<Label::StatusLabel, ALL> list{
      Label::FP_KICK_POWER, Label::FP_KICK_ACCURACY, Label::FP_HEADER,   Label::FP_SPEED,       Label::TOUGHNESS,
      Label::STAMINA,       Label::FP_AGILTY,        Label::FP_ASSIST,   Label::FP_CONTROL,     Label::DEFENSE,
      Label::FP_VISION,     Label::FP_TACKLE,        Label::DEFENSE,     Label::GK_JUMP,        Label::GK_SAVING,
      Label::TOUGHNESS,     Label::GK_POSITIONING,   Label::GK_REACTION, Label::GK_COARCHING,   Label::MENTAL,
      Label::CAPTAINCY,     Label::SKILL1,           Label::SKILL2,      Label::SKILL3,         Label::SETPLAY_SKILL,
      Label::PASSIVE_SKILL};
  return row >= 0 && row < ALL ? list[row] : Label::INVALID;
}

// ---- values

Slot::StatusParameter Slot::SlotOf(int label) {
  static constexpr std::array<StatusParameter, Label::DEFENSE + 1> slots{
      Kick, KickAccuracy, Header, Speed, Agilty, Assist, Control, Vision, Tackle, Jump, Saving, Positioning, Reaction,
      Coarching, Mental, Captaincy, Toughness, Stamina, Defense};
  return label >= 0 && label < int(slots.size()) ? slots[label] : Invalid;
}

// In the order of FieldPlayer's and GoalKeeper's abilities.
static const std::vector<int>& SlotsOf(const Player& player) {
  static const std::vector<int> field{Slot::Agilty,  Slot::Header,       Slot::Control, Slot::Assist,
                                      Slot::Vision,  Slot::Defense,      Slot::Tackle,  Slot::Kick,
                                      Slot::KickAccuracy, Slot::Speed,   Slot::Toughness, Slot::Stamina};
  static const std::vector<int> keeper{Slot::Toughness,   Slot::Saving,   Slot::Jump,
                                       Slot::Positioning, Slot::Reaction, Slot::Coarching};
  return player.IsKeeper() ? keeper : field;
}

int Slot::ValueOf(const Player& player, int slot) {
  if (slot == Mental) return player.mMental;
  if (slot == Captaincy) return player.mCaptaincy;
  auto& slots = SlotsOf(player);
  const size_t at = std::ranges::find(slots, slot) - slots.begin();
  return at < slots.size() ? player.Boosted(player.mParameters[at].value) : -1;
}

static std::string LevelText(const Player& player) {
  return player.mMaxLevel > 0 ? Say("MSG_PLAYERSTATUS_T_LEVEL_NUM", player.mCurrentLevel, player.mMaxLevel)
                              : std::to_string(player.mCurrentLevel);
}
static std::string GrowthText(const Player& player) {
  if (player.mCurrentLevel >= player.mMaxLevel) return Say("MSG_COMMON_T_PLAYER_EXP_MAX");
  return Say("MSG_PLAYERSTATUS_T_GROWTH", GameCommonManager::GetCommaString(player.mCurrentEXP),
             GameCommonManager::GetCommaString(player.mNeededEXP));
}

void Slot::GetPlayerParameters(const Player& player, bool is_opponent) {
  const bool is_masked = is_opponent && GameConstantDataManager::Get("DRAW_OPPPSING_STATUS")->intValue == 0;
  const std::string unknown = Say("MSG_PLAYERSTATUS_T_QUESTION_02");
  const std::string none = Say("MSG_PLAYERSTATUS_NO_VALUE");
  for (int slot = Kick; slot < Mental; slot += 2) textData[slot] = none, textData[slot + 1] = "";
  auto& slots = SlotsOf(player);
  for (size_t i = 0; i < slots.size(); ++i) {
    const int bonus = player.mParameters[i].bonus;
    textData[slots[i]] = is_masked ? unknown : std::to_string(player.Boosted(player.mParameters[i].value));
    textData[slots[i] + 1] = is_masked || bonus < 1 ? "" : std::to_string(bonus);
  }
  textData[Mental] = is_masked ? unknown : std::to_string(player.mMental);
  textData[Captaincy] = is_masked ? unknown : std::to_string(player.mCaptaincy);
  textData[Level] = is_masked ? unknown : LevelText(player);
  textData[Exp] = is_opponent ? "" : GrowthText(player);
  textData[AllocatablePt] = is_opponent ? "" : std::to_string(player.mAllocatablePt);
}

}  // namespace game
