#pragma once

#include <string>

#include "engine/assets/Picture.h"
#include "engine/objects/Callback.h"

namespace velumen {

/// Shares as a desktop can: the picture is saved into the user's pictures folder, the text goes to the
/// clipboard, and a notice says so, or that the picture could not be saved. `told` comes when the player has
/// closed that notice, with whether it was saved.
void SharePicture(Picture picture, std::string text, Callback<bool> told = {});

/// Where those pictures go: `Service<PicturesFolder>()`. Only the program's `main` asks for the user's own,
/// so tests and tools write into their data folder.
class PicturesFolder {
 public:
  void UseTheUsers();
  std::string Path() const;

 private:
  std::string users;
};

}  // namespace velumen
