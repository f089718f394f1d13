#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"
#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;

// The pictures and names that all of the kitchen's screens show.

void ShowDish(const Ref<Image>& image, FoodId food);
/// Anybody but a wizard has the face of a stranger.
void ShowWizardFace(const Ref<Image>& image, CharaId chara);
void ShowItemIcon(const Ref<Image>& image, ItemID item);
void ShowItemFrame(const Ref<Image>& image, ItemID item);

std::string CookwarePicture(Cooktool tool);
std::string TastePicture(Taste taste);
std::string CookwareName(Cooktool tool);
/// Empty for anybody else.
std::string WizardName(CharaId chara);

int LoveLevelAt(int affection);

void PlayKitchenSe(std::string name);
/// After a request without which the kitchen can't go on.
void GiveUpCooking();

}  // namespace velumen
