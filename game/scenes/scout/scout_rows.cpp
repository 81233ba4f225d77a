#include "game/scenes/scout/scout_rows.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/scout/trip_price.h"
#include "game/ui/kit/colors.h"
#include "game/ui/kit/footballer_card.h"

namespace game {

COMPONENT(ScoutFace, engine::Component, ground, face, yarn, position, flag, name_text, level_text, OnPress)
COMPONENT(CandidateFootballer, engine::Component, who, e_textRate)
COMPONENT(HistoryLine, engine::Component, who, thing, picture, thing_name, e_scoutNameText, e_costNameText, e_dateText,
          cost_icon)

// ---- a footballer

static engine::Color GroundOf(int yarn) {   // what his face stands on, from cotton to floodlight
  static constexpr uint32_t kGrounds[Yarn::kCount] = {0xdddfe4, 0xdce8cf, 0xcfe4f5, 0xe6d8f5, 0xf8dacb, 0xf9de8f, 0x3a3550};
  return Hex(kGrounds[std::clamp(yarn, 1, Yarn::kCount) - 1]);
}

void ScoutFace::Show(MetFootballer met) {
  footballer_ = std::move(met);
  const CommonFootballerData* footballer = footballer_ ? footballer_->commonData.get() : nullptr;
  name_text->SetText(footballer ? CardFacts::Of(*footballer_).FullName() : "");
  level_text->SetText(footballer ? Say("MSG_GACHADETAIL_T_07", footballer_->level) : "");
  for (auto& part : {yarn, position, flag}) part->SetActive(footballer != nullptr);
  if (!footballer) return face->Clear();
  ground->SetColor(GroundOf(footballer->rarity_id));
  face->Show(PlayerAvatar::AvatarInfomation::Of(*footballer, 0));
  GameCommonManager::SetRarityImage(yarn.Get(), footballer->rarity_id);
  GameCommonManager::SetPositionImage(position.Get(), footballer->position_id);
  flag->SetActive(GameCommonManager::SetNationalityImage(flag.Get(), footballer->nationality_id));
}

void ScoutFace::OnPress() { ShowProfile(footballer_); }

void CandidateFootballer::Setup(const Candidate* candidate) {
  const int card = GameConstantDataManager::Get("TARGET_TYPE_PC_FOOTBALLER")->intValue;
  who->Show(candidate ? MeetFootballer({.TargetType = card, .TargetValue = candidate->footballer_id, .Cnt = 1}) : nullptr);
  e_textRate->SetText(candidate ? Say("MSG_HEADER_T_006", candidate->share * 100) : "");
}

// ---- a trip

void HistoryLine::Setup(const GachaHistory* line) {
  object().SetActive(line != nullptr);
  if (!line) return;
  ShowPrize(*line);
  ShowCost(*line);
  const auto scout = GachaSchedulesDataManager::Get(line->GachaScheduleId);
  e_scoutNameText->SetText(scout ? scout->name : Say("MSG_PLAYERSTATUS_T_QUESTION_01"));
  const auto time = ParseDateTime(line->Created);
  const std::string form = GameCommonManager::GetYMD(GameCommonManager::YMDType::NORMAL) + " " + GameCommonManager::GetHMS(false);
  e_dateText->SetText(time ? FormatDate(LocalTimeZone::ConvertToLocalTime(*time), form)
                           : Say("MSG_PLAYERSTATUS_T_QUESTION_01"));
}

void HistoryLine::ShowPrize(const GachaHistory& line) {
  const auto footballer = MeetFootballer({.TargetType = line.TargetType, .TargetValue = line.TargetValue, .Cnt = line.Cnt});
  who->object().SetActive(footballer != nullptr);
  thing->SetActive(!footballer);
  if (footballer) return who->Show(footballer);
  const auto item = ItemDataManager::Get(line.TargetValue);
  picture->SetActive(GameCommonManager::SetItemImage(picture.Get(), line.TargetValue));
  thing_name->SetText(item ? Say("MSG_COMMON_T_ITEMNAME_NUM", item->name, line.Cnt) : "");
}

// A ticket counts before money.
void HistoryLine::ShowCost(const GachaHistory& line) {
  TripPrice price{ItemDataManager::Get(line.TicketItemId), line.TicketValue};
  if (!line.TicketItemId || !line.TicketValue) {
    GachaSchedulesData paid;
    paid.cost_type = static_cast<GachaCostType>(line.CostType);
    price = {line.CostValue > 0 ? paid.GetCostItem() : nullptr, line.CostValue};
  }
  cost_icon->object().SetActive(price.item != nullptr);
  if (price.item) price.ShowIcon(*cost_icon);
  e_costNameText->SetText(price.item ? price.item->name + " " + price.Amount() : "");
}

}  // namespace game
