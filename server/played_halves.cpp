#include "server/played_halves.h"

#include "game/match/match.h"
#include "game/net/user_team.h"
#include "game/team/effects.h"
#include "proto/team.pb.h"
#include "server/command.h"
#include "server/decks.h"

namespace game::server {
namespace {

TeamData DeckOf(const NamedSide& side) {
  const auto number = [](int position) { return position >= 0 && position < TeamDefine::FIELD_PLAYER_NUM ? position + 1 : position; };
  TeamData deck = side.deck_on_pitch;
  deck.role_captain_num = number(side.captain), deck.role_kicker_pk_num = number(side.pk);
  deck.role_kicker_fk_short_num = number(side.short_fk), deck.role_kicker_fk_long_num = number(side.long_fk);
  deck.role_kicker_ck_left_num = number(side.left_ck), deck.role_kicker_ck_right_num = number(side.right_ck);
  return deck;
}

// ---- what the halves of a match are played with

struct KickOff {
  uint32_t seed = 0;
  team::UserTeamDummy ours, theirs;
};
KickOff ReadKickOff(const Call& call, std::string_view key) {
  Rows rows = call.db.Ask("SELECT seed, ours, theirs FROM matches WHERE transaction_key = ? AND user_id = ?", key, call.user);
  rows.Next();
  KickOff kick_off{static_cast<uint32_t>(rows.Int())};
  kick_off.ours.ParseFromString(rows.Text(1));
  kick_off.theirs.ParseFromString(rows.Text(2));
  return kick_off;
}
void Keep(Call& call, std::string_view key, const KickOff& kick_off) {
  const std::string ours = kick_off.ours.SerializeAsString(), theirs = kick_off.theirs.SerializeAsString();
  call.db.Run("UPDATE matches SET ours = ?, theirs = ? WHERE transaction_key = ? AND user_id = ?", Blob{ours}, Blob{theirs}, key, call.user);
}

// ---- playing

// Everybody in his place, as the phone numbers them: also where the bench has gaps.
void LineUpAgain(Team& side, const TeamData& deck) {
  std::vector<std::shared_ptr<Player>> all(side.mSubPlayers.begin(), side.mSubPlayers.end());
  all.insert(all.end(), side.mFieldPlayers.begin(), side.mFieldPlayers.end());
  all.push_back(side.mGoalKeeper);
  const auto take = [&]<class T>(std::shared_ptr<T>& place, const TeamData::Slot& who) {
    place = nullptr;
    for (auto& one : all)
      if (one && who && one->mOwnedFootballerInfo == *who) place = std::dynamic_pointer_cast<T>(std::exchange(one, nullptr));
  };
  auto slot = kDeckSlots.begin();
  for (auto& place : side.mFieldPlayers) take(place, deck.**slot++);
  take(side.mGoalKeeper, deck.**slot++);
  for (auto& place : side.mSubPlayers) take(place, deck.**slot++);
  Require(side.IsExistPlayerScript(), StatusCode::INVALID_TRANSACTION_PARAM, "no eleven of those who were there at kick-off");
  side.mFormationID = deck.formation_id;
  side.Place();
  side.SetupRole(deck);
}
void Play(Match& match, const TeamData& deck) {
  const auto half_time = match.mIsSecondHalf ? std::optional(match.GetHalfTime()) : std::nullopt;
  LineUpAgain(*match.mPlayerTeam, deck);
  ApplyPassiveSkill(*match.mPlayerTeam, match.mOpposingTeam.get(), half_time);
  match.mPlayerTeam->SetupAll();
  match.mOpposingTeam->SetupAll();
  match.PlayHalf();
}
// The same decks and seed give the same first half again.
Match PlayFrom(const KickOff& kick_off, const MakeSides& sides, const Lesson& lesson) {
  const Sides both = sides(kick_off.ours, kick_off.theirs);
  Match match(both.home, both.away, GameRandom(kick_off.seed));
  match.mWinExp = lesson.win, match.mDrawExp = lesson.draw, match.mLoseExp = lesson.lose;
  TeamData deck;
  CopyFrom(deck, kick_off.ours);
  Play(match, deck);
  return match;
}

// Whom other clubs have lent is nobody's business but theirs.
void LeaveOutLent(const Call& call, Told& told) {
  const auto is_lent = [&](const OwnedFootballerInfo& who) {
    return !call.db.Number("SELECT count(*) FROM footballers WHERE id = ? AND user_id = ?", who.userFootballerId, call.user);
  };
  auto leave_out = [&](std::string_view, MatchRequestData::Slot& who) { if (who && is_lent(*who)) who.reset(); };
  told.deck.EachField(leave_out);
  std::erase_if(told.experiences, [&](auto& gained) { return is_lent(gained.ownedFootballerInfo); });
}

}  // namespace

PlayedHalf PlayHalf(Call& call, const NamedSide& side, Half half, const MakeSides& sides, const Lesson& lesson,
                    const team::UserTeamDummy* theirs) {
  const std::string& key = side.transaction_key;
  const bool is_second = half == Half::Second;
  const TeamData deck = DeckOf(side);
  KickOff kick_off = ReadKickOff(call, key);
  if (is_second) {
    Require(kick_off.ours.formation_id(), StatusCode::INVALID_TRANSACTION_STATE, "the first half wasn't played here");
    Require(std::ranges::count(ReadFormations(call), deck.formation_id), StatusCode::INVALID_TRANSACTION_PARAM, "an unknown formation");
  } else {
    team::UserTeam named;
    CopyFrom(named, deck, 0);
    kick_off.ours = WithFootballers(call, named, side.use_friend_ids);
    if (theirs) kick_off.theirs = *theirs;
  }
  const MatchFigures before = FirstHalfOf(call, key);
  PlayedHalf played{side};
  call.db.Aside([&] {
    Match match = PlayFrom(kick_off, sides, lesson);
    if (is_second) {
      const GameResult& result = match.mGameResult;
      Require(result.playerTeamScore == before.user_score && result.opposingTeamScore == before.opponent_score,
              StatusCode::INVALID_TRANSACTION_STATE, "the tables have changed since kick-off");
      match.mIsSecondHalf = true;
      Play(match, deck);
      played.told.experiences = match.mExperiences;
    }
    static_cast<MatchFigures&>(played.told) = match.MakeReport(key);
    played.result = match.mGameResult.GetGameResultData();
  });
  LeaveOutLent(call, played.told);
  if (!is_second) Keep(call, key, kick_off);
  return played;
}

}  // namespace game::server
