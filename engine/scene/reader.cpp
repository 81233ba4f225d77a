#include "engine/scene/reader.h"

#include <pugixml.hpp>

#include "engine/core/event.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/scene/templates_inside.h"

namespace engine {

struct SceneFile::Parsed {
  pugi::xml_document document;
};
SceneFile::~SceneFile() = default;
std::shared_ptr<SceneFile> SceneFile::Read(const std::string& path) {
  std::shared_ptr<SceneFile> file(new SceneFile);
  file->path_ = path + ".xml";
  auto text = ReadContent(file->path_);
  if (!text) throw std::runtime_error("there is no content/" + file->path_);
  file->text_ = std::move(*text);
  file->parsed_ = std::make_unique<Parsed>();
  auto result = file->parsed_->document.load_buffer(file->text_.data(), file->text_.size());
  if (!result) throw std::runtime_error(file->Line(result.offset) + ": " + result.description());
  CollectTemplates(file->parsed_->document, file->templates_);
  return file;
}
std::string SceneFile::Line(ptrdiff_t offset) const {
  auto end = text_.begin() + std::clamp<ptrdiff_t>(offset, 0, text_.size());
  return "content/" + path_ + ":" + std::to_string(std::count(text_.begin(), end, '\n') + 1);
}
void SceneFile::CollectTemplates(const pugi::xml_node& node, std::vector<std::string>& into) {
  for (auto child : node.children()) {
    if (auto path = child.attribute("template")) into.push_back(path.value());
    CollectTemplates(child, into);
  }
}

class SceneReader {
 public:
  explicit SceneReader(const SceneFile& file) : file_(file) {}

  std::unique_ptr<GameObject> Read(Lends* lends) {
    GameObject holder;
    holder.template_ = true;
    auto node = file_.parsed_->document.document_element();
    if (node.name() == std::string_view("Use")) {   // a template made from another one, which lends what that one lends
      const Template* source = FindTemplate(node.attribute("template").value());
      if (lends && source) *lends = source->lends;
      ReadUse(node, holder);
    } else {
      ReadChild(node, holder, false);
    }
    if (lends) ReadLends(node, *lends);
    if (holder.children_.empty()) throw std::runtime_error(file_.Line(0) + ": there is no object in it");
    std::unique_ptr<GameObject> root = std::move(holder.children_[0]);
    root->parent_ = nullptr;
    for (auto& link : links_) Resolve(link);
    return root;
  }
  static GameObject& Stage(std::unique_ptr<GameObject> object, GameObject& parent) {
    GameObject& staged = parent.Adopt(std::move(object));
    staged.LeaveTemplate();
    if (parent.shown_ && staged.active_) staged.Activate();
    return staged;
  }

 private:
  // A reference to another object or handler: found when the whole tree stands.
  struct Link {
    Component* component;
    const Field* field;
    std::string text;
    ptrdiff_t at;
    const Field* list = nullptr;   // the field belongs to a record in this list of the component
    size_t index = 0;
    void* Place() const { return field->In(list ? list->value->at(list->In(component), index) : component); }
  };

  void Complain(ptrdiff_t at, const std::string& what) { LogError(file_.Line(at), what); }

  void ReadLends(pugi::xml_node node, Lends& lends) {
    std::string_view rest = node.attribute("lends").value();
    while (!rest.empty()) {
      auto end = std::min(rest.find(' '), rest.size());
      std::string_view one = rest.substr(0, end);
      auto is = one.find('='), dot = one.rfind('.');
      if (is == one.npos || dot == one.npos || dot < is) Complain(node.offset_debug(), "lends: \"" + std::string(one) + "\" is not name=Object.field");
      else lends[std::string(one.substr(0, is))] = {std::string(one.substr(is + 1, dot - is - 1)), std::string(one.substr(dot + 1))};
      rest.remove_prefix(std::min(end + 1, rest.size()));
    }
  }

  // `inherited`: the object came with a template, and this changes what is there.
  void ReadObject(pugi::xml_node node, GameObject& o, bool inherited, const Lends* lent = nullptr) {
    if (auto anchor = node.attribute("anchor")) SetAnchor(o.placement_, anchor.value(), node);
    for (auto child : node.children()) {
      std::string_view kind = child.name();
      if (kind == "Object") ReadChild(child, o, inherited);
      else if (kind == "Use") ReadUse(child, o);
      else if (child.type() == pugi::node_element) ReadComponent(child, o, inherited);
    }
    for (auto attribute : node.attributes())
      if (!SetObject(o, attribute.name(), attribute.value(), node) && !SetLent(o, lent, attribute, node) && !SetAny(o, attribute, node))
        Complain(node.offset_debug(), "nothing here takes the attribute " + std::string(attribute.name()));
    if (auto inset = node.attribute("inset"); inset && !SetInset(o.placement_, inset.value()))
      Complain(node.offset_debug(), "inset can't be \"" + std::string(inset.value()) + "\"");
  }
  void ReadChild(pugi::xml_node node, GameObject& o, bool inherited) {
    std::string name = node.attribute("name").as_string("Object");
    GameObject* known = inherited ? o.Find(name) : nullptr;
    ReadObject(node, known ? *known : o.AddChild(name), known != nullptr);
  }
  void ReadUse(pugi::xml_node node, GameObject& o) {
    const char* path = node.attribute("template").value();
    const Template* source = FindTemplate(path);
    if (!source) return Complain(node.offset_debug(), "there is no template \"" + std::string(path) + "\"");
    GameObject& copy = source->object->Clone(&o);
    copy.name = node.attribute("name").as_string(source->object->name.c_str());
    ReadObject(node, copy, true, &source->lends);
  }
  void ReadComponent(pugi::xml_node node, GameObject& o, bool inherited) {
    const Type* type = Type::Find(node.name());
    if (!type) return Complain(node.offset_debug(), "there is no component " + std::string(node.name()));
    Component* component = nullptr;
    if (inherited) for (auto& c : o.components_) if (c->type_->Is(type->name)) component = c.get();
    if (!component) component = &o.Add(*type);
    for (auto attribute : node.attributes())
      if (!Set(*component, attribute.name(), attribute.value(), node.offset_debug()))
        Complain(node.offset_debug(), std::string(type->name) + " has no field " + attribute.name());
    for (auto child : node.children()) ReadItem(*component, child);
  }
  // One more record in a list field that is named like the element.
  void ReadItem(Component& component, pugi::xml_node node) {
    if (node.type() != pugi::node_element) return;
    for (auto& field : component.type_->fields()) {
      if (field.name != node.name() || !field.value || field.value->kind != Kind::List || field.value->item()->kind != Kind::Record) continue;
      void* list = field.In(&component);
      size_t index = field.value->count(list);
      field.value->resize(list, index + 1);
      for (auto attribute : node.attributes()) SetItem(component, field, index, attribute, node);
      return;
    }
    Complain(node.offset_debug(), std::string(component.type_->name) + " has no list " + node.name());
  }
  void SetItem(Component& component, const Field& list, size_t index, pugi::xml_attribute attribute, pugi::xml_node node) {
    for (auto& field : list.value->item()->fields()) {
      if (field.name != attribute.name()) continue;
      if (IsLink(*field.value)) links_.push_back({&component, &field, attribute.value(), node.offset_debug(), &list, index});
      else if (!ReadText(field.In(list.value->at(list.In(&component), index)), *field.value, attribute.value()))
        Complain(node.offset_debug(), std::string(field.name) + " can't be \"" + attribute.value() + "\"");
      return;
    }
    Complain(node.offset_debug(), std::string(list.name) + " has no field " + attribute.name());
  }

  static bool IsLink(const Value& v) {
    return v.kind == Kind::Link || v.kind == Kind::Event || (v.kind == Kind::List && v.item()->kind == Kind::Link);
  }
  bool Set(Component& c, std::string_view name, std::string_view text, ptrdiff_t at) {
    if (name == "enabled") {
      if (!ReadText(c.enabled_, text)) Complain(at, "enabled can't be \"" + std::string(text) + "\"");
      return true;
    }
    for (auto& field : c.type_->fields()) {
      if (field.name != name || !field.value) continue;
      if (IsLink(*field.value)) links_.push_back({&c, &field, std::string(text), at});
      else if (!ReadText(field.In(&c), *field.value, text))
        Complain(at, std::string(name) + " can't be \"" + std::string(text) + "\"");
      return true;
    }
    return false;
  }
  bool SetAny(GameObject& o, pugi::xml_attribute attribute, pugi::xml_node node) {
    for (auto& c : o.components_) if (Set(*c, attribute.name(), attribute.value(), node.offset_debug())) return true;
    return false;
  }
  bool SetLent(GameObject& o, const Lends* lends, pugi::xml_attribute attribute, pugi::xml_node node) {
    auto lent = lends ? lends->find(attribute.name()) : Lends::const_iterator();
    if (!lends || lent == lends->end()) return false;
    GameObject* target = lent->second.object == "." ? &o : o.Find(lent->second.object);
    if (!target) return Complain(node.offset_debug(), "the template lends " + lent->first + " of a missing object"), true;
    if (lent->second.field == "active") return ReadText(target->active_, attribute.value());
    target->active_ = true;   // an icon, say, that is hidden until somebody asks for one
    for (auto& c : target->components_) if (Set(*c, lent->second.field, attribute.value(), node.offset_debug())) return true;
    return false;
  }

  bool SetObject(GameObject& o, std::string_view name, std::string_view text, pugi::xml_node node) {
    Placement& p = o.placement_;
    bool good = true;
    if (name == "name") o.name = text;
    else if (name == "tag") o.tag = text;
    else if (name == "layer") o.SetLayerBelow(GameObject::Layer(text));
    else if (name == "active") good = ReadText(o.active_, text);
    else if (name == "size") good = ReadText(p.size, text);
    else if (name == "pivot") good = ReadCorner(text, p.pivot) || ReadText(p.pivot, text);
    else if (name == "at") good = ReadVec3(text, p.position);
    else if (name == "scale") good = ReadScale(text, p.scale);
    else if (name == "turn") good = ReadTurn(text, p.rotation);
    else return name == "anchor" || name == "inset" || name == "template" || name == "lends";
    if (!good) Complain(node.offset_debug(), std::string(name) + " can't be \"" + std::string(text) + "\"");
    return true;
  }
  static bool Has(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }
  static bool ReadCorner(std::string_view text, Vec2& into) {
    if (text.find_first_of("0123456789") != text.npos) return false;
    into = {Has(text, "left") ? 0 : Has(text, "right") ? 1 : 0.5f, Has(text, "bottom") ? 0 : Has(text, "top") ? 1 : 0.5f};
    return true;
  }
  void SetAnchor(Placement& p, std::string_view text, pugi::xml_node node) {
    Vec2 corner;
    if (!ReadCorner(text, corner)) {
      std::vector<float> four;
      if (!ReadText(four, text) || four.size() != 4) return Complain(node.offset_debug(), "anchor can't be \"" + std::string(text) + "\"");
      p.anchor_min = {four[0], four[1]}, p.anchor_max = {four[2], four[3]};
      return;
    }
    p.anchor_min = p.anchor_max = p.pivot = corner;
    if (!Has(text, "fill")) return;
    bool wide = !Has(text, "left") && !Has(text, "right"), high = !Has(text, "top") && !Has(text, "bottom");
    if (wide) p.anchor_min.x = 0, p.anchor_max.x = 1, p.size.x = 0;
    if (high) p.anchor_min.y = 0, p.anchor_max.y = 1, p.size.y = 0;
  }
  // Left, top, right, bottom; or one number for all.
  static bool SetInset(Placement& p, std::string_view text) {
    std::vector<float> edge;
    if (!ReadText(edge, text) || (edge.size() != 1 && edge.size() != 4)) return false;
    edge.resize(4, edge[0]);
    if (p.anchor_min.x != p.anchor_max.x) p.size.x = -edge[0] - edge[2], p.position.x = edge[0] + p.size.x * p.pivot.x;
    if (p.anchor_min.y != p.anchor_max.y) p.size.y = -edge[1] - edge[3], p.position.y = edge[3] + p.size.y * p.pivot.y;
    return true;
  }
  static bool ReadVec3(std::string_view text, Vec3& into) {
    std::vector<float> parts;
    if (!ReadText(parts, text) || parts.size() < 2 || parts.size() > 3) return false;
    into = {parts[0], parts[1], parts.size() > 2 ? parts[2] : 0};
    return true;
  }
  static bool ReadScale(std::string_view text, Vec3& into) {
    float all;
    if (!ReadText(all, text)) return ReadVec3(text, into);
    into = {all, all, all};
    return true;
  }
  static bool ReadTurn(std::string_view text, Quat& into) {
    Vec3 angles;
    if (!ReadText(angles.z, text) && !ReadVec3(text, angles)) return false;
    into = Quat::FromAngles(angles);
    return true;
  }

  void Resolve(const Link& link) {
    const Value& value = *link.field->value;
    if (value.kind == Kind::Event) return ResolveHandler(link);
    if (value.kind == Kind::Link) return ResolveObject(link, value, link.Place(), link.text);
    std::vector<std::string> paths;
    ReadText(paths, link.text);
    value.resize(link.Place(), paths.size());
    for (size_t i = 0; i < paths.size(); ++i) ResolveObject(link, *value.item(), value.at(link.Place(), i), paths[i]);
  }
  // From the component's own object ("." is itself, ".." its parent); then anywhere below it; then from those above.
  void ResolveObject(const Link& link, const Value& value, void* place, const std::string& path) {
    GameObject& home = link.component->object();
    GameObject* o = path == "." ? &home : path == ".." ? home.parent() : home.Find(path);
    if (!o) o = home.FindBelow(path);
    for (GameObject* up = home.parent(); !o && up; up = up->parent()) o = up->Find(path);
    Object* target = o ? value.pick(*o) : nullptr;
    if (!target) return Complain(link.at, std::string(link.field->name) + ": nothing fitting at \"" + path + "\"");
    value.point(place, target);
  }
  void ResolveHandler(const Link& link) {
    std::string_view text = link.text;
    auto open = text.find('(');
    bool fixed = open != text.npos && text.back() == ')';
    std::string argument(fixed ? text.substr(open + 1, text.size() - open - 2) : "");
    std::string_view name = text.substr(0, open);
    std::string_view owner = name.substr(0, name.rfind('.') == name.npos ? 0 : name.rfind('.'));
    if (!owner.empty()) name.remove_prefix(owner.size() + 1);
    for (GameObject* o = &link.component->object(); o; o = o->parent())
      for (auto& c : o->components_)
        if (owner.empty() || c->type_->Is(owner))
          for (auto& f : c->type_->fields())
            if (f.handler && f.name == name) {
              static_cast<Event*>(link.Place())->calls = {{c.get(), &f, {atof(argument.c_str()), argument}, fixed}};
              return;
            }
    Complain(link.at, "no handler " + link.text + " here or above");
  }

  const SceneFile& file_;
  std::vector<Link> links_;
};

std::unique_ptr<GameObject> Build(const SceneFile& file, Lends* lends) { return SceneReader(file).Read(lends); }

GameObject& Stage(std::unique_ptr<GameObject> object, GameObject& parent) { return SceneReader::Stage(std::move(object), parent); }

}  // namespace engine
