/*
 * Joins the model of the limited spot to the screen: its button, the planning panel, the cut-in,
 * the sign with the remaining turns and the marks on partners who are away. A tap in the panel
 * goes to LimitedSpotDataManager, and the panel is then drawn again from it, so the views keep no
 * plan of their own. The main button sends the planned partners off through Command. Notices
 * arrive at ExecSpecialCommandProcessOnNotice, which shows them in one shared cut-in.
 */
#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/values/Strings.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlaceFaces.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/limitedspot/LimitedSpotTerminal.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class LimitedSpotPresenter : public PlacePresenter<LimitedSpotDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("LimitedSpotActionButton", {this, &LimitedSpotPresenter::OpenPlan});
    panel = AddPanel("LimitedSpotTerminal");
    cutIn = AddCutIn("LimitedSpotCutIn");
    faces = cutIn->Node().FindBelow<PlaceFaces>();
    terminal = panel->Node().Find<LimitedSpotTerminal>();
    randomAreaView = Instantiate<PlaceSign>("LimitedSpotRandomAreaTurn", &view->actionButtons->Node());
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      awayMarks[partner] =
          Instantiate("LimitedSpotPartnerCharacter", &view->partnerCharacter->Partner(partner).Node());
    }

    // The index of a button is the value of its LimitedSpotParamPlace, so the linked areas must
    // keep the order of the enum: 0 is Special, 2 is Happy.
    for (int i = 0; i < std::ssize(terminal->areaButtons); ++i) {
      BindChoice(*terminal->areaButtons[i]->tapButton,
                 [this, i] { specialData().SetSelectPlace(LimitedSpotParamPlace{i}); });
    }
    // Slot 0 selects the PartnerType with value 1. The terminal draws its slots from
    // GetPartnerTypeList, so face and tap agree as long as that list runs from 1 without gaps.
    for (int i = 0; i < std::ssize(terminal->partners); ++i) {
      BindChoice(*terminal->partners[i]->tapButton,
                 [this, i] { specialData().SetSelectPartner(PartnerType{i + 1}); });
    }
    BindChoice(*terminal->plusButton, [this] { specialData().SetSelectItem(1); });
    BindChoice(*terminal->minusButton, [this] { specialData().SetSelectItem(-1); });
    panel->mainButton->OnClick.Add(
        this, [this] { Command([this] { return specialData().DeparturePartner(); }, Panel::Stays); });
  }

  // The setters do nothing when a choice is not allowed, so the panel is redrawn without asking
  // whether anything changed. The handler copies `choose`, because it is called long after this
  // method has returned.
  void BindChoice(QxButton& button, std::function<void()> choose) {
    button.OnClick.Add(this, [this, choose] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      choose();
      ShowPlan();
    });
  }

  void RefreshPlace() override {
    const LimitedSpotDataManager& run = specialData();
    const int baskets = run.LimitedSpotItemCount();
    // The cast keeps the fraction: 3 of 5 baskets give 0.6, where a division of whole numbers
    // would give 0.
    specialButton->SetGauge(static_cast<float>(baskets) / LimitedSpotDataManager::MaxLimitedSpotItemCount);
    specialButton->SetBadge(baskets == 0 ? "" : "×" + std::to_string(baskets));
    specialButton->SetReady(baskets == LimitedSpotDataManager::MaxLimitedSpotItemCount);
    if (run.GetPartnerTypeList().empty()) view->actionButtons->SetUnableButton(CommandType::Special);
    // Only Appear has turns to tell; Used and DisAppear both give an empty text.
    randomAreaView->Show(run.AppearRandomAreaState() == RandomParamPlaceState::Appear
                             ? Localized("IKUSEI_DATA_LIMITED_SPOT_TURN_TEXT", run.ProgressRandomAreaTurn())
                             : "");
  }

  // Only the icons of partners who are away get a colour here; the others keep the one they
  // already have.
  void OnShowPartner() override {
    for (const auto& [partner, mark] : awayMarks) {
      const bool isAway = specialData().IsAway(partner);
      mark->SetActive(isAway);
      if (isAway) view->partnerCharacter->Partner(partner).icon->SetColor(StyleColor("off"));
    }
  }

  // The reset comes before the drawing, so that choices from an earlier opening do not show up
  // again.
  void OpenPlan() {
    specialData().ResetSelectPlaceInfo();
    ShowPlan();
    OpenTerminal(panel);
  }

  void ShowPlan() {
    terminal->Show(specialData());
    panel->SetGauge(specialData().LimitedSpotItemCount(), LimitedSpotDataManager::MaxLimitedSpotItemCount);
    SetAvailable(*panel->mainButton, specialData().GetCanExecSpecialCommand());
  }

  // The notice is taken by value: the coroutine then holds its own copy while it waits, where a
  // reference could outlive its object.
  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    using enum LimitedSpotNoticeType;
    const LimitedSpotNoticeType kind{notice.value1};
    if (kind == ExecSpecialCommand) {
      co_await ShowPartners("IKUSEI_DATA_LIMITED_SPOT_DEPARTURE_TEXT", notice.text1);
    } else if (kind == ReturnCharacter) {
      ShowMainCharacter();
      co_await ShowPartners("IKUSEI_DATA_LIMITED_SPOT_RETURN_TEXT", notice.text1);
    } else if (kind == AppearRandomSpot || kind == DisAppearRandomSpot) {
      // The same cut-in also shows departures and returns, so their faces have to be cleared
      // first.
      faces->Show({});
      co_await cutIn->Show({.title = Localized("PLACE_NAME_GATHER"),
                            .text = Localized(kind == AppearRandomSpot
                                                  ? "IKUSEI_DATA_LIMITED_SPOT_APPEAR_RANDOM_AREA_TEXT"
                                                  : "IKUSEI_DATA_LIMITED_SPOT_DISAPPEAR_RANDOM_AREA_TEXT"),
                            .picture = "gather_star",
                            .is_miss = kind == DisAppearRandomSpot});
    }
  }

  Task ShowPartners(std::string key, std::string list) {
    constexpr int kLongestPlainNames = 30, kLongestLine = 15;
    std::vector<std::string> names, icons;
    for (const PartnerType partner : LimitedSpotDataManager::ConvertCutInPartnerFlagFromText(list)) {
      // Partners without a mark were not in the party when the views were built, and are left out
      // of both lists.
      if (!awayMarks.count(partner)) continue;
      names.push_back(data->GetPartnerCharacterName(partner));
      icons.push_back(WorkingFace(*data, partner));
    }
    const std::string joined = Join(names, "、");
    const int length = Utf16Length(joined);
    // The length counts the separators too. Over 30 units the text comes from a second key with
    // this suffix.
    if (length > kLongestPlainNames) key += "_FIX_SIZE";
    std::string text = Localized(key, joined);
    // Three names of 5 units with two separators make 17, which is over 15, so the line is broken.
    if (length > kLongestLine && names.size() > 1) {  // two even lines, and no name broken
      text = ReplaceAll(text, "\n", "");
      // The first line gets the larger half: of five names the break goes before index 3, which
      // leaves three above and two below. If the name is not found, the text stays on one line.
      if (const auto middle = text.find(names[(names.size() + 1) / 2]); middle != std::string::npos)
        text.insert(middle, "\n");
    }
    faces->Show(icons);
    co_await cutIn->Show({.text = text});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<LimitedSpotTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
  Ref<PlaceFaces> faces;
  Ref<PlaceSign> randomAreaView;
  // Filled once, when the views are built; ShowPartners also uses its keys to tell who belongs to
  // the party.
  OrderedMap<PartnerType, Ref<Object>> awayMarks;
};

const RegisterPresenter<LimitedSpotPresenter> registered(SpecialCommandId::LimitedSpot);

}  // namespace
}  // namespace velumen::Ikusei
