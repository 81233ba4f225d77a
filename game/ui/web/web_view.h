#pragma once
// Shows a page of the game's server: its words, pictures, tables and links, and how much of it has arrived.
//
//   view->on_link = {this, [this](const std::string& link) { TriggerOpenURL(link); }};   // those that lead into the game
//   view->LoadURL(address);
//
// Links to other pages of the same server open here, and all others in the phone's browser.
#include <string>

#include "engine/core/component.h"

namespace engine { class HttpCall; class RawImage; class ScrollView; }

namespace game {

struct WebBlock;

class WebView : public engine::Component {
 public:
  void LoadURL(std::string address);   // http or https; anything else shows that there is no such page
  void LoadFile(const std::string& address);   // file://...: developers' own pages
  int Progress() const;                // percent, also 100 for a page that could not be had
  void SetVisibility(bool visible);    // of the page; the view stays
  engine::Callback<void(const std::string& link)> on_link;

  engine::Ref<engine::ScrollView> scroll;
  engine::Ref<engine::GameObject> content;   // the blocks' column
  void Describe(engine::Fields& fields) override;

 private:
  engine::Task<> Load(std::string address);
  void ShowPage(const std::string& html);   // or that there is none
  void Show(const std::vector<WebBlock>& blocks);
  void Build(const std::vector<WebBlock>& blocks, engine::GameObject& column, float width);
  void BuildBlock(const WebBlock& block, engine::GameObject& column, float width);
  void BuildTable(const WebBlock& table, engine::GameObject& column, float width);
  void Write(engine::GameObject& made, const WebBlock& block);
  void Follow(const std::string& link);

  std::string address_;
  std::shared_ptr<engine::HttpCall> call_;
  engine::Task<> loading_;
  bool is_shown_ = false;   // the present page
};

// A picture that comes after its page. Its place is kept meanwhile.
class WebPicture : public engine::Component {
 public:
  engine::Task<> Load(std::string address, engine::Vec2 size);
  engine::Ref<engine::RawImage> picture;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
