#include "engine/motion/clip.h"

#include <pugixml.hpp>

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace engine {

NameId::NameId(std::string_view name) {
  uint32_t hash = 2166136261u;
  for (unsigned char c : name) hash = (hash ^ c) * 16777619u;
  number = static_cast<int32_t>(hash);
}

static Quat TurnBy(const Numbers& degrees) {
  return Quat::FromAngles({float(degrees[0]), float(degrees[1]), float(degrees[2])});
}
Numbers Track::At(double time) const {
  auto [from, to, share] = FindKeys(keys, time);
  const Numbers &a = keys[from].value, &b = keys[to].value;
  if (!by_angles) return property.Between(a, b, share);
  Numbers degrees;
  for (int i = 0; i < 3; ++i) degrees[i] = a[i] + (b[i] - a[i]) * share;
  return TurnBy(degrees);
}

namespace {

using Condition = StateMachine::Condition;

[[noreturn]] void Refuse(const std::string& what) { throw std::runtime_error(what); }

// One file on its way in; knows the line of each element.
class ClipReader {
 public:
  explicit ClipReader(const std::string& name) : ClipReader(name, ReadContent("clips/" + name + ".xml")) {}
  ClipReader(const std::string& name, std::optional<std::string> text) : name_(name), path_("clips/" + name + ".xml") {
    if (!text) {
      LogError("content/" + path_, "there is no such file");
      return;
    }
    text_ = std::move(*text);
    auto result = document_.load_buffer(text_.data(), text_.size());
    if (result) return;
    LogError(Place(result.offset), result.description());
    document_.reset();
  }

  Clip ReadClip() {
    auto root = document_.document_element();
    if (root && root.name() != std::string_view("Clip")) Fault(root, "a clip's file holds a <Clip>");
    return ReadMoves(root, {"loop", "length", "motion"});
  }
  StateMachine ReadMachine() {
    auto root = document_.document_element();
    StateMachine machine;
    if (!root || root.name() == std::string_view("Clip")) {
      std::string own = name_.substr(name_.rfind('/') + 1);
      machine.states.push_back({own, own, 1, LoadClip(root ? name_ : ""), {}});
      return machine;
    }
    for (auto node : root.children("State")) machine.states.push_back(ReadState(node));
    for (auto node : root.children("Motions")) Try(node, [&] { AddMotions(node, machine); });
    if (machine.states.empty()) {
      Fault(root, "there is no <State>");
      machine.states.push_back({"", "", 1, LoadClip(""), {}});
    }
    size_t index = 0;
    for (auto node : root.children()) {
      bool is_state = node.name() == std::string_view("State");
      if (node.name() == std::string_view("Motions")) continue;
      if (!is_state && node.name() != std::string_view("Any")) { Unknown(node); continue; }
      ReadWays(node, machine, is_state ? machine.states[index++].ways : machine.from_any);
    }
    return machine;
  }

 private:
  std::string Place(ptrdiff_t offset) const {
    auto end = text_.begin() + std::clamp<ptrdiff_t>(offset, 0, text_.size());
    return "content/" + path_ + ":" + std::to_string(1 + std::count(text_.begin(), end, '\n'));
  }
  void Fault(pugi::xml_node node, std::string_view what) const { LogError(Place(node.offset_debug()), what); }
  void Unknown(pugi::xml_node node) const {
    if (node.type() == pugi::node_element) Fault(node, "<" + std::string(node.name()) + "> is unknown here");
  }
  void CheckAttributes(pugi::xml_node node, std::initializer_list<std::string_view> known) const {
    for (auto attribute : node.attributes())
      if (std::find(known.begin(), known.end(), attribute.name()) == known.end())
        Refuse("\"" + std::string(attribute.name()) + "\" is unknown here");
  }
  template <class T> static T Get(pugi::xml_node node, const char* name, T otherwise) {
    auto attribute = node.attribute(name);
    if (attribute && !ReadText(otherwise, attribute.value()))
      Refuse(std::string(name) + "=\"" + attribute.value() + "\" can't be read");
    return otherwise;
  }
  template <class F> void Try(pugi::xml_node node, const F& read) const {
    try {
      read();
    } catch (const std::runtime_error& e) {
      Fault(node, e.what());
    }
  }

  // States that the file describes itself stay as they are.
  void AddMotions(pugi::xml_node node, StateMachine& machine) {
    CheckAttributes(node, {"file", "from", "fade"});
    const std::string file = node.attribute("file").value();
    const Motions* motions = Motions::Find(file);
    auto& states = machine.states;
    const size_t first = states.size();
    if (!motions) Refuse("there are no motions \"" + file + "\"");
    for (auto& motion : motions->all) {
      NameId id = motion->name;
      if (std::any_of(states.begin(), states.end(), [&](auto& state) { return state.id == id; })) continue;
      auto clip = std::make_shared<Clip>();
      clip->place = "content/" + path_;
      TakeMotion(*clip, *motions, motion);
      states.push_back({motion->name, id, 1, std::move(clip), {}});
    }
    if (auto from = node.attribute("from")) {
      StateMachine::State& begin = states[FindState(machine, from.value())];
      for (size_t i = first; i < states.size(); ++i)
        begin.ways.push_back({i, -1, Get(node, "fade", 0.0), {ReadCondition(states[i].name, Condition::Is, machine)}});
    }
  }
  static void TakeMotion(Clip& clip, const Motions& motions, const std::shared_ptr<const Motion>& motion) {
    clip.motions = &motions;
    clip.motion = motion;
    clip.length = motion->length;
    clip.loop = motion->loops;
    for (auto& moment : motion->moments) clip.calls.push_back({moment.at, "", {}, &moment});
  }
  static void FindMotion(Clip& clip, std::string_view path) {
    auto slash = path.find('/');
    const Motions* motions = slash == path.npos ? nullptr : Motions::Find(std::string(path.substr(0, slash)));
    auto motion = motions ? motions->Named(path.substr(slash + 1)) : nullptr;
    if (!motion) Refuse("there is no motion \"" + std::string(path) + "\"");
    TakeMotion(clip, *motions, motion);
  }

  Clip ReadMoves(pugi::xml_node node, std::initializer_list<std::string_view> attributes) {
    Clip clip;
    clip.place = Place(node.offset_debug());
    if (auto motion = node.attribute("motion")) Try(node, [&] { FindMotion(clip, motion.value()); });
    for (auto child : node.children()) {
      std::string_view kind = child.name();
      if (kind == "Move") Try(child, [&] { clip.tracks.push_back(ReadTrack(child)); });
      else if (kind == "Call") Try(child, [&] { clip.calls.push_back(ReadCall(child)); });
      else if (kind != "Go") Unknown(child);
    }
    std::stable_sort(clip.calls.begin(), clip.calls.end(), [](auto& a, auto& b) { return a.at < b.at; });
    for (auto& track : clip.tracks) clip.length = std::max(clip.length, track.keys.back().at);
    if (!clip.calls.empty()) clip.length = std::max(clip.length, clip.calls.back().at);
    Try(node, [&] {
      CheckAttributes(node, attributes);
      clip.loop = Get(node, "loop", clip.loop);
      double length = Get(node, "length", clip.length);
      if (length < clip.length) Refuse("the length cuts off keys or calls");
      clip.length = length;
      if (clip.loop && length <= 0) clip.loop = false, Refuse("a loop needs a length");
    });
    return clip;
  }
  Track ReadTrack(pugi::xml_node node) {
    CheckAttributes(node, {"object", "what", "keys", "turn"});
    Track track;
    track.object = node.attribute("object").value();
    track.property = Property::Named(node.attribute("what").value());
    std::string_view turn = node.attribute("turn").value();
    bool rotation = track.property.is_rotation();
    if (!turn.empty() && (turn != "shorter" || !rotation)) Refuse("only a rotation has a turn, and only \"shorter\"");
    track.by_angles = rotation && turn.empty();
    for (auto& [at, ease, value] : SplitKeys(node.attribute("keys").value())) {
      Numbers numbers = track.property.Read(value);
      if (rotation && !track.by_angles) numbers = TurnBy(numbers);
      track.keys.push_back({at, ease, numbers});
    }
    return track;
  }
  ClipCall ReadCall(pugi::xml_node node) {
    CheckAttributes(node, {"at", "handler"});
    ClipCall call;
    call.at = Get(node, "at", 0.0);
    std::string_view text = node.attribute("handler").value();
    auto open = std::min(text.find('('), text.size());
    call.handler = text.substr(0, open);
    if (open < text.size()) {
      if (text.back() != ')') Refuse("the handler lacks its closing bracket");
      call.argument.text = text.substr(open + 1, text.size() - open - 2);
    }
    if (!ReadText(call.argument.number, call.argument.text)) call.argument.number = call.argument.text == "true";
    if (call.handler.empty() || call.at < 0) Refuse("a call needs a handler, and a time from 0");
    return call;
  }

  StateMachine::State ReadState(pugi::xml_node node) {
    StateMachine::State state;
    state.name = node.attribute("name").value();
    state.id = state.name;
    std::string other = node.attribute("clip").value();
    if (!other.empty()) state.clip = LoadClip(other);
    else state.clip = std::make_shared<Clip>(ReadMoves(node, {"name", "speed", "pace", "loop", "length", "motion"}));
    Try(node, [&] {
      if (state.name.empty()) Refuse("a state needs a name");
      if (!other.empty()) CheckAttributes(node, {"name", "speed", "clip"});
      bool has_own = node.child("Move") || node.child("Call") || node.attribute("motion");
      if (!other.empty() && has_own) Refuse("a state has moves of its own or a clip");
      state.speed = Get(node, "speed", 1.0);
      state.pace = Get(node, "pace", 0.0);
    });
    return state;
  }
  void ReadWays(pugi::xml_node node, StateMachine& machine, std::vector<StateMachine::Way>& ways) {
    for (auto child : node.children("Go")) Try(child, [&] { ways.push_back(ReadWay(child, machine)); });
  }
  static size_t FindState(const StateMachine& machine, const std::string& name) {
    size_t state = 0;
    while (state < machine.states.size() && machine.states[state].name != name) ++state;
    if (state == machine.states.size()) Refuse("there is no state \"" + name + "\"");
    return state;
  }
  StateMachine::Way ReadWay(pugi::xml_node node, StateMachine& machine) {
    CheckAttributes(node, {"to", "after", "fade", "trigger", "is", "not", "above", "below"});
    StateMachine::Way way;
    way.to = FindState(machine, node.attribute("to").value());
    way.fade = Get(node, "fade", 0.0);
    for (auto [name, test] : {std::pair("trigger", Condition::Trigger), {"is", Condition::Is}, {"not", Condition::Not},
                              {"above", Condition::Above}, {"below", Condition::Below}})
      if (auto text = node.attribute(name)) way.conditions.push_back(ReadCondition(text.value(), test, machine));
    way.after = Get(node, "after", way.conditions.empty() ? 1.0 : -1.0);
    return way;
  }
  static Condition ReadCondition(std::string_view text, Condition::Test test, StateMachine& machine) {
    Condition condition{test, 0};
    auto blank = std::min(text.find(' '), text.size());
    bool needs_limit = test == Condition::Above || test == Condition::Below;
    bool has_limit = blank < text.size() && ReadText(condition.limit, text.substr(blank + 1));
    if (blank == 0 || has_limit != needs_limit) Refuse("the condition \"" + std::string(text) + "\" can't be read");
    NameId parameter = text.substr(0, blank);
    auto& all = machine.parameters;
    while (condition.parameter < all.size() && all[condition.parameter].id != parameter) ++condition.parameter;
    if (condition.parameter == all.size()) all.push_back({parameter});
    if (test == Condition::Trigger) all[condition.parameter].is_trigger = true;
    return condition;
  }

  std::string name_, path_, text_;
  pugi::xml_document document_;
};

}  // namespace

template <class T> static std::unordered_map<std::string, std::shared_ptr<const T>> known;
template <class T, class Read> static std::shared_ptr<const T> Once(const std::string& name, const Read& read) {
  if (auto found = known<T>.find(name); found != known<T>.end()) return found->second;
  auto made = std::make_shared<const T>(read());
  return known<T>[name] = made;
}
std::shared_ptr<const Clip> LoadClip(const std::string& name) {
  return Once<Clip>(name, [&] { return name.empty() ? Clip() : ClipReader(name).ReadClip(); });
}
std::shared_ptr<const StateMachine> LoadStateMachine(const std::string& name) {
  return Once<StateMachine>(name, [&] { return ClipReader(name).ReadMachine(); });
}
void AddStateMachine(const std::string& name, std::string text) {
  known<StateMachine>[name] = std::make_shared<const StateMachine>(ClipReader(name, std::move(text)).ReadMachine());
}

}  // namespace engine
