/*
 * Fills the four lists of one character's stories: training episodes by type, stories by card,
 * comics, and stories that affection opens. Each tab's `Init` takes its rows from `CharaStory` and
 * hands a tap callback to the list. That callback passes an unlocked story to the screen
 * controller above the tab, and answers a locked one with a window that tells its condition.
 * Comics differ: they are read in a window on this screen, after which the tab redraws itself and
 * fires `OnRead`. The callbacks read the tab's fields, so `Init` sets those before it hands the
 * callbacks over.
 */
#include "game/storyselect/characters/CharaStoryTab.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/Names.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/story/ending/StoryFirstReadingWindow.h"
#include "game/storyselect/EpisodeList.h"
#include "game/storyselect/StorySelectChapterScrollRect.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/characters/CharaStoryRules.h"
#include "game/storyselect/characters/CharaStoryWindows.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

// Looked up at each call and not stored, so a tab works only while it stands somewhere below the
// screen controller.
Ref<StorySelectScreenController> CharaStoryTab::screenController() const {
  return Node().FindAbove<StorySelectScreenController>();
}

// The window is placed under the controller's `winParent`, not under the tab. A default `source`
// leads to training with no country or spot chosen.
void CharaStoryTab::OpenConfirmWindow(std::string text, const StorySource& source) const {
  Instantiate<CharaStoryConfirmWindow>(screenController()->winParent)->Init(std::move(text), source);
}

/// The episodes that were met in training runs, by their type.
class CharaStoryIkuseiSelectController : public CharaStoryTab {
 public:
  void Init(CharaId shown, int read_id) override {
    chara = shown;
    // Finds the type of the episode that the player comes back from, to open the strip there. A
    // CharaSub episode gives index 2; a type that is not in `kTypes` gives 0.
    const auto read = std::ranges::find(kTypes, DataManager::iku_epi_table().GetInfo(IkuEpiId{read_id}).type);
    // The garden gets a count of 2, which leaves it the first two entries of `kTypes`, SpotMain
    // and SpotSub.
    buttonScrollRect->Init(chara == CharaId::none ? 2 : 4,
                           read == std::end(kTypes) ? 0 : static_cast<int>(read - kTypes), DrawType,
                           {this, &CharaStoryIkuseiSelectController::ShowType});
    // Only a return from an episode restores the scroll position; on a fresh visit `read_id` is 0.
    if (read_id != 0) episodes->RestoreScroll();
  }

 private:
  // The order is shared by the strip's indices, `kNames` and the numbered book pictures, so all of
  // them must change together. The garden's two types have to stay in front.
  static constexpr EpisodeType kTypes[] = {EpisodeType::SpotMain, EpisodeType::SpotSub, EpisodeType::CharaSub,
                                           EpisodeType::Card};

  static void DrawType(Object& book, int index, bool selected) {
    constexpr const char* kNames[] = {"STORY_SELECT_SPOT_MAIN", "STORY_SELECT_SPOT_SUB",
                                      "STORY_SELECT_CHARA_SUB", "STORY_SELECT_CARD_EPISODES"};
    // Unselected books have pictures numbered from 1, so index 0 takes chapter_book_1. The
    // selected one takes the same lit picture whatever its index.
    book.Child("book")->Find<Image>()->SetSprite(selected ? "chapter_book_lit"
                                                          : Format("chapter_book_{0}", index + 1));
    // Both labels get the text, and the one that fits the state is shown. Setting both at each
    // draw also undoes the state of an earlier selection.
    for (const bool lit : {false, true}) {
      const Ref<Object> label = book.Child(lit ? "book/lit" : "book/unlit");
      label->Find<Label>()->SetText(Localized(kNames[index]));
      label->SetActive(lit == selected);
    }
    MoveToX(book.Child("book"), selected ? 0 : -24, 0.15f);
  }

  void ShowType(int index) {
    // Stored first, because `ShowNoStory` and later taps on the rows read it.
    type = kTypes[index];
    std::vector<EpisodeRow> rows = CharaStory::TrainingEpisodes(chara, type);
    noStory->Node().SetActive(rows.empty());
    if (rows.empty()) ShowNoStory();
    // An empty result is passed on too, so that the list does not keep the rows of the type shown
    // before.
    episodes->Show(std::move(rows), {this, &CharaStoryIkuseiSelectController::OnScenarioButton});
  }

  // Picks the text and the destination for an empty type. The two spot types of a wizard lead to
  // his own spot; his other types, and everything in the garden, lead to the garden's spot.
  void ShowNoStory() {
    const bool of_spot = type == EpisodeType::SpotMain || type == EpisodeType::SpotSub;
    StorySource source{.spot = CharaStory::kGardenSpot};
    if (of_spot && chara != CharaId::none) source.spot = SpotOfChara();
    noStory->Init(Localized(chara == CharaId::none      ? "HOME_GAME_STORY_NO_IKUSEI_STORY_COURTYARD"
                            : of_spot                   ? "HOME_GAME_STORY_NO_IKUSEI_STORY_MAIN"
                            : type == EpisodeType::Card ? "HOME_GAME_STORY_NO_IKUSEI_STORY_CARD"
                                                        : "HOME_GAME_STORY_NO_IKUSEI_STORY_CHARA"),
                  source);
  }

  // Takes the first spot in the table that belongs to the character, or `none` if no spot names
  // him.
  ResinId SpotOfChara() const {
    for (const ResinTable::Info& spot : DataManager::resin_table().GetAllResinData()) {
      if (spot.chara_id == chara) return spot.id;
    }
    return ResinId::none;
  }

  void OnScenarioButton(const EpisodeRow& row) {
    using namespace DataManager;
    if (row.unlocked) return screenController()->OpenStory(row);
    // Answered before the search through the spots: the message takes no place name, and the empty
    // source leads to training without a chosen spot.
    if (type == EpisodeType::CharaSub)
      return OpenConfirmWindow(
          Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_STORY_GO_GROW_RELEASE_MESSAGE"), {});
    // False for Card episodes as well as SpotMain, so both are looked up among the spots' main
    // episodes.
    const bool is_sub = type == EpisodeType::SpotSub;
    for (const ResinTable::Info& spot : resin_table().GetAllResinData()) {
      // Spots without a name are passed over, since the name goes into the messages below. The
      // first named spot that lists the episode ends the search.
      if (spot.name.empty() ||
          !std::ranges::count(is_sub ? spot.resin_sub_epi : spot.resin_main_epi(), row.id))
        continue;
      return OpenConfirmWindow(
          chara == CharaId::none  // the garden welcomes wizards of every country
              ? Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_STORY_GO_MAGIC_RELEASE_MESSAGE")
              : is_sub
                    ? Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_STORY_GO_LOCATION_RELEASE_MESSAGE",
                                spot.name)
                    : Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_CONFIRM", spot.name,
                                GetCountryName(spot.country)),
          {.kuni = spot.country, .spot = spot.id});
    }
    // Reached when no named spot lists the episode. There is nowhere to lead the player, so this
    // is a plain notice and not the confirm window.
    ErrorManager::Instance()->InstanceWindow(
        QuietNotice(Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_STORY_RELEASE_TITLE"),
                    Localized("HOME_GAME_STORY_CHARA_STORY_IKUSEI_SELECT_STORY_CANT_RELEASE_MESSAGE")));
  }

  Link<StorySelectChapterScrollRect> buttonScrollRect{this, "types"};
  Link<EpisodeList> episodes{this, "trainingEpisodes"};
  Link<NoStoryController> noStory{this, "noTraining"};
  CharaId chara{};
  // The type on show. It decides which spot list a tap on a locked row searches.
  EpisodeType type{};
};

/// The stories of the character's cards.
class CharaStoryCardSelectController : public CharaStoryTab {
 public:
  void Init(CharaId shown, int read_id) override {
    chara = shown;
    // Set before the strip below, whose callbacks turn an index into a card through this vector.
    cards = CharaStory::Cards(chara);
    listed->SetActive(!cards.empty());
    // Switches the parent of the notice, where the other tabs switch the notice's own node. It is
    // the exact opposite of `listed`, so one of the two is shown.
    noStory->Node().Parent()->SetActive(cards.empty());
    noStory->Init(Localized("HOME_GAME_STORY_NO_CARD_STORY"), {StorySource::GoSceneType::Party});
    // Looks up the card of the story that the player comes back from. If that is the third card,
    // the strip opens at index 2; a card that is not listed gives 0.
    const auto read =
        std::ranges::find(cards, DataManager::chara_scenario_table().GetSingleScenario(read_id).cardId);
    cardIconScrollRect->Init(
        std::ssize(cards), read == cards.end() ? 0 : static_cast<int>(read - cards.begin()),
        [this](Object& icon, int index, bool selected) { DrawCard(icon, cards[index], selected); },
        {this, &CharaStoryCardSelectController::ShowCard});
  }

 private:
  void DrawCard(Object& icon, CardId card, bool selected) const {
    ShowPictureFromSheet(icon.Child("card")->Find<Image>(), "story_select_card",
                         Util::chara_story_card_icon + std::to_string(ToInt(card)));
    // One new story is enough to mark the card. The rows are built again at each draw, so the mark
    // follows the player's progress.
    icon.Child("new")->SetActive(
        std::ranges::any_of(CharaStory::CardStories(chara, card), &EpisodeRow::is_new));
    icon.place.SetScale(selected ? 1 : 0.703374f);
    if (selected) icon.SetSiblingIndex(-1);
  }

  void ShowCard(int index) {
    cardNameText->SetText(DataManager::character_card_table().GetInfo(cards[index]).name);
    episodes->Show(CharaStory::CardStories(chara, cards[index]),
                   {this, &CharaStoryCardSelectController::OnScenarioButton});
  }

  void OnScenarioButton(const EpisodeRow& row) {
    const CharaScenarioTable::Info& story = DataManager::chara_scenario_table().GetSingleScenario(row.id);
    // A locked story names the value that unlocks it and leads to the party screen, whether or not
    // it belongs to an event.
    if (!row.unlocked)
      return OpenConfirmWindow(
          Localized("HOME_GAME_STORY_CHARA_STORY_CARD_SELECT_CARD_RANK", story.unlock_val),
          {StorySource::GoSceneType::Party});
    // One that gives an event's story away asks first, once for each card.
    const std::string asked = Util::LoadString(PPKeys::CharaCardStoryPlayConfirmWinfow),
                      card = ToText(story.cardId);
    // The saved text holds card ids joined by '#'. It is split before the comparison, so that in
    // "12#40" card 40 is found but card 4 is not.
    if (story.event_id == EventId::none || std::ranges::count(Split(asked, '#'), card))
      return screenController()->OpenStory(row);
    AskOkCancel(Localized("HOME_GAME_STORY_CHARA_STORY_SCENARIO_SELECT_EVENT_CONTENT_MESSAGE") + "\n\n" +
                    Localized("HOME_GAME_STORY_CHARA_STORY_SCENARIO_SELECT_EVENT_TITLE",
                              DataManager::event_table().GetInfo(story.event_id).event_name) +
                    Localized("HOME_GAME_STORY_CHARA_STORY_SCENARIO_SELECT_PLAY_STORY_CONFIRM"),
                {this, [this, row, asked, card] {
                   // The first card is stored without a separator: "" becomes "12", then "12#40".
                   // The callback holds its own copies of the row and the texts, because it runs
                   // after this method has returned.
                   Util::SaveString(PPKeys::CharaCardStoryPlayConfirmWinfow,
                                    asked.empty() ? card : asked + "#" + card);
                   // Saved before the story opens. Until this callback runs nothing is stored, so
                   // a player who declines is asked again next time.
                   Util::Save();
                   screenController()->OpenStory(row);
                 }});
  }

  Link<StorySelectChapterScrollRect> cardIconScrollRect{this, "cards"};
  Link<EpisodeList> episodes{this, "cardEpisodes"};
  Link<Label> cardNameText{this, "cardName"};
  Link<Object> listed{this, "listedCards"};
  Link<NoStoryController> noStory{this, "noCards"};
  CharaId chara{};
  // Indexed by the strip's positions; `DrawCard` and `ShowCard` rely on the same order.
  std::vector<CardId> cards;
};

/// The comics of the character's mini characters.
class CharaStoryMangaSelectController : public CharaStoryTab {
 public:
  // The second argument is ignored: comics are read in a window over this tab, so there is no
  // story to come back from.
  void Init(CharaId chara, int) override {
    list->Show<Object>(CharaStory::Comics(chara), DrawComic,
                       {this, &CharaStoryMangaSelectController::OnMangaIcon});
    // The count is asked from the list, so this has to follow `Show`.
    noStory->Node().SetActive(list->Count() == 0);
    noStory->Init(Localized("HOME_GAME_STORY_NO_4KOMA_MANGA"), {});
  }

 private:
  static const MissionCharacterMangaTable::Info& RowOf(MissionCharaId id) {
    return DataManager::mission_character_manga_table().GetSingleScenario(ToInt(id));
  }

  static void DrawComic(Object& cell, MissionCharaId id) {
    const ScenarioSelectInfo& stories = DataManager::scenario_select_info();
    const bool unlocked = stories.MangaStoryIsUnlocked(id);
    const Ref<Image> icon = cell.Child("icon")->Find<Image>();
    cell.name = Format("comic{0}", id);
    ShowPictureFromSheet(icon, "story_select_4koma", Util::chara_manga_icon + std::to_string(ToInt(id)));
    // Locked comics are dimmed to half brightness. The unlocked colour is set explicitly as well,
    // so that a redraw after unlocking clears the dimming.
    icon->SetColor(unlocked ? Color{} : Color{0.5f, 0.5f, 0.5f, 1});
    cell.FindBelow<Label>()->SetText(RowOf(id).title);
    // A locked comic is unread too, so being unread alone would mark it as new.
    cell.Child("new")->SetActive(unlocked && !stories.MangaStoryIsRead(id));
  }

  void OnMangaIcon(MissionCharaId id) {
    // Asked again at the tap, since the list hands over only the id and not the state that was
    // drawn.
    if (!DataManager::scenario_select_info().MangaStoryIsUnlocked(id)) {
      return OpenConfirmWindow(
          Localized("HOME_GAME_STORY_CHARA_STORY_MANGA_SELECT_MESSAGE",
                    DataManager::mission_character_table().GetInfo(id).name, RowOf(id).key_value),
          {});
    }
    // The callback runs only after a first reading has been reported; closing a comic that was
    // read before skips it.
    Instantiate<MangaWindowController>(screenController()->winParent)
        ->Init(id, RowOf(id).title, {this, [this, id] {
                                       // Drawn again now that the comic counts as read, which
                                       // takes its new mark away. `OnRead` then tells the screen,
                                       // and the window for a first reading comes last.
                                       list->Redraw();
                                       OnRead.Fire();
                                       Instantiate<StoryFirstReadingWindow>(screenController()->winParent)
                                           ->Init(StoryType::Manga, ToInt(id), {});
                                     }});
  }

  Link<CellList> list{this, "comics"};
  Link<NoStoryController> noStory{this, "noComics"};
};

/// The stories that affection opens.
class CharaStoryLoveSelectController : public CharaStoryTab {
 public:
  void Init(CharaId chara, int read_id) override {
    // Unlike the card tab, there is no choice to make first, so the whole list is shown at once.
    episodes->Show(CharaStory::LoveStories(chara), {this, &CharaStoryLoveSelectController::OnScenarioButton});
    if (read_id != 0) episodes->RestoreScroll();
  }

 private:
  void OnScenarioButton(const EpisodeRow& row) {
    if (row.unlocked) return screenController()->OpenStory(row);
    // The message names the affection that the story's row asks for, and the button leads to the
    // kitchen.
    OpenConfirmWindow(Localized("HOME_GAME_STORY_CHARA_STORY_LOVE_SELECT_MESSAGE",
                                DataManager::love_scenario_table().GetSingleScenario(row.id).love),
                      {StorySource::GoSceneType::Love});
  }

  Link<EpisodeList> episodes{this, "loveEpisodes"};
};

// The four classes are defined in this source alone, so other code meets them as `CharaStoryTab`.
const Registered<CharaStoryIkuseiSelectController, CharaStoryCardSelectController,
                 CharaStoryMangaSelectController, CharaStoryLoveSelectController>
    registered;

}  // namespace velumen
