#include "game/scenes/scout/reveal/acquisition_cards.h"

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/scout/reveal/scout_effects.h"

namespace game::Scout {

COMPONENT_NAMED("Scout.AcquisitionPlayer", AcquisitionPlayer, ScoutBase, ePlayerObject, eRarityObject,
                eRarityFlashObject, eNameObject, eYarnAnimator, eStarAnimator, ePlayerAnimator, eNameAnimator, eTextName,
                eImagePlayer, eImageRarity, eImageNationality, eImagePosition, eRarityStarTiming, eRarityFlashTiming,
                ePlayerTiming, eNameTiming, eRaritySeTiming, eRaritySeMargin)
COMPONENT_NAMED("Scout.AcquisitionItem", AcquisitionItem, ScoutBase, eNameObject, eNameAnimator, eTextName, eNameTiming)

// A step of a card: once its moment has come, its object appears and moves in.
static bool Comes(bool& has_come, bool is_time, engine::GameObject& object, engine::Animator& animator, const char* trigger) {
  if (!is_time || std::exchange(has_come, true)) return false;
  object.SetActive(true);
  animator.SetTrigger(trigger);
  animator.Advance(0);   // no frame shows it where it will be
  return true;
}

// ---- somebody

void AcquisitionPlayer::OnEnable() {
  m_time = 0;
  m_raritySe = 0;
  m_starIn = m_starFlash = m_playerIn = m_nameIn = false;
  for (auto& part : {ePlayerObject, eRarityObject, eRarityFlashObject, eNameObject}) part->SetActive(false);
  Fill();
}
void AcquisitionPlayer::Fill() {
  const auto footballer = FootballerOf(m_target);
  m_rarityId = footballer ? footballer->rarity_id : 0;
  if (!footballer) return;
  const std::string name = Say("MSG_COMMON_T_PLAYERNAME");
  eTextName->SetText(Utility::StringFormat(name, footballer->name, footballer->playing_year));
  eYarnAnimator->Play(std::to_string(m_rarityId));
  eImagePlayer->Show(PlayerAvatar::AvatarInfomation::Of(*footballer, 10));
  GameCommonManager::SetRarityImage(eImageRarity.Get(), m_rarityId);
  GameCommonManager::SetNationalityImage(eImageNationality.Get(), footballer->nationality_id);
  GameCommonManager::SetPositionImage(eImagePosition.Get(), footballer->position_id);
}
void AcquisitionPlayer::SetActive(bool active) {
  ScoutBase::SetActive(active);
  if (active) return;
  eTextName->SetText("");
  eImagePlayer->Clear();
  for (auto& image : {eImageRarity, eImageNationality, eImagePosition}) GameCommonManager::ImageDestroy(image.Get());
  mLayoutedCallback(false);
}

void AcquisitionPlayer::OnFrame() {
  m_time += static_cast<float>(engine::Clock::delta);
  Comes(m_starIn, m_time >= eRarityStarTiming, *eRarityObject, *eStarAnimator, "StarIn");
  Comes(m_starFlash, m_time >= eRarityFlashTiming, *eRarityFlashObject, *eStarAnimator, "StarFlash");
  PlayRaritySe();
  Comes(m_playerIn, m_time >= ePlayerTiming, *ePlayerObject, *ePlayerAnimator, "PlayerIn");
  if (Comes(m_nameIn, m_time >= eNameTiming, *eNameObject, *eNameAnimator, "NameIn") && mLayoutedCallback) mLayoutedCallback(true);
}
// One a frame, also when the clock was set forward.
void AcquisitionPlayer::PlayRaritySe() {
  const bool is_first = m_raritySe == 0;
  if ((!is_first && m_raritySe >= m_rarityId) || m_time < eRaritySeTiming + eRaritySeMargin * (m_raritySe - 1)) return;
  Sound::Play(Sound::SE::ID_033);
  ++m_raritySe;
}

// ---- something

void AcquisitionItem::OnEnable() {
  m_time = 0;
  m_nameIn = false;
  eNameObject->SetActive(false);
  const std::string name = IsItem(m_target) ? GameCommonManager::GetItemName(m_target.TargetValue) : "";
  eTextName->SetText(Say("MSG_GACHADETAIL_T_45", name));
}
void AcquisitionItem::OnFrame() {
  m_time += static_cast<float>(engine::Clock::delta);
  Comes(m_nameIn, m_time >= eNameTiming, *eNameObject, *eNameAnimator, "NameIn");
}

}  // namespace game::Scout
