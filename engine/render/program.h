#pragma once
// Shader programs. Only for the house's own drawing code.
#include <cstdint>
#include <map>
#include <string>

namespace engine {

// Compiles again after the drawing context has changed.
class Program {
 public:
  Program(const char* vertex, const char* fragment) : vertex_(vertex), fragment_(fragment) {}
  void Use();
  int operator[](std::string_view uniform);   // its place

 private:
  const char *vertex_, *fragment_;
  uint32_t id_ = 0, context_ = 0;
  std::map<std::string, int, std::less<>> places_;
};

}  // namespace engine
