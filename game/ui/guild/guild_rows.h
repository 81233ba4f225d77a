#pragma once
// The lines of a guild's window: what it is like, what has happened, and who belongs to it.
#include "game/models/guild.h"
#include "game/ui/widgets/date_views.h"

namespace engine { class Image; }

namespace game {

class UiButton;

class GuildAboutPanel : public engine::Component {
 public:
  void Show(const Guild& guild);
  engine::Ref<engine::GameObject> emblem;
  engine::Ref<engine::Text> stance, message;   // hidden while there is none
  void Describe(engine::Fields& fields) override;
};

// With a picture of what it was. A tap on a trophy tells of it.
class UnionLogPanel : public ActiveLogPanel {
 public:
  void Show(const GuildNotice& notice);
  void OnClickTrophy();
  engine::Ref<engine::Image> icon;
  engine::Ref<UiButton> button;
  void Describe(engine::Fields& fields) override;

 private:
  GuildNotice notice_;
};

class GuildMemberPanel : public engine::Component {   // a tap leads to the club
 public:
  void Show(const GuildMember& member, bool leads);
  void OnClickClub();
  engine::Ref<engine::GameObject> emblem, leader;
  engine::Ref<engine::Text> club, level, played;
  void Describe(engine::Fields& fields) override;

 private:
  int user_ = 0;
};

}  // namespace game
