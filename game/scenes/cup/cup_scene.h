#pragma once
// The cups. At the left one chooses, in the middle stand the rounds and the group's table, at the right the prizes; below,
// the assistant has a word, and one button does whatever comes next.
//
// It is loaded behind the cover, and uncovers itself.
#include "engine/core/step.h"
#include "game/app/cups_ahead.h"
#include "game/app/expected.h"
#include "game/app/scene_base.h"
#include "game/features.h"
#include "game/models/guild.h"
#include "game/net/legacy/requests/cups.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/scenes/cup/cup_parts.h"

namespace engine { class Image; class Text; }

namespace game {

class RegulationWindow;
class UiButton;

class CupScene : public SceneBaseInMenuCommon, public Expected {
 public:
  void Choose(const CupCell& cell);
  void OnClickNext();      // enters, or plays
  void OnClickLineUp();
  void OnClickRules();

  engine::Ref<engine::GameObject> cups, steps, clubs, prizes;        // lists, whose first child is copied
  engine::Ref<engine::GameObject> table_head, line, line_down, cost;   // below the last who goes through, above the first who falls
  engine::Ref<engine::Image> grade, cost_icon;
  engine::Ref<engine::Text> goals_head;
  engine::Ref<engine::Text> matches, no_table, words, next_text, cost_text;
  engine::Ref<UiButton> next;
  void Describe(engine::Fields& fields) override;

 private:
  void OnExpected() override { if (!CupsAhead::IsAsked()) CupsAhead::Ask(); }
  void init() override;
  void afterInit() override;
  bool waitInit() override { return !loading_.running(); }
  void EndLoadScene() override;
  void Appear();
  void exit() override;

  engine::Step<> Load();
  engine::Step<> Renew();              // asks anew, and tells what has come of it
  engine::Step<> StayCurrent();
  bool TakeCups(const MessageGetPossibilityCup& told);   // false: there is nothing to show
  void FindNews();                     // of rounds that have ended meanwhile
  void Select(int index);
  engine::Step<> Open(int index);
  engine::Step<> FillTable(bool in_passing);   // in_passing: the player may do something else meanwhile
  engine::Step<> AskForTable(bool in_passing);
  engine::Step<> AskForGuild();        // its week, and how the last one has ended
  void TakeWeek(const GuildCupResult& guild, const UserGuildCupResult& own);
  const CupOffer& Chosen() const { return cups_.at(chosen_); }

  void ShowCups();
  void ScrollToChosen();                       // a cup that is over comes last
  void ShowStanding();
  void ShowSteps();
  void ShowTable();
  void ShowLines();
  void ScrollToOwn();
  void ShowPrizes();
  void ShowWords();
  void ShowNext();

  engine::Step<> TellNews();           // all that the player hasn't heard yet
  std::vector<ask::Medals> MedalsDue() const;   // that he hasn't heard of: the club's, and its guild's
  engine::Step<> Celebrate(ask::Medals medals);
  engine::Step<> TellWeek();
  engine::Step<> TellOf(Records<CupGift> gifts);   // what cups have brought besides
  engine::Step<> TellResult();         // how rounds have ended
  engine::Step<> GoOn();
  engine::Step<> Enter();
  engine::Step<> Play();
  void ShowRules(engine::Callback<void()> agreed);
  engine::Step<bool> AgreesToRules();

  std::vector<CupOffer> cups_;
  size_t chosen_ = 0;
  Records<CupResult> results_;             // of all cups, when the screen began
  std::vector<CupTableRow::Line> table_;   // of the present group; empty: there is none yet
  std::string matches_;                    // "Match 3 of 3"
  std::string standing_;                   // the guild's, in its week; empty: there is none yet
  std::vector<AwardItem> prizes_won_;      // of rounds whose end the player hasn't seen
  Records<CupGift> gifts_;                 // that he hasn't heard of
  std::optional<FinishedGuildCupResult> last_week_;   // of the guild: the player hasn't heard of it
  int told_week_ = 0;                                 // but of this one
  std::optional<Guild> guild_;                        // as that answer tells of it
  engine::Ref<RegulationWindow> rules_;                    // once he has looked at some
  engine::Step<> loading_, filling_, telling_;   // as the screen begins
  engine::Step<> work_;                          // what he has pressed waits for them: no press is lost
};

}  // namespace game
