#pragma once

namespace velumen {

class Object;

/// A component that knows how large its object would like to be: a label, a picture, a row of things.
/// Widths are settled first, because a text's height follows from its width.
class HasPreferredSize {
 public:
  virtual float PreferredWidth() const = 0;
  virtual float PreferredHeight(float width) const = 0;

 protected:
  ~HasPreferredSize() = default;
};

/// Call it when the object's preferred size has changed. It costs next to nothing where no layout cares.
void LayoutChanged(Object& object);

}  // namespace velumen
