#pragma once
// A box with a list that drops down. One list is open at a time.
//
//   auto& box = *ExtUI::ComboBox::Create("Country")->Get<ExtUI::ComboBox>();
//   for (auto& country : countries) box.Add(country.name);
//   box.SetSelectIndex(0);
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine { class Button; class GridGroup; class Image; class ScrollView; class Text; }

namespace game::ExtUI {

class DropDownList;

class ComboBox : public engine::Component {
 public:
  static engine::GameObject* Create(const std::string& name = {});

  int Add(const std::string& text);   // its index; -1 without a list
  void Add(const std::vector<std::string>& texts);
  void Reset();                       // no items; the box keeps its text

  void SetSelectIndex(int index);
  int GetSelectIndex() const { return m_selected; }   // -1: none yet
  void ApplySelectItem(int index) { SetSelectIndex(index); }
  std::string GetText() const;
  std::string GetText(int index) const;
  void SetText(const std::string& text);

  void SetPosition(const engine::Vec3& position);
  void SetSize(engine::Vec2 size);
  void SetMax(int rows);              // that the list shows at once
  void SetTextFontSize(int size);
  void OnClickPullDown();

  engine::Vec2 _Spacing{1, 1}, _ComboBoxSize{160, 30};   // the box's height is that of a row, too
  int _DropDownListMax = 5;
  engine::Ref<engine::Text> _Text;
  engine::Ref<engine::Button> _PullDownButton;
  engine::Ref<DropDownList> _DropDownList;
  void Describe(engine::Fields& fields) override;

 private:
  friend class DropDownList;
  void OnCreate() override;
  void OnLateFrame() override;
  void Refresh();
  static inline engine::Ref<ComboBox> last_pressed_;
  int m_selected = -1;
};

class DropDownList : public engine::Component {
 public:
  int Add(const std::string& text);
  void Reset();
  int Count() const { return m_units.size(); }
  std::string GetText(int index) const;
  void Refresh();       // places and sizes, by the box's
  void Open(bool open);

  engine::Ref<ComboBox> _ComboBox;
  engine::Ref<engine::ScrollView> _ScrollRect;
  engine::Ref<engine::GridGroup> _Layout;
  engine::Ref<engine::GameObject> _Scrollbar;   // shown while there are more items than rows
  engine::Ref<engine::GameObject> _Item;        // copied for each item; its look
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<engine::Ref<engine::GameObject>> m_units;
};

// An entry of the list. A click on its object picks it.
class Item : public engine::Component {
 public:
  void Init(ComboBox* box, DropDownList* list, int index, const std::string& text);
  void OnClickItem();
  void SetIndex(int index) { m_index = index; }
  int GetIndex() const { return m_index; }
  void SetText(const std::string& text);
  std::string GetText() const;
  std::string GetName() const { return GetText(); }
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  engine::Ref<ComboBox> _ComboBox;
  engine::Ref<DropDownList> _DropDownList;
  engine::Ref<engine::Text> m_text;
  int m_index = -1;
};

}  // namespace game::ExtUI
