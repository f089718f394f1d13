/*
 * Shows a list of forms page by page in a fixed set of cells that are filled anew for each page.
 * FormPages::Show takes the list, TurnPage fades between pages, and a tap goes through
 * OnClickForm, which either chooses a cell or fires OnOpen with its form. The choice is kept as a
 * cell's index, not as a form, so it has to be cleared whenever the page changes. FitIcons stands
 * apart and shrinks any grid of icons to its room.
 */
#include "game/training/places/kit/FormPages.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<FormCell, FormPages> registered;

void VeilUnlessAwakened(MissionCharaId id, Image& picture) {
  constexpr char kShader[] = "starry veil";
  constexpr float hideTextureAlpha = 0.785f;
  // Cells are used again for other forms, so a veil left from the last one must be taken off.
  if (DataManager::mini_zukan_info().GetKakuseiCount(id) != 0) return picture.RemoveMaterial();
  // The veil's colour is multiplied by the picture's alpha and that alpha is kept, so the stars
  // stay within the outline of the form.
  Service<Shaders>().Add(kShader, R"(
    uniform float _Alpha;
    uniform sampler2D _HideTex;
    vec4 Shade(vec2 uv) {
      vec4 c = texture(_MainTex, uv);
      return vec4(mix(c.rgb, texture(_HideTex, uv).rgb * c.a, _Alpha), c.a);
    })");
  const bool is_rarest = DataManager::mission_character_table().GetInfo(id).rarity >= Rarity::ssr;
  Material veil(kShader);
  veil.Set("_Alpha", hideTextureAlpha);
  veil.Set("_HideTex",
           Service<Sprites>().Find(is_rarest ? "place_veil_rare" : "place_veil_plain").GetTexture());
  picture.SetMaterial(veil);
}

}  // namespace

void LoadForms(Callback<> loaded) {
  ResourceManager::Instance()->LoadSpritesbyList({"yogensyo_kakusei_spr", "yogensyo_kakusei_icon_second"},
                                                 std::move(loaded));
}

void FormCell::Show(MissionCharaId id) {
  ShowPictureFromSheet(charaImage, "yogensyo_kakusei_spr", Format("yogensyo_kakusei_{0}", id));
  VeilUnlessAwakened(id, *charaImage);
  nameText->SetText(IkuseiUtil::GetMissionName(id));
}

void FormCell::SetChosen(bool chosen) {
  chosenFrame->SetActive(chosen);
  lifted->place.SetAnchored(chosen ? Vec2{-2.6f, 5.8f} : Vec2{});
  lifted->place.SetAngle(chosen ? -10 : 0);
  lifted->place.SetScale(chosen ? 1.047503f : 1);
}

void FormPages::Build() {
  for (int i = 0; i < std::ssize(cells); ++i)
    cells[i]->button->OnClick.Add(this, [this, i] { OnClickForm(i); });
}

void FormPages::Show(std::vector<MissionCharaId> ids) {
  idList = std::move(ids);
  // List and page are replaced before the running turn is completed, so a ShowPage still to come
  // from it would draw the new list.
  currentPage = 0;
  turning.Complete();
  ShowPage();
}

// With six cells, cell 1 of the third page is 2 * 6 + 1 = 13; a list of 13 forms ends at 12, so
// that gives none. `cell` must not be negative.
MissionCharaId FormPages::IdAt(int cell) const {
  const std::size_t index = currentPage * cells.size() + cell;
  return index < idList.size() ? idList[index] : MissionCharaId::none;
}

void FormPages::ShowForm(FormCell& cell, MissionCharaId id) { cell.Show(id); }

// With six cells, 13 forms make 12 / 6 + 1 = 3 pages. An empty list still reads "1 / 1", with its
// cells hidden.
void FormPages::ShowPage() {
  pageNum->SetText(Format("{0} / {1}", currentPage + 1, MaxPage()));
  Choose(kNone);
  for (int i = 0; i < std::ssize(cells); ++i) {
    cells[i]->Node().SetActive(IdAt(i) != MissionCharaId::none);
    if (IdAt(i) != MissionCharaId::none) ShowForm(*cells[i], IdAt(i));
  }
}

void FormPages::TurnPage(int by) {
  constexpr float kFade = 0.1f;
  // Adding MaxPage() keeps a step back from going below zero: from the first of three pages, (0 -
  // 1 + 3) % 3 = 2.
  currentPage = (currentPage + by + MaxPage()) % MaxPage();
  turning.Kill();
  entries->SetTakesTouches(false);
  turning = Sequence(entries)
                .Append(FadeTo(entries, 0, kFade))
                .Call({this, &FormPages::ShowPage})
                .Append(FadeTo(entries, 1, kFade))
                .Then({this, [this] { entries->SetTakesTouches(true); }});
}

void FormPages::OnClickForm(int cell) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  // currentPage changes as soon as a turn starts, while the old cells are still in view, so IdAt
  // would name a form that the player did not touch.
  if (!turning.IsOver()) return;  // the finger came down on the page before
  cell == chosen ? OnOpen.Fire(IdAt(cell)) : Choose(cell);
}

void FormPages::Choose(int cell) {
  chosen = cell;
  for (int i = 0; i < std::ssize(cells); ++i) cells[i]->SetChosen(i == cell);
}

void FitIcons(Object& grid, float cell, int count) {
  constexpr float kLeastScale = 0.3f, kStep = 0.05f;
  const Vec2 room = grid.place.Size() * grid.place.Scale();
  const auto holds = [&](float scale) {
    const Vec2 cells = room * (1 / (scale * cell));
    return static_cast<int>(cells.x) * static_cast<int>(cells.y) >= count;
  };
  float scale = 1;
  while (!holds(scale) && scale > kLeastScale) scale -= kStep;
  grid.place.SetScale(scale);
  grid.place.SetSize(room * (1 / scale));
}

}  // namespace velumen::Ikusei
