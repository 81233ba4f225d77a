#pragma once
// What reads the lists of field_list.h: scene files, copies, CSV, JSON, caches and text dumps. Records need only that one.
#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/field_list.h"

namespace engine {

class Component;
class Event;
class Fields;
class GameObject;
class Object;
struct Argument;
struct Color;
struct Vec2;
struct Vec3;
template <class T> class Ref;

enum class Kind : uint8_t {
  Bool, Integer, Real, Text, Enum, Written, Vec2, Vec3, Color, Link, Maybe, List, Map, Record, Event, Shared
};

struct Field;
using Names = std::vector<std::pair<int, std::string>>;

// How to treat one C++ type: one static object per type. What a kind does not need is empty.
struct Value {
  Kind kind;
  uint8_t size = 0;          // Integer, Enum, Real: bytes
  bool is_signed = false;
  void (*copy)(void* to, const void* from) = nullptr;

  const Names& (*names)() = nullptr;                        // Enum
  std::string (*to_text)(const void*) = nullptr;            // Written
  bool (*from_text)(std::string_view, void*) = nullptr;

  Object* (*pick)(GameObject&) = nullptr;                   // Link: the right component of an object
  Object* (*target)(const void* link) = nullptr;
  void (*point)(void* link, Object* to) = nullptr;

  const Value* (*item)() = nullptr;                         // List, Maybe (a list of none or one), Map
  size_t (*count)(const void* list) = nullptr;
  void* (*at)(void* list, size_t index) = nullptr;          // List, Maybe
  void (*resize)(void* list, size_t count) = nullptr;       // the same; an array of fixed length ignores it
  void* (*under)(void* map, std::string_view key) = nullptr;   // Map: makes the entry
  using Visit = void(void* with, std::string_view key, const void* value);
  void (*each)(const void* map, void* with, Visit* visit) = nullptr;

  const std::vector<Field>& (*fields)() = nullptr;          // Record
  std::string_view (*type_name)() = nullptr;                // Record: "SaveData", without namespaces
  void (*after_setup)(void* record) = nullptr;              // Record; or none
};

using AnyHandler = void (Component::*)();
struct Field {
  std::string_view name;
  uint32_t offset = 0;
  const Value* value = nullptr;   // none: a handler
  AnyHandler handler = nullptr;
  void (*call)(Component&, AnyHandler, const Argument&) = nullptr;
  bool in_json = true, may_lack = false;

  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// What a handler gets: the event's value (a toggle's state, a slider's place) or the one written in the scene file.
struct Argument {
  double number = 0;
  std::string text;
  template <class T> std::remove_cvref_t<T> As() const {
    if constexpr (std::is_same_v<std::remove_cvref_t<T>, std::string>) return text;
    else return static_cast<std::remove_cvref_t<T>>(number);
  }
};

// Enumerators' names, read off the compiler's own print of -1 to kLastOf<E>. Raise it for a longer enumeration.
template <class E> constexpr int kLastOf = 128;
template <class E, E... V> const char* PrintedNames() { return __PRETTY_FUNCTION__; }
Names ParseNames(std::string_view printed, int first);
template <class E> const Names& EnumNames() {
  static const Names names = []<int... I>(std::integer_sequence<int, I...>) {
    return ParseNames(PrintedNames<E, static_cast<E>(I - 1)...>(), -1);
  }(std::make_integer_sequence<int, kLastOf<E> + 2>());
  return names;
}
std::string_view NameOf(const Names& names, int value);   // empty when there is none
template <class E> std::string_view EnumName(E value) { return NameOf(EnumNames<E>(), static_cast<int>(value)); }
template <class E> bool FromName(std::string_view text, E& into) {
  for (auto& [number, name] : EnumNames<E>())
    if (name == text) return into = static_cast<E>(number), true;
  return false;
}

template <class T> const std::vector<Field>& FieldsOf();
template <class T> const Value& ValueOf();
std::string_view ShortName(std::string_view printed);
template <class T> std::string_view TypeName() { return ShortName(__PRETTY_FUNCTION__); }

// The field lists of records and components are built by calling their descriptions on a sample.
class Fields {
 public:
  explicit Fields(void* sample) : sample_(static_cast<char*>(sample)) {}
  template <class T> Fields& operator()(std::string_view name, T& field) { return Add(name, &field, &ValueOf<T>); }
  // Its name comes as "engine::MayLack(nickname)".
  template <class T> Fields& operator()(std::string_view name, Marked<T> marked) {
    name.remove_prefix(name.find('(') + 1);
    (*this)(name.substr(0, name.size() - 1), marked.field);
    list.back().in_json = marked.in_json;
    list.back().may_lack = marked.may_lack;
    return *this;
  }
  // A component's handler: no parameter, or one number, bool, enumeration or string.
  template <class C, class... A> Fields& operator()(std::string_view name, void (C::*handler)(A...)) {
    static_assert(sizeof...(A) <= 1, "a handler takes at most one argument");
    auto call = [](Component& c, AnyHandler h, const Argument& a) {
      (static_cast<C&>(c).*reinterpret_cast<void (C::*)(A...)>(h))(a.As<A>()...);
    };
    list.push_back({name, 0, nullptr, reinterpret_cast<AnyHandler>(handler), call});
    return *this;
  }
  std::vector<Field> list;
  std::vector<std::string_view> classes;   // of a component: its own name and those of its bases

 private:
  Fields& Add(std::string_view name, const void* field, const Value& (*value)());
  char* sample_;
};

// One value as text, as in CSV cells and scene files; lists are separated by blanks there.
bool ReadText(void* to, const Value& value, std::string_view text);
std::string WriteText(const void* from, const Value& value);
template <class T> bool ReadText(T& to, std::string_view text) { return ReadText(&to, ValueOf<T>(), text); }

// Copies the fields of the same name and type from one record to another.
void CopyByName(void* to, const std::vector<Field>& to_fields, const void* from, const std::vector<Field>& from_fields);

// ---- from here on: how a C++ type becomes a Value

template <class T> struct IsRef : std::false_type {};
template <class T> struct IsRef<Ref<T>> : std::true_type { using Target = T; };
template <class T> struct IsShared : std::false_type {};   // only copied with its object; no format writes it
template <class T> struct IsShared<std::shared_ptr<T>> : std::true_type {};
template <class T> struct IsList : std::false_type {};
template <class T> struct IsList<std::vector<T>> : std::true_type { using Item = T; };
template <class T, size_t N> struct IsList<std::array<T, N>> : std::true_type { using Item = T; };
template <class T> constexpr bool kMaybe = false;
template <class T> constexpr bool kMaybe<std::optional<T>> = true;
template <class T> struct IsMap : std::false_type {};
template <class K, class T> struct IsMap<std::map<K, T>> : std::true_type { using Key = K; using Item = T; };
template <class T> constexpr bool kWritten = requires(const T& t, T& to) {
  { t.ToText() } -> std::same_as<std::string>;
  T::FromText(std::string_view(), to);
};

template <class T, class On> Object* Pick(On& on) {
  if constexpr (std::is_same_v<T, On>) return &on;
  else return on.template Get<T>();
}

template <class T> constexpr void DescribeList(Value& v) {
  using Item = typename IsList<T>::Item;
  static_assert(!std::is_same_v<T, std::vector<bool>>, "std::vector<bool> has no items of its own: use uint8_t");
  v.kind = Kind::List;
  v.item = [] { return &ValueOf<Item>(); };
  v.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
  v.at = [](void* list, size_t i) -> void* { return &(*static_cast<T*>(list))[i]; };
  v.resize = [](void* list, size_t n) {
    if constexpr (requires(T& t) { t.resize(n); }) static_cast<T*>(list)->resize(n);
  };
}
template <class T> constexpr void DescribeMaybe(Value& v) {
  v.kind = Kind::Maybe;
  v.item = [] { return &ValueOf<typename T::value_type>(); };
  v.count = [](const void* maybe) -> size_t { return static_cast<const T*>(maybe)->has_value(); };
  v.at = [](void* maybe, size_t) -> void* { return &**static_cast<T*>(maybe); };
  v.resize = [](void* maybe, size_t n) {
    static_cast<T*>(maybe)->reset();
    if (n) static_cast<T*>(maybe)->emplace();
  };
}
template <class T> constexpr void DescribeMap(Value& v) {
  using Key = typename IsMap<T>::Key;
  v.kind = Kind::Map;
  v.item = [] { return &ValueOf<typename IsMap<T>::Item>(); };
  v.count = [](const void* map) { return static_cast<const T*>(map)->size(); };
  v.under = [](void* map, std::string_view text) -> void* {
    Key key{};
    ReadText(key, text);
    return &(*static_cast<T*>(map))[key];
  };
  v.each = [](const void* map, void* with, void (*visit)(void*, std::string_view, const void*)) {
    for (auto& [key, item] : *static_cast<const T*>(map)) visit(with, WriteText(&key, ValueOf<Key>()), &item);
  };
}
template <class T> constexpr Value MakeValue() {
  Value v{};
  v.size = sizeof(T) < 256 ? sizeof(T) : 0;
  v.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  if constexpr (std::is_same_v<T, bool>) v.kind = Kind::Bool;
  else if constexpr (std::is_integral_v<T>) v.kind = Kind::Integer, v.is_signed = std::is_signed_v<T>;
  else if constexpr (std::is_floating_point_v<T>) v.kind = Kind::Real;
  else if constexpr (std::is_same_v<T, std::string>) v.kind = Kind::Text;
  else if constexpr (std::is_same_v<T, Vec2>) v.kind = Kind::Vec2;
  else if constexpr (std::is_same_v<T, Vec3>) v.kind = Kind::Vec3;
  else if constexpr (std::is_same_v<T, Color>) v.kind = Kind::Color;
  else if constexpr (std::is_same_v<T, Event>) v.kind = Kind::Event;
  else if constexpr (IsShared<T>::value) v.kind = Kind::Shared;
  else if constexpr (std::is_enum_v<T>) {
    v.kind = Kind::Enum;
    v.is_signed = std::is_signed_v<std::underlying_type_t<T>>;
    v.names = &EnumNames<T>;
  } else if constexpr (kWritten<T>) {
    v.kind = Kind::Written;
    v.to_text = [](const void* from) { return static_cast<const T*>(from)->ToText(); };
    v.from_text = [](std::string_view text, void* to) { return T::FromText(text, *static_cast<T*>(to)); };
  } else if constexpr (IsRef<T>::value) {
    using Target = typename IsRef<T>::Target;
    v.kind = Kind::Link;
    v.pick = &Pick<Target, GameObject>;
    v.target = [](const void* link) -> Object* { return static_cast<const T*>(link)->Get(); };
    v.point = [](void* link, Object* to) { *static_cast<T*>(link) = static_cast<Target*>(to); };
  } else if constexpr (IsList<T>::value) {
    DescribeList<T>(v);
  } else if constexpr (kMaybe<T>) {
    DescribeMaybe<T>(v);
  } else if constexpr (IsMap<T>::value) {
    DescribeMap<T>(v);
  } else {
    static_assert(requires(T& t, Fields& f) { t.EachField(f); }, "this field's type has no FIELDS(...)");
    v.kind = Kind::Record;
    v.fields = &FieldsOf<T>;
    v.type_name = &TypeName<T>;
    if constexpr (requires(T& t) { t.AfterSetup(); })
      v.after_setup = [](void* record) { static_cast<T*>(record)->AfterSetup(); };
  }
  return v;
}
template <class T> const Value& ValueOf() {
  static constexpr Value value = MakeValue<T>();
  return value;
}
// Small rather than fast, which halves what a record costs to compile.
template <class T> [[gnu::cold, clang::minsize]] std::vector<Field> ListFields() {
  T sample{};
  Fields f(&sample);
  sample.EachField(f);
  return std::move(f.list);
}
template <class T> const std::vector<Field>& FieldsOf() {
  static const std::vector<Field> fields = ListFields<T>();
  return fields;
}

}  // namespace engine
