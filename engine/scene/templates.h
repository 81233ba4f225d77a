#pragma once
// Built-in resources made of objects: files under content/templates, by path without the ending.
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"

namespace engine {

// A copy, named "<name>(Clone)", whose creation callbacks have run. Without a parent it goes to the active scene.
// Empty when there is no such file.
GameObject* Create(std::string_view path, GameObject* parent = nullptr);
template <class T> T* Create(std::string_view path, GameObject* parent = nullptr) {
  GameObject* made = Create(path, parent);
  return made ? made->GetBelow<T>() : nullptr;
}

// The template itself, never shown: to be copied or looked at.
GameObject* TemplateAt(std::string_view path);
bool HasTemplate(std::string_view path);
std::vector<std::string> AllTemplates();
void ForgetTemplates();

}  // namespace engine
