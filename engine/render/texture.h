#pragma once
// A picture that can be drawn: from a file, a download, code, or a camera. Main thread only.
#include <memory>
#include <string_view>

#include "engine/render/pixels.h"

namespace engine {

class Texture {
 public:
  static std::shared_ptr<Texture> FromBytes(std::string_view picture);   // PNG or JPEG; none when it is neither
  static std::shared_ptr<Texture> Make(Pixels pixels, bool sharp = false);   // sharp: pixels stay square when enlarged
  static std::shared_ptr<Texture> MakeTarget(int width, int height, bool smooth_edges = true);   // for Camera::target

  int width() const { return width_; }
  int height() const { return height_; }
  const Pixels& Read();              // of a camera's picture: as it was last drawn; blank without drawing
  std::shared_ptr<Texture> Copy();   // of a camera's picture, which then may draw the next one. Many times quicker than Read
  void Write(Pixels pixels);         // all of it, in any size
  void Write(int x, int y, const Pixels& part);   // from the top left corner

  // Both before it is first drawn.
  void Repeat(bool on) { repeat_ = on; }   // beyond its edges, where a mesh goes there
  void KeepDetail() { detailed_ = true; }  // no smoother copies for when it is drawn small
  static const std::shared_ptr<Texture>& White();

  // For the house's own drawing code
  enum class Format { Color, Alpha };
  static std::shared_ptr<Texture> MakePage(int side, Format format);     // an empty square that is filled bit by bit
  void Put(int x, int y, int width, int height, const uint8_t* rows);    // Color: multiplied by alpha; makes small copies
  static std::shared_ptr<Texture> MakeShown(const Pixels& multiplied);   // the same; keeps no copy in memory
  static uint32_t context;           // 0 without drawing; another one after each opening of the screen
  uint32_t Id();                     // for OpenGL
  uint32_t Frame();                  // a frame buffer that draws into it...
  void FinishFrame();                // ...once this has been called

  Texture() = default;
  Texture(const Texture&) = delete;
  ~Texture();

 private:
  void Create();
  void CreateFrames();
  void Upload(const Pixels& multiplied);
  Pixels pixels_;
  int width_ = 0, height_ = 0;
  Format format_ = Format::Color;
  bool target_ = false, page_ = false, sharp_ = false, repeat_ = false, smooth_edges_ = false, changed_ = false;
  bool detailed_ = false;
  uint32_t id_ = 0, context_ = 0;
  uint32_t frame_ = 0, depth_ = 0, fine_frame_ = 0, fine_color_ = 0;   // fine: with several samples per pixel
};

}  // namespace engine
