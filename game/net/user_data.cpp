#include "game/net/user_data.h"

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "proto/common.pb.h"

namespace game {

std::string UniformText(const UniformItemSet& set) { return engine::ToJson(set); }

UniformItemSet ReadUniformText(std::string_view text) {
  constexpr int kMissing = -1;
  UniformItemSet set{kMissing, kMissing, kMissing, kMissing, 0};
  engine::FromJson(text, set);
  for (int part : {set.shirt_item_id, set.pants_item_id, set.socks_item_id, set.shoes_item_id})
    if (part == kMissing) {
      if (!text.empty()) engine::LogWarning("A uniform can't be read: " + std::string(text));
      return {};
    }
  return set;
}

void UserData::CopyFrom(const common::UserData& record, const RegionLookup& regions) {
  user_id = record.id();
  division_id = record.division_id();
  emblem_item_id = record.emblem_item_id();
  club_name = record.club_name();
  short_club_name = record.short_club_name();
  level = record.level();
  supporter_cnt = record.supporter_cnt();
  level_supporter_cnt = record.level_supporter_cnt();
  nationality_id = record.nationality_id();
  hometown_id = record.hometown_id();
  club_phrase_id = record.club_phrase_id();
  nickname_id = record.nickname_id();
  total_ticket_number = record.total_ticket_number();
  game_point = record.game_point();
  free_money = record.free_money();
  toll_money = record.toll_money();
  medal = record.medal();
  content_status = record.content_status();
  match_point = record.match_point();
  match_point_over_flow = record.match_point_over_flow();
  seconds_to_recover_match_point = record.seconds_to_recover_match_point();
  field_uniform_items = ReadUniformText(record.field_uniform_items());
  keeper_uniform_items = ReadUniformText(record.keeper_uniform_items());
  friend_count = friend_inviting_count = friend_invited_count = 0;
  v260_tutorial_status = record.v260_tutorial_status();
  game_status = static_cast<uint32_t>(record.game_status());
  language_id = record.language_id();
  region_id = record.region_id() ? record.region_id() : regions.region_of(record.nationality_id());
  invitation_id = record.invitation_id();
  push_notification = std::to_string(record.push_notification());
  if (auto assistant = regions.assistant_of(region_id)) assistant_item_id = *assistant;
}

}  // namespace game
