#pragma once
// Ratios that are asked for in every frame and seldom change.
#include "engine/core/math.h"

namespace game {

class CachedAspectRatio {   // width by height
 public:
  float Get(const engine::Rect& rect) {
    if (IsExpired(rect)) m_cachedRect = rect, m_cache = rect.width / rect.height;
    return m_cache;
  }
  bool IsExpired(const engine::Rect& rect) const { return !(rect == m_cachedRect); }

 private:
  float m_cache = 1;
  engine::Rect m_cachedRect;
};

class CachingDivider {
 public:
  float Divide(float a, float b) {
    if (a != numerator || b != denominator) numerator = a, denominator = b, cached_result = a / b;
    return cached_result;
  }

 private:
  float numerator = 0, denominator = 0, cached_result = 0;
};

}  // namespace game
