#pragma once

#include <string>

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;

/// One cell of the house's map: a room with its resident, or the stairs where there is none.
class MapRoom : public Component {
 public:
  /// The map's sheet must be loaded.
  void Show(int floor, int place);
  void ShowIcon(bool shown);

  /// "伊絲汀的房間"
  static std::string TitleOf(int code);

 private:
  Link<Image> picture{this, "picture"}, resident{this, "resident"}, sign{this, "sign"};
  Link<Object> icons{this, "icons"}, plate{this, "plate"};
  Link<Label> name{this, "residentName"};
};

}  // namespace velumen
