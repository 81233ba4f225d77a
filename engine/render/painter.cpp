#include "engine/render/painter.h"

#include <GLES3/gl3.h>

#include "engine/render/program.h"
#include "engine/render/soft_edges.h"
#include "engine/render/sprites.h"
#include "engine/render/texture.h"

namespace engine {

static constexpr int kMostShapes = 2;   // shape masks within each other; further ones outwards don't cut

// ---- what graphics call

uint32_t Painter::Pack(const Color& color) const { return (color * tint_).Packed(); }
Vec3 Painter::ToWorld(Vec2 p) const {
  const float* m = place_.m;
  return {m[0] * p.x + m[4] * p.y + m[12], m[1] * p.x + m[5] * p.y + m[13], m[2] * p.x + m[6] * p.y + m[14]};
}
void Painter::Convex(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, const Color& color,
                     unsigned outer) {
  Polygon(corners, texture, Pack(color), outer);
}
void Painter::Polygon(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, uint32_t color,
                      unsigned outer) {
  if (!(color >> 24) || (outer && !on_camera_ && Smooth(corners, texture, color, outer))) return;
  Vertex* to = Begin(corners.size());
  for (auto& corner : corners) *to++ = {ToWorld(corner.at), corner.uv, color};
  End(corners.size(), texture);
}
// False, and nothing is drawn, when it has no edges that need it.
bool Painter::Smooth(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, uint32_t color,
                     unsigned outer) {
  const size_t count = std::min(corners.size(), SoftEdges::kMostCorners);
  std::array<Vec2, SoftEdges::kMostCorners> pixels;
  for (size_t i = 0; i < count; ++i) pixels[i] = ToWorld(corners[i].at).xy();
  const SoftEdges soft = SoftEdges::Of({pixels.data(), corners.size() > count ? 0 : count}, outer);
  if (!soft.faded) return false;

  auto inside = [&](size_t i) { return Vertex{ToWorld(corners[i].at) - Vec3(soft.shifts[i]), corners[i].uv, color}; };
  auto outside = [&](size_t i) { return Vertex{ToWorld(corners[i].at) + Vec3(soft.shifts[i]), corners[i].uv, 0}; };
  Vertex* to = Begin(count);
  for (size_t i = 0; i < count; ++i) *to++ = inside(i);
  End(count, texture);
  for (size_t i = 0; i < count; ++i) {
    if (!(soft.faded >> i & 1)) continue;
    const size_t next = (i + 1) % count;
    to = Begin(4);
    to[0] = inside(i), to[1] = outside(i), to[2] = outside(next), to[3] = inside(next);
    End(4, texture);
  }
  return true;
}
// Most of what a screen shows.
void Painter::Upright(Bounds at, const std::shared_ptr<Texture>& texture, const Rect& uv, uint32_t color) {
  const float z = place_.m[14];
  Vertex* to = Begin(4);
  to[0] = {{at.left, at.bottom, z}, {uv.x, uv.top()}, color};
  to[1] = {{at.right, at.bottom, z}, {uv.right(), uv.top()}, color};
  to[2] = {{at.right, at.top, z}, {uv.right(), uv.y}, color};
  to[3] = {{at.left, at.top, z}, {uv.x, uv.y}, color};
  planes_.empty() ? Keep(4, texture, at) : End(4, texture);
}
void Painter::Piece(const Rect& r, const std::shared_ptr<Texture>& texture, const Rect& uv, uint32_t color,
                    unsigned outer) {
  if (!texture || r.width <= 0 || r.height <= 0 || !(color >> 24)) return;
  const float* m = place_.m;
  if (is_upright_)
    return Upright({m[0] * r.x + m[12], m[5] * r.y + m[13], m[0] * r.right() + m[12], m[5] * r.top() + m[13]}, texture,
                   uv, color);
  const Corner corners[] = {{{r.x, r.y}, {uv.x, uv.top()}}, {{r.right(), r.y}, {uv.right(), uv.top()}},
                            {{r.right(), r.top()}, {uv.right(), uv.y}}, {{r.x, r.top()}, {uv.x, uv.y}}};
  Polygon(corners, texture, color, is_turned_ ? outer : None);
}
void Painter::Picture(const Rect& r, const std::shared_ptr<Texture>& texture, const Rect& uv, const Color& color) {
  Piece(r, texture, uv, Pack(color), All);
}
void Painter::Fill(const Rect& to, const Color& color) { Picture(to, Texture::White(), {0, 0, 1, 1}, color); }
void Painter::Draw(const Rect& to, const Sprite& s, const Color& color) { Picture(to, s.texture, s.uv, color); }

// Borders shrink together when there is no room for them.
static void Cuts(float start, float length, float low, float high, float (&cuts)[4]) {
  float fit = low + high > length ? length / (low + high) : 1;
  cuts[0] = start, cuts[1] = start + low * fit, cuts[2] = start + length - high * fit, cuts[3] = start + length;
}
void Painter::Sliced(const Rect& to, const Sprite& s, const Color& color) {
  float x[4], y[4], u[4], v[4];
  Cuts(to.x, to.width, s.left, s.right, x);
  Cuts(to.y, to.height, s.bottom, s.top, y);
  Cuts(s.uv.x, s.uv.width, s.left * s.uv.width / s.size.x, s.right * s.uv.width / s.size.x, u);
  Cuts(s.uv.y, s.uv.height, s.top * s.uv.height / s.size.y, s.bottom * s.uv.height / s.size.y, v);
  const uint32_t packed = Pack(color);
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      unsigned outer = (y[row] == y[0] ? Bottom : 0) | (x[column + 1] == x[3] ? Right : 0) |
                       (y[row + 1] == y[3] ? Top : 0) | (x[column] == x[0] ? Left : 0);
      Piece({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]}, s.texture,
            {u[column], v[2 - row], u[column + 1] - u[column], v[3 - row] - v[2 - row]}, packed, outer);
    }
}
void Painter::Tiled(const Rect& to, const Sprite& s, const Color& color) {
  const uint32_t packed = Pack(color);
  for (float y = 0; y < to.height; y += s.size.y)
    for (float x = 0; x < to.width; x += s.size.x) {
      float width = std::min(s.size.x, to.width - x), height = std::min(s.size.y, to.height - y);
      float shown = s.uv.height * height / s.size.y;
      unsigned outer = (y == 0 ? Bottom : 0) | (x + s.size.x >= to.width ? Right : 0) |
                       (y + s.size.y >= to.height ? Top : 0) | (x == 0 ? Left : 0);
      Piece({to.x + x, to.y + y, width, height}, s.texture,
            {s.uv.x, s.uv.top() - shown, s.uv.width * width / s.size.x, shown}, packed, outer);
    }
}

// An object that grows or shrinks keeps the letters of the nearest step, so that an animation doesn't cut every letter
// anew for each frame.
static float Step(float grown) { return std::exp2(std::ceil(std::log2(std::max(grown, 0.05f)) * 2 - 0.1f) / 2); }

void Painter::StartLetters(const Style& style, const Color& color) {
  float grown = Vec3(place_.m[4], place_.m[5], place_.m[6]).Length() / canvas_scale_;
  bool plain = std::abs(grown - 1) < 0.001f;
  letters_on_pixels_ = plain && is_upright_ && !on_camera_;
  letter_scale_ = pixels_per_unit_ * (plain ? 1 : Step(grown));
  cut_ = {style.size * letter_scale_, style.squeeze, style.edge * letter_scale_, style.slanted};
  ink_ = Pack(color);
}
static int Floor(float x) {   // the library's own is a call
  int whole = x;
  return whole - (whole > x);
}
void Painter::Letter(const Glyph& glyph, Vec2 pen) {
  if (!letters_on_pixels_) {
    auto& picture = Fonts::Picture(glyph, cut_);
    const Rect& at = picture.place;
    const float scale = letter_scale_;
    return Piece({pen.x + at.x / scale, pen.y + at.y / scale, at.width / scale, at.height / scale}, picture.page,
                 picture.uv, ink_, None);
  }
  // Sharp: on whole pixels from bottom to top, on quarters from left to right.
  const Matrix& place = place_;
  const int quarters = Floor((place.m[0] * pen.x + place.m[12]) * 4 + 0.5f);
  const int line = Floor(place.m[5] * pen.y + place.m[13] + 0.5f);
  auto& picture = Fonts::Picture(glyph, cut_, quarters & 3);
  if (!picture.page || !(ink_ >> 24)) return;
  const Rect& at = picture.place;
  const float left = (quarters >> 2) + at.x, bottom = line + at.y;
  Upright({left, bottom, left + at.width, bottom + at.height}, picture.page, picture.uv, ink_);
}

// ---- masks

void Painter::PushMask(const Rect& r) {
  masks_.push_back({planes_.size(), shape_});
  if (r.width <= 0 || r.height <= 0) return planes_.push_back({{}, -1});   // nothing is inside
  const Vec3 corners[] = {place_ * Vec3(r.x, r.y), place_ * Vec3(r.right(), r.y), place_ * Vec3(r.right(), r.top()),
                          place_ * Vec3(r.x, r.top())};
  for (int i = 0; i < 4; ++i) {
    Vec3 edge = corners[(i + 1) % 4] - corners[i], next = corners[(i + 2) % 4] - corners[(i + 1) % 4];
    Vec3 inward = (next - edge * (Dot(next, edge) / std::max(Dot(edge, edge), 1e-12f))).Normalized();
    planes_.push_back({inward, -Dot(inward, corners[i])});
  }
}
void Painter::PushMask(const Rect& r, const Sprite& s) {
  PushMask(r);
  Matrix corner = Matrix::Placed({r.x, r.y}, {}, {1, 1, 1});
  ShapeMask shape{s.texture, (place_ * corner).Inverse(), {r.width, r.height}, s.size,
                  {s.left, s.bottom, s.right, s.top}, s.uv, shape_};
  if (!s.sliced()) shape.sprite_size = shape.size;
  shapes_.push_back(shape);
  shape_ = shapes_.size() - 1;
}
void Painter::PopMask() {
  planes_.resize(masks_.back().planes);
  shape_ = masks_.back().shape;
  masks_.pop_back();
}
static constexpr float kHair = 0.001f;
bool Painter::Inside(std::span<const Vertex> polygon) const {
  for (auto& plane : planes_)
    for (auto& v : polygon)
      if (Dot(plane.inward, v.at) + plane.offset < -kHair) return false;
  return true;
}
static uint32_t Between(uint32_t a, uint32_t b, float share) {   // packed colours
  if (a == b) return a;
  uint32_t mixed = 0;
  for (int shift = 0; shift < 32; shift += 8) {
    float from = a >> shift & 255, to = b >> shift & 255;
    mixed |= uint32_t(from + (to - from) * share + 0.5f) << shift;
  }
  return mixed;
}
void Painter::Clip(std::vector<Vertex>& polygon) const {
  std::vector<Vertex> kept;
  for (auto& plane : planes_) {
    kept.clear();
    for (size_t i = 0; i < polygon.size(); ++i) {
      const Vertex &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
      float from = Dot(plane.inward, a.at) + plane.offset, to = Dot(plane.inward, b.at) + plane.offset;
      if (from >= 0) kept.push_back(a);
      if ((from >= 0) == (to >= 0)) continue;
      float share = from / (from - to);
      kept.push_back({a.at + (b.at - a.at) * share, a.uv + (b.uv - a.uv) * share, Between(a.color, b.color, share)});
    }
    polygon.swap(kept);
  }
}

// ---- batches

// An earlier batch with the same texture takes it, as long as nothing drawn since then lies in between.
Painter::Batch& Painter::BatchFor(const std::shared_ptr<Texture>& texture, Bounds bounds) {
  constexpr int kLookBack = 24;
  for (int i = used_ - 1; i >= std::max(0, used_ - kLookBack); --i) {
    Batch& batch = batches_[i];
    if (batch.texture == texture && batch.mask == shape_) return batch;
    if (on_camera_ || batch.bounds.Meets(bounds)) break;
  }
  if (used_ == int(batches_.size())) batches_.emplace_back();
  Batch& batch = batches_[used_++];
  batch.texture = texture;
  batch.mask = shape_;
  batch.bounds = bounds;
  batch.runs.clear();
  return batch;
}
Painter::Vertex* Painter::Begin(size_t count) {
  if (filled_ + count > room_) vertices_.resize(room_ = room_ * 2 + count + 1000);
  return vertices_.data() + filled_;
}
void Painter::End(size_t count, const std::shared_ptr<Texture>& texture) {
  if (!planes_.empty() && !Inside({&vertices_[filled_], count})) {
    clipped_.assign(&vertices_[filled_], &vertices_[filled_] + count);
    Clip(clipped_);
    count = clipped_.size();
    std::copy(clipped_.begin(), clipped_.end(), Begin(count));
  }
  if (count < 3) return;
  const Vertex* polygon = &vertices_[filled_];
  auto point = [&](size_t i) { return Bounds{polygon[i].at.x, polygon[i].at.y, polygon[i].at.x, polygon[i].at.y}; };
  Bounds bounds = point(0);
  for (size_t i = 1; i < count; ++i) bounds.Take(point(i));
  Keep(count, texture, bounds);
}
void Painter::Keep(size_t count, const std::shared_ptr<Texture>& texture, Bounds bounds) {
  const uint32_t first = filled_;
  filled_ += count;
  Batch* last = used_ ? &batches_[used_ - 1] : nullptr;
  Batch& batch = last && last->texture == texture && last->mask == shape_ ? *last : BatchFor(texture, bounds);
  batch.bounds.Take(bounds);
  if (!batch.runs.empty() && batch.runs.back().end == first && batch.runs.back().corners == count)
    batch.runs.back().end = filled_;
  else batch.runs.push_back({first, uint32_t(filled_), uint32_t(count)});
}

// ---- what screens call

void Painter::Clear() {
  filled_ = 0;
  planes_.clear();
  masks_.clear();
  shape_ = -1;
  shapes_.clear();
  for (int i = 0; i < used_; ++i) batches_[i].texture = nullptr;
  used_ = 0;
  changed_ = true;
}
void Painter::StartCanvas(const Matrix& canvas, float pixels_per_unit, bool on_camera) {
  canvas_scale_ = std::max(Vec3(canvas.m[4], canvas.m[5], canvas.m[6]).Length(), 1e-6f);
  pixels_per_unit_ = pixels_per_unit;
  on_camera_ = on_camera;
}
void Painter::StandAt(const Matrix& place, const Color& tint) {
  place_ = place;
  tint_ = tint;
  is_turned_ = place.m[1] != 0 || place.m[4] != 0;
  is_upright_ = !is_turned_ && place.m[0] > 0 && place.m[5] > 0 && place.m[2] == 0 && place.m[6] == 0;
}

static Program plain_program(R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec2 from; layout(location = 2) in vec4 tint;
  uniform mat4 view; out vec2 uv; out vec4 color;
  void main() { uv = from; color = tint; gl_Position = view * vec4(at, 1); })", R"(
  in vec2 uv; in vec4 color; uniform sampler2D image; out vec4 result;
  void main() { result = texture(image, uv, -0.5) * color; })");

static Program masked_program(R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec2 from; layout(location = 2) in vec4 tint;
  uniform mat4 view; out vec2 uv; out vec4 color; out vec3 world;
  void main() { uv = from; color = tint; world = at; gl_Position = view * vec4(at, 1); })", R"(
  in vec2 uv; in vec4 color; in vec3 world; uniform sampler2D image; out vec4 result;
  uniform sampler2D shape0, shape1;
  uniform mat4 to_rect[2]; uniform vec2 size[2], sprite_size[2]; uniform vec4 borders[2], part[2];
  float Cut(float p, float size, float low, float high, float sprite) {
    if (p <= low) return p / sprite;
    if (p >= size - high) return 1.0 - (size - p) / sprite;
    return (low + (p - low) / (size - low - high) * (sprite - low - high)) / sprite;
  }
  vec2 Place(int i) {
    vec2 p = clamp((to_rect[i] * vec4(world, 1)).xy, vec2(0), size[i]);
    vec2 share = vec2(Cut(p.x, size[i].x, borders[i].x, borders[i].z, sprite_size[i].x),
                      Cut(p.y, size[i].y, borders[i].y, borders[i].w, sprite_size[i].y));
    return part[i].xy + vec2(share.x, 1.0 - share.y) * part[i].zw;
  }
  void main() {
    result = texture(image, uv, -0.5) * color * textureLod(shape0, Place(0), 0.0).a * textureLod(shape1, Place(1), 0.0).a;
  })");

Painter::~Painter() {
  if (!array_ || context_ != Texture::context) return;
  glDeleteVertexArrays(1, &array_);
  glDeleteBuffers(1, &vertex_buffer_);
  glDeleteBuffers(1, &index_buffer_);
}
void Painter::Upload() {
  if (context_ != Texture::context) {
    context_ = Texture::context;
    glGenVertexArrays(1, &array_);
    glGenBuffers(1, &vertex_buffer_);
    glGenBuffers(1, &index_buffer_);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, index_buffer_);
    for (int i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    auto offset = [](size_t bytes) { return reinterpret_cast<void*>(bytes); };
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, at)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, color)));
    changed_ = true;
  }
  glBindVertexArray(array_);
  if (!changed_) return;
  changed_ = false;
  indices_.clear();
  for (int i = 0; i < used_; ++i) {
    size_t before = indices_.size();
    for (auto& run : batches_[i].runs)
      for (uint32_t first = run.first; first < run.end; first += run.corners)   // a fan of triangles
        for (uint32_t k = 2; k < run.corners; ++k) indices_.insert(indices_.end(), {first, first + k - 1, first + k});
    batches_[i].indices = indices_.size() - before;
  }
  glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_);
  glBufferData(GL_ARRAY_BUFFER, filled_ * sizeof(Vertex), vertices_.data(), GL_DYNAMIC_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * 4, indices_.data(), GL_DYNAMIC_DRAW);
}
void Painter::UseMask(int mask) {
  for (int i = 0; i < kMostShapes; ++i) {
    static const ShapeMask none{Texture::White(), {}, {1, 1}, {1, 1}, {}, {0, 0, 1, 1}, -1};
    const ShapeMask& shape = mask >= 0 ? shapes_[mask] : none;
    auto place = [&](const char* name) {
      return masked_program[(std::string(name) + "[" + char('0' + i) + "]").c_str()];
    };
    glActiveTexture(GL_TEXTURE1 + i);
    glBindTexture(GL_TEXTURE_2D, shape.texture->Id());
    glUniform1i(masked_program[i ? "shape1" : "shape0"], i + 1);
    glUniformMatrix4fv(place("to_rect"), 1, GL_FALSE, shape.to_rect.m);
    glUniform2f(place("size"), shape.size.x, shape.size.y);
    glUniform2f(place("sprite_size"), shape.sprite_size.x, shape.sprite_size.y);
    glUniform4fv(place("borders"), 1, shape.borders);
    glUniform4f(place("part"), shape.uv.x, shape.uv.y, shape.uv.width, shape.uv.height);
    mask = mask >= 0 ? shape.above : -1;
  }
  glActiveTexture(GL_TEXTURE0);
}
void Painter::Show(const Matrix& view) {
  if (!used_) return;
  Upload();
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  size_t first = 0;
  int mask = -2;
  for (int i = 0; i < used_; ++i) {
    Batch& batch = batches_[i];
    if (batch.mask != mask) {
      mask = batch.mask;
      Program& program = mask >= 0 ? masked_program : plain_program;
      program.Use();
      glUniformMatrix4fv(program["view"], 1, GL_FALSE, view.m);
      if (mask >= 0) UseMask(mask);
    }
    glBindTexture(GL_TEXTURE_2D, batch.texture->Id());
    glDrawElements(GL_TRIANGLES, batch.indices, GL_UNSIGNED_INT, reinterpret_cast<void*>(first * 4));
    first += batch.indices;
  }
}

}  // namespace engine
