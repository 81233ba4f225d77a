#include "game/ui/debug/debug_web_view.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/scene/templates.h"
#include "engine/ui/input_field.h"
#include "game/data/string_format.h"
#include "game/platform/singleton.h"
#include "game/save/storage.h"
#include "game/ui/web/web_view.h"

namespace game {

COMPONENT(DebugWebView, engine::Component, Url, UrlField, LoadUrl, LoadUrlFromTextField)

static std::string Link(const std::string& address) {
  return "<li><a href=\"" + address + "\">" + address + "</a></li>\n";
}
static std::string PageOfLinks() {
  std::string page = "<!DOCTYPE html>\n<html><head><meta charset=\"utf-8\"/></head><body><ul>\n";
  const std::string news = "/news_view/campaign/?region_id=1&amp;language_id=1&amp;client_type=2";
  for (const char* server : {"www.longscarf.example", "test.longscarf.example"})
    for (const char* way : {"https://", "http://"}) page += Link(std::string(way) + server + news);
  for (const char* other : {"https://example.com/", "https://example.net/", "https://example.org/",
                            "https://www.iana.org/", "https://www.rfc-editor.org/"})
    page += Link(other);
  return page + "</ul></body></html>\n";
}
const std::string DebugWebView::LOCAL_CONTENT = PageOfLinks();

void DebugWebView::OnCreate() {
  if (std::exchange(s_isInitialized, true)) return;
  const std::string path = Utility::GetTemporaryPath() + std::string(LOCAL_CONTENT_PATH);
  engine::WriteFile(path, LOCAL_CONTENT, engine::Flush::Later);
  engine::LogInfo("local content path = " + path);
}

WebView& DebugWebView::webView() {
  if (s_webView) return *s_webView;
  engine::GameObject* screen = engine::Create("Debug/WebViewOnly", &CommonObject::Instance().object());
  s_webView = screen->GetBelow<WebView>();
  s_webView->on_link = [](const std::string& link) {
    engine::LogInfo(Utility::StringFormat("CallFromJS[{0}]", link));
  };
  return *s_webView;
}

void DebugWebView::loadUrl(std::string url) {
  const bool is_file = url.find("://") == url.npos;
  if (is_file) {
    url = "file://" + Utility::GetTemporaryPath() + url;
    for (size_t at; (at = url.find(' ')) != url.npos;) url.replace(at, 1, "%20");
  }
  engine::LogInfo("loadURL: " + url);
  is_file ? webView().LoadFile(url) : webView().LoadURL(url);
}
void DebugWebView::LoadUrlFromTextField() { loadUrl(UrlField->text); }
void DebugWebView::LoadUrl() {
  UrlField->SetText(Url);
  loadUrl(Url);
}

}  // namespace game
