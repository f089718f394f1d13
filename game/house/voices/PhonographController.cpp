/*
 * Runs the voice player's screen. Init wires the controls and starts Prepare, which settles card
 * and background and then calls Open; from there CreateCharacter loads the model's files and
 * ShowCharacter puts the model up and lets it speak. The windows for voice, card and background
 * report back through callbacks, and a new card passes through CreateCharacter again. The chosen
 * voice lives outside the component, in DataManager's phonographData. SetViewStatus switches
 * between the controls, the zoom and the bare view.
 */
#include "game/house/voices/PhonographController.h"

#include "engine/controls/Slider.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/PhonographData.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/house/character/DoubleTapCatcher.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/character/ShowGroup.h"
#include "game/house/voicelist/PhonographSelectVoiceWin.h"
#include "game/house/voices/BackSelectWindow.h"
#include "game/house/voices/Gramophone.h"
#include "game/house/voices/PhonographCharaSelectWin.h"
#include "game/house/voices/PhonographRules.h"
#include "game/resources/characters/CharacterZoom.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<PhonographController> registered;

constexpr float kScreenFade = 0.1f, kUiFade = 0.3f;

bool IsTutorialDue() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph); }
PhonographId& ChosenVoice() { return DataManager::phonographData().selectPhonographId; }

}  // namespace

// ---- Coming and going ----

void PhonographController::Init(Callback<> closed) {
  closeCallback = std::move(closed);
  slider->OnChanged.Add(this, [this] { charaTapAreaObj->SetNearness(slider->Value()); });
  otherCharacterButton->OnDoubleTap.Add(this, &PhonographController::ShowAllUi);
  Start(Prepare());
}

Task PhonographController::Prepare() {
  // The block lives as long as the coroutine, so touches stay shut out until the pictures are
  // loaded and Open has been called.
  const TouchBlock block;
  PlayerMainInfo& profile = DataManager::main_info();
  selectBackgroundId = profile.phonograph_background_id;
  selectCharaRowId = profile.phonograph_card_row_id;
  const std::string picture =
      BackSelectWindow::PictureOf(selectBackgroundId, BackSelectWindow::kPhonographPicture);
  co_await Called([&](Callback<> loaded) {
    ResourceManager::Instance()->LoadSpritesbyList({picture, "home_bg_icon", "home_bg_icon_second"}, loaded);
  });
  background->SetSprite(picture);

  // A tutorial still due, or a row that gives no card, leads to the default card. Without cards
  // that row is 0, ShownCard stays none and the screen opens empty.
  if (IsTutorialDue() || ShownCard() == CardId::none) {
    DataManager::phonographData().isResize = false;
    selectCharaRowId = Phonograph::DefaultCardRow(DataManager::my_card().GetAll());
    // The windows go by the profile, and send it with their next change. The old voice was another's.
    if (std::exchange(profile.phonograph_card_row_id, selectCharaRowId) != selectCharaRowId)
      ChosenVoice() = profile.phonograph_voice_id = PhonographId::none;
  }
  Open();
}

void PhonographController::Open() {
  voiceDic = DataManager::phonographVoiceInfo().Getdic();
  CreateCharacter();
  // isResize is false after the fallback in Prepare, so the stored zoom is skipped this once; the
  // exchange sets it to true, and a later Open loads the zoom.
  if (std::exchange(DataManager::phonographData().isResize, true))
    slider->SetValue(Util::LoadFloat(PPKeys::PhonographCharaSizeDict));
}

// The work waits for the end of the fade, so the player doesn't see the controls return or the
// model vanish. ShowAllUi puts the view back to nomal for the next opening, and `closeCallback`
// comes before `then`.
void PhonographController::Close(Callback<> then) {
  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  ShowGroup(screen, false, kScreenFade).Then({this, [=, this] {
                                                ShowAllUi();
                                                live2DController->ResetLive2D();
                                                KeepSize();
                                                closeCallback();
                                                then();
                                              }});
}

void PhonographController::KeepSize() {
  Util::SaveFloat(PPKeys::PhonographCharaSizeDict, slider->Value());
  Util::Save();
}

void PhonographController::OnHomeButton() {
  KeepSize();
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  LeadTo::MainScreen();
}

void PhonographController::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::Phonograph); }

// ---- The character ----

CardId PhonographController::ShownCard() const {
  return DataManager::my_card().GetCardInfo(selectCharaRowId)->card_id;
}

void PhonographController::CreateCharacter() {
  charaTapAreaObj->Node().SetActive(false);
  std::vector<std::string> files;
  if (ShownCard() != CardId::none)
    files = {DataManager::character_card_table().GetInfo(ShownCard()).live2d_name};
  // Numbers the loads. If a second card is chosen while load 1 runs, `creations` is 2 when load 1
  // answers, so the late answer is dropped and doesn't build the character a second time.
  ResourceManager::Instance()->LoadObjectbyList(files, {this, [this, creation = ++creations] {
                                                          if (creation == creations) ShowCharacter();
                                                        }});
}

// Also without a card or a model the screen stands, and can be left.
void PhonographController::ShowCharacter() {
  // Skipped on a change of card, when the screen already stands; otherwise the curtain and the
  // tutorial would come again.
  if (!Node().IsSwitchedOn()) {
    ShowGroup(Node().Find<CanvasGroup>(), true, kScreenFade);
    SceneManager::Instance()->FadeCurtainOut();
    if (IsTutorialDue()) PlayTutorial();
  }
  // The zoom and the old model go before the early returns below, so a card without a model
  // doesn't keep the former character.
  slider->SetValue(0);
  live2DController->ResetLive2D();
  if (ShownCard() == CardId::none) return;

  const CharacterCardTable::Info& card = DataManager::character_card_table().GetInfo(ShownCard());
  selectVoiceMaskObj->SetActive(card.adult_flag);
  const auto model = live2DController->InitLive2D(card.chara_id, card.live2d_name);
  if (!model) return;
  charaTapAreaObj->Adopt(model, card.chara_id, Contains(card.live2d_name, "adult"));
  live2DController->PlayLive2D(Live2DType::Show);
  PlayVoiceAndAnimation();
  FukidashiFadeIn();
}

// Speaks the chosen voice or the card's usual line and hands the Sound to the Gramophone, which
// moves with it. Without a model, or when LineOf gives no file, nothing happens.
void PhonographController::PlayVoiceAndAnimation() {
  if (!live2DController->Live2D()) return;
  const Phonograph::Line line = Phonograph::LineOf(ShownCard(), ChosenVoice());
  if (line.file.empty()) return;
  live2DController->PlayVoiceAndAnimation(
      line.file, line.text, {Ref<Gramophone>(gramophone), &Gramophone::Play}, Live2DType::Phonograph);
}

// Zoomed in, a touch also brings the controls back; in the bare view it just makes the character
// speak, and the view stays.
void PhonographController::OnCharaTapButton() {
  if (viewStatus == ViewStatus::charaExpand) ShowAllUi();
  PlayVoiceAndAnimation();
}

// ---- The controls ----

void PhonographController::SetViewStatus(ViewStatus to) {
  const ViewStatus before = std::exchange(viewStatus, to);
  if (before == to) return;
  // Leaving the zoom stores it, whichever button or tap has ended it.
  if (before == ViewStatus::charaExpand) KeepSize();
  ShowGroup(fadeUi, to == ViewStatus::nomal, kUiFade);
  ShowGroup(sliderGroup, to == ViewStatus::charaExpand, kUiFade);
  otherCharacterButton->Node().SetActive(to != ViewStatus::nomal);
  showUiKey->SetActive(to == ViewStatus::charaView);
  fukidashiButton->SetActive(to == ViewStatus::charaView);
  // The bare view leaves the bubble as it is, since there the player can close it himself by
  // fukidashiButton and then fukidashiClose.
  if (to == ViewStatus::nomal) FukidashiFadeIn();
  if (to == ViewStatus::charaExpand) FukidashiFadeOut();
}

void PhonographController::OnUiOffButton() {
  SetViewStatus(ViewStatus::charaView);
  ShowNotice(Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_OFF_UI_MESSAGE"));
}

// Hides the close button too, else a bubble that the player had closed would come back with it
// still showing.
void PhonographController::FukidashiFadeIn() {
  fukidashiClose->SetActive(false);
  ShowGroup(fukidashi, true, kUiFade);
}

void PhonographController::FukidashiFadeOut() {
  fukidashiClose->SetActive(false);
  ShowGroup(fukidashi, false, kUiFade);
}

// ---- Its windows ----

void PhonographController::OnSelectVoiceButton() {
  // The list is made for one character, so without a card the choice of a card opens instead.
  if (ShownCard() == CardId::none) return OnselectCharaButton();
  const CharacterCardTable::Info& card = DataManager::character_card_table().GetInfo(ShownCard());
  // LineOf passes over the chosen voice for such a card, so a choice from the list would not be
  // heard.
  if (card.adult_flag)
    return ShowOkNotice(Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_PLAYABLE_VOICE_MESSAGE", card.name));

  const auto choose = [](PhonographId voice) {
    ChosenVoice() = voice;
    DataManager::phonographVoiceInfo().SetNewList(voice);
  };
  // try_emplace adds a bought voice without a star and leaves one that is already there untouched,
  // star included.
  const auto bought = [this](const std::vector<PhonographId>& voices) {
    for (const PhonographId voice : voices) voiceDic.try_emplace(voice, false);
  };
  Instantiate<PhonographSelectVoiceWin>(winParent)->Init(
      card.chara_id,
      {.chosen = {this, choose},
       .starred = {this, [this](PhonographId voice) { voiceDic[voice] = !voiceDic[voice]; }},
       .voices = [this]() -> const auto& { return voiceDic; },
       .bought = {this, bought},
       .closing = {this, [this](Callback<> close_list) { Start(SelectVoiceCallBack(close_list)); }}});
}

// Stars go out first, then the voice, and either only if it has changed. After a refused request
// the routine ends before `close_list`, so the list stays open with the player's edits and closing
// it again retries.
Task PhonographController::SelectVoiceCallBack(Callback<> close_list) {
  const TouchBlock block;
  const PlayerMainInfo& profile = DataManager::main_info();
  const PhonographId chosen = ChosenVoice();
  const auto [added, deleted] =
      Phonograph::CompareFavorites(DataManager::phonographVoiceInfo().Getdic(), voiceDic);
  if (!added.empty() || !deleted.empty()) {
    if (!co_await Posted(phonographFavorites(added, deleted))) co_return;
  }
  if (chosen != profile.phonograph_voice_id) {
    if (!co_await Posted(
            ProfileUpdateApi(profile.phonograph_background_id, profile.phonograph_card_row_id, chosen)))
      co_return;
  }
  close_list();
  PlayVoiceAndAnimation();
}

void PhonographController::OnselectCharaButton() {
  Instantiate<PhonographCharaSelectWin>(winParent)->Init({this, &PhonographController::SelectCharaCallBack});
}

void PhonographController::SelectCharaCallBack(bool changed, int row_id) {
  // The same card with its model just speaks again. Without a model it is built anew even when
  // unchanged, which gives a failed load another try. The voice goes back to none, since it
  // belonged to the former character, and LineOf then falls back to the card's usual line.
  if (!changed && live2DController->Live2D()) return PlayVoiceAndAnimation();
  selectCharaRowId = row_id;
  ChosenVoice() = PhonographId::none;
  CreateCharacter();
}

void PhonographController::OnSelectBackgroundButton() {
  Instantiate<BackSelectWindow>(winParent)->PhonographInit(
      selectBackgroundId, {this, [this](BackgroundId id) { selectBackgroundId = id; }},
      {this, &PhonographController::SetBackground});
}

void PhonographController::SetBackground(const std::string& name) {
  ResourceManager::Instance()->GetSprite(name, {this, [this](Sprite picture) {
                                                  if (picture) background->SetSprite(std::move(picture));
                                                }});
}

}  // namespace velumen
