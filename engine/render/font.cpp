#include "engine/render/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include <unicode/uscript.h>
#include <unicode/utf8.h>

#include <span>

#include "engine/core/log.h"
#include "engine/render/texture.h"

namespace engine {

std::vector<std::string> Fonts::folders{"content/fonts", "/usr/share/fonts/opentype/mplus",
                                        "/usr/share/fonts/truetype/misaki", "/usr/share/fonts/opentype/noto",
                                        "/usr/share/fonts/truetype/noto", "/usr/share/fonts/truetype/ancient-scripts"};

std::vector<FontFile>& Fonts::Files(std::string_view name, Weight weight) {
  static const FontFile regular{"NotoSansCJK-Regular.ttc"}, bold{"NotoSansCJK-Bold.ttc"};
  static const FontFile europe{"NotoSans-Regular.ttf"}, bold_europe{"NotoSans-Bold.ttf"};   // Greek and Cyrillic, too
  static const std::vector<FontFile> knit{{"misaki_gothic.ttf"}, bold_europe, bold};
  static std::map<std::string, std::array<std::vector<FontFile>, 4>, std::less<>> files{
      {"", {{{{"Mplus1-Medium.otf"}, europe, regular}, {{"Mplus1-Bold.otf"}, bold_europe, bold},
             {{"Mplus1-ExtraBold.otf"}, bold_europe, bold}, {{"Mplus1-Black.otf"}, bold_europe, bold}}}},
      {"knit", {{knit, knit, knit, knit}}}};
  auto found = files.find(name);
  if (found == files.end()) {
    LogWarning("no font is called " + std::string(name));
    found = files.emplace(name, files.find("")->second).first;
  }
  return found->second[int(weight)];
}

static FT_Library Library() {
  static const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("letters can't be drawn: FreeType doesn't start");
    return std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)>(made, FT_Done_FreeType);
  }();
  return library.get();
}

struct OpenFont : Font {
  int number = 0;
  FT_Face face = nullptr;
  hb_font_t* shaper = nullptr;
  float em = 1000;
  ~OpenFont() override {
    hb_font_destroy(shaper);
    FT_Done_Face(face);
  }
  float ascent() const override { return face ? face->ascender / em : 1; }
  float descent() const override { return face ? -face->descender / em : 0; }
  bool Has(char32_t letter) const override {
    if (!face) return false;
    if (letter >= known.size()) return FT_Get_Char_Index(face, letter) != 0;
    if (known[letter] == kUnknown) known[letter] = FT_Get_Char_Index(face, letter) != 0;
    return known[letter];
  }
  static constexpr uint8_t kUnknown = 2;
  mutable std::vector<uint8_t> known = std::vector<uint8_t>(0x10000, kUnknown);
};

static std::unique_ptr<OpenFont> OpenFile(const std::string& path, int number) {
  FT_Face opened = nullptr;
  if (FT_New_Face(Library(), path.c_str(), number, &opened)) return nullptr;
  auto font = std::make_unique<OpenFont>();
  font->face = opened;
  font->em = font->face->units_per_EM;
  hb_blob_t* file = hb_blob_create_from_file(path.c_str());
  hb_face_t* face = hb_face_create(file, number);
  font->shaper = hb_font_create(face);   // measures in the font's own units: no rounding
  hb_face_destroy(face);
  hb_blob_destroy(file);
  return font;
}
static constexpr int kMostFonts = 255;   // whose letters have pictures of their own: see Cut
static OpenFont* Open(const FontFile& file) {
  Library();   // before the fonts, so that it ends after them
  static std::map<std::pair<std::string, int>, std::unique_ptr<OpenFont>> fonts;
  static int opened = 0;
  auto [at, fresh] = fonts.try_emplace({file.file, file.face});
  if (!fresh || opened == kMostFonts) return at->second.get();
  for (auto& folder : Fonts::folders)
    if (!at->second) at->second = OpenFile(folder + "/" + file.file, file.face);
  if (at->second) at->second->number = ++opened;
  return at->second.get();
}
// Where no file is found, the game goes on without letters.
static OpenFont& NoFont() {
  static OpenFont none;
  if (!none.shaper) none.shaper = hb_font_reference(hb_font_get_empty());
  return none;
}

using Chain = std::vector<OpenFont*>;
static const Chain& ChainOf(std::string_view name, Weight weight) {
  static std::map<std::string, std::array<Chain, 4>, std::less<>> chains;
  auto found = chains.find(name);
  if (found == chains.end()) found = chains.emplace(name, std::array<Chain, 4>()).first;
  Chain& chain = found->second[int(weight)];
  if (!chain.empty()) return chain;
  for (auto& file : Fonts::Files(name, weight)) {
    if (OpenFont* font = Open(file)) chain.push_back(font);
    else LogWarning("the font " + file.file + " is missing: tools/setup installs it");
  }
  if (chain.empty()) chain.push_back(&NoFont());
  return chain;
}
Font& Fonts::First(std::string_view name, Weight weight) { return *ChainOf(name, weight)[0]; }

// Accents, joiners and variation marks stay with the letter before them.
static bool StaysWithLast(UChar32 c) {
  if (c < 0xAD) return false;
  int type = u_charType(c);
  return type == U_NON_SPACING_MARK || type == U_ENCLOSING_MARK || u_hasBinaryProperty(c, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}
// An accent that never becomes one with its letter, as on Yoruba names: the game's own font doesn't know where it belongs.
static bool HasLooseAccent(UChar32 letter, std::string_view after) {
  if (after.size() < 2 || (uint8_t(after[0]) & 0xFE) != 0xCC) return false;   // U+0300 to U+037F
  UErrorCode error = U_ZERO_ERROR;
  static const UNormalizer2* const composing = unorm2_getNFCInstance(&error);
  const UChar32 accent = (after[0] & 0x1F) << 6 | (after[1] & 0x3F);
  return accent < 0x370 && composing && unorm2_composePair(composing, letter, accent) < 0;
}
// Other scripts have a font each, "NotoSansThai", which is opened once somebody writes them.
static OpenFont* FontOfScript(UScriptCode script, Weight weight) {
  static std::map<std::pair<UScriptCode, bool>, OpenFont*> fonts;
  const bool bold = weight != Weight::Medium;
  const auto [at, fresh] = fonts.try_emplace({script, bold}, nullptr);
  if (!fresh) return at->second;
  std::string file = "NotoSans" + std::string(uscript_getName(script));
  std::erase(file, '_');
  if (bold) at->second = Open({file + "-Bold.ttf"});
  if (!at->second) at->second = Open({file + "-Regular.ttf"});
  if (!at->second) LogWarning("no font has letters of " + std::string(uscript_getName(script)));
  return at->second;
}
static OpenFont* FontFor(std::span<OpenFont* const> chain, Weight weight, UChar32 c) {
  for (OpenFont* font : chain) if (font->Has(c)) return font;
  UScriptCode scripts[8];   // more than one for marks and figures that they share
  UErrorCode error = U_ZERO_ERROR;
  const int count = StaysWithLast(c) || c < ' ' ? 0 : uscript_getScriptExtensions(c, scripts, std::size(scripts), &error);
  for (int i = 0; i < std::min<int>(count, std::size(scripts)); ++i) {
    OpenFont* font = scripts[i] > USCRIPT_INHERITED ? FontOfScript(scripts[i], weight) : nullptr;
    if (font && font->Has(c)) return font;
  }
  // Stars, hearts and hot drinks; the last one has those of a phone's keyboard that the others lack.
  for (const char* signs : {"NotoSansSymbols2-Regular.ttf", "NotoSansSymbols-Regular.ttf", "Symbola_hint.ttf"})
    if (OpenFont* font = count > 0 ? Open({signs}) : nullptr; font && font->Has(c)) return font;
  return chain[0];
}

// For tabs and other marks that are no letters: else they would show as boxes.
static Glyph Blank(OpenFont& font, uint32_t begin, float ems) {
  hb_codepoint_t space = 0;
  hb_font_get_nominal_glyph(font.shaper, ' ', &space);
  return {&font, space, begin, ems, {}};
}
static void ShapeWith(OpenFont& font, std::string_view text, size_t begin, size_t end, bool leftwards, std::vector<Glyph>& into) {
  static hb_buffer_t* buffer = hb_buffer_create();
  static const hb_feature_t features[] = {{HB_TAG('t', 'n', 'u', 'm'), 1, 0, unsigned(-1)},    // figures of even width
                                          {HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)}};   // a cursor fits between all
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf8(buffer, text.data(), text.size(), begin, end - begin);
  static const hb_language_t language = hb_language_from_string("en", -1);   // else the phone's would choose some letters
  hb_buffer_set_language(buffer, language);
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, leftwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_shape(font.shaper, buffer, features, 2);
  unsigned count = 0;
  auto* info = hb_buffer_get_glyph_infos(buffer, &count);
  auto* place = hb_buffer_get_glyph_positions(buffer, nullptr);
  const size_t before = into.size();
  for (unsigned i = 0; i < count; ++i) {
    into.push_back({&font, info[i].codepoint, info[i].cluster, place[i].x_advance / font.em,
                    {place[i].x_offset / font.em, place[i].y_offset / font.em}});
    if (uint8_t(text[info[i].cluster]) < ' ') into.back() = Blank(font, info[i].cluster, text[info[i].cluster] == '\t' ? 2 : 0);
  }
  if (leftwards) std::reverse(into.begin() + before, into.end());
}
void Fonts::Shape(std::string_view text, size_t begin, size_t end, std::string_view name, Weight weight,
                  std::vector<Glyph>& into, bool leftwards) {
  const Chain& chain = ChainOf(name, weight);
  OpenFont* current = nullptr;
  size_t start = begin;
  for (size_t at = begin; at < end;) {
    size_t here = at;
    UChar32 c;
    U8_NEXT(text.data(), at, end, c);
    if (c < 0) c = 0xFFFD;   // broken UTF-8
    if (current && StaysWithLast(c)) continue;
    const bool skips_first = chain.size() > 1 && HasLooseAccent(c, text.substr(at, end - at));
    OpenFont* font = FontFor(std::span(chain).subspan(skips_first), weight, c);
    if (current && font != current) {
      ShapeWith(*current, text, start, here, leftwards, into);
      start = here;
    }
    current = font;
  }
  if (current) ShapeWith(*current, text, start, end, leftwards, into);
}

// ---- pictures of letters, on shared pages

static constexpr int kPage = 1024, kMostPages = 16;
struct Page {
  std::shared_ptr<Texture> texture;
  int x = 0, y = 0, row = 0;
};
static std::vector<Page> letter_pages;
static std::unordered_map<uint64_t, GlyphPicture> pictures;
struct Recent {
  uint64_t key = 0;
  const GlyphPicture* picture = nullptr;
};
static std::array<Recent, 1024> recent;   // most letters were just used: no search for them

int Fonts::pages() { return letter_pages.size(); }
void Fonts::ForgetPictures() {
  recent = {};
  pictures.clear();
  letter_pages.clear();   // what is drawn at present keeps its pages
}

// Shelves from top to bottom, one clear pixel between letters.
static bool FindRoom(Page& page, int width, int height) {
  if (page.x + width > kPage) page = {page.texture, 0, page.y + page.row, 0};
  if (page.y + height > kPage) return false;
  page.row = std::max(page.row, height);
  return true;
}
static Page& PageFor(int width, int height) {
  if (letter_pages.empty() || !FindRoom(letter_pages.back(), width, height)) {
    letter_pages.push_back({Texture::MakePage(kPage, Texture::Format::Alpha)});
    FindRoom(letter_pages.back(), width, height);
  }
  return letter_pages.back();
}
static GlyphPicture Store(const FT_Bitmap& bitmap, int left, int top) {
  int width = bitmap.width, height = bitmap.rows;
  if (!width || !height || width >= kPage || height >= kPage) return {};
  std::vector<uint8_t> rows(size_t(width) * height);
  for (int y = 0; y < height; ++y) memcpy(&rows[size_t(y) * width], bitmap.buffer + y * bitmap.pitch, width);
  Page& page = PageFor(width + 1, height + 1);
  page.texture->Put(page.x, page.y, width, height, rows.data());
  constexpr float unit = 1.f / kPage;
  GlyphPicture picture{page.texture, {page.x * unit, page.y * unit, width * unit, height * unit},
                       {float(left), float(top - height), float(width), float(height)}};
  page.x += width + 1;
  return picture;
}
// From the highest bit: glyph 16, font 8, size in 64ths of a pixel 24, squeeze in hundredths 8, edge in quarters 5,
// quarters to the right 2, slanted 1.
Fonts::Cut::Cut(float pixels, float squeeze, float edge, bool slanted) {
  auto whole = [](float value, int least, int most) { return uint64_t(std::clamp(int(value + 0.5f), least, most)); };
  number_ = whole(pixels * 64, 64, 900 * 64) << 16 | whole(squeeze * 100, 1, 255) << 8 | whole(edge * 4, 0, 31) << 3 | slanted;
}
static void Widen(FT_Glyph& glyph, int quarters) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(Library(), &stroker)) return;
  FT_Stroker_Set(stroker, quarters * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
  FT_Stroker_Done(stroker);
}
static GlyphPicture Render(FT_Face face, uint64_t number) {
  const int size = number >> 16 & 0xFFFFFF, squeeze = number >> 8 & 255, edge = number >> 3 & 31, quarter = number >> 1 & 3;
  FT_Set_Char_Size(face, size * squeeze / 100, size, 72, 72);
  FT_Glyph glyph = nullptr;
  if (FT_Load_Glyph(face, number >> 48, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return {};
  if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE || FT_Get_Glyph(face->glyph, &glyph)) return {};
  FT_Matrix slant{0x10000, number & 1 ? 0x3800 : 0, 0, 0x10000};
  FT_Vector shift{FT_Pos(quarter * 16), 0};
  FT_Glyph_Transform(glyph, &slant, &shift);
  if (edge) Widen(glyph, edge);
  GlyphPicture picture;
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    auto drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    picture = Store(drawn->bitmap, drawn->left, drawn->top);
  }
  FT_Done_Glyph(glyph);
  return picture;
}
const GlyphPicture& Fonts::Picture(const Glyph& glyph, Cut cut, int quarter) {
  auto& font = static_cast<const OpenFont&>(*glyph.font);
  const uint64_t number = uint64_t(glyph.id) << 48 | uint64_t(font.number) << 40 | cut.number_ | uint64_t(quarter) << 1;
  Recent& last = recent[number * 0x9E3779B97F4A7C15 >> 54];
  if (last.key == number && last.picture) return *last.picture;
  auto found = pictures.find(number);
  if (found == pictures.end()) {
    if (pages() > kMostPages) ForgetPictures();
    found = pictures.emplace(number, Render(font.face, number)).first;
  }
  last = {number, &found->second};
  return found->second;
}

}  // namespace engine
