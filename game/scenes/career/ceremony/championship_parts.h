#pragma once
// What is seen of a trophy ceremony. First the side stands in the stadium with its medals, and whoever has won lifts the
// trophy; then it celebrates beside a board with its name. ChampionshipController leads through both.
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class Animator; }

namespace game {

class AdvertisePlayerSetting;

// A side with medals in a stadium.
class ChampionshipPart : public engine::Component {
 public:
  struct Honours {
    int place = 1;                     // only the first has a trophy, and confetti
    std::vector<int> slots;            // who stands where: 0 is the goalkeeper, then the field slots
    int stadium_id = 1;                // set to the one that stands
    std::string cup_name;
    bool is_guild = false;             // they wear its kit
  };
  virtual void InitChamp(Honours& honours);
  bool IsOver() const { return m_time >= eTotalTime; }

  std::vector<engine::Ref<AdvertisePlayerSetting>> ePlayers;
  std::vector<engine::Ref<engine::GameObject>> eMedal;   // one for each of them
  float eTotalTime = 10;                                 // seconds
  void Describe(engine::Fields& fields) override;

 protected:
  void OnEnable() override { m_time = 0; }
  void OnFrame() override;
  float m_time = 0;

 private:
  void Place(int number, int slot, const Honours& honours);
};

class Championship_00_Scene : public ChampionshipPart {
 public:
  void InitChamp(Honours& honours) override;
  engine::Ref<engine::GameObject> eTrophy;               // goes into the first footballer's hand
  void Describe(engine::Fields& fields) override;
};

class Championship_01_Scene : public ChampionshipPart {
 public:
  void InitChamp(Honours& honours) override;
  std::vector<engine::Ref<engine::GameObject>> eConfetti;
  engine::Ref<engine::GameObject> eBoardObj, eCupNameObj, eClubNameObj, eEmblemObj;
  engine::Ref<engine::Animator> eBoardAnim;
  float eBoardInTime = 1;                                // seconds until the board comes
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game
