/*
 * Puts the cats of this place on the training screen and turns taps into its command. The widgets
 * are built once and then repainted from the data manager, which alone holds the cats, the items
 * and the invitation. A tap on the special button only fills and opens the panel; the panel's main
 * button runs the invitation. The notice that comes back carries the cats that were sent, and the
 * cut-in is drawn from it.
 */
#include "game/resources/language/Localized.h"
#include "game/training/lessons/CommuPlayingView.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/osasoi/OsasoiViews.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class OsasoiPresenter : public PlacePresenter<OsasoiDataManager> {
  using Marks = OrderedMap<PartnerType, Ref<OsasoiCat>>;

  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("OsasoiActionButton", {this, &OsasoiPresenter::OnClickSpecialButton});
    panel = AddPanel("OsasoiTerminal");
    cutIn = AddCutIn("OsasoiCutIn");
    itemView = Instantiate<PlaceSign>("OsasoiItemView", &view->actionButtons->Node());
    panel->mainButton->OnClick.Add(this, [this] { Command([this] { return specialData().Invite(); }); });
    ShowCost(*panel->mainButton, {1});
    for (const ParamType lesson : IkuseiUtil::ParamTypeList)
      lessonCats[lesson] = AddCat(view->commuButtons->GetCommuButtonTransform(lesson), {36, 104});
    // Each partner gets two marks, one on the board and one in the lesson view, because they are
    // filled at different moments: while a lesson is being selected, and when it is played.
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      boardCats[partner] = AddCat(&view->partnerCharacter->Partner(partner).Node(), {-34, 30});
      playingCats[partner] = AddCat(view->commuPlaying->GetPartnerInfoTransform(partner), {-48, 52});
    }
  }

  static Ref<OsasoiCat> AddCat(const Ref<Object>& on, Vec2 at) {
    const auto cat = Instantiate<OsasoiCat>(on);
    cat->Node().place.SetAnchored(at);
    return cat;
  }

  void RefreshPlace() override {
    const OsasoiDataManager& run = specialData();
    const auto& cats = run.HaveCats();
    // The three slots are read by index without a check, so HaveCats() must keep its three entries
    // even when no cat is in hand.
    specialButton->Node().FindBelow<OsasoiCats>()->Show({cats[0].first, cats[1].first, cats[2].first});
    // Empty slots come last, so a cat in the last one means that all three are full.
    specialButton->SetReady(cats.back().first != CatType::None);
    itemView->Show(run.DuringOsasoi() ? Localized("OSASOI_DURING") : Format("×{0}", run.CatItemCount()));
    for (const auto& [lesson, mark] : lessonCats) mark->Show(run.CommuButtonCat(lesson));
    // Only a run without partners closes the button. With partners but no cat it stays open, and
    // the panel then shows its hint for that case.
    if (!run.IsEnabledSpecialCommandButton()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  void OnShowPartner() override { ShowHolders(boardCats, data->SelectedCommu); }

  void OnClickExecCommuButton(ParamType type) override {
    // The holders are read before the base class handles the tap, since playing the lesson can end
    // the invitation.
    if (IsChoosing()) ShowHolders(playingCats, type);
    IkuseiPresenter::OnClickExecCommuButton(type);
  }

  void ShowHolders(const Marks& marks, ParamType lesson) {
    const OsasoiDataManager::Holders holders = specialData().HoldersAt(lesson);
    // A partner who holds nothing at this lesson gets None, which also hides the mark left by the
    // lesson shown before.
    for (const auto& [partner, mark] : marks) mark->Show(FindOr(holders, partner, CatType::None));
  }

  void OnClickSpecialButton() {
    panel->Node().Find<OsasoiTerminal>()->Show(specialData());
    OpenTerminal(panel);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    if (notice.value1 != OsasoiDataManager::kExecOsasoi) co_return;
    view->ClearBottomArea();
    // The hand is already empty once the cats are sent, so the three types come from the notice
    // and not from HaveCats().
    cutIn->Node().FindBelow<OsasoiCats>()->Show(
        {CatType{notice.value2}, CatType{notice.value3}, CatType{notice.value4}});
    co_await cutIn->Show({.title = Localized("PLACE_NAME_INVITE"), .text = Localized("OSASOI_SENT")});
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    Instantiate<OsasoiBonusResult>("OsasoiScenarioResult", view->scenarioResult->GetCardExpObject())
        ->Show(specialData(), finalInfo.specialCommandResult.invite_card_exp_bonuses);
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<PlaceCutIn> cutIn;
  Ref<PlaceSign> itemView;
  OrderedMap<ParamType, Ref<OsasoiCat>> lessonCats;
  Marks boardCats, playingCats;
};

const RegisterPresenter<OsasoiPresenter> registered(SpecialCommandId::Osasoi);

}  // namespace
}  // namespace velumen::Ikusei
