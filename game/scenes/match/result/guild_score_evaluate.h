#pragma once
// How the points of a guild cup's match were earned: a line for each reason, one after the other, and their sum. A tap shows
// the rest at once; then it closes.
//
//   MatchSceneData::mGuildCupResultGetPoint = *reply->mResultGetPoint;   // its reports do that
//   co_await GuildScoreEvaluate::Tell();
#include <string>
#include <vector>

#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

struct ResultGetPoint;

class GuildScoreEvaluateLine : public engine::Component {
 public:
  void Show(const std::string& title, const std::string& result, int points);
  std::vector<engine::Ref<engine::Text>> eText;   // those three
  void Describe(engine::Fields& fields) override;
};

class GuildScoreEvaluate : public engine::Component {
 public:
  enum class ROW {
    PARTICIPANT, RESULT, SCORE, GOAL_DIFFERENCE, POSSESSION, WIN_STREAK, SCORE_CONTINUE, SCORELESS, LOSE_STREAK_ESCAPE,
    LEVEL_DIFFERENCE, TOTAL, NUM
  };
  static engine::Task<> Tell();                    // ends once it is closed
  // Made from its template, below `parent` when one is given; there is one at a time.
  static GuildScoreEvaluate& CreateInstance(engine::GameObject* parent = nullptr);
  static GuildScoreEvaluate& Instance() { return CreateInstance(); }
  static bool IsInstance() { return static_cast<bool>(m_instance); }

  bool IsAllShowEvaluate() const { return m_visible_no == static_cast<int>(ROW::NUM); }
  void OnClick();                                  // shows the rest
  void OnClickOk();                                // the same, or closes it

  static std::string ResultOf(ROW row, const ResultGetPoint& steps);
  static int PointsOf(ROW row, const ResultGetPoint& steps);

  std::vector<engine::Ref<GuildScoreEvaluateLine>> eEvaluateLine;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  engine::Step<> ShowLines();
  void ShowLine(int row);
  static inline engine::Ref<GuildScoreEvaluate> m_instance;
  int m_visible_no = 0;                            // the next line to show
  engine::Step<> lines_;
};

}  // namespace game
