#include "game/aprilfool/kit/AfCharaChooser.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/data/Names.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/gestures/QxButtonSlide.h"

namespace velumen {
namespace {

const Registered<AfCharaChooser> registered;

constexpr int kCountries = 5;
/// The first wizard of each country, and one beyond the last.
constexpr int kFirstOfCountry[] = {1, 5, 10, 14, 18, kMainCharaCount + 1};

}  // namespace

void AfCharaChooser::Build() {
  for (int i = 0; i < std::ssize(faces); ++i) {
    faces[i]->OnClick.Add(this, [this, i] {
      const CharaId id{kFirstOfCountry[country - 1] + i};
      if (id != chosen) Choose(id);
    });
  }
  slide->OnSlide.Add(this, [this](const PointerEvent& event) { Turn(event.delta.x > 0 ? 1 : -1); });
}

void AfCharaChooser::Open(CharaId id) {
  Node().SetActive(true);
  if (!CharacterInfoTable::IsMainChara(id)) id = CharaId{Service<Random>().Range(1, kMainCharaCount + 1)};
  country = static_cast<int>(std::ranges::upper_bound(kFirstOfCountry, ToInt(id)) - kFirstOfCountry);
  Choose(id);
}

void AfCharaChooser::Choose(CharaId id) {
  chosen = id;
  puppet->Show(id);
  chara_name->SetText(DataManager::chara_info_table().GetCharaInfo(id).chara_name);
  ShowCountry(country);
}

void AfCharaChooser::Turn(int step) { ShowCountry((country - 1 + step + kCountries) % kCountries + 1); }

void AfCharaChooser::ShowCountry(int number) {
  country = number;
  country_name->SetText(DataManager::GetCountryName(KuniType{country}));
  if (country_picture) country_picture->SetSprite(emblems[country - 1]->GetSprite());
  for (int i = 0; i < kCountries; ++i) {
    emblems[i]->SetAlpha(i + 1 == country ? 1 : 0.55f);
    emblems[i]->Node().place.SetScale(i + 1 == country ? 1.15f : 0.9f);
  }
  const int first = kFirstOfCountry[country - 1], count = kFirstOfCountry[country] - first;
  for (int i = 0; i < std::ssize(faces); ++i) {
    Object& button = faces[i]->Node();
    button.SetActive(i < count);
    if (i >= count) continue;
    Place& seat = button.Parent()->place;
    seat.SetAnchored(count == 5 ? layout.five[i] : layout.four[i]);
    seat.SetScale(count == 5 ? layout.five_scale : layout.four_scale);
    const bool is_chosen = first + i == ToInt(chosen);
    for (const char* mark : {"light", "ring"}) button.Child(mark)->SetActive(is_chosen);
    button.Child("face")->Find<Image>()->SetSprite(
        Format("face_{0}_{1}", first + i, is_chosen ? "laugh" : "normal"));
  }
}

}  // namespace velumen
