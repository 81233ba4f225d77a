#pragma once
// For developers: one web view over the screen that they can lead anywhere, also to a small page of links of its own.
//
//   content/templates/Debug/WebView.xml has it with a field for addresses.
#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace engine { class InputField; }

namespace game {

class WebView;

class DebugWebView : public engine::Component {
 public:
  static constexpr bool TRANSPARENT = true;
  static constexpr std::string_view LOCAL_CONTENT_PATH = "tilk-webview-test.html";
  static const std::string LOCAL_CONTENT;

  std::string Url;                              // set with the component
  engine::Ref<engine::InputField> UrlField;
  static WebView& webView();                    // the only one, made on first use
  void LoadUrlFromTextField();
  void LoadUrl();                               // puts Url into the field, too
  static void loadUrl(std::string url);         // without "://", it names a file of the temporary folder
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  static inline bool s_isInitialized = false;   // the page of links is written
  static inline engine::Ref<WebView> s_webView;
};

}  // namespace game
