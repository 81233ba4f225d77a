// The tour's evenings: others, things, and all else that somebody curious opens.
#include <stdexcept>

#include "engine/ui/text.h"
#include "game/scenes/shop/shop_scene.h"
#include "game/tour/tour.h"
#include "game/ui/items/button_item.h"

namespace game {

// What stands in a list, from the top.
static const engine::GameObject& Entry(const engine::GameObject& list, int number) {
  for (auto* entry : list.Children()) if (entry->active() && number-- == 0) return *entry;
  throw std::runtime_error(list.name + " is too short");
}

// ---- others, and things

void Tour::Chat(const std::string& line) {
  Press("Right/Chat", "ChatRoomDialog/Frame/Comment", "chat_room");
  Press("ChatRoomDialog/Frame/Comment");
  player_.Type(line);
  Press("ChatRoomDialog/Frame/Send");
  WaitFor("own line", [this] { return player_.Sees("List/Content/Line"); });
  player_.RunSeconds(0.5);
  Look("chat");
  Press("ChatRoomDialog/Frame/Close");
  GoHome();
}
void Tour::TouchThing(int item) {   // in the bag
  for (auto* cell : player_.Find("List/Content").AllBelow<ButtonItem>(false))
    if (cell->GetItemId() == item) return Touch(cell->object());
  throw std::runtime_error("the bag lacks item " + std::to_string(item));
}
void Tour::UseBag() {
  constexpr int kHalfAnOrange = 2001;   // eaten before a match
  Press("Buttons/Community");
  player_.RunSeconds(0.5);
  Look("community");
  Press("Tiles/Bag", "List/Content/Cell", "bag");
  TouchThing(kHalfAnOrange);
  Look("thing");
  Press("ItemDialog/Frame/Buttons/Use");
  PressOn([this] { return player_.Sees("List/Content/Cell"); });
  Press("Tabs/Sell", "List/Content/Cell", "bag_to_sell");
  Press("List/Content/Cell", "ItemDialog/Frame/Buttons/Sell", "thing_to_sell");
  Press("ItemDialog/Frame/Buttons/Sell", "MessageDialog/Frame/Buttons/Yes", "sell_question");
  Press("MessageDialog/Frame/Buttons/Yes");
  PressOn([this] { return player_.Sees("List/Content/Cell"); });
  GoHome();
}

// With what every new club has.
void Tour::Shop() {
  Press("Status/Tokens", "Upper/Tools/On", "shop");
  for (auto* goods : player_.Find("List/Content").AllBelow<ShopCell>(false)) {
    if (goods->price->text != "20") continue;   // the only goods there that cost tokens, and not club money
    Touch(goods->object());
    break;
  }
  Press("ItemDialog/Frame/Buttons/Buy", "Toasts/Toast", "shop_bought");
  Press("Lower/Swaps", "Safe/List/Content/Cell", "shop_swaps");
  GoHome();
}

// ---- the club and its people

void Tour::ShowClub() {
  Press("Safe/Emblem/Picture", "ClubInformation/Window", "club");
  Press("Basic/Greeting", "Choice/Frame/List/Content", "greetings");
  Touch(Entry(player_.Find("Choice/Frame/List/Content"), 2));
  Press("Basic/Emblem", "Emblems/Choice", "emblems");
  Touch(Entry(player_.Find("Emblems/Choice/View/Content"), 1));
  Look("emblem_tried_on");
  Press("ClubDesign/Safe/OK");
  Press("Basic/More");
  player_.RunSeconds(0.5);
  Look("club_wardrobe");
  Press("Own/Shirt", "Kits/Choice", "kits");
  player_.Back();
  Press("ClubInformation/Window/Frame/Close");
  GoHome();
  Look("home_with_another_emblem");
}
void Tour::MeetFootballer() {
  Press("Buttons/Squad", "Content/Panel", "squad");
  player_.Hold("Content/Panel", 0.8);
  PressOn([this] { return player_.Sees("ProfileWindow"); });
  Look("profile");
  Press("Skills/Skill1", "SkillDialog/Frame", "skills");
  Press("SkillDialog/Frame/Close");
  Press("Growth/Safe/Drinks", "DrinksWindow", "drinks");
  player_.Back();
  Press("Growth/Safe/Points", "AllocateWindow", "bonus_points");
  player_.Back();
  Press("ProfileWindow/Header/Safe/Title");
  GoHome();
}

// ---- settings and help

void Tour::LookAtSettings() {
  Press("Buttons/Community");
  Press("Tiles/Settings", "Tabs/Account", "settings");
  Press("Tabs/Account");
  Look("account");
  GoHome();
}
void Tour::ReadHelp() {
  Press("Buttons/Community");
  Press("Tiles/Help", "HelpWindow/Frame/Top", "help");
  Press("Top/Team", "HelpWindow/Frame/Sub", "help_subject");
  while (!player_.Sees("HelpWindow/Frame/Page")) Touch(Entry(player_.Find("Sub/List/Content"), 0));
  Look("help_page");
  Press("HelpWindow/Frame/Close");
  GoHome();
}

}  // namespace game
