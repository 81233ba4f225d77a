#include "engine/core/pack.h"

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

#include "engine/core/numbers.h"

namespace engine {
namespace {

using Packed = msgpack::object;
struct Sink {
  std::string& bytes;
  void write(const char* data, size_t size) { bytes.append(data, size); }
};
using Packer = msgpack::packer<Sink>;

void PackText(Packer& to, std::string_view text) { to.pack_str(text.size()).pack_str_body(text.data(), text.size()); }
void PackRecord(Packer& to, const void* record, const std::vector<Field>& fields);
void PackValue(Packer& to, const void* from, const Value& v) {
  switch (v.kind) {
    case Kind::Bool: to.pack(*static_cast<const bool*>(from)); break;
    case Kind::Integer:
      if (v.size == 8 && !v.is_signed) to.pack(*static_cast<const uint64_t*>(from));
      else to.pack(GetInteger(from, v));
      break;
    case Kind::Enum: to.pack(GetInteger(from, v)); break;
    case Kind::Real:
      if (v.size == 4) to.pack(*static_cast<const float*>(from));
      else to.pack(*static_cast<const double*>(from));
      break;
    case Kind::Text: PackText(to, *static_cast<const std::string*>(from)); break;
    case Kind::Maybe:
      if (v.count(from)) PackValue(to, v.at(const_cast<void*>(from), 0), *v.item());
      else to.pack_nil();
      break;
    case Kind::List:
      to.pack_array(v.count(from));
      for (size_t i = 0; i < v.count(from); ++i) PackValue(to, v.at(const_cast<void*>(from), i), *v.item());
      break;
    case Kind::Map: {
      std::pair<Packer&, const Value&> into(to, *v.item());
      to.pack_map(v.count(from));
      v.each(from, &into, [](void* with, std::string_view key, const void* value) {
        auto& [to, item] = *static_cast<decltype(into)*>(with);
        PackText(to, key);
        PackValue(to, value, item);
      });
      break;
    }
    case Kind::Record: PackRecord(to, from, v.fields()); break;
    default: PackText(to, WriteText(from, v));
  }
}
void PackRecord(Packer& to, const void* record, const std::vector<Field>& fields) {
  to.pack_map(fields.size());
  for (auto& field : fields) {
    PackText(to, field.name);
    PackValue(to, field.In(record), *field.value);
  }
}

std::string_view View(const Packed& text) { return {text.via.str.ptr, text.via.str.size}; }
bool UnpackValue(const Packed& from, void* to, const Value& v);
bool UnpackInteger(const Packed& from, void* to, const Value& v) {
  if (from.type == msgpack::type::NEGATIVE_INTEGER) return SetInteger(to, v, from.via.i64);
  if (from.type != msgpack::type::POSITIVE_INTEGER) return false;
  if (v.size == 8 && !v.is_signed) return memcpy(to, &from.via.u64, 8), true;
  return from.via.u64 <= INT64_MAX && SetInteger(to, v, int64_t(from.via.u64));
}
bool UnpackReal(const Packed& from, void* to, const Value& v) {
  double number;
  switch (from.type) {
    case msgpack::type::FLOAT32:
    case msgpack::type::FLOAT64: number = from.via.f64; break;
    case msgpack::type::POSITIVE_INTEGER: number = double(from.via.u64); break;   // how a whole one may be written
    case msgpack::type::NEGATIVE_INTEGER: number = double(from.via.i64); break;
    default: return false;
  }
  if (v.size == 4) *static_cast<float*>(to) = float(number);
  else *static_cast<double*>(to) = number;
  return true;
}
bool UnpackList(const Packed& from, void* to, const Value& v) {
  if (from.type != msgpack::type::ARRAY) return false;
  auto& items = from.via.array;
  v.resize(to, items.size);
  const size_t count = std::min<size_t>(items.size, v.count(to));
  for (size_t i = 0; i < count; ++i) if (!UnpackValue(items.ptr[i], v.at(to, i), *v.item())) return false;
  return true;
}
bool UnpackMap(const Packed& from, void* to, const Value& v) {
  if (from.type != msgpack::type::MAP) return false;
  for (auto& [key, value] : from.via.map)
    if (key.type != msgpack::type::STR || !UnpackValue(value, v.under(to, View(key)), *v.item())) return false;
  return true;
}
bool UnpackRecord(const Packed& from, void* record, const std::vector<Field>& fields) {
  if (from.type != msgpack::type::MAP) return false;
  size_t next = 0;   // maps have the fields' order, unless another version wrote them
  for (auto& [key, value] : from.via.map) {
    if (key.type != msgpack::type::STR) return false;
    size_t tried = 0;
    while (tried < fields.size() && fields[next % fields.size()].name != View(key)) ++next, ++tried;
    if (tried == fields.size()) continue;   // a field that is no more
    auto& field = fields[next++ % fields.size()];
    if (!UnpackValue(value, field.In(record), *field.value)) return false;
  }
  return true;
}
bool UnpackValue(const Packed& from, void* to, const Value& v) {
  if (from.type == msgpack::type::NIL) return true;
  switch (v.kind) {
    case Kind::Bool:
      if (from.type != msgpack::type::BOOLEAN) return false;
      *static_cast<bool*>(to) = from.via.boolean;
      return true;
    case Kind::Integer:
    case Kind::Enum: return UnpackInteger(from, to, v);
    case Kind::Real: return UnpackReal(from, to, v);
    case Kind::Maybe: v.resize(to, 1); return UnpackValue(from, v.at(to, 0), *v.item());
    case Kind::List: return UnpackList(from, to, v);
    case Kind::Map: return UnpackMap(from, to, v);
    case Kind::Record: return UnpackRecord(from, to, v.fields());
    default: return from.type == msgpack::type::STR && ReadText(to, v, View(from));
  }
}

}  // namespace

void Pack::Write(std::string_view text) {
  Sink sink{bytes_};
  Packer packer(sink);
  PackText(packer, text);
}
void Pack::Write(const void* from, const Value& value) {
  Sink sink{bytes_};
  Packer packer(sink);
  PackValue(packer, from, value);
}
template <class Use> static bool Next(const std::string& bytes, size_t& at, Use use) {
  // No item is shorter than a byte: a damaged count is refused before it reserves memory.
  const size_t most = bytes.size() - at;
  thread_local msgpack::zone zone;
  zone.clear();
  try {
    bool referenced;
    return use(msgpack::unpack(zone, bytes.data(), bytes.size(), at, referenced,
                               [](auto...) { return true; }, nullptr, {most, most, most, most, most, 64}));
  } catch (const msgpack::unpack_error&) {
    return false;
  }
}
bool Pack::Read(void* into, const Value& value) {
  return Next(bytes_, at_, [&](const Packed& object) { return UnpackValue(object, into, value); });
}
bool Pack::Skip() { return Next(bytes_, at_, [](const Packed&) { return true; }); }
std::string_view Pack::ReadText() {
  std::string_view text;
  if (!Next(bytes_, at_, [&](const Packed& object) {
        return object.type == msgpack::type::STR && (text = View(object), true);
      })) throw std::runtime_error("a text was expected");
  return text;
}

}  // namespace engine
