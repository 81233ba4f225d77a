#pragma once
// The lines of a list that turns its pages: those of one page are filled again for the next.
//
//   lines_.HideAll();
//   for (auto& notice : page) lines_.Show(*row).SetParam(notice);
#include <vector>

#include "engine/core/object.h"

namespace game {

template <class Panel> class PanelPool {
 public:
  Panel& Show(engine::GameObject& original) {   // a free one; when there is none, a copy beside the original
    if (used_ == panels_.size()) panels_.push_back(original.Clone(original.parent()).template Get<Panel>());
    Panel& panel = *panels_[used_++];
    panel.object().SetActive(true);
    return panel;
  }
  void HideAll() {
    for (auto& panel : panels_) panel->object().SetActive(false);
    used_ = 0;
  }
  size_t size() const { return used_; }
  Panel* Find(const auto& fits) const {   // among those that are shown
    for (size_t i = 0; i < used_; ++i)
      if (fits(*panels_[i])) return panels_[i].Get();
    return nullptr;
  }

 private:
  std::vector<engine::Ref<Panel>> panels_;
  size_t used_ = 0;
};

}  // namespace game
