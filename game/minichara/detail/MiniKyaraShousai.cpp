/*
 * Fills and runs the detail window of a mini character. Each way of opening it picks a `card_info`
 * and goes through SetCardInfo, which fills the pages and then opens the window, at once or when
 * the model is ready; Opened follows with the tutorial. Lock and heart are changed in the player's
 * data at the tap and sent at closing, while a new medal is sent as soon as it is chosen. The
 * second page, with the best three, is filled when it is first visited.
 */
#include "game/minichara/detail/MiniKyaraShousai.h"

#include "engine/device/DeviceTime.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/core/words/Texts.h"
#include "game/data/Names.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeSheets.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/cells/MiniStars.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/detail/MedalWindows.h"
#include "game/minichara/detail/MiniBest3View.h"
#include "game/minichara/detail/MiniSkillShousai.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniKyaraShousai> registered;

// These index both `tab_imgs` and `tab_content`, so their order must be that of the tabs and pages
// in the layout.
enum DetailTab { kStatusTab, kSkillTab, kProfileTab };

// Turns a request made through SharedWindows into the matching call below. The kinds exclude each
// other, so one window opens at most, and its reference is dropped here.
void OpenAsAsked(const SharedWindows::MiniRequest& asked) {
  using enum SharedWindows::MiniRequest::Kind;
  if (asked.kind == Album) DataManager::ShowMiniShousai(asked.id, asked.parent);
  if (asked.kind == Held)
    DataManager::ShowMiniShousai(asked.row_id, asked.updated, asked.parent, asked.closed);
  if (asked.kind == TrainingResult)
    DataManager::ShowMiniShousaiIkuResult(asked.row_id, asked.parent, asked.show_best_three);
  if (asked.kind == RovoraDungeon)
    DataManager::ShowMiniShousaiRovoraDangeon(asked.row_id, asked.updated, asked.parent, asked.closed);
}
const SharedWindows::Listener listener([](SharedWindows& all) {
  all.ShowMiniShousai.Add(&all, OpenAsAsked);
});

}  // namespace

Ref<MiniKyaraShousai> DataManager::ShowMiniShousai(int row_id, Callback<> updated, const Ref<Object>& parent,
                                                   Callback<> playNextTutorial) {
  const auto window = Instantiate<MiniKyaraShousai>(parent);
  window->Init(row_id, std::move(updated), std::move(playNextTutorial));
  return window;
}

void DataManager::ShowMiniShousai(MissionCharaId id, const Ref<Object>& parent) {
  Instantiate<MiniKyaraShousai>(parent)->InitZukanShousai(id);
}

Ref<MiniKyaraShousai> DataManager::ShowMiniShousaiIkuResult(int row_id, const Ref<Object>& parent,
                                                            Callback<> best3_callback) {
  const auto window = Instantiate<MiniKyaraShousai>(parent);
  window->InitIkuResult(row_id, std::move(best3_callback));
  return window;
}

Ref<MiniKyaraShousai> DataManager::ShowMiniShousaiRovoraDangeon(int row_id, Callback<> updated,
                                                                const Ref<Object>& parent,
                                                                Callback<> closed) {
  const auto window = Instantiate<MiniKyaraShousai>(parent);
  window->InitRovoraDungeon(row_id, std::move(updated), std::move(closed));
  return window;
}

// ---- Opening and closing ----

void MiniKyaraShousai::Init(int _row_id, Callback<> _callback, Callback<> _tutorialCallback) {
  callback = std::move(_callback);
  tutorialCallback = std::move(_tutorialCallback);
  card_info = DataManager::my_mini().GetCardInfo(_row_id);
  // InitRovoraDungeon hides these two again, so it has to call Init before it does its own hiding.
  self_kyara_obj->SetActive(true);
  motion_button->SetActive(Util::IsDebug());
  ShowFlags();
  SetCardInfo(/*with_model=*/true);
}

void MiniKyaraShousai::InitZukanShousai(MissionCharaId id) {
  // A stand-alone copy that belongs to no row of the player's; skills are shown at level 1.
  card_info = std::make_shared<MiniCopy>(
      MiniCopy{.card_id = id, .leader_skill_lv = 1, .normal_skill_lv = 1, .get_time = DeviceTime()});
  tab_imgs[kStatusTab]->Node().SetActive(false);
  tab_imgs[kSkillTab]->Node().SetSiblingIndex(-1);
  SetCardInfo(/*with_model=*/true);
  // SetCardInfo has just opened the status tab, which is hidden here, and has shown the bonus
  // mark. Both calls must therefore come after it.
  OpenTab(kProfileTab);
  tokkou->Hide();
}

void MiniKyaraShousai::InitIkuResult(int _row_id, Callback<> on_best3) {
  // Neither `callback` nor `tutorialCallback` is set in this mode, so InnerClose runs them empty.
  best3_callback = std::move(on_best3);
  card_info = DataManager::my_mini().GetCardInfo(_row_id);
  for (const Ref<Object>& left_out :
       {Ref<Object>(&background->Node()), Ref<Object>(stage), Ref<Object>(close_button)})
    left_out->SetActive(false);
  SetCardInfo(/*with_model=*/false);
}

void MiniKyaraShousai::InitRovoraDungeon(int _row_id, Callback<> _callback, Callback<> _tutorialCallback) {
  constexpr float kSheetWithoutTabs = 360;
  // The full set-up comes first, model and background included; what the tower has no use for is
  // then taken away.
  Init(_row_id, std::move(_callback), std::move(_tutorialCallback));
  for (const Ref<Object>& left_out :
       std::initializer_list<Ref<Object>>{tab_parent, self_kyara_obj, best3_button, record->position_parent,
                                          &kakusei_count->Node(), motion_button})
    left_out->SetActive(false);
  shosai_back->place.SetHeight(kSheetWithoutTabs);
  BackgroundColorImage->SetColor({23 / 255.0f, 24 / 255.0f, 60 / 255.0f, 150 / 255.0f});
}

void MiniKyaraShousai::SetOrderInLayer(Layer layer) { Node().Find<Canvas>()->SetLayer(layer); }

void MiniKyaraShousai::SetCardInfo(bool with_model) {
  // Kept for later: Opened and MedalChosen behave differently when the sheet stands alone.
  has_model = with_model;
  const MissionCharacterTable::Info& row = RowOf(*card_info);
  CardTitle->SetText(row.name);
  stars->Show(row.rarity);
  // Rarity n keeps the sprite that the layout came with.
  if (row.rarity > Rarity::n)
    rarity_window->SetSprite("awakening_window_" + ToLower(Util::GetRarityString(row.rarity)));
  record->Show(*card_info, Util::ConvertQxDateTimeShort(card_info->get_time), &Node());
  leader_skill->Init(*card_info, true);
  normal_skill->Init(*card_info, false);
  ShowProfile();
  kakusei_count->SetText(Localized("HOME_GAME_PARTY_MINI_CHARA_DETAIL_MINI_COUNT",
                                   DataManager::mini_zukan_info().GetKakuseiCount(card_info->card_id)));
  tokkou->ShowInList(*card_info);
  // A score of 0 means that there is no result to compare, so the button is both disabled and
  // drawn as off.
  best3_button->Find<CanvasGroup>()->SetInteractable(card_info->score > 0);
  if (card_info->score < 1) best3_button->Find<Image>()->SetSprite("button_small_off");
  OpenTab(kStatusTab);
  SetMedal();

  // Opening is the last step on either path, and Opened runs after it. Without a model nothing has
  // to be waited for.
  const Callback<> open(this, [this] { Open({this, &MiniKyaraShousai::Opened}); });
  if (!with_model) return open();
  // Hidden until the model's callback opens the window, so that the player doesn't see it half
  // filled. This must come before Show, or a callback that came at once would be undone by it.
  Node().SetActive(false);
  ShowBackground();
  mini->Show(card_info->card_id, card_info->set_medal_id, open);
}

void MiniKyaraShousai::ShowProfile() {
  const MissionCharacterTable::Info& row = RowOf(*card_info);
  // Asking for a character that no table knows would be a fatal error.
  if (row.id == MissionCharaId::none) return;
  const auto& chara = DataManager::chara_info_table().GetCharaInfo(row.chara_id);
  // The two heights are stored differently: `height2` is a number and has to be turned into text,
  // `heigth` is used as it is.
  tall_text->SetText(row.adult_flag ? std::to_string(chara.height2) : chara.heigth);
  birth_text->SetText(chara.birth_day);
  country_text->SetText(DataManager::GetCountryName(chara.kuni));
  weapon_text->SetText(chara.magic_material);
  profile_text->SetText(row.description);
}

void MiniKyaraShousai::ShowBackground() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  const Ref<Image> scenery = background->Node().Child("scenery")->Find<Image>();
  // The tower is tested first, so its hall wins even if a home scene exists. Outside both, the
  // picture is found by the name of the home background.
  if (SceneManager::Instance()->actualScene == "RovoraDungeon") return scenery->SetSprite("tower_hall");
  home ? scenery->SetSprite(home->HomeBGSprite()) : ShowPicture(scenery, HomeBackgroundName());
}

void MiniKyaraShousai::Opened() {
  record->StartToggle();
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  // Without a model this is the training result, whose close button is hidden; the last step below
  // would point at nothing.
  if (!tutorial || !has_model || !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) return;
  const auto line = [](int index) {
    return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_DETAIL_TUTORIAL_SERIFU_{0}", index);
  };
  // Three steps: the sheet is highlighted with the first line, the second changes just the words,
  // and the third allows a tap on the close button alone. That tap leads through Cancel to
  // InnerClose, where the tutorial goes on.
  tutorial->AddInfo({{.serifu = line(0),
                      .mini_pos = PlaceBeside(Node(), shosai_back, {-206, 260}),
                      .serifu_pos_ref = PosRef::up,
                      .highlight_images = {shosai_back},
                      .return_all_images = true},
                     {.serifu = line(1)},
                     {.arrow_pos = PlaceBeside(Node(), close_button, {0, 104}),
                      .arrow_pos_ref = PosRef::down,
                      .highlight_images = {close_button},
                      .return_all_images = true,
                      .restrict_tap_highlight = true}});
  tutorial->SkipToNextPass();
}

void MiniKyaraShousai::Cancel() {
  // With nothing changed the window closes at once. Otherwise InnerClose waits for the reply, so
  // that whoever is told by `callback` finds the changes already sent.
  if (DataManager::my_mini().changed_card_rowids.empty()) return InnerClose();
  Post(MissionPartyUpdateApi(), {this, &MiniKyaraShousai::InnerClose});
}

void MiniKyaraShousai::InnerClose() {
  // InnerClose is reached directly and from a reply, possibly after the window has gone. Without
  // this check the callbacks could run twice.
  if (IsDismissed()) return;
  // The tutorial is told first, then the opener, and the window goes last because both callbacks
  // are its members.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) tutorialCallback();
  callback();
  Dismiss();
}

// ---- The main page ----

void MiniKyaraShousai::OpenTab(int tab_num) { ChooseTab(tab_imgs, tab_content, tab_num); }

void MiniKyaraShousai::ClickLock() {
  // The heart is passed along unchanged, since the call sets both flags. ShowFlags then reads
  // `card_info` again, so it relies on the update having reached that object.
  DataManager::my_mini().UpdateFavoriteLock(card_info->row_id, card_info->favorite, !card_info->lock_);
  ShowFlags();
}

void MiniKyaraShousai::ClickFavorite() {
  DataManager::my_mini().UpdateFavoriteLock(card_info->row_id, !card_info->favorite, card_info->lock_);
  ShowFlags();
}

void MiniKyaraShousai::ShowFlags() {
  lock_img->SetTab(card_info->lock_);
  favorite_img->SetTab(card_info->favorite);
}

void MiniKyaraShousai::MiniSkillAnimation() {
  // The model may not be there yet, or at all; the sound is played regardless.
  if (mini->Kyara()) mini->Kyara()->PlayAnimation(Util::GetMiniRandomMotion());
  AudioManager::Instance()->PlaySe("sd_tap_se");
}

void MiniKyaraShousai::SelectMotion(int num) {
  using enum MiniKyaraAnimation;
  // The number that the button sends is an index here, 0 for attack up to 4 for lose. With a model
  // shown, anything else makes `at` throw.
  constexpr std::array kMotions = {attack, skill, damage, win, lose};
  if (mini->Kyara()) mini->Kyara()->PlayAnimation(kMotions.at(num));
}

// ---- The best three ----

void MiniKyaraShousai::ClickBest3() {
  ShowBest3(true);
  // The list is built once per window. Coming back finds its children and stops here, or the
  // records would be doubled.
  if (best3_content->ChildCount() > 0) return;
  ShowMiniPicture(kyara_icon, card_info->card_id);
  best3_title->SetText(CardTitle->Text());
  const auto best = DataManager::mini_zukan_info().Getinfo(card_info->card_id).best3_mini;
  for (int i = 0; i < std::ssize(best); ++i)
    Instantiate<MiniBest3View>(best3_content)->Init(best[i], i, card_info->card_id, &Node());
  // It stands below its records, while there is room.
  if (best.size() < 3) best3_figure->Show(card_info->card_id);
}

void MiniKyaraShousai::ShowBest3(bool shown) {
  bets3_win->SetActive(shown);
  this_win_group->SetActive(!shown);
  // Runs on opening and on leaving alike. InitIkuResult is what sets it; in the other modes it is
  // empty.
  best3_callback();
}

// ---- The medal ----

void MiniKyaraShousai::SetMedal() {
  // Without a medal the button is hidden, and the selection can't be reached from it.
  medalButton->SetActive(card_info->set_medal_id != MedalId::none);
  if (card_info->set_medal_id == MedalId::none) return;
  ShowMedalIcon(medal_picture, card_info->set_medal_id);
  exclamationIcon->SetActive(DataManager::miniOpenMedalInfo().ContainOpenMedal(card_info->row_id));
}

void MiniKyaraShousai::ShowMedalSelectWindow() {
  Instantiate<MedalSelectWindow>(&Node())->Init(card_info->acquired_medal_ids, card_info->set_medal_id,
                                                {this, &MiniKyaraShousai::MedalChosen});
  // Marks the new medals as seen and saves that. The exclamation mark itself stays until
  // MedalChosen calls SetMedal.
  DataManager::miniOpenMedalInfo().CheckMedalWindow(card_info->row_id);
  DataManager::miniOpenMedalInfo().SaveData();
}

void MiniKyaraShousai::ShowMedalDetailWindow() {
  Instantiate<MedalDetailWindow>(&Node())->Init(card_info->set_medal_id);
}

void MiniKyaraShousai::MedalChosen(MedalId id) {
  // Nothing is chosen yet at this point: this call refreshes the exclamation mark, which is due
  // even if the player leaves without a choice.
  SetMedal();
  // `none` means that the selection was left, and the medal already worn needs no request.
  if (id == MedalId::none || id == card_info->set_medal_id) return;
  Post(MissionCharacterSetMedal(card_info->row_id, id), {this, [this, id] {
                                                           // The medal is changed in the reply, not before, so
                                                           // the window shows the old one until then. The model
                                                           // is shown anew to wear it; the sheet alone has
                                                           // none.
                                                           card_info->set_medal_id = id;
                                                           SetMedal();
                                                           if (has_model) mini->Show(card_info->card_id, id);
                                                         }});
}

}  // namespace velumen
