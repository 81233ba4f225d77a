#pragma once
// What a training's game tells over its picture: the score, counted up, the balls that are left, hits in a row and a clock.
#include <optional>

#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class Graphic; class Image; class Text; }

namespace game::MiniGame {

// Fills up to a share, and shows which marks it has passed.
class Gauge : public engine::Component {
 public:
  struct DialImage {
    float eDial = 0;                            // the share at which its level is reached
    std::string eTexName;                       // how the full part looks from there on; none: as before
    engine::Ref<engine::GameObject> eDialImage;
    FIELDS(eDial, eTexName, eDialImage)
  };
  void SetRate(float share);                    // rises by one level at most
  void Reset();
  int GetLevel() const { return m_level; }
  engine::Ref<engine::Image> eFillImage;
  std::vector<DialImage> eDials;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void ApplySprite();
  int m_level = 0;
};

// A number that runs to its new value.
class Point : public engine::Component {
 public:
  void Init(int point);                         // at once
  void AddPoint(int add);
  void Reset() { Init(0); }
  int mPoint() const { return m_point; }        // the new value, also while it is counted
  bool AnimEnd() const { return m_showPoint == m_point; }
  float eTime = 0.5f;
  std::string eFormat;                          // a text with a place for the number; none: the number alone
  engine::Ref<engine::Text> ePointText;
  int eFullScore = 1000;                        // fills the gauge, if there is one
  engine::Ref<Gauge> eGauge;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { Show(m_point); }
  void Show(int point);
  int m_point = 0, m_showPoint = 0;
};

// Hits in a row, from the second on.
class Combo : public engine::Component {
 public:
  void Set(int count);
  void Add(int more) { Set(m_count + more); }
  int GetCount() const { return m_count; }
  engine::Ref<engine::Text> number;
  engine::Ref<engine::GameObject> panel;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { Set(m_count); }
  int m_count = 0;
};

// As many tries as it has icons, or fewer.
class Life : public engine::Component {
 public:
  void SetLife(int last);                       // there is one more than this; 0 or too many: all
  void Add(int delta);
  bool IsOver() const { return m_life < 0; }
  bool IsLastLife() const { return m_life == 0; }
  std::vector<engine::Ref<engine::GameObject>> eLifeIcons, frames;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { SetLife(0); }
  int m_life = 0;                               // the number of the last icon that is shown
};

class Timer : public engine::Component {
 public:
  void Set(float seconds);
  void StartTimer() { is_running_ = true; }
  void StopTimer() { is_running_ = false; }
  void Reset();
  bool IsUp() const { return remaining_ <= 0; }
  float eWarningTime = 10;
  engine::Ref<engine::Text> seconds, fraction;
  engine::Ref<engine::Graphic> icon;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Show();
  bool is_running_ = false;
  float remaining_ = 0, start_ = 0;
};

class Header : public engine::Component {
 public:
  // With seconds the clock ends the game, without them the last life does.
  void Setup(int total, std::optional<float> seconds = {});
  void Reset();                                 // the total stays
  void AddScore(int points);
  int GetScore() const;
  int GetTotal() const;
  void ShowGetPoint(int points);
  void HideGetPoint();
  bool IsGameOver() const;
  engine::Ref<Point> score, total;
  engine::Ref<engine::Text> get_point;
  engine::Ref<Life> life;
  engine::Ref<Timer> timer;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game::MiniGame
