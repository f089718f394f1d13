#pragma once

#include "engine/assets/Bundle.h"
#include "game/resources/content/FileAssetList.h"
#include "game/resources/content/ResourceManager.h"
#include "game/testing/GameFixture.h"

namespace velumen {

/// The game, with content of the test's own on its server.
class ContentFixture : public GameFixture {
 protected:
  using Info = FileAssetList::Info;

  ContentFixture() { UseEmptyScenes({"Title", "Home"}); }

  void ServeBundle(const std::string& name, const Bytes& bundle);
  /// A bundle of tiny pictures.
  void ServePictures(const std::string& name, const std::vector<std::string>& pictures);
  void ServeList(std::vector<Info> files);
  /// Fetches the list as the download prompt does. Gives the size in MB, or none if a dialog came instead.
  std::optional<float> LoadFileList();

  /// How often the server was asked for the file.
  int Asked(const std::string& name) const;
  /// Plays until a dialog is open; gives its error code.
  std::string WaitForDialog();

  Ref<ResourceManager> resources = ResourceManager::Instance();
};

}  // namespace velumen
