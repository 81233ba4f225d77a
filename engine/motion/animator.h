#pragma once
// Plays the clips of a state machine on its object and what is below. See clip.h for the files.
//
//   <Animator file="Common/Dialog"/>
//   animator->SetTrigger("In");
//   co_await Until([this] { return animator->IsIn("In") && animator->finished(); });
//
//   <Animator file="Common/Footballer"/>           moves the bones of the body below it
//   animator->CrossFade("FullSpeed", 0.2);
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "engine/motion/puppet.h"

namespace engine {

class Animator : public Component {
 public:
  void SetFile(std::string name);         // another machine, from its first state
  const std::string& File() const { return file; }

  // From the start, or from a share of the clip. Shows at once. An unknown state is logged and changes nothing.
  void Play(NameId state, double from = 0);
  void CrossFade(NameId state, double seconds, double from = 0);   // out of what is shown now
  void SetTrigger(NameId name);           // stays set until a transition takes it
  void SetBool(NameId name, bool value);
  void SetFloat(NameId name, float value);
  void Rebind();                          // something else stands below it now: moves that

  bool IsIn(NameId state);
  NameId state();
  bool finished();                        // the state's clip has run to its end, or back to its start; never true of a loop
  double normalized_time();               // in clips: 2.5 is the middle of a loop's third round
  double length();                        // of the state's clip, in seconds
  void Advance(double seconds);           // besides what each frame does

  const Motion* motion();                 // of the body in this state; none: it has none
  std::function<void(const Motion::Moment&)> on_moment;            // a step, a kick, ...; not while it runs backwards

  double speed = 1;                       // 0 stands still, less runs backwards: then a clip begins at its end
  bool unscaled = false;                  // on the clock that the time scale leaves alone
  bool fixed = false;                     // its time passes in fixed frames: it keeps step with triggers to the moment
  // When its object is hidden, an Animator goes back to its first state and drops its triggers, not its bools and
  // floats. This one goes on where it was.
  bool keep_state = false;

  void Describe(Fields&) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  void OnFixedFrame() override;
  void OnDisable() override;
  bool Prepare();                         // false without a file
  const StateMachine::State& Now() const { return machine_->states[state_]; }
  size_t FindState(NameId state);         // how many there are: none of that name
  double Pace() const { return speed * Now().speed * (Now().pace > 0 ? std::clamp(passing_ / Now().pace, 0.4, 1.6) : 1); }
  void FeelGround();
  void Pass(double seconds);
  void ShowAhead(double seconds);
  void Run(double seconds);
  void RunBack(double seconds);
  void StartRound(double length);
  bool CallUntil(double time);            // false when a handler has changed the state, or hidden this
  void Call(const ClipCall& call);
  void Enter(size_t state, double from, double fade);
  void TakeWays();
  const StateMachine::Way* FindWay();
  bool IsOpen(const StateMachine::Way& way);
  void FindMoved();
  void Show();
  void ShowTracks(float share);

  std::string file;
  std::shared_ptr<const StateMachine> machine_;
  std::vector<float> parameters_;
  std::vector<std::vector<MovedProperty>> moved_;   // per state, filled when it is first shown
  std::vector<Numbers> before_;                     // what a fade comes from
  Puppet puppet_;
  size_t state_ = 0, next_call_ = 0;
  double time_ = 0, rounds_ = 0, fade_ = 0, faded_ = 0;
  Vec3 stood_;
  double passing_ = 0;                              // metres of ground a second
  uint32_t entered_ = 0;                            // counts, to notice a change of state within a call
  double entered_at_ = 0;
  bool settled_ = false;                            // shows the clip's end: the fields are anyone's again
};

}  // namespace engine
