#pragma once
// Plays a cut scene of content/scenes without a match, as it would be seen in one.
//
//   Rehearsal scene("CtoC_Through", {.result = FinishPattern::Result::ShotSaved, .foot = 0, .mirrored = true});
//   scene.PlayTo(4.8);
//   scene.player.Save("/tmp/shot.png");
#include <map>
#include <string>
#include <vector>

#include "engine/testing/player.h"
#include "game/stage/cut_scene.h"

namespace game {

class Rehearsal {
 public:
  struct Way {
    FinishPattern::Result result = FinishPattern::Result::Goaled;
    FinishPattern::ShotType shot = FinishPattern::ShotType::Kick;
    int foot = 1;                  // of everybody: 0 left, 1 right, 2 both
    bool second_half = false, mirrored = false;
    bool skill = false;            // one that changes what happens, where the scene has such a place
    std::string ToText() const;
  };
  Rehearsal(const std::string& scene, const Way& way, engine::Screen::Mode mode = engine::Screen::Mode::None);
  ~Rehearsal();
  void PlayTo(double seconds);     // from the first picture on, or to the scene's end
  bool ended() const { return ended_; }
  double seconds() const { return seconds_; }

  // Feet, heads and gloves that should meet the ball, and by how many metres they miss it.
  struct Touch {
    double at;
    std::string who, motion;
    float miss;
    bool is_seen;                  // the ball is in the picture, and nothing is written over it
  };
  std::vector<Touch> Touches() const;
  double SecondsOfGoal() const;             // for which the ball is seen from the line on, before the camera cuts
  const std::string& WhatBoardsHid() const { return hidden_; }   // of what a board must leave free; empty: nothing
  std::string WhoWentThroughSomebody() const;   // with his body; empty: nobody

  engine::Player player;
  CutScene* director = nullptr;

 private:
  struct Moment {
    double at;
    std::string who, motion;
    engine::Vec3 place;
  };
  void Dress();
  void Listen();
  void Frame();
  void LookForBall();
  void LookForGhosts();
  void LookAtBoards();
  const engine::Camera* Camera() const;
  struct Seen {
    const PlayerBody* who;
    engine::Vec3 place;
  };
  struct Limb {                      // between two joints, and how thick somebody is there
    const engine::GameObject *from, *to;
    float thick;
  };
  static std::vector<Limb> LimbsOf(const PlayerBody& footballer);
  static bool AreInOnePlace(const std::vector<Limb>& one, const std::vector<Limb>& other);
  std::vector<PlayerBody*> footballers_;
  std::map<const PlayerBody*, std::vector<Limb>> limbs_;
  std::vector<Seen> there_;          // now
  std::vector<Moment> moments_, news_;
  std::vector<engine::Vec3> ball_;   // after each frame
  std::vector<bool> ball_seen_, ball_free_;   // in the picture; and neither somebody nor something is before it
  std::vector<engine::Vec3> eye_;
  std::string hidden_;
  double hidden_for_ = 0;
  std::map<std::string, double> ghosts_;
  double start_ = 0, seconds_ = 0;
  bool ended_ = false;
};

// What each scene can show.
struct SceneWays {
  std::string scene;
  std::vector<Rehearsal::Way> ways;   // every result with every shot type, for the right foot; and one with a skill
  bool has_feet = false;              // something in it depends on the foot
};
std::vector<SceneWays> AllSceneWays();

}  // namespace game
