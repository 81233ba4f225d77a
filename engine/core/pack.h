#pragma once
// MessagePack values one after another in a string of bytes: written at the end, read from the start.
//
//   Pack out;                            Pack in(std::move(bytes));
//   out.Write("items"); out.Write(row);  std::string_view table = in.ReadText(); Item row; if (in.Read(row)) ...
//
// A record is a map from its fields' names to their values; an enumeration is its number.
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/fields.h"

namespace engine {

class Pack {
 public:
  Pack() = default;
  explicit Pack(std::string bytes) : bytes_(std::move(bytes)) {}

  void Write(std::string_view text);
  void Write(const char* text) { Write(std::string_view(text)); }
  template <class T> requires(!std::is_convertible_v<const T&, std::string_view>) void Write(const T& value) {
    Write(&value, ValueOf<T>());
  }

  // False when the next value is missing, damaged or of another kind. Nil keeps what was there, and so does a record's
  // field that the map lacks.
  template <class T> bool Read(T& into) { return Read(&into, ValueOf<T>()); }
  // The next value if it is a text, without a copy: it lives as long as this pack is neither written nor moved.
  // Throws std::runtime_error if it is anything else.
  std::string_view ReadText();
  bool lacked_fields() const { return lacked_fields_; }   // a record did: another version of the game wrote it

  size_t left() const { return bytes_.size() - at_; }   // bytes not yet read
  const std::string& bytes() const { return bytes_; }
  std::string Take() { return std::move(bytes_); }

 private:
  void Write(const void* from, const Value& value);
  bool Read(void* into, const Value& value);
  std::string bytes_;
  size_t at_ = 0;
  bool lacked_fields_ = false;
};

}  // namespace engine
