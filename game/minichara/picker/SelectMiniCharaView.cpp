/*
 * Lets the player fill the places of one position in the party that is being edited. `Init` notes
 * the position in `MiniCharaData()`, builds the list and chooses a place; a tap on a cell runs
 * through `NormalClick`, perhaps a question, and `PutIntoSlot`, which writes the working copy and
 * redraws. Banners and sums go by `missionCharaPos` and `selectPos` there. While the first
 * mission's tutorial runs, the details must be seen by a long press before a tap counts, and
 * `isSkipToNextPass` tells the two stages apart.
 */
#include "game/minichara/picker/SelectMiniCharaView.h"

#include "engine/controls/Dropdown.h"
#include "engine/draw/Image.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/missions/MissionStagePickInfo.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<SelectMiniCharaView, MiniCharaBanner> registered;

/// The first after the cell that takes somebody out.
constexpr int kTutorialCell = 1;
constexpr Vec2 kGuideBesideTheCell{180, -435};  // any lower, and the bubble under it would leave the screen

// Null also when the tutorial is not due, so callers test the result and need not ask
// `NeedKobetsuTutorial` themselves.
Ref<MiniTutorialController> PickerTutorial() {
  return TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) ? MiniTutorialController::Instance()
                                                                    : nullptr;
}

std::string PickerLine(int index) {
  return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_SELECT_CHARA_TUTORIAL_SERIFU_{0}", index);
}

std::array<int, 3> PickedMembers() {
  return MissionParty::MembersOf(MiniCharaData().GetDummyPartyRowIds(), MiniCharaData().missionCharaPos);
}

}  // namespace

void MiniCharaBanner::RefreshUi(int rowId, bool tokkou_counts) {
  const auto mini = DataManager::my_mini().GetCardInfo(rowId);
  model->Show(mini->card_id);
  empty->SetActive(rowId == kNoMini);
  ShowCountryMark(countryIcon, RowOf(*mini).kuni);
  PartyMiniCharaDataManager::GetIsShowTokkou() ? tokkouView->ShowInParty(*mini, tokkou_counts)
                                               : tokkouView->Hide();
}

void MiniCharaBanner::SetChosen(bool chosen) {
  anchor->place.SetScale(chosen ? 1 : 0.7f);
  kirakiraObj->SetActive(chosen);
}

void SelectMiniCharaView::Init(int selectPos, MissionCharaPosition missionPos, Callback<> callback,
                               Callback<> _tutorial) {
  closeCallback = std::move(callback);
  tutorial = std::move(_tutorial);
  PartyMiniCharaDataManager& data = MiniCharaData();
  // The position has to be set before anything calls `PickedMembers`, which reads it from here.
  data.missionCharaPos = missionPos;
  data.oldSelectRowId = kNoMini;
  data.InitPartyCharaSelect();
  list->Init(&Node(), {this, &SelectMiniCharaView::NormalClick}, {this, &SelectMiniCharaView::LongClick});
  InitDisplayChoice();

  constexpr std::array kGrounds = {"party_ground_sky", "party_ground_land", "party_ground_marine",
                                   "party_ground_leader"};
  // Positions count from 1 in the order sky, land, marine, leader, so the leader's 4 takes entry
  // 3.
  positionBackImage->SetSprite(kGrounds.at(ToInt(missionPos) - 1));
  positionBaggieImage->SetSprite(PositionPicture(missionPos));
  if (data.isMissionPartyEdit) params->ShowStageBuffMark(data.Stage().magnification);
  for (int i = 0; i < std::ssize(miniCharaBanners); ++i) {
    Object& place = miniCharaBanners[i]->Node();
    // A leader stands alone: only the banner at `kLeaderIndex` stays for that position.
    place.SetActive(missionPos != MissionCharaPosition::leader || i == MissionParty::kLeaderIndex);
    place.Find<QxButton>()->OnClick.Add(this, [=, this] { MiniCharaClick(i); });
    // The member is looked up at the press, since the place may have changed hands after `Init`.
    place.Find<QxButton>()->OnLongClick.Add(this, [=, this] { LongClick(PickedMembers()[i]); });
  }
  MiniCharaClick(selectPos);
  Open({this, &SelectMiniCharaView::StartTutorial});
}

void SelectMiniCharaView::InitDisplayChoice() {
  std::vector<std::string> choices;
  // The options follow the values of `IconDisplayType` from 0 on, which lets the chosen index be
  // cast back below.
  for (int i = 0; i <= ToInt(IconDisplayType::PrVal); ++i)
    choices.push_back(
        LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_SELECT_CHARA_DROPDOWN_TEXT_{0}", i));
  displayChangeDropDown->SetOptions(std::move(choices));
  const auto show_choice = [this] {
    displayChangeDropDown->SetValue(ToInt(DataManager::mission_shibori_info().display_type));
  };
  show_choice();
  displayChangeDropDown->OnChanged.Add(this, [this](int choice, ChangedBy) {
    MiniCharaData().SetIconDisplayType(IconDisplayType{choice});
    list->contentLoop->RedrawCells();
  });
  list->OnSortChanged.Add(this, [show_choice] {
    MiniCharaData().SetDefaultIconDisplayType();
    show_choice();
  });
}

void SelectMiniCharaView::Back() {
  // A second tap while the window is going must not call back twice.
  if (IsDismissed()) return;
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) tutorial();
  MiniCharaData().selectPos = -1;
  Dismiss();
  closeCallback();
}

void SelectMiniCharaView::MiniCharaClick(int index) {
  MiniCharaData().selectPos = index;
  for (int i = 0; i < std::ssize(miniCharaBanners); ++i) miniCharaBanners[i]->SetChosen(i == index);
  ShowSlots();
}

void SelectMiniCharaView::NormalClick(int rowId) {
  PartyMiniCharaDataManager& data = MiniCharaData();
  // The dismissed window is tested first because `Back` sets `selectPos` to -1, which the next
  // line uses as an index. During the tutorial a tap is ignored until the details have been seen.
  if (IsDismissed() || (PickerTutorial() && !isSkipToNextPass) || Holds(data.downShowCardList, rowId)) return;
  // Choosing the one who is already there does nothing; `kNoMini` passes on even for an empty
  // place.
  if (rowId != kNoMini && rowId == PickedMembers()[data.selectPos]) return;
  data.oldSelectRowId = rowId;
  list->contentLoop->RedrawCells();
  if (rowId == kNoMini) return PutIntoSlot(rowId);
  // Moving somebody from another position asks first, as when 28 of the sky is to become leader,
  // and a refusal leaves the place alone. A swap within the position needs no question.
  data.ChangePositionCheckWin(rowId, {this, [=, this] { PutIntoSlot(rowId); }});
}

void SelectMiniCharaView::PutIntoSlot(int rowId) {
  PartyMiniCharaDataManager& data = MiniCharaData();
  // Taken before the write, since `ShownParams` reads the working copy; afterwards the arrows
  // would have nothing to compare.
  const MiniParams before = ShownParams();
  data.SetDummyPartyInfo(MissionParty::SlotOf(data.missionCharaPos, data.selectPos), rowId);
  list->contentLoop->RedrawCells();
  ShowSlots(&before);
  if (const auto guide = PickerTutorial()) guide->SkipToNextPass();
}

void SelectMiniCharaView::LongClick(int rowId) {
  // The second stage of the tutorial wants a tap, so the details are not opened again.
  if (rowId == kNoMini || (PickerTutorial() && isSkipToNextPass)) return;
  DataManager::ShowMiniShousai(rowId, {this, [this] { list->contentLoop->RedrawCells(); }}, &Node(),
                               {this, &SelectMiniCharaView::ContinueTutorial});
}

MiniParams SelectMiniCharaView::ShownParams() const {
  const auto members = PickedMembers();
  // With members {28, 24, 22} and `selectPos` 1, this sums all three or takes 24 alone. The span
  // points into the local `members`, so it may not outlive this call.
  return MissionParty::SumParams(shows_sums ? std::span<const int>(members)
                                            : std::span(members).subspan(MiniCharaData().selectPos, 1));
}

void SelectMiniCharaView::ShowSlots(const MiniParams* before) {
  const PartyMiniCharaDataManager& data = MiniCharaData();
  const auto members = PickedMembers();
  // Sought in the whole party, so the best may lie in another position and none of these banners
  // is marked.
  const int best_slot = MissionParty::FindBestBonus(data.GetDummyPartyRowIds()).slot;
  for (int i = 0; i < std::ssize(members); ++i)
    miniCharaBanners[i]->RefreshUi(members[i], MissionParty::SlotOf(data.missionCharaPos, i) == best_slot);
  params->Show(ShownParams(), before);
  // The total covers all members of the position even when the parameters above are those of one.
  positionAllParamVal->SetText(Localized("MINI_PICKER_TOTAL", PositionName(data.missionCharaPos),
                                         Util::Get3DigitSring(Total(MissionParty::SumParams(members)))));
}

void SelectMiniCharaView::StartTutorial() {
  const auto guide = PickerTutorial();
  if (!guide) return;
  const Ref<Object> cell = list->contentLoop->GetContentTransform(kTutorialCell);
  // Without the one whom it is about, the tutorial could never be finished.
  if (!cell) return DataManager::DestroyTutorialController();
  guide->AddInfo({{.serifu = PickerLine(0),
                   .mini_pos = kGuideBesideTheCell,
                   .serifu_pos_ref = PosRef::down,
                   .return_all_images = true},
                  {.serifu = PickerLine(1),
                   .arrow_pos = PlaceBeside(Node(), cell, {0, -128}),
                   .highlight_images = {cell},
                   .restrict_tap_highlight = true}});
  guide->SkipToNextPass();
}

// Handed to the details window at each long press, so without a guide it has to do nothing.
void SelectMiniCharaView::ContinueTutorial() {
  const auto guide = PickerTutorial();
  const Ref<Object> cell = list->contentLoop->GetContentTransform(kTutorialCell);
  if (!guide || !cell) return;
  isSkipToNextPass = true;
  // Two lines of talk, then the cell, then the close button; `PutIntoSlot` moves the guide on once
  // somebody is placed.
  guide->AddInfo({{.serifu = PickerLine(2),
                   .mini_pos = kGuideBesideTheCell,
                   .serifu_pos_ref = PosRef::down,
                   .return_all_images = true},
                  {.serifu = PickerLine(3)},
                  {.arrow_pos = PlaceBeside(Node(), cell, {0, -128}),
                   .highlight_images = {cell},
                   .restrict_tap_highlight = true},
                  {.arrow_pos = PlaceBeside(Node(), closeButton, {0, -112}),
                   .highlight_images = {closeButton},
                   .return_all_images = true,
                   .restrict_tap_highlight = true}});
  guide->SkipToNextPass();
}

}  // namespace velumen
