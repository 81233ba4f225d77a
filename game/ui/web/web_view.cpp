#include "game/ui/web/web_view.h"

#include <algorithm>
#include <numeric>

#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/data/say.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/ui/web/browser.h"
#include "game/ui/web/web_text.h"

namespace game {

COMPONENT(WebView, engine::Component, scroll, content)
COMPONENT(WebPicture, engine::Component, picture)

using Kind = WebBlock::Kind;
using engine::GameObject;

static constexpr uint64_t kLongestPage = 2 << 20, kLargestPicture = 16 << 20;   // bytes

// ---- its page

void WebView::SetVisibility(bool visible) { content->SetActive(visible); }
int WebView::Progress() const { return is_shown_ ? 100 : call_ ? static_cast<int>(call_->progress() * 99) : 0; }

void WebView::LoadURL(std::string address) {
  loading_.Stop();
  loading_ = Load(std::move(address));
}
// Our own servers show a certificate of the build's authorities; others one that the phone trusts.
static std::string AuthoritiesFor(const std::string& address) {
  const auto site = engine::SiteOf(address);
  const auto servers = PageValues::present().servers;
  const bool is_ours = site && std::ranges::any_of(servers, [&](auto& ours) { return engine::SiteOf(ours) == site; });
  return is_ours ? ask::server.authorities() : "";
}
engine::Task<> WebView::Load(std::string address) {
  is_shown_ = false;
  address_ = address;
  call_ = std::make_shared<engine::HttpCall>(engine::HttpRequest{
      .url = address, .most_bytes = kLongestPage, .authorities = AuthoritiesFor(address)});
  const engine::HttpReply reply = co_await *call_;
  ShowPage(reply.ok() ? reply.body : "");
}
void WebView::LoadFile(const std::string& address) {
  loading_.Stop();
  address_ = address;
  std::string path = address.substr(std::string_view("file://").size());
  for (size_t at; (at = path.find("%20")) != path.npos;) path.replace(at, 3, " ");
  ShowPage(engine::ReadFile(path).value_or(""));
}
void WebView::ShowPage(const std::string& html) {
  std::vector<WebBlock> page = ReadWebPage(html);
  if (page.empty()) page.push_back({.text = Say("MSG_NORECEPTION_D_AGAIN")});
  Show(page);
  is_shown_ = true;
}

void WebView::Follow(const std::string& link) {
  const std::string address = FullAddress(address_, link);
  if (!engine::IsWebAddress(address)) {
    on_link(address);
  } else if (engine::SiteOf(address) == engine::SiteOf(address_)) {
    LoadURL(address);
  } else {
    OpenInBrowser(address);
  }
}

// ---- its blocks

static const char* TemplateOf(Kind kind) {
  switch (kind) {
    case Kind::Title: return "Web/Title";
    case Kind::Heading: return "Web/Heading";
    case Kind::Text: return "Web/Text";
    case Kind::Item: return "Web/Item";
    case Kind::Rule: return "Web/Rule";
    case Kind::Picture: return "Web/Picture";
    case Kind::Card: return "Web/Card";
    case Kind::Note: return "Web/Note";
    case Kind::Table: return "Web/Table";
    case Kind::Row: return "Web/Row";
    case Kind::HeadCell: return "Web/HeadCell";
    case Kind::Cell: return "Web/Cell";
  }
  return "";
}
static GameObject& Make(const WebBlock& block, GameObject& column) {
  return *engine::Create(TemplateOf(block.kind), &column);
}

void WebView::Show(const std::vector<WebBlock>& blocks) {
  for (GameObject* old : content->Children()) old->DestroyNow();
  Build(blocks, *content, content->RectSize().x);
  scroll->StopMovement();
  scroll->SetNormalizedPosition({0, 1});
}
static float EdgesOf(const GameObject& column) {
  const engine::Padding& edges = column.Get<engine::VerticalGroup>()->padding;
  return edges.left + edges.right;
}
void WebView::Build(const std::vector<WebBlock>& blocks, GameObject& column, float width) {
  for (const WebBlock& block : blocks) BuildBlock(block, column, width - EdgesOf(column));
}

// Paintings are as wide as the page, and items as they are.
static engine::Vec2 ShownSize(engine::Vec2 size, float width) {
  static constexpr float kPainting = 200;
  const float shown = size.x < kPainting ? std::min(size.x, width) : width;
  return {shown, size.y * shown / size.x};
}
void WebView::BuildBlock(const WebBlock& block, GameObject& column, float width) {
  if (block.kind == Kind::Table) return BuildTable(block, column, width);
  GameObject& made = Make(block, column);
  if (block.kind == Kind::Picture)
    made.Get<WebPicture>()->Load(FullAddress(address_, block.address), ShownSize(block.size, width));
  Write(made, block);
  if (!block.inside.empty()) Build(block.inside, made, width);
}
void WebView::Write(GameObject& made, const WebBlock& block) {
  if (auto* text = made.GetBelow<WebText>())
    text->Show(block.text, block.links, {this, [this](const std::string& link) { Follow(link); }});
  if (auto* mark = made.Find("Mark")) mark->Get<engine::Text>()->SetText(block.mark);
}

// Columns are as wide as their words; when there isn't room for that, the wide ones give way.
static void FitColumns(std::vector<float>& widths, float room) {
  const float wanted = std::accumulate(widths.begin(), widths.end(), 0.f);
  if (wanted <= room) {
    for (float& width : widths) width *= room / std::max(wanted, 1.f);
    return;
  }
  std::vector<float*> wide;
  for (float& width : widths) wide.push_back(&width);
  std::ranges::sort(wide, {}, [](float* width) { return *width; });
  for (size_t i = 0; i < wide.size(); ++i) {
    *wide[i] = std::min(*wide[i], room / (wide.size() - i));
    room -= *wide[i];
  }
}
void WebView::BuildTable(const WebBlock& block, GameObject& column, float width) {
  GameObject& table = Make(block, column);
  std::vector<std::vector<GameObject*>> rows;
  std::vector<float> widths;
  for (const WebBlock& line : block.inside) {
    GameObject& row = Make(line, table);
    rows.emplace_back();
    for (size_t i = 0; i < line.inside.size(); ++i) {
      GameObject& cell = Make(line.inside[i], row);
      Write(cell, line.inside[i]);
      rows.back().push_back(&cell);
      if (i == widths.size()) widths.push_back(0);
      widths[i] = std::max(widths[i], cell.GetBelow<engine::Text>()->PreferredWidth() + EdgesOf(cell));
    }
  }
  FitColumns(widths, width);
  for (auto& row : rows)
    for (size_t i = 0; i < row.size(); ++i) row[i]->Get<engine::LayoutOverride>()->preferred.x = widths[i];
}

// ---- its pictures

// Of a high one the middle is seen: the words below are read, too.
engine::Task<> WebPicture::Load(std::string address, engine::Vec2 size) {
  static constexpr float kHighest = 360;
  const engine::Vec2 seen{size.x, std::min(size.y, kHighest)};
  Get<engine::LayoutOverride>()->preferred = seen;
  picture->object().parent()->SetSize(seen);
  picture->object().SetSize(size - seen);
  const engine::HttpReply reply = co_await engine::HttpCall(
      {.url = address, .most_bytes = kLargestPicture, .authorities = AuthoritiesFor(address)});
  if (!reply.ok()) co_return;
  picture->SetTexture(engine::Texture::FromBytes(reply.body));
  picture->object().SetActive(picture->texture != nullptr);
}

}  // namespace game
