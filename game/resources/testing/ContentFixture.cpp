/*
 * Puts bundles and file lists on the test server and waits for what the game makes of them, be it
 * a result or a dialog.
 */
#include "game/resources/testing/ContentFixture.h"

#include "engine/storage/Compression.h"

namespace velumen {

void ContentFixture::ServeBundle(const std::string& name, const Bytes& bundle) {
  server.Serve("/" + name, PackLzma(bundle));
}

void ContentFixture::ServePictures(const std::string& name, const std::vector<std::string>& pictures) {
  BundleWriter writer;
  // Two pixels by one at four bytes each make the 8 bytes.
  for (const std::string& picture : pictures) writer.Add(picture, Picture{2, 1, Bytes(8, '\xFF')});
  ServeBundle(name, writer.Finish());
}

void ContentFixture::ServeList(std::vector<Info> files) {
  server.Serve(FileAssetList::kFileName, WriteAssetList(std::move(files)));
}

std::optional<float> ContentFixture::LoadFileList() {
  // Shared with the callback, which may still be held after a dialog has ended the wait and this
  // function has returned.
  const auto size = std::make_shared<std::optional<float>>();
  resources->LoadFileList({this, [size](float listed) { *size = listed; }});
  EXPECT_TRUE(PlayUntil([&] { return *size || DialogCount() > 0; }));
  return *size;
}

int ContentFixture::Asked(const std::string& name) const {
  return static_cast<int>(server.Requests("/" + name).size());
}

std::string ContentFixture::WaitForDialog() {
  return PlayUntil([&] { return DialogCount() > 0; }, 100) ? Dialog().errorNum : "no dialog";
}

}  // namespace velumen
