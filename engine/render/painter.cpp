#include "engine/render/painter.h"

#include <GLES3/gl3.h>

#include "engine/render/program.h"
#include "engine/render/sprites.h"
#include "engine/render/texture.h"

namespace engine {

static constexpr int kMostShapes = 2;   // shape masks within each other; further ones outwards don't cut

// ---- what graphics call

uint32_t Painter::Pack(const Color& color) const {
  float a = std::clamp(color.a * alpha_, 0.f, 1.f);
  auto byte = [](float f) { return uint32_t(std::clamp(f, 0.f, 1.f) * 255 + 0.5f); };
  return byte(color.r * a) | byte(color.g * a) << 8 | byte(color.b * a) << 16 | byte(a) << 24;
}
Vec3 Painter::ToWorld(Vec2 p) const {
  const float* m = place_.m;
  return {m[0] * p.x + m[4] * p.y + m[12], m[1] * p.x + m[5] * p.y + m[13], m[2] * p.x + m[6] * p.y + m[14]};
}
void Painter::Convex(std::span<const Corner> corners, const std::shared_ptr<Texture>& texture, const Color& color) {
  uint32_t packed = Pack(color);
  if (!(packed >> 24)) return;
  clipped_.resize(corners.size());
  for (size_t i = 0; i < corners.size(); ++i) clipped_[i] = {ToWorld(corners[i].at), corners[i].uv, packed};
  if (!Inside(clipped_)) Clip(clipped_);
  Add(clipped_, texture);
}
void Painter::Picture(const Rect& r, const std::shared_ptr<Texture>& texture, const Rect& uv, const Color& color) {
  if (!texture || r.width <= 0 || r.height <= 0) return;
  const Corner corners[] = {{{r.x, r.y}, {uv.x, uv.top()}}, {{r.right(), r.y}, {uv.right(), uv.top()}},
                            {{r.right(), r.top()}, {uv.right(), uv.y}}, {{r.x, r.top()}, {uv.x, uv.y}}};
  Convex(corners, texture, color);
}
void Painter::Fill(const Rect& to, const Color& color) { Picture(to, Texture::White(), {0, 0, 1, 1}, color); }
void Painter::Draw(const Rect& to, const Sprite& s, const Color& color) { Picture(to, s.texture, s.uv, color); }
void Painter::Shape(std::span<const Vec2> corners, const Color& color) {
  std::vector<Corner> with_uv;
  for (Vec2 at : corners) with_uv.push_back({at, {0.5f, 0.5f}});
  Convex(with_uv, Texture::White(), color);
}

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
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      Picture({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]}, s.texture,
              {u[column], v[2 - row], u[column + 1] - u[column], v[3 - row] - v[2 - row]}, color);
}
void Painter::Tiled(const Rect& to, const Sprite& s, const Color& color) {
  for (float y = 0; y < to.height; y += s.size.y)
    for (float x = 0; x < to.width; x += s.size.x) {
      float width = std::min(s.size.x, to.width - x), height = std::min(s.size.y, to.height - y);
      float shown = s.uv.height * height / s.size.y;
      Picture({to.x + x, to.y + y, width, height}, s.texture,
              {s.uv.x, s.uv.top() - shown, s.uv.width * width / s.size.x, shown}, color);
    }
}

// An object that grows or shrinks keeps the letters of the nearest step, so that an animation doesn't cut every letter
// anew for each frame.
static float Step(float grown) { return std::exp2(std::ceil(std::log2(std::max(grown, 0.05f)) * 2 - 0.1f) / 2); }

void Painter::Letter(const Glyph& glyph, Vec2 pen, const Style& style, const Color& color) {
  float grown = Vec3(place_.m[4], place_.m[5], place_.m[6]).Length() / canvas_scale_;
  bool plain = std::abs(grown - 1) < 0.001f;
  bool straight = place_.m[1] == 0 && place_.m[4] == 0 && place_.m[0] > 0 && place_.m[5] > 0;
  float scale = pixels_per_unit_ * (plain ? 1 : Step(grown));
  Fonts::Cut cut{style.size * scale, style.squeeze, 0, style.edge * scale, style.slanted};
  if (plain && straight && !on_camera_) return LetterOnPixels(glyph, ToWorld(pen), cut, color);
  auto& picture = Fonts::Picture(glyph, cut);
  const Rect& at = picture.place;
  Picture({pen.x + at.x / scale, pen.y + at.y / scale, at.width / scale, at.height / scale}, picture.page, picture.uv, color);
}
// Sharp: on whole pixels from bottom to top, on quarters from left to right.
void Painter::LetterOnPixels(const Glyph& glyph, const Vec3& pen, Fonts::Cut cut, const Color& color) {
  float x = std::floor(pen.x * 4 + 0.5f) / 4, y = std::round(pen.y);
  cut.shift = x - std::floor(x);
  auto& picture = Fonts::Picture(glyph, cut);
  uint32_t ink = Pack(color);
  if (!picture.page || !(ink >> 24)) return;
  const Rect &at = picture.place, &uv = picture.uv;
  float left = std::floor(x) + at.x, right = left + at.width, bottom = y + at.y, top = bottom + at.height;
  clipped_.assign({{{left, bottom, pen.z}, {uv.x, uv.top()}, ink}, {{right, bottom, pen.z}, {uv.right(), uv.top()}, ink},
                   {{right, top, pen.z}, {uv.right(), uv.y}, ink}, {{left, top, pen.z}, {uv.x, uv.y}, ink}});
  if (!Inside(clipped_)) Clip(clipped_);
  Add(clipped_, picture.page);
}

// ---- masks

void Painter::PushMask(const Rect& r) {
  masks_.push_back({planes_.size(), masks_.empty() ? -1 : masks_.back().shape});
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
  ShapeMask shape{s.texture, (place_ * corner).Inverse(), {r.width, r.height}, s.size, {s.left, s.bottom, s.right, s.top},
                  s.uv, masks_.back().shape};
  if (!s.sliced()) shape.sprite_size = shape.size;
  shapes_.push_back(shape);
  masks_.back().shape = shapes_.size() - 1;
}
void Painter::PopMask() {
  planes_.resize(masks_.back().planes);
  masks_.pop_back();
}
static constexpr float kHair = 0.001f;
bool Painter::Inside(std::span<const Vertex> polygon) const {
  for (auto& plane : planes_)
    for (auto& v : polygon)
      if (Dot(plane.inward, v.at) + plane.offset < -kHair) return false;
  return true;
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
      kept.push_back({a.at + (b.at - a.at) * share, a.uv + (b.uv - a.uv) * share, a.color});
    }
    polygon.swap(kept);
  }
}

// ---- batches

static bool Overlap(const Rect& a, const Rect& b) {
  return a.x < b.right() && b.x < a.right() && a.y < b.top() && b.y < a.top();
}
static Rect Union(const Rect& a, const Rect& b) {
  float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.right(), b.right()) - x, std::max(a.top(), b.top()) - y};
}
// An earlier batch with the same texture takes it, as long as nothing drawn since then lies in between.
Painter::Batch& Painter::BatchFor(const std::shared_ptr<Texture>& texture, const Rect& bounds) {
  constexpr int kLookBack = 24;
  int mask = masks_.empty() ? -1 : masks_.back().shape;
  for (int i = used_ - 1; i >= std::max(0, used_ - kLookBack); --i) {
    Batch& batch = batches_[i];
    if (batch.texture == texture && batch.mask == mask) {
      batch.bounds = Union(batch.bounds, bounds);
      return batch;
    }
    if (on_camera_ || Overlap(batch.bounds, bounds)) break;
  }
  if (used_ == int(batches_.size())) batches_.emplace_back();
  Batch& batch = batches_[used_++];
  batch.texture = texture;
  batch.mask = mask;
  batch.bounds = bounds;
  batch.indices.clear();
  return batch;
}
void Painter::Add(std::span<const Vertex> polygon, const std::shared_ptr<Texture>& texture) {
  if (polygon.size() < 3) return;
  Vec3 low = polygon[0].at, high = low;
  for (auto& v : polygon) {
    low = {std::min(low.x, v.at.x), std::min(low.y, v.at.y)};
    high = {std::max(high.x, v.at.x), std::max(high.y, v.at.y)};
  }
  Batch& batch = BatchFor(texture, {low.x, low.y, high.x - low.x, high.y - low.y});
  uint32_t first = vertices_.size();
  size_t end = batch.indices.size();
  batch.indices.resize(end + (polygon.size() - 2) * 3);
  for (uint32_t i = 2, *to = &batch.indices[end]; i < polygon.size(); ++i) *to++ = first, *to++ = first + i - 1, *to++ = first + i;
  vertices_.insert(vertices_.end(), polygon.begin(), polygon.end());
}

// ---- what screens call

void Painter::Clear() {
  vertices_.clear();
  planes_.clear();
  masks_.clear();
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
void Painter::StandAt(const Matrix& place, float alpha) {
  place_ = place;
  alpha_ = alpha;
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
  for (int i = 0; i < used_; ++i) indices_.insert(indices_.end(), batches_[i].indices.begin(), batches_[i].indices.end());
  glBindBuffer(GL_ARRAY_BUFFER, vertex_buffer_);
  glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_DYNAMIC_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * 4, indices_.data(), GL_DYNAMIC_DRAW);
}
void Painter::UseMask(int mask) {
  for (int i = 0; i < kMostShapes; ++i) {
    static const ShapeMask none{Texture::White(), {}, {1, 1}, {1, 1}, {}, {0, 0, 1, 1}, -1};
    const ShapeMask& shape = mask >= 0 ? shapes_[mask] : none;
    auto place = [&](const char* name) { return masked_program[(std::string(name) + "[" + char('0' + i) + "]").c_str()]; };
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
    glDrawElements(GL_TRIANGLES, batch.indices.size(), GL_UNSIGNED_INT, reinterpret_cast<void*>(first * 4));
    first += batch.indices.size();
  }
}

}  // namespace engine
