// The tour's match: from home to kick-off, through its scenes, and home again with all that it has brought.
#include "game/app/scene_changer.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/render/fader.h"
#include "game/scenes/formation/tutorial/guiding_finger.h"
#include "game/tour/tour.h"

namespace game {

bool Tour::IsFree() {
  return !SceneChanger::Instance().IsSceneChanging() && !ask::waiting.is_busy() &&
         Fader::Instance().GetState() == Fader::State::FADE_NONE;
}
bool Tour::IsAt(SceneName scene) {
  auto& changer = SceneChanger::Instance();
  return changer.GetNowScene() == scene && !changer.IsSceneChanging() && changer.IsActive(scene);
}

using Flag = TutorialData::Define::EventFlag;
static bool HasPlayed() { return HasReached(Flag::V260_TUTORIAL_STATUS_COMPLETE); }

// ---- before kick-off, and at half time

// Carries a footballer to where the finger shows.
void Tour::Exchange() {
  WaitFor("finger that shows an exchange", [this] { return player_.Sees("Finger/Drag"); });
  player_.RunSeconds(0.5);
  auto& finger = *engine::FindComponent<GuidingFinger>();
  Carry(*finger.frames.front(), *finger.frames.back());
  player_.RunSeconds(0.5);
}
void Tour::GoToKickOff() {
  player_.Tap("Buttons/Game");
  player_.RunSeconds(1);
  player_.Tap("Tiles/Away");
  WaitFor("league", [this] { return player_.Sees("Body/Finger") && !player_.Sees("Lists/Mask"); });
  player_.RunSeconds(0.6);
  Look("leagues");
  player_.Tap("Head/ChooseOpen");
  HearOut("before the match");
  Look("before_match");
  player_.Tap("Before/Start");
  HearOut("beside the line-up");
  player_.Tap("Reserves/Head");
  player_.Run(10);
  Exchange();
  player_.Tap("Reserves/Head");
  HearOut("before kick-off");
  Look("line_up");
}

// ---- the match

// Sees a little of each scene, then skips to the next.
void Tour::WatchHalf(SceneName next) {
  const auto is_scene = [] { return IsCutScene(SceneChanger::Instance().GetNowScene()); };
  player_.Tap("Start/Button");
  WaitFor("scene of the match", is_scene);
  while (!IsAt(next)) {
    WaitFor("next scene", [&] { return IsAt(next) || player_.Sees("Skip Buttons"); });
    if (IsAt(next)) break;
    player_.RunSeconds(2.5);
    if (!player_.Sees("Skip Buttons")) continue;   // it was short
    Look(player_.Sees("Skip Buttons/Skip") ? "scene" : "full_time");
    player_.Tap(player_.Sees("Skip Buttons/Skip") ? "Skip Buttons/Skip" : "Skip Buttons/All");
    player_.RunSeconds(0.6);
  }
  player_.RunSeconds(0.6);
}

// ---- what it has brought

void Tour::PressOn(const std::function<bool()>& is_there) {
  struct Stop {
    const char *name, *place, *press;
  };
  static constexpr Stop kStops[] = {   // those in front come first
      {"login_bonus", "ItemGetEffect/Mask", "ItemGetEffect/Mask"},
      {"login_bonus_days", "Windows/Weeks/Frame", "Windows/Weeks/Frame/Ok"},
      {"login_bonus_days", "Windows/Week/Frame", "Windows/Week/Frame/Ok"},
      {"login_bonus_days", "Windows/FlatWeek/Frame", "Windows/FlatWeek/Frame/Ok"},
      {"news", "WebViewDialog/Frame", "WebViewDialog/Frame/LowerClose"},
      {"club_level", "ClubLevelUp/Mask", "ClubLevelUp/Mask"},
      {"stadium", "Stadium/Behind", "Stadium/Behind"},
      {"message", "MessageDialog/Frame", "MessageDialog/Frame/Buttons/Ok"},
      {"assistant", "SecretaryDialog/Frame", "SecretaryDialog/Frame"},
      {"prizes", "SecretaryWindow/Frame/Ok", "SecretaryWindow/Frame/Ok"},
      {"words", "SecretaryWindow/Frame", "SecretaryWindow/Frame"},
      {"awards", "AwardDialog/Frame", "AwardDialog/Frame/Ok"},
      {"level_up", "LevelUpDialog/Frame", "LevelUpDialog/Frame/Ok"},
      {"guild_points", "GuildScoreEvaluate_New/Frame", "GuildScoreEvaluate_New/Frame/Ok"},
      {"guide", "SimpleTutorialDialog/Frame/Next", "SimpleTutorialDialog/Frame/Next"},
      {"guide_end", "SimpleTutorialDialog/Frame/Ok", "SimpleTutorialDialog/Frame/Ok"},
      {"book", "TutorialDescriptionDialog/Frame/Right", "TutorialDescriptionDialog/Frame/Right"},
      {"book_end", "TutorialDescriptionDialog/Frame/Ok", "TutorialDescriptionDialog/Frame/Ok"},
      {"result", "Result/Next", "Result/Next"},
      {"promotion", "LeaguePromotionResult/Screen/Panel", "LeaguePromotionResult/Screen/Panel/Ok"},
      {"cup_won", "Screen/Cup", "Screen/Ok"},
      {"ceremony", "Ceremony/Controls/Safe/Skip", "Ceremony/Controls/Safe/Skip"},
      {"league_result", "Result/Panel/Ok", "Result/Panel/Ok"}};
  const Stop* seen = nullptr;
  const auto look = [&] {
    seen = nullptr;
    for (const Stop& stop : kStops) if (!seen && IsFree() && player_.Sees(stop.place) && player_.Sees(stop.press)) seen = &stop;
    return seen || (IsFree() && is_there());
  };
  do {
    WaitFor("way on", look);
    player_.RunSeconds(0.8);   // it slides in, or something comes late
    if (!look() || !seen || !player_.Sees(seen->press)) continue;
    Look(seen->name);
    Reach(seen->press);
    player_.RunSeconds(0.5);
  } while (!look() || seen);
}

void Tour::WatchMatch() {
  WatchHalf(SceneName::FORMATION);
  HearOut("at half time");
  Exchange();
  HearOut("after the exchange");
  Look("half_time");
  WatchHalf(SceneName::MATCH);
}
void Tour::PlayFirstMatch() {
  if (HasPlayed()) return;
  if (!HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END)) GoToKickOff(), WatchMatch();
  PressOn([] { return HasPlayed() && IsAt(SceneName::TOP); });
  Look("home_after_the_match");
}

void Tour::SpendFirstDay() {
  if (HasPlayed()) return;
  PlayFirstMatch();
  GoHome();
  TakeGifts();
  Scout();
  LineUp();
  Train();
  Chat("Anyone for a friendly?");
  UseBag();
  Shop();
  ShowClub();
  MeetFootballer();
  LookAtSettings();
  ReadHelp();
}

}  // namespace game
