#pragma once
// Four small tools that developers put into scenes of their own. Nothing of the game needs or feeds them.
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/log_listener.h"

namespace engine { class ScrollView; class Text; }

namespace game {

// The errors of the log, as they come. Debug/ErrorLog is such a window.
class NetWorkTestLogView : public engine::Component {
 public:
  static constexpr size_t kMost = 200;   // and the newest one
  engine::Ref<engine::GameObject> DebugText, DebugWindow;   // with the text, and with the scroll view around it
  void LoggedCb(std::string_view line, std::string_view stack_trace, engine::LogLevel type);   // from any thread
  void LoggedCb(std::string_view line);
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  std::mutex mutex_;                     // of the next two
  bool isLogUpdate = false;
  std::deque<std::string> _logList;
  std::unique_ptr<engine::LogListener> listener_;
  engine::Ref<engine::Text> _logText;
  engine::Ref<engine::ScrollView> _scrollRect;
};

// The last calls to the server with their parameters, the newest one first. Debug/ApiList shows them.
class DebugApiListScene : public engine::Component {
 public:
  static constexpr size_t apiListMax = 15;
  struct ApiTable {
    std::string name, param;
  };
  static inline std::deque<ApiTable> debugApiList;
  static void AddApi(std::string name, std::string param);
  engine::Ref<engine::Text> text;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

// Says on its child "Text" whether a setting is on.
class DebugSettingButton : public engine::Component {
 public:
  bool enable = true;
  void Click();
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { enable = false; }
};

// What a viewer of footballers' motions begins with.
class TestAnimViewer : public engine::Component {
 public:
  struct AssetElement {
    bool IsLoad = false;
    std::string FileName;
    FIELDS(IsLoad, FileName)
  };
  struct AnimationElement {
    std::string AnimName, LayerName, AnimatorCtrl;   // the last one names a file of content/clips
    FIELDS(AnimName, LayerName, AnimatorCtrl)
  };
  struct AnimationClipElement {
    std::string Clip, FileName;
    FIELDS(Clip, FileName)
  };
  struct GuiStyle {
    int fontSize = 24;
  };

  engine::Ref<engine::GameObject> OrbitCamera, FloorObject;
  std::vector<AssetElement> AssetBundleFiles;
  std::vector<AnimationClipElement> AnimationClips;
  std::vector<AnimationElement> playInfos;
  GuiStyle guiStyle;
  float guiScale = 1;
  std::string playAnimatorState;
  int currentLayerNum = 0;
  bool isDisplayFloor = false;
  float gui_height = 0;                  // of what stands in the column so far
  void LayoutSpace(float magnitude) { gui_height += guiStyle.fontSize * magnitude; }
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

}  // namespace game
