#pragma once
// Clips and the state machines that play them, as content/clips holds them.
//
//   <Animator>                                     <!-- begins in its first state -->
//     <State name="Closed"> <Go to="In" trigger="In"/> </State>
//     <State name="In">
//       <Move object="Scarf" what="position" keys="0: 0 24; 0.18 OutCubic: 0 0"/>
//       <Call at="0.18" handler="ScoreBoard.OnShown(2)"/>
//       <Go to="Out" trigger="Out" fade="0.1"/>
//     </State>
//     <State name="Idle" clip="Common/Breathe" speed="0.5"> <Go to="In" after="2" is="open" above="points 3"/> </State>
//     <Any> <Go to="Closed" trigger="Reset"/> </Any>
//   </Animator>
//
// A clip of its own is a <Clip loop="true" length="1.2"> with moves and calls; a state takes the same two attributes.
// Both may move a body as well, by a motion of a .glb file: <State name="Run" motion="motions/FullSpeed"/>. A machine gets
// a state for each of a file's motions by <Motions file="motions"/>; with from="Wait", a bool of a motion's name leads from
// the state Wait to it. A negative speed runs backwards. With pace="3.6" a body's steps fit the ground that it passes, which
// at their own speed is 3.6 metres a second.
// Objects are named by path from the Animator's own, or by name anywhere below it. A rotation is given in degrees; with
// turn="shorter" it goes the shorter way.
// Of a <Go>, all conditions must hold; one without any goes on when the clip has ended.
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "engine/motion/ease.h"
#include "engine/motion/motion.h"
#include "engine/motion/property.h"

namespace engine {

struct Track {
  struct Key {
    double at;
    Ease ease;
    Numbers value;
  };
  std::string object;
  Property property;
  bool by_angles = false;   // the keys are degrees
  std::vector<Key> keys;
  Numbers At(double time) const;
};

struct ClipCall {
  double at = 0;
  std::string handler;      // "OnShown" or "ScoreBoard.OnShown", looked for upwards from the Animator
  Argument argument;
  const Motion::Moment* moment = nullptr;   // of the body's motion, in place of a handler
};

struct Clip {
  std::string place;        // file and line, for messages
  double length = 0;
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<ClipCall> calls;   // in the order of time
  std::shared_ptr<const Motion> motion;
  const Motions* motions = nullptr;   // the file that it belongs to
};

// A state's or parameter's name as a number, for those who keep it so.
struct NameId {
  int32_t number;
  NameId(int32_t number) : number(number) {}
  NameId(std::string_view name);
  NameId(const char* name) : NameId(std::string_view(name)) {}
  NameId(const std::string& name) : NameId(std::string_view(name)) {}
  bool operator==(const NameId&) const = default;
};

struct StateMachine {
  struct Condition {
    enum Test { Trigger, Is, Not, Above, Below } test;
    size_t parameter;
    float limit = 0;
  };
  struct Way {
    size_t to = 0;
    double after = -1;      // how often the clip has run, at least
    double fade = 0;
    std::vector<Condition> conditions;
    bool has_trigger() const { return !conditions.empty() && conditions[0].test == Condition::Trigger; }
  };
  struct State {
    std::string name;
    NameId id = 0;
    double speed = 1;
    std::shared_ptr<const Clip> clip;
    std::vector<Way> ways;
    double pace = 0;        // 0: however its object moves
  };
  struct Parameter {
    NameId id;
    bool is_trigger = false;
  };
  std::vector<State> states;
  std::vector<Way> from_any;
  std::vector<Parameter> parameters;
};

// Both take a file's name below content/clips without its ending, and read it once. What is wrong in a file is logged
// with its line and left out; a missing file reads as an empty clip or a machine of one empty state.
std::shared_ptr<const Clip> LoadClip(const std::string& name);
std::shared_ptr<const StateMachine> LoadStateMachine(const std::string& name);   // a clip's file: one state of its name
void AddStateMachine(const std::string& name, std::string text);                 // one that has been downloaded

}  // namespace engine
