#include "engine/render/world_view.h"

#include <GLES3/gl3.h>

#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/render/program.h"
#include "engine/render/texture.h"

namespace engine {

static Program program(R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec3 normal; layout(location = 2) in vec2 from;
  uniform mat4 view, place; uniform vec3 eye;
  out vec2 uv; out vec3 up; out float distance;
  void main() {
    vec4 world = place * vec4(at, 1);
    uv = from;
    up = mat3(place) * normal;
    distance = length(world.xyz - eye);
    gl_Position = view * world;
  })", R"(
  in vec2 uv; in vec3 up; in float distance;
  uniform sampler2D image; uniform vec4 color; uniform vec3 to_sun, sun, shade; uniform vec4 fog; uniform vec2 fog_range;
  uniform float lit, least_alpha;
  out vec4 result;
  void main() {
    vec4 base = texture(image, uv) * vec4(color.rgb * color.a, color.a);
    if (base.a < least_alpha) discard;
    float sunny = smoothstep(-0.03, 0.03, dot(normalize(up), to_sun));   // two tones with a fine edge
    base.rgb *= mix(vec3(1), mix(shade, sun, sunny), lit);
    float mist = fog.a * clamp((distance - fog_range.x) / (fog_range.y - fog_range.x), 0.0, 1.0);
    result = vec4(mix(base.rgb, fog.rgb * base.a, mist), base.a);
  })");

struct Seen {
  const MeshView* view;
  Matrix place;
  float distance;
};

static bool InView(const Matrix& view, const Vec3& at, float radius) {
  for (int axis = 0; axis < 3; ++axis)
    for (float side : {1.f, -1.f}) {   // the edge of the picture as a plane in the world
      float x = view.m[3] + side * view.m[axis], y = view.m[7] + side * view.m[4 + axis], z = view.m[11] + side * view.m[8 + axis];
      float offset = view.m[15] + side * view.m[12 + axis];
      if (x * at.x + y * at.y + z * at.z + offset < -radius * std::sqrt(x * x + y * y + z * z)) return false;
    }
  return true;
}
// What is solid first, by material; then glass, the furthest first.
static std::vector<Seen>& FindSeen(const Camera& camera, const Matrix& view) {
  static std::vector<Seen> seen;
  seen.clear();
  Matrix eye = camera.object().ToWorld();
  Vec3 forward = eye.Direction({0, 0, 1}).Normalized();
  for (const MeshView* one : MeshView::Shown()) {
    if (!one->mesh || !one->material || !(camera.layers >> one->object().layer() & 1)) continue;
    Matrix place = one->object().ToWorld();
    Vec3 middle = place * one->mesh->center();
    float scale = std::max({place.Direction({1, 0, 0}).Length(), place.Direction({0, 1, 0}).Length(), place.Direction({0, 0, 1}).Length()});
    if (InView(view, middle, one->mesh->radius() * scale)) seen.push_back({one, place, Dot(middle - eye.position(), forward)});
  }
  std::stable_sort(seen.begin(), seen.end(), [](const Seen& a, const Seen& b) {
    bool glass_a = a.view->material->cover == Material::Cover::Glass, glass_b = b.view->material->cover == Material::Cover::Glass;
    if (glass_a != glass_b) return glass_b;
    return glass_a ? a.distance > b.distance : a.view->material < b.view->material;
  });
  return seen;
}

static void ClearFor(const Camera& camera, bool upside_down) {
  Rect part = camera.Pixels();
  if (upside_down) part.y = (camera.target ? camera.target->height() : Camera::screen.y) - part.top();
  glViewport(part.x, part.y, part.width, part.height);
  glScissor(part.x, part.y, part.width, part.height);
  glEnable(GL_SCISSOR_TEST);
  glDepthMask(GL_TRUE);
  Color c = camera.background;
  glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
  if (camera.clear != Camera::Clear::Nothing)
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clear == Camera::Clear::Color ? GL_COLOR_BUFFER_BIT : 0));
  glDisable(GL_SCISSOR_TEST);
}
static void UseLight(const Vec3& eye) {
  static const Daylight noon;
  const Daylight* light = Daylight::Now();
  Vec3 to_sun = light ? light->object().ToWorld().Direction({0, 0, -1}).Normalized() : Vec3(0.3f, 0.9f, -0.3f).Normalized();
  const Daylight& l = light ? *light : noon;
  glUniform3f(program["eye"], eye.x, eye.y, eye.z);
  glUniform3f(program["to_sun"], to_sun.x, to_sun.y, to_sun.z);
  glUniform3f(program["sun"], l.sun.r, l.sun.g, l.sun.b);
  glUniform3f(program["shade"], l.shade.r, l.shade.g, l.shade.b);
  glUniform4f(program["fog"], l.fog_color.r, l.fog_color.g, l.fog_color.b, l.fog);
  glUniform2f(program["fog_range"], l.fog_start, std::max(l.fog_end, l.fog_start + 0.001f));
}
static void UseMaterial(const Material& m) {
  bool glass = m.cover == Material::Cover::Glass;
  glBindTexture(GL_TEXTURE_2D, (m.texture ? m.texture : Texture::White())->Id());
  glUniform4f(program["color"], m.color.r, m.color.g, m.color.b, glass ? m.color.a : 1);
  glUniform1f(program["lit"], m.lit);
  glUniform1f(program["least_alpha"], m.cover == Material::Cover::Cut ? 0.5f : 0);
  m.both_sides ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
  glass ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
  glDepthMask(!glass);
}
void DrawWorld(const Camera& camera, bool upside_down) {
  ClearFor(camera, upside_down);
  Matrix view = camera.View();
  auto& seen = FindSeen(camera, view);
  if (seen.empty()) return;
  Matrix flip;
  flip.m[5] = upside_down ? -1 : 1;
  program.Use();
  glUniformMatrix4fv(program["view"], 1, GL_FALSE, (flip * view).m);
  UseLight(camera.object().ToWorld().position());
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glFrontFace(upside_down ? GL_CW : GL_CCW);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  int place = program["place"];
  const Material* material = nullptr;
  for (auto& one : seen) {
    if (one.view->material.get() != material) UseMaterial(*(material = one.view->material.get()));
    glUniformMatrix4fv(place, 1, GL_FALSE, one.place.m);
    one.view->mesh->Draw();
  }
  glDisable(GL_CULL_FACE);
  glDepthMask(GL_TRUE);
}

}  // namespace engine
