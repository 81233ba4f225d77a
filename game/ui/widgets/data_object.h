#pragma once
// Anything that a list shows, without the list knowing what it is.
//
//   DataObject item = &club;                     // `club` must outlive the list; a shared_ptr is kept alive by it
//   if (auto* club = item.As<Club>()) Show(*club);
#include <memory>
#include <typeinfo>

namespace game {

class DataObject {
 public:
  DataObject() = default;
  DataObject(std::nullptr_t) {}
  template <class T> DataObject(T* object) : DataObject(std::shared_ptr<T>(std::shared_ptr<void>(), object)) {}
  template <class T> DataObject(const std::shared_ptr<T>& object) : object_(object), type_(&typeid(T)) {}

  template <class T> const T* As() const {   // none when it is something else
    return object_ && *type_ == typeid(T) ? static_cast<const T*>(object_.get()) : nullptr;
  }
  explicit operator bool() const { return static_cast<bool>(object_); }
  bool operator==(const DataObject& other) const { return object_ == other.object_; }   // the very same object

 private:
  std::shared_ptr<const void> object_;
  const std::type_info* type_ = nullptr;
};

}  // namespace game
