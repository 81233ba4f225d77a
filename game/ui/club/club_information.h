#pragma once
// A club's page, over wherever the player is. His own he can change here; of another one he may look at the line-up.
//
//   ClubInformation::Visit(user);        // also a club of the tables, or the own one; closing it leads back
//   ClubInformation::SetMyClubInfo();    // for who has fetched its tables
//
// There is one. It hides while the formation screen is open, and is there again on the way back.
#include <optional>

#include "engine/core/step.h"
#include "game/data/tables/item_tables.h"
#include "game/models/other_user.h"
#include "game/models/owned_footballer_info.h"
#include "game/ui/club/design_select_window.h"

namespace engine { class ScrollView; }

namespace game {

class ChoiceNickNameWindow;
class ChoiceWindow;
class ClubBasicInfoPanel;
class ClubMyInfoPanel;
class ClubPalette;
enum class SceneName : int;

class ClubInformation : public FootballerWindow {
 public:
  static void SetMyClubInfo();
  static void SetOtherClubInfo(OtherUser club);
  static engine::Task<> Visit(int user);
  static bool IsInstance() { return static_cast<bool>(s_instance); }
  static void Close();

  void OnClickClose() override;
  void OnClickFormation() { if (IsFree()) acting_ = ShowFormation(); }
  void OnClickGuild();
  void OnClickPresent();               // for another one
  void OnClickMore();                  // on to the second half of the page

  // ---- of the own club
  void OnClickEmblem() { Design(ESelectType::Emblem); }
  void OnClickSecretary() { Design(ESelectType::Secretary); }
  void OnClickShirt() { Design(ESelectType::FieldPlayerUniform, Part::SHIRT); }
  void OnClickPants() { Design(ESelectType::FieldPlayerUniform, Part::TROUSERS); }
  void OnClickSocks() { Design(ESelectType::FieldPlayerUniform, Part::SOCKS); }
  void OnClickGkShirt() { Design(ESelectType::GoalKeeperUniform, Part::SHIRT); }
  void OnClickGkPants() { Design(ESelectType::GoalKeeperUniform, Part::TROUSERS); }
  void OnClickGkSocks() { Design(ESelectType::GoalKeeperUniform, Part::SOCKS); }
  void OnClickNickname() { if (IsFree()) acting_ = ChooseNickname(); }
  void OnClickClubPhrase() { if (IsFree()) acting_ = ChooseClubPhrase(); }
  void OnClickHelper();
  void OnClickBattleDetail();

  engine::Ref<engine::GameObject> e_ClubInfoWindow;                // hidden while the formation screen is open
  engine::Ref<engine::ScrollView> e_ScrollRectClubInfoArea;
  engine::Ref<ClubBasicInfoPanel> e_ClubBasicInfoPanel;
  engine::Ref<ClubMyInfoPanel> e_ClubMyInfoPanel;
  engine::Ref<ChoiceWindow> m_choiceWindow;
  engine::Ref<ChoiceNickNameWindow> titles;
  engine::Ref<ClubPalette> scarf;
  void Describe(engine::Fields& fields) override;

 private:
  using ESelectType = ClubInfoDesignSelectWindow::ESelectType;
  using Part = ItemAvatarPartType;
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  static void Show(std::optional<OtherUser> other);
  void updateClubInfoArea();
  bool IsFree() const { return !acting_.running(); }

  void Design(ESelectType type, Part part = Part::SHIRT) { if (IsFree()) acting_ = ChooseDesign(type, part); }
  engine::Step<> ChooseDesign(ESelectType type, Part part);
  engine::Step<> ChooseNickname();
  engine::Step<> ChooseClubPhrase();
  engine::Step<> ShowFormation();
  engine::Step<bool> TakeTheirTeam();
  static void TellOfGone();
  engine::Step<> Lend(OwnedFootballerInfo footballer);

  static inline engine::Ref<ClubInformation> s_instance;
  std::optional<OtherUser> m_otherUser;     // none: it is the own club
  std::optional<ClubLook> chosen_;
  engine::Step<> acting_;              // one thing at a time
};

}  // namespace game
