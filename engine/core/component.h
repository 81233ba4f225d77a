#pragma once
// What a component's header and source need.
//
//   COMPONENT(ScoreBoard, engine::Component, score_text, OnTap)
//
// stands once in the class's .cpp: its name in scene files, the base whose fields it takes over, then each field and
// handler. The class declares `void Describe(engine::Fields&) override;`. Inner classes register as COMPONENT_NAMED.
#include "engine/core/callback.h"
#include "engine/core/event.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/step.h"

#define COMPONENT(Class, Base, ...) COMPONENT_NAMED(#Class, Class, Base, __VA_ARGS__)
#define COMPONENT_NAMED(label, Class, Base, ...) COMPONENT_AT(__COUNTER__, label, Class, Base, __VA_ARGS__)
#define COMPONENT_AT(number, label, Class, Base, ...) COMPONENT_HERE(number, label, Class, Base, __VA_ARGS__)
#define COMPONENT_HERE(number, label, Class, Base, ...)              \
  static const engine::Register<Class> registered_##number(label);   \
  void Class::Describe(engine::Fields& fields) {                     \
    using Self = Class;                                              \
    static_assert(std::is_base_of_v<Base, Self>);                    \
    Base::Describe(fields);                                          \
    fields.classes.push_back(label);                                 \
    EACH(ONE_MEMBER, fields, __VA_ARGS__)                            \
  }
#define ONE_MEMBER(fields, member) engine::AddMember(fields, #member, *this, &Self::member);

namespace engine {

template <class C, class T, class Of> void AddMember(Fields& fields, std::string_view name, C& component, T Of::*member) {
  if constexpr (std::is_member_function_pointer_v<T Of::*>) fields(name, member);
  else fields(name, component.*member);
}

}  // namespace engine
