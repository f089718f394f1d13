/*
 * Runs the screen where a pot's materials are chosen and the synthesis is started. The places
 * themselves hold the choice: taps on the list, on a place, on reset or on auto select change
 * their icons, and RefreshItemList then derives the remaining counts, tab badges and start mask
 * from them. Build must have noted the resting positions before Init opens the screen. The screen
 * is left through GoBack or, once the server has accepted the start, through StartSynthesis, and
 * both use ResetScreen to make it ready for the next Init.
 */
#include "game/house/synthesis/ItemSynthesisSelectController.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/house/synthesis/SynthesisItem.h"
#include "game/house/synthesis/TimeShorteningWindows.h"
#include "game/house/workshop/IndoorTrainingPlaceController.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/house/workshop/WorkshopTabs.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<ItemSynthesisSelectController> registered;

constexpr float kSelectFade = IndoorTrainingPlaceController::kFadeTime;
constexpr float kFlightTime = 17 / 30.f;

Ref<IndoorTrainingPlaceController> PlaceOfSelect() { return IndoorTrainingPlaceController::Instance(); }

std::string SelectSerifu(int line) {
  return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_TUTORIAL_SERIFU_{0}", line);
}

/// On the Catmull-Rom curve through the three points, so far along.
Vec2 OnFlight(Vec2 from, Vec2 via, Vec2 to, float way) {
  // The outer two points mirror the neighbouring one through each end, so that both legs have the
  // four points the spline needs.
  const Vec2 points[] = {from * 2 - via, from, via, to, to * 2 - via};
  const float first_leg = std::hypot(via.x - from.x, via.y - from.y);
  // The switch between legs falls at the first leg's share of the straight distance, which keeps
  // the speed about even. With legs of 100 and 300 the split is 0.25, so a way of 0.5 lies on the
  // second leg at t = 0.25 / 0.75, a third along.
  const float split = first_leg / (first_leg + std::hypot(to.x - via.x, to.y - via.y));
  const Vec2* p = way < split ? points : points + 1;
  const float t = way < split ? way / split : (way - split) / (1 - split);
  return (p[1] * 2 + (p[2] - p[0]) * t + (p[0] * 2 - p[1] * 5 + p[2] * 4 - p[3]) * (t * t) +
          (p[1] * 3 - p[0] - p[2] * 3 + p[3]) * (t * t * t)) *
         0.5f;
}

}  // namespace

void ItemSynthesisSelectController::Build() {
  // The resting positions are read before any flight has moved the materials. Select and
  // ResetScreen index them by place, so they must stay in the order of setItems.
  for (const auto& material : setItems) material_places.push_back(material->Node().place.Anchored());
}

void ItemSynthesisSelectController::Init(int slot_id, Callback<int> started, Callback<> closed) {
  saveSlotId = slot_id;
  saveSynthesisCallback = std::move(started);
  saveCloseCallback = std::move(closed);
  Node().SetActive(true);
  // The first place is selected on each opening, as ResetScreen leaves the index where it was.
  Select(0);
  selectFrame->SetActive(true);
  enText->SetText(Util::Get3DigitSring(DataManager::my_item().GetitemCount(Util::en)));
  useEnText->SetText(Util::Get3DigitSring(DataManager::global_info().Item_Synthesis_En_Count));
  // A time item chosen on an earlier visit is dropped here, since ResetScreen does not clear it.
  SwitchTimeShorteringButton(ItemID::none);
  // This draws the list only because ResetScreen put saveTabId back to -1; with the tab still
  // stored, OnTabButton would return at once.
  OnTabButton(kTrainingTab);
  Start(Open());
}

Routine ItemSynthesisSelectController::Open() {
  const TouchBlock block;
  co_await FadeTo(Node().Find<CanvasGroup>(), 1, kSelectFade);
  // The back button is taken over only after the fade, so GoBack cannot begin while the screen is
  // still appearing.
  PlaceOfSelect()->SetBackButtonAction({this, [this] { Start(GoBack()); }});
  if (IndoorTrainingPlaceController::NeedsTutorial()) OpenTutorial1();
}

Routine ItemSynthesisSelectController::GoBack() {
  const TouchBlock block;
  co_await FadeTo(Node().Find<CanvasGroup>(), 0, kSelectFade);
  ResetScreen();
  // The started callback is not called on this way out, because nothing was sent to the server.
  saveCloseCallback();
}

void ItemSynthesisSelectController::ResetScreen() {
  // The running sequence has to end first, or it would go on moving and scaling the places and the
  // pot that are restored below.
  presentation.Kill();
  saveTabId = -1;
  for (const Ref<Object>& effect : particleParent->Children()) effect->Destroy();
  pot->place.SetScale(1);
  for (std::size_t i = 0; i < setItems.size(); ++i) {
    setItems[i]->SetIcon(ItemID::none);
    // A finished flight leaves each material inactive, at the pot's mouth and at scale 0, so all
    // three have to be undone.
    setItems[i]->Node().SetActive(true);
    setItems[i]->Node().place.SetAnchored(material_places[i]);
    setItems[i]->Node().place.SetScale(1);
  }
  Node().Find<CanvasGroup>()->SetAlpha(0);
  Node().SetActive(false);
}

// ---- Choosing ----

std::vector<ItemID> ItemSynthesisSelectController::Materials() const {
  // Places are read in order and empty ones skipped, so the result may be shorter than setItems,
  // and an item put in twice appears twice.
  std::vector<ItemID> ids;
  for (const auto& material : setItems) {
    if (material->Item() != ItemID::none) ids.push_back(material->Item());
  }
  return ids;
}

int ItemSynthesisSelectController::GetShowItemCount(ItemID item) const {
  // Chosen materials are still owned until the start is posted, so they are subtracted here: 5
  // owned with 2 in the places shows 3.
  return DataManager::my_item().GetitemCount(item) - static_cast<int>(std::ranges::count(Materials(), item));
}

bool ItemSynthesisSelectController::CanStart() const {
  // Every place must be filled, and an amount of en exactly equal to the cost is enough.
  return Materials().size() == setItems.size() &&
         DataManager::my_item().GetitemCount(Util::en) >= DataManager::global_info().Item_Synthesis_En_Count;
}

void ItemSynthesisSelectController::OnTabButton(int tab) {
  // The new tab is stored even as the old one is compared, and a tap on the open tab changes
  // nothing.
  if (std::exchange(saveTabId, tab) == tab) return;
  tabs->Select(tab);
  // The counts are worked out inside the drawing function and not captured, so a redraw shows what
  // is left after the latest choice.
  const auto draw = [this](PresentItem& cell, const ItemID& item) {
    ShowItemIn(cell, item, GetShowItemCount(item));
    cell.Node().Child("noneLeft")->SetActive(GetShowItemCount(item) == 0);
    OfferItemDetails(cell, item);
  };
  list->Show<PresentItem>(SynthesisMaterials(tab), draw, {this, &ItemSynthesisSelectController::OnListItem});
  RefreshItemList();
}

// Must follow every change to the places, as the counts, the badges and the mask do not watch
// them. Each badge is the number of chosen materials that belong to that tab, whichever tab is
// open.
void ItemSynthesisSelectController::RefreshItemList() {
  list->Redraw();
  for (const int tab : {kTrainingTab, kMissionTab})
    tabs->SetBadge(tab, static_cast<int>(std::ranges::count(Materials(), tab, WorkshopTabOf)));
  synthesisButtonMask->SetActive(!CanStart());
}

void ItemSynthesisSelectController::Select(int index) {
  // The index and the frame move together, so the frame shows which place the next list tap will
  // fill.
  saveIndex = index;
  selectFrame->place.SetAnchored(material_places[index]);
}

void ItemSynthesisSelectController::OnListItem(const ItemID& item) {
  // The last one owned may already lie in a place, in which case the tap is ignored.
  if (GetShowItemCount(item) <= 0) return;
  // A material already in the selected place is replaced, and counts as available again because
  // the counts come from the places.
  setItems[saveIndex]->SetIcon(item);
  const auto empty =
      std::ranges::find(setItems, ItemID::none, [](const auto& material) { return material->Item(); });
  // Selection jumps to the first empty place, even one before the current: with places 0 and 2
  // filled it goes to 1. When all are full it stays, and the next tap replaces that material.
  if (empty != setItems.end()) Select(static_cast<int>(empty - setItems.begin()));
  RefreshItemList();
}

void ItemSynthesisSelectController::OnSetItem(int index) {
  // The first tap on another place only selects it; a tap on the selected one empties it.
  if (index != saveIndex) return Select(index);
  setItems[index]->SetIcon(ItemID::none);
  RefreshItemList();
}

// Replaces the whole choice: places beyond the end of the list are emptied, so an empty list
// clears them all. The selected index is not moved.
void ItemSynthesisSelectController::Fill(const std::vector<ItemID>& materials) {
  for (std::size_t i = 0; i < setItems.size(); ++i)
    setItems[i]->SetIcon(i < materials.size() ? materials[i] : ItemID::none);
  RefreshItemList();
}

void ItemSynthesisSelectController::OnAutoSelectButton() {
  const std::vector<ItemID> kinds = SynthesisMaterials(saveTabId);
  // Only kinds from the open tab are drawn, and they replace materials chosen from the other tab
  // too. With no kinds the present choice is kept.
  if (!kinds.empty()) Fill(PickMaterials(kinds, setItems.size(), Service<Dice>()));
}

void ItemSynthesisSelectController::OnTimeShorteringButton() {
  // The button works as a switch: with an item chosen, a tap takes it back without a window.
  if (useTimeShortItem != ItemID::none) return SwitchTimeShorteringButton(ItemID::none);
  if (PlaceOfSelect()->IsNotTimeShorteringItem()) return;
  Instantiate<TimeShorteningConfirmWindow>(PlaceOfSelect()->windows)
      ->Init(TimeSpan::FromMinutes(DataManager::global_info().Item_Synthesis_Time),
             {this, &ItemSynthesisSelectController::SwitchTimeShorteringButton});
}

void ItemSynthesisSelectController::SwitchTimeShorteringButton(ItemID item) {
  useTimeShortItem = item;
  const bool is_chosen = item != ItemID::none;
  timeShortButton->FindBelow<Label>()->SetText(
      Localized(is_chosen ? "WORKSHOP_HURRY_OFF" : "WORKSHOP_HURRY"));
  timeShortNote->SetActive(is_chosen);
  // Without an item the count and picture keep their old values; they are set afresh at the next
  // choice.
  if (!is_chosen) return;
  const int count = Spendable(item);
  // The item is only reserved here and goes out with the start request, so the label previews the
  // change, for example 3 → 2.
  timeShortCount->SetText(Format("{0} → {1}", count, count - 1));
  ShowPicture(timeShortIcon, Format("item_icon-{0}", ToInt(item)));
}

// ---- Starting ----

void ItemSynthesisSelectController::OnSynthesisButton() {
  // Checked again because the mask is no proof: the tutorial takes it away without asking
  // CanStart.
  if (CanStart()) Start(StartSynthesis());
}

Routine ItemSynthesisSelectController::StartSynthesis() {
  const TouchBlock block;
  // On a failed request the screen stays open with its choice intact, and neither callback is
  // called.
  if (!co_await Posted(ItemSynthesisStartAPI(saveSlotId, Materials(), useTimeShortItem))) co_return;
  PlayStart();
  // The last movement in PlayStart ends at 0.8 + 0.2 = 1 second, so the wait lets the sequence
  // finish before the fade.
  co_await Seconds(5 / 3.0);
  co_await FadeTo(Node().Find<CanvasGroup>(), 0, kSelectFade);
  // The started callback comes before the closed one, so the pot's new state is dealt with before
  // the furnace is shown again.
  saveSynthesisCallback(saveSlotId);
  saveCloseCallback();
  ResetScreen();
}

void ItemSynthesisSelectController::PlayStart() {
  selectFrame->SetActive(false);
  itemSetEffect.Make(particleParent);
  const Sequence all(this);
  const Vec2 mouth{0, Util::IsIphoneX() ? -150.f : -130.f};
  // One middle point for each place, by index, so there must be at least as many points as places.
  // The centre one lies halfway to the mouth, at y -65 or -75.
  const Vec2 way_points[] = {{-120, -30}, {-60, -35}, mouth * 0.5f, {60, -35}, {121, -30}};
  for (std::size_t i = 0; i < setItems.size(); ++i) {
    setItems[i]->SwitchHazusuObj(false);
    const Ref<Object> material = &setItems[i]->Node();
    // The values are captured by copy, because the flight runs on after this function and its
    // arrays are gone.
    const auto fly = [material, from = material_places[i], via = way_points[i], mouth](float way) {
      material->place.SetAnchored(OnFlight(from, via, mouth, way));
      material->place.SetScale(1 - way);
      // At the end the scale has reached 0 and the material is switched off; ResetScreen brings it
      // back.
      material->SetActive(way < 1);
    };
    // All flights start together. Linear easing leaves the pace to OnFlight, which already divides
    // the way by distance.
    all.Insert(0, Count(0, 1, kFlightTime, {this, fly}).With(Ease::Linear));
  }
  presentation =
      all.Insert(0.3f, ScaleToY(pot, 0.92f, 0.1f))
          .Insert(0.4f, ScaleToY(pot, 1.02f, 0.2f))
          .Insert(0.6f, ScaleToY(pot, 0.97f, 0.15f))
          .Insert(0.8f, ScaleToY(pot, 1, 0.2f))
          .CallAt(1 / 3.f, {this, [this] { afterSetEffect.Make(particleParent); }})
          .CallAt(0.5f, {this, [] { AudioManager::Instance()->PlaySe("item_synthetic_start_se"); }});
}

// ---- The tutorial ----

void ItemSynthesisSelectController::OpenTutorial1() {
  const auto guide = MiniTutorialController::Instance();
  if (!guide) return;
  const bool is_tall = Util::IsIphoneX();
  guide->AddInfo({{.serifu = SelectSerifu(0),
                   .mini_pos = {-220, is_tall ? -731.f : -597.f},
                   .serifu_pos_ref = PosRef::up,
                   .return_all_images = true},
                  {.serifu = SelectSerifu(1), .highlight_images = {materialBlock, listFrame}},
                  {.serifu = SelectSerifu(2),
                   .mini_pos = {-220, -397},
                   .arrow_pos = {159, is_tall ? -488.f : -447.f},
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {synthesisButton},
                   .return_all_images = true,
                   .pass_start_callback = {this, [this] { synthesisButtonMask->SetActive(false); }}},
                  {.serifu = SelectSerifu(3), .return_all_images = true},
                  {.serifu = SelectSerifu(4)},
                  {.serifu = SelectSerifu(5),
                   .mini_pos = {-220, -306},
                   .arrow_pos = {-152, is_tall ? -492.f : -442.f},
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {timeShortButton}},
                  {.serifu = SelectSerifu(6),
                   .return_all_images = true,
                   .close_callback = {this, &ItemSynthesisSelectController::OpenTutorial2}}});
  guide->SkipToNextPass();
}

// Its second step lasts for two taps on the back button: out of here, and out of the furnace. The place
// passes over the third and goes on.
void ItemSynthesisSelectController::OpenTutorial2() {
  DataManager::InitTutorialController(MissionCharaId{54},
                                      {{.serifu = SelectSerifu(7),
                                        .mini_pos = {-220, -306},
                                        .serifu_pos_ref = PosRef::up,
                                        .return_all_images = true},
                                       {.serifu = SelectSerifu(8),
                                        .arrow_pos = {-302, Util::IsIphoneX() ? 528.f : 427.f},
                                        .highlight_images = {PlaceOfSelect()->backButtonRect},
                                        .restrict_tap_highlight = true},
                                       {.arrow_pos = {-302, 427}, .restrict_tap_highlight = true}},
                                      &PlaceOfSelect()->Node());
}

}  // namespace velumen
