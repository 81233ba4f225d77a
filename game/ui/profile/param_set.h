#pragma once
// The numbers of a footballer's panel: his own value, what a bonus adds to it, and an arrow against somebody else's.
//
//   set->SetView(footballer.IsKeeper());
//   set->SetNumber(kSpeed, "61", "+4", white, ParamNumber::RISE);
#include <array>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "game/models/team_define.h"

namespace engine { class Text; }

namespace game {

// One row's numbers. Below it may stand an object "Arrow" with "ArrowUP" and "ArrowDown".
class ParamNumber : public engine::Component {
 public:
  enum Show { RISE, FALL, ALL };   // ALL: no arrow
  static constexpr const char *ARROW_BASE_OBJ = "Arrow", *ARROW_UP_OBJ = "ArrowUP", *ARROW_DOWN_OBJ = "ArrowDown";

  // Numbers longer than the game shows lose their end. Without `add` there is no plus sign either.
  void SetNumber(const std::string& base, const std::string& add, const std::string& baseFormat,
                 const std::string& addFormat, Show show, const engine::Color& baseColor);
  void SetReverseIcon(bool flag);   // mirrors the arrows from the next SetNumber on

  engine::Ref<engine::Text> eBasic, eAdd;
  engine::Ref<engine::GameObject> ePlusIcon;   // may be missing
  engine::Color bonus_color = TeamDefine::BONUS_COLOR;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { FindArrows(); }
  void FindArrows();
  void SetIcon(Show show);

  engine::Ref<engine::GameObject> m_iconParent;
  std::array<engine::Ref<engine::GameObject>, 2> m_icon;   // rising, falling; both or none
  engine::Vec3 m_Scale{1, 1, 1};
};

// The column of them: one block for field players and one for keepers, with rows "Param00", "Param01", ...
class ParamSet : public engine::Component {
 public:
  void SetView(bool keeper);
  // Of the block that is shown. A row that isn't there stays out of it.
  void SetNumber(int id, const std::string& basic, const std::string& add, const engine::Color& baseColor,
                 ParamNumber::Show show);
  void SetText(int id, const std::string& label);
  ParamNumber* GetParamNumber(int id);
  void SetReverseArrow(bool flag);   // mirrors the column's own arrow
  bool StartEnd() const { return m_startEnd; }

  engine::Ref<engine::GameObject> eParent;               // the panel; without one there are no rows
  engine::Ref<engine::GameObject> eField, eKeeper;
  engine::Ref<engine::GameObject> e_Arrow;               // may be missing
  std::string eBaseNumFormat, eBonusNumFormat;           // text keys
  void Describe(engine::Fields& fields) override;

 private:
  using Rows = std::vector<engine::Ref<engine::GameObject>>;
  void OnCreate() override { Prepare(); }
  void Prepare();
  engine::GameObject* Row(int id);

  Rows eFieldPlayer, eGoalKeeper;
  std::string m_baseNumFormat, m_bonusNumFormat;
  engine::Vec3 m_ArrowScale{1, 1, 1};
  bool m_keeper = false, m_startEnd = false;
};

}  // namespace game
