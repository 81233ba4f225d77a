#pragma once
// One list of fields per type. Scene files, copies, CSV, JSON, caches and text dumps all read the same list.
//
//   struct Skill { int id = 0; std::string name; FIELDS(id, name) };
//   struct Ball : Skill { int level = 0; FIELDS_AFTER(Skill, level) };
//
// A type that is one value in every format gives `std::string ToText() const` and
// `static bool FromText(std::string_view, T&)`.
// A record's `void AfterSetup()` is called once it was read from a server's JSON. std::optional is null there.
//
// Marks, for the JSON that servers send and get: FIELDS(id, engine::NotInJson(club), engine::MayLack(nickname)).
#include "engine/core/each.h"

#define FIELDS(...) \
  template <class Into> void EachField(Into& each_field) { EACH(ONE_FIELD, each_field, __VA_ARGS__) }
#define FIELDS_AFTER(Base, ...) \
  template <class Into> void EachField(Into& each_field) {       \
    Base::EachField(each_field);                                 \
    EACH(ONE_FIELD, each_field, __VA_ARGS__)                     \
  }
#define ONE_FIELD(each_field, member) each_field(#member, member);

namespace engine {

template <class T> struct Marked {
  T& field;
  bool in_json, may_lack;
};
template <class T> Marked<T> NotInJson(T& field) { return {field, false, false}; }   // the game sets it itself
template <class T> Marked<T> MayLack(T& field) { return {field, true, true}; }       // others must be there

}  // namespace engine
