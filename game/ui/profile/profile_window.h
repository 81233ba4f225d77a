#pragma once
// A footballer's profile, over any screen: all about him, and the ways in which he can grow.
//
//   ProfileWindow::Open(player);                                              // also for one who is looked at
//   ProfileWindow::Open(player, ProfileWindow::Type::OPPOSING_TEAM);
//   ProfileWindow::Open(player, {}, {this, [this](Player* changed) { if (changed) Refresh(); }});
//   ProfileWindow::Open(*owned_footballer, ProfileWindow::Type::SCOUT_LIST);   // who stands in no side
//
// It closes by itself, and tells then whether he has changed.
#include <optional>

#include "engine/core/callback.h"
#include "game/data/award_item.h"
#include "game/ui/profile/footballer_window.h"
#include "game/ui/profile/profile_type.h"

namespace engine { class Button; class Text; }

namespace game {

class DeckIcon;
class HeatMapViewer;
class Player;
class PositionAdvice;
class ProfileHeader;
class ProfileImageViewer;
class ProfileStatusViewer;
class SkillViewer;
class UiButton;
struct OwnedFootballerData;

class ProfileWindow : public FootballerWindow, public ProfileTypes {
 public:
  using PlayerCallback = engine::Callback<void(Player* changed)>;   // none: he is as he was
  struct SubInfo {             // a line about an award
    std::string m_InfoText;
    bool is_checked = false;   // it has been received: with a tick
  };

  static ProfileWindow& Open(std::shared_ptr<Player> player, Type type = Type::DEFAULT, PlayerCallback closed = {});
  static ProfileWindow& Open(const OwnedFootballerData& footballer, Type type, PlayerCallback closed = {});
  // Who would come with an award. For anything else there is no window, and it counts as closed.
  static ProfileWindow* Open(const AwardItem& award, PlayerCallback closed = {}, std::optional<SubInfo> line = {});
  static void DeleteAll();     // without a word to anybody

  void OnClickClose() override;
  void OnButtonClickHelp();
  void OnClickPlayerEditButton();
  void OnClickProtectButton();
  void OnClickAllocatableButton() { Allocate(false); }
  void OnClickAutoAllocatableButton() { Allocate(true); }
  void OnClickExperienceButton() { OfferDrinks(); }
  void OnClickSkills();
  void OnClickOverwrite(int place);
  void OnClickSpilitButton() { if (CanGrow()) BreakLimit(); }
  void OnClickAwakeButton() { if (CanGrow()) Awake(); }
  void OnClickUseSkillBallButton() { if (CanGrow()) ChooseBall(); }

  engine::Ref<engine::Text> title, eBaseFootballerName, eSubInfoText;
  engine::Ref<engine::GameObject> eSubInfoObj, eSubInfoCheckedTextBg;   // the whole line, and its tick
  engine::Ref<ProfileHeader> eHeader;
  engine::Ref<ProfileImageViewer> eFaceViwer;
  engine::Ref<ProfileStatusViewer> eStatus;
  engine::Ref<SkillViewer> eSkill;
  engine::Ref<HeatMapViewer> eHeatMap;
  engine::Ref<PositionAdvice> eAdvice;
  engine::Ref<DeckIcon> eIcon, eArenaIcon;
  engine::Ref<engine::GameObject> e_PlayerEditButton, eProtectButton, growth, points;   // growth: the bar at the foot
  engine::Ref<engine::Button> eAllocate, e_experienceButton;
  engine::Ref<UiButton> eAutoAllocButton;
  engine::Ref<UiButton> eProfileSpilitButton, eAwakeButton, eUseSkillBallButton;   // each with a count of what the bag has
  std::vector<engine::Ref<engine::GameObject>> m_skillOverwriteButtons;
  void Describe(engine::Fields& fields) override;

 private:
  void Init(std::shared_ptr<Player> player, Type type, PlayerCallback closed);
  void Refresh();
  void ShowButtons();
  void ShowNotes();
  void Change();                               // he has: shown anew, and told when it closes
  engine::Callback<void(Player*)> WhenChanged();  // for windows that this one opens; none: they have closed
  void Allocate(bool automatically);
  bool CanGrow() const;
  engine::Step<> Protect();
  // Below in profile_growth.cpp.
  engine::Step<> LookIntoBag();
  void ShowWays();
  engine::Step<> OfferDrinks();
  engine::Step<> BreakLimit();
  void Celebrate(const OwnedFootballerData& before, int pin);
  engine::Step<> Awake();
  engine::Step<> ChooseBall();
  void ChoosePlace(int ball);
  engine::Step<> Teach(int ball, int place);

  std::shared_ptr<Player> m_player;
  std::shared_ptr<OwnedFootballerData> m_ownedPlayerData;   // none: the club hasn't got him
  DispType m_dispType = DispType::Default;
  PlayerCallback m_playerCallback;
  bool m_changed = false;
  bool has_pins_ = false, has_items_ = false;  // the server has told of these, or of all
};

}  // namespace game
