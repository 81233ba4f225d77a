/*
 * Turns values described at run time by Value and Field into MessagePack bytes, and back. Writing
 * walks the description recursively and appends to the pack's bytes, so values lie one behind
 * another without an index. Reading must therefore ask for them in the order they were written:
 * each successful read parses one whole value at the current offset and moves the offset past it.
 * Records are written as maps from field name to value, which lets a reader whose fields have been
 * added, dropped or reordered still find the rest.
 */
#include "engine/core/pack.h"

#include <algorithm>
#include <cstring>
#include <span>

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

#include "engine/core/numbers.h"

namespace engine {
namespace {

struct Sink {
  std::string& bytes;
  void write(const char* data, size_t size) { bytes.append(data, size); }
};
using Packer = msgpack::packer<Sink>;

void PackText(Packer& to, std::string_view text) { to.pack_str(text.size()).pack_str_body(text.data(), text.size()); }
void PackRecord(Packer& to, const void* record, const std::vector<Field>& fields);
// Recurses through items and records until it reaches plain values. `from` must point to memory
// laid out as `v` says, because the casts check nothing.
void PackValue(Packer& to, const void* from, const Value& v) {
  switch (v.kind) {
    case Kind::Bool: to.pack(*static_cast<const bool*>(from)); break;
    case Kind::Integer:
      // An unsigned 64-bit number takes its own path because its upper half doesn't fit the signed
      // integer used for the other sizes.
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
      // The callback is given only one untyped pointer and captures nothing, so the packer and the
      // item's description travel together through this pair.
      std::pair<Packer&, const Value&> into(to, *v.item());
      // The count goes ahead of the entries, so `each` must visit exactly that many, or the reader
      // would take what follows for part of this map.
      to.pack_map(v.count(from));
      v.each(from, &into, [](void* with, std::string_view key, const void* value) {
        auto& [to, item] = *static_cast<decltype(into)*>(with);
        PackText(to, key);
        PackValue(to, value, item);
      });
      break;
    }
    case Kind::Record: PackRecord(to, from, v.fields()); break;
    // Kinds without a form of their own travel as text; the default case of UnpackValue reads them
    // back with ReadText.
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

// The next value. Its texts are still those of the bytes.
struct Next {
  explicit Next(std::string_view bytes) {
    static constexpr size_t kDepth = 64;
    const size_t most = bytes.size();   // nothing is shorter than a byte: a damaged count reserves no memory
    // Returning true makes the parser point into the input instead of copying texts to the zone.
    const auto stays = [](msgpack::type::object_type, size_t, void*) { return true; };
    bool has_stayed;
    try {
      value = msgpack::unpack(zone, bytes.data(), bytes.size(), size, has_stayed, stays, nullptr,
                              {most, most, most, most, most, kDepth});
    } catch (const msgpack::unpack_error&) {
      // Also the result for no bytes at all, and for nesting deeper than kDepth, which bounds the
      // recursion of UnpackValue too.
      size = 0;
    }
  }
  // Owns the arrays and maps that `value` points to, so they last only as long as this Next; texts
  // last as long as the input.
  msgpack::zone zone;
  msgpack::object value;
  size_t size = 0;   // in bytes; 0: it is missing or damaged
};

std::string_view TextOf(const msgpack::object& from) { return {from.via.str.ptr, from.via.str.size}; }

bool UnpackInteger(const msgpack::object& from, void* to, const Value& v) {
  const bool is_positive = from.type == msgpack::type::POSITIVE_INTEGER;
  if (v.size == 8 && !v.is_signed) return is_positive && (memcpy(to, &from.via.u64, 8), true);
  // Above INT64_MAX the cast would go wrong: 9223372036854775808 would arrive as a negative
  // number. Such input is refused.
  if (is_positive) return from.via.u64 <= INT64_MAX && SetInteger(to, v, int64_t(from.via.u64));
  return from.type == msgpack::type::NEGATIVE_INTEGER && SetInteger(to, v, from.via.i64);
}
bool UnpackReal(const msgpack::object& from, void* to, const Value& v) {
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

bool UnpackValue(const msgpack::object& from, void* to, const Value& v, bool& lacked_fields);
bool UnpackList(std::span<msgpack::object> from, void* to, const Value& v, bool& lacked_fields) {
  v.resize(to, from.size());
  // The target may hold fewer items than asked for: with 5 in the input and room for 3, the last 2
  // are dropped and the read still succeeds.
  const size_t room = std::min(v.count(to), from.size());
  for (size_t i = 0; i < room; ++i) if (!UnpackValue(from[i], v.at(to, i), *v.item(), lacked_fields)) return false;
  return true;
}
using Entries = std::span<msgpack::object_kv>;
bool UnpackMap(Entries from, void* to, const Value& v, bool& lacked_fields) {
  return std::ranges::all_of(from, [&](auto& entry) {
    // The key's type comes first, since TextOf reads a union member that is only meaningful for a
    // text.
    return entry.key.type == msgpack::type::STR &&
           UnpackValue(entry.val, v.under(to, TextOf(entry.key)), *v.item(), lacked_fields);
  });
}
bool UnpackRecord(Entries from, void* record, const std::vector<Field>& fields, bool& lacked_fields) {
  size_t next = 0, found = 0;   // maps have the fields' order, unless another version wrote them
  for (auto& [key, value] : from) {
    if (key.type != msgpack::type::STR) return false;
    // Searches only when the guess fails. With fields a, b, c and keys a, c, b: a matches at 0, c
    // is found at 2, and b, with `next` now at 3, is found at 1.
    if (next == fields.size() || fields[next].name != TextOf(key))
      next = std::ranges::find(fields, TextOf(key), &Field::name) - fields.begin();
    // An unknown key is skipped with its value; the next key then searches from the start.
    if (next == fields.size()) continue;
    if (!UnpackValue(value, fields[next].In(record), *fields[next].value, lacked_fields)) return false;
    ++next;
    ++found;
  }
  // Only ever set here, so one incomplete record, however deeply nested, marks the whole read.
  lacked_fields |= found < fields.size();
  return true;
}
bool UnpackValue(const msgpack::object& from, void* to, const Value& v, bool& lacked_fields) {
  // Nil fits every kind and leaves the target as it was; in a record the field still counts as
  // found.
  if (from.is_nil()) return true;
  // Bound before the type is known, but read only behind the is_list and is_map checks below.
  const auto& array = from.via.array;
  const auto& map = from.via.map;
  const bool is_list = from.type == msgpack::type::ARRAY, is_map = from.type == msgpack::type::MAP;
  const bool is_text = from.type == msgpack::type::STR;
  switch (v.kind) {
    case Kind::Bool: return from.type == msgpack::type::BOOLEAN && (*static_cast<bool*>(to) = from.via.boolean, true);
    case Kind::Integer:
    case Kind::Enum: return UnpackInteger(from, to, v);
    case Kind::Real: return UnpackReal(from, to, v);
    case Kind::Maybe: return v.resize(to, 1), UnpackValue(from, v.at(to, 0), *v.item(), lacked_fields);
    case Kind::List: return is_list && UnpackList({array.ptr, array.size}, to, v, lacked_fields);
    case Kind::Map: return is_map && UnpackMap({map.ptr, map.size}, to, v, lacked_fields);
    case Kind::Record: return is_map && UnpackRecord({map.ptr, map.size}, to, v.fields(), lacked_fields);
    case Kind::Text: return is_text && (static_cast<std::string*>(to)->assign(TextOf(from)), true);
    default: return is_text && ReadText(to, v, TextOf(from));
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
// On failure the offset stays, so the same value can be read again, but `into` may already be
// partly filled.
bool Pack::Read(void* into, const Value& value) {
  const Next next(std::string_view(bytes_).substr(at_));
  if (!next.size || !UnpackValue(next.value, into, value, lacked_fields_)) return false;
  at_ += next.size;
  return true;
}
// The view points into the pack's own bytes: use or copy it before the next Write, which may move
// them. Throws without advancing if the next value is no text.
std::string_view Pack::ReadText() {
  const Next next(std::string_view(bytes_).substr(at_));
  if (!next.size || next.value.type != msgpack::type::STR) throw std::runtime_error("a text was expected");
  at_ += next.size;
  return TextOf(next.value);
}

}  // namespace engine
