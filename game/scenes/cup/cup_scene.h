#pragma once
// The cups. At the left one chooses, in the middle stand the rounds and the group's table, at the right the prizes; below,
// the assistant has a word, and one button does whatever comes next. Before that, cup_tidings.h tells what is new.
//
// It is loaded behind the cover, and uncovers itself.
#include "engine/core/step.h"
#include "game/app/cups_ahead.h"
#include "game/app/expected.h"
#include "game/app/scene_base.h"
#include "game/net/legacy/requests/cups.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/scenes/cup/cup_table.h"
#include "game/scenes/cup/cup_tidings.h"

namespace game {

class RegulationWindow;

class CupScene : public SceneBaseInMenuCommon, public Expected {
 public:
  void Choose(const CupCell& cell);
  void OnClickNext();      // enters, or plays
  void OnClickLineUp();
  void OnClickRules();

  engine::Ref<engine::GameObject> cups, steps, prizes;   // lists, whose first child is copied
  engine::Ref<CupTable> table;
  engine::Ref<engine::Text> words;
  engine::Ref<CupNextButton> next;
  engine::Ref<CupTidings> tidings;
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
  void ChooseNews();                   // a cup of which a round has ended meanwhile
  int FindChosen() const;              // its index now; gone: the first
  void Select(int index);
  engine::Step<> Open(int index);
  engine::Step<> FillTable(bool in_passing);   // in_passing: the player may do something else meanwhile
  engine::Step<> AskForTable(bool in_passing);
  engine::Step<> AskForGuild();        // its week
  void TakeWeek(const GuildCupResult& guild, const UserGuildCupResult& own);
  const CupOffer& Chosen() const { return cups_.at(chosen_); }

  void ScrollToChosen();                       // a cup that is over comes last
  void ShowStanding();
  void ShowSteps();
  void ShowWords();

  engine::Step<> GoOn();
  engine::Step<> Enter();
  engine::Step<> Play();
  void ShowRules(engine::Callback<void()> agreed);
  engine::Step<bool> AgreesToRules();

  std::vector<CupOffer> cups_;
  size_t chosen_ = 0;
  Records<CupResult> results_;             // of all cups, when the screen began
  CupStanding standing_;                   // in the chosen one
  engine::Ref<RegulationWindow> rules_;    // once he has looked at some
  engine::Step<> loading_, filling_, telling_;   // as the screen begins, and with each half hour
  engine::Step<> work_;                          // what he has pressed waits for them: no press is lost
};

}  // namespace game
