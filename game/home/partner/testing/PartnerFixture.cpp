/*
 * Sets up a home with a partner for tests and reads back what the player would hear and see.
 */
#include "game/home/partner/testing/PartnerFixture.h"

#include "engine/assets/Bundle.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/Compression.h"
#include "game/home/partner/PartnerModel.h"

namespace velumen {

PartnerFixture::PartnerFixture() {
  with_partner = true;
  Prepare();
}

void PartnerFixture::Withhold(const std::string& file) {
  // Nothing is added to the bundle before it is packed, so the request gets an answer, only
  // without the asset.
  server.Serve("/" + file, PackLzma(BundleWriter().Finish()));
}

std::vector<std::string> PartnerFixture::Voices() {
  std::vector<std::string> names = Service<Mixer>().Playing();
  // A name stays if it holds "voice_" anywhere, not just at its start; other sounds are dropped.
  std::erase_if(names, [](const std::string& name) { return name.find("voice_") == name.npos; });
  return names;
}

// Looks at "bubble0" alone, and counts a bubble that is still fading as shown.
bool PartnerFixture::ShowsBubble() { return Part("bubble0")->Find<CanvasGroup>()->Alpha() > 0; }

bool PartnerFixture::ShowsModel() { return bool(Main()->Node().FindBelow<PartnerModel>()->Live2D()); }

std::string PartnerFixture::Still() {
  const Sprite& sprite = Part("still")->Find<Image>()->GetSprite();
  return sprite ? sprite.Name() : "";
}

}  // namespace velumen
