/*
 * Cloning takes two passes over a tree that is not yet attached to its parent. The first copies
 * objects, components and fields, notes in each original where its copy is, and collects the
 * fields that may hold references. The second looks up those notes and turns references to the
 * copies. Only then is the new tree adopted and, where its parent is shown, activated.
 */
#include "engine/core/component.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"

namespace engine {

// Copies a tree field by field, then turns references within it to the copies.
struct Cloner {
  struct Link {
    const Value* value;
    void* field;
  };
  // Raised for each Clone, so that notes left in objects by earlier clones go stale without being
  // cleared.
  static inline uint32_t number = 0;
  std::vector<Link> links;

  static void Remember(const Object& from, Object& to) {
    auto& source = const_cast<Object&>(from);
    source.copy_ = &to;
    source.copied_in_ = number;
  }
  // Null for an object outside the tree being copied; callers then leave the reference as it is,
  // shared with the original.
  static Object* CopyOf(const Object* o) { return o && o->copied_in_ == number ? o->copy_ : nullptr; }

  void Copy(const GameObject& from, GameObject& to) {
    Remember(from, to);
    to.tag = from.tag;
    to.layer_ = from.layer_;
    to.placement_ = from.placement_;
    to.active_ = from.active_;
    to.components_.reserve(from.components_.size());
    for (auto& c : from.components_) CopyComponent(*c, to);
    to.children_.reserve(from.children_.size());
    for (auto& child : from.children_) {
      if (!child) continue;
      GameObject& copy = to.Adopt(std::unique_ptr<GameObject>(new GameObject));
      copy.name = child->name;
      Copy(*child, copy);
    }
  }
  void CopyComponent(const Component& from, GameObject& into) {
    Component* copy = from.type_->make();
    into.components_.emplace_back(copy);
    copy->object_ = &into;
    copy->type_ = from.type_;
    copy->enabled_ = from.enabled_;
    Remember(from, *copy);
    for (auto& field : from.type_->fields()) {
      // A handler has no value, so there is nothing to copy.
      if (!field.value) continue;
      void* target = field.In(copy);
      field.value->copy(target, field.In(&from));
      Kind kind = field.value->kind;
      // These cannot be turned yet, since they may point to an object that is copied later.
      if (kind == Kind::Link || kind == Kind::Event || kind == Kind::List || kind == Kind::Record) links.push_back({field.value, target});
    }
  }
  // Goes down through lists and records to the links inside. A button's link to a label in the
  // same tree ends at the label's copy.
  void Retarget(const Value& value, void* field) {
    if (value.kind == Kind::Link) {
      if (Object* copy = CopyOf(value.target(field))) value.point(field, copy);
    } else if (value.kind == Kind::Event) {
      for (auto& call : static_cast<Event*>(field)->calls)
        if (Object* copy = CopyOf(call.target.Get())) call.target = static_cast<Component*>(copy);
    } else if (value.kind == Kind::List) {
      for (size_t i = 0; i < value.count(field); ++i) Retarget(*value.item(), value.at(field, i));
    } else if (value.kind == Kind::Record) {
      for (auto& inner : value.fields()) Retarget(*inner.value, inner.In(field));
    }
  }
};

GameObject& GameObject::Clone(GameObject* under) const {
  GameObject& parent = under ? *under : Home();
  std::unique_ptr<GameObject> made(new GameObject);
  made->name = name + "(Clone)";
  made->template_ = parent.template_;
  ++Cloner::number;
  Cloner cloner;
  cloner.Copy(*this, *made);
  for (auto& link : cloner.links) cloner.Retarget(*link.value, link.field);
  GameObject& copy = parent.Adopt(std::move(made));   // only now: it may be copied into itself
  // Comes after retargeting, so that nothing is activated while its links still lead to the
  // originals.
  if (parent.shown_ && copy.active_) copy.Activate();
  return copy;
}

}  // namespace engine
