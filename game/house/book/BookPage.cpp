/*
 * Fills one page of the book for a BookPlace and reports touches on it through events. Show sets
 * the country's art and icons, clears what the last place left behind, then takes the entries from
 * EntriesOf and puts each into a text slot or onto a small note. A text that is not open yet gets
 * a cover, either ready to open or locked with a hint. The objects made for one place are
 * collected in memos and destroyed by the next Show, while the icons are made once and reused.
 */
#include "game/house/book/BookPage.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/data/player/house/BookInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/house/book/BookMemos.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<BookPage> registered;

// One place for each character id from 1 to 21, read at id - 1. Its length also decides how many
// icons ShowIcons makes, so a new character needs a new entry here.
constexpr Vec2 kDoodlePlaces[] = {{84.7f, -104},    {223.6f, 20.5f},    {222, 10.4f},      {87, -93.2f},
                                  {223.8f, 9.8f},   {224.8f, 7.5f},     {108.9f, -468.4f}, {55.4f, -98.2f},
                                  {-120, -467.1f},  {-128.7f, -469.9f}, {72.2f, -105.3f},  {164.6f, 12.1f},
                                  {208.3f, 15.5f},  {71.2f, -100.5f},   {226, 15},         {230.5f, 11.6f},
                                  {57.3f, -391.3f}, {129.2f, -470.6f},  {191.2f, 9.5f},    {24.2f, -387.9f},
                                  {234.6f, 23.6f}};
constexpr const char* kCircles[] = {"central", "north", "east", "west", "south"};

void Write(const Ref<Object>& widget, std::string_view label, std::string text) {
  widget->Child(label)->Find<Label>()->SetText(std::move(text));
}

}  // namespace

void BookPage::Show(BookPlace place) {
  const CharacterInfoTable::CharacterInfo& chara = DataManager::chara_info_table().GetCharaInfo(place.chara);
  // Kept within 1 to 5, since it also indexes kCircles: a kuni of 0 would become 1 and take
  // "central".
  const int country = std::clamp<int>(ToInt(chara.kuni), 1, std::ssize(kCircles));
  art->SetSprite(Format("notebook_page_{0}", country));
  ShowIcons(place.chara);

  // The member is emptied before the loop, so ShowEntry below collects into a fresh list. Entries
  // whose object is already gone are passed over.
  for (const Ref<Object>& memo : std::exchange(memos, {})) {
    if (memo) memo->Destroy();
  }
  for (int page = 0; page < std::ssize(pageObjs); ++page) pageObjs[page]->SetActive(page == place.page);
  nameLines[place.page]->SetText(Format("{0}\n<size=20>{1}</size>", chara.chara_name, chara.romaji_name));
  if (place.page == 0) ShowFacts(place.chara);
  if (place.page == 1) circle->SetSprite(Format("magic_circle_{0}", kCircles[country - 1]));
  // A slot without an entry here would otherwise keep the text of the character shown before.
  for (const Ref<Label>& slot : place.page == 0 ? info1Texts : info2Texts) slot->SetText("");
  for (const BookEntry& entry : EntriesOf(place)) ShowEntry(entry, place.page);
}

void BookPage::ShowIcons(CharaId shown) {
  // Makes icons on the first call; later calls find the list full. Icon i belongs to character i +
  // 1, which the loop below relies on.
  while (charaIconList.size() < std::size(kDoodlePlaces)) {
    const CharaId chara{static_cast<int>(charaIconList.size()) + 1};
    const Ref<Object> icon = charaIconList.emplace_back(iconTemplate.Make(iconRow));
    icon->name = Format("icon{0}", ToInt(chara));
    ShowPictureFromSheet(icon->Child("face")->Find<Image>(), "minitalk_icon_sheet",
                         Format("minitalk_icon_{0}", ToInt(chara)));
    icon->Find<QxButton>()->OnClick.Add(this, [this, chara] { OnIcon.Fire(chara); });
  }
  const KuniType kuni = DataManager::chara_info_table().GetCharaInfo(shown).kuni;
  const std::vector<CharaId> countrymen = DataManager::chara_info_table().GetCharaIdByKuni(kuni);
  iconRow->place.SetWidth(kuni == KuniType::north ? 539.5f : 493.52f);
  northDecoration->SetActive(kuni == KuniType::north);
  for (int i = 0; i < std::ssize(charaIconList); ++i) {
    const CharaId chara{i + 1};
    charaIconList[i]->SetActive(std::ranges::count(countrymen, chara) > 0);
    charaIconList[i]->Child("selected")->SetActive(chara == shown);
    charaIconList[i]->place.SetScale(chara == shown ? 1.1f : 0.92f);
    charaIconList[i]->Child("new")->SetActive(DataManager::book_info().CheckCanOpenByCharaId(chara));
  }
}

void BookPage::ShowFacts(CharaId id) {
  const CharacterInfoTable::CharacterInfo& chara = DataManager::chara_info_table().GetCharaInfo(id);
  ShowPicture(portrait, Format("notebook_portrait_{0}", ToInt(id)));
  ShowPicture(doodle, Format("notebook_doodle_{0}", ToInt(id)), PictureSize::Native);
  doodle->Node().place.SetAnchored(kDoodlePlaces[ToInt(id) - 1]);
  // A table may have these two in words already.
  facts[0]->SetText(TryParseFloat(chara.heigth) ? chara.heigth + "cm" : chara.heigth);
  std::optional<DateTime> born = DateTime::TryParse(chara.birth_day);
  // A birthday without a year, such as 8/1, is tried again as 2000/8/1. 2000 is a leap year, so
  // 2/29 is a date too.
  if (!born) born = DateTime::TryParse("2000/" + chara.birth_day);
  facts[1]->SetText(born ? Localized("SAGEBOOK_BIRTHDAY_TEXT", born->Month(), born->Day()) : chara.birth_day);
  facts[2]->SetText(chara.magic_material);
  facts[3]->SetText(chara.special_skill);
}

void BookPage::ShowEntry(const BookEntry& entry, int page) {
  const BookTextId text = entry.row.id;
  const bool is_opened = DataManager::book_info().CheckOpened(ToInt(text));
  const Ref<Label> slot =
      entry.slot == BookEntry::kOnANote ? nullptr : (page == 0 ? info1Texts : info2Texts)[entry.slot];
  const Ref<Object> ground = slot ? slot->Node().Parent() : CreateSmallMemo(text, page);
  if (slot) {
    // Set even while covered and hidden by alpha 0, so OpenInfo has only to fade it in.
    slot->SetText(entry.row.open_text);
    slot->SetAlpha(is_opened ? 1 : 0);
  }
  // An open text needs no cover, and a note that NoteOf knows no place for has nothing to lie on.
  if (is_opened || !ground) return;

  if (DataManager::book_info().CheckCanOpen(ToInt(text))) {
    const Ref<Object> cover = memos.emplace_back((slot ? readySlip : readyNote).Make(ground));
    cover->Find<BookMemoCanOpenController>()->Init(
        text,
        {this, [this, slot, ground, chara = entry.row.chara_id] { Start(OpenInfo(slot, ground, chara)); }});
  } else {
    const Ref<Object> cover = memos.emplace_back((slot ? lockedSlip : lockedNote).Make(ground));
    Write(cover, "hint", LockedHint(text));
    if (!slot)
      Write(cover, "owner", DataManager::chara_info_table().GetCharaInfo(entry.row.chara_id).chara_name);
    cover->Find<QxButton>()->OnClick.Add(this, [this, text] { OnLockedMemo.Fire(text); });
  }
}

Ref<Object> BookPage::CreateSmallMemo(BookTextId text, int page) {
  const std::optional<BookNote> note = NoteOf(text);
  if (!note) return nullptr;
  const Ref<Object> memo = memos.emplace_back(smallMemo.Make(pageObjs[page]));
  memo->place.SetAnchored(note->position);
  memo->place.SetAngle(note->tilt);
  const Ref<Object> paper = memo->Child("notePaper");
  ShowPicture(paper->Find<Image>(), Format("notebook_memo_{0}", note->picture));
  Write(paper, "names", note->names);
  Write(paper, "body", note->body);
  // The memo itself stays active as the ground for a cover; OpenInfo shows the paper once the text
  // is open.
  paper->SetActive(DataManager::book_info().CheckOpened(ToInt(text)));
  paper->Find<QxButton>()->OnClick.Add(this, [this, text] { OnSmallMemo.Fire(text); });
  return memo;
}

Routine BookPage::OpenInfo(Ref<Label> slot, Ref<Object> ground, CharaId chara) {
  // Held until the routine ends, so touches stay blocked through the fade or the pause.
  const TouchBlock block;
  ground->SetSiblingIndex(-1);  // its sticky note falls in front of the others
  if (slot) {
    co_await FadeTo(slot, 1, 0.5f);
  } else {
    ground->Child("notePaper")->SetActive(true);
    co_await Seconds(1);
  }
  // Renews the "new" marks, which depend on what can still be opened.
  ShowIcons(chara);
}

}  // namespace velumen
