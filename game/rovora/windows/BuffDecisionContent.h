#pragma once

#include <string>

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;

/// One of the buffs among which a climber may choose.
class BuffDecisionContent : public Component {
 public:
  void Init(Callback<> tapped, const std::string& icon, const std::string& text);
  /// Another buff, which is not chosen.
  void Refresh(const std::string& icon, const std::string& text);
  void UpdateSelectImageActive(bool is_chosen) { selectImageObj->SetActive(is_chosen); }

 private:
  Link<Image> iconImage{this, "iconImage"};
  Link<Label> infoText{this, "infoText"};
  Link<Object> selectImageObj{this, "selectImageObj"};
};

}  // namespace velumen
