#include "game/ui/club/club_panels.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/career/career_tables.h"
#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/tables/small_tables.h"
#include "game/models/npc_clubs.h"
#include "game/render/avatar/kits.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/club/club_names.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/widgets/assistant_picture.h"
#include "game/ui/widgets/nickname_panel.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using GameCommon = GameCommonManager;
using Counter = GameCommon::CounterType;

COMPONENT(ClubFact, engine::Component, value, hint)
COMPONENT(ClubBasicInfoPanel, engine::Component, e_emblem, e_flag, e_title, e_BtnEmblem, e_BtnPlayer, e_BtnTitle, e_BtnGreeting,
          e_clubName, e_chatName, e_guild, e_division, e_level, e_friends, e_country, e_hometown, e_days, e_lastPlay,
          e_player, e_playerName, e_lockIcon, names, of_own, of_others)
COMPONENT(ClubMyInfoPanel, engine::Component, e_userNumber, e_tollMoney, e_freeMoney, e_totalMoney, e_gamePoint, e_medal,
          e_guildPoint, e_raids, e_secretary, e_shirt, e_pants, e_socks, e_gkShirt, e_gkPants, e_gkSocks, guild, touring)

// ---- a fact

void ClubFact::Show(const std::string& words) { value->SetText(words.empty() ? Say("MSG_COMMON_T_HYPHEN") : words); }
void ClubFact::SetChangeable(bool on) {
  if (auto* control = Get<engine::Selectable>()) control->SetInteractable(on);
  hint->SetActive(on);
}

// ---- who it is

template <class Manager, class Row> static std::string WordOf(int id, std::string Row::*word) {
  Manager::LoadIfEmpty();
  const auto row = Manager::Get(id);
  return row ? (*row).*word : "";
}
static std::string Moment(const std::string& utc) {   // empty for what is no time
  const auto time = ParseDateTime(utc);
  if (!time) return "";
  const int64_t here = LocalTimeZone::ConvertToLocalTime(*time);
  return Say("MSG_CLUBINFO_T_FINALPLAY_NUM", FormatDate(here, GameCommon::GetYMD(GameCommon::YMDType::NORMAL)),
             FormatDate(here, GameCommon::GetHMS(false)));
}

void ClubBasicInfoPanel::Show(const UserData& club, std::shared_ptr<OwnedFootballerData> helper, bool is_own) {
  GameCommon::SetEmblemItemImage(e_emblem.Get(), club.emblem_item_id.value_or(0));
  names->Enable(is_own);
  if (is_own) names->Show();
  else names->e_clubName->SetText(PlainName(club.club_name)), names->e_shortClubName->SetText(PlainName(club.short_club_name));
  NickNameDataManager::LoadIfEmpty();
  e_title->Init(NickNameDataManager::Get(club.nickname_id.value_or(0)));
  e_BtnGreeting->Show(WordOf<ClubPhraseDataManager>(club.club_phrase_id.value_or(0), &ClubPhraseData::phrase));
  for (auto& fact : {e_BtnEmblem, e_BtnPlayer, e_BtnTitle, e_BtnGreeting, e_clubName, e_chatName}) fact->SetChangeable(is_own);
  for (auto& button : of_own) button->SetActive(is_own);
  const bool is_other_player = !is_own && !NpcClubDataManager::Get(club.user_id);
  for (auto& button : of_others) button->SetActive(is_other_player);
  e_lockIcon->SetActive(is_own && TilkUtility::IsLockedCup());
  ShowPlace(club);
  SetHelper(club, helper ? *helper : OwnedFootballerData(), is_own);
}

void ClubBasicInfoPanel::ShowPlace(const UserData& club) {
  const ClubLevelData none, &level = club.clubLevelData ? *club.clubLevelData : none;
  const bool is_top = club.level >= ClubLevelDataManager::Instance().LevelMax();
  e_level->Show(is_top ? Say("MSG_CLUBINFO_T_TOP_LEVEL", club.level)
                       : Say("MSG_CLUBINFO_T_CLUBLEVEL", club.level, club.level_supporter_cnt, level.supporter_cnt));
  e_division->object().SetActive(!GameStateManager::disableDivisionFlag && DivisionDataManager::AllDataToArray().size() > 1);
  e_division->Show(WordOf<DivisionDataManager>(club.division_id, &DivisionData::name));
  e_guild->object().SetActive(!GameStateManager::disableUnionFlag);
  e_guild->Show(PlainName(club.guild_name));
  e_guild->SetChangeable(club.guild_id != 0);
  e_friends->Show(Say("MSG_CLUBINFO_T_FRIENDNOWNUM", club.friend_count, level.friend_cnt_max));
  const int country = club.nationality_id.value_or(0);
  e_country->Show(WordOf<NationalityDataManager>(country, &NationalityData::name));
  e_flag->SetActive(GameCommon::SetNationalityImage(e_flag.Get(), country));
  e_hometown->Show(WordOf<HometownDataManager>(club.hometown_id, &HometownData::name));
  e_days->Show(Say("MSG_CLUBINFO_T_TOTALLOGINNUM", club.total_login_day));
  e_lastPlay->Show(Moment(club.played_at));
}

// Whom nobody knows is the first of the table.
void ClubBasicInfoPanel::SetHelper(const UserData& club, OwnedFootballerData helper, bool is_own) {
  if (!helper.commonData) {
    const int card = PcFootballerDataManager::Get(club.helper_pc_footballer_id) ? club.helper_pc_footballer_id : 1;
    helper = {0, 0, OwnedFootballerType::Pc, card};
    helper.level = OwnedFootballerData::LEVEL_1;
    helper.AfterSetup();
  }
  if (!helper.commonData) return;
  const auto& player = GameStateManager::mUserData.mValue();
  if (player && club.language_id != player->language_id) helper.other_user_footballer_name.clear();   // he couldn't read it
  CardFacts facts = CardFacts::Of(helper);
  const bool is_keeper = helper.commonData->IsGoalKeeper();
  const Kit kit = is_own ? Kit::OfClub(is_keeper)
                         : Kit::TriedOn(is_keeper ? club.keeper_uniform_items : club.field_uniform_items, is_keeper);
  facts.looks->SetInfomation(kit.uniform, kit.image);
  e_player->Show(facts);
  e_playerName->SetText(Say("MSG_COMMON_T_PLAYERNAME", facts.name, helper.commonData->playing_year));
}

// ---- what it has

static bool DoTouringClubsCome() {   // to any league
  CareerLeaguesDataManager::LoadIfEmpty();
  return std::ranges::any_of(CareerLeaguesDataManager::MakeListAll(), [](auto& league) { return league->IsAdventRaid(); });
}

// "98,765,432"; the most that is counted may have a mark behind it.
static std::string Amount(Counter kind, int number) {
  const std::string counted = GameCommon::GetCounterString(kind, number);
  size_t digits = 0;
  const int shown = std::stoi(counted, &digits);
  return GameCommon::GetCommaString(shown) + counted.substr(digits);
}
void ClubMyInfoPanel::Show(const UserData& club) {
  const auto count = [](engine::Ref<engine::Text>& text, const char* format, Counter kind, int number) {
    text->SetText(Say(format, Amount(kind, number)));
  };
  e_userNumber->SetText(Say("MSG_COMMON_T_USERNUMBER", club.invitation_id));
  count(e_tollMoney, "MSG_CLUBINFO_T_SPOINTS1NUM", Counter::MONEY, club.toll_money);
  count(e_freeMoney, "MSG_CLUBINFO_T_SPOINTS2NUM", Counter::MONEY, club.free_money);
  count(e_totalMoney, "MSG_CLUBINFO_T_SPOINTS3NUM", Counter::MONEY, club.toll_money + club.free_money);
  count(e_gamePoint, "MSG_CLUBINFO_T_CLUBMONEYNUM", Counter::GAME_POINT, club.game_point);
  count(e_medal, "MSG_CLUBINFO_T_MEDALNUM", Counter::MEDAL, club.medal);
  count(e_guildPoint, "MSG_CLUBINFO_T_UNIONPENNANTNUM", Counter::GUILD_POINT, club.guild_point);
  guild->SetActive(!GameStateManager::disableUnionFlag);
  touring->SetActive(club.total_raid_win + club.total_raid_lose + club.total_raid_draw > 0 || DoTouringClubsCome());
  const auto raids = [](int number) { return GameCommon::GetCounterString(Counter::RAID, number); };
  e_raids->SetText(Say("MSG_CLUBINFO_T_RAIDBATTLE_RESULTS", raids(club.total_raid_win), raids(club.total_raid_lose),
                       raids(club.total_raid_draw)));
  e_secretary->Show(club.assistant_item_id);
  const UniformItemSet &field = club.field_uniform_items, &keeper = club.keeper_uniform_items;
  const std::pair<engine::GameObject*, int> pieces[] = {
      {e_shirt.Get(), field.shirt_item_id}, {e_pants.Get(), field.pants_item_id}, {e_socks.Get(), field.socks_item_id},
      {e_gkShirt.Get(), keeper.shirt_item_id}, {e_gkPants.Get(), keeper.pants_item_id}, {e_gkSocks.Get(), keeper.socks_item_id}};
  for (auto& [picture, item] : pieces) GameCommon::SetItemImage(picture, item);
}

}  // namespace game
