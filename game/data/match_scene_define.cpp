/*
 * Fills the table that tells which header parts each kind of match shows, from a few shared lists
 * that are combined as the program starts.
 */
#include "game/data/match_scene_define.h"

namespace game {

using enum MatchSceneDefine::CommonObjType;
using Objects = std::vector<MatchSceneDefine::CommonObjType>;

// Has to stand above the lists made from it: static objects of one file are set up from top to
// bottom, and ClubsAnd copies this one.
static const Objects kClubs{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT};
static Objects ClubsAnd(const Objects& more) {
  Objects all = kClubs;
  all.insert(all.end(), more.begin(), more.end());
  return all;
}
static const Objects kScore = ClubsAnd({SCORE_PLAYER, SCORE_OPPONENT});
static const Objects kCup = ClubsAnd({SCORE_PLAYER, SCORE_OPPONENT, TIME});

// Entries belong to a MatchSceneType by position alone, so a new kind needs its entry at the same
// place here.
const decltype(MatchSceneDefine::COMMON_OBJECT_TBL) MatchSceneDefine::COMMON_OBJECT_TBL{
    kScore,             // CAREER_OFFICIAL
    ClubsAnd({TIME}),   // CAREER_RAID
    kClubs,             // CAREER_FRIEND
    kClubs,             // FRIENDLY_MATCH
    kClubs,             // FREE
    kCup,               // CUP
    kCup,               // CUP_WORLD
    Objects{GUILD_RANKING_TEXT_PLAYER, GUILD_RANKING_TEXT_OPPONENT, EMBLEM_PLAYER, EMBLEM_OPPONENT,
            GUILD_EMBLEM_PLAYER, GUILD_EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT, SCORE_PLAYER, SCORE_OPPONENT,
            TIME},      // GUILD
    kScore,             // ARENA_LEAGUE
    ClubsAnd({TIME, SCORE_PLAYER, SCORE_OPPONENT}),   // ARENA_RANKING
    kClubs,             // ARENA_PROMOTION
    kClubs,             // ARENA_PRACTICE
    kScore,             // PVP_TOURNAMENT
    kScore,             // PVP_1DAY
};

}  // namespace game
