/*
 * Runs a picker that shows one country's wizards at a time and keeps the choice apart from the
 * country on view. Face taps go through `Choose`, swipes through `Turn`, and both end in
 * `ShowCountry`, which redraws emblems and faces from `country` and `chosen`. `Open` must set
 * `country` before it calls `Choose`, because `Choose` redraws whatever country is current.
 */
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
#include "game/ui/gestures/SwipeArea.h"

namespace velumen {
namespace {

const Registered<AfCharaChooser> registered;

constexpr int kCountries = std::size(kWizardCountries);

}  // namespace

void AfCharaChooser::Build() {
  for (int i = 0; i < std::ssize(faces); ++i) {
    // The wizard is looked up at the tap, since one button serves a different wizard in each
    // country.
    faces[i]->OnClick.Add(this, [this, i] {
      if (countrymen[i] != chosen) Choose(countrymen[i]);
    });
  }
  stage->OnSwipe.Add(this, &AfCharaChooser::Turn);
}

void AfCharaChooser::Open(CharaId id) {
  Node().SetActive(true);
  if (!CharacterInfoTable::IsMainChara(id)) id = CharaId{Service<Random>().Range(1, kMainCharaCount + 1)};
  // The clamp keeps `emblems[country - 1]` in range.
  country = std::clamp(ToInt(DataManager::chara_info_table().GetCharaInfo(id).kuni), 1, kCountries);
  Choose(id);
}

void AfCharaChooser::Choose(CharaId id) {
  chosen = id;
  puppet->Show(id);
  chara_name->SetText(DataManager::chara_info_table().GetCharaInfo(id).chara_name);
  ShowCountry(country);
}

// Countries count from 1, so the wrap works on `country - 1`; adding `kCountries` keeps the
// remainder from going negative. From country 1, step -1 gives the last one.
void AfCharaChooser::Turn(int step) { ShowCountry((country - 1 + step + kCountries) % kCountries + 1); }

void AfCharaChooser::ShowCountry(int number) {
  country = number;
  country_name->SetText(DataManager::GetCountryName(KuniType{country}));
  if (country_picture) country_picture->SetSprite(emblems[country - 1]->GetSprite());
  for (int i = 0; i < kCountries; ++i) {
    emblems[i]->SetAlpha(i + 1 == country ? 1 : 0.55f);
    emblems[i]->Node().place.SetScale(i + 1 == country ? 1.15f : 0.9f);
  }
  countrymen = WizardsOf(KuniType{country});
  const int count = static_cast<int>(countrymen.size());
  for (int i = 0; i < std::ssize(faces); ++i) {
    Object& button = faces[i]->Node();
    button.SetActive(i < count);
    if (i >= count) continue;
    // The parent is moved and scaled, so whatever else hangs on that seat goes with the button.
    Place& seat = button.Parent()->place;
    seat.SetAnchored(count > 4 ? layout.five[i] : layout.four[i]);
    seat.SetScale(count > 4 ? layout.five_scale : layout.four_scale);
    const bool is_chosen = countrymen[i] == chosen;
    for (const char* mark : {"light", "ring"}) button.Child(mark)->SetActive(is_chosen);
    button.Child("face")->Find<Image>()->SetSprite(
        Format("face_{0}_{1}", ToInt(countrymen[i]), is_chosen ? "laugh" : "normal"));
  }
}

}  // namespace velumen
