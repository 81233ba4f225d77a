#pragma once
// Where balls of yarn teach their skills: first a list of footballers, then the five places of the chosen one. Whoever
// opens it does the rest:
//
//   SkillBallDialog::UseFootballer(candidates, ball, [](auto& dialog, int button) { ... });
//   SkillBallDialog::UseSkill(footballer, ball, [](auto& dialog, int button) {
//     if (button == int(SkillBallDialog::Result::Skill)) Teach(footballer, ball, dialog.GetSelectId() + 1);
//   });
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/profile/skill_views.h"

namespace game {

class Portrait;
class ScrollViewControl;
class SetRarityColor;
class SkillBallDialog;
class UiButton;
struct OwnedFootballerData;

using OwnedFootballer = std::shared_ptr<OwnedFootballerData>;

// The five places: three skills, set pieces, and the habit.
struct SkillPlaces {
  static constexpr int kPlaces = 5;
  explicit SkillPlaces(const OwnedFootballerData& footballer);
  std::array<std::optional<SkillFacts>, kPlaces> skills;   // none: the place is free
  std::array<bool, kPlaces> from_ball{};
  std::array<bool, kPlaces> open{};                        // may be chosen for the item of OpenFor
  const char* refusal = nullptr;                           // the text that tells why none is open
  const char* elsewhere = "MSG_PROFILE_T_OTHER_PLACE";     // the one that tells why only others are
  void OpenFor(int item_id, const OwnedFootballerData& footballer);
};

// A footballer in a few words. A press shows his profile, where he may change.
class ItemUseMisaEraserPanel : public engine::Component {
 public:
  engine::Ref<Portrait> face;
  engine::Ref<SetRarityColor> colors;
  engine::Ref<engine::Text> ePlayerNameText, eLevelText, eAwakeText;
  engine::Ref<engine::GameObject> ePosition, eNationality, eRareStar;   // eRareStar: in the list
  std::vector<engine::Ref<SingleSkillView>> skills;        // in the list: his five
  std::vector<engine::Ref<engine::GameObject>> yarn;       // beside those that a ball has taught
  void SetParam(SkillBallDialog& dialog, OwnedFootballer footballer);
  const OwnedFootballer& footballer() const { return mOwnedFootballerData; }
  void OnButtonClickOk();
  void OnButtonClickPanel();
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<SkillBallDialog> mSkillBallDialog;
  OwnedFootballer mOwnedFootballerData;
};

// One place.
class ItemUseSkillBallSkillPanel : public engine::Component {
 public:
  engine::Ref<engine::Text> eSkillText;
  engine::Ref<SingleSkillView> skill;
  engine::Ref<engine::GameObject> free, yarn;              // yarn: a ball has taught it
  engine::Ref<UiButton> eBtnOk;
  void SetParam(SkillBallDialog& dialog, int place, const SkillPlaces& places);
  void OnButtonClick();
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<SkillBallDialog> mSkillBallDialog;
  int mId = -1;
};

class SkillBallDialog : public Dialog {
 public:
  enum class Result { Footballer, Skill, Close, Kind };
  using Choice = engine::Callback<void(SkillBallDialog& dialog, int button)>;
  static SkillBallDialog& UseFootballer(const std::vector<OwnedFootballer>& candidates, int item_id, Choice choice);
  static SkillBallDialog& UseSkill(OwnedFootballer footballer, int item_id, Choice choice);

  void OnButtonClickFootballer(OwnedFootballer footballer);
  void OnButtonClickSkill(int place);
  void OnButtonClickClose();
  void ShowAnew(ItemUseMisaEraserPanel& panel);            // its footballer has changed
  int GetSelectId() const { return mSelectId; }            // the chosen place, from 0
  const OwnedFootballer& GetOwnedFootballerData() const { return mFootballerData; }

  engine::Ref<engine::Text> eTitleText, eMessageInfoText;
  engine::Ref<engine::GameObject> item;
  engine::Ref<ItemUseMisaEraserPanel> ePlayerInfo;         // in the list: what each row is a copy of
  std::vector<engine::Ref<ItemUseSkillBallSkillPanel>> eItemUseSkillBallSkillPanel;
  engine::Ref<ScrollViewControl> scrollRect;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFrame() override;

 private:
  static SkillBallDialog& Make(const char* path, int item_id, const char* question, Choice choice);
  void ShowPlaces();
  void End(Result result);
  OwnedFootballer mFootballerData;
  int item_ = 0;
  int mSelectId = 0;
  bool has_ended_ = false;
};

}  // namespace game
