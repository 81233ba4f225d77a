#pragma once
// A trophy ceremony after a final, for whichever cup has one:
//
//   ChampionshipController::Open({.place = 1, .cup_name = "Harbour Cup"}, {this, [this] { GoOn(); }});
//
// It hides the screen that opens it until it is over. A tap on Skip ends it. Developers see it by the mark "debug_ceremony"
// in preferences.json, which is the place, on the way into career.
#include "engine/core/callback.h"
#include "game/app/scene_changer.h"
#include "game/scenes/career/ceremony/championship_parts.h"
#include "game/ui/menu/menu_define.h"

namespace game {

class ChampionshipController : public engine::Component {
 public:
  using Callback = engine::Callback<void()>;
  using Honours = ChampionshipPart::Honours;      // its slots are chosen here
  enum class STATE { IDLE, INIT, IN, A_PART, B_PART, OUT, TERM };
  enum class PART { A, B };
  static ChampionshipController* Open(Honours honours, Callback callback, PART first = PART::A);
  static void CloseOpen();                        // whoever leads the player elsewhere; its callback isn't called

  void ClickSkipButton();
  void End();                                     // fades out; ends at once before anything was seen, or while it fades
  bool IsEnd() const { return m_term; }
  STATE State() const { return m_state; }

  engine::Ref<Championship_00_Scene> m_a_part;
  engine::Ref<Championship_01_Scene> m_b_part;
  engine::Ref<engine::GameObject> side;           // where the footballers wait whose doubles are shown
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  void Init(Honours honours, Callback callback);
  void HideScreen();
  void ShowScreen();
  engine::Step<> RingIn();
  engine::Step<> Play(PART first);
  engine::Step<> Leave();
  void endScene();
  Honours honours_;
  Callback m_callback;
  STATE m_state = STATE::IDLE;
  bool m_term = false;
  std::vector<engine::Ref<engine::GameObject>> hidden_;
  std::optional<MenuDefine::MENU_TYPE> menu_;     // that the screen had; none: it is still there
  static inline engine::Ref<ChampionshipController> open_;
};

// Which of the eleven stands where: the captain in front, if there is one, and the others as it comes.
std::vector<int> DrawChampionshipSlots(int captain);

// The component of that type on a loaded scene's root, whose canvases are switched off. None: there is no such scene or
// component.
engine::GameObject* HideCanvasesOf(SceneName scene);
template <class T> T* getChampionshipScene(SceneName scene) {
  engine::GameObject* root = HideCanvasesOf(scene);
  return root ? root->Get<T>() : nullptr;
}

}  // namespace game
