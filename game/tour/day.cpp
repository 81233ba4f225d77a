// The tour's days as a club: what there is to do between matches.
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/touch.h"
#include "game/data/scene_name.h"
#include "game/net/rpc.h"
#include "game/scenes/top/top_body_button.h"
#include "game/scenes/top/top_scene.h"
#include "game/scenes/training/free_kick/follow_camera.h"
#include "game/scenes/training/free_kick/free_kick_scene.h"
#include "game/scenes/training/free_kick/target.h"
#include "game/tour/tour.h"

namespace game {

static engine::Vec2 Middle(const engine::GameObject& thing) {
  return engine::Touches::ToPixel(thing, thing.LocalRect().center());
}
void Tour::Touch(const engine::GameObject& thing) {
  const engine::Vec2 place = Middle(thing);
  engine::Touches::Down(0, place);
  player_.Run();
  engine::Touches::Up(0, place);
  player_.RunSeconds(0.6);
}

bool Tour::CanPress(const std::string& button) const {
  if (!player_.Sees(button)) return false;
  const auto* part = player_.Find(button).Get<engine::Button>();
  return !part || part->Usable();
}
void Tour::Press(const std::string& button) {
  const auto can_press = [&] { return CanPress(button); };
  PressOn(can_press);
  try {
    Reach(button);
  } catch (const std::runtime_error&) {   // a guide has come late, say
    PressOn(can_press);
    Reach(button);
  }
  player_.RunSeconds(0.3);
}
void Tour::Reach(const std::string& button) {
  constexpr int kTries = 20;
  for (int i = 1; i < kTries; ++i) {
    try {
      return player_.Tap(button);
    } catch (const std::runtime_error&) {
      player_.RunSeconds(0.3);   // something still covers it
    }
  }
  player_.Tap(button);
}
void Tour::Press(const std::string& button, const std::string& thing, const std::string& picture) {
  Press(button);
  PressOn([&] { return player_.Sees(thing); });
  Look(picture);
}
void Tour::GoHome() {
  PressOn([this] { return IsAt(SceneName::TOP) || player_.Sees("Right/Home"); });
  if (!IsAt(SceneName::TOP)) Reach("Right/Home");
  const auto rests = [](const TopScene& home) { return home.HasLookedAround() && !home.e_ways->IsLooking() && !RpcCall::UnderWay(); };
  PressOn([&] { return IsAt(SceneName::TOP) && rests(*TopScene::Instance()); });
}

void Tour::TakeGifts() {
  if (player_.Sees("Notices/Badge")) {
    Press("Safe/Notices", "Notice/Get", "notices");
    Press("NoticesDialog/Frame/All", "Notice/Content/Got", "notices_taken");
    Press("NoticesDialog/Frame/Close");
  }
  if (player_.Sees("Missions/Badge")) {
    Press("Safe/Missions", "MissionNotice/Ok", "missions");
    while (player_.Sees("MissionNotice/Ok")) Press("MissionNotice/Ok"), player_.RunSeconds(0.5);
    Press("MissionWindow/Frame/Close");
  }
  GoHome();
  Look("home_with_gifts");
}

void Tour::Scout() {
  Press("Buttons/Scout", "Top/Screen/Safe/List/Content/Banner", "scouts");
  Press("Top/Screen/Safe/List/Content/Banner", "Detail/Screen/Safe/Send", "scout");
  Press("Detail/Screen/Safe/Send", "MessageDialog/Frame/Buttons/Yes", "scout_question");
  Press("MessageDialog/Frame/Buttons/Yes");
  WaitFor("reveal", [this] { return player_.Sees("Skip"); });
  player_.RunSeconds(2);
  Look("reveal");
  PressOn([this] { return player_.Sees("Result/Screen/Safe/Ok"); });
  Look("newcomer");
  Press("Result/Screen/Safe/Ok");
  GoHome();
}

// The finger that is down, as fast as a thumb flicks.
void Tour::Pull(engine::Vec2 from, engine::Vec2 to) {
  constexpr int kFrames = 5;
  for (int i = 0; i <= kFrames; ++i) {
    engine::Touches::Move(0, from + (to - from) * (float(i) / kFrames));
    player_.Run();
  }
}
void Tour::Carry(const engine::GameObject& footballer, const engine::GameObject& place) {
  const engine::Vec2 from = Middle(footballer), beside = from - engine::Vec2{90, 0}, to = Middle(place);
  engine::Touches::Down(0, from);
  Pull(from, beside);   // upwards, a list would scroll
  player_.RunSeconds(0.2);
  Look("carried");
  Pull(beside, to);
  player_.RunSeconds(0.4);
  engine::Touches::Up(0, to);
  player_.Run();
}
void Tour::LineUp() {
  Press("Buttons/Team", "Reserves/List/View/Content/Panel", "tactics_board");
  Carry(player_.Find("Reserves/List/View/Content/Panel"), player_.Find("Field/P1"));
  player_.RunSeconds(0.8);
  Look("new_in_the_side");
  Press("Left/Formation", "FormationWindow", "formations");
  player_.Back();
  Press("Left/Tactics");
  player_.RunSeconds(0.5);
  Look("tactics");
  player_.Back();
  Press("Right/Home", "MessageDialog/Frame/Buttons/Yes", "save_line_up");
  Press("MessageDialog/Frame/Buttons/Yes");
  GoHome();
}

// ---- training

// From the ball to the middle of the target, as fast as a thumb.
void Tour::FlickAtTarget() {
  const auto& game = *engine::FindComponent<FreeKickScene>();
  const auto& lens = *game.camera->Get<engine::Camera>();
  const auto at = [&](const engine::Component& thing) { return lens.ToScreen(thing.object().WorldPosition()).xy(); };
  const engine::Vec2 from = at(*game.ball), to = at(*game.target);
  engine::Touches::Down(0, from);
  Pull(from, to);
  engine::Touches::Up(0, to);
  player_.Run();
}
void Tour::Train() {
  Press("Buttons/Training");
  player_.RunSeconds(0.5);
  Look("training_menu");
  Press("Tiles/Daily", "Squad/Pick/List/View/Content/Card", "training");
  Press("Content/Card");
  Look("training_chosen");
  Press("Single/Start");
  const auto has_ended = [this] { return player_.Sees("TrainingResult/Frame/OK"); };
  const auto is_ready = [this] { return player_.Sees("CircleFreeBtn"); };
  for (int balls = 0; !has_ended(); ++balls) {
    PressOn([&] { return is_ready() || has_ended(); });
    if (has_ended()) break;
    if (balls == 0) Look("free_kick");
    FlickAtTarget();
    player_.RunSeconds(0.7);
    if (balls == 0) Look("free_kick_flies");
    WaitFor("end of the kick", [&] { return !is_ready() || has_ended(); });
  }
  player_.RunSeconds(1.5);
  Look("training_result");
  Press("TrainingResult/Frame/OK", "Squad/Pick/List/View/Content/Card", "training_again");
  GoHome();
}

}  // namespace game
