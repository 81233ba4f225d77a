#include "engine/render/glb.h"

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace engine {

static uint32_t Word(std::string_view bytes, size_t at) {
  uint32_t word;
  memcpy(&word, bytes.substr(at, 4).data(), 4);
  return word;
}
static std::string_view Chunk(std::string_view file, size_t at, std::string_view kind) {
  if (at + 8 > file.size() || file.substr(at + 4, 4) != kind || Word(file, at) > file.size() - at - 8)
    throw std::runtime_error("a part of the file is missing");
  return file.substr(at + 8, Word(file, at));
}

Glb::Glb(std::string_view file) {
  if (file.size() < 20 || !file.starts_with("glTF")) throw std::runtime_error("no .glb file");
  std::string_view head = Chunk(file, 12, "JSON");
  json_ = std::make_unique<Json>(Json::parse(head));
  size_t next = 20 + head.size();
  if (next < file.size()) bytes_ = Chunk(file, next, std::string_view("BIN\0", 4));
}
Glb::~Glb() = default;

const Glb::Json& Glb::List(const char* name) const {
  static const Json none = Json::array();
  auto found = json_->find(name);
  return found == json_->end() ? none : *found;
}
std::string_view Glb::View(int number) const {
  const Json& view = List("bufferViews").at(number);
  size_t offset = view.value("byteOffset", size_t(0)), length = view.at("byteLength");
  if (offset > bytes_.size() || length > bytes_.size() - offset) throw std::runtime_error("data ends too early");
  return bytes_.substr(offset, length);
}

template <class T> static T Load(const char* at) {
  T value;
  memcpy(&value, at, sizeof value);
  return value;
}
template <class T> std::vector<T> Glb::Numbers(int number, int width) const {
  const Json& accessor = List("accessors").at(number);
  std::string_view bytes = View(accessor.at("bufferView"));
  size_t offset = accessor.value("byteOffset", size_t(0)), count = accessor.at("count");
  int type = accessor.at("componentType");
  size_t size = type == 5126 || type == 5125 ? 4 : type == 5123 ? 2 : 1;
  const size_t entry = size * width;
  size_t stride = List("bufferViews").at(accessor.at("bufferView").get<int>()).value("byteStride", entry);
  if (stride < entry) throw std::runtime_error("data overlaps");
  if (count && (offset > bytes.size() || bytes.size() - offset < entry || (bytes.size() - offset - entry) / stride < count - 1))
    throw std::runtime_error("data ends too early");
  std::vector<T> numbers(count * width);
  for (size_t i = 0; i < numbers.size(); ++i) {
    const char* at = bytes.data() + offset + i / width * stride + i % width * size;
    if (type == 5126) numbers[i] = Load<float>(at);
    else if (type == 5125) numbers[i] = Load<uint32_t>(at);
    else if (type == 5123) numbers[i] = Load<uint16_t>(at);
    else numbers[i] = Load<uint8_t>(at);
  }
  return numbers;
}
template std::vector<float> Glb::Numbers(int, int) const;
template std::vector<uint32_t> Glb::Numbers(int, int) const;
template std::vector<uint8_t> Glb::Numbers(int, int) const;

void ReadBodies(const std::string& name, const std::function<void(std::string_view)>& read) {
  const std::string path = "bodies/" + name + ".glb";
  auto file = IsPlainName(name) ? ReadContent(path) : std::nullopt;
  if (!file) return LogWarning("there is no content/" + path);
  try {
    read(*file);
  } catch (const std::exception& e) {
    LogError("content/" + path, e.what());
  }
}

}  // namespace engine
