#pragma once
// What tournaments tell of clubs, from the server's messages. For the .cpp files of requesters.
#include "game/models/match_rules.h"
#include "game/models/pvp_ranking.h"

namespace match { class RegulationCheck; }
namespace pvp {
class FinishedUserPvpResult;
class PvpRanking;
class UserPvpResult;
class UserRanking;
}

namespace game {

void CopyFrom(UserPvpResult& record, const pvp::UserPvpResult& message);
void CopyFrom(FinishedUserPvpResult& record, const pvp::FinishedUserPvpResult& message);
void CopyFrom(PvpRankingData& row, const pvp::PvpRanking& message);
void CopyFrom(UserRankingData& row, const pvp::UserRanking& message);
void CopyFrom(RegulationCheck& record, const match::RegulationCheck& message);

}  // namespace game
