#pragma once
// The words and numbers by which every screen shows what a footballer can do.
//
//   PlayerParameter::GetPlayerParameters(*player, false);
//   finishing->SetText(PlayerParameter::textData[PlayerParameter::Agilty]);
//   name->SetText(PlayerInformationText::GetText(PlayerInformationText::FP_AGILTY));
//
// All screens share one table of values: whoever shows somebody fills it right before.
#include <array>
#include <string>
#include <vector>

namespace game {

class Player;

struct PlayerInformationText {
  enum StatusLabel {   // "agility" is the ability to finish
    INVALID = -1, FP_KICK_POWER, FP_KICK_ACCURACY, FP_HEADER, FP_SPEED, FP_AGILTY, FP_ASSIST, FP_CONTROL, FP_VISION,
    FP_TACKLE, GK_JUMP, GK_SAVING, GK_POSITIONING, GK_REACTION, GK_COARCHING, MENTAL, CAPTAINCY, TOUGHNESS, STAMINA,
    DEFENSE, LEVEL, EXP, SKILL1, SKILL2, SKILL3, SETPLAY_SKILL, PASSIVE_SKILL, ALL
  };
  // `half_width`: for narrow columns, where there is such a word. Empty for what is no label.
  static std::string GetText(int label, bool half_width = false);
  static bool IsScaled(int label, const Player& player);   // the field on which he plays changes it
};

struct PlayerParameterDefine {
  enum View {   // the rows of a list
    FP_KICK, FP_KICK_ACCURACY, FP_HEAD, FP_SPEED, FP_TOUGH, FP_STAMINA, FP_SHOOT, FP_ASSIST, FP_CONTROL, FP_DEFENSE,
    FP_VISION, FP_TACKLE, GK_DEFENSE, GK_JUMP, GK_SAVING, GK_TOUGHNESS, GK_POSITIONING, GK_REACTION, GK_COARCHING,
    MENTAL, CAPTAINCY, SKILL_1, SKILL_2, SKILL_3, SKILL_SETPLAY, PASSIVE_SKILL, ALL
  };
  static PlayerInformationText::StatusLabel GetLabelType(int row);

  using Rows = std::vector<int>;
  static const Rows FIELD_PLAYER_VIEW_SETTING, GOALKEEPER_VIEW_SETTING;
  static Rows FIELD_PLAYER_COMPARE_VIEW_SETTING();   // the same with both talents
  static Rows GOALKEEPER_COMPARE_VIEW_SETTING();
};

struct PlayerParameter {
  enum StatusParameter {   // what he adds to a value by his place follows right after it
    Invalid, Kick, KickBonus, KickAccuracy, KickAccuracyBonus, Header, HeaderBonus, Speed, SpeedBonus, Toughness,
    ToughnessBonus, Stamina, StaminaBonus, Agilty, AgilityBonus, Assist, AssistBonus, Control, ControlBonus, Vision,
    VisionBonus, Tackle, TackleBonus, Defense, DefenseBonus, Jump, JumpBonus, Saving, SavingBonus, Positioning,
    PositioningBonus, Reaction, ReactionBonus, Coarching, CoarchingBonus, Mental, Captaincy, Level, Exp, AllocatablePt,
    All
  };
  static inline std::array<std::string, All> textData;
  // An opponent's abilities are question marks, unless the game's constants show them.
  static void GetPlayerParameters(const Player& player, bool is_opponent);

  // Where a label's value stands; Invalid for what has none. Its bonus, unless it is a talent, is the next.
  static StatusParameter SlotOf(int label);
  static int ValueOf(const Player& player, int slot);   // -1: he has no such ability
};

}  // namespace game
