#pragma once

#include <string>

#include "engine/objects/Callback.h"

namespace velumen {

class Image;

enum class PictureSize { OfTheImage, Native };

/// Shows the picture of that name in the image, as soon as it is loaded:
///
///     ShowPicture(icon, "item_icon-5");
///
/// The image is empty until then, and stays so if there is no such picture. The latest call for an image
/// wins, so a recycled cell never shows its former row's picture; an image that is gone meanwhile does no
/// harm. `shown` comes when this picture is in place.
void ShowPicture(const Ref<Image>& image, const std::string& name, PictureSize size = PictureSize::OfTheImage,
                 Callback<> shown = {});

/// For a picture whose name does not say which sheet it lies in: "card_icon_14" in "card_icon".
void ShowPictureFromSheet(const Ref<Image>& image, const std::string& sheet, const std::string& name,
                          PictureSize size = PictureSize::OfTheImage, Callback<> shown = {});

}  // namespace velumen
