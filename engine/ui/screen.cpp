#include "engine/ui/screen.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/core/changes.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/render/camera.h"
#include "engine/render/font.h"
#include "engine/render/painter.h"
#include "engine/render/sprites.h"
#include "engine/render/texture.h"
#include "engine/render/world_view.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/painting.h"
#include "engine/ui/window.h"

namespace engine {

static Screen::Mode mode_now = Screen::Mode::None;
static Vec2 size_now{1334, 750};
static SDL_Window* window = nullptr;
static SDL_GLContext context = nullptr;
static int layout_count = 0;
static bool repaint = true;   // the canvases' triangles are out of date
static bool redraw = true;    // the window is
static Painter over_screen;

static void ReleasePictures();

// ---- opening and closing

// A window that was resized or uncovered; called from within SDL, whoever asks for events.
static int OnWindowEvent(void*, SDL_Event* event) {
  if (event->type != SDL_WINDOWEVENT || !window || event->window.windowID != SDL_GetWindowID(window)) return 0;
  if (event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Screen::Resize(event->window.data1, event->window.data2);
  if (event->window.event == SDL_WINDOWEVENT_EXPOSED) redraw = true;
  return 0;
}
static void CloseWindow() {
  TellDeviceOfWindow(false);
  Texture::context = 0;
  SDL_DelEventWatch(OnWindowEvent, nullptr);
  if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
static void OpenWindow(int width, int height, bool visible, const std::string& title) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, visible ? nullptr : "offscreen");
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, visible ? "0" : "1");   // only a window hears that it shall close
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");   // else an input method's long word comes in pieces
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(std::string("no screen: ") + SDL_GetError());
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, visible);   // edges of meshes are smooth
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, visible ? 4 : 0);
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
  context = window ? SDL_GL_CreateContext(window) : nullptr;
  if (!context) {
    std::string error = SDL_GetError();
    CloseWindow();
    throw std::runtime_error("nothing can be drawn: " + error);
  }
  SDL_GL_SetSwapInterval(visible);
  SDL_AddEventWatch(OnWindowEvent, nullptr);
  TellDeviceOfWindow(true);
}
// Off-screen, the drawing context stays for the next opening: tests open many screens, and it takes a while to make.
void Screen::Open(int width, int height, Mode mode, const std::string& title) {
  static Mode opened = Mode::None;
  if (window && (mode == Mode::Window || opened == Mode::Window)) CloseWindow();
  if (mode != Mode::None && !window) {
    static uint32_t contexts = 0;
    OpenWindow(width, height, mode == Mode::Window, title);
    opened = mode;
    Texture::context = ++contexts;
    Sprites::ForgetTextures();
    Fonts::ForgetPictures();
  }
  mode_now = mode;
  Resize(width, height);
  static const bool added = (Scenes::OnRelease(ReleasePictures), true);
  (void)added;
}
void Screen::Close() {
  if (mode_now == Mode::Window) CloseWindow();
  mode_now = Mode::None;
}
Screen::Mode Screen::mode() { return mode_now; }
Vec2 Screen::size() { return size_now; }
void Screen::Resize(int width, int height) {
  size_now = {float(std::max(width, 1)), float(std::max(height, 1))};
  Camera::screen = size_now;
  Canvas::FitAll();   // before the next frame, in which others ask for their sizes
  looks_changed = true;
}
Rect Screen::SafeArea() {
  const Insets& cut = Device::Info().safe_area;
  return {float(cut.left), float(cut.bottom), size_now.x - cut.left - cut.right, size_now.y - cut.top - cut.bottom};
}

// ---- layout

void Screen::Layout() {
  if (std::exchange(world_changed, false)) redraw = true;
  if (redraw && Canvas::AnyOnCamera()) looks_changed = true;   // it goes with the camera
  if (!looks_changed) return;
  ++layout_count;
  Canvas::FitAll();
  Layouts::Update();
  looks_changed = false;   // by what the layout has set
  repaint = redraw = true;
}
int Screen::layouts() { return layout_count; }

// ---- drawing

// From pixels to the picture. What is tilted reaches before and behind the canvas: depth is squeezed so that it stays in.
static Matrix PixelView(bool upside_down) {
  float y = upside_down ? -1 : 1;
  return {{2 / size_now.x, 0, 0, 0, 0, 2 * y / size_now.y, 0, 0, 0, 0, -1e-5f, 0, -1, -y, 0, 1}};
}
static void PaintOn(Camera& camera) {
  if (!camera.canvases) camera.canvases = std::make_shared<Painter>();
  PaintCanvases(*camera.canvases, &camera);
}
static void PaintIfChanged() {
  if (!std::exchange(repaint, false)) return;
  Sprites::BeginPicture();
  PaintCanvases(over_screen, nullptr);
  for (Camera* camera : Camera::Sorted()) PaintOn(*camera);
}
// Textures lie in memory with their top row first, the window with its last.
static void DrawCamera(const Camera& camera, bool upside_down) {
  DrawWorld(camera, upside_down);
  Matrix flip;
  flip.m[5] = upside_down ? -1 : 1;
  glEnable(GL_DEPTH_TEST);   // meshes may stand before a canvas
  glDepthMask(GL_FALSE);
  camera.canvases->Show(flip * camera.View());
  glDepthMask(GL_TRUE);
}
static void DrawTarget(const Camera& camera) {
  glBindFramebuffer(GL_FRAMEBUFFER, camera.target->Frame());
  DrawCamera(camera, true);
  camera.target->FinishFrame();
}
static void DrawTargets() {
  PaintIfChanged();
  for (Camera* camera : Camera::Sorted()) if (camera->target) DrawTarget(*camera);
}
void Screen::Draw(Camera& camera) {
  if (mode_now == Mode::None || !camera.target) return;
  if (std::ranges::any_of(Canvas::Sorted(), [&](auto* canvas) { return canvas->ShownBy() == &camera; })) {
    Layout();
    PaintIfChanged();
  }
  PaintOn(camera);
  DrawTarget(camera);
}
static void ReleasePictures() {
  if (mode_now == Screen::Mode::None) return;
  Screen::Layout();
  PaintIfChanged();   // so that what has just been unloaded no longer counts as shown
  Sprites::ReleaseUnused();
}
static void DrawAll(uint32_t frame, bool upside_down) {
  DrawTargets();
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, size_now.x, size_now.y);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  for (Camera* camera : Camera::Sorted()) if (!camera->target) DrawCamera(*camera, upside_down);
  glViewport(0, 0, size_now.x, size_now.y);
  glDisable(GL_DEPTH_TEST);
  over_screen.Show(PixelView(upside_down));
  if (uint32_t error = glGetError()) LogError("drawing", "OpenGL reports " + std::to_string(error));
}
void Screen::Draw() {
  Layout();
  if (mode_now == Mode::None || !redraw) return;
  redraw = false;
  if (mode_now == Mode::Offscreen) return DrawTargets();   // the rest when somebody looks
  DrawAll(0, false);
  SDL_GL_SwapWindow(window);
}
Pixels Screen::Picture() {
  if (mode_now == Mode::None) return {};
  Layout();
  static std::shared_ptr<Texture> pictures[2];   // flat, and with smooth edges for the world
  auto& picture = pictures[!Camera::Sorted().empty()];
  if (!picture || picture->width() != size_now.x || picture->height() != size_now.y)
    picture = Texture::MakeTarget(size_now.x, size_now.y, !Camera::Sorted().empty());
  DrawAll(picture->Frame(), true);
  picture->FinishFrame();
  return picture->Read();
}
bool Screen::Save(const std::string& png) {
  Pixels picture = Picture();
  return picture && WritePng(picture, png);
}

}  // namespace engine
