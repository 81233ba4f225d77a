/*
 * Reads and writes single values as text, choosing by the kind in their Value, so one pair of
 * functions serves every described type. ReadText and WriteText call themselves for the items of
 * lists and optionals. Names of enumerators and types come from the compiler's printed signatures.
 * A read that returns false may already have changed its target, so callers should not rely on the
 * old value.
 */
#include "engine/core/fields.h"

#include <charconv>
#include <cstring>

#include "engine/core/math.h"
#include "engine/core/numbers.h"

namespace engine {

// "... V = <ui::Foot::None, ui::Foot::Left, (ui::Foot)1]": a number behind brackets has no name.
Names ParseNames(std::string_view printed, int first) {
  Names names;
  std::string_view rest = printed.substr(std::min(printed.find("V = <") + 5, printed.size()));
  for (int value = first; !rest.empty(); ++value) {
    auto end = std::min(rest.find(", "), rest.rfind('>'));
    std::string_view item = rest.substr(0, end);
    std::string_view name = item.substr(item.rfind(':') + 1);
    // The value counts on past nameless items. From -1, "(ui::Foot)-1, ui::Foot::None" skips the
    // first, whose piece after the last colon is "Foot)-1", and gives None the number 0.
    if (name.find(')') == name.npos) names.emplace_back(value, name);
    rest.remove_prefix(end == rest.npos || rest[end] == '>' ? rest.size() : end + 2);
  }
  return names;
}
// "std::string_view engine::TypeName() [T = game::SaveData]"
std::string_view ShortName(std::string_view printed) {
  printed.remove_prefix(printed.rfind("T = ") + 4);
  printed.remove_suffix(1);
  // Without a colon rfind gives npos, and npos + 1 is 0, so the whole name stays.
  return printed.substr(printed.rfind(':') + 1);
}
Fields& Fields::Add(std::string_view name, const void* field, const Value& (*value)()) {
  // Stored as the distance from the sample's start, which Field::In adds to the address of any
  // other record of the type.
  list.push_back({name, static_cast<uint32_t>(static_cast<const char*>(field) - sample_), &value()});
  return *this;
}
std::string_view NameOf(const Names& names, int value) {
  for (auto& [number, name] : names) if (number == value) return name;
  return {};
}

// The sign decides how small sizes widen: the byte 0xFF becomes -1 when signed and 255 when not.
// Unsigned values of eight bytes may not fit the result, so WriteText prints them by itself.
int64_t GetInteger(const void* from, const Value& v) {
  switch (v.size) {
    case 1: return v.is_signed ? *static_cast<const int8_t*>(from) : *static_cast<const uint8_t*>(from);
    case 2: return v.is_signed ? *static_cast<const int16_t*>(from) : *static_cast<const uint16_t*>(from);
    case 4: return v.is_signed ? int64_t(*static_cast<const int32_t*>(from)) : *static_cast<const uint32_t*>(from);
    default: return *static_cast<const int64_t*>(from);
  }
}
bool SetInteger(void* to, const Value& v, int64_t number) {
  if (v.size < 8) {
    // One signed byte gives 127 and -128, an unsigned one 255 and 0. Eight bytes stay out of this,
    // as a shift by 64 is undefined.
    int64_t most = (int64_t(1) << (v.size * 8 - v.is_signed)) - 1, least = v.is_signed ? -most - 1 : 0;
    if (number < least || number > most) return false;
  }
  memcpy(to, &number, v.size);   // little-endian, as on every phone
  return true;
}

template <class T> static bool Parse(std::string_view text, T& into) {
  // std::from_chars accepts a minus but no plus.
  if (!text.empty() && text[0] == '+') text.remove_prefix(1);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), into);
  // The whole text must be used up: "12px" fails, though `into` then holds 12.
  return error == std::errc() && end == text.data() + text.size();
}
// Needs exactly `count` numbers, and writes them to floats that lie side by side, as x, y and z.
// Several blanks may stand between two numbers, but anything left after the last, even a blank,
// makes it fail.
static bool ParseReals(std::string_view text, float* into, int count) {
  for (int i = 0; i < count; ++i) {
    while (!text.empty() && text[0] == ' ') text.remove_prefix(1);
    auto end = std::min(text.find(' '), text.size());
    if (!Parse(text.substr(0, end), into[i])) return false;
    text.remove_prefix(end);
  }
  return text.empty();
}
static bool ReadEnum(void* to, const Value& v, std::string_view text) {
  // Names go first; a number is taken as well, since WriteText writes one for a value without a
  // name.
  for (auto& [number, name] : v.names()) if (name == text) return SetInteger(to, v, number);
  int64_t number;
  return Parse(text, number) && SetInteger(to, v, number);
}
static bool ReadList(void* to, const Value& v, std::string_view text) {
  size_t count = 0;
  while (!text.empty()) {
    auto end = std::min(text.find(' '), text.size());
    if (end > 0) {
      // Grows by one item at a time. An array of fixed length ignores this, so the count check
      // after it catches a surplus: "1 2 3" for two items fails at the third.
      v.resize(to, count + 1);
      if (count >= v.count(to) || !ReadText(v.at(to, count++), *v.item(), text.substr(0, end))) return false;
    }
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  // Matters for a text without items: the loop never resized, and a vector must still lose its old
  // ones. A fixed array keeps the items that the text did not reach.
  v.resize(to, count);
  return true;
}
bool ReadText(void* to, const Value& v, std::string_view text) {
  switch (v.kind) {
    case Kind::Bool: {
      bool yes = text == "true" || text == "1";
      if (!yes && text != "false" && text != "0") return false;
      *static_cast<bool*>(to) = yes;
      return true;
    }
    case Kind::Integer: {
      int64_t number;
      // Tried first, because the upper half of the unsigned range does not fit into int64_t.
      if (uint64_t large; v.size == 8 && !v.is_signed && Parse(text, large)) return memcpy(to, &large, 8), true;
      return Parse(text, number) && SetInteger(to, v, number);
    }
    case Kind::Real:
      return v.size == 4 ? Parse(text, *static_cast<float*>(to)) : Parse(text, *static_cast<double*>(to));
    case Kind::Text: *static_cast<std::string*>(to) = text; return true;
    case Kind::Enum: return ReadEnum(to, v, text);
    case Kind::Written: return v.from_text(text, to);
    case Kind::Vec2: {
      Vec2& vec = *static_cast<Vec2*>(to);
      // A single number stands for both: "2" gives 2 and 2.
      if (text.find(' ') == text.npos) return Parse(text, vec.x) && (vec.y = vec.x, true);
      return ParseReals(text, &vec.x, 2);
    }
    case Kind::Vec3: return ParseReals(text, &static_cast<Vec3*>(to)->x, 3);
    case Kind::Color: return Color::Parse(text, *static_cast<Color*>(to));
    case Kind::Maybe:
      // Empty text means no value; otherwise a fresh item is made first, for the text to be read
      // into.
      v.resize(to, !text.empty());
      return text.empty() || ReadText(v.at(to, 0), *v.item(), text);
    case Kind::List: return ReadList(to, v, text);
    // Links, maps, records, events and shared pointers have no form as a single text; WriteText
    // gives an empty one for them.
    default: return false;
  }
}

template <class T> static std::string Print(T number) {
  char text[40];
  // Without a precision, std::to_chars writes the shortest digits that read back as the same
  // number, so 0.1f becomes "0.1". It adds no closing zero, hence the end pointer.
  return {text, std::to_chars(text, text + sizeof text, number).ptr};
}
std::string WriteText(const void* from, const Value& v) {
  switch (v.kind) {
    case Kind::Bool: return *static_cast<const bool*>(from) ? "true" : "false";
    case Kind::Integer:
      return v.size == 8 && !v.is_signed ? Print(*static_cast<const uint64_t*>(from)) : Print(GetInteger(from, v));
    case Kind::Real:
      return v.size == 4 ? Print(*static_cast<const float*>(from)) : Print(*static_cast<const double*>(from));
    case Kind::Text: return *static_cast<const std::string*>(from);
    case Kind::Enum: {
      int64_t number = GetInteger(from, v);
      auto name = NameOf(v.names(), number);
      return name.empty() ? Print(number) : std::string(name);
    }
    case Kind::Written: return v.to_text(from);
    case Kind::Vec2: { auto& p = *static_cast<const Vec2*>(from); return Print(p.x) + " " + Print(p.y); }
    case Kind::Vec3: {
      auto& p = *static_cast<const Vec3*>(from);
      return Print(p.x) + " " + Print(p.y) + " " + Print(p.z);
    }
    case Kind::Color: return static_cast<const Color*>(from)->Hex();
    case Kind::Maybe:
    case Kind::List: {
      // An optional counts as a list of none or one, so it becomes either empty text or its item
      // alone. The cast is there because `at` takes a mutable list; the items are only read.
      std::string text;
      for (size_t i = 0; i < v.count(from); ++i)
        text += (i ? " " : "") + WriteText(v.at(const_cast<void*>(from), i), *v.item());
      return text;
    }
    default: return {};
  }
}

void CopyByName(void* to, const std::vector<Field>& to_fields,
                const void* from, const std::vector<Field>& from_fields) {
  // There is one Value object per type, so equal addresses mean equal types: an int and an int64_t
  // of the same name are not matched. Handlers have no value and are passed over, and target
  // fields without a match keep what they hold.
  for (auto& target : to_fields)
    for (auto& source : from_fields)
      if (source.name == target.name && source.value && source.value == target.value) {
        target.value->copy(target.In(to), source.In(from));
        break;
      }
}

}  // namespace engine
