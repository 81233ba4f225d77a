#include "engine/render/program.h"

#include <GLES3/gl3.h>

#include "engine/render/texture.h"

namespace engine {

static uint32_t Compile(GLenum kind, const char* source) {
  uint32_t shader = glCreateShader(kind);
  const char* parts[] = {"#version 300 es\nprecision highp float;\n", source};
  glShaderSource(shader, 2, parts, nullptr);
  glCompileShader(shader);
  GLint good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  char log[1000] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  throw std::runtime_error(std::string("a shader doesn't compile: ") + log);
}
void Program::Use() {
  if (context_ != Texture::context) {
    context_ = Texture::context;
    places_.clear();
    id_ = glCreateProgram();
    glAttachShader(id_, Compile(GL_VERTEX_SHADER, vertex_));
    glAttachShader(id_, Compile(GL_FRAGMENT_SHADER, fragment_));
    glLinkProgram(id_);
    GLint good = 0;
    glGetProgramiv(id_, GL_LINK_STATUS, &good);
    if (!good) throw std::runtime_error("a shader program doesn't link");
  }
  glUseProgram(id_);
}
int Program::operator[](std::string_view uniform) {
  auto known = places_.find(uniform);
  if (known != places_.end()) return known->second;
  std::string name(uniform);
  return places_[name] = glGetUniformLocation(id_, name.c_str());
}

}  // namespace engine
