#pragma once

#include <set>
#include <string>
#include <typeinfo>
#include <unordered_set>

namespace velumen {

class Object;

/// Which of the game's windows have been on the screen. A window is a template that stands in a frame, or
/// whose name says that it is one.
class WindowTally {
 public:
  /// Ticks off those that are open now.
  void Look();

  /// "3 of 250 windows", and a line with the names of the others.
  std::string Report() const;

 private:
  void LookBelow(const Object& object);

  std::size_t windows = 0;  // 0 until the first look
  std::set<std::string> unseen;
  std::unordered_set<const std::type_info*> classes_seen;
};

}  // namespace velumen
