#pragma once
// The pictures of content/art by name, loaded when first drawn.
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Texture;
struct PictureLayer;
struct Pixels;

struct Sprite {
  std::string name;
  Vec2 size;                                   // canvas units
  float left = 0, bottom = 0, right = 0, top = 0;   // borders that keep their size when it is stretched
  Vec2 pivot{0.5f, 0.5f};                      // from the lower left corner, as shares
  std::string tint;                            // "club1", "hair", ...: what to multiply it by; empty: painted in colour
  bool sliced() const { return left + right + top + bottom > 0; }

  // Once loaded:
  std::shared_ptr<Texture> texture;
  Rect uv;                                     // y down, as textures lie in memory
};

struct Sprites {
  static void Open(const std::string& art_folder);   // reads its lists; the content's own if never called

  // By its name in art.csv, or a path that the game asks for, as "Common/Bg/Bg001" (with or without .png).
  // None, and one line in the log, when there is no such picture. Valid until the next Open().
  static const Sprite* Find(std::string_view name);
  static const Sprite* Load(std::string_view name);   // with its texture, ready to be drawn
  static void Load(const Sprite& sprite);
  static void Prepare(const Sprite& sprite);          // begins to read it in the background, if it is to be drawn soon
  static inline int lists = 0;                        // raised by Open()
  static Pixels Read(std::string_view name);          // as it lies in the file, or as its layers make it
  // On a texture of its own, which all share who show it at the same time.
  static std::shared_ptr<Texture> LoadAlone(std::string_view name);

  // Sprites of one size as one picture, the lowest first: a face, an emblem. Compose once, then keep the texture.
  struct Layer {
    std::string sprite;
    Color tint;
  };
  static Pixels Compose(const std::vector<Layer>& layers);
  static std::vector<PictureLayer> FilesOf(const std::vector<Layer>& layers);   // for ReadLayers, in the background

  // The colours of layered pictures that are asked for as one, as "club1". Those in use are made anew.
  static void SetTint(const std::string& tint, const Color& color);

  static void ReleaseUnused();   // what the present picture does not show; it comes back when needed
  static void BeginPicture();    // what is loaded from here on is in use
  static void ForgetTextures();  // for a new drawing context
  static int loaded();
};

// For components: remembers what a name stands for, so that drawing needs no search.
class SpriteByName {
 public:
  const Sprite* Find(const std::string& name);   // none: no name, or no such picture
  const Sprite* Load(const std::string& name);
  void Prepare(const std::string& name);

 private:
  std::string name_;
  const Sprite* sprite_ = nullptr;
  int list_ = -1;
};

}  // namespace engine
