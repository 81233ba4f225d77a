#include "server/finds.h"

#include "game/data/tables/gacha_tables.h"
#include "game/data/tables/item_tables.h"
#include "server/campaigns.h"
#include "server/draw.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Chance : AwardItem {
  int weight = 0;
  FIELDS_AFTER(AwardItem, weight)
};
using Found = std::optional<AwardItem>;

Found Draw(const std::vector<Chance>& chances) {
  const Chance* found = DrawByWeight(chances);
  return found ? Found(*found) : std::nullopt;
}
Found DrawThing(const Call& call, std::vector<Chance> chances, ItemCategoryId kind) {
  std::erase_if(chances, [&](const Chance& chance) {
    auto item = call.tables.Get<ItemData>("items", chance.target_value);
    return chance.target_type != call.tables.Constant("TARGET_TYPE_ITEM") || !item || item->category != kind;
  });
  return Draw(chances);
}
Found Some(const Call& call, std::string_view item, int count) {
  return AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), call.tables.Constant(item), count};
}
bool Has(const Call& call, int footballer) {   // wherever he stays
  return call.db.Number("SELECT 1 FROM footballers WHERE user_id = ? AND footballer_id = ?", call.user, footballer);
}
Found DrawFootballer(const Call& call, int scout) {   // he doesn't ask every time
  const bool asks = GameRandom().RandomInt(0, 100) < call.tables.Constant("CAREER_CAMPAIGN_FOOTBALLER_RATE");
  return asks ? DrawStranger(call, scout) : std::nullopt;
}

}  // namespace

std::optional<AwardItem> DrawStranger(const Call& call, int scout) {
  std::vector<Chance> known;
  for (const GachaStepsData& step : call.tables.All<GachaStepsData>("kwt_gacha_steps")) {
    if (step.gacha_schedule_id != scout) continue;
    for (const GachaUnitsData& lot : call.tables.All<GachaUnitsData>("kwt_gacha_units"))
      if (lot.gacha_group == step.gacha_group) known.push_back({{lot.target_type, lot.target_value, 1}, lot.weight});
  }
  std::erase_if(known, [&](const Chance& footballer) { return Has(call, footballer.target_value); });
  return Draw(known);
}
GetItem Hand(Call& call, const AwardItem& thing) {
  const bool is_new = thing.target_type == call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER") && !Has(call, thing.target_value);
  return {static_cast<int>(Give(call, thing)), thing.target_type, thing.target_value, thing.cnt, is_new};
}

std::optional<GetItem> TurnUp(Call& call, const std::string& chances, std::string& drops) {
  const auto finds = ReadList<Chance>(chances);
  const Chance* found = DrawByWeight(finds);
  if (!found) return {};
  drops.resize(finds.size(), '0');
  drops[found - finds.data()] = '1';
  return Hand(call, *found);
}

std::vector<GetItem> TurnUpForCampaigns(Call& call, const std::string& chances) {
  const auto usual = ReadList<Chance>(chances);
  std::vector<GetItem> finds;
  const auto add = [&](const char* campaign, auto draw) {   // with the number that the campaign's row names
    for (auto& running : RunningCampaigns(call, campaign))
      if (const Found found = draw(running->target_value)) finds.push_back(Hand(call, *found));
  };
  add("CAMPAIGN_TYPE_CAREER_CLUB_MONEY", [&](int count) { return Some(call, "GAME_POINT_ITEM_ID", count); });
  add("CAMPAIGN_TYPE_CAREER_GUILD_POINT_UP", [&](int count) { return Some(call, "GUILD_POINT_ITEM_ID", count); });
  add("CAMPAIGN_TYPE_CAREER_MEDAL_DROP", [&](int count) { return Some(call, "MEDAL_ITEM_ID", count); });
  add("CAMPAIGN_TYPE_CAREER_FOOTBALLER_DROP", [&](int scout) { return DrawFootballer(call, scout); });
  add("CAMPAIGN_TYPE_CAREER_SKILL_BALL_DROP", [&](int) { return DrawThing(call, usual, ItemCategoryId::SKILL_BALL); });
  add("CAMPAIGN_TYPE_CAREER_EXP_TICKET_DROP", [&](int) { return DrawThing(call, usual, ItemCategoryId::EXP_UP_TICKET); });
  add("CAMPAIGN_TYPE_CAREER_DROP_UP", [&](int) { return Draw(usual); });
  return finds;
}

}  // namespace game::server
