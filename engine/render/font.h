#pragma once
// Fonts: which files they come from, how letters stand beside each other, and the pictures of letters.
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Texture;
enum class Weight { Medium, Bold, ExtraBold, Black };

struct FontFile {
  std::string file;   // looked for in Fonts::folders
  int face = 0;       // within a collection
};

// One font file in use. Lengths are shares of the text size.
class Font {
 public:
  virtual ~Font() = default;
  virtual float ascent() const = 0;
  virtual float descent() const = 0;   // positive
  virtual bool Has(char32_t letter) const = 0;
};

struct Glyph {
  Font* font = nullptr;
  uint32_t id = 0;
  uint32_t begin = 0;          // the first byte of what it shows; ligatures and accents share one
  float advance = 0;
  Vec2 offset;
};

struct GlyphPicture {
  std::shared_ptr<Texture> page;   // none: a blank
  Rect uv;
  Rect place;                      // pixels, from the pen on the baseline; y up
};

struct Fonts {
  // The table to change for another platform: file names by font name and weight. Later ones take over for letters that
  // the earlier ones lack, and after all of them a font of the letter's script: "NotoSansThai-Bold.ttf".
  static std::vector<std::string> folders;
  static std::vector<FontFile>& Files(std::string_view name, Weight weight);

  static Font& First(std::string_view name, Weight weight);   // it gives the baseline

  // Appends the glyphs of text[begin, end) as they are read: what runs leftwards is to be drawn from the last one on, and its
  // brackets are turned round. Figures are of even width. The same on every run, with or without a screen. A letter that no
  // font has shows as a box.
  static void Shape(std::string_view text, size_t begin, size_t end, std::string_view name, Weight weight,
                    std::vector<Glyph>& into, bool leftwards = false);

  // How letters are drawn: at a size in pixels, narrowed by `squeeze`, made wider on all sides by `edge` pixels, at most
  // 7, and slanted. Everything in whole numbers, so that equal cuts share their pictures.
  class Cut {
   public:
    Cut() = default;
    Cut(float pixels, float squeeze, float edge, bool slanted);

   private:
    friend Fonts;
    uint64_t number_ = 0;
  };
  static const GlyphPicture& Picture(const Glyph& glyph, Cut cut, int quarter = 0);   // of a pixel, to the right
  static void ForgetPictures();   // when the drawing context is new, or to free memory
  static int pages();
};

}  // namespace engine
