#include "game/ui/rewards/award_icon.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/small_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/session/tilk_utility.h"
#include "game/team/formation.h"
#include "game/ui/profile/profile_window.h"

namespace game {

COMPONENT(AwardIcon, engine::Component, picture, taken_mark, face, count, OnButtonClick)

static TARGET_TYPE KindOf(const AwardItem& award) { return static_cast<TARGET_TYPE>(award.target_type); }

// ---- what it is

bool AwardIcon::IsFootballer(const AwardItem& award) {
  return KindOf(award) == TARGET_TYPE::FOOTBALLER || KindOf(award) == TARGET_TYPE::STATUS_FOOTBALLER;
}
std::string AwardIcon::NameOf(const AwardItem& award) {
  auto title = KindOf(award) == TARGET_TYPE::NICKNAMES ? NickNameDataManager::Get(award.target_value) : nullptr;
  if (title) return title->text;
  if (KindOf(award) != TARGET_TYPE::FORMATIONS) return TilkUtility::GetAwardItemName(award);
  auto formation = FormationDataManager::Get(award.target_value);
  return formation ? Say("MSG_FORMATION_T_FORMATION_HEADLINE_04") + formation->name : "";
}
std::string AwardIcon::CountOf(const AwardItem& award) {
  if (IsFootballer(award)) return Say("MSG_COMMON_T_LEVEL") + std::to_string(award.cnt);
  if (KindOf(award) == TARGET_TYPE::NICKNAMES) return Say("MSG_COMMON_T_NICKNAME");
  if (KindOf(award) != TARGET_TYPE::ITEM) return "";
  return Say("MSG_CAREER_T_AWARD_COUNT", GameCommonManager::GetCommaString(award.cnt));
}

// Beside a picture there is little room: "×9k".
static std::string ShortCountOf(const AwardItem& award) {
  if (KindOf(award) != TARGET_TYPE::ITEM || award.cnt < 1000) return AwardIcon::CountOf(award);
  std::string thousands = std::to_string(award.cnt / 1000);
  if (const int tenth = award.cnt % 1000 / 100; tenth && award.cnt < 100'000) thousands += "." + std::to_string(tenth);
  return Say("MSG_CAREER_T_AWARD_COUNT", Say("MSG_COMMON_T_THOUSANDS", thousands, award.cnt));
}

// ---- its picture

static std::string PictureOf(const AwardItem& award) {
  if (KindOf(award) == TARGET_TYPE::NICKNAMES) return "bundles/item1/item_medal_gold";
  const int id = SubstituteItemDataManager::Substitute(award.target_value, true);
  auto item = KindOf(award) == TARGET_TYPE::ITEM ? ItemDataManager::Get(id) : nullptr;
  if (item) return item->LoadIcon().empty() ? item->LoadTexture() : item->LoadIcon();
  auto formation = KindOf(award) == TARGET_TYPE::FORMATIONS ? FormationDataManager::Get(award.target_value) : nullptr;
  return formation ? formation->LoadIcon() : "";
}
static int ShirtOf(FootballerPositionType position) {
  switch (position) {
    case FootballerPositionType::FW: return 9;
    case FootballerPositionType::MF: return 7;
    case FootballerPositionType::DF: return 5;
    default: return 1;
  }
}
void AwardIcon::ShowFace() {
  auto footballer = PcFootballerDataManager::Get(FootballerIn(award_));
  if (!footballer) footballer = PcFootballerDataManager::Get(1);
  if (footballer) face->Show(PlayerAvatar::AvatarInfomation::Of(*footballer, ShirtOf(footballer->position_id)));
}
void AwardIcon::SetParam(const AwardItem& award) {
  award_ = award;
  face->object().SetActive(IsFootballer(award));
  picture->SetActive(GameCommonManager::ChangeImage(picture.Get(), PictureOf(award)));
  if (IsFootballer(award)) ShowFace();
  if (count) count->SetText(ShortCountOf(award));
  SetTaken(false);
  SetEnable(true);
}
void AwardIcon::SetEnable(bool shown) { object().SetActive(shown); }
void AwardIcon::SetTaken(bool taken) {
  is_taken_ = taken;
  if (taken_mark) taken_mark->SetActive(taken);
}

void AwardIcon::OnButtonClick() {
  if (KindOf(award_) == TARGET_TYPE::ITEM) Sound::PlayDecideSE();
  std::optional<ProfileWindow::SubInfo> line;
  if (is_taken_) line = {Say("MSG_PROFILE_T_FOUND"), true};
  auto* profile = IsFootballer(award_) ? ProfileWindow::Open(award_, {}, line) : nullptr;
  if (profile) profile->LieOver(object());
}

}  // namespace game
