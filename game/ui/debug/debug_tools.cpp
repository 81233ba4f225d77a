#include "game/ui/debug/debug_tools.h"

#include "engine/loop.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(NetWorkTestLogView, engine::Component, DebugText, DebugWindow)
COMPONENT(DebugApiListScene, engine::Component, text)
COMPONENT(DebugSettingButton, engine::Component, enable, Click)
COMPONENT(TestAnimViewer, engine::Component, OrbitCamera, FloorObject, AssetBundleFiles, AnimationClips, playInfos)

// ---- errors

void NetWorkTestLogView::OnStart() {
  _logText = DebugText->Get<engine::Text>();
  _scrollRect = DebugWindow->Get<engine::ScrollView>();
  listener_ = std::make_unique<engine::LogListener>(
      [this](engine::LogLevel type, std::string_view line) { LoggedCb(line, "", type); });
}

void NetWorkTestLogView::LoggedCb(std::string_view line, std::string_view, engine::LogLevel type) {
  if (type == engine::LogLevel::Error) LoggedCb(line);
}
void NetWorkTestLogView::LoggedCb(std::string_view line) {
  std::lock_guard lock(mutex_);
  if (_logList.size() > kMost) _logList.pop_front();
  _logList.emplace_back(line);
  isLogUpdate = true;
}
void NetWorkTestLogView::OnFrame() {
  std::string text;
  {
    std::lock_guard lock(mutex_);
    if (!std::exchange(isLogUpdate, false)) return;
    for (auto& line : _logList) text += (text.empty() ? "" : "\n") + line;
  }
  _logText->SetText(text);
  _scrollRect->SetNormalizedPosition({0, 0});
}

// ---- calls

void DebugApiListScene::AddApi(std::string name, std::string param) {
  debugApiList.push_back({std::move(name), std::move(param)});
  if (debugApiList.size() > apiListMax) debugApiList.pop_front();
}
void DebugApiListScene::OnFrame() {
  std::string shown = "API Send List\n\n";
  for (auto call = debugApiList.rbegin(); call != debugApiList.rend(); ++call)
    shown += "API_Name: " + call->name + "\nParam: " + call->param + "\n";
  if (shown != text->text) text->SetText(shown);
}

// ---- settings and motions

void DebugSettingButton::Click() {
  enable = !enable;
  object().Find("Text")->Get<engine::Text>()->SetText(enable ? "ON" : "OFF");
}

void TestAnimViewer::OnCreate() {
  engine::Loop::SetFrameRate(60);
  guiScale = engine::Screen::size().x / 960;
  guiStyle.fontSize = static_cast<int>(24 * guiScale);
  if (FloorObject) FloorObject->SetActive(isDisplayFloor);
}

}  // namespace game
