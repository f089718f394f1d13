#include "game/training/places/instruct/InstructPages.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/kit/FormPages.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

constexpr float kTraitSize = 64;

const Registered<InstructGauge, InstructCharacterButton, InstructLeftPage, InstructCharacteristicButton,
                 InstructRightPage>
    registered;

}  // namespace

void InstructGauge::SetGauge(int hyouka) {
  fill->SetSprite(hyouka == InstructDataManager::kAboveRange ? "gauge_enemy"
                  : hyouka == InstructDataManager::kInRange  ? "gauge_good"
                                                             : "gauge_stamina");
  fill->SetFillAmount(static_cast<float>(hyouka) / InstructDataManager::kInRange);
}

void InstructCharacterButton::Show(MissionCharaId id) {
  ShowPictureFromSheet(charaImage, "yogensyo_kakusei_spr", Format("yogensyo_kakusei_{0}", id));
  VeilUnlessAwakened(id, *charaImage);
  stars->SetSprite(
      Format("card_stars_{0}", ToInt(DataManager::mission_character_table().GetInfo(id).rarity)));
  nameText->SetText(IkuseiUtil::GetMissionName(id));
}

void InstructCharacterButton::SelectCharacter(bool selected) {
  chosenFrame->SetActive(selected);
  LiftForm(charaImage->Node(), selected);
}

// ---- The left page ----

void InstructLeftPage::Build() {
  for (int i = 0; i < std::ssize(characterButtons); ++i)
    characterButtons[i]->Node().Find<QxButton>()->OnClick.Add(this, [this, i] { OnClickCharacter(i); });
}

void InstructLeftPage::Show(std::vector<MissionCharaId> ids) {
  idList = std::move(ids);
  page = 0;
  turning.Complete();
  ShowPage();
}

void InstructLeftPage::TurnPage(int by) {
  page = (page + by + MaxPage()) % MaxPage();
  turning.Kill();
  turning = TurnFormPage(entries, {this, &InstructLeftPage::ShowPage});
}

void InstructLeftPage::ShowPage() {
  const int per_page = std::ssize(characterButtons);
  pageNum->SetText(Format("{0} / {1}", page + 1, MaxPage()));
  Select(-1);
  for (int i = 0; i < per_page; ++i) {
    const int index = page * per_page + i;
    characterButtons[i]->Node().SetActive(index < std::ssize(idList));
    if (index < std::ssize(idList)) characterButtons[i]->Show(idList[index]);
  }
}

void InstructLeftPage::OnClickCharacter(int button) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  if (!turning.IsOver()) return;  // the finger came down on the page before
  if (button != selected) return Select(button);
  Select(-1);
  OnOpen.Fire(idList.at(page * characterButtons.size() + button));
}

void InstructLeftPage::Select(int button) {
  selected = button;
  for (int i = 0; i < std::ssize(characterButtons); ++i) characterButtons[i]->SelectCharacter(i == button);
}

// ---- The right page ----

void InstructCharacteristicButton::Show(const InstructDataManager& run, CharacteristicId id) {
  constexpr const char* kRanks[] = {"?", "N", "R", "SR", "SSR"};
  const bool is_known = run.HasCharacteristic(id) || run.WasDeleted(id);
  rankText->SetText(
      is_known ? "" : kRanks[std::clamp(DataManager::characteristic_table().GetInfo(id).rank, 0, 4)]);
  if (is_known) ShowPictureFromSheet(characteristicImage, "tokusei_icon_spr", Format("tokusei_icon_{0}", id));
  SetGrey(characteristicImage->Node(), run.WasDeleted(id));
}

void InstructRightPage::Show(const InstructDataManager& run) {
  target->Show(run.TargetMissionCharaId());
  target->Node().Find<QxButton>()->SetEnabled(false);
  const int rank = run.GetHyoukaRank();
  hyoukaRankText->SetText(Localized("IKUSEI_SPECIAL_COMMAND_INSTRUCT_RIGHT_PAGE_RANK_TEXT", rank));
  for (int i = 0; i < std::ssize(rankMarks); ++i)
    rankMarks[i]->SetSprite(i < rank ? "flame_on" : "flame_off");
  for (int i = 0; i < std::ssize(paramGauges); ++i) paramGauges[i]->SetGauge(run.Hyouka(ParamType{i + 1}));
  for (int i = 0; i < std::ssize(inks); ++i) inks[i]->Find<Image>()->SetAlpha(i < run.InkCount() ? 1 : 0.2f);
  ShowTraits(run, run.RequestCharacteristicIdList(), needed);
  ShowTraits(run, run.HeldTraits()[1], refused);

  const auto panel = Node().Find<PlacePanel>();
  panel->ShowButtons(run.CanWriteCharacteristic(), run.CanDeleteCharacteristic());
}

void InstructRightPage::ShowTraits(const InstructDataManager& run, const InstructDataManager::Traits& ids,
                                   const Ref<Object>& row) {
  for (const Ref<Object>& old : row->Children()) old->Destroy();
  for (const CharacteristicId id : ids) trait.Make<InstructCharacteristicButton>(row)->Show(run, id);
  FitIcons(*row, kTraitSize, std::ssize(ids));
}

}  // namespace velumen::Ikusei
