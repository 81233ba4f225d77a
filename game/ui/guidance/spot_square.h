#pragma once
// Covers the screen but for one rectangular hole, through which fingers reach what lies below.
//
//   square->SetSpotObject(scout_button, {1.1f, 1.1f}, false);
#include <array>

#include "engine/core/object.h"

namespace engine { class Image; }

namespace game {

class SpotSquare : public engine::Component {
 public:
  enum class FadeType { NONE, CLEAR, BLACK };
  enum { PANEL_INDEX_LEFT, PANEL_INDEX_RIGHT, PANEL_INDEX_UP, PANEL_INDEX_DOWN, PANEL_INDEX_NUM };
  static constexpr int SCREEN_WIDTH = 1600, SCREEN_HEIGHT = 1000;   // wider screens are covered as well
  static constexpr float FADEBLACK_VAL = 0.6f, FADESPEED = 0.05f;   // the cover's alpha; a frame's step

  // `clear`: nothing is dimmed. Places count from the screen's middle; a hole by numbers is there in the next frame.
  void SetSpotPosition(int x, int y, int width, int height, bool clear);
  void SetSpotObject(const engine::GameObject& object, engine::Vec2 scale, bool clear);
  // From the left edge of the one to the right edge of the other, or only to its left edge; as high as the first.
  void SetSpotObject2Object(const engine::GameObject& left, const engine::GameObject& right, engine::Vec2 scale);
  void SetSpotLLObject2RLObject(const engine::GameObject& left, const engine::GameObject& right, engine::Vec2 scale);
  void SetSpotPanel();   // lays the panels out now

  engine::GameObject* SetObject(const engine::GameObject& object);   // a copy above the cover, in its place
  void DeleteObject();                                                // all copies

  void SetAlpha(float alpha);
  void StartAlphaFade(float alpha);   // at once, but the cover's own alpha comes in steps
  void SetAlphaFade(FadeType fade);   // from the present alpha

  std::array<engine::Ref<engine::Image>, PANEL_INDEX_NUM> e_Panel;   // left, right, up, down
  engine::Ref<engine::GameObject> e_ParentObj;                       // of the copies; none: the child "Panel"
  int e_Xpos = 0, e_Ypos = 0, e_Width = 0, e_Height = 0;             // the hole: its middle and its size
  bool e_SetSizeFlag = false;                                        // lays out in each frame
  bool e_SetClearFlag = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  engine::Rect PlaceOf(const engine::GameObject& object) const;
  void SetSpot(engine::Rect hole, engine::Vec2 scale, bool clear);
  void Fade();
  FadeType m_fadeType = FadeType::NONE;
  float m_fadeAlpha = 0;
};

}  // namespace game
