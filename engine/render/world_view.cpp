#include "engine/render/world_view.h"

#include <GLES3/gl3.h>

#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/render/program.h"
#include "engine/render/texture.h"

namespace engine {

// ---- programs

// Two tones with a fine edge, then fog. `lit` 0: the colour as it is.
#define LIGHT R"(
  uniform vec3 to_sun, sun, shade; uniform vec4 fog; uniform vec3 fog_range; uniform int fog_kind;
  vec4 Shown(vec4 base, vec3 up, float distance, float lit) {
    float sunny = smoothstep(-0.03, 0.03, dot(normalize(up), to_sun));
    base.rgb *= mix(vec3(1), mix(shade, sun, sunny), lit);
    float thick = fog_range.z * distance;
    float mist = fog_kind == 0 ? 0.0 : fog_kind == 1 ? clamp((distance - fog_range.x) / (fog_range.y - fog_range.x), 0.0, 1.0)
               : 1.0 - exp(fog_kind == 2 ? -thick : -thick * thick);
    return vec4(mix(base.rgb, fog.rgb * base.a, mist), base.a);
  })"

#define MESH R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec3 normal; layout(location = 2) in vec2 from;
  uniform mat4 view, place; uniform vec3 eye;
  out vec2 uv; out vec3 up; out float distance;
  void main() {
    vec4 world = place * vec4(at, 1);
    uv = from;
    up = mat3(place) * normal;
    distance = length(world.xyz - eye);
    gl_Position = view * world;
  })"
#define SURFACE(holes) LIGHT R"(
  in vec2 uv; in vec3 up; in float distance;
  uniform sampler2D image; uniform vec4 color; uniform float lit;
  out vec4 result;
  void main() {
    vec4 base = texture(image, uv) * vec4(color.rgb * color.a, color.a);)" holes R"(
    result = Shown(base, up, distance, lit);
  })"
// Apart, since whatever may have holes is painted even where something nearer hides it.
static Program meshes(MESH, SURFACE(""));
static Program cut_meshes(MESH, SURFACE("if (base.a < 0.5) discard; base /= base.a;"));

// Three rows for each bone. All corners of a triangle have the same material.
static Program bodies(R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec3 normal; layout(location = 2) in vec2 from;
  layout(location = 3) in uvec4 hold; layout(location = 4) in vec3 shares;
  uniform mat4 view; uniform vec3 eye; uniform vec4 bones[120];
  out vec2 uv; out vec3 up; out float distance; flat out int material;
  vec4 Row(uint row) {
    return bones[hold.x * 3u + row] * shares.x + bones[hold.y * 3u + row] * shares.y + bones[hold.z * 3u + row] * shares.z;
  }
  void main() {
    vec4 x = Row(0u), y = Row(1u), z = Row(2u), here = vec4(at, 1);
    vec3 world = vec3(dot(x, here), dot(y, here), dot(z, here));
    uv = from;
    up = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
    distance = length(world - eye);
    material = int(hold.w);
    gl_Position = view * vec4(world, 1);
  })", LIGHT R"(
  in vec2 uv; in vec3 up; in float distance; flat in int material;
  uniform sampler2D image0, image1, image2, image3, bend0, bend1;
  uniform vec4 colors[4], bend_offsets; uniform vec2 bend_strengths; uniform int bent; uniform float lit;
  out vec4 result;
  void main() {
    vec2 from = uv;
    if (material == bent)
      from += (texture(bend0, uv + bend_offsets.xy).rg - 128.0 / 255.0) * bend_strengths.x +
              (texture(bend1, uv + bend_offsets.zw).rg - 128.0 / 255.0) * bend_strengths.y;
    vec4 base = material == 0 ? texture(image0, from) : material == 1 ? texture(image1, from)
              : material == 2 ? texture(image2, from) : texture(image3, from);
    vec4 color = colors[material];
    result = Shown(base * vec4(color.rgb * color.a, color.a), up, distance, lit);
  })");

static Program loose(R"(
  layout(location = 0) in vec3 at; layout(location = 1) in vec2 from; layout(location = 2) in vec4 ink;
  uniform mat4 view; uniform vec3 eye;
  out vec2 uv; out vec4 color; out float distance;
  void main() {
    uv = from, color = ink, distance = length(at - eye);
    gl_Position = view * vec4(at, 1);
  })", LIGHT R"(
  in vec2 uv; in vec4 color; in float distance;
  uniform sampler2D image;
  out vec4 result;
  void main() { result = Shown(texture(image, uv) * color, vec3(0, 1, 0), distance, 0.0); })");

// ---- triangles that last for one picture

class LooseTriangles {
 public:
  void Upload(const std::vector<Look::Corner>& corners) {
    if (corners.empty()) return;
    if (context_ != Texture::context) Create();
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, corners.size() * sizeof(Look::Corner), corners.data(), GL_STREAM_DRAW);
  }
  void Draw(uint32_t first, uint32_t count) {
    glBindVertexArray(array_);
    glDrawArrays(GL_TRIANGLES, first, count);
  }

 private:
  void Create() {
    context_ = Texture::context;
    glGenVertexArrays(1, &array_);
    glGenBuffers(1, &buffer_);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    auto attribute = [](int number, int count, GLenum type, size_t offset) {
      glEnableVertexAttribArray(number);
      glVertexAttribPointer(number, count, type, type != GL_FLOAT, sizeof(Look::Corner), reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Look::Corner, at));
    attribute(1, 2, GL_FLOAT, offsetof(Look::Corner, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Look::Corner, color));
  }
  uint32_t context_ = 0, array_ = 0, buffer_ = 0;
};
static LooseTriangles loose_corners, shadow_corners;

// ---- one camera's picture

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
static void Bind(int unit, const std::shared_ptr<Texture>& texture) {
  glActiveTexture(GL_TEXTURE0 + unit);   // first: Id may bind it, to upload it
  glBindTexture(GL_TEXTURE_2D, (texture ? texture : Texture::White())->Id());
}

class WorldDrawing {
 public:
  WorldDrawing(const Look& look, bool upside_down) : look_(look), upside_down_(upside_down) {
    Matrix flip;
    flip.m[5] = upside_down ? -1 : 1;
    view_ = flip * look.view;
    loose_corners.Upload(look.corners);
    shadow_corners.Upload(look.shadows);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  }
  void Draw() {
    for (const Look::Item* item : look_.order) {
      switch (item->kind) {
        case Look::Kind::Mesh: DrawMesh(*item); break;
        case Look::Kind::Body: DrawBody(*item); break;
        case Look::Kind::Shadow: DrawShadows(); break;
        case Look::Kind::Loose: DrawLoose(*item); break;
      }
    }
    glActiveTexture(GL_TEXTURE0);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_TRUE);
  }

 private:
  void Use(Program& program) {
    if (&program == used_) return;
    used_ = &program;
    material_ = nullptr;
    program.Use();
    glUniformMatrix4fv(program["view"], 1, GL_FALSE, view_.m);
    glUniform3f(program["eye"], look_.eye.x, look_.eye.y, look_.eye.z);
    static const Daylight noon;
    const Daylight* now = Daylight::Now();
    const Daylight& l = now ? *now : noon;
    Vec3 to_sun = (now ? now->object().ToWorld().Direction({0, 0, -1}) : Vec3(0.3f, 0.9f, -0.3f)).Normalized();
    glUniform3f(program["to_sun"], to_sun.x, to_sun.y, to_sun.z);
    glUniform3f(program["sun"], l.sun.r, l.sun.g, l.sun.b);
    glUniform3f(program["shade"], l.shade.r, l.shade.g, l.shade.b);
    glUniform4f(program["fog"], l.fog_color.r, l.fog_color.g, l.fog_color.b, 1);
    glUniform3f(program["fog_range"], l.fog_start, std::max(l.fog_end, l.fog_start + 0.001f), l.fog_density);
    fog_kind_ = static_cast<int>(l.fog);
    glUniform1i(program["fog_kind"], fog_kind_);
  }
  void SetSurface(bool glass, bool both_sides, bool mirrored) {
    both_sides ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    glass ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    glDepthMask(!glass);
    glFrontFace(upside_down_ != mirrored ? GL_CW : GL_CCW);
  }
  static void Count(size_t corners) {
    ++last_cost.calls;
    last_cost.triangles += corners / 3;
  }

  void DrawMesh(const Look::Item& item) {
    const Material& m = *item.material;
    Program& program = m.cover == Material::Cover::Cut ? cut_meshes : meshes;
    Use(program);
    if (material_ != &m) {
      material_ = &m;
      Bind(0, m.texture);
      glUniform4f(program["color"], m.color.r, m.color.g, m.color.b, item.glass ? m.color.a : 1);
      glUniform1f(program["lit"], m.lit);
      glUniform1i(program["fog_kind"], m.in_fog ? fog_kind_ : 0);
    }
    SetSurface(item.glass, m.both_sides, item.mirrored);
    glUniformMatrix4fv(program["place"], 1, GL_FALSE, item.place.m);
    item.mesh->Draw();
    Count(item.mesh->indices().size());
  }
  void DrawBody(const Look::Item& item) {
    Use(bodies);
    UseMaterials(*item.materials, item.glass);
    SetSurface(item.glass, false, item.mirrored);
    glUniform4fv(bodies["bones"], item.count * 3, look_.bones[item.first].x);
    if (item.glass) {   // its depth first, so that no inside shines through
      glDepthMask(GL_TRUE);
      glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
      item.mesh->Draw();
      glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
      Count(item.mesh->indices().size());
    }
    item.mesh->Draw();
    Count(item.mesh->indices().size());
  }
  void UseMaterials(const Look::Materials& materials, bool glass) {
    static const char* images[] = {"image0", "image1", "image2", "image3"};
    float colors[4][4] = {};
    int bent = -1;
    for (size_t i = 0; i < 4; ++i) {
      glUniform1i(bodies[images[i]], i);
      if (i >= materials.size()) continue;
      const Material& m = *materials[i];
      Bind(i, m.texture);
      for (int k = 0; k < 4; ++k) colors[i][k] = k == 3 && !glass ? 1 : (&m.color.r)[k];
      if (m.bends[0].strength != 0 || m.bends[1].strength != 0) bent = i;
    }
    glUniform4fv(bodies["colors"], 4, colors[0]);
    glUniform1f(bodies["lit"], materials[0]->lit);
    glUniform1i(bodies["bent"], bent);
    glUniform1i(bodies["bend0"], 4);
    glUniform1i(bodies["bend1"], 5);
    if (bent < 0) return;
    auto& [eyes, mouth] = materials[bent]->bends;
    Bind(4, eyes.map);
    Bind(5, mouth.map);
    glUniform4f(bodies["bend_offsets"], eyes.offset.x, eyes.offset.y, mouth.offset.x, mouth.offset.y);
    glUniform2f(bodies["bend_strengths"], eyes.strength, mouth.strength);
  }
  void DrawShadows() {
    Use(loose);
    Bind(0, nullptr);
    SetSurface(true, true, false);
    glDepthMask(GL_TRUE);               // each lies a hair lower than the one before: two are no darker than one
    glEnable(GL_POLYGON_OFFSET_FILL);   // they lie on the ground, whose depth is the same
    glPolygonOffset(-1, -2);
    shadow_corners.Draw(0, look_.shadows.size());
    glDisable(GL_POLYGON_OFFSET_FILL);
    Count(look_.shadows.size());
  }
  void DrawLoose(const Look::Item& item) {
    Use(loose);
    Bind(0, item.texture);
    SetSurface(true, true, false);
    loose_corners.Draw(item.first, item.count);
    Count(item.count);
  }

  const Look& look_;
  bool upside_down_;
  Matrix view_;
  Program* used_ = nullptr;
  int fog_kind_ = 0;
  const Material* material_ = nullptr;
};

void DrawWorld(const Camera& camera, bool upside_down) {
  ClearFor(camera, upside_down);
  static Look look;
  look.Take(camera);
  last_cost = {};
  if (!look.order.empty()) WorldDrawing(look, upside_down).Draw();
}

}  // namespace engine
