#include "engine/render/texture.h"

#include <GLES3/gl3.h>

#include "engine/core/changes.h"

namespace engine {

uint32_t Texture::context = 0;
static constexpr int kSmallCopies = 3;   // of pages: half, a quarter, an eighth

std::shared_ptr<Texture> Texture::Make(Pixels pixels, bool sharp) {
  auto texture = std::make_shared<Texture>();
  texture->sharp_ = sharp;
  texture->Write(std::move(pixels));
  return texture;
}
std::shared_ptr<Texture> Texture::FromBytes(std::string_view picture) {
  Pixels pixels = DecodePicture(picture);
  return pixels ? Make(std::move(pixels)) : nullptr;
}
std::shared_ptr<Texture> Texture::MakeTarget(int width, int height, bool smooth_edges) {
  auto texture = std::make_shared<Texture>();
  texture->width_ = width;
  texture->height_ = height;
  texture->target_ = true;
  texture->smooth_edges_ = smooth_edges;
  return texture;
}
std::shared_ptr<Texture> Texture::MakePage(int side, Format format) {
  auto texture = std::make_shared<Texture>();
  texture->width_ = texture->height_ = side;
  texture->page_ = true;
  texture->format_ = format;
  return texture;
}
std::shared_ptr<Texture> Texture::MakeShown(const Pixels& multiplied) {
  auto texture = std::make_shared<Texture>();
  texture->width_ = multiplied.width;
  texture->height_ = multiplied.height;
  if (context) {
    texture->Create();
    texture->Upload(multiplied);
  }
  return texture;
}
const std::shared_ptr<Texture>& Texture::White() {
  static const auto white = [] {
    Pixels pixels(1, 1);
    std::fill(pixels.rgba.begin(), pixels.rgba.end(), 255);
    return Make(std::move(pixels), true);
  }();
  return white;
}
Texture::~Texture() {
  if (!id_ || context_ != context) return;
  for (uint32_t frame : {frame_, fine_frame_}) glDeleteFramebuffers(1, &frame);   // 0 is ignored
  for (uint32_t buffer : {depth_, fine_color_}) glDeleteRenderbuffers(1, &buffer);
  glDeleteTextures(1, &id_);
}

void Texture::Write(Pixels pixels) {
  pixels_ = std::move(pixels);
  width_ = pixels_.width;
  height_ = pixels_.height;
  changed_ = looks_changed = true;
}
void Texture::Write(int x, int y, const Pixels& part) {
  int left = std::max(x, 0), right = std::min(x + part.width, pixels_.width);
  for (int row = std::max(y, 0); row < std::min(y + part.height, pixels_.height); ++row)
    if (right > left) memcpy(pixels_.At(left, row), part.At(left - x, row - y), size_t(right - left) * 4);
  changed_ = looks_changed = true;
}
const Pixels& Texture::Read() {
  if (!target_) return pixels_;
  pixels_ = Pixels(width_, height_);
  if (!context) return pixels_;
  CreateFrames();
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels_.rgba.data());
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  return pixels_;
}
std::shared_ptr<Texture> Texture::Copy() {
  auto copy = MakeTarget(width_, height_, false);
  if (!context || !target_) return copy;
  CreateFrames();
  copy->Id();
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glBindTexture(GL_TEXTURE_2D, copy->id_);
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, width_, height_);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  return copy;
}

void Texture::Create() {
  context_ = context;
  frame_ = depth_ = fine_frame_ = fine_color_ = 0;
  glGenTextures(1, &id_);
  glBindTexture(GL_TEXTURE_2D, id_);
  int copies = target_ || detailed_ || format_ == Format::Alpha ? 0 : page_ ? kSmallCopies : 12;
  if (format_ == Format::Alpha) {
    for (GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
      glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    std::vector<uint8_t> blank(size_t(width_) * height_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width_, height_, 0, GL_RED, GL_UNSIGNED_BYTE, blank.data());
  } else if (page_ || target_) {
    for (int i = 0; i <= copies; ++i)
      glTexImage2D(GL_TEXTURE_2D, i, GL_RGBA8, width_ >> i, height_ >> i, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  }
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, copies);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, copies ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, sharp_ ? GL_NEAREST : GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeat_ ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeat_ ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}
void Texture::Upload(const Pixels& multiplied) {
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, multiplied.rgba.data());
  glGenerateMipmap(GL_TEXTURE_2D);
}
uint32_t Texture::Id() {
  if (!context) return 0;
  if (context_ != context) {
    Create();
    changed_ = true;
  }
  if (changed_ && pixels_ && !target_) {
    Pixels multiplied = pixels_;
    MultiplyByAlpha(multiplied);
    Upload(multiplied);
  }
  changed_ = false;
  return id_;
}
void Texture::CreateFrames() {
  Id();
  if (frame_) return;
  int samples = smooth_edges_ ? 4 : 0;
  glGenFramebuffers(1, &frame_);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id_, 0);
  if (smooth_edges_) {
    glGenFramebuffers(1, &fine_frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, fine_frame_);
    glGenRenderbuffers(1, &fine_color_);
    glBindRenderbuffer(GL_RENDERBUFFER, fine_color_);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width_, height_);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, fine_color_);
  }
  glGenRenderbuffers(1, &depth_);
  glBindRenderbuffer(GL_RENDERBUFFER, depth_);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width_, height_);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth_);
}
uint32_t Texture::Frame() {
  CreateFrames();
  return fine_frame_ ? fine_frame_ : frame_;
}
void Texture::FinishFrame() {
  if (!fine_frame_) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, fine_frame_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame_);
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

static std::vector<uint8_t> Halved(const std::vector<uint8_t>& from, int width, int height) {
  std::vector<uint8_t> half(size_t(width / 2) * (height / 2) * 4);
  for (int y = 0; y < height / 2; ++y)
    for (int x = 0; x < width / 2; ++x)
      for (int c = 0; c < 4; ++c) {
        auto at = [&](int dx, int dy) { return from[(size_t(y * 2 + dy) * width + x * 2 + dx) * 4 + c]; };
        half[(size_t(y) * (width / 2) + x) * 4 + c] = (at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1) + 2) / 4;
      }
  return half;
}
void Texture::Put(int x, int y, int width, int height, const uint8_t* rows) {
  if (!Id()) return;
  glBindTexture(GL_TEXTURE_2D, id_);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (format_ == Format::Alpha) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RED, GL_UNSIGNED_BYTE, rows);
    return;
  }
  std::vector<uint8_t> level(rows, rows + size_t(width) * height * 4);
  for (int i = 0; i <= kSmallCopies; ++i) {
    glTexSubImage2D(GL_TEXTURE_2D, i, x >> i, y >> i, width >> i, height >> i, GL_RGBA, GL_UNSIGNED_BYTE, level.data());
    if (i < kSmallCopies) level = Halved(level, width >> i, height >> i);
  }
}

}  // namespace engine
