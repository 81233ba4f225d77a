#pragma once
// The back key acts on whatever lies on top. Screens and dialogs add their object when they open, take it away when
// they close, and ask each frame:
//
//   BackButtonManager::Instance().BackButtonProc(&object(), [this] { Close(); });
#include <functional>
#include <vector>

#include "engine/core/component.h"

namespace game {

class BackButtonManager : public engine::Component {
 public:
  static BackButtonManager& Instance();   // made from its template on first use
  static bool IsInstance() { return static_cast<bool>(m_instance); }
  using Callback = std::function<void()>;
  static constexpr const char* RESOURCE_NAME = "Common/BackButtonManager";
  static constexpr size_t GAMEOBJECT_LIST_NUM = 10;

  // False when it is in the list already, or ten others are. With `flg` it only waits, to lie above the next one added.
  bool AddList(engine::GameObject* obj, bool flg);
  void AddBelow(engine::GameObject* obj);   // under all others: their turn comes first
  void DeleteList(engine::GameObject* obj);
  void RefreshBackButton();   // forgets objects that are gone

  bool IsBackKey(engine::GameObject* obj);   // true once for each press, and only for the newest object that is shown
  // Runs the callback, or the menu's return button, unless the screen is covered or waits for something.
  void BackButtonProc(engine::GameObject* obj, const Callback& callback);
  void BackButtonProc(engine::GameObject* obj);

  // Something that takes the back key lies over it: a dialog, a window, a card.
  bool IsCovered(const engine::GameObject& obj) const;
  int GetActiveObjectCount() const;
  bool IsRegisterObject(engine::GameObject* go) const;
  bool mIsAddBackButton = true;   // off: the next menu screen that is entered does not add itself
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  static inline engine::Ref<BackButtonManager> m_instance;
  std::vector<engine::Ref<engine::GameObject>> m_gameObjectList;
  engine::Ref<engine::GameObject> m_oldObj;
  bool m_isKeyDown = false;
};

}  // namespace game
