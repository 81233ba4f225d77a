#pragma once
// Decimal numbers whose digits are the same on every device: a whole number below 2^96 with up to 28 places.
// The abilities of footballers grow by them, never by floats.
//
//   Decimal third = Decimal(1) / Decimal(3);   // 0.3333333333333333333333333333
//   (third * Decimal(3)).Truncate();           // 0: it ends just below 1
//
// What has more digits is rounded to the nearest number, halfway between two to the even one. A result that is too
// large throws std::overflow_error, a division by 0 std::domain_error.
#include <compare>
#include <cstdint>
#include <string>

namespace game {

class Decimal {
 public:
  Decimal(int whole = 0);
  static Decimal FromFloat(float number);   // its first seven digits

  Decimal operator-() const;
  friend Decimal operator+(const Decimal& a, const Decimal& b);
  friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
  friend Decimal operator*(const Decimal& a, const Decimal& b);
  friend Decimal operator/(const Decimal& a, const Decimal& b);
  friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }
  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);

  int Truncate() const;   // towards 0
  int Ceiling() const;
  std::string ToText() const;   // without zeros at the end

 private:
  using Digits = unsigned __int128;
  struct Wide;   // what sums and products may need before they are rounded
  static Decimal Round(Wide digits, int places, bool negative, bool more_follows);
  Wide WithPlaces(int places) const;
  Decimal(Digits digits, int places, bool negative);

  Digits digits_ = 0;
  int places_ = 0;
  bool negative_ = false;   // never with 0
};

}  // namespace game
