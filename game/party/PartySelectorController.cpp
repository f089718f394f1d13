/*
 * Runs the hub of the party screen, which turns between a card view and a mini character view and
 * opens windows for party, list, farewell and growth. Init loads the pictures, and only when they
 * have arrived does it show the hub, open the view recorded in the home screen's record and start
 * a due tutorial. Each of the four buttons looks at actual_view, hides the hub, prepares the
 * working copy of that kind and makes a window under intantiate_parent. The windows get ShowUi as
 * their callback, which brings the hub back. Close and ResetScreen remove windows that are still
 * open.
 */
#include "game/party/PartySelectorController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/farewell/PartnerWakareWindow.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/growth/SelectGrowTargetCardWindow.h"
#include "game/cards/list/PartnerIchiranWindow.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/data/DataManager.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeScreens.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/farewell/MiniCharaLeaveView.h"
#include "game/minichara/growth/MiniCharaGrowthView.h"
#include "game/minichara/list/MiniCharaTab.h"
#include "game/minichara/party/MiniCharaPartyEditView.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"
#include "game/ui/gestures/SwipeArea.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

using Hub = PartySelectorController;
using TutorialUtil::NeedKobetsuTutorial;

const Registered<Hub> registered;

constexpr float kViewFade = 0.15f;
constexpr Color kNotYet{0.5f, 0.5f, 0.5f, 1}, kUntinted{1, 1, 1, 1};

// Asked for at each use and never stored, so the minis open as soon as the PreMission tutorial has
// ended.
bool AreMinisLocked() { return NeedKobetsuTutorial(KobetsuType::PreMission); }
bool IsLedToGrowth() { return TutorialUtil::status().DoingCardSeichouKobetsuTutorial; }

void FadeGroup(const Ref<CanvasGroup>& group, bool in) {
  // An earlier fade must be killed first: the end of an unfinished fade-out would switch off a
  // group that has just been shown again.
  KillTweens(group);
  // Touch follows at once and not at the end of the fade, so a group that is fading out can no
  // longer be pressed.
  group->SetInteractable(in);
  if (in) group->Node().SetActive(true);
  FadeTo(group, in ? 1 : 0, kViewFade).Then({group, [group, in] { group->Node().SetActive(in); }});
}

// Both ends are included: 0 to 4 gives five texts, and 5 to 8 gives four.
std::vector<std::string> HubHints(int first, int last) {
  std::vector<std::string> texts;
  for (int i = first; i <= last; ++i)
    texts.push_back(LocalizedGroup("HOME_GAME_PARTY_PARTNER_PARTY_SELECTOR_TUTORIAL_TEXT_{0}", i));
  return texts;
}

}  // namespace

void Hub::Build() {
  // The direction is ignored, since with two views either way leads to the other one. While the
  // minis are locked a swipe does nothing, whereas the tab explains the lock with a window.
  stage->OnSwipe.Add(this, [this](int) {
    if (!AreMinisLocked()) ClickArrow();
  });
  // Each arrow sways by 1/23 of its own distance from the anchor, so the sign takes care of the
  // side: one at 230 moves by 10 and one at -230 by -10, both outwards.
  for (const Ref<Object>& each : arrows)
    MoveToX(each, each->place.Anchored().x / 23, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
}

void Hub::Init(Callback<> end_load_callback) {
  kyara_illust_name = Util::Named(Util::card_illust, DataManager::my_card().GetFavoriteCard());
  mini_kyara_id = DataManager::my_mini().GetFavoriteCard();
  const std::string room = Util::Named(
      Util::chara_scenario_bg, DataManager::mission_character_table().GetInfo(mini_kyara_id).chara_id);
  // The locked tab is only greyed and can still be tapped, which is how the player gets to read
  // the reason.
  tabs[ToInt(View::MissionKyara)]->Node().Find<Image>()->SetColor(AreMinisLocked() ? kNotYet : kUntinted);
  for (const Ref<Object>& each : arrows) each->SetActive(!AreMinisLocked());

  ResourceManager::Instance()->LoadSpritesbyList(
      {kyara_illust_name, room}, {this, [this, room, end_load_callback] {
                                    ShowPicture(card_illust_img, kyara_illust_name);
                                    ShowPicture(kakusei_kyara_bg, room);
                                    end_load_callback();  // switches the screen on, which its windows need
                                    ShowUi();
                                    // Goes before Loaded, which looks at the view chosen here. It
                                    // also has to see the card tutorial as still pending, and
                                    // Loaded ends that.
                                    OpenStartView();
                                    Loaded();
                                  }});
}

// Starts at most one tutorial, and only over the card view. The guided growth comes first and
// returns, which leaves the hub's own explanation pending for a later visit.
void Hub::Loaded() {
  if (actual_view != View::Partner) return;
  if (NeedKobetsuTutorial(KobetsuType::CardSeichou) && IsLedToGrowth()) {
    // Stays empty when there is no home scene, and the growth tutorial then starts without a way
    // home.
    Ref<Object> way_home;
    if (const Ref<HomeSceneController> home = HomeSceneController::Instance()) {
      if (home->DupPartyButton) home->DupPartyButton->Destroy();
      way_home = &home->bars->Button(BarButton::Home)->Node();
    }
    return CardTutorialController::TutorialStart(intantiate_parent, growButton, way_home);
  }
  if (!NeedKobetsuTutorial(KobetsuType::PartySelectorCard)) return;
  // Ended before the explanation opens, so it isn't shown again even if the player leaves halfway.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::PartySelectorCard);
  OpenIkuseiPartyTutorial();
}

void Hub::OpenStartView() {
  using enum PartyShowStatus;
  const PartyShowStatus wanted = DataManager::homeScreenDisplayInfo().party_show_status;
  const bool explains_cards = NeedKobetsuTutorial(KobetsuType::PartySelectorCard);
  const bool wants_minis = wanted == MiniChara || wanted == MiniCharaWakare || wanted == MiniCharaSeichou;
  // The cards are opened in any case, so there is a valid view to stay in when the minis can't be
  // shown.
  OpenCardView();
  // A link to the minis is followed only if neither view still has to be explained, so that no
  // window opens over a tutorial.
  if (wants_minis && !explains_cards && !NeedKobetsuTutorial(KobetsuType::PartySelectorMini))
    OpenKakuseiKyaraView();
  // Tests the view that was really reached, not the wish. If the minis are locked the view is
  // still Partner, so a wish for MiniCharaSeichou opens no window at all.
  if (actual_view == View::MissionKyara && wanted == MiniCharaWakare) WakareButton();
  if (actual_view == View::MissionKyara ? wanted == MiniCharaSeichou : wanted == CardGrow && !explains_cards)
    KyoukaButton();
  // Must come last, because WakareButton takes the selected row from this record. After the reset,
  // the next visit doesn't repeat the link.
  DataManager::homeScreenDisplayInfo().ResetInfo();
}

void Hub::Close() {
  CloseWindows();
  // Removing the stands also removes the place where a model still loading would have been put.
  for (const Ref<Object>& child : mini_stand->Children()) child->Destroy();
  // Lets the next visit load its mini, which may be a different favourite by then.
  is_mini_asked_for = false;
  ResourceManager::Instance()->UnloadResource(kyara_illust_name);
  DataManager::homeScreenDisplayInfo().ResetInfo();
  actual_view = View::Partner;
}

void Hub::ResetScreen() {
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  CloseWindows();
  // The windows were destroyed and didn't run their callback, so the hub has to be brought back
  // here.
  ShowUi();
  // Keeps the recorded view and drops only the selected row.
  record.SetPartyScreen(record.party_show_status, -1);
}

void Hub::CloseWindows() {
  // The editor of the mini characters tells the server what was changed as it closes.
  if (const auto editor = intantiate_parent->FindBelow<MiniCharaPartyEditView>()) editor->Close();
  for (const Ref<Object>& child : intantiate_parent->Children()) child->Destroy();
  // The working copy of the minis may not have been made yet on this visit, hence the test before
  // its mode is reset.
  if (PartyScreenManager::Instance()->miniCharaData) MiniCharaData().SetViewMode(MissionViewMode::none);
}

// ---- The two views ----

void Hub::OpenView(View view) {
  // Set first, because TintGrowButton at the end reads it.
  actual_view = view;
  // The enum's value is the index of the tab, so the order of View and of the tabs must agree.
  ChooseTab(tabs, ToInt(view));
  FadeGroup(card_group, view == View::Partner);
  FadeGroup(kakusei_group, view == View::MissionKyara);
  TintGrowButton();
}

void Hub::OpenKakuseiKyaraView() {
  // Returns before OpenView, so actual_view is unchanged and callers can tell from it that the
  // turn was refused.
  if (AreMinisLocked()) return ReleaseConditionWin::OpenMiniConfirmWin();
  OpenView(View::MissionKyara);
  ShowMiniChara();
  // The second test keeps a new explanation from being laid over one that is already on the
  // screen.
  if (NeedKobetsuTutorial(KobetsuType::PartySelectorMini) && !TextTutorialController::Instance())
    OpenKakuseiPartyTutorial();
}

void Hub::ShowMiniChara() {
  constexpr float mini_chara_size = 21;
  // The order matters: without a favourite mini the exchange isn't reached and the flag stays
  // false. Otherwise the first call sets it and later calls return, so turning back and forth
  // loads the model once.
  if (mini_kyara_id == MissionCharaId::none || std::exchange(is_mini_asked_for, true)) return;
  // On a stand of its own, so that one that arrives after the screen was left has nowhere to go.
  LoadMiniKyara(MiniKyaraFile(mini_kyara_id), mini_stand->AddChild("stand"), mini_chara_size, {},
                {this, [this](Ref<QxMiniKyara> made) {
                   if (made) mini_chara = made;
                 }});
}

void Hub::TintGrowButton() {
  // While the CardSeichou tutorial is pending, growth is open only to a player being led there.
  // After that the Ikusei tutorial decides.
  const bool is_shut = NeedKobetsuTutorial(KobetsuType::CardSeichou)
                           ? !IsLedToGrowth()
                           : NeedKobetsuTutorial(KobetsuType::Ikusei);
  // The two views share this button, so it has to be whitened again for the minis. Only the colour
  // changes here.
  growButton->Find<Image>()->SetColor(actual_view == View::Partner && is_shut ? kNotYet : kUntinted);
}

void Hub::MiniKyaraSkillAnimation() {
  // The model arrives some time after the view opens, and a tap before that is ignored.
  if (!mini_chara) return;
  AudioManager::Instance()->PlaySe("sd_tap_se");
  mini_chara->PlayAnimation(Util::GetMiniRandomMotion());
}

void Hub::HelpButton() {
  Util::OpenHelpWindow(actual_view == View::Partner ? Util::HelpType::PartyCard : Util::HelpType::PartyMini);
}

// ---- The four buttons ----

void Hub::ShowUi() {
  FadeGroup(this_group, true);
  // The stand is switched directly, as fading the group isn't relied on to hide the model.
  mini_stand->SetActive(true);
}

void Hub::UnShowUi() {
  FadeGroup(this_group, false);
  mini_stand->SetActive(false);
}

// Has to run before the Init call of the chosen window, since that call works on the data prepared
// here.
void Hub::MakeWay() {
  UnShowUi();
  const auto manager = PartyScreenManager::Instance();
  actual_view == View::Partner ? manager->InitPartyIkuseiScreenData() : manager->InitPartyKakuseiScreenData();
}

void Hub::HenseiButton() {
  if (actual_view == View::MissionKyara) {
    MakeWay();
    MiniCharaData().InitPartyEdit();
    return Instantiate<MiniCharaPartyEditView>(intantiate_parent)->Init({this, &Hub::ShowUi});
  }
  // The card party doesn't go through MakeWay, because a request may come first and the hub stays
  // visible until OpenCardParty hides it.
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitPartyEditView();
  if (IkuData().scenarioCardRowId != Util::party_null_card) return OpenCardParty();
  // A party without a scenario card gets one before the editor opens. If no card can be found, the
  // party is left as it is.
  const int first = IkuData().GetFillEmptyScenarioCardRowId();
  if (first != Util::party_null_card) IkuData().SetScenarioCard(first, false);
  // If the call returns true, the editor opens from its callback. If it returns false, it is
  // opened here, so it opens on either path.
  if (!IkuData().CallPartyUpdateApi({this, &Hub::OpenCardParty})) OpenCardParty();
}

void Hub::OpenCardParty() {
  UnShowUi();
  Instantiate<IkuseiPartyEditWindowOnPartyScreen>(intantiate_parent)->Init({this, &Hub::ShowUi});
}

void Hub::AllViewButton() {
  // Generic because the two list windows have different types and share only the same Init and
  // Open steps.
  const auto open = [this](const auto& window) {
    window->Init({this, &Hub::ShowUi});
    window->Open();
  };
  MakeWay();
  if (actual_view == View::Partner) {
    IkuData().InitPartyIchiran();
    open(Instantiate<PartnerIchiranWindow>(intantiate_parent));
  } else {
    MiniCharaData().InitMiniCharaList();
    open(Instantiate<MiniCharaListView>(intantiate_parent));
  }
}

void Hub::WakareButton() {
  MakeWay();
  if (actual_view == View::Partner) {
    IkuData().InitPartyWakare();
    const auto window = Instantiate<PartnerWakareWindow>(intantiate_parent);
    window->Init({this, &Hub::ShowUi});
    window->Open();
  } else {
    MiniCharaData().InitLeave();
    const auto view = Instantiate<MiniCharaLeaveView>(intantiate_parent);
    // The row comes from the record, so a link can open the farewell with a mini already selected.
    view->Init(DataManager::homeScreenDisplayInfo().party_select_row_id, {this, &Hub::ShowUi});
    view->Open();
  }
}

void Hub::KyoukaButton() {
  // Refuses before MakeWay, so the hub stays visible behind the notice.
  if (actual_view == View::Partner && NeedKobetsuTutorial(KobetsuType::Ikusei) && !IsLedToGrowth()) {
    return ErrorManager::Instance()->InstanceWindow(
        QuietNotice(Localized("HOME_GAME_PARTY_PARTNER_PARTY_SELECTOR_GROW_RELEASE_TITLE"),
                    Localized("HOME_GAME_PARTY_PARTNER_PARTY_SELECTOR_GROW_RELEASE_MESSAGE")));
  }
  MakeWay();
  if (actual_view == View::Partner) {
    IkuData().InitPartyGrowView();
    const auto window = Instantiate<SelectGrowTargetCardWindow>(intantiate_parent);
    window->Init({this, &Hub::ShowUi}, intantiate_parent);
    window->Open();
  } else {
    MiniCharaData().InitGrowth();
    const auto view = Instantiate<MiniCharaGrowthView>(intantiate_parent);
    view->Init({this, &Hub::ShowUi});
    view->Open();
  }
}

// ---- At the first visit ----

void Hub::OpenIkuseiPartyTutorial() {
  // The lists belong together by index: five texts, five places for them, five pointers and five
  // angles. A further hint needs an entry in each.
  DataManager::InitTutorialController(
      {{.text = HubHints(0, 4),
        .text_pos = {{24.2f, 364}, {-245, -194}, {-17, -84}, {236, -191}, {247, -530}},
        .point_pos = {{-100, 316}, {-244, -238}, {-24, -126}, {193, -238}, {287, -487}},
        .point_rotation = {22.5f, 90, 90, 90, 90},
        .highlight_images = {growButton, henseiButton, allViewButton, wakareButton,
                             tabs[0]->Node().Parent()}}},
      intantiate_parent);
}

void Hub::OpenKakuseiPartyTutorial() {
  // Continues the numbering of the card hints, so a text added to either set shifts the keys.
  // Unlike the card tutorial, which is marked as done before it opens, this one is ended by its
  // click callback.
  DataManager::InitTutorialController(
      {{.text = HubHints(5, 8),
        .text_pos = {{-245, -175}, {-17, -66}, {236, -191}, {229, -530}},
        .point_pos = {{-244, -238}, {-24, -126}, {193, -238}, {287, -487}},
        .point_rotation = {90, 90, 90, 90},
        .highlight_images = {growButton, henseiButton, allViewButton, wakareButton},
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::PartySelectorMini); }}}},
      intantiate_parent);
}

}  // namespace velumen
