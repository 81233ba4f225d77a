#include "game/features.h"

namespace game::ask {

Dialogs dialogs;
Waiting waiting;
Scenes scenes;
Session session;
Server server;
Developers developers;
Sounds sounds;
Title title;
Menu menu;
Home home;
News news;
Career career;
Club club;
Chat chat;
Teams teams;
Match match;
Footballers footballers;
Skills skills;
Avatars avatars;
Assistant assistant;
Guilds guilds;
Pvp pvp;
Customization customization;
Tracking tracking;

}  // namespace game::ask
