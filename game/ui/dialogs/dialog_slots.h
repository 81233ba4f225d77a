#pragma once
// Which dialogs are open: one place for each kind, and a question by the name of each.
#include <array>

#include "game/ui/dialogs/dialog.h"

namespace game {

class DialogSlots {
 public:
  using CallType = DialogCallType;
  bool IsExist(CallType type) const { return static_cast<bool>(objectDialog.at(static_cast<int>(type))); }
  bool IsExistDialogAll() const {   // any but the login's and the list of news
    for (int i = 0; i < kKinds; ++i) {
      auto type = static_cast<CallType>(i);
      if (type != CallType::GrpcInitLogin && type != CallType::NewsList && IsExist(type)) return true;
    }
    return false;
  }

  bool IsExistBaseDialog() const { return IsExist(CallType::Base); }
  bool IsExistErrorDialog() const { return IsExist(CallType::Error); }
  bool IsExistNewsDialog() const { return IsExist(CallType::News); }
  bool IsExistSelectWindowDialog() const { return IsExist(CallType::SelectWindow); }

  // The selection by where it stands: over other dialogs, or under them.
  bool IsExistSelectWindowUpDialog() const { return IsExistSelectWindowDialog() && m_isPriorityUp; }
  bool IsExistSelectWindowNormalDialog() const { return IsExistSelectWindowDialog() && !m_isPriorityUp; }

 protected:
  static constexpr int kKinds = static_cast<int>(CallType::Kind);
  std::array<engine::Ref<engine::GameObject>, kKinds> objectDialog;
  bool m_isPriorityUp = false;
};

}  // namespace game
