#pragma once
// What a guild's trophy is for, and since when it stands on the shelf.
#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

struct GuildAchievementData;

class UnionTrophyInfoWindow : public Dialog {
 public:
  static void Open(const GuildAchievementData& trophy, const std::string& date);
  void SetData(const std::string& info, const std::string& date);   // without a date, its place is hidden
  void OnButtonClickOk();

  engine::Ref<engine::Text> eInfoText, eDateText;
  engine::Ref<engine::GameObject> eDateBaseObj, picture;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game
