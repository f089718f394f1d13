/*
 * Turns a copy of a mini character and a set of marks into the pictures and texts of an icon.
 * `Show` switches each optional part on or off, so the same icon can take another copy without
 * being cleared in between. The bonus mark is a component of its own: its two ways in, for lists
 * and for parties, test the event differently and end in one private `Show` or in `Hide`.
 */
#include "game/minichara/cells/MiniIcon.h"

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/Names.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/widgets/CornerMarks.h"

namespace velumen {
namespace {

const Registered<MiniIcon, MiniBonusMark> registered;

}  // namespace

void ShowMiniPicture(const Ref<Image>& image, MissionCharaId id) {
  ShowPictureFromSheet(image, "kakusei_chara_icon", Util::Named(Util::mission_chara_icon, id));
}

void ShowCountryMark(const Ref<Image>& image, KuniType country) {
  constexpr int kCountries = 5;
  // Only 1 to 5 have an emblem, so no picture is asked for outside that range.
  const bool has_emblem = ToInt(country) >= 1 && ToInt(country) <= kCountries;
  image->Node().SetActive(has_emblem);
  if (has_emblem) ShowPicture(image, Util::Named(Util::mission_stage_mini_icon, country));
}

void MiniBonusMark::ShowInList(const MiniCopy& mini) {
  const EventEffective& event = DataManager::eventEffective();
  event.isMissionCharaEvent(mini) ? Show(mini, event.IsMissionCharaEventPreparation(mini), false) : Hide();
}

void MiniBonusMark::ShowInParty(const MiniCopy& mini, bool counts) {
  // A copy without a row id above 0 gets no mark, and the event is not asked about it.
  const bool started = mini.row_id > 0 &&
                       DataManager::eventEffective().IsMissionCharaEventStarted(mini, MissionViewMode::none);
  started ? Show(mini, false, !counts) : Hide();
}

void MiniBonusMark::Show(const MiniCopy& mini, bool in_preparation, bool grey) {
  Node().SetActive(true);
  const Ref<Image> plate = Node().Find<Image>();
  // The pass goes first and takes picture 2, even in preparation. Otherwise the flag itself is the
  // index: 0 for a running event, 1 for one in preparation. The pictures have to keep that order.
  plate->SetSprite(tokkouSpr.at(DataManager::valid_passes_info().IsEventLimitedPass() ? 2 : in_preparation));
  // Taking the material off undoes the grey of an earlier call on the same plate.
  grey ? plate->GetMaterial().Set(standard::kGrey, 1.0f) : plate->RemoveMaterial();
  percent->SetText(Localized("HOME_GAME_PARTY_MINI_CHARA_GAIN_BONUS", mini.special_bonus));
}

void MiniIcon::Show(const MiniCopy& mini, const Marks& marks) {
  if (mini.card_id == MissionCharaId::none) return Clear();
  Node().SetActive(true);
  ShowMiniPicture(card_icon, mini.card_id);
  ShowCountryMark(kuni_img, RowOf(mini).kuni);
  for (const Ref<Image>& image : {Ref<Image>(card_icon), Ref<Image>(kuni_img)})
    image->SetColor(StyleColor(marks.masked ? "inkOff" : "untinted"));
  ShowValue(mini, marks.value);
  note->SetActive(marks.note);
  if (marks.note) note_text->SetKey(marks.note);
  // A number brings the frame with it, while a frame can stand without a number. At 0 the text is
  // still set, but its object is off.
  selecting->SetActive(marks.framed || marks.number > 0);
  number->SetActive(marks.number > 0);
  selectingCountText->SetText(std::to_string(marks.number));
  // Gathered anew and handed over even when empty, so that the flags of the copy before do not
  // stay.
  std::vector<CornerMarks::Mark> flags;
  if (marks.lock_and_heart && mini.lock_) flags.push_back({"ui_set_lock"});
  if (marks.lock_and_heart && mini.favorite) flags.push_back({"ui_set_favourite"});
  lock_and_heart->Show(std::move(flags));
}

void MiniIcon::Clear() {
  lock_and_heart->Show({});
  Node().SetActive(false);
}

void MiniIcon::ShowValue(const MiniCopy& mini, IconDisplayType type) {
  // An empty picture hides just the picture, and an empty text the band. The default case passes
  // both empty and so shows no value.
  const auto show = [this](const std::string& picture, const std::string& text) {
    band->SetActive(!text.empty());
    value_icon->Node().SetActive(!picture.empty());
    if (!picture.empty()) value_icon->SetSprite(picture);
    value_text->SetText(text);
  };
  const MiniParams params = ParamsOf(mini);
  // The types of single parameters follow each other from `PaVal` on, in the order of `params`.
  // `PaVal` gives 0 and the picture `lesson_1`, the next type 1 and `lesson_2`. A type outside
  // that run falls through to the switch.
  const int param = ToInt(type) - ToInt(IconDisplayType::PaVal);
  if (param >= 0 && param < kMiniParams)
    return show(Format("lesson_{0}", param + 1), Util::Get3DigitSring(params[param]));
  const auto& power = DataManager::tower_minis().base_power;
  switch (type) {
    case IconDisplayType::Rarity:
      return show("dot_on", Util::GetRarityString(RowOf(mini).rarity));
    case IconDisplayType::Rank:
      return show("", Localized("MINI_CELL_RANK", DataManager::GetKyaraRankStr(mini.rank)));
    case IconDisplayType::AllVal:
      return show("", Util::Get3DigitSring(Total(params)));
    // The same total as `AllVal`, with a picture beside it.
    case IconDisplayType::Hp:
      return show("ui_set_favourite", Util::Get3DigitSring(Total(params)));
    case IconDisplayType::Power:
      // `base_power` is a function that may be unset, and 0 is shown then.
      return show("skill_attack", Util::Get3DigitSring(power ? power(mini) : 0));
    default:
      return show("", "");
  }
}

}  // namespace velumen
