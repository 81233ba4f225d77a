#include "engine/core/object.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/core/changes.h"
#include "engine/core/fields.h"
#include "engine/core/graveyard.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/step.h"
#include "engine/core/world.h"

namespace engine {

void ThrowGone(const char* what) {   // of a Ref: its function's name, which ends with "[T = game::Board]"
  const std::string_view name = what;
  if (name.find("T = ") == name.npos) throw std::runtime_error("no object behind " + std::string(name));
  throw std::runtime_error("empty Ref<" + std::string(ShortName(name)) + ">: no file sets it, or its object is gone");
}

// Handles

static std::vector<uint32_t>& FreeSlots() {
  static auto* list = new std::vector<uint32_t>;   // outlives every static object
  return *list;
}
Object::Object() {
  ExpectMainThread("making an object");
  auto& free = FreeSlots();
  if (free.empty()) {
    slot_ = slots.size();
    slots.push_back({this, 1});
  } else {
    slot_ = free.back();
    free.pop_back();
    slots[slot_].object = this;
  }
  generation_ = slots[slot_].generation;
}
void Object::Release() {
  ExpectMainThread("destroying an object");
  if (slots[slot_].generation != generation_) return;
  slots[slot_].object = nullptr;
  ++slots[slot_].generation;
  FreeSlots().push_back(slot_);
}
Object::~Object() { Release(); }

// Components

Component::~Component() {
  while (!runs_.empty()) runs_.back()->Stop();
}
const std::string& Component::name() const { return object_->name; }
bool Component::active() const { return running_; }
void Component::StopSteps() {
  for (auto& run : std::vector<RunRef>(runs_.begin(), runs_.end())) if (!run->is_task) run->Stop();
}
void Component::Enable(bool on) {
  if (enabled_ == on) return;
  enabled_ = on;
  if (!created_) return;
  on ? World::Enable(*this) : World::Disable(*this);
  object_->MarkChanged();
}

static uint32_t tree_version = 1;   // raised when something gets another parent, or becomes a canvas
static bool IsCanvas(const Type& type) {
  static const Type* canvas = Type::Find("Canvas");
  return &type == canvas;
}

Component& GameObject::Add(const Type& type) {
  if (IsCanvas(type)) ++tree_version;
  Component* c = type.make();
  components_.emplace_back(c);
  c->object_ = this;
  c->type_ = &type;
  if (shown_) {
    c->created_ = true;
    Guarded(*c, "OnCreate", [&] { c->OnCreate(); });
    World::Enable(*c);
  }
  MarkChanged();
  return *c;
}
void GameObject::Remove(Component& component) {
  if (IsCanvas(component.type())) ++tree_version;
  component.End();
  for (auto at = components_.begin(); at != components_.end(); ++at)
    if (at->get() == &component) {
      Graveyard::Take(std::move(*at));
      components_.erase(at);
      break;
    }
  MarkChanged();
}
void Component::End() {
  if (std::exchange(destroyed_, true)) return;
  World::Disable(*this);   // a callback may have shown it again; from here on nothing does
  if (created_) Guarded(*this, "OnDestroy", [&] { OnDestroy(); });
  for (auto& run : std::vector<RunRef>(runs_.begin(), runs_.end())) run->Stop();
  Release();
}

// The tree

GameObject& GameObject::Root() {
  static auto* root = [] {
    auto* r = new GameObject;
    r->name = "Root";
    r->shown_ = true;
    return r;
  }();
  return *root;
}
static Ref<GameObject> home;
GameObject& GameObject::Home() { return home ? *home : Root(); }
void GameObject::SetHome(GameObject* scene) { home = scene; }

GameObject& GameObject::Make(std::string name) { return Home().AddChild(std::move(name)); }
GameObject& GameObject::AddChild(std::string child_name) {
  auto& child = Adopt(std::unique_ptr<GameObject>(new GameObject));
  child.name = std::move(child_name);
  child.shown_ = shown_;
  return child;
}
GameObject& GameObject::Adopt(std::unique_ptr<GameObject> child) {
  child->parent_ = this;
  child->index_ = children_.size();
  child->template_ = template_;
  children_.push_back(std::move(child));
  ++tree_version;
  MarkChanged();
  return *children_.back();
}
std::unique_ptr<GameObject> GameObject::LeaveParent() {
  parent_->MarkChanged();
  if (!parent_->gaps_) Graveyard::Mend(parent_);
  parent_->gaps_ = true;
  return std::move(std::exchange(parent_, nullptr)->children_[index_]);
}
void GameObject::CloseGaps() {
  if (!gaps_) return;
  gaps_ = false;
  size_t to = std::find(children_.begin(), children_.end(), nullptr) - children_.begin();
  for (size_t from = to; from < children_.size(); ++from) {   // those before the first gap are left untouched
    if (!children_[from]) continue;
    children_[from]->index_ = to;
    children_[to++] = std::move(children_[from]);
  }
  children_.resize(to);
}
std::vector<GameObject*> GameObject::Children() const {
  std::vector<GameObject*> list;
  list.reserve(children_.size());
  for (auto& child : children_) if (child) list.push_back(child.get());
  return list;
}
int GameObject::ChildCount() const {
  return gaps_ ? std::count_if(children_.begin(), children_.end(), [](auto& c) { return c != nullptr; }) : children_.size();
}
int GameObject::SiblingIndex() const {
  if (!parent_) return 0;
  parent_->CloseGaps();
  return index_;
}
void GameObject::SetSiblingIndex(int index) {
  if (!parent_) return;
  parent_->CloseGaps();
  auto& siblings = parent_->children_;
  int to = std::clamp<int>(index, 0, siblings.size() - 1);
  auto at = siblings.begin();
  if (to < index_) std::rotate(at + to, at + index_, at + index_ + 1);
  else std::rotate(at + index_, at + index_ + 1, at + to + 1);
  for (size_t i = 0; i < siblings.size(); ++i) siblings[i]->index_ = i;
  MarkChanged();
}
bool GameObject::IsBelow(const GameObject& other) const {
  for (auto* o = this; o; o = o->parent_) if (o == &other) return true;
  return false;
}
void GameObject::SetParent(GameObject* to, Keep keep) {
  GameObject& parent = to ? *to : Home();
  if (&parent == parent_ || destroyed_) return;
  if (parent.IsBelow(*this)) return LogError("SetParent", name + " can't stand below itself");
  if (parent.destroyed_) return LogError("SetParent", name + " can't stand below what is destroyed");
  Matrix stood = parent_->ToWorld() * Matrix::Placed(LocalPosition(), placement_.rotation, {1, 1, 1});
  parent.Adopt(LeaveParent());
  if (keep == Keep::World) PlaceInWorld(stood);
  if (shown_ && !parent.shown_) Deactivate();
  else if (!shown_ && parent.shown_ && active_) Activate();
}
void GameObject::KeepAcrossScenes() { SetParent(&Root(), Keep::World); }

void GameObject::SetLayer(int layer) {
  layer_ = layer;
  MarkChanged();
}
void GameObject::SetLayerBelow(int layer) {
  SetLayer(layer);
  for (auto& child : children_) if (child) child->SetLayerBelow(layer);
}
static std::vector<std::string>& LayerNames() {
  static std::vector<std::string> names{"Default"};
  return names;
}
int GameObject::Layer(std::string_view name) {
  auto& names = LayerNames();
  auto at = std::find(names.begin(), names.end(), name);
  if (at == names.end()) at = names.emplace(at, name);
  return at - names.begin();
}
const std::string& GameObject::LayerName(int layer) {
  static const std::string none;
  return layer >= 0 && layer < int(LayerNames().size()) ? LayerNames()[layer] : none;
}

void GameObject::LeaveTemplate() {
  template_ = parent_->template_;
  for (auto& child : children_) if (child) child->LeaveTemplate();
}

// Shown and hidden

void GameObject::SetActive(bool on) {
  if (active_ == on || destroyed_) return;
  active_ = on;
  if (template_ || !parent_ || !parent_->shown_) return;
  on ? Activate() : Deactivate();
  MarkChanged();
}
void GameObject::Show(std::vector<Component*>& shown) {
  shown_ = true;
  for (auto& c : components_) shown.push_back(c.get());
  for (auto& child : children_) if (child && child->active_ && !child->destroyed_) child->Show(shown);
}
void GameObject::Hide(std::vector<Component*>& hidden) {
  shown_ = false;
  for (auto& c : components_) hidden.push_back(c.get());
  for (auto& child : children_) if (child && child->shown_) child->Hide(hidden);
}
// Two passes, so that a scene root that hides itself still has its children created. The lists may hold what a
// callback has destroyed: its memory stays until the end of the frame.
void GameObject::Activate() {
  std::vector<Component*> shown;
  Show(shown);
  for (Component* c : shown) {
    if (c->created_ || c->destroyed_) continue;
    c->created_ = true;
    Guarded(*c, "OnCreate", [&] { c->OnCreate(); });
  }
  for (Component* c : shown) World::Enable(*c);
}
void GameObject::Deactivate() {
  std::vector<Component*> hidden;
  Hide(hidden);
  for (Component* c : hidden) {
    if (c->object_->shown_) continue;   // a callback has shown it again, or moved it elsewhere
    World::Disable(*c);
    if (!c->object_->shown_) c->StopSteps();
  }
}

void GameObject::Destroy() {
  if (!destroyed_) Graveyard::Await(this);
}
void GameObject::DestroyNow() {
  if (destroyed_ || !parent_) return;
  if (shown_) Deactivate();
  End();
  if (parent_) Graveyard::Take(LeaveParent());
}
void GameObject::End() {
  if (std::exchange(destroyed_, true)) return;
  shown_ = false;
  for (GameObject* child : Children()) if (child->parent_ == this) child->End();   // a callback may have moved it out
  std::vector<Component*> ending;
  for (auto& c : components_) ending.push_back(c.get());
  for (Component* c : ending) c->End();
  Release();
}

// Finding

GameObject* GameObject::Find(std::string_view path) const {
  auto slash = path.find('/');
  auto head = path.substr(0, slash);
  for (auto& child : children_) {
    if (!child || child->name != head) continue;
    if (slash == path.npos) return child.get();
    if (auto* found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}
GameObject* GameObject::FindBelow(std::string_view wanted) const {
  std::vector<const GameObject*> level{this}, next;
  while (!level.empty()) {
    for (auto* o : level)
      for (auto& child : o->children_) {
        if (!child) continue;
        if (child->name == wanted) return child.get();
        next.push_back(child.get());
      }
    level.swap(next);
    next.clear();
  }
  return nullptr;
}

template <class F> static GameObject* FindIf(const GameObject& under, bool with_inactive, const F& fits) {
  for (GameObject* child : under.Children()) {
    if (!with_inactive && !child->active()) continue;
    if (fits(*child)) return child;
    if (auto* found = FindIf(*child, with_inactive, fits)) return found;
  }
  return nullptr;
}
GameObject* FindObject(std::string_view path, bool with_inactive) {
  bool from_root = path.starts_with('/');
  if (from_root) path.remove_prefix(1);
  std::string_view head = path.substr(0, path.find('/'));
  std::string_view rest = path.substr(std::min(head.size() + 1, path.size()));
  auto end = [&](GameObject& o) { return rest.empty() ? &o : o.Find(rest); };
  auto at_root = [](GameObject& o) { return o.parent() == &GameObject::Root() || o.parent()->parent() == &GameObject::Root(); };
  GameObject* first = FindIf(GameObject::Root(), with_inactive, [&](GameObject& o) {
    if (o.name != head || (from_root && !at_root(o))) return false;
    GameObject* found = end(o);
    return found && (with_inactive || found->active());
  });
  return first ? end(*first) : nullptr;
}
GameObject* FindWithTag(std::string_view tag, bool with_inactive) {
  return FindIf(GameObject::Root(), with_inactive, [&](GameObject& o) { return o.tag == tag; });
}
std::vector<GameObject*> FindAllWithTag(std::string_view tag, bool with_inactive) {
  std::vector<GameObject*> all;
  FindIf(GameObject::Root(), with_inactive, [&](GameObject& o) {
    if (o.tag == tag) all.push_back(&o);
    return false;
  });
  return all;
}
bool CallHandler(std::string_view object, std::string_view handler, const Argument& argument) {
  GameObject* o = FindObject(object);
  if (!o) return false;
  for (auto& c : o->components())
    for (auto& field : c->type().fields())
      if (field.handler && field.name == handler) {
        Component* target = c.get();
        Guarded(*target, field.name.data(), [&] { field.call(*target, field.handler, argument); });
        return true;
      }
  return false;
}

// Placement

void GameObject::MarkChanged() {
  ExpectMainThread("changing an object");
  looks_changed = true;
}

// Is asked for each bone that moves, so the answer is kept until the tree changes.
static bool IsOnCanvas(const GameObject& o) {
  struct Answer {
    uint32_t tree = 0;
    bool is_on_canvas = false;
  };
  static std::vector<Answer> answers;
  if (answers.size() < slots.size()) answers.resize(slots.size());
  if (answers[o.slot()].tree == tree_version) return answers[o.slot()].is_on_canvas;
  const bool on = std::ranges::any_of(o.components(), [](auto& c) { return IsCanvas(c->type()); }) ||
                  (o.parent() && IsOnCanvas(*o.parent()));
  answers[o.slot()] = {tree_version, on};
  return on;
}
template <class T> static void Set(const GameObject& o, T& field, const T& value) {
  if (field == value) return;
  field = value;
  if (!looks_changed) (IsOnCanvas(o) ? looks_changed : world_changed) = true;
}
void GameObject::Place(const Placement& placement) { Set(*this, placement_, placement); }
void GameObject::SetPosition(const Vec3& position) { Set(*this, placement_.position, position); }
void GameObject::SetScale(const Vec3& scale) { Set(*this, placement_.scale, scale); }
void GameObject::SetRotation(const Quat& rotation) { Set(*this, placement_.rotation, rotation); }
void GameObject::SetSize(Vec2 size) { Set(*this, placement_.size, size); }

Vec2 GameObject::RectSize(Vec2 parent_size) const {
  return placement_.size + parent_size * (placement_.anchor_max - placement_.anchor_min);
}
Vec2 GameObject::RectSize() const {
  bool stretched = parent_ && !(placement_.anchor_min == placement_.anchor_max);
  return stretched ? RectSize(parent_->RectSize()) : placement_.size;
}
Rect GameObject::LocalRect() const {
  Vec2 size = RectSize(), corner = placement_.pivot * size * -1;
  return {corner.x, corner.y, size.x, size.y};
}
// With anchors and pivots in the middle, as in the world outside of canvases, this is just the position.
Vec3 GameObject::LocalPosition(Vec2 parent_size) const {
  const Placement& p = placement_;
  Vec2 anchor = p.anchor_min + (p.anchor_max - p.anchor_min) * p.pivot - parent_->placement_.pivot;
  return anchor == Vec2() ? p.position : p.position + Vec3(anchor * parent_size);
}
Vec3 GameObject::LocalPosition() const {
  return parent_ ? LocalPosition(parent_->RectSize()) : placement_.position;
}
Matrix GameObject::ToParent() const { return Matrix::Placed(LocalPosition(), placement_.rotation, placement_.scale); }
Matrix GameObject::ToWorld() const { return parent_ ? parent_->ToWorld() * ToParent() : ToParent(); }
void GameObject::SetWorldPosition(const Vec3& position) {
  Vec3 local = parent_ ? parent_->ToWorld().Inverse() * position : position;
  SetPosition(placement_.position + local - LocalPosition());
}
static bool IsFlat(const Matrix& m) { return m.Direction({1, 0, 0}) == Vec3() || m.Direction({0, 1, 0}) == Vec3(); }
// `stood` is without its own scale, which may be 0 at the moment, or mirror it.
void GameObject::PlaceInWorld(const Matrix& stood) {
  Matrix parent = parent_->ToWorld();
  if (IsFlat(parent) || IsFlat(stood)) return;   // below something that has shrunk to nothing there is no place to keep
  Matrix local = parent.Inverse() * stood;
  Vec3 x = local.Direction({1, 0, 0}), y = local.Direction({0, 1, 0}), z = local.Direction({0, 0, 1});
  SetPosition(placement_.position + local.position() - LocalPosition());
  float side = Dot(x, Cross(y, z)) < 0 ? -1 : 1;
  SetScale(placement_.scale * Vec3{x.Length() * side, y.Length(), z.Length()});
  SetRotation(Quat::Looking(z, y));
}

// Types

static std::unordered_map<std::string_view, const Type*>& Types() {
  static std::unordered_map<std::string_view, const Type*> types;
  return types;
}
void Type::Add(const Type* type) {
  if (!Types().emplace(type->name, type).second) LogError("components", "two are called " + std::string(type->name));
}
const Type* Type::Find(std::string_view name) {
  auto found = Types().find(name);
  return found == Types().end() ? nullptr : found->second;
}
std::vector<const Type*> Type::All() {
  std::vector<const Type*> all;
  for (auto& [name, type] : Types()) all.push_back(type);
  std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->name < b->name; });
  return all;
}
static const Fields& DescriptionOf(const Type& type) {
  if (!type.description) {
    std::unique_ptr<Component> sample(type.make());
    type.description = new Fields(sample.get());
    sample->Describe(*type.description);
  }
  return *type.description;
}
const std::vector<Field>& Type::fields() const { return DescriptionOf(*this).list; }
bool Type::Is(std::string_view name) const {
  auto& classes = DescriptionOf(*this).classes;
  return std::find(classes.begin(), classes.end(), name) != classes.end();
}

}  // namespace engine
