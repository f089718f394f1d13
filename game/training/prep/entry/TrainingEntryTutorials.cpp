/*
 * Builds the guide's tours for the card window, the map and the party window, and shows the ribbon
 * that names the next thing to do. Each check first asks which tutorial is due. The forced one
 * hands its steps to Append(), so that one tour runs on across the windows; the individual one
 * mostly starts fresh tours with Begin() and chains them through their close and destroy
 * callbacks. On the party window CheckPartySelectTutorial() has to come first, because it stores
 * the window that the later methods use.
 */
#include "game/training/prep/entry/TrainingEntryTutorials.h"

#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/home/KobetsuTutorialNotice.h"
#include "game/resources/characters/MiniKyaraAnimation.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/training/prep/party/ScenarioCardSelectWindow.h"
#include "game/training/prep/spots/ResinSelectWindow.h"
#include "game/training/prep/spots/Spots.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/TutorialOverlay.h"

namespace velumen {
namespace {

using Tour = MiniTutorialController;
using Tutorials = TrainingEntryTutorials;

const Registered<Tutorials> registered;

constexpr MissionCharaId kEntryGuide{24};
constexpr Vec2 tutorialScreenInPos{-222, -438}, tutorialScreenOutPos{-500, -438};
constexpr Vec2 kLowRight{125, -393}, kLowLeft{-125, -393}, kMiddle{-138.8f, 0};
constexpr ResinId kFirstSpot{23}, kFirstSpotInTheWest{16};

// The two are learnt separately. While both are due the guide talks the player through each
// window; once only the run is still due, the ribbon and the highlights remain but the talk is
// left out.
bool IsSpotDue() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::IkuseiSpot); }
bool IsRunDue() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei); }

template <class... Values>
std::string GetSerifu(int line, const Values&... values) {
  return Localized(Format("HOME_GAME_IKUSEI_TUTORIAL_SERIFU_{0}", line), values...);
}

/// The step in which only these can be tapped; the arrow points at the first, from above (`down`) or below.
Tour::Info Pointing(TutorialOverlay::Controls controls, PosRef direction, Tour::Info step = {}) {
  constexpr float kArrowGap = 48;
  // The bounds are taken when the step is built, not when it is shown, so the list must not be
  // empty and the control must already be in its final place. For a control reaching from y 100 to
  // 180 the arrow sits at 228 with `down` and at 52 otherwise. The list may be moved from only
  // after this.
  const Rect bounds = ScreenBounds(*controls.front());
  step.arrow_pos = {bounds.Centre().x,
                    direction == PosRef::down ? bounds.max.y + kArrowGap : bounds.min.y - kArrowGap};
  step.arrow_pos_ref = direction;
  step.highlight_images = std::move(controls);
  step.return_all_images = step.restrict_tap_highlight = true;
  return step;
}

Callback<> Hiding(const Ref<Object>& backdrop) {
  return {backdrop, [backdrop] { backdrop->SetActive(false); }};
}

/// The step in which these stand before their backdrop.
Tour::Info Explaining(const Ref<Object>& backdrop, TutorialOverlay::Controls controls, Tour::Info step) {
  controls.insert(controls.begin(), backdrop);
  step.highlight_images = std::move(controls);
  // This callback and the close callback replace whatever the caller put into the step. What is to
  // follow the step therefore belongs in destroy_callback, which is left alone.
  step.click_callback = {backdrop, [backdrop] { backdrop->SetActive(true); }};
  step.close_callback = Hiding(backdrop);
  return step;
}

}  // namespace

void Tutorials::Begin(std::vector<Step> steps, bool with_guide) {
  DataManager::InitTutorialController(with_guide ? kEntryGuide : MissionCharaId::none, std::move(steps),
                                      Node().Parent());
}

// A tour that is already closing cannot be carried on, so it counts as none and a new one begins.
// Otherwise the skip after adding leaves the step at which the tour was waiting and lets the new
// steps start.
void Tutorials::Append(std::vector<Step> steps) {
  const Ref<Tour> tour = Tour::Instance();
  if (!tour || tour->GetStatus() == Tour::Status::Closing) return Begin(std::move(steps));
  tour->AddInfo(steps);
  tour->SkipToNextPass();
}

void Tutorials::ShowKobetsuTutorialNotice(std::string_view key) {
  if (!kobetsuTutorialNotice) kobetsuTutorialNotice = Instantiate<KobetsuTutorialNotice>(notices);
  kobetsuTutorialNotice->Init(Localized(key));
  kobetsuTutorialNotice->Show();
}

// Only the pointer is kept until the callback runs, so the key must live that long; the string
// literals passed here do.
Callback<> Tutorials::Noticing(const char* key) {
  return {this, [this, key] { ShowKobetsuTutorialNotice(key); }};
}

void Tutorials::HideNotice() {
  if (kobetsuTutorialNotice) kobetsuTutorialNotice->Hide();
}

// ---- The main card ----

void Tutorials::CheckScenarioCardSelectTutorial(const Ref<ScenarioCardSelectWindow>& view) {
  if (TutorialUtil::IsPreparingFirstRun()) return OpenScenarioCardTutorial(view);
  if (!IsTrainingTutorialDue()) return;
  // The later hints follow from which places are still empty, so the party starts out cleared.
  if (IsRunDue()) IkuData().ClearParty();
  const Callback<> notice = Noticing("HOME_GAME_IKUSEI_TUTORIAL_NOTICE_ON_STORY_CARD");
  // With the explanation already learnt the ribbon shows at once; otherwise it waits until the
  // guide's words are closed.
  if (!IsSpotDue()) return notice();
  if (const Ref<Tour> from_home = Tour::Instance()) from_home->SkipToNextPass();
  Append({{.serifu = GetSerifu(14), .mini_pos = kLowRight, .close_callback = notice}});
}

void Tutorials::OpenScenarioCardTutorial(const Ref<ScenarioCardSelectWindow>& view) {
  // Sets the spot for the map before the map exists. The western spot stands in when the first one
  // is not open yet, and OpenResinTutorial() makes the same choice from the country that is then
  // selected.
  DataManager::homeScreenDisplayInfo().SetScreenIkuseiScreen(
      KuniType::none, Spots::IsOpen(Spots::Of(kFirstSpot)) ? kFirstSpot : kFirstSpotInTheWest);
  Append({{.show_curtain = false,
           .mini_pos = tutorialScreenInPos,
           .return_all_images = true,
           .end_auto_next_pass = true},
          {.serifu = GetSerifu(0), .show_curtain = false},
          {.serifu = GetSerifu(1), .show_curtain = false},
          {.mini_pos = tutorialScreenOutPos,
           .highlight_images = {view->GetScrollArea()},
           .restrict_tap_highlight = true},
          {.end_auto_next_pass = true, .pass_start_callback = {this, [this, view] { ExplainForms(view); }}}});
}

void Tutorials::ExplainForms(const Ref<ScenarioCardSelectWindow>& view) {
  constexpr CharaId kGuideHerself{3};
  const CardId card = IkuData().GetMyCardInfo(IkuData().dummyScenarioCardRowId)->card_id;
  const CharaId chara = DataManager::character_card_table().GetInfo(card).chara_id;
  // Each of these steps starts the routine for one form. The routine itself skips to the next step
  // when it is done, so the step has no automatic end.
  const auto walk_in = [this](std::size_t form) {
    return Callback<>{this, [this, form] { Start(TutorialMiniCharacterFrameIn(form)); }};
  };
  Tour::Instance()->AddInfo(
      {{.serifu = chara == kGuideHerself
                      ? GetSerifu(2)
                      : GetSerifu(3, DataManager::chara_info_table().GetCharaInfo(chara).chara_name),
        .animation = MiniKyaraAnimation::win,
        .mini_pos = tutorialScreenInPos,
        .serifu_pos_ref = PosRef::down,
        .return_all_images = true},
       {.serifu = GetSerifu(4), .restrict_tap_highlight = true, .pass_start_callback = walk_in(0)},
       {.serifu = GetSerifu(5), .restrict_tap_highlight = true, .pass_start_callback = walk_in(1)},
       Pointing({view->GetOkButton()}, PosRef::down),
       {.return_all_images = true, .restrict_tap_highlight = true}});  // waits for the map
}

// Walks one mini character in, waits for a tap and sends it out again. The tour or the character
// can vanish during any wait, so both are tested again before they are used after one.
Routine Tutorials::TutorialMiniCharacterFrameIn(std::size_t form) {
  constexpr Vec2 kOutside{-560, 26};
  constexpr float kExit = 600, kWalkSpeed = 300, kRunSpeed = 640;
  co_await NextFrame();
  const Ref<Tour> tour = Tour::Instance();
  if (!tour) co_return;
  const std::vector<MissionCharaId> forms = IkuData().GetTutorialScenarioMissionCharacters();
  const Ref<Object> stage = tour->GetHighLightParentTransform();
  // A card with fewer forms than steps leaves this null. With one form, the step for index 1 shows
  // nobody and only waits a second and for the tap, so the tour still goes on.
  const Ref<QxMiniKyara> mini =
      form < forms.size()
          ? InstantiateMiniKyaraDirect(forms[form], stage, Service<Screen>().IsTall() ? 23 : 22, kOutside)
          : nullptr;
  if (mini) {
    mini->PlayAnimation(MiniKyaraAnimation::walk);
    co_await Seconds(0.15);
    // The time follows from the distance: 560 units at 300 a second take about 1.87 seconds.
    co_await MoveToX(&mini->Node(), 0, -kOutside.x / kWalkSpeed).With(Ease::Linear);
    if (mini) mini->StopAnimation(MiniKyaraAnimation::walk);
  }
  co_await Seconds(1);
  if (!tour) co_return;

  // A button made on the tour's stage takes the tap, and the routine sleeps until it is pressed.
  const Ref<QxButton> screen = moveScreen.Make<QxButton>(stage);
  co_await Called([screen](Callback<> tapped) { screen->OnClick.Add(std::move(tapped)); });
  screen->Node().Destroy();
  co_await NextFrame();
  if (mini) {
    mini->PlayAnimation(MiniKyaraAnimation::run);
    co_await MoveToX(&mini->Node(), kExit, (kExit - kOutside.x) / kRunSpeed).With(Ease::Linear);
    if (mini) mini->Node().Destroy();
  }
  if (tour) tour->SkipToNextPass();
}

// ---- The spot ----

void Tutorials::CheckResinSelectTutorial(const Ref<ResinSelectWindow>& view) {
  if (TutorialUtil::IsPreparingFirstRun()) return OpenResinTutorial(view);
  const Callback<> notice = Noticing("HOME_GAME_IKUSEI_TUTORIAL_NOTICE_ON_LOCATION");
  if (IsSpotDue()) return Begin({{.serifu = GetSerifu(15), .mini_pos = kLowRight, .close_callback = notice}});
  if (IsRunDue()) notice();
}

void Tutorials::OpenResinTutorial(const Ref<ResinSelectWindow>& view) {
  const bool is_west = view->selectedCountry == Spots::CountryTabType::West;
  const ResinId target = is_west ? kFirstSpotInTheWest : kFirstSpot;
  // The banner is brought into place before the steps are built, since Pointing() measures it
  // right then.
  view->FixResinBannerScroll(target);
  std::vector<Step> steps = {{.serifu = GetSerifu(6),
                              .show_curtain = false,
                              .serifu_pos_ref = PosRef::down,
                              .return_all_images = true},
                             {.serifu = GetSerifu(7), .show_curtain = false},
                             {.serifu = GetSerifu(is_west ? 8 : 9)}};
  // Pointing() reads the first control of its list, so a spot without widgets has to go without
  // this step.
  if (const auto widgets = view->GetSelectedResin(target); !widgets.empty())
    steps.push_back(Pointing(widgets, PosRef::up, {.mini_pos = tutorialScreenOutPos}));
  steps.push_back(Pointing({view->GetOkButton()}, PosRef::down, {.mini_pos = tutorialScreenOutPos}));
  Append(std::move(steps));
}

// ---- The party ----

void Tutorials::PrepareParty() {
  if (TutorialUtil::IsPreparingFirstRun()) IkuData().TutorialAutoHensei();
}

void Tutorials::CheckPartySelectTutorial(const Ref<IkuseiPartyEditWindowOnIkuseiScreen>& view) {
  // Kept for the hints that come after this call; CheckKobetsuTutorialPhase() does nothing while
  // it is empty.
  party = view;
  if (TutorialUtil::IsPreparingFirstRun()) {
    return Append(
        {{.serifu = GetSerifu(10), .mini_pos = tutorialScreenInPos, .return_all_images = true},
         {.serifu = GetSerifu(11)},
         {.serifu = GetSerifu(12)},
         Pointing(
             {party->GetTrainingStartButton()}, PosRef::down,
             {.serifu = GetSerifu(13), .animation = MiniKyaraAnimation::win, .serifu_pos_ref = PosRef::up})});
  }
  // The ribbon still has the map's text, which no longer applies here.
  HideNotice();
  if (IsSpotDue()) {
    Begin({{.serifu = GetSerifu(16), .mini_pos = kLowRight, .serifu_pos_ref = PosRef::up},
           Explaining(party->highlightPartnerBack, party->PartnerPlaces(),
                      {.serifu = GetSerifu(17), .destroy_callback = {this, &Tutorials::BeginPartners}})});
  } else if (IsRunDue()) {
    BeginPartners();
  }
}

void Tutorials::BeginPartners() {
  SetHighLightPartners();
  ShowKobetsuTutorialNotice("HOME_GAME_IKUSEI_TUTORIAL_NOTICE_ON_PARTY");
}

void Tutorials::SetHighLightPartners() {
  TutorialOverlay::Controls controls = party->PartnerPlaces();
  for (const Ref<Object>& button : party->FillingButtons()) controls.push_back(button);
  Begin({{.show_curtain = false, .highlight_images = controls, .restrict_tap_highlight = true}}, false);
}

// Picks the next hint from the state of the party each time. While partner places are open they
// are lit again. Once they are filled but the party cannot start yet, the friend's place is next.
// When it can start, the talk about bonuses follows, or just the hint at the start button if the
// explanation has been learnt.
void Tutorials::CheckKobetsuTutorialPhase() {
  if (!IsRunDue() || !party) return;
  if (!IkuData().FullCardPartyEdit()) return SetHighLightPartners();
  // With nobody to lend a card, the place may stay empty.
  if (!IkuData().CannotStartParty())
    return IsSpotDue() ? OpenPartnerBonusKobetsuTutorial() : ShowKobetsuTutorialNoticeOnIkuseiStart();
  HideNotice();
  IsSpotDue() ? OpenExplanationPartnerKobetsuTutorial() : SetHighLightFriendCard();
}

// First link of a chain: these words lead to the help window, its end to
// OpenFriendKobetsuTutorial(), and that to the bare arrow at the friend's place.
void Tutorials::OpenExplanationPartnerKobetsuTutorial() {
  Begin({{.serifu = GetSerifu(18), .mini_pos = kLowLeft, .serifu_pos_ref = PosRef::up},
         Explaining(party->highlightPartnerBack, party->PartnerPlaces(), {.serifu = GetSerifu(19)}),
         {.serifu = GetSerifu(20),
          .return_all_images = true,
          .pass_start_callback = Hiding(party->highlightPartnerBack),
          .destroy_callback = {this, [this] {
                                 Util::OpenHelpWindow(Util::HelpType::IkuseiFriend,
                                                      {this, &Tutorials::OpenFriendKobetsuTutorial}, false);
                               }}}});
}

void Tutorials::OpenFriendKobetsuTutorial() {
  Begin({{.serifu = GetSerifu(21),
          .mini_pos = kMiddle,
          .serifu_pos_ref = PosRef::up,
          .highlight_images = {party->FriendPlace()}},
         {.serifu = GetSerifu(22),
          .close_callback = {this, [this] { AfterFrames(1, {this, &Tutorials::SetHighLightFriendCard}); }}}});
}

void Tutorials::SetHighLightFriendCard() { Begin({Pointing({party->FriendPlace()}, PosRef::up)}, false); }

// Second chain, for a party that can start: the bonuses, then a help window, then the items, and
// at last the hint at the start button.
void Tutorials::OpenPartnerBonusKobetsuTutorial() {
  Begin({{.serifu = GetSerifu(23), .mini_pos = {-204, -240}, .serifu_pos_ref = PosRef::up},
         {.serifu = GetSerifu(24)},
         Explaining(party->highlightParamBack, {party->paramsParent, party->paramCaptions},
                    {.serifu = GetSerifu(25),
                     .destroy_callback = {this, [this] {
                                            Util::OpenHelpWindow(Util::HelpType::IkuseiPartBonus,
                                                                 {this, &Tutorials::OpenItemKobetsuTutorial},
                                                                 false);
                                          }}})});
}

void Tutorials::OpenItemKobetsuTutorial() {
  Begin({Explaining(party->highlightItemBack, {party->ItemSlots()},
                    {.serifu = GetSerifu(26), .mini_pos = kMiddle, .serifu_pos_ref = PosRef::up}),
         {.serifu = GetSerifu(27),
          .animation = MiniKyaraAnimation::win,
          .return_all_images = true,
          .pass_start_callback = Hiding(party->highlightItemBack),
          .destroy_callback = {this, &Tutorials::ShowKobetsuTutorialNoticeOnIkuseiStart}}});
}

// Both chains of hints for a party that can start end here, with or without the talk before it.
void Tutorials::ShowKobetsuTutorialNoticeOnIkuseiStart() {
  ShowKobetsuTutorialNotice("HOME_GAME_IKUSEI_TUTORIAL_NOTICE_ON_START");
  Begin({Pointing({party->GetTrainingStartButton()}, PosRef::down, {.show_curtain = false})}, false);
}

}  // namespace velumen
