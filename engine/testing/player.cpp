#include "engine/testing/player.h"

#include <stdexcept>

#include "engine/core/background.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/frame.h"
#include "engine/ui/keys.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"

namespace engine {

[[noreturn]] static void Fail(const std::string& why) { throw std::runtime_error(why); }

Player::Player(const PlayerStart& start) {
  if (start.own_data) data_.emplace();
  if (!start.content.empty()) SetContentFolder(start.content);
  Screen::Open(start.screen.x, start.screen.y, start.mode);
}
Player::~Player() {
  Restart();
  Screen::Close();
  SetContentFolder(content_before_);
}
void Player::Restart() {
  Touches::Clear();
  Keys::Clear();
  Scenes::UnloadAll();
  World::Clear();
  FinishBackground();
  RunMainThreadActions();   // what jobs bring back for those who have gone
}

static int NumberOf(const std::string& scene) {
  std::vector<std::string> names;
  for (int i = 0; i < Scenes::Count(); ++i) names.push_back(Scenes::Name(i));
  int number = std::find(names.begin(), names.end(), scene) - names.begin();
  if (number < Scenes::Count()) return number;
  names.push_back(scene);   // one that the game doesn't list, as a test's own
  Scenes::SetNames(names);
  return number;
}
void Player::Open(const std::string& scene) {
  auto load = Scenes::Load(NumberOf(scene));
  if (!Until([&] { return load->done; })) Fail("scene " + scene + " is still loading");
  if (load->failed()) Fail("scene " + scene + ": " + load->error);
  Run();
}
GameObject& Player::Show(std::string_view path) {
  GameObject* original = TemplateAt(path);
  if (!original) Fail("there is no template " + std::string(path));
  GameObject* stage = nullptr;
  if (!original->Get<Canvas>()) {
    stage = &GameObject::Root().AddChild("Stage");
    stage->Add<Canvas>();
    Canvas::FitAll();
  }
  GameObject& shown = *Create(path, stage ? stage : &GameObject::Root());
  Run();
  return shown;
}

// Time

void Player::Run(int frames) {
  for (int i = 0; i < frames; ++i) RunFrame(frame_seconds);
}
void Player::RunSeconds(double seconds) { Run(std::ceil(seconds / frame_seconds)); }
bool Player::Until(const std::function<bool()>& condition, int frames) {
  for (int i = 0; i < frames && !condition(); ++i) {
    Run();
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  return condition();
}

// Eyes

static std::string_view Plain(std::string_view name) {
  constexpr std::string_view kCopy = "(Clone)";
  while (name.ends_with(kCopy)) name.remove_suffix(kCopy.size());
  return name;
}
static bool IsCalled(const GameObject* object, std::string_view path) {
  for (; object; object = object->parent()) {
    size_t slash = path.rfind('/');
    std::string_view last = path.substr(slash == path.npos ? 0 : slash + 1);
    if (object->name != last && Plain(object->name) != last) return false;
    if (slash == path.npos) return true;
    path = path.substr(0, slash);
  }
  return false;
}
static void Collect(const GameObject& under, std::string_view path, std::vector<GameObject*>& into) {
  for (GameObject* child : under.Children()) {
    if (!child->active()) continue;
    if (path.empty() || IsCalled(child, path)) into.push_back(child);
    Collect(*child, path, into);
  }
}
static std::vector<GameObject*> AllCalled(std::string_view path) {
  std::vector<GameObject*> all;
  Collect(GameObject::Root(), path, all);
  return all;
}
static std::string PathOf(const GameObject* object) {
  if (!object) return "nothing";
  std::string path = object->name;
  for (auto* o = object->parent(); o && o->parent(); o = o->parent()) path = o->name + "/" + path;
  return path;
}
static std::vector<GameObject*> Need(std::string_view name) {
  auto all = AllCalled(name);
  if (!all.empty()) return all;
  std::string there;
  for (GameObject* o : AllCalled("")) there += "\n  " + PathOf(o);
  Fail("nothing that is shown is called " + std::string(name) + "; there is:" + there);
}

bool Player::Sees(std::string_view name) const { return !AllCalled(name).empty(); }
GameObject& Player::Find(std::string_view name) const { return *Need(name).front(); }
std::string Player::Read(std::string_view name) const {
  for (GameObject* o : Need(name))
    if (auto* text = o->GetBelow<Text>(false)) return text->text;
  Fail("no text is shown under " + std::string(name));
}
void Player::Save(const std::string& png) const {
  if (!Screen::Save(png)) Fail("no picture can be saved to " + png + ": is anything drawn?");
}

// Fingers

// A finger that aims at a label or an icon may meet the control that carries it.
static bool Meets(const GameObject* met, const GameObject& wanted) {
  return met && (met->IsBelow(wanted) || wanted.IsBelow(*met));
}
Vec2 Player::Reach(std::string_view name) const {
  Screen::Layout();
  std::string covered;
  for (GameObject* o : Need(name)) {
    Vec2 pixel = Touches::ToPixel(*o, o->LocalRect().center());
    if (!Rect{0, 0, Screen::size().x, Screen::size().y}.Has(pixel)) {
      covered += "\n  " + PathOf(o) + " lies outside the screen";
      continue;
    }
    GameObject* met = Touches::At(pixel);
    if (Meets(met, *o)) return pixel;
    covered += "\n  " + PathOf(o) + (met ? " is covered by " + PathOf(met) : " lets every touch through");
  }
  Fail("a finger can't reach " + std::string(name) + ":" + covered);
}

void Player::Wait() {
  const double end = Clock::Real() + 30;
  while (has_to_wait && has_to_wait() && Clock::Real() < end) (void)Until([this] { return !has_to_wait(); }, 30);
}
void Player::Press(std::string_view name) {
  Wait();
  for (finger_ = Reach(name); Touches::IsSecondTap(finger_); finger_ = Reach(name)) Run();   // he means it
  pressed_ = Touches::At(finger_);
  Touches::Down(0, finger_);
  Run();
}
void Player::Release() {
  Touches::Up(0, finger_);
  Run();
}
void Player::Tap(std::string_view name) {
  Press(name);
  Release();
}
void Player::Hold(std::string_view name, double seconds) {
  Press(name);
  RunSeconds(seconds);
  Release();
}
void Player::Pull(Vec2 to, int frames) {
  Vec2 from = finger_;
  for (int i = 1; i <= frames; ++i) {
    finger_ = from + (to - from) * (float(i) / frames);
    Touches::Move(0, finger_);
    Run();
  }
}
// From where the finger is, by canvas units of the thing that it pressed.
Vec2 Player::Beside(Vec2 way) const {
  const Canvas* canvas = pressed_ ? Canvas::Of(*pressed_) : nullptr;
  if (!canvas) return finger_ + way;
  return Touches::ToPixel(canvas->object(), Touches::ToLocal(canvas->object(), finger_) + way);
}
void Player::Slide(Vec2 way) { Pull(Beside(way), 10); }
void Player::Drag(std::string_view from, std::string_view to) {
  Wait();
  Vec2 end = Reach(to);
  Press(from);
  Pull(end, 10);
  RunSeconds(0.3);
  Release();
}
void Player::Drag(std::string_view from, Vec2 way) {
  Press(from);
  Slide(way);
  RunSeconds(0.3);
  Release();
}
void Player::Fling(std::string_view from, Vec2 way) {
  Press(from);
  Pull(Beside(way), 3);
  Release();
}

// Keys

void Player::Back() {
  Wait();
  Keys::Back();
  Run();
}
void Player::Type(std::string text) {
  if (!Keys::TypedInto()) Fail("no field has been tapped to type " + text);
  Keys::Type(std::move(text));
  Run();
}

}  // namespace engine
