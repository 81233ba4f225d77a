#include "game/ui/profile/param_set.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"

namespace game {

COMPONENT(ParamNumber, engine::Component, eBasic, eAdd, ePlusIcon, bonus_color)
COMPONENT(ParamSet, engine::Component, eParent, eField, eKeeper, e_Arrow, eBaseNumFormat, eBonusNumFormat)

static engine::Vec3 Mirrored(engine::Vec3 scale, bool flag) {
  if (flag == (scale.x > 0)) scale.x = -scale.x;
  return scale;
}

// ---- one row. It may be filled in before it is first shown.

void ParamNumber::FindArrows() {
  if (m_iconParent) return;
  m_iconParent = object().Find(ARROW_BASE_OBJ);
  engine::GameObject* up = m_iconParent ? m_iconParent->Find(ARROW_UP_OBJ) : nullptr;
  engine::GameObject* down = m_iconParent ? m_iconParent->Find(ARROW_DOWN_OBJ) : nullptr;
  if (!up || !down) return;
  m_icon = {up, down};
  for (auto& arrow : m_icon) arrow->SetActive(false);
  m_Scale = up->placement().scale;
}

static std::string AsShown(const std::string& number, const std::string& format) {
  const size_t most = GameConstantDataManager::Get("MAX_PLAYER_PARAM_DIGITS")->intValue;
  return Utility::StringFormat(format, number.substr(0, most));
}
void ParamNumber::SetNumber(const std::string& base, const std::string& add, const std::string& baseFormat,
                            const std::string& addFormat, Show show, const engine::Color& baseColor) {
  eBasic->SetText(AsShown(base, baseFormat));
  eBasic->SetColor(baseColor);
  SetIcon(show);
  if (ePlusIcon) ePlusIcon->SetActive(!add.empty());
  eAdd->SetText(add.empty() ? "" : AsShown(add, addFormat));
  if (add.empty()) return;
  eAdd->SetColor(bonus_color);
  if (auto* plus = ePlusIcon ? ePlusIcon->Get<engine::Text>() : nullptr) plus->SetColor(bonus_color);
}
void ParamNumber::SetIcon(Show show) {
  FindArrows();
  if (!m_iconParent) return;
  const bool has_arrow = show != ALL && m_icon[0];
  m_iconParent->SetActive(has_arrow);
  for (int i = 0; has_arrow && i < 2; ++i) {
    m_icon[i]->SetScale(m_Scale);
    m_icon[i]->SetActive(i == show);
  }
}
void ParamNumber::SetReverseIcon(bool flag) {
  FindArrows();
  m_Scale = Mirrored(m_Scale, flag);
}

// ---- the column

static std::vector<engine::Ref<engine::GameObject>> RowsOf(engine::GameObject* block) {
  std::vector<engine::Ref<engine::GameObject>> rows(block ? block->ChildCount() : 0);
  for (size_t i = 0; i < rows.size(); ++i) rows[i] = block->Find(Utility::StringFormat("Param{0:D2}", i));
  return rows;
}
void ParamSet::Prepare() {
  if (std::exchange(m_startEnd, true)) return;
  if (eParent) {
    eFieldPlayer = RowsOf(eField.Get());
    eGoalKeeper = RowsOf(eKeeper.Get());
    m_baseNumFormat = Say(eBaseNumFormat);
    m_bonusNumFormat = Say(eBonusNumFormat);
  }
  if (e_Arrow) m_ArrowScale = e_Arrow->placement().scale;
  SetView(m_keeper);
}

void ParamSet::SetView(bool keeper) {
  m_keeper = keeper;
  if (eKeeper) eKeeper->SetActive(keeper);
  if (eField) eField->SetActive(!keeper);
}
engine::GameObject* ParamSet::Row(int id) {
  Prepare();
  const Rows& rows = m_keeper ? eGoalKeeper : eFieldPlayer;
  return id >= 0 && id < static_cast<int>(rows.size()) ? rows[id].Get() : nullptr;
}
ParamNumber* ParamSet::GetParamNumber(int id) {
  engine::GameObject* row = Row(id);
  return row ? row->Get<ParamNumber>() : nullptr;
}
void ParamSet::SetNumber(int id, const std::string& basic, const std::string& add, const engine::Color& baseColor,
                         ParamNumber::Show show) {
  if (auto* number = GetParamNumber(id))
    number->SetNumber(basic, add, m_baseNumFormat, m_bonusNumFormat, show, baseColor);
}
void ParamSet::SetText(int id, const std::string& label) {
  engine::GameObject* row = Row(id);
  if (auto* text = row ? row->Get<engine::Text>() : nullptr) text->SetText(label);
}
void ParamSet::SetReverseArrow(bool flag) {
  Prepare();
  if (!e_Arrow) return;
  m_ArrowScale = Mirrored(m_ArrowScale, flag);
  e_Arrow->SetScale(m_ArrowScale);
}

}  // namespace game
