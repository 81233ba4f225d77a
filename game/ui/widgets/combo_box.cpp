#include "game/ui/widgets/combo_box.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/rects.h"

namespace game::ExtUI {

using engine::GameObject;
using engine::Vec2;

COMPONENT_NAMED("ComboBox", ComboBox, engine::Component, _Spacing, _ComboBoxSize, _DropDownListMax, _Text,
                _PullDownButton, _DropDownList, OnClickPullDown)
COMPONENT_NAMED("DropDownList", DropDownList, engine::Component, _ComboBox, _ScrollRect, _Layout, _Scrollbar, _Item)
COMPONENT_NAMED("ExtUI.Item", Item, engine::Component)

static constexpr Vec2 kMiddle{0.5f, 0.5f}, kTop{0.5f, 1};

// The box

GameObject* ComboBox::Create(const std::string& name) {
  GameObject* made = engine::Create("Common/ExtUI/ComboBox");
  if (made && !name.empty()) made->name = name;
  return made;
}
void ComboBox::OnCreate() {
  if (_DropDownList) _DropDownList->Open(false);
  Refresh();
}
void ComboBox::OnLateFrame() {
  if (last_pressed_.Get() != this && _DropDownList) _DropDownList->object().SetActive(false);
}
void ComboBox::OnClickPullDown() {
  last_pressed_ = this;
  if (_DropDownList) _DropDownList->Open(!_DropDownList->object().active_self());
}

int ComboBox::Add(const std::string& text) { return _DropDownList ? _DropDownList->Add(text) : -1; }
void ComboBox::Add(const std::vector<std::string>& texts) {
  for (auto& text : texts) Add(text);
}
void ComboBox::Reset() {
  if (_DropDownList) _DropDownList->Reset();
}
void ComboBox::SetSelectIndex(int index) {
  if (!_DropDownList || !_Text) return;
  m_selected = index;
  _Text->SetText(_DropDownList->GetText(index));
}
std::string ComboBox::GetText() const { return _Text ? _Text->text : std::string(); }
std::string ComboBox::GetText(int index) const { return _DropDownList ? _DropDownList->GetText(index) : std::string(); }

void ComboBox::SetText(const std::string& text) {
  if (_Text) _Text->SetText(text);
  Refresh();
}
void ComboBox::SetPosition(const engine::Vec3& position) {
  SetLocalPosition(object(), position);
  Refresh();
}
void ComboBox::SetSize(Vec2 size) {
  _ComboBoxSize = size;
  Refresh();
}
void ComboBox::SetMax(int rows) {
  _DropDownListMax = rows;
  Refresh();
}
void ComboBox::SetTextFontSize(int size) {
  if (_Text) _Text->SetSize(size);
  Refresh();
}

static void Put(GameObject& object, Vec2 anchor, Vec2 size, const engine::Vec3& from_middle) {
  SetAnchors(object, anchor, kMiddle);
  object.SetSize(size);
  Vec2 middle = object.parent()->LocalRect().center();
  SetLocalPosition(object, from_middle + middle);
}
void ComboBox::Refresh() {
  auto [width, height] = _ComboBoxSize;
  object().SetSize(_ComboBoxSize);
  if (_PullDownButton) Put(_PullDownButton->object(), kMiddle, {height, height}, {(width - height) / 2, 0});
  if (_DropDownList) _DropDownList->Refresh();
}

// The list

void DropDownList::Refresh() {
  if (!_ComboBox) return;
  auto [width, row] = _ComboBox->_ComboBoxSize;
  float shown = row * std::min(_ComboBox->_DropDownListMax, Count()), all = row * Count();
  Put(object(), kTop, {width, shown}, {0, -(_ComboBox->_Spacing.y + (row + shown) / 2)});
  if (_Layout) {
    _Layout->cell = _ComboBox->_ComboBoxSize;
    Put(_Layout->object(), kTop, {width, all}, {0, std::min(0.f, (shown - all) / 2)});
  }
  if (!_Scrollbar) return;
  float bar = _Scrollbar->RectSize().x;
  Put(*_Scrollbar, kMiddle, {bar, shown}, {(width - bar) / 2, 0});
  _Scrollbar->SetActive(Count() > _ComboBox->_DropDownListMax);
}
void DropDownList::Open(bool open) {
  object().SetActive(open);
  Refresh();
}
int DropDownList::Add(const std::string& text) {
  if (!_ComboBox || !_Layout || !_Item) return -1;
  GameObject& unit = _Item->Clone(&_Layout->object());
  unit.name = text;
  unit.SetActive(true);
  Item* item = unit.Get<Item>();
  (item ? *item : unit.Add<Item>()).Init(_ComboBox.Get(), this, Count(), text);
  m_units.push_back(&unit);
  Refresh();
  return Count() - 1;
}
void DropDownList::Reset() {
  for (auto& unit : m_units) if (unit) unit->SetActive(false), unit->Destroy();
  m_units.clear();
  Refresh();
}
std::string DropDownList::GetText(int index) const {
  GameObject* unit = index >= 0 && index < Count() ? m_units[index].Get() : nullptr;
  Item* item = unit ? unit->Get<Item>() : nullptr;
  return item ? item->GetText() : std::string();
}

// An entry

void Item::OnCreate() {
  if (auto* button = Get<engine::Button>()) button->click.Add(this, [this] { OnClickItem(); });
}
void Item::Init(ComboBox* box, DropDownList* list, int index, const std::string& text) {
  if (box) _ComboBox = box;
  if (list) _DropDownList = list;
  if (!_ComboBox || !_DropDownList) return;
  m_text = object().GetBelow<engine::Text>();
  m_index = index;
  SetText(text);
}
void Item::OnClickItem() {
  if (_ComboBox) _ComboBox->ApplySelectItem(m_index);
  if (_DropDownList) _DropDownList->object().SetActive(false);
}
void Item::SetText(const std::string& text) {
  if (m_text) m_text->SetText(text);
}
std::string Item::GetText() const { return m_text ? m_text->text : std::string(); }

}  // namespace game::ExtUI
