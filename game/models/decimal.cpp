/*
 * Computes with a whole number, a count of decimal places and a sign, using integers alone. Sums
 * and products are first worked out exactly in 192 bits, and Round then brings them back to 96
 * bits and 28 places. Addition and comparison give both numbers the same places beforehand through
 * WithPlaces. Division makes its own digits and tells Round whether anything was left over.
 */
#include "game/models/decimal.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <iterator>
#include <stdexcept>

namespace game {

// 10^28 is below 2^96, so a scaling factor of up to this many places still meets the precondition
// of Wide::Product.
constexpr int kMostPlaces = 28;

// 192 bits: the lowest 64 first.
struct Decimal::Wide {
  std::array<uint64_t, 3> part{};

  Wide(Digits number) : part{uint64_t(number), uint64_t(number >> 64)} {}
  // Schoolbook multiplication with 64-bit halves: each partial product fits 128 bits and is added
  // i + j parts higher up. The whole stays below 2^192, so no carry is lost.
  static Wide Product(Digits a, Digits b) {   // both below 2^96
    Wide product(0);
    for (int i = 0; i < 2; ++i)
      for (int j = 0; j < 2; ++j) product.Add(Digits(uint64_t(a >> 64 * i)) * uint64_t(b >> 64 * j), i + j);
    return product;
  }
  void Add(Digits number, int at = 0) {
    for (; number && at < 3; ++at) {
      const Digits sum = Digits(part[at]) + uint64_t(number);
      part[at] = uint64_t(sum);
      number = (number >> 64) + (sum >> 64);
    }
  }
  // Long division from the highest part down. The rest stays below 10, so each partial quotient
  // fits 64 bits; 127 becomes 12 and returns 7.
  int DivideByTen() {   // returns what is left
    Digits rest = 0;
    for (int i = 2; i >= 0; --i) {
      rest = rest << 64 | part[i];
      part[i] = uint64_t(rest / 10);
      rest %= 10;
    }
    return int(rest);
  }
  bool Fits() const { return part[2] == 0 && part[1] >> 32 == 0; }
  Digits Low() const { return Digits(part[1]) << 64 | part[0]; }
  std::strong_ordering operator<=>(const Wide& other) const {
    for (int i = 2; i > 0; --i) if (part[i] != other.part[i]) return part[i] <=> other.part[i];
    return part[0] <=> other.part[0];
  }
  // Needs smaller to be no larger than this number. With a borrow pending, equal parts must borrow
  // again, hence <= instead of <.
  Wide Minus(const Wide& smaller) const {
    Wide rest(0);
    bool borrow = false;
    for (int i = 0; i < 3; ++i) {
      rest.part[i] = part[i] - smaller.part[i] - borrow;
      borrow = borrow ? part[i] <= smaller.part[i] : part[i] < smaller.part[i];
    }
    return rest;
  }
};

static unsigned __int128 PowerOfTen(int exponent) {
  unsigned __int128 power = 1;
  while (exponent-- > 0) power *= 10;
  return power;
}

// Widened before std::abs, because the lowest int has no positive counterpart in 32 bits.
Decimal::Decimal(int whole) : Decimal(Digits(std::abs(int64_t(whole))), 0, whole < 0) {}
Decimal::Decimal(Digits digits, int places, bool negative)
    : digits_(digits), places_(places), negative_(negative && digits != 0) {}

// Drops digits from the end until the number fits. Only the last one dropped decides the rounding,
// and more_follows remembers whether anything nonzero went before it. Losing two digits, 12350
// becomes 124 and 12250 becomes 122, both to even, while 12251 becomes 123.
Decimal Decimal::Round(Wide digits, int places, bool negative, bool more_follows) {
  int last = 0;
  while (!digits.Fits() || places > kMostPlaces) {
    if (places == 0) throw std::overflow_error("a decimal number is too large");
    more_follows |= last != 0;
    last = digits.DivideByTen();
    --places;
  }
  if (last > 5 || (last == 5 && (more_follows || digits.part[0] % 2))) {
    digits.Add(1);
    // Adding 1 to 2^96 - 1 needs a 97th bit, so one more digit has to go; with no places left that
    // throws.
    if (!digits.Fits()) return Round(digits, places, negative, false);
  }
  return {digits.Low(), places, negative};
}

Decimal Decimal::FromFloat(float number) {
  if (!std::isfinite(number)) throw std::domain_error("no decimal number");
  char text[16];   // "1.234567e-08"
  const char* end = std::to_chars(text, std::end(text), std::abs(number), std::chars_format::scientific, 6).ptr;
  int digits = 0, exponent = 0;
  // The text has fixed positions: six digits from 2, the exponent's sign at 9, its digits from 10.
  // For 1234.5 it is "1.234500e+03", which gives 1234500 with 3 places.
  std::from_chars(text + 2, text + 8, digits);
  std::from_chars(text + 10, end, exponent);
  digits += (text[0] - '0') * 1'000'000;
  const int places = 6 + (text[9] == '-' ? exponent : -exponent);
  if (places > 2 * kMostPlaces) return 0;
  if (places < -kMostPlaces) throw std::overflow_error("a decimal number is too large");
  return places < 0 ? Round(Wide::Product(digits, PowerOfTen(-places)), 0, number < 0, false)
                    : Round(Wide(digits), places, number < 0, false);
}

// places must not be below places_. The value stays the same: 0.5 with 3 places is 500.
Decimal::Wide Decimal::WithPlaces(int places) const {
  return Wide::Product(digits_, PowerOfTen(places - places_));
}

Decimal Decimal::operator-() const { return {digits_, places_, !negative_}; }

Decimal operator+(const Decimal& a, const Decimal& b) {
  const int places = std::max(a.places_, b.places_);
  Decimal::Wide x = a.WithPlaces(places), y = b.WithPlaces(places);
  // With unlike signs the smaller size is taken from the larger, whose sign wins, as Minus can't
  // go below 0.
  if (a.negative_ != b.negative_)
    return x >= y ? Decimal::Round(x.Minus(y), places, a.negative_, false)
                  : Decimal::Round(y.Minus(x), places, b.negative_, false);
  for (int i = 0; i < 3; ++i) x.Add(y.part[i], i);
  return Decimal::Round(x, places, a.negative_, false);
}

Decimal operator*(const Decimal& a, const Decimal& b) {
  return Decimal::Round(Decimal::Wide::Product(a.digits_, b.digits_), a.places_ + b.places_,
                        a.negative_ != b.negative_, false);
}

// Digit by digit, until one more is known than there is room for.
Decimal operator/(const Decimal& a, const Decimal& b) {
  if (b.digits_ == 0) throw std::domain_error("a decimal number is divided by 0");
  auto quotient = a.digits_ / b.digits_, rest = a.digits_ % b.digits_;
  int places = a.places_ - b.places_;
  // Negative places must be worked off even when nothing is left over. For 6 / 0.25 the loop
  // starts with quotient 0, rest 6 and places -2, goes through 2 and ends with 24 at 0 places.
  while (places < 0 || (rest != 0 && places <= kMostPlaces && quotient >> 96 == 0)) {
    if (quotient >> 96) throw std::overflow_error("a decimal number is too large");
    rest *= 10;
    quotient = quotient * 10 + rest / b.digits_;
    rest %= b.digits_;
    ++places;
  }
  return Decimal::Round(Decimal::Wide(quotient), places, a.negative_ != b.negative_, rest != 0);
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
  // Signs can decide alone because the constructor allows no negative 0. Below, sizes are compared
  // with equal places, so 1.5 equals 1.50, and the order is reversed for negative numbers.
  if (a.negative_ != b.negative_) return a.negative_ ? std::strong_ordering::less : std::strong_ordering::greater;
  const int places = std::max(a.places_, b.places_);
  const Decimal::Wide x = a.WithPlaces(places), y = b.WithPlaces(places);
  return a.negative_ ? y <=> x : x <=> y;
}

int Decimal::Truncate() const {
  const Digits whole = digits_ / PowerOfTen(places_);
  if (whole > Digits(INT32_MAX)) throw std::overflow_error("a decimal number is no int");
  return negative_ ? -int(whole) : int(whole);
}
// Truncating already rounds negative numbers up: -1.5 stays at -1, while 1.2 goes from 1 to 2.
int Decimal::Ceiling() const {
  const int whole = Truncate();
  return whole + (*this > Decimal(whole));
}

std::string Decimal::ToText() const {
  std::string text;
  Digits digits = digits_;
  // Writes from the last digit backwards and reverses at the end. Zeros are skipped until a digit
  // was written or the units are reached: 150 with 2 places gives "1.5", 5 with 2 places "0.05",
  // and 0 still "0".
  for (int place = 0; digits || place <= places_; ++place, digits /= 10) {
    if (place == places_ && !text.empty()) text += '.';
    if (digits % 10 || !text.empty() || place >= places_) text += char('0' + int(digits % 10));
  }
  if (negative_) text += '-';
  std::reverse(text.begin(), text.end());
  return text;
}

}  // namespace game
