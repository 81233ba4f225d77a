#pragma once
// Shows each half of a match as scenes, one after the other: its chances, the set piece that a foul leads to, the joy after a
// goal. Then the match goes on at half time, or ends with its result.
//
//   CutSceneChain::Join();   // once: from then on, whatever TheGame plays is shown
//
// Whoever ends a scene has covered the picture (EndTrigger, SceneSkipButton) and asks for one of the ways below. What comes
// next is decided at once; the way there takes some frames, and ends nowhere when the match is dropped meanwhile.
#include "game/stage/cut_scene.h"

namespace game {

class TheGame;
enum class SceneName : int;

class CutSceneChain {
 public:
  static void Join();
  static void EndMatch();                                 // from wherever: nothing of it stays
  static SceneName GetCutSceneName(int finish_pattern);   // with which a chance begins

  // As soon as a half's first chance is known: its scene waits, hidden. Cancelled when that half doesn't count after all.
  static void PreloadCutScene(int finish_pattern);
  static void CancelCutSceneLoad();

  static void LeadOn(CutScene& scene, CutScene::Next next);
  static void SkipRemainingScenes();                      // of this half; of the whole match when it is shown again
  static void ReplayAll();                                // from the first chance on, with the same casts

  // How a goal is celebrated: as before, when it is seen again.
  static SceneName ChoosePerformanceScene(const TheGame& game, FinishPattern& chance);
};

}  // namespace game
