/*
 * Lets the player try a wizard's faces and keep one. FaceChoicesOf joins the rewards to their
 * motions and makes the rows, Init shows them, and each cell is drawn against playingFaceName. A
 * tap on a released row reports it through the first callback, stores its names and redraws the
 * list; the close button sends the stored names through the second. So playingFaceName must be set
 * before the list draws.
 */
#include "game/house/wardrobe/WizardRoomFaceChoicePanel.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/house/RoomRewardTables.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<WizardRoomFaceChoicePanel, WizardRoomFaceChoiceElement> registered;

constexpr float kScrollStep = 108.86f;
constexpr Color kLockedFace{0.7f, 0.7f, 0.7f, 1};

int UnderstandingCount(CharaId chara) {
  return FindOr(DataManager::room_chara_info().dict, chara).understanding_count;
}

}  // namespace

std::vector<FaceChoice> FaceChoicesOf(CharaId chara, bool adult, const std::vector<int>& new_ids) {
  // The default entry keeps the struct's own values, needing 0 and released, so it can be tapped
  // whatever the understanding.
  std::vector<FaceChoice> choices{
      {Localized("WIZARD_ROOM_FACE_CHOICE_PANEL_MOTION_NAME_DEFAULT"), kDefaultFace, kIdleMotion}};
  const std::span motions = DataManager::room_reward_motion_table().GetInfo(chara);
  for (const RoomRewardTable::Info& reward : DataManager::room_reward_table().GetInfoList(chara)) {
    const auto motion = std::ranges::find_if(
        motions, [&](const auto& row) { return row.no == reward.reward_value && row.adult_flag == adult; });
    // A motion of the same number is not enough: a costume reward may share it. A face without a
    // motion for this form is left out.
    if (reward.reward_type != RoomRewardType::face || motion == motions.end()) continue;
    // A count that is just reached releases the face: with a value of 15, a count of 14 keeps it
    // locked and 15 opens it.
    choices.push_back({motion->motion_name, motion->face, motion->body, reward.value,
                       UnderstandingCount(chara) >= reward.value,
                       std::ranges::count(new_ids, motion->no) > 0});
  }
  return choices;
}

void WizardRoomFaceChoiceElement::Show(const FaceChoice& choice, bool isChoiced) {
  faceNameText->SetText(choice.name);
  Node().Find<QxTabButton>()->SetTab(isChoiced);
  Node().Find<Image>()->SetColor(choice.isReleased ? Color{} : kLockedFace);
  lock->SetActive(!choice.isReleased);
  newIcon->SetActive(choice.isNew);
}

void WizardRoomFaceChoicePanel::Init(CharaId chara, bool adult, std::string playing_face,
                                     const std::vector<int>& new_ids, Chosen tried, Chosen kept) {
  chara_name = DataManager::chara_info_table().GetCharaInfo(chara).chara_name;
  playingFaceName = std::move(playing_face);
  callback = std::move(tried);
  callback_close = std::move(kept);

  charaFaceIcon->SetSprite(Format("face_{0}_smile", chara));
  charaCountText->SetText(Localized("WIZARD_ROOM_FACE_CHOICE_PANEL_COUNT", chara_name));
  countText->SetText(std::to_string(UnderstandingCount(chara)));
  descText->SetText(Localized("WIZARD_ROOM_FACE_CHOICE_PANEL_DESCRIPTION", chara_name));
  Node().SetActive(true);
  list->Show<WizardRoomFaceChoiceElement>(FaceChoicesOf(chara, adult, new_ids),
                                          [this](WizardRoomFaceChoiceElement& cell, const FaceChoice& row) {
                                            cell.Show(row, row.face == playingFaceName);
                                          },
                                          {this, &WizardRoomFaceChoicePanel::OnTapEntry});
  // Asked after the rows are in, since the range depends on them; the button shows only when there
  // is something to scroll.
  underButton->SetActive(list->View()->Range().y > 0);
}

void WizardRoomFaceChoicePanel::OnTapEntry(const FaceChoice& choice) {
  if (!choice.isReleased) {
    return ShowNotice(
        Localized("WIZARD_ROOM_FACE_CHOICE_ELEMENT_RELEASE_CONDITION", chara_name, choice.needRikaiCount), {},
        Localized("WIZARD_ROOM_FACE_CHOICE_ELEMENT_RELEASE_TITLE"));
  }
  callback(choice.face, choice.body);
  playingFaceName = choice.face;
  playingBodyName = choice.body;
  list->Redraw();
}

void WizardRoomFaceChoicePanel::OnTapCloseButton() { callback_close(playingFaceName, playingBodyName); }

void WizardRoomFaceChoicePanel::OnTapUnderButton() {
  const Ref<ScrollView> view = list->View();
  const float range = view->Range().y;
  // Nothing to scroll, and the range is a divisor below.
  if (range <= 0) return;
  // A second tap stops the running move and starts from where the view stands.
  moveSeq.Kill();
  // Positions are fractions of the range, 0 being the end, so the step is divided by it. With a
  // range of 544.3 it is 0.2: from 0.5 the view goes to 0.3, and from 0.1 it stops at 0.
  moveSeq = ScrollTo(view, std::max(0.f, view->VerticalPosition() - kScrollStep / range), 0.15f)
                .With(Ease::OutSine);
}

}  // namespace velumen
