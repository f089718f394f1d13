#pragma once

#include <cstdint>

namespace velumen {

class Object;

/// Whoever arranges objects by their sizes. It hears what changed, says `Changes::Unsettle` if that concerns
/// it, and is then asked to settle before anybody reads a size or a place.
class LayoutWatcher {
 public:
  enum class Change {
    Size,      ///< of this object; also told of those that stretch with it
    Children,  ///< one came, went, or took another place among its siblings
    Active,    ///< its own switch
  };
  /// Only take note here: the tree may be half way through a change.
  virtual void Hear(Object& object, Change change) = 0;
  /// Inside this call sizes and places are read as they stand, and what is set is heard as usual.
  virtual void Settle() = 0;

 protected:
  ~LayoutWatcher() = default;
};

/// How those who keep something computed from the tree learn that it is out of date.
class Changes {
 public:
  /// Grows with every change that could be seen or touched. While it stands still there is nothing to draw.
  std::uint64_t Count() const { return count; }
  void Note() { ++count; }
  void Note(Object& object, LayoutWatcher::Change change) {
    Note();
    if (layout) layout->Hear(object, change);
  }

  void Unsettle() { unsettled = true; }
  /// Lets the layout catch up, if it has to.
  void Settle() {
    if (unsettled && !settling) SettleNow();
  }

  LayoutWatcher* layout = nullptr;

 private:
  void SettleNow();

  std::uint64_t count = 1;
  bool unsettled = false;
  bool settling = false;
};

/// For what is seen but is no part of the tree, such as a texture or a material.
void NoteChange();

}  // namespace velumen
