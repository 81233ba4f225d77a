#pragma once
// What guilds can achieve, how they like to play, and the order in which their people are listed.
#include "game/data/manager_base.h"
#include "game/models/guild.h"
#include "game/models/played_last.h"

namespace game {

struct GuildAchievementData : DataBasis {
  int id = 0, guild_achievement_type = 0;   // the kind; its rows follow each other as steps
  int value1 = 0, value2 = 0, value3 = 0;   // value1: what it takes
  std::string name;
  FIELDS(id, guild_achievement_type, value1, value2, value3, name)
};
class GuildAchievementDataManager : public ManagerBase<GuildAchievementDataManager, GuildAchievementData> {
 public:
  GuildAchievementDataManager();
  static std::vector<MasterRow<GuildAchievementData>> MakeList() { return AllDataToArray(); }
  static std::vector<MasterRow<GuildAchievementData>> GetTypeList(int type);
  static int GetTrophyID(int id);       // its place within its kind, from 0; -1: there is no such achievement
  static int GetTrophyNumber(int id) { return GetTrophyID(id) + 1; }
};

struct GuildStanceData : DataBasis {
  int id = 0;
  std::string text;
  FIELDS(id, text)
};
class GuildStanceDataManager : public ManagerBase<GuildStanceDataManager, GuildStanceData> {
 public:
  GuildStanceDataManager();
  static std::vector<MasterRow<GuildStanceData>> MakeList() { return AllDataToArray(); }
};

struct GuildScoutStanceData : DataBasis {   // what clubs hope for that look for a guild
  int id = 0;
  std::string text;
  FIELDS(id, text)
};
class GuildScoutStanceDataManager : public ManagerBase<GuildScoutStanceDataManager, GuildScoutStanceData> {
 public:
  GuildScoutStanceDataManager();
  static std::vector<MasterRow<GuildScoutStanceData>> MakeList() { return AllDataToArray(); }
};

// For lists: below 0 when the first comes first. Who played last does; who never did, or isn't known, comes last.
struct GuildMemberToSortAtPlayedAt {
  static int Compare(const GuildMember* a, const GuildMember* b) { return ComparePlayedLast(a, b, &GuildMember::other_user); }
};

}  // namespace game
