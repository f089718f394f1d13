/*
 * Puts the pasture place on screen and carries the player's choices to the run. The special button
 * opens the terminal, a tap on a pasture chooses it, and the main button sends its index to the
 * run as a move, whose notice comes back to play the cut-in. At a part's end BeforeStep holds the
 * step until the result windows are closed, then hands over the chosen traits.
 */
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/houboku/HoubokuResultWin.h"
#include "game/training/places/houboku/HoubokuTerminal.h"
#include "game/training/places/kit/LessonMarks.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/results/KakuseiHintWindow.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

/// By `FeedBand`: the grass withers as it is eaten.
constexpr struct {
  // FeedBand is used as an index without a check, so it has to stay within 0 to 4. Bands 3 and 4
  // share the coral gauge and differ in the colour of the number.
  const char *gauge, *number;
} kGrassColors[] = {{"green", "cream"},
                    {"hay", "amberLight"},
                    {"amber", "amber"},
                    {"coral", "amberDeep"},
                    {"coral", "creamSoft"}};

class HoubokuPresenter : public PlacePresenter<HoubokuDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("HoubokuActionButton", {this, &HoubokuPresenter::OnClickSpecialButton});
    panel = AddPanel("HoubokuTerminal");
    cutIn = AddCutIn("HoubokuCutIn");
    terminal = panel->Node().Find<HoubokuTerminal>();
    lessonSheep.Initialize(*view->commuButtons, "HoubokuCommuButton");
    countView = Instantiate<HoubokuSheepCountView>(&view->actionButtons->Node());
    detailWindow = Instantiate<QxWindow>("HoubokuDetailWindow", WindowLayer());
    resultWin = Instantiate<HoubokuResultWin>(WindowLayer());
    resultWin->Node().SetSiblingIndex(view->kakuseiHint->Node().SiblingIndex());  // the hints open over it

    for (int i = 0; i < std::ssize(terminal->slots); ++i)
      terminal->slots[i]->OnClick.Add(this, [this, i] { OnClickBokusoutiDetail(i); });
    panel->mainButton->OnClick.Add(
        this, [this] { Command([this] { return specialData().ExecMoveBokusouti(selectedIdx); }); });
    resultWin->OnAnyButton.Add(this, [this] { OnClickPartResultOffButton(); });
    resultWin->OnHint.Add(this, &HoubokuPresenter::OnClickHintButton);
  }

  void RefreshPlace() override {
    const HoubokuDataManager& run = specialData();
    const auto& [gauge, number] = kGrassColors[run.FeedBand()];
    specialButton->SetGauge(static_cast<float>(run.HaveFeedPer()) / HoubokuDataManager::kFullFeed, gauge);
    specialButton->SetBadge(Format("{0}%", run.HaveFeedPer()), number);
    countView->Show(run);
    for (const ParamType lesson : IkuseiUtil::ParamTypeList)
      lessonSheep[lesson].Show(PictureOf(run.SheepOf(lesson)));
  }

  // ---- Moving ----

  void OnClickSpecialButton() {
    // Clears the choice along with the cards, which Show puts back to rest. The main button is off
    // until a pasture is tapped, so that -1 does not reach the move.
    selectedIdx = -1;
    terminal->Show(specialData());
    panel->SetGauge(specialData().HaveFeedPer(), HoubokuDataManager::kFullFeed,
                    kGrassColors[specialData().FeedBand()].gauge);
    SetAvailable(*panel->mainButton, false);
    ShowCost(*panel->mainButton, specialData().MoveCost());
    OpenTerminal(panel);
  }

  void OnClickBokusoutiDetail(int idx) {
    const HoubokuDataManager& run = specialData();
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    // The exchange stores the new index and returns the old one. From -1, a tap on 1 returns -1
    // and just chooses; a second tap on 1 returns 1 and opens the details.
    if (std::exchange(selectedIdx, idx) == idx) {
      detailWindow->Node().Find<HoubokuPasture>()->Show(
          run.GetBokusoutiInfoById(run.HaveBokusoutiList().at(idx)));
      detailWindow->Open();
    }
    terminal->SelectMiniIcon(idx);
    SetAvailable(*panel->mainButton, run.CanExecSpecialCommand());
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    if (notice.value1 != HoubokuDataManager::kMoveCutIn) co_return;
    // The notice carries the pasture's id here, not its position in the list.
    const std::string name = specialData().GetBokusoutiInfoById(HoubokuPlace{notice.value2}).placeName;
    view->ClearBottomArea();
    co_await cutIn->Show({.title = Localized("PLACE_FLOCK_MOVED"), .text = name});
    co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_HOUBOKU_NOTICE_MESSAGE", name));
  }

  // ---- The end of a part ----

  Task BeforeStep(ComebackTimingType step) override {
    constexpr float kAutoPause = 3;
    if (step != ComebackTimingType::OnEndPart) co_return;
    // Has to come before ShowWhiteWin, which copies the offers out of the run.
    specialData().InitWhiteBonus();
    resultWin->ShowWhiteWin(specialData());
    if (!data->IsPartResultAuto()) SetAuto(false);
    const auto is_decided = [this] { return resultWin->OpenPage() == HoubokuResultWin::Page::Closed; };
    // Three steps lead from the white window to Closed. Auto play is checked again after the
    // pause, since it may have been turned off meanwhile; the player's own taps then lead on. If
    // the windows were closed during the pause, GoOn leaves them closed.
    while (data->IsPartResultAuto() && !is_decided()) {
      co_await WaitPartResultAutoOrTime(kAutoPause);
      if (data->IsPartResultAuto()) resultWin->GoOn();
    }
    co_await Until(is_decided);

    // The ticks keep their state after the windows close. The points need no such step, because
    // the window books them in the run as they are shared out.
    const std::vector<CharacteristicId> chosen = resultWin->GetSelectedCharacteristicList();
    specialData().ChangeSelectBonusCharacteristic(chosen);
    for (const CharacteristicId id : chosen) view->AddCharacteristic(id);
  }

  void OnClickHintButton() {
    std::vector<KakuseiHintWindow::HintInfo> hints;
    for (const auto& hint : data->GetKakuseiHintInfo())
      hints.push_back({hint.id, hint.param, hint.characteristic});
    view->kakuseiHint->Show(std::move(hints));
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<HoubokuTerminal> terminal;
  Ref<QxWindow> detailWindow;
  Ref<PlaceCutIn> cutIn;
  LessonMarks lessonSheep;
  Ref<HoubokuSheepCountView> countView;
  Ref<HoubokuResultWin> resultWin;
  // Position in HaveBokusoutiList, which is also the number of the slot; -1 while none is chosen.
  int selectedIdx = -1;
};

const RegisterPresenter<HoubokuPresenter> registered(SpecialCommandId::Houboku);

}  // namespace
}  // namespace velumen::Ikusei
