#pragma once
// After a training: the score, and what its footballer has learnt, counted up while one looks on. A touch anywhere jumps to
// the end; then there is an OK.
//
//   auto* result = engine::Create<TrainingResultUi>("Training/Result", parent);
//   result->Initialize(before, after, score);
//   result->e_okButton->click.Add(this, [this] { Leave(); });
#include <memory>

#include "engine/core/component.h"

namespace engine { class Button; class Text; }

namespace game {

class ExGauge;
class FootballerCard;
struct OwnedFootballerData;

class TrainingResultView : public engine::Component {
 public:
  void SetScoreText(int score);        // below 0: it was none with a score
  void SetExpText(int64_t experience);
  void SetLevelText(int before, int now);
  engine::Ref<engine::Text> score, experience, level_before, level;
  engine::Ref<engine::GameObject> score_row, risen;
  void Describe(engine::Fields& fields) override;
};

class TrainingPlayerProfile : public engine::Component {
 public:
  void Setup(const OwnedFootballerData& footballer);
  void SetLevelText(int level, int highest);
  void SetExpProgress(int64_t learnt, int64_t needed);   // towards the next level; 0 of 0: there is none
  engine::Ref<FootballerCard> card;    // a large one tells flag and name itself: then those two stay empty
  engine::Ref<engine::GameObject> e_nationalIcon;
  engine::Ref<engine::Text> e_playerNameText, foot, e_currentLevelText, e_expValueText;
  engine::Ref<ExGauge> e_progressImage;
  void Describe(engine::Fields& fields) override;
};

class TrainingResultUi : public engine::Component {
 public:
  using Footballer = std::shared_ptr<const OwnedFootballerData>;
  void Initialize(Footballer before, Footballer after, int score);
  static int64_t GetIncrementExp(const OwnedFootballerData& before, const OwnedFootballerData& after);

  float e_countUpTimeSec = 10;         // it is counted in the root of this, faster and faster
  engine::Ref<TrainingResultView> m_resultView;
  engine::Ref<TrainingPlayerProfile> e_playerProfile;
  engine::Ref<engine::Button> e_okButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Learn(int64_t experience);
  void ShowEnd();
  Footballer m_prevFootballerData, m_currentFootballerData;   // the second only while it counts
  int64_t m_incrementExp = 0, shown_ = 0, learnt_ = 0;        // learnt: within the level
  int level_ = 0;
  double seconds_ = 0;
};

}  // namespace game
