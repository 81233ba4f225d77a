#pragma once
// The match that the player is in: it plays each half, has it reported, and hands it to whoever shows it.
//
//   auto game = TheGame::Begin(home, away);                 // when both sides are ready
//   game->reports = std::make_shared<LeagueReports>(key, opponent, deck);
//   const TheGame::Answer answer = co_await game->StartGame();   // for each half
//   if (!answer.success) ShowAndLetHimTryAgain(answer.message);
//
// A first half that couldn't be reported has never been played: the next press plays another. A second half stands, and
// the next press reports the same again. Where the tables leave halves to the server, it is asked for them instead.
#include "engine/core/callback.h"
#include "game/app/match/match_reports.h"
#include "game/match/match.h"
#include "game/match/remembered_side.h"

namespace game {

struct UserData;

class TheGame : public std::enable_shared_from_this<TheGame> {
 public:
  enum class MatchType {
    FriendlyMatch, RepresentationGame, RegulationRepresentationGame, CareerMatch, CareerRaidMatch, GuildMatch, ArenaMatch,
    PvpTournament, Pvp1Day
  };
  // `seed`: none, and nobody knows how it will go.
  static std::shared_ptr<TheGame> Begin(std::shared_ptr<Team> player_team, std::shared_ptr<Team> opposing_team,
                                        std::optional<uint32_t> seed = {});
  static const std::shared_ptr<TheGame>& Current() { return current_; }   // none: no match is on
  static void End();                                                      // its windows have been left

  std::shared_ptr<const UserData> club_before;   // the player's, as the match begins

  // ---- set by the host before the first half
  MatchType mMatchType = MatchType::FriendlyMatch;
  int mStadiumId = 0;
  std::string mMatchTitle;
  std::shared_ptr<MatchReports> reports;     // none: nobody hears of this match
  Match match;                               // with what it is about, and all that comes of it

  // ---- each ends once, with one answer
  struct Answer {
    bool success = false;
    bool isSave = false;      // it was about the second half
    std::string message;      // for the player; empty when he has been told, another half is under way, or the match is over
    bool is_gone = false;     // the server will never accept it: the match is over for the player
    bool is_late = false;     // because time was up
  };
  engine::Task<Answer> StartGame();
  engine::Task<Answer> GiveUp();   // by then he has been asked

  bool mIsStarting = false;
  bool is_played_here = true;                // both halves; otherwise their reports ask the server for them
  bool mResendOnly() const { return match.mIsSecondHalf && unsent_; }   // the next press only reports
  bool IsOver() const { return is_over_; }
  static bool IsClientSimulation();          // whether halves of this mode are played here

  // ---- its scenes
  int mPlayingChanceIndex = 0;               // of the present half's chances; 5 when all have been seen
  bool mIsReplayingCutScenes = false;
  std::array<int, static_cast<int>(FinishPattern::PlayerRole::Max)> mRoleObjects{};   // whom the result's scene shows: member ids
  // Whoever shows a half calls EndOfScenes afterwards. Without anybody, it is over as soon as it is known.
  static std::function<void(TheGame&)> show_half;
  // He may get ready while the server is still told of it, and hears when that half doesn't count after all.
  static inline std::function<void(TheGame&)> prepare_half;
  static inline std::function<void()> drop_half;
  void EndOfScenes();
  bool has_told_growth = false;              // the club has taken over what its footballers have learnt
  static inline StatsData stats;             // of the last match that was played to its end
  engine::Callback<void(TheGame&)> on_half_time, on_full_time;   // the line-up; the windows with the result

 private:
  TheGame(std::shared_ptr<Team> player_team, std::shared_ptr<Team> opposing_team, GameRandom random)
      : match(std::move(player_team), std::move(opposing_team), std::move(random)) {}
  engine::Task<ReportAnswer> TryHalf();
  void PlayHalf();
  void TakeHalfBack();
  bool TakePlayedHalf(const GameResultData& played);
  static inline std::shared_ptr<TheGame> current_;

  std::optional<HalfReport> unsent_;         // of a half that is played, but not accepted
  struct {
    RememberedSide home, away;
    GameResult result;
    int chances = 0;
  } before_;                                 // the present half
  RememberedPlaces played_by_;
  bool is_over_ = false;
};

// The request that tells of a half, or the one that asks the server to play it.
template <class Here, class AtServer, class... A> std::shared_ptr<Here> MakeReport(const A&... about) {
  if (TheGame::Current()->is_played_here) return std::make_shared<Here>(about...);
  return std::make_shared<AtServer>(about...);
}

}  // namespace game
