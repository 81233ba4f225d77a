#pragma once
// Takes what canvases show as triangles, few draws for many pictures, and draws them again as long as nothing changes.
#include <memory>
#include <span>
#include <vector>

#include "engine/render/font.h"

namespace engine {

struct Sprite;

class Painter {
 public:
  Painter() = default;
  ~Painter();
  Painter(const Painter&) = delete;

  // For graphics. Places are in the object's own space; colours are faded by the groups above.
  struct Corner {
    Vec2 at, uv;   // uv: y down, as shares of the texture
  };
  void Fill(const Rect& to, const Color& color);
  void Picture(const Rect& to, const std::shared_ptr<Texture>& texture, const Rect& uv, const Color& color);
  void Draw(const Rect& to, const Sprite& sprite, const Color& color);     // stretched
  void Sliced(const Rect& to, const Sprite& sprite, const Color& color);   // its borders keep their size
  void Tiled(const Rect& to, const Sprite& sprite, const Color& color);
  // Slanted edges are smooth. `outer` has a bit for each edge, the first being that from corner 0 to corner 1; leave
  // out those where the next piece of the same picture begins.
  void Convex(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, const Color& color,
              unsigned outer = ~0u);

  struct Style {
    float size = 24, squeeze = 1, edge = 0;   // edge: how much wider the letter is on all sides
    bool slanted = false;
  };
  void StartLetters(const Style& style, const Color& color);   // holds until the next start, at this object
  void Letter(const Glyph& glyph, Vec2 pen);                   // pen: on the baseline

  // For screens
  void Clear();
  void StartCanvas(const Matrix& canvas, float pixels_per_unit, bool on_camera);
  void StandAt(const Matrix& place, const Color& tint);
  void PushMask(const Rect& rect);                          // nothing is drawn outside of it until PopMask
  void PushMask(const Rect& rect, const Sprite& sprite);    // nor where the sprite is clear
  void PopMask();
  void Show(const Matrix& view);                            // from the world to the picture

 private:
  struct Vertex {
    Vec3 at;
    Vec2 uv;
    uint32_t color;
  };
  struct Bounds {
    float left, bottom, right, top;
    bool Meets(Bounds o) const { return left < o.right && o.left < right && bottom < o.top && o.bottom < top; }
    void Take(Bounds o) {
      left = std::min(left, o.left), bottom = std::min(bottom, o.bottom);
      right = std::max(right, o.right), top = std::max(top, o.top);
    }
  };
  struct Plane {
    Vec3 inward;
    float offset;
  };
  struct ShapeMask {
    std::shared_ptr<Texture> texture;
    Matrix to_rect;              // from the world to the mask's rectangle, from its lower left corner
    Vec2 size, sprite_size;
    float borders[4];
    Rect uv;
    int above;                   // the next mask outwards, or -1
  };
  struct Mask {                  // what held before it
    size_t planes;
    int shape;
  };
  struct Run {                   // polygons one after the other, each with as many corners
    uint32_t first, end, corners;
  };
  struct Batch {
    std::shared_ptr<Texture> texture;
    int mask = -1;
    Bounds bounds;
    std::vector<Run> runs;
    int indices = 0;
  };
  enum Edges : unsigned { None = 0, Bottom = 1, Right = 2, Top = 4, Left = 8, All = 15 };   // of a rectangle
  Vec3 ToWorld(Vec2 p) const;
  void Piece(const Rect& to, const std::shared_ptr<Texture>& texture, const Rect& uv, uint32_t color, unsigned outer);
  void Polygon(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, uint32_t color, unsigned outer);
  bool Smooth(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, uint32_t color, unsigned outer);
  void Upright(Bounds at, const std::shared_ptr<Texture>& texture, const Rect& uv, uint32_t color);
  Vertex* Begin(size_t count);   // room for a polygon, to be filled before...
  void End(size_t count, const std::shared_ptr<Texture>& texture);
  void Keep(size_t count, const std::shared_ptr<Texture>& texture, Bounds bounds);   // as it is
  Batch& BatchFor(const std::shared_ptr<Texture>& texture, Bounds bounds);
  bool Inside(std::span<const Vertex> polygon) const;
  void Clip(std::vector<Vertex>& polygon) const;
  uint32_t Pack(const Color& color) const;
  void Upload();
  void UseMask(int mask);

  Matrix place_;
  Color tint_;
  float canvas_scale_ = 1, pixels_per_unit_ = 1;
  bool on_camera_ = false, is_turned_ = false, is_upright_ = true, changed_ = true;
  bool letters_on_pixels_ = false;
  float letter_scale_ = 1;           // pixels per unit in which letters are cut
  Fonts::Cut cut_;
  uint32_t ink_ = 0;
  std::vector<Plane> planes_;
  std::vector<Mask> masks_;
  std::vector<ShapeMask> shapes_;
  int shape_ = -1;                   // the innermost one here
  std::vector<Vertex> vertices_, clipped_;   // the first filled_ are in use
  size_t filled_ = 0, room_ = 0;
  std::vector<Batch> batches_;       // the first used_ count; the others keep their memory
  int used_ = 0;
  uint32_t context_ = 0, array_ = 0, vertex_buffer_ = 0, index_buffer_ = 0;
  std::vector<uint32_t> indices_;
};

}  // namespace engine
