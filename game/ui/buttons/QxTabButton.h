#pragma once

#include <optional>
#include <string>

#include "engine/templates/Link.h"

namespace velumen {

class QxButton;

/// The look of a tab, chosen or not. Which one of a group is chosen is its screen's business.
class QxTabButton : public Component {
 public:
  void SetTab(bool active);
  Ref<QxButton> Button() const;

  void ReadTemplate(Attributes& attributes) override;

 private:
  struct Look {
    std::string sprite;
    /// Shown by the first child that has an image, if both looks have one.
    std::string icon;
    /// Of the first label on it or below.
    std::optional<Color> ink;
  };

  Look tap, unTap;
};

}  // namespace velumen
