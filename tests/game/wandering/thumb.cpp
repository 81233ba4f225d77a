#include "tests/game/wandering/thumb.h"

#include "engine/core/world.h"
#include "engine/ui/image.h"
#include "engine/ui/keys.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/app/scene_changer.h"

namespace game {

using engine::GameObject, engine::Touches, engine::Vec2;

static std::string PathOf(const GameObject& object) {
  std::string path = object.name;
  const GameObject* above = object.parent();
  for (int i = 0; i < 3 && above && above->parent(); ++i, above = above->parent()) path = above->name + "/" + path;
  return path;
}
static bool IsOnScreen(Vec2 pixel) {
  const Vec2 size = engine::Screen::size();
  return pixel.x >= 0 && pixel.y >= 0 && pixel.x < size.x && pixel.y < size.y;
}

Thumb::Things Thumb::Controls() {
  Things found;
  const auto collect = [&](auto& self, const GameObject& under) -> void {
    under.EachChild([&](GameObject& child) {
      if (!child.active()) return;
      for (auto& component : child.components()) met_.insert(component->type().name);
      if (!engine::HearersOf<engine::ClickHandler>(child).empty()) found.push_back(&child);
      self(self, child);
    });
  };
  collect(collect, GameObject::Root());
  return found;
}
Thumb::Things Thumb::Green(Things controls) {
  std::erase_if(controls, [](auto& control) {
    auto* image = control->template Get<engine::Image>();
    return !image || !image->sprite.starts_with("btn_primary");
  });
  return controls;
}
Vec2 Thumb::AnyPixel() {
  const Vec2 size = engine::Screen::size();
  return {float(Draw(unsigned(size.x))), float(Draw(unsigned(size.y)))};
}

GameObject& Thumb::Choose(const Things& among) {
  GameObject* best = nullptr;
  int least = 0;
  for (int i = 0; i < 5; ++i) {
    GameObject& one = *among[Draw(among.size())];
    const int taps = tapped_[PathOf(one)];
    if (!best || taps < least) best = &one, least = taps;
  }
  return *best;
}
// Where a finger meets it; none while something covers it.
static std::optional<Vec2> PlaceOf(const GameObject& control) {
  const Vec2 pixel = Touches::ToPixel(control, control.LocalRect().center());
  const GameObject* met = IsOnScreen(pixel) ? Touches::At(pixel) : nullptr;
  return met && met->IsBelow(control) ? std::optional(pixel) : std::nullopt;
}
bool Thumb::TapOne(Things among, double hold_seconds) {
  engine::Screen::Layout();
  std::erase_if(among, [](auto& control) { return !PlaceOf(*control); });
  if (among.empty()) return false;
  const GameObject& wanted = Choose(among);
  Note((hold_seconds > 0 ? "holds " : "taps ") + PathOf(wanted));
  ++tapped_[PathOf(wanted)];
  const Vec2 pixel = *PlaceOf(wanted);
  Touches::Down(0, pixel);
  Wait(hold_seconds);
  Touches::Up(0, pixel);
  return true;
}
void Thumb::Drag() {
  const Vec2 from = AnyPixel();
  const GameObject* met = Touches::At(from);
  Note("drags " + (met ? PathOf(*met) : "nothing"));
  Pull(from, AnyPixel(), 10);
}
std::optional<Vec2> Thumb::Ring() const {
  for (auto* image : GameObject::Root().AllBelow<engine::Image>(false))
    if (image->sprite == "flick_ring") return Touches::ToPixel(image->object(), image->object().LocalRect().center());
  return {};
}
void Thumb::Flick(Vec2 from) {
  Note("flicks");
  Pull(from, {AnyPixel().x, from.y * 0.01f * float(Draw(90))}, 4);
}
void Thumb::Pull(Vec2 from, Vec2 to, int frames) {
  Touches::Down(0, from);
  for (int i = 1; i <= frames; ++i) {
    Touches::Move(0, from + (to - from) * (float(i) / frames));
    player_.Run();
  }
  Touches::Up(0, to);
}
void Thumb::LeaveFor(double seconds) {
  Note("leaves the game");
  engine::World::Pause(true);
  engine::World::Focus(false);
  player_.RunSeconds(seconds);
  engine::World::Pause(false);
  engine::World::Focus(true);
}

bool Thumb::IsBored() {
  const SceneName scene = SceneChanger::Instance().GetNowScene();
  stays_ = std::exchange(scene_, scene) == scene ? stays_ + 1 : 0;
  return stays_ > 40;
}
void Thumb::MoveOn() {
  if (Draw(2) && TapOne(Green(Controls()), 0)) return;
  Note("presses back");
  engine::Keys::Back();
}
void Thumb::Act() {
  const unsigned what = Draw(100);
  if (IsBored() && Draw(2)) {
    MoveOn();
  } else if (engine::Keys::TypedInto() && what < 50) {
    Note("types");
    engine::Keys::Type(what % 2 ? "Long Scarf" : "<b>\"'%s 長いマフラー\n🧣");
  } else if (const auto ring = Ring(); ring && what < 70) {
    Flick(*ring);
  } else if (what < 70) {
    const auto controls = Controls();
    if (what >= 30 || !TapOne(Green(controls), 0)) TapOne(controls, 0);
  } else if (what < 76) {
    TapOne(Controls(), 0.8);
  } else if (what < 86) {
    Drag();
  } else if (what < 96) {
    Note("presses back");
    engine::Keys::Back();
  } else if (what == 96) {
    Note("watches");
    Wait(Draw(60));
  } else if (what < 98) {
    TapOne(Controls(), 0), player_.Run(), TapOne(Controls(), 0);   // before the first has done its work
  } else {
    LeaveFor(0.1 * Draw(20));
  }
  Wait(0.1 * (1 + Draw(12)));
  LookAround();
}
void Thumb::SeekWayOut() {
  static constexpr std::string_view kWords[] = {"Ok", "Yes", "Close", "LowerClose", "Skip", "All",
                                                "Next", "Mask", "Behind", "Frame", "Right", "Agree"};
  Things ways;
  for (auto& control : Controls())
    if (std::ranges::find(kWords, std::string_view(control->name)) != std::end(kWords)) ways.push_back(control);
  if (Draw(3) == 0 || !TapOne(ways, 0)) {
    if (Draw(2)) Note("presses back"), engine::Keys::Back();
    else TapOne(Controls(), 0);
  }
  Wait(0.8);
  LookAround();
}

// Servers and background jobs need real time.
void Thumb::Wait(double seconds) { (void)player_.Until([] { return false; }, std::max(1, int(seconds / player_.frame_seconds))); }

void Thumb::Note(const std::string& act) {
  if (diary_.size() == 40) diary_.pop_front();
  diary_.push_back(SceneChanger::GetSceneString(SceneChanger::Instance().GetNowScene()) + ": " + act);
  if (tells) puts(diary_.back().c_str());
}
std::string Thumb::Diary() const {
  std::string text;
  for (auto& line : diary_) text += line + "\n";
  const GameObject* met = Touches::At(engine::Screen::size() * 0.5f);
  return text + "in the middle: " + (met ? PathOf(*met) : "nothing") + "\n";
}
// Whether the screen shows something else than before: other controls, elsewhere, or other words.
void Thumb::LookAround() {
  const SceneName scene = SceneChanger::Instance().GetNowScene();
  been_at_.insert(scene);
  size_t view = static_cast<size_t>(scene);
  const auto add = [&](size_t value) { view = view * 1000003 + value; };
  for (auto& control : Controls()) {
    const Vec2 pixel = Touches::ToPixel(*control, {});
    add(std::hash<std::string>{}(control->name)), add(size_t(int(pixel.x) * 4096 + int(pixel.y)));
    if (auto* text = control->GetBelow<engine::Text>(false)) add(std::hash<std::string>{}(text->text));
  }
  if (view == view_) return void(++in_vain_);
  view_ = view;
  in_vain_ = 0;
  changed_at_ = engine::Clock::Real();
}
double Thumb::StuckFor() const { return in_vain_ > 60 ? engine::Clock::Real() - changed_at_ : 0; }

}  // namespace game
