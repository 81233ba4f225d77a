#pragma once
// An award as a picture with its number: an item, a footballer's face in the club's shirt, a formation or a title. A tap
// on a footballer opens his profile. Rewards/AwardIcon is its template.
//
//   icon->SetParam(award);
//   icon->SetTaken(league.HasFound(i));   // grey until then
#include <string>

#include "engine/core/object.h"
#include "game/data/award_item.h"

namespace engine { class Graphic; class Text; }

namespace game {

class Portrait;

enum class TARGET_TYPE { NONE, FOOTBALLER, ITEM, STATUS_FOOTBALLER, NICKNAMES, FORMATIONS };   // AwardItem::target_type

class AwardIcon : public engine::Component {
 public:
  void SetParam(const AwardItem& award);
  void SetEnable(bool shown);
  void SetTaken(bool taken);
  void OnButtonClick();

  engine::Ref<engine::GameObject> picture, taken_mark;
  engine::Ref<Portrait> face;
  engine::Ref<engine::Text> count;
  void Describe(engine::Fields& fields) override;

  static bool IsFootballer(const AwardItem& award);
  static std::string NameOf(const AwardItem& award);    // "Heather ticket"; empty for what nobody knows
  static std::string CountOf(const AwardItem& award);   // "×2", "Lv 5", "Title"; empty where one is enough

 private:
  void ShowFace();
  AwardItem award_;
  bool is_taken_ = false;
};

}  // namespace game
