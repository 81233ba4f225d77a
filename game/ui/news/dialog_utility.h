#pragma once
// The pages that tell what is new: one after the other when the day begins, all of them in a list, and the front page.
#include <vector>

#include "game/data/tables/web_tables.h"
#include "game/ui/dialogs/dialog.h"

namespace game {

struct DialogUtility {
  // Both are called news, and only one of them is open at a time: the second waits for the first.
  static void ShowNewsList(Dialog::Callback callback = {});
  static void ShowNewsOfOthers(Dialog::Callback callback);    // of friends, guilds and cups
  // Those for this player that run now; `isAllList`: also those that are only listed.
  static std::vector<MasterRow<WebViewUrlData>> GetNewsList(bool isAllList);
  // Those that the player hasn't hidden. The lower button leads to the next one, the cross ends it.
  static void ShowNews();
  static void OpenFrontPage();
};

}  // namespace game
