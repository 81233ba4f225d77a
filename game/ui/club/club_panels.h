#pragma once
// What a club's page tells: who it is, and of the own one also what it has. Facts that can be changed are raised.
#include <memory>

#include "engine/core/object.h"
#include "game/ui/items/club_look.h"

namespace engine { class Text; }

namespace game {

class AssistantPicture;
class FootballerCard;
class NickNamePanel;
class UserClubPresenter;
struct OwnedFootballerData;
struct UserData;

// A fact, or a tile: while it can be changed it is raised, with a pencil or a word about it.
class ClubFact : public engine::Component {
 public:
  void Show(const std::string& value);
  void SetChangeable(bool on);
  engine::Ref<engine::Text> value;                 // may lack
  engine::Ref<engine::GameObject> hint;
  void Describe(engine::Fields& fields) override;
};

class ClubBasicInfoPanel : public engine::Component {
 public:
  // helper: whom the club lends to others; none: nobody.
  void Show(const UserData& club, std::shared_ptr<OwnedFootballerData> helper, bool is_own);

  engine::Ref<engine::GameObject> e_emblem, e_flag;
  engine::Ref<NickNamePanel> e_title;
  engine::Ref<ClubFact> e_BtnEmblem, e_BtnPlayer, e_BtnTitle, e_BtnGreeting, e_clubName, e_chatName, e_guild;
  engine::Ref<ClubFact> e_division, e_level, e_friends, e_country, e_hometown, e_days, e_lastPlay;
  engine::Ref<FootballerCard> e_player;
  engine::Ref<engine::Text> e_playerName;
  engine::Ref<engine::GameObject> e_lockIcon;      // before there are cups, in which he could help
  engine::Ref<UserClubPresenter> names;
  std::vector<engine::Ref<engine::GameObject>> of_own, of_others;   // buttons; the latter for clubs that somebody plays
  void Describe(engine::Fields& fields) override;

 private:
  void ShowPlace(const UserData& club);
  void SetHelper(const UserData& club, OwnedFootballerData helper, bool is_own);
};

class ClubMyInfoPanel : public engine::Component {
 public:
  void Show(const UserData& club);

  engine::Ref<engine::Text> e_userNumber, e_tollMoney, e_freeMoney, e_totalMoney, e_gamePoint, e_medal, e_guildPoint,
      e_raids;
  engine::Ref<AssistantPicture> e_secretary;
  engine::Ref<engine::GameObject> e_shirt, e_pants, e_socks, e_gkShirt, e_gkPants, e_gkSocks;
  engine::Ref<engine::GameObject> guild;           // its line
  engine::Ref<engine::GameObject> touring;         // how it went against clubs that came by, if any do
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
