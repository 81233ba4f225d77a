#pragma once
// What a footballer can do, beside him while it counts: up to three abilities on a board that rises slowly, and a line to
// his chest.
//
//   auto* board = engine::Create<ShowingParameter>("Match/AbilityBoard", &canvas);
//   board->Fill("Okavale", {{"Finishing", 91}, {"Kick power", 88}});
//   if (boards.Add(*board, true)) board->mPlayer = &footballer;
//   boards.Arrange(places);                                   // now it is seen
#include <array>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Camera;
class Text;
}  // namespace engine

namespace game {

class BoardPlaces;

class ShowingParameter : public engine::Component {
 public:
  static constexpr size_t kRows = 3;
  struct Ability {
    std::string name, value;
    bool operator==(const Ability&) const = default;
  };
  void Fill(const std::string& name, const std::vector<Ability>& abilities);   // what is beyond three is left out
  void StandAt(engine::Vec2 place);           // with its lower left corner
  void GlideTo(engine::Vec2 place);
  engine::Rect Place() const;                 // where it stands, or will in a moment
  void GiveWay(bool on);                      // it isn't seen meanwhile
  bool ShowsTheSameAs(const ShowingParameter& other) const;                    // of the same footballer
  double ElapsedTime() const { return m_time; }
  void StartAnew() { m_time = 0; }
  engine::Ref<engine::GameObject> mPlayer;    // the footballer; the line follows him
  bool has_line = true;
  bool IsPlayerTeam = false;

  double eActiveTime = 1.4;                   // seconds
  float eSpeed = 20;                          // canvas units a second, upwards
  engine::Ref<engine::Text> ePlayerName;
  std::vector<engine::Ref<engine::Text>> eParamType, eParam;
  std::vector<engine::Ref<engine::GameObject>> ePanelBase;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  std::vector<Ability> abilities_;
  double m_time = 0;
  engine::Vec2 way_left_;
  bool gives_way_ = false;
};

// The boards of one scene. Each side shows one at a time.
class AbilityBoards {
 public:
  static constexpr double PARAMETER_BOARD_MAX_AGE = 0.6;
  size_t eParamBoardValidCount = 1;
  bool Add(ShowingParameter& board, bool is_player_team);   // false: it has gone, since the same stands there already
  void RemoveOld();                                         // when the camera cuts
  // Each where it is in nobody's way; one that has been read goes before lines cross. After a cut all jump there, else
  // only those that are new.
  void Arrange(const BoardPlaces& places, bool is_cut);
  bool AreShown() const { return !Shown().empty(); }

 private:
  using Side = std::vector<engine::Ref<ShowingParameter>>;
  std::vector<ShowingParameter*> Shown() const;
  std::array<Side, 2> sides_;                               // the player's, then the other; the newest last
};

// A straight line over the picture, from the pivot of its own image to somebody's chest.
struct ChestLine {
  static engine::GameObject* ChestOf(const engine::GameObject& footballer);   // none before his body is built
  // Also puts something on its end, if there is one. Whoever is out of the picture or behind the camera gets no line.
  static void Draw(engine::GameObject& line, const engine::Camera& camera, const engine::GameObject& chest, float longest, engine::GameObject* end);
};

// Such a line for a board.
class ParamLineRenderer : public engine::Component {
 public:
  engine::Ref<ShowingParameter> eShowingParam;
  float eLineLengthMax = 1600;                              // canvas units
  engine::Ref<engine::GameObject> end;                      // stands on the chest; or none
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Ref<engine::GameObject> targetTrans;
  engine::Ref<engine::Camera> m_SceneCamera;
};

}  // namespace game
