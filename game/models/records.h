#pragma once
// Lists whose records are shared, and may have gaps.
#include <memory>
#include <vector>

namespace game {

template <class T> using Records = std::vector<std::shared_ptr<T>>;

}  // namespace game
