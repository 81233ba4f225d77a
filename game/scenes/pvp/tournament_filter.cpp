#include "game/scenes/pvp/tournament_filter.h"

#include <algorithm>
#include <utility>

#include "engine/core/component.h"
#include "game/app/back_button.h"
#include "game/data/constants.h"
#include "game/models/field_effect_tables.h"
#include "game/platform/sound.h"
#include "game/team/pvp_regulation_data.h"
#include "game/ui/widgets/toggle_button.h"

namespace game {

using Matching = PvpTournamentFilterMatching;

COMPONENT(PvpTournamentFilterPresenter, engine::Component, e_regulationToggles, e_fieldToggles, e_fieldEffectObjects,
          OnClickDecision, OnClickReturn)

// ---- what is wanted

bool Matching::IsMatching(const PvpScheduleData& schedule) const {
  if (!m_regulationCategory && !m_fieldEffectCategory) return true;
  return IsRegulationWanted(schedule) || IsFieldEffectWanted(schedule);
}
bool Matching::IsRegulationWanted(const PvpScheduleData& schedule) const {
  using Category = PvpRegulationData::Category;
  static constexpr std::pair<Category, RegulationCategory> kFlags[] = {
      {Category::CLUB_LEVEL, CLUB_LEVEL}, {Category::RARITY, RARITY}, {Category::FORMATION, FORMATION},
      {Category::NATIONALITY, NATIONALITY}, {Category::NFT, NFT}, {Category::NEED_PLAYERS, NEED_PLAYERS},
      {Category::TEAM_STRENGTH, TEAM_STRENGTH}, {Category::COUNTRIES, NATIONALITY}, {Category::TOTAL_WEIGHT, TEAM_STRENGTH}};
  const PvpRegulationData regulation(RegulationDataManager::Get(schedule.regulation_id));
  return std::ranges::any_of(kFlags, [&](auto& flag) { return m_regulationCategory & flag.second && regulation.IsExist(flag.first); });
}

static int FlagOf(const FieldEffectsData& effect) {
  using Type = FieldEffectConditionsData::ConditionType;
  using enum Matching::FieldEffectCategory;
  static constexpr std::pair<Type, Matching::FieldEffectCategory> kFlags[] = {
      {Type::NATIONALITY, NATIONALITY}, {Type::FOOTBALLER, FOOTBALLER}, {Type::RARITY, RARITY}, {Type::FORMATION, FORMATION},
      {Type::NFT, NFT}};
  auto condition = effect.GetCondition();
  for (auto& [type, flag] : kFlags) if (condition && condition->condition_type == type) return static_cast<int>(flag);
  return 0;
}
bool Matching::IsFieldEffectWanted(const PvpScheduleData& schedule) const {
  if (!m_fieldEffectCategory) return false;
  const auto effects = FieldEffectsDataManager::GetFieldEffectsByGroup(schedule.GetFieldEffectGroup());
  return std::ranges::any_of(effects, [this](auto& effect) { return m_fieldEffectCategory & FlagOf(*effect); });
}

// ---- the window

template <class Toggles> static void Init(engine::Component& owner, const Toggles& toggles, int& chosen) {
  chosen = 0;
  for (auto& each : toggles)
    each.toggle->Init(0, false, {&owner, [&chosen, flag = static_cast<int>(each.Category)](int, bool is_on) {
      chosen = is_on ? chosen | flag : chosen & ~flag;
    }});
}
void PvpTournamentFilterPresenter::Setup(CallbackFunc decided) {
  m_callbackFunc = std::move(decided);
  object().SetActive(true);
  BackButtonManager::Instance().AddList(&object(), false);
  Init(*this, e_regulationToggles, m_regulationCategory);
  Init(*this, e_fieldToggles, m_fieldEffectCategory);
  const bool has_effects = GameConstantDataManager::GetOrDefault("FIELD_EFFECTS_ENABLED", 0) == 1;
  for (auto& part : e_fieldEffectObjects) part->SetActive(has_effects);
}
void PvpTournamentFilterPresenter::OnClickDecision() {
  Sound::PlayDecideSE();
  const CallbackFunc decided = std::exchange(m_callbackFunc, nullptr);
  Close();
  decided(m_regulationCategory, m_fieldEffectCategory);
}
void PvpTournamentFilterPresenter::OnClickReturn() {
  Sound::PlayCancelSE();
  Close();
}
void PvpTournamentFilterPresenter::Close() {
  BackButtonManager::Instance().DeleteList(&object());
  object().SetActive(false);
}
void PvpTournamentFilterPresenter::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickReturn(); });
}

}  // namespace game
