#pragma once
// Where a board stands: near its footballer, over nobody, and so that its line crosses no other, nor a face.
//
//   BoardPlaces places(camera, canvas, footballers, ball);   // the picture as it is now
//   places.Compare(before);                                  // and a frame earlier: who moves where
//   places.Place(*board, others);                            // at once
//   places.Improve(*board, others);                          // only when it is in the way by now: it glides
//   places.Hides(*board);                                    // what must be seen: it should wait
//   places.PointsAcrossFace(*board) || places.IsCovered(*board);   // then it needs no line
#include <vector>

#include "engine/core/object.h"

namespace engine { class Camera; }

namespace game {

class ShowingParameter;

class BoardPlaces {
 public:
  using People = std::vector<const engine::GameObject*>;
  // `boards`: on which they stand. `ball`: or none.
  BoardPlaces(const engine::Camera& camera, const engine::GameObject& boards, const People& footballers, const engine::GameObject* ball);
  void Compare(const BoardPlaces& before);
  using Boards = std::vector<ShowingParameter*>;
  void Place(ShowingParameter& board, const Boards& others) const;
  bool DoLinesCross(const ShowingParameter& one, const ShowingParameter& other) const;
  bool Improve(ShowingParameter& board, const Boards& others) const;   // it is on its way
  bool Hides(const ShowingParameter& board) const;                     // its own footballer's head, or the ball
  bool PointsAcrossFace(const ShowingParameter& board) const;          // of somebody else, on the way to its own
  bool IsCovered(const ShowingParameter& board) const;                 // its footballer, by what is always there

 private:
  using Vec2 = engine::Vec2;
  struct Seen {                                  // in canvas units
    const engine::GameObject* who;
    engine::Rect box, head;                      // the ball is all head
    Vec2 chest;                                  // which the line shows
    Vec2 drift;                                  // a second
    float weight;
    Vec2 ChestIn(double seconds) const;
    engine::Rect In(double seconds, const engine::Rect& part) const;
  };
  static bool MustShow(const Seen& seen, const ShowingParameter& beside);
  struct Line {
    Vec2 from, to;
  };
  void AddFootballer(const engine::GameObject& who);
  void AddBall(const engine::GameObject& ball);
  engine::Rect Around(const engine::Vec3& place, float radius) const;   // empty: behind the camera
  const Seen* Find(const engine::GameObject* who) const;
  Line LineOf(const ShowingParameter& board, const engine::Rect& stands, double seconds) const;
  float Harm(const ShowingParameter& board, const engine::Rect& stands, const Boards& others) const;
  // And its harm. A way there that is long counts as some, too.
  std::pair<Vec2, float> FindBest(const ShowingParameter& board, const Boards& others, bool by_gliding) const;

  std::vector<Seen> seen_;
  std::vector<engine::Rect> taken_;              // by what is always there
  const engine::Camera* camera_;
  float scale_ = 1;
  engine::Rect usable_;                          // of the picture: no notch covers it
  double at_ = 0;
};

}  // namespace game
