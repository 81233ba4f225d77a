#pragma once
// Career as the client knows it: what is open, which league the club plays in, how it stands there, and who comes next.
// There is one, from its first use until the club logs out. career_road.h fills it; screens read it.
//
//   auto& career = CareerDataManager::Instance();
//   if (career.mNextMatchUser) Show(career.mNextMatchUser->club_name, career.m_opponentCareerLeagueResults);
//
// The next opponent, once the match screen opens: his club is mOpponentData->user, his side comes about by
//
//   teams.m_NpcParamCorrectionSeed = career.m_NpcParamCorrectionSeed;
//   career.mOpponentType == OpponentType::NpcTeam
//       ? teams.InstantiateNPCTeam(career.mNpcOpponent, career.GetNpcClubStatus(), career.mNpcOpponent->formation_id)
//       : teams.InstantiateOpposingTeam(career.mOpponentData, career.mOpponentType);
//
// and his match is reported under mTransactionKey, for the league GetLeagueId().
#include <array>
#include <memory>

#include "game/app/career/career_records.h"
#include "game/app/career/career_tables.h"
#include "game/models/other_user.h"
#include "game/team/team.h"

namespace game {

struct CareerOverview;
struct LeagueRival;
struct LeagueStanding;
struct LeagueState;
struct MessageGetAreaStats;
struct MessageGetCareerRaidMatchOpponent;
struct OpponentData;
struct TeamData;

class SaveLeagueMatchApiRequester;

class CareerDataManager : public CareerRecords {
 public:
  enum Type { INVALID, NORMAL, EVENT, MAX };   // the world tour, and special areas
  static constexpr int MY_RANKING_NO = 0;      // the club's own row of the table
  static constexpr char CLEAR_CHAR_FLG = '1';

  static CareerDataManager& Instance();
  static void Forget();

  // ---- What the player has chosen, by Type
  int mSelectTypeNo = INVALID;
  std::array<int, MAX> mSelectAreaNo{}, mSelectLeagueNo{};
  AreaParam mSelectLeague;
  void ParamLoad();                            // as the save remembers it
  int GetAreaId() const { return mSelectAreaNo[mSelectTypeNo]; }
  MasterRow<CareerAreasData> GetSelectArea() const;             // none: it has closed
  std::string GetAreaName() const, GetLeagueName() const;       // empty without one

  // ---- What is open
  CareerStatusResponse mCareerStatusResponse;
  AreaStatusResponse mAreaStatusResponse;
  std::vector<PanelData> mDifficultyDataList;
  void SetCareerStatusResonse(const CareerOverview& reply, std::optional<UserCareerRaidResult> challengeRaid);
  void SetAreaStatus(const MessageGetAreaStats& reply);
  const PanelData* GetResponseLeagueData(int id) const;
  const PanelData* GetSelectLeagueData(bool isIgnoreCurrentLeagueId = false) const;
  int StarsOfArea(int area_id) const;
  bool IsAddArea() const;                      // one of the chosen kind has just opened
  void SetIsPlayStatus();                      // the save remembers when the area was played

  // The league that the club has entered, of each kind; none: nobody knows, or there is none.
  std::optional<int> EntriedNormalLeagueId, EntriedEventLeagueId;
  std::optional<int> EntriedAreaId(Type type) const;
  std::optional<int> EntriedLeagueId(Type type) const;
  void setEntriedLeague(std::optional<int> league_id, Type type);
  void clearEntriedLeague(Type type);          // and its area

  // ---- The league that is being played
  int m_nowPlayingLeagueId = 0, m_leaguePoint = 0, m_userMatchPoint = 0;
  std::optional<UserCareerLeagueResult> mUserCareerLeagueResult, m_opponentCareerLeagueResults;
  std::vector<LeagueRanking> mLeagueRanking;
  std::optional<OtherUser> mNextMatchUser;     // none: all matches are over
  int GetLeagueId() const { return m_nowPlayingLeagueId; }
  void PlayIn(AreaParam league);               // from now on; the save remembers its kind
  Type Choose(int league_id);                  // what screens tell of; its kind
  void SetLeagueState(const LeagueState& reply);
  void SetLeagueRanking(std::vector<LeagueRanking> rows);

  int PlayedGames() const;
  bool IsCareerLeagueOfficalGame() const;      // the next match counts for the table
  bool IsPrevCareerLeagueOfficalGame() const;  // so did the last one
  int GetCareerLeagueOfficalGameNum() const;   // the next match's number, from 1
  int GetCareerLeagueOfficalGameNumMax() const;
  const LeagueRanking* GetMyRankingData() const;
  int GetMyRanking() const;                    // 0: no place yet
  int GetMyPoint() const, GetMyGoalDiff() const, GetMyWin() const, GetMyLose() const, GetMyDraw() const;

  bool IsExistLeagueLimitTime() const;
  bool GetLeagueLimitTime(double& remaining, int areaId = 0) const;   // false: no limit. 0: the chosen area

  // ---- After a match
  std::vector<ResultCareerAward> mResultLeagueAwards, mResultAreaAwards;   // what its new stars have brought
  std::vector<AwardItem> mDropAwardItemList() const;   // what may be found in the league, in the order of its drops
  void SetSaveCareerMatchResponse(const SaveLeagueMatchApiRequester& reply);
  bool m_isPromoted = false, mIsGiveUp = false;
  int m_getRankUpAward = 0;

  // What career's screen begins with; it clears them.
  bool mIsLeagueResult = false;                // with new stars, or the end of the league: before anything else
  bool mIsLeagueClear = false;                 // at the leagues of the chosen area
  bool mIsEventLeagueTimeUp = false;           // anew: a special area has closed
  bool mIsResultRanking = false;               // with the final table
  bool mIsSituation = false;                   // where he left it to make his line-up, if he comes back from that

  // ---- The next opponent
  std::shared_ptr<OpponentData> mOpponentData;
  OpponentType mOpponentType = OpponentType::NpcTeam;
  MasterRow<NpcClubData> mNpcOpponent;         // none: another player's club
  int mEmblemNo() const;
  std::string mTransactionKey;
  int m_NpcParamCorrectionSeed = 0;
  void SetOpponentData(LeagueRival opponent, const std::string& transactionKey, int npcSeed);
  void SetOpponentCareerMatchInfo(const LeagueStanding& standing);
  void SetRaidOpponent(const MessageGetCareerRaidMatchOpponent& reply);
  OfficialGameNpcClubId GetNpcClubStatus() const;   // how the league wants him to be, or how strong a touring club is
  static OwnedFootballers SetNpcFootballerData(const TeamData& team, int userId);   // the eleven of a club of the tables

  // ---- Touring clubs
  int GetLeagueRaidId() const;                 // 1 when none is in town
  int GetCareerRaidLevel() const;
  std::string GetCareerRaidEndAt() const;
  bool GetRaidLimitTime(double& remaining) const;
  bool IsRaidDropItem(int no) const;

  static int GetClearParam(std::string_view evaluations);      // "011" is 3
  static bool IsNoFlag(std::string_view value, int no);        // counted from the left

 private:
  void OpenAreas(Type type, const std::vector<std::shared_ptr<UserCareerArea>>& areas);
  void Announce(PanelData& area, Type type);
  std::vector<PanelData>& OpenAreasOf(Type type);
  std::optional<OfficialGameNpcClubId> touring_club_;   // while it is the opponent
  static std::unique_ptr<CareerDataManager> m_instance;
};

}  // namespace game
