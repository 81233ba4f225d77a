#include "engine/core/pack.h"

#include <algorithm>
#include <bit>
#include <cstring>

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

// Reading goes straight into the fields, without a tree of values in between: every start reads all tables.
struct Token {
  enum Type { Nil, Bool, Positive, Negative, Real, Text, List, Map, Other } type = Nil;
  union {
    uint64_t positive;   // also a truth value
    int64_t negative;
    double real;
    size_t count = 0;    // of a list's or map's items, which follow
  };
  std::string_view text;
};

class Input {
 public:
  explicit Input(std::string_view bytes) : begin_(bytes.data()), at_(begin_), end_(begin_ + bytes.size()) {}
  size_t used() const { return at_ - begin_; }
  bool lacked_fields = false;   // some record that was read
  bool AtNil() const { return at_ != end_ && *at_ == char(0xc0); }

  bool Next(Token& t) {
    if (at_ == end_) return false;
    const uint8_t head = *at_++;
    if (head < 0x80) return t.type = Token::Positive, t.positive = head, true;
    if (head >= 0xe0) return t.type = Token::Negative, t.negative = int8_t(head), true;
    if (head >= 0xa0 && head < 0xc0) return Bytes(t, Token::Text, head & 0x1f);
    if (head < 0xc0) return Items(t, head < 0x90 ? Token::Map : Token::List, head & 0x0f);
    uint64_t n = 0;
    switch (head) {
      case 0xc0: t.type = Token::Nil; return true;
      case 0xc2: case 0xc3: t.type = Token::Bool; t.positive = head & 1; return true;
      case 0xca: t.type = Token::Real; return Number(n, 4) && (t.real = std::bit_cast<float>(uint32_t(n)), true);
      case 0xcb: t.type = Token::Real; return Number(n, 8) && (t.real = std::bit_cast<double>(n), true);
      case 0xcc: case 0xcd: case 0xce: case 0xcf:
        t.type = Token::Positive;
        return Number(t.positive, 1 << (head - 0xcc));
      case 0xd0: return Number(n, 1) && Signed(t, int8_t(n));
      case 0xd1: return Number(n, 2) && Signed(t, int16_t(n));
      case 0xd2: return Number(n, 4) && Signed(t, int32_t(n));
      case 0xd3: return Number(n, 8) && Signed(t, int64_t(n));
      case 0xc4: case 0xc5: case 0xc6: return Number(n, 1 << (head - 0xc4)) && Bytes(t, Token::Other, n);
      case 0xc7: case 0xc8: case 0xc9: return Number(n, 1 << (head - 0xc7)) && Bytes(t, Token::Other, n + 1);
      case 0xd4: case 0xd5: case 0xd6: case 0xd7: case 0xd8: return Bytes(t, Token::Other, (1 << (head - 0xd4)) + 1);
      case 0xd9: case 0xda: case 0xdb: return Number(n, 1 << (head - 0xd9)) && Bytes(t, Token::Text, n);
      case 0xdc: case 0xdd: return Number(n, 2 << (head - 0xdc)) && Items(t, Token::List, n);
      case 0xde: case 0xdf: return Number(n, 2 << (head - 0xde)) && Items(t, Token::Map, n);
      default: return false;
    }
  }
  bool Take(std::string_view name) {   // the next value, if it is this short text
    if (name.size() > 31 || size_t(end_ - at_) <= name.size() || uint8_t(*at_) != (0xa0 | name.size()) ||
        memcmp(at_ + 1, name.data(), name.size()) != 0) return false;
    at_ += 1 + name.size();
    return true;
  }
  bool Skip(int depth = 64) {
    Token t;
    return Next(t) && SkipItems(t, depth);
  }
  bool SkipItems(const Token& t, int depth = 64) {   // of a list or map that was begun
    size_t items = t.type == Token::List ? t.count : t.type == Token::Map ? t.count * 2 : 0;
    if (items && depth == 0) return false;
    while (items-- > 0) if (!Skip(depth - 1)) return false;
    return true;
  }

 private:
  bool Number(uint64_t& n, size_t size) {
    if (size_t(end_ - at_) < size) return false;
    for (n = 0; size > 0; --size) n = n << 8 | uint8_t(*at_++);
    return true;
  }
  static bool Signed(Token& t, int64_t n) {
    t.type = n < 0 ? Token::Negative : Token::Positive;
    t.negative = n;
    return true;
  }
  bool Bytes(Token& t, Token::Type type, size_t size) {
    if (size_t(end_ - at_) < size) return false;
    t.type = type;
    t.text = {at_, size};
    at_ += size;
    return true;
  }
  bool Items(Token& t, Token::Type type, size_t count) {
    t.type = type;
    t.count = count;
    return count <= size_t(end_ - at_);   // none is shorter than a byte: a damaged count reserves no memory
  }
  const char *begin_, *at_, *end_;
};

bool UnpackValue(Input& from, void* to, const Value& v);
bool UnpackInteger(const Token& t, void* to, const Value& v) {
  if (v.size == 4 && v.is_signed && (t.type == Token::Positive || t.type == Token::Negative) &&
      t.negative == int32_t(t.negative))
    return *static_cast<int32_t*>(to) = int32_t(t.negative), true;   // nearly all there are
  if (t.type == Token::Negative) return SetInteger(to, v, t.negative);
  if (t.type != Token::Positive) return false;
  if (v.size == 8 && !v.is_signed) return memcpy(to, &t.positive, 8), true;
  return t.positive <= INT64_MAX && SetInteger(to, v, int64_t(t.positive));
}
bool UnpackReal(const Token& t, void* to, const Value& v) {
  double number;
  switch (t.type) {
    case Token::Real: number = t.real; break;
    case Token::Positive: number = double(t.positive); break;   // how a whole one may be written
    case Token::Negative: number = double(t.negative); break;
    default: return false;
  }
  if (v.size == 4) *static_cast<float*>(to) = float(number);
  else *static_cast<double*>(to) = number;
  return true;
}
bool UnpackList(Input& from, size_t count, void* to, const Value& v) {
  v.resize(to, count);
  const size_t room = v.count(to);
  for (size_t i = 0; i < count; ++i)
    if (!(i < room ? UnpackValue(from, v.at(to, i), *v.item()) : from.Skip())) return false;
  return true;
}
bool UnpackMap(Input& from, size_t count, void* to, const Value& v) {
  Token key;
  while (count-- > 0)
    if (!from.Next(key) || key.type != Token::Text || !UnpackValue(from, v.under(to, key.text), *v.item()))
      return false;
  return true;
}
bool UnpackRecord(Input& from, size_t count, void* record, const std::vector<Field>& fields) {
  size_t next = 0, found = 0;   // maps have the fields' order, unless another version wrote them
  while (count-- > 0) {
    if (next == fields.size() || !from.Take(fields[next].name)) {
      Token key;
      if (!from.Next(key) || key.type != Token::Text) return false;
      next = std::ranges::find(fields, key.text, &Field::name) - fields.begin();
    }
    if (next == fields.size()) {
      if (!from.Skip()) return false;
    } else {
      if (!UnpackValue(from, fields[next].In(record), *fields[next].value)) return false;
      ++next;
      ++found;
    }
  }
  from.lacked_fields |= found < fields.size();
  return true;
}
bool UnpackValue(Input& from, void* to, const Value& v) {
  if (v.kind == Kind::Maybe) {
    if (from.AtNil()) return from.Skip();
    v.resize(to, 1);
    return UnpackValue(from, v.at(to, 0), *v.item());
  }
  Token t;
  if (!from.Next(t)) return false;
  if (t.type == Token::Nil) return true;
  switch (v.kind) {
    case Kind::Bool: return t.type == Token::Bool && (*static_cast<bool*>(to) = t.positive, true);
    case Kind::Integer:
    case Kind::Enum: return UnpackInteger(t, to, v);
    case Kind::Real: return UnpackReal(t, to, v);
    case Kind::List: return t.type == Token::List && UnpackList(from, t.count, to, v);
    case Kind::Map: return t.type == Token::Map && UnpackMap(from, t.count, to, v);
    case Kind::Record: return t.type == Token::Map && UnpackRecord(from, t.count, to, v.fields());
    case Kind::Text: return t.type == Token::Text && (static_cast<std::string*>(to)->assign(t.text), true);
    default: return t.type == Token::Text && ReadText(to, v, t.text);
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
bool Pack::Read(void* into, const Value& value) {
  Input in(std::string_view(bytes_).substr(at_));
  if (!UnpackValue(in, into, value)) return false;
  at_ += in.used();
  lacked_fields_ |= in.lacked_fields;
  return true;
}
bool Pack::Skip() {
  Input in(std::string_view(bytes_).substr(at_));
  if (!in.Skip()) return false;
  at_ += in.used();
  return true;
}
std::string_view Pack::ReadText() {
  Input in(std::string_view(bytes_).substr(at_));
  Token text;
  if (!in.Next(text) || text.type != Token::Text) throw std::runtime_error("a text was expected");
  at_ += in.used();
  return text.text;
}

}  // namespace engine
