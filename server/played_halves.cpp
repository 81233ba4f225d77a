#include "server/played_halves.h"

#include "game/match/match.h"
#include "game/net/user_team.h"
#include "game/team/effects.h"
#include "proto/team.pb.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/rewards.h"

namespace game::server {
namespace {

TeamData DeckOf(const NamedSide& side) {
  const auto number = [](int position) { return position >= 0 && position < TeamDefine::FIELD_PLAYER_NUM ? position + 1 : position; };
  TeamData deck{.formation_id = side.deck_on_pitch.formation_id};
  for (auto place : kDeckSlots) deck.*place = side.deck_on_pitch.*place;
  deck.role_captain_num = number(side.captain), deck.role_kicker_pk_num = number(side.pk);
  deck.role_kicker_fk_short_num = number(side.short_fk), deck.role_kicker_fk_long_num = number(side.long_fk);
  deck.role_kicker_ck_left_num = number(side.left_ck), deck.role_kicker_ck_right_num = number(side.right_ck);
  return deck;
}

// ---- what the halves of a match are played with

struct KickOff {
  uint32_t seed = 0;
  bool is_first_match = false;   // of the club's life: each of its attacks succeeds, as on the phone
  team::UserTeamDummy deck;
  TeamData Places() const {
    TeamData places;
    CopyFrom(places, deck);
    return places;
  }
};
bool IsNewcomer(const Call& call) {
  const int64_t step = call.db.Number("SELECT v260_tutorial_status FROM users WHERE id = ?", call.user);
  return step >= StepId(call, "V260_TUTORIAL_STATUS_SAVE_USER_TEAM") && step < StepId(call, "V260_TUTORIAL_STATUS_MATCH_END");
}
KickOff ReadKickOff(const Call& call, std::string_view key) {
  Rows rows = call.db.Ask("SELECT seed, ours FROM matches WHERE transaction_key = ? AND user_id = ?", key, call.user);
  rows.Next();
  KickOff kick_off{static_cast<uint32_t>(rows.Int()), IsNewcomer(call)};
  kick_off.deck.ParseFromString(rows.Text(1));
  return kick_off;
}
void Keep(Call& call, std::string_view key, const KickOff& kick_off) {
  const std::string deck = kick_off.deck.SerializeAsString();
  call.db.Run("UPDATE matches SET ours = ? WHERE transaction_key = ? AND user_id = ?", Blob{deck}, key, call.user);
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
void Play(Match& match, const TeamData& deck, int field_effects) {
  const auto half_time = match.mIsSecondHalf ? std::optional(match.GetHalfTime()) : std::nullopt;
  LineUpAgain(*match.mPlayerTeam, deck);
  ApplyFieldEffectToPlayers(*match.mPlayerTeam, field_effects);   // some are for formations
  ApplyPassiveSkill(*match.mPlayerTeam, match.mOpposingTeam.get(), half_time);
  match.mPlayerTeam->SetupAll();
  match.mOpposingTeam->SetupAll();
  match.PlayHalf();
}
// The same decks and seed give the same first half again.
Match PlayFrom(const KickOff& kick_off, const Sides& both, const Lesson& lesson) {
  Match match(both.home, both.away, GameRandom(kick_off.seed));
  match.mWinExp = lesson.win, match.mDrawExp = lesson.draw, match.mLoseExp = lesson.lose;
  match.mIsTutorialMatch = kick_off.is_first_match;
  Play(match, kick_off.Places(), both.field_effects);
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

// None before the first half. Refuses whoever asks for that again with another side.
std::optional<KickOff> FindKickOff(Call& call, const Fixture& match, std::string_view key, const TeamData& deck) {
  if (!HasFirstHalf(call, match.contest, key)) return {};
  KickOff kick_off = ReadKickOff(call, key);
  const TeamData played = kick_off.Places();
  Require(TeamData::Equals(&played, &deck), StatusCode::INVALID_TRANSACTION_STATE, "another side has played the first half");
  return kick_off;
}
KickOff BeginWith(Call& call, const Fixture& match, const NamedSide& side, const TeamData& deck) {
  if (auto known = FindKickOff(call, match, side.transaction_key, deck)) return *std::move(known);
  KickOff kick_off = ReadKickOff(call, side.transaction_key);
  team::UserTeam named;
  CopyFrom(named, deck, 0);
  kick_off.deck = WithFootballers(call, named, side.use_friend_ids);
  return kick_off;
}
KickOff GoOnWith(Call& call, const NamedSide& side, const TeamData& deck) {
  KickOff kick_off = ReadKickOff(call, side.transaction_key);
  Require(kick_off.deck.formation_id(), StatusCode::INVALID_TRANSACTION_STATE, "the first half wasn't played here");
  Require(std::ranges::count(ReadFormations(call), deck.formation_id), StatusCode::INVALID_TRANSACTION_PARAM, "an unknown formation");
  return kick_off;
}

// As they would be read again.
std::string TextOf(const MatchFigures& figures) {
  MatchFigures read;
  engine::FromJson(engine::ToJson(figures), read);
  return engine::ToJson(read);
}

}  // namespace

PlayedHalf PlayHalf(Call& call, const Fixture& fixture, const NamedSide& side, Half half, const MakeSides& sides, const Lesson& lesson) {
  const std::string& key = side.transaction_key;
  const TeamData deck = DeckOf(side);
  const KickOff kick_off = half == Half::First ? BeginWith(call, fixture, side, deck) : GoOnWith(call, side, deck);
  const MatchFigures first_half = FirstHalfOf(call, key);
  PlayedHalf played{side};
  played.told.is_played_here = true;
  call.Aside([&] {
    const Sides both = MakeBoth([&] { return sides(kick_off.deck); });
    Match match = PlayFrom(kick_off, both, lesson);
    if (half == Half::Second) {
      Require(TextOf(match.MakeReport(key)) == TextOf(first_half), StatusCode::INVALID_TRANSACTION_STATE, "the tables have changed since kick-off");
      match.mIsSecondHalf = true;
      Play(match, deck, both.field_effects);
      played.told.experiences = match.mExperiences;
    }
    static_cast<MatchFigures&>(played.told) = match.MakeReport(key);
    played.result = match.mGameResult.GetGameResultData();
  });
  LeaveOutLent(call, played.told);
  if (half == Half::Second) return played;
  FindKickOff(call, fixture, key, deck);   // it was asked for twice at once
  Keep(call, key, kick_off);
  return played;
}

}  // namespace game::server
