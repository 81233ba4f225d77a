#pragma once
// A touring club that is in town: its star, how long it stays, and what there is to win. Career sends each one home as
// soon as it hears of it; developers meet it by the mark "debug_raid" in preferences.json, on the way into career.
#include "engine/core/component.h"
#include "game/models/career.h"

namespace engine { class Text; }

namespace game {

class AwardIcon;
class Portrait;
class RemainingTime;
struct CareerRaidsData;

class CareerRaidScene : public engine::Component {
 public:
  void OnButtonClickGetReady();
  void OnButtonClickStarters();
  void OnButtonClickGiveUp();
  void OnButtonClickRaidStatus();   // all its prizes

  engine::Ref<engine::Text> eRightTitle, eRaidLevelText, eCostText, eMissionText, eMissionItem;
  engine::Ref<engine::GameObject> eRaidPlayerIcon;
  engine::Ref<Portrait> eRaidModel;
  engine::Ref<RemainingTime> e_RemainTime;
  engine::Ref<AwardIcon> next_prize;
  std::vector<engine::Ref<AwardIcon>> ePrizeIcon;
  void Describe(engine::Fields& fields) override;

  struct NextPrize {                // none: all are won
    std::string condition;
    AwardItem award;
  };
  static std::optional<NextPrize> FindNextPrize(const CareerRaidsData& club, const UserCareerRaidResult& record);

 private:
  void OnEnable() override;
  struct TimeLeft { double of_stay = 0, of_tour = 0; };   // seconds
  static TimeLeft LookAtClock();
  engine::Step<> Meet();            // asks who is in town
  engine::Step<> GetReady();
  engine::Step<> GiveUp();
  engine::Step<> Leave(std::string why);
  void Show(const CareerRaidsData& club, const UserCareerRaidResult& record);
  void ShowStar(const CareerRaidsData& club);
  void Do(engine::Step<> work) { if (!work_.running()) work_ = std::move(work); }
  engine::Step<> work_;
};

}  // namespace game
