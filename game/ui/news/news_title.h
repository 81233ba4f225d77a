#pragma once
// What a piece of news about friends, guilds and cups says, and where it leads.
#include <string>

namespace game {

struct UserNoticeRecord;

std::string NewsTitleOf(const UserNoticeRecord& notice);   // "Galway Windbreak would like to be friends"
void GoWhereNewsLeads(const UserNoticeRecord& notice);     // as the menu's buttons do, with their locks
bool DoesNewsLeadOn(const UserNoticeRecord& notice);       // false: there is nothing more to see of it now

}  // namespace game
