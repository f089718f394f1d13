/*
 * Shows a dish with its taste, and the wizards who care for it. ShowFans builds the list of faces
 * from the player's cooking info and hands it to Show, which makes a cell for each.
 */
#include "game/cooking/common/DishViews.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "game/cooking/common/CookingLook.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<DishPlate, FaceRow> registered;

constexpr std::size_t kFacesInView = 5;

}  // namespace

void DishPlate::Show(FoodId food, Taste taste) {
  const bool has_taste = taste >= Taste::Sweet && taste <= Taste::Basic;
  // Tastes count from 1 and the colours from 0, so the template must list a colour for every taste
  // up to Basic. No taste borrows Basic's colour, while its sign is hidden below.
  bgImage->SetColor(StyleColor(tasteColors->at(ToInt(has_taste ? taste : Taste::Basic) - 1)));
  tasteImage->SetSprite(TastePicture(taste));
  tasteImage->Node().SetActive(has_taste);
  ShowDish(iconImage, food);
}

void FaceRow::Show(std::vector<Face> faces) {
  arrowObj->SetActive(faces.size() > kFacesInView);
  strip->Show<Object>(std::move(faces), [](Object& cell, const Face& face) {
    ShowWizardFace(cell.Child("face")->Find<Image>(), face.chara);
    cell.Child("heart")->SetActive(face.favorite);
  });
}

void FaceRow::ShowFans(FoodId food, Taste taste) {
  const CookingInfo& info = DataManager::cooking_info();
  const CookingInfo::CookingRecipe cooked = info.GetCookedRecipeInfo(food, taste);
  std::vector<Face> faces;
  for (const CharaId chara : cooked.favorite_chara_ids) faces.push_back({chara, true});
  for (const CharaId chara : cooked.like_chara_ids) faces.push_back({chara, false});
  // Growing the list adds faces with no id and no heart, which are drawn as strangers. Two who
  // love the dish, one who likes it and three unknown make six faces, enough for the arrow.
  faces.resize(faces.size() + info.GetUnknownCharaNum(food, taste));
  // Must come before Show, which takes the list away.
  Node().Child("nobody")->SetActive(faces.empty());
  Show(std::move(faces));
}

}  // namespace velumen
