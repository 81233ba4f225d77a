#pragma once
// What rooms ask of features that stand above them in the house, or that are still to be written. Below you may call
// whom you like: only what points up stands here, with the one who answers first.
//
//   ask::dialogs.close_all();                                     // in any room
//   ask::dialogs.close_all = [] { DialogManager::Close(); };      // in game/start/joins/dialogs.cpp
//
// Whoever answers one question of a group answers all of them: a test names those that were forgotten.
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/hook.h"

namespace engine {
class GameObject;
template <class T> class Task;
}  // namespace engine

namespace game {

class AssetBundle;
class Player;
enum class SceneName : int;
enum class TitleState { CHANGE_LANGUAGE = 1, TITLE = 5 };   // where the title may begin anew
struct ServerError;
struct TeamData;
struct UserData;

namespace ask {

using engine::Hook;
using Closed = engine::Callback<void()>;

// ---- what every feature leans on

extern struct Dialogs {
  Hook<bool()> is_open{"dialogs.is_open"};                 // any at all
  Hook<bool()> is_error_open{"dialogs.is_error_open"};     // one is shown at a time
  Hook<void()> close_all{"dialogs.close_all"};
  // A message with OK, the same as an error of the application, and one of the server. Where there are no dialogs, it
  // counts as closed.
  using Tell = void(const std::string& text, Closed closed);
  Hook<Tell> tell{"dialogs.tell", [](auto&, Closed closed) { closed(); }};
  Hook<Tell> tell_error{"dialogs.tell_error", [](auto&, Closed closed) { closed(); }};
  Hook<void(const ServerError&)> tell_server_error{"dialogs.tell_server_error"};
  // A time-out: an error with one button, whose text comes along.
  using Again = void(const std::string& text, const std::string& button, engine::Callback<void(bool pressed)> closed);
  Hook<Again> ask_again{"dialogs.ask_again", [](auto&, auto&, auto closed) { closed(true); }};
} dialogs;

extern struct Waiting {
  // The mark over the screen: up while it was raised more often than lowered.
  Hook<void()> raise{"waiting.raise"}, lower{"waiting.lower"};
  Hook<bool()> is_marked{"waiting.is_marked"};
  Hook<bool()> is_busy{"waiting.is_busy"};                 // that mark, or a loading picture
  Hook<void(bool on)> show_circle{"waiting.show_circle"}, show_progress{"waiting.show_progress"};
  Hook<void(int percent)> set_progress{"waiting.set_progress"};
  Hook<void()> renew_picture{"waiting.renew_picture"};
} waiting;

extern struct Scenes {
  Hook<void(SceneName)> enter{"scenes.enter"};             // as soon as no other change runs; the last wish counts
  Hook<void(TitleState, bool for_maintenance)> begin_title{"scenes.begin_title"};   // from wherever the player is
  Hook<void()> go_home{"scenes.go_home"};                  // to the home screen, and away from cups
  Hook<void()> go_to_store{"scenes.go_to_store"};          // for a newer client
  Hook<bool()> is_title{"scenes.is_title", [] { return true; }};
  Hook<bool()> may_interrupt{"scenes.may_interrupt", [] { return true; }};   // no title, match scene or registration
} scenes;

extern struct Session {
  Hook<void()> go_to_title{"session.go_to_title"};
  Hook<int()> hometown{"session.hometown"}, club_level{"session.club_level"};   // 0: there is no club
  Hook<std::optional<int>()> language{"session.language"};
} session;

extern struct Server {
  // Where files lie, an address that ends in "/", and a PEM file of those who may vouch for it.
  Hook<std::string()> asset_address{"server.asset_address"}, authorities{"server.authorities"};
  Hook<double()> stall_seconds{"server.stall_seconds", [] { return 30.0; }};   // without a byte until it has timed out
  Hook<void()> tell_missing_login{"server.tell_missing_login"};
  Hook<void()> end_session{"server.end_session"};
} server;

extern struct Developers {
  Hook<void(const std::string& call, const std::string& server)> hear_of_call{"developers.hear_of_call"};
} developers;

extern struct Sounds {
  Hook<bool()> are_loaded{"sounds.are_loaded", [] { return true; }};   // all that the game needs at present
  Hook<void()> drop{"sounds.drop"};                        // silence, until others are taken
  Hook<engine::Task<void>(std::shared_ptr<AssetBundle>)> take{"sounds.take"};
} sounds;

extern struct Title {
  Hook<void(TitleState, bool delete_caches)> reset{"title.reset"};
  Hook<void()> download_the_rest{"title.download_the_rest"};   // in the background
  Hook<std::optional<std::string>()> boot_param{"title.boot_param"};   // what the link that started the game asks of the server
} title;

// ---- what features bring. Those that nobody answers yet are named by a test of game/start/joins

enum class FooterMenu { NONE = -1, TOP, GAME, TRAINING, INVENTRY, MARKET, TEAM, OTHERS, COMMUNITY, SCOUT, SHOP, NUM };
extern struct Menu {   // header and footer
  Hook<void()> start{"menu.start"}, started{"menu.started"}, exit{"menu.exit"};   // with the scenes that have it
  Hook<void(const std::string& text_key)> set_title{"menu.set_title"};
  Hook<void()> press_return{"menu.press_return"};
  Hook<void()> refresh{"menu.refresh"};                    // the club's money, tickets and level have changed
  Hook<void()> hide{"menu.hide"};                          // and put back to its first page
  Hook<void()> show_home{"menu.show_home"};                // the parts that belong to the home screen
  Hook<void(FooterMenu)> lead_to{"menu.lead_to"};          // takes presses on it alone, with a finger over it; NUM: on all
  Hook<void(bool on)> take_touches{"menu.take_touches"};
  Hook<engine::GameObject*()> front{"menu.front"};         // for what must stand before it, within the safe area
  Hook<void(FooterMenu)> press{"menu.press"};              // as if the player did
  Hook<void()> press_pvp{"menu.press_pvp"};
  Hook<bool()> close_sub_menu{"menu.close_sub_menu"};      // false when none is open
  // Its buttons for a match and for the daily training, with their locks.
  Hook<void()> press_career{"menu.press_career"}, press_daily_training{"menu.press_daily_training"};
} menu;

extern struct Home {
  Hook<void(bool training, bool achievement)> open{"home.open"};   // if it is there
} home;

extern struct News {
  Hook<void()> open{"news.open"};
} news;

struct Medals {
  int place = 1;
  std::string cup;
  int stadium = 1;
  bool is_guild = false;   // it was won together, in the guild's kit
};
extern struct Career {
  Hook<void()> forget{"career.forget"};
  Hook<void()> enter{"career.enter"};                      // where the club was last; or its screen is opened
  Hook<bool()> is_event_open{"career.is_event_open"};      // one of the special areas
  // The first three of a cup get their medals, in that stadium.
  Hook<void(const Medals&, Closed closed)> celebrate{"career.celebrate", [](auto&, auto closed) { closed(); }};
} career;

extern struct Club {            // the page of one
  Hook<void()> open_own{"club.open_own"};
  Hook<void(int user)> open_other{"club.open_other"};      // another player's; closing it leads back to where one was
} club;

extern struct Chat {            // where all clubs talk
  Hook<void()> open{"chat.open"};
} chat;

extern struct Teams {
  Hook<bool()> are_ready{"teams.are_ready", [] { return true; }};   // all footballers have their models
  Hook<void()> destroy{"teams.destroy"};
} teams;

extern struct Match {
  Hook<void()> destroy{"match.destroy"};                   // patterns, motions, the match itself
  Hook<void()> destroy_stadium{"match.destroy_stadium"};
} match;

extern struct Footballers {
  Hook<void()> close_windows{"footballers.close_windows"};   // and all else that lies over any screen, as help does
  Hook<std::string(int label, bool narrow)> parameter_label{"footballers.parameter_label"};
} footballers;

extern struct Skills {
  // Writes another skill into one of a footballer's four places; `changed` is called when it has.
  Hook<void(std::shared_ptr<Player>, int place, Closed changed)> overwrite{"skills.overwrite"};
} skills;

extern struct Avatars {
  Hook<void(bool on)> make{"avatars.make"};                // off: others need the time for themselves
  Hook<void()> take_menu_poses{"avatars.take_menu_poses"};   // after those of a match
  Hook<void()> wear_new_kit{"avatars.wear_new_kit"};         // the club has painted another: its colours and cards follow
  // What the first look at one's own club needs: its footballers' hair, heads, bodies and movements.
  Hook<std::vector<std::string>()> first_bundles{"avatars.first_bundles"};
} avatars;

extern struct Assistant {
  Hook<int()> chosen{"assistant.chosen", [] { return -1; }};   // the item of who speaks now; -1: none yet
  Hook<void(const UserData&)> choose{"assistant.choose"};
} assistant;

struct GuildAchievement {
  int type = 0, trophy = 0;
};
extern struct Guilds {
  Hook<std::optional<std::string>(int cup)> cup_name{"guilds.cup_name"};
  Hook<std::optional<GuildAchievement>(int id)> achievement{"guilds.achievement"};
  Hook<std::string(int item)> texture{"guilds.texture"};   // the sprite of its clothing; empty: it has none
  Hook<void(int guild)> open{"guilds.open"};               // its records, over wherever the player is
} guilds;

extern struct Pvp {
  Hook<void()> load_notices{"pvp.load_notices"};           // in the background
  Hook<void()> offer_notice{"pvp.offer_notice"};           // shows itself only when it is due
} pvp;

extern struct Customization {   // of emblem and kits. Without it, clubs begin in those that the server gives them
  Hook<engine::Task<void>()> start{"customization.start"};   // ends when the server has its look
} customization;

extern struct Tracking {        // how far new players get
  Hook<void(const char* check_point)> report{"tracking.report"};     // of KwtcCheckPoints; the last one ends the series
  Hook<void()> report_founded{"tracking.report_founded"};
} tracking;

}  // namespace ask
}  // namespace game
