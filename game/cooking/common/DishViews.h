#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"

namespace velumen {

class CellList;
class Image;

/// A dish on a plate in the colour of its taste, with that taste's sign. 140 square; scale it.
class DishPlate : public Component {
 public:
  void Show(FoodId food, Taste taste);

 private:
  Link<Image> bgImage{this, "bgImage"}, iconImage{this, "iconImage"}, tasteImage{this, "tasteImage"};
  Setting<std::vector<std::string>> tasteColors{this, "tasteColors"};
};

/// Small faces side by side. More than five scroll, and an arrow says so.
class FaceRow : public Component {
 public:
  struct Face {
    CharaId chara{};  ///< none: somebody whom the player has not found yet
    bool favorite = false;
  };

  void Show(std::vector<Face> faces);
  /// Those who love the dish, those who like it, and those still to be found.
  void ShowFans(FoodId food, Taste taste);

 private:
  Link<CellList> strip{this, "strip"};
  Link<Object> arrowObj{this, "arrowObj"};
};

}  // namespace velumen
