#pragma once
// The three stars of a league, or of an area. Earlier ones are there at once; new ones drop in, each with its sound, and light
// what they were won for. OK comes last, or with the first touch.
#include <array>

#include "engine/core/step.h"

namespace engine { class Animator; class Text; }

namespace game {

class LeagueResultWait : public engine::Component {
 public:
  static constexpr int STAR_NUM = 3, COMPLETE_CLEAR_NUM = 7;   // the second: all of them, as bits
  struct Stars {
    std::string title;
    std::array<std::string, STAR_NUM> conditions;
    int before = 0, won = 0;                                   // bits: the first star is 1
  };
  engine::Step<> Show(Stars stars);                            // until OK is pressed

  // What the animation calls, with the star's number from 0.
  void OnStarSoundPlay(int no), OnStarParticleLPlay(int no), OnStarAnimeStart(int no);
  void OnButtonClick() { is_pressed_ = true; }

  engine::Ref<engine::Text> eTextTitle;
  std::vector<engine::Ref<engine::Text>> eCheckText;
  std::vector<engine::Ref<engine::GameObject>> eLeagueBaseCheckObject;       // ticks
  std::vector<engine::Ref<engine::GameObject>> eLeagueBaseCheckStarObject;   // stars that are there
  std::vector<engine::Ref<engine::GameObject>> eLeagueStarCheckObject;       // those that drop in
  std::vector<engine::Ref<engine::GameObject>> eParticleL;                   // sparks, where those land
  engine::Ref<engine::Animator> eLeagueStarAnim;
  engine::Ref<engine::GameObject> eButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  engine::Step<> Play(std::string state);
  void Light(int no, bool is_won);
  bool IsNew(int no) const { return stars_.won & ~stars_.before & 1 << no; }
  Stars stars_;
  bool is_pressed_ = false, is_hurried_ = false;
};

}  // namespace game
